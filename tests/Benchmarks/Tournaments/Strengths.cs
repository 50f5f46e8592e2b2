using Pimm.LocalServer;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>How far a player can have come with science and runes, by the rows of the tables.</summary>
/// <param name="Science">The level of all slots.</param>
/// <param name="Runes">The quality of the runes that fill a page.</param>
internal sealed record Strengths(int Science, int Runes)
{
    public static readonly IReadOnlyList<Strengths> All = [new(0, 0), new(3, 0), new(5, 0), new(10, 0), new(0, 3), new(0, 5), new(5, 5), new(10, 5)];

    public static IReadOnlyList<stRuneList> Of(Strengths strengths, GameTables tables)
    {
        var account = new Account();
        account.Segment.iPlayerLevel = int.MaxValue;
        var pages = new RunePages(account, tables);
        pages.Complete();
        Enumerable.Range(1, RuneRules.Jobs - 1).ToList().ForEach(_ => pages.AddPage());
        foreach (var page in account.RunePages)
        {
            foreach (var slot in page.stRunePageInfoDetailList)
            {
                slot.iRuneEquipItemId = tables.Rows<Shared.Tables.RuneItem>().Values.FirstOrDefault(rune => RuneRules.IsScience(page.iRunePageId)
                    ? rune.mSlot == slot.iRuneSlotId && rune.mCardType == RuneRules.JobOf(page.iRunePageId) && rune.mLevel == strengths.Science
                    : rune.mType == tables.Find<RuneSlotItem>(slot.iRuneSlotId)!.mType && rune.mQuilty == strengths.Runes && rune.mSlot == 0)?.mID ?? 0;
            }
        }

        return [.. pages.Bonuses()];
    }

    /// <summary>Writes how often side 1 has won with each.</summary>
    public static void Write(IEnumerable<BattleOutcome> outcomes)
    {
        foreach (var kind in outcomes.GroupBy(static outcome => outcome.Strength).OrderBy(static kind => kind.Key))
        {
            Console.WriteLine($"{All[kind.Key]}: side 1 wins {kind.Average(static outcome => outcome.Winner == 1 ? 1.0 : 0):0 %} of {kind.Count()}");
        }
    }
}

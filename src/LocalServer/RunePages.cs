using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The pages of an account, with a slot for each that is open, and what they add in battles.</summary>
internal sealed class RunePages(Account account, GameTables tables)
{
    public IEnumerable<RunePageInfo> OfRunes => account.RunePages.Where(page => !RuneRules.IsScience(page.iRunePageId));

    private IEnumerable<Rows.RuneItem> Science => tables.Rows<Rows.RuneItem>().Values.Where(rune => rune.mSlot > 0);

    /// <summary>Makes what is missing: new players have no page, and tables and levels open new slots.</summary>
    public void Complete()
    {
        for (var id = 1; id <= RuneRules.FirstRunePage; id++)
        {
            Page(id);
        }

        foreach (var page in account.RunePages)
        {
            var slots = RuneRules.IsScience(page.iRunePageId)
                ? Science.Where(rune => rune.mCardType == RuneRules.JobOf(page.iRunePageId)).Select(rune => rune.mSlot).Distinct()
                : tables.Rows<Rows.RuneSlotItem>().Values.Where(slot => slot.mLimitLevel <= account.Segment.iPlayerLevel).Select(slot => slot.mID);
            foreach (var slot in slots.Where(slot => Find(page.iRunePageId, slot) is null))
            {
                Open(page, slot);
            }
        }
    }

    public RunePageInfo? Find(int page) => account.RunePages.Find(known => known.iRunePageId == page);

    /// <summary>An open slot; null for one that is locked.</summary>
    public RunePageInfoDetail? Find(int page, int slot) => Find(page)?.stRunePageInfoDetailList.Find(open => open.iRuneSlotId == slot);

    /// <summary>Clients take the slots of science by their places.</summary>
    public static void Open(RunePageInfo page, int slot)
    {
        var slots = page.stRunePageInfoDetailList;
        var before = slots.FindIndex(open => open.iRuneSlotId > slot);
        slots.Insert(before < 0 ? slots.Count : before, new() { iRuneSlotId = slot });
    }

    public RunePageInfo AddPage()
    {
        var page = Page(account.RunePages.Max(page => page.iRunePageId) + 1);
        Complete();
        return page;
    }

    /// <summary>Copies that can be given away. One copy can stand on several pages.</summary>
    public int Spare(RuneItem rune) =>
        rune.iRuneItemCount - OfRunes.Select(page => Count(page, rune.iRuneItemID)).DefaultIfEmpty().Max();

    public static int Count(RunePageInfo page, int rune) => page.stRunePageInfoDetailList.Count(slot => slot.iRuneEquipItemId == rune);

    /// <summary>The slot that has to be open before this one can be bought; null when there is none.</summary>
    public Rows.RuneSlotItem? Before(Rows.RuneSlotItem slot) =>
        tables.Rows<Rows.RuneSlotItem>().Values.OrderBy(other => other.mID).FirstOrDefault(other => other.mLimitLevel == slot.mLimitLevel - 1);

    /// <summary>For the battle room: a list a job, each property once.</summary>
    public IEnumerable<stRuneList> Bonuses()
    {
        for (var job = 0; job < RuneRules.Jobs; job++)
        {
            var sums = new SortedDictionary<string, float>(StringComparer.Ordinal);
            var runes =
                from page in account.RunePages
                where page.iRunePageId < RuneRules.FirstRunePage + RuneRules.Jobs && RuneRules.JobOf(page.iRunePageId) == job
                from slot in page.stRunePageInfoDetailList
                select tables.Find<Rows.RuneItem>(slot.iRuneEquipItemId);
            foreach (var (name, value) in runes.OfType<Rows.RuneItem>().SelectMany(rune => RuneRules.Bonuses(rune, tables.Find<Rows.PropertyItem>)))
            {
                sums[name] = sums.GetValueOrDefault(name) + value;
            }

            if (sums.Count > 0)
            {
                var list = new stRuneList { iRuneID = job + 1 };
                list.lstRuneProp.AddRange(sums.Select(sum => new stRuneProp { iName = sum.Key, iValue = sum.Value }));
                yield return list;
            }
        }
    }

    private RunePageInfo Page(int id)
    {
        if (Find(id) is { } known)
        {
            return known;
        }

        var page = new RunePageInfo { iRunePageId = id };
        account.RunePages.Add(page);
        return page;
    }
}

using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Rules;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Learns for the jobs of the heroes who fight, as long as enough wood is left to build with.</summary>
internal sealed class Science(PlayedGame game) : Habit(game, "science", Door, isDaily: false)
{
    private const int Door = 45, FirstRow = 101, Slots = 3, Levels = 10;

    private static Rows.BuildingLvUpItem? Home =>
        BuildingLvUpFactory.GetInstance().BuildingLvUpItem(TileMapEditorManager.GetInstance().BaseHandler!.BaseParam.base_id);

    /// <summary>What there is to learn with the home of now.</summary>
    public IEnumerable<(string What, int[] Prices)> Wanted() => !PlayedGame.IsOpen(Door) ? [] : Offers()
        .Where(static row => row.mBaseLevelLimit <= Home?.mBuildingLevel)
        .Select(static row => (
            $"science {row.mCardType}.{row.mSlot} {row.mLevel}",
            new[] { 0, PriceOf(row, enPropId.enPropId_CostIron), PriceOf(row, enPropId.enPropId_CostSource) }));

    protected override void Do()
    {
        while (Offers().Where(CanPay).MinBy(static row => PriceOf(row, enPropId.enPropId_CostIron)) is { } next
            && Game.Ask(PlayedGame.SecondsForStep, new CSMessage
            {
                iCmd = GAMECMD.CMD_RUNE_ON_ITEM,
                csRuneOnItem = new() { iRuneItemBagID = next.mID, iRuneSlotID = next.mSlot, iRunePageID = RuneRules.SciencePage(next.mCardType) },
            })?.scRuneOnItem is { iResult: 0 })
        {
            PlayedGame.Tell($"learns level {next.mLevel} of science {next.mCardType}.{next.mSlot}");
        }
    }

    /// <summary>The next level of each slot.</summary>
    private IEnumerable<Rows.RuneItem> Offers()
    {
        var pages = Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO })?.scReqRuneInfo?.stRunePageInfoList ?? [];
        return from job in PlayedGame.Best.Select(static hero => TankFactory.GetInstance().GetTankItem(hero.mTankID)!.mPositioningShow).Distinct()
               from slot in pages.Find(page => page.iRunePageId == RuneRules.SciencePage(job))?.stRunePageInfoDetailList ?? []
               let next = slot.iRuneEquipItemId > 0 ? slot.iRuneEquipItemId + 1 : FirstRow + (((job * Slots) + slot.iRuneSlotId - 1) * Levels)
               let row = GameRes.Tables.Find<Rows.RuneItem>(next)
               where row is not null && row.mCardType == job && row.mSlot == slot.iRuneSlotId
               select row;
    }

    /// <summary>The home comes first: it opens all else.</summary>
    private static bool CanPay(Rows.RuneItem row)
    {
        var home = Home;
        var kept = Rows.Cells.Awards(BuildingLvUpFactory.OfMapMode(home?.mBuildingLvUpNeed ?? ""))
            .Find(static part => part.Id == (int)enPropId.enPropId_CostSource).Count;
        return row.mBaseLevelLimit <= home?.mBuildingLevel
            && 2 * PriceOf(row, enPropId.enPropId_CostIron) <= TileMapEditorManager.GetWood()
            && PriceOf(row, enPropId.enPropId_CostSource) + kept <= PlayedGame.Me.GetSource();
    }

    private static int PriceOf(Rows.RuneItem row, enPropId money) =>
        Rows.Cells.Awards(row.mCost).Where(part => part.Id == (int)money).Sum(static part => part.Count);
}

using Pimm.Game.Config;
using Pimm.Shared.Rules;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Draws runes as long as that is free, and lays the best ones on the pages of those who fight.</summary>
internal sealed class RuneZone(PlayedGame game) : Habit(game, "runes", Door, isDaily: false)
{
    private const int Door = 43, PagesWorthBuying = 3;

    protected override void Do()
    {
        var look = new CSMessage { iCmd = GAMECMD.CMD_OPEN_CHEST_DETAIL, csOpenChestDetail = new() };
        var draw = new CSMessage { iCmd = GAMECMD.CMD_OPEN_CHEST, csOpenChest = new() { iOpenType = OpenType.en_OpenType_One } };
        if (Game.Ask(1, look)?.scOpenChestDetail is not { iGoldLeftFreeCount: > 0, iGoldFreeEndTime: 0 }
            || Game.Ask(PlayedGame.SecondsForStep, draw)?.scOpenChest is not { iResult: 0 }
            || Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO })?.scReqRuneInfo is not { } runes)
        {
            return;
        }

        var pages = runes.stRunePageInfoList.FindAll(static page => !RuneRules.IsScience(page.iRunePageId));
        if (pages.Count < PagesWorthBuying)
        {
            Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_CREATE_NEW_RUNE_PAGE, csCreateNewRunePage = new() { iPagesOwned = pages.Count } });
        }

        pages.ForEach(page => Fill(page, runes.stRuneItemList));
    }

    /// <summary>Each copy lies on a page once, the best ones first.</summary>
    private void Fill(RunePageInfo page, List<RuneItem> owned)
    {
        foreach (var colour in page.stRunePageInfoDetailList.GroupBy(static slot => GameRes.Tables.Find<Rows.RuneSlotItem>(slot.iRuneSlotId)!.mType))
        {
            var best = owned.Where(rune => RowOf(rune.iRuneItemID)?.mType == colour.Key).OrderByDescending(static rune => rune.iRuneItemID)
                .SelectMany(static rune => Enumerable.Repeat(rune, rune.iRuneItemCount));
            foreach (var (slot, rune) in colour.Zip(best).Where(static pair => pair.First.iRuneEquipItemId < pair.Second.iRuneItemID))
            {
                Game.Ask(1, new CSMessage
                {
                    iCmd = GAMECMD.CMD_RUNE_ON_ITEM,
                    csRuneOnItem = new() { iRuneItemBagID = rune.iRuneItemBagID, iRuneSlotID = slot.iRuneSlotId, iRunePageID = page.iRunePageId },
                });
            }
        }
    }

    private static Rows.RuneItem? RowOf(int rune) => GameRes.Tables.Find<Rows.RuneItem>(rune);
}

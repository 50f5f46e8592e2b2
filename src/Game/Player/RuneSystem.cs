using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The player's runes.</summary>
public sealed class RuneSystem : DataSubSystem
{
    private readonly List<RunePageInfo> mRunePageList = [];

    /// <summary>The rune that raises a property of the heroes at a place. The one that was put in last counts.</summary>
    /// <param name="pos">The place, from 0: each has a page of runes.</param>
    /// <param name="strPropertyName">As the server calls it.</param>
    public Rows.RuneItem? GetRuneItemByPosPropertyName(int pos, string strPropertyName) => mRunePageList
        .Find(page => page.iRunePageId == pos + 1)?.stRunePageInfoDetailList
        .Select(place => RuneFactory.GetInstance().GetRuneItemByID(place.iRuneEquipItemId))
        .LastOrDefault(rune => rune?.mServerProperty.Contains(strPropertyName, StringComparison.Ordinal) == true);

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_REQ_RUNEPAGE_INFO when msg.scReqRuneInfo is { } runes:
                mRunePageList.Clear();
                mRunePageList.AddRange(runes.stRunePageInfoList);
                break;

            case GAMECMD.CMD_RUNE_DOWN_ITEM:
            case GAMECMD.CMD_ONEKEY_RUNE_DOWN_ITEM:
                Fire(GlobalEventDef.EVENT_RUNE_REDPOINTDETAIL, new EventArgs_RuneRedPointDetail(1, false));
                Send(new() { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO });
                break;

            case GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME:
            case GAMECMD.CMD_OPEN_RUNE_SLOT:
                Send(new() { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO });
                break;

            case GAMECMD.CMD_SELL_RUNEITEM:
                Send(new() { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() { iSource = 1 } });
                break;

            case GAMECMD.CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM when msg.scReqRunePageBriefInfoInRoom is { } pages:
                Fire(GlobalEventDef.EVENT_REQ_ONBATTLE_RUENPAGEINFO, new EventArgs_ReqOnBattleRunePageInfo(pages));
                break;

            case GAMECMD.CMD_OPEN_RUNE_RED when msg.scOpenRuneRed is { } rune:
                Fire(GlobalEventDef.EVENT_RUNE_REDPOINT, new EventArgs_RuneRedPoint(rune));
                break;

            case GAMECMD.CMD_OPEN_CHEST:
                if (msg.scOpenChest is { } chest)
                {
                    Feedback.ShowRewards(OneByOne(chest.stResultList));
                }

                Send(new() { iCmd = GAMECMD.CMD_OPEN_CHEST_DETAIL });
                break;
        }
    }

    /// <summary>What was in a chest, each rune alone, in any order. What is too much for a window stays together.</summary>
    private static List<OpenChestResult> OneByOne(List<OpenChestResult> results)
    {
        const int MostAlone = 100;
        var runes = new List<OpenChestResult>();
        foreach (var result in results)
        {
            var left = result.iRuneItemCount;
            for (; left > 0 && runes.Count < MostAlone; left--)
            {
                runes.Add(new() { iRuneItemID = result.iRuneItemID, iRuneItemCount = 1 });
            }

            if (left > 0)
            {
                runes.Add(new() { iRuneItemID = result.iRuneItemID, iRuneItemCount = left });
            }
        }

        for (var i = runes.Count - 1; i > 0; i--)
        {
            var other = Chance.Range(0, i + 1);
            (runes[i], runes[other]) = (runes[other], runes[i]);
        }

        return runes;
    }
}

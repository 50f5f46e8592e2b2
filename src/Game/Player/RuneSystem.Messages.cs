using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <content>What the player does with runes, and the server's answers.</content>
public sealed partial class RuneSystem
{
    private const int RuneTakenOff = 1;

    /// <summary>What the player wants to see. Other answers only refresh what is open.</summary>
    private GAMECMD _wanted;

    /// <param name="iDiamonds">What the player has agreed to pay for missing material.</param>
    public static void SendUpgradeProperty(int iRuneID, int iPageID, int iSlotID, int iDiamonds = 0) => Send(new()
    {
        iCmd = GAMECMD.CMD_RUNE_ON_ITEM,
        csRuneOnItem = new() { iRuneItemBagID = iRuneID, iRunePageID = iPageID, iRuneSlotID = iSlotID, iDiamonds = iDiamonds },
    });

    public static void SendQueryScienceInfo() => Send(new() { iCmd = GAMECMD.CMD_REQ_RUNEPAGE_INFO });

    public static void SendQueryBag() => Send(new() { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() { iSource = 1 } });

    public static void SendCreateSciencePage() =>
        Send(new() { iCmd = GAMECMD.CMD_CREATE_NEW_RUNE_PAGE, csCreateNewRunePage = new() { iRuneCount = RuneRules.Jobs } });

    public void SendBuyPage() => Send(new()
    {
        iCmd = GAMECMD.CMD_CREATE_NEW_RUNE_PAGE,
        csCreateNewRunePage = new() { iPagesOwned = GetRunePages().Count },
    });

    /// <summary>Draws runes. A second touch before the answer would draw once more, and pay for it.</summary>
    public static void SendDraw(OpenType type) => SendAndWait(new() { iCmd = GAMECMD.CMD_OPEN_CHEST, csOpenChest = new() { iOpenType = type } });

    /// <summary>Opens the pages, the bag or the lottery, as soon as the server has said what is there.</summary>
    public void Show(GAMECMD what)
    {
        _wanted = what;
        Send(new() { iCmd = what, csReqItemBagInfo = what == GAMECMD.CMD_REQ_ITEMBAG_INFO ? new() { iSource = 1 } : null });
    }

    /// <summary>The player has left, and no longer waits for anything.</summary>
    public void ShowNothing() => _wanted = default;

    public void SetRunePageData(CMD_REQ_RUNEPAGE_INFO_SC data) => (stRunePageInfoList, stRuneItemList) = (data.stRunePageInfoList, data.stRuneItemList);

    public void SetRuneBagData(CMD_REQ_ITEMBAG_INFO_SC? data)
    {
        if (data is null)
        {
            Log.Warning("data null");
            return;
        }

        stRuneItemList = data.stRuneItemList;
    }

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_RS_AUTH:
                // What was asked on the line before gets no answer any more.
                _wanted = default;
                break;

            case GAMECMD.CMD_REQ_RUNEPAGE_INFO when msg.scReqRuneInfo is { } runes:
                SetRunePageData(runes);
                Fire(GlobalEventDef.EVENT_QUERY_SCIENCE_INFO);
                Show(msg.iCmd, runes);
                break;

            case GAMECMD.CMD_REQ_ITEMBAG_INFO when msg.scReqItemBagInfo is { } bag:
                var before = stRuneItemList?.Sum(static rune => rune.iRuneItemCount);
                SetRuneBagData(bag);
                Show(msg.iCmd, bag);
                if (bag.iSource == 0 && bag.stRuneItemList.Sum(static rune => rune.iRuneItemCount) > before)
                {
                    // The player has bought some, for which there may be a place.
                    Send(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_RED });
                }

                break;

            case GAMECMD.CMD_OPEN_CHEST_DETAIL when msg.scOpenChestDetail is { } draws:
                Show(msg.iCmd, draws);
                break;

            case GAMECMD.CMD_RUNE_ON_ITEM when msg.scRuneOnItem is { } placed && IsDone(placed.iResult):
                foreach (var slot in SlotsOf(placed.iRunePageID).Where(slot => slot.iRuneSlotId == placed.iRuneSlotID))
                {
                    slot.iRuneEquipItemId = placed.iRuneItemID > 0 ? placed.iRuneItemID : placed.iRuneItemBagID;
                }

                if (GetRunePageData(placed.iRunePageID) is not null)
                {
                    Fire(GlobalEventDef.EVENT_SCIENCE_UPGRADE_FINISH, new EventArgs_ScienceUpdateFinish(placed));
                }

                // Science says so on its own screen.
                if (!RuneRules.IsScience(placed.iRunePageID) && GetRuneIdInSlot(placed.iRuneSlotID, placed.iRunePageID) is > 0 and var putIn)
                {
                    Feedback.ShowRuneChange(putIn, isOn: true);
                }

                break;

            case GAMECMD.CMD_RUNE_DOWN_ITEM when msg.scRuneDownItem is { } taken:
                if (IsDone(taken.iResult) && GetRuneIdInSlot(taken.iRuneSlotID, taken.iRunePageID) is > 0 and var takenOut)
                {
                    Feedback.ShowRuneChange(takenOut, isOn: false);
                }

                AskAfterTaking();
                break;

            case GAMECMD.CMD_ONEKEY_RUNE_DOWN_ITEM:
                IsDone(msg.scOneKeyRuneDownItem?.iResult ?? 0);
                AskAfterTaking();
                break;

            case GAMECMD.CMD_CREATE_NEW_RUNE_PAGE when msg.scCreateNewRunePage is { } made && IsDone(made.iResult):
                Profile.mFeatures = 1;
                SendQueryScienceInfo();
                break;

            case GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME:
                IsDone(msg.scChangeRunePageName?.iResult ?? 0);
                SendQueryScienceInfo();
                break;

            case GAMECMD.CMD_OPEN_RUNE_SLOT:
                IsDone(msg.scOpenRuneSlot?.iResult ?? 0);
                SendQueryScienceInfo();
                break;

            case GAMECMD.CMD_SELL_RUNEITEM:
                const int NotSold = 1373;
                IsDone(msg.scSellRuneItem?.iResult ?? 0, NotSold);
                SendQueryBag();
                break;

            case GAMECMD.CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM when msg.scReqRunePageBriefInfoInRoom is { } pages:
                Fire(GlobalEventDef.EVENT_REQ_ONBATTLE_RUENPAGEINFO, new EventArgs_ReqOnBattleRunePageInfo(pages));
                break;

            case GAMECMD.CMD_OPEN_RUNE_RED when msg.scOpenRuneRed is { } rune:
                Fire(GlobalEventDef.EVENT_RUNE_REDPOINT, new EventArgs_RuneRedPoint(rune));
                break;

            case GAMECMD.CMD_OPEN_CHEST when msg.scOpenChest is { } chest:
                if (IsDone(chest.iResult))
                {
                    Feedback.ShowRewards(OneByOne(chest.stResultList));
                }

                Send(new() { iCmd = GAMECMD.CMD_OPEN_CHEST_DETAIL });
                Send(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_RED });
                break;
        }
    }

    /// <summary>Says so when the server has refused something.</summary>
    private static bool IsDone(int result, int refusal = 558)
    {
        if (result != 0)
        {
            Feedback.Warn(refusal);
        }

        return result == 0;
    }

    private static void AskAfterTaking()
    {
        Fire(GlobalEventDef.EVENT_RUNE_REDPOINTDETAIL, new EventArgs_RuneRedPointDetail(RuneTakenOff, false));
        SendQueryScienceInfo();
    }

    private void Show(GAMECMD command, object data)
    {
        Feedback.ShowRunes(data, isWanted: _wanted == command);
        _wanted = _wanted == command ? default : _wanted;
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

using Pimm.Core.Events;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>What the server says about mail, tasks, runes and rewards, handed on to whoever shows it.</content>
public sealed partial class LoginManager
{
    /// <summary>Exchanges a gift code.</summary>
    public void SendCDKeyCovertReward(string strCDKey) =>
        Send(new CSMessage { iCmd = GAMECMD.CMD_CDKEY_COVERT, csConvertCDKey = new() { strCDKey = strCDKey } });

    private static void Fire(GlobalEventDef eventID, object? args = null) => GlobalEventManager.GetInstance().SetEvent(eventID, args);

    /// <inheritdoc cref="HandleLogin"/>
    private bool HandleAccount(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_QUERY_BINDACCOUNT:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_BINDACCOUNT, new EventArgs_BindAccountInfo(msg.scQueryBindAccount));
                break;

            case GAMECMD.CMD_DO_BINDACCOUNT:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_DO_BINDACCOUNT, new EventArgs_BindAccountInfo(null, msg.scBindAccount));
                break;

            case GAMECMD.CMD_PUSH_ASSERT:
                GameManager.GetInstance().GetActor()?.GetSubSystem<TankSystem>()?.RefreshTankSystem(msg.scPushAsset?.updateAssets);
                break;

            case GAMECMD.CMD_QUERY_MONEY:
                if (msg.scQueryMoney is { iResult: 0 } money)
                {
                    // The reply knows neither iron nor wood.
                    Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(
                        OPER.OPER_ADD, money.iDiamond, money.iGold, money.iCocoaBeans, Profile?.mIron ?? 0, Profile?.mSource ?? 0));
                }

                break;

            case GAMECMD.CMD_MAIL_LIST:
                if (msg.scMailList is { iResult: 0 } mails)
                {
                    Fire(GlobalEventDef.EVENT_MAIL_OPEN, new EventArgs_Mail_Open(mails));
                }

                break;

            case GAMECMD.CMD_MAIL_GET_ATTACHMENT:
                if (msg.scMailGetAttachment is { iResult: 0 } attachment)
                {
                    Fire(GlobalEventDef.EVENT_MAIL_GETATTACHMENT, new EventArgs_Mail_GetAttachment(attachment.strMailUUID));
                }

                break;

            case GAMECMD.CMD_MAIL_DELETE:
                if (msg.scMailDelete is { } deleted)
                {
                    Fire(GlobalEventDef.EVENT_MAIL_DELETE, new EventArgs_Mail_Delete(deleted));
                }

                break;

            case GAMECMD.CMD_MAIL_RED_NOTICE:
                if (msg.scMailNotice is { } mailNotice)
                {
                    Fire(GlobalEventDef.EVENT_MAIL_REDPOINT, new EventArgs_Mail_RedNotice(mailNotice.bNeedNotice));
                }

                break;

            case GAMECMD.CMD_DAY_TASK_REQ:
                if (msg.scDayTaskReq is { } tasks)
                {
                    OnTasks(tasks);
                }

                break;

            case GAMECMD.CMD_DAY_TASK_REQ_RED:
                GameManager.GetInstance().GetActor()?.GetSubSystem<PlayerSystem>()?.SendTaskRequest();
                break;

            case GAMECMD.CMD_DAY_TASK_GET_REWARD:
                if (msg.scDayTaskGetReward is { } taskReward)
                {
                    Fire(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(taskReward.iTaskID));
                }

                break;

            case GAMECMD.CMD_DAY_TASK_GET_CHEST_REWARD:
                if (msg.scDayTaskGetChestReward is { } chestReward)
                {
                    Fire(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(chestReward.iChestID));
                }

                break;

            case GAMECMD.CMD_QUERY_SIGNIN:
                // Otherwise the player wants to see the calendar.
                if (msg.scQuerySignIn is { iFrom: 0 } signIn)
                {
                    Fire(GlobalEventDef.EVENT_SIGNIN_REDPOINT, new EventArgs_SignInRedPoint(signIn.bCanGetAward));
                }

                break;

            case GAMECMD.CMD_CDKEY_COVERT:
                if (msg.scConvertCDKey is { } code)
                {
                    Fire(GlobalEventDef.EVENT_TANK_CDKEY_CONVERT_FINISH, new EventArgs_CDKEYConvertReq(code));
                }

                break;

            case GAMECMD.CMD_REQ_IF_SKIP_GUID:
                if (msg.scReqIfSkipGuid is { } guide)
                {
                    mIsGuide = !guide.bSkipGuid && !guide.bCurGuidFinish;
                    if (mIsGuide)
                    {
                        Log.Info("Wait for guide battle");
                    }
                    else
                    {
                        LoadMainScene();
                    }
                }

                break;

            case GAMECMD.CMD_QUERY_FUNC_OPEN:
                if (msg.scQueryFuncOpen is { } functions)
                {
                    Fire(GlobalEventDef.EVENT_QUERY_OPEN_FUNCS, new EventArgs_Open_Funcs(functions));
                }

                break;

            case GAMECMD.CMD_GETAWARD_TANK:
                UINetTipsSgl.Hidden();
                if (msg.scGetawardTank is { } heroes)
                {
                    OnHeroes(heroes);
                }

                break;

            case GAMECMD.CMD_QUERY_IF_HAVE_GUID:
                break;

            default:
                return HandleRunes(msg);
        }

        return true;
    }

    private static bool HandleRunes(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_RUNE_DOWN_ITEM:
            case GAMECMD.CMD_ONEKEY_RUNE_DOWN_ITEM:
                Fire(GlobalEventDef.EVENT_RUNE_REDPOINTDETAIL, new EventArgs_RuneRedPointDetail(1, false));
                Send(GAMECMD.CMD_REQ_RUNEPAGE_INFO);
                return true;

            case GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME:
            case GAMECMD.CMD_OPEN_RUNE_SLOT:
                Send(GAMECMD.CMD_REQ_RUNEPAGE_INFO);
                return true;

            case GAMECMD.CMD_SELL_RUNEITEM:
                Send(new CSMessage { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() { iSource = 1 } });
                return true;

            case GAMECMD.CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM:
                if (msg.scReqRunePageBriefInfoInRoom is { } pages)
                {
                    Fire(GlobalEventDef.EVENT_REQ_ONBATTLE_RUENPAGEINFO, new EventArgs_ReqOnBattleRunePageInfo(pages));
                }

                return true;

            case GAMECMD.CMD_OPEN_RUNE_RED:
                if (msg.scOpenRuneRed is { } rune)
                {
                    Fire(GlobalEventDef.EVENT_RUNE_REDPOINT, new EventArgs_RuneRedPoint(rune));
                }

                return true;

            case GAMECMD.CMD_OPEN_CHEST:
                if (msg.scOpenChest is { } chest)
                {
                    UIRewardsShowSgl.GetInstance().Open(OneByOne(chest.stResultList));
                }

                Send(GAMECMD.CMD_OPEN_CHEST_DETAIL);
                return true;

            case GAMECMD.CMD_SIGNIN_GETAWARD:
                if (msg.scSignInGetAward is { } signIn)
                {
                    UIRewardsShowSgl.GetInstance().Open(signIn.szAwadList);
                }

                return true;

            default:
                return msg.iCmd is GAMECMD.CMD_REQ_ITEMBAG_INFO or GAMECMD.CMD_OPEN_CHEST_DETAIL;
        }
    }

    /// <summary>Hands on the task list, and says which tabs of the task screen have a reward ready.</summary>
    private void OnTasks(CMD_DAY_TASK_REQ_SC reply)
    {
        mfreeRefrshTask = reply.bCanFreeRefreshTask;
        Fire(GlobalEventDef.EVENT_PLAYERINFO_REFRESHDAILYTASK, new EventArgs_PlayerDailyTaskQueue(reply));

        var (task, activity) = (RedTipType.RedTipType_None, RedTipType.RedTipType_None);
        foreach (var entry in reply.stTaskDataList.Where(entry => (int)entry.iGetRewardStatus == 1))
        {
            switch (DailyTaskFactory.GetInstance().GetDayTaskItem(entry.iTaskID))
            {
                case { mType: 0 } row:
                    var level = row.mIsPassToken == 1 ? RedTipType.RedTipType_Warning : RedTipType.RedTipType_Normal;
                    task = level > task ? level : task;
                    break;

                case { mType: 3 }:
                    activity = RedTipType.RedTipType_Normal;
                    break;
            }
        }

        if (Profile is { } profile && DailyTaskFactory.GetInstance().GetVitalityRewardIDList().Any(
            reward => reward.mNeed <= profile.mTaskActivity && !IsBought(profile, Cells.List(reward.mAward).ElementAtOrDefault(2))))
        {
            task = RedTipType.RedTipType_Normal;
        }

        Fire(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, task));
        Fire(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity, activity));
    }

    private static bool IsBought(PlayInfoData profile, string? product) =>
        profile.mShopItemList.FindLast(item => item.iProductID == Cells.Int(product)) is { iAlreadyBuyCount: > 0 };

    private static void OnHeroes(CMD_GETAWARD_TANK_SC reply)
    {
        if (GameManager.GetInstance().GetActor()?.GetSubSystem<TankSystem>() is not { } heroes)
        {
            return;
        }

        var before = OwnedHeroes(heroes);
        heroes.RefreshTankSystem(reply.updateAssets);
        var isNew = OwnedHeroes(heroes);
        isNew.ExceptWith(before);

        // New heroes have a show of their own. Whatever else there was is listed.
        if (reply.szAwardList.Count != reply.szAwardList.Select(award => award.iId).Distinct().Count(isNew.Contains))
        {
            UIRewardsShowSgl.GetInstance().Open(reply.szAwardList);
            Fire(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        }
    }

    /// <summary>What was in a chest, each rune alone, in any order.</summary>
    private static List<OpenChestResult> OneByOne(List<OpenChestResult> results)
    {
        var runes = results
            .SelectMany(result => Enumerable.Range(0, Math.Max(result.iRuneItemCount, 0)).Select(_ => new OpenChestResult
            {
                iRuneItemID = result.iRuneItemID,
                iRuneItemCount = 1,
            }))
            .ToList();
        for (var i = runes.Count - 1; i > 0; i--)
        {
            var other = Chance.Range(0, i + 1);
            (runes[i], runes[other]) = (runes[other], runes[i]);
        }

        return runes;
    }

    private static HashSet<int> OwnedHeroes(TankSystem heroes) => [.. heroes.GetOwnedHeroes().Select(hero => hero.mTankID)];
}

using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>What the room and the server say during the battle.</content>
public sealed partial class UIBattle
{
    private const int HasLeft = 10093;

    private readonly HashSet<string> _silent = [];

    /// <summary>The player wants to see no more pictures and phrases of another one, in this battle.</summary>
    public void AddPingBiCache(string uuid)
    {
        if (!_silent.Add(uuid))
        {
            Log.Info("AddPingBiCache");
        }
    }

    public void RemovePingBiCache(string uuid) => _silent.Remove(uuid);

    public bool HasKeyInPingBiCache(string uuid) => _silent.Contains(uuid);

    public void ShowMacthTips(string text) => mEmojiChatItem.IfExists()?.SetDisplay2(text);

    private bool IsSilent(int handle) => TankActorManager.GetPlayer(handle)?.mOtherPlayer is { } sender && HasKeyInPingBiCache(sender.strUUID);

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_TEAMGAME_COUNTDOWN when msg.scTeamGameCountDown is { } countdown:
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_FIGHT_COUNTDOWN, new EventArgs_Fight_Countdown(countdown));
                break;

            case GAMECMD.CMD_DEATH when msg.scDeath is { } death:
                OnDeath(death);
                break;

            case GAMECMD.CMD_RELIVE when msg.scRelive is { playerInfo: { } back } relive && IsOwn(relive):
                PlayStart(back.iTankID);
                break;

            case GAMECMD.CMD_EMOTION when msg.scEmotion is { } emotion && !IsSilent(emotion.entityHandle):
                mEmojiChatItem.IfExists()?.SetDisplay(emotion.iMotionID, emotion.entityHandle);
                break;

            case GAMECMD.CMD_DANMU_UPDATE when msg.scDanmuUpdate is { szMsgList: [.., var line] } && !HasKeyInPingBiCache(line.strUUID):
                mEmojiChatItem.IfExists()?.SetDisplay(line.strUUID, line.strNickName, line.strMessage);
                break;

            case GAMECMD.CMD_SEND_DANMU when msg.scSendDanmu is { iResult: not 0 } refused:
                GiveBackStandsLine(refused.strMsg);
                break;

            case GAMECMD.CMD_ERROR_MSG when msg.scErrorMsg is { iErrorCode: ErrorCode.en_ErrorCode_FriendHasLeft } gone:
                ShowMacthTips(LocManager.GetInstance().Format(HasLeft, UIRichText.Plain(gone.strErrorMsg)));
                break;

            case GAMECMD.CMD_ERROR_MSG
                when msg.scErrorMsg is { iErrorCode: ErrorCode.en_ErrorCode_DiskFull } && mData is { result: { segment: null } unbooked }:
                OnDiskFull(unbooked);
                break;

            case GAMECMD.CMD_FIGHT_COMMAND when msg.scFightCommand is { } order && !IsSilent(order.entityHandle):
                mEmojiChatItem.IfExists()?.SetDisplay((enTalkType)order.iCommandId, order.entityHandle);
                break;

            case GAMECMD.CMD_UPDATE_SPECTATOR_COUNT when msg.scSpectatorCount is { } count && TankActorManager.GetLocalPlayer()?.mLocalPlayerBase is { } own:
                (own.iSelfSpectatorCnt, own.iGameSpectatorCnt) = (count.iPlayerWatchCount, count.iGameWatchCount);
                ShowWatchers();
                break;

            case GAMECMD.CMD_FINISH_NEW_GUIDE when msg.scFinishGuide is { } lesson:
                StartTime(lesson.iGameLeftTime, false);
                break;

            case GAMECMD.CMD_NOTIFY_COMMANDER_OVERTIME when msg.scNotifyCommanderOvertime is { } overtime:
                StartTime(overtime.iOvertimeDuration, true);
                break;

            case GAMECMD.CMD_NOTIFY_GAMESTATE when msg.scNotifyGameState is { } state && !bIsFinish:
                mLastSeconds.IfExists()?.SetDisplay(state);
                break;

            case GAMECMD.CMD_FINISH_GAME when msg.scFinishGame is { bOthersFightOn: true } place:
                if (!CurrentGame.Now.mWatch)
                {
                    ShowOut(place.iRank);
                }

                break;

            case GAMECMD.CMD_FINISH_GAME when msg.scFinishGame is { } finish:
                OnFinish(finish);
                break;

            case GAMECMD.CMD_GAME_FINISH when msg.scGameResult is { result: not null } finish && IsOfThisBattle(finish):
                OnResult(finish);
                break;

            case GAMECMD.CMD_GAME_FINISH when (bIsFinish || isForcedefeat) && msg.scGameResult is { } unknown && IsOfThisBattle(unknown):
                CheckOpenResultDone();
                break;
        }
    }

    /// <summary>The end of the one before may be told once more.</summary>
    private static bool IsOfThisBattle(CMD_GAME_FINISH_SC finish) => finish.strGameUUID.Length == 0 || finish.strGameUUID == CurrentGame.Now.mGameUUID;

    private static enSound OneOf(enSound one, enSound other) => Chance.Range(0, 2) == 0 ? one : other;

    private static void OnDeath(CMD_DEATH_SC death)
    {
        var sounds = ZqAudioSgl.GetInstance();
        if (TankActorManager.GetPlayer(death.killerHandle) is { mLocalPlayer: true })
        {
            sounds.PlayUISoundEffect(OneOf(enSound.KEY_KILL_GREAT, enSound.KEY_KILL_GREAT2));
        }

        if (TankActorManager.GetPlayer(death.entityHandle) is { } dead)
        {
            if (TankFactory.GetInstance().GetTankItem(dead.mTankID) is { mSfxDie.Length: > 0 } row)
            {
                sounds.PlayUISoundEffect(row.mSfxDie);
            }
            else
            {
                sounds.PlayUISoundEffect(OneOf(enSound.KEY_ROLE_DEATH, enSound.KEY_ROLE_DEATH2));
            }
        }

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_TANK_DEATH, new EventArgs_TankDeathEvent(death));
    }

    /// <summary>Whoever comes back as another hero has another tank, which his own may or may not know of yet.</summary>
    private static bool IsOwn(CMD_RELIVE_SC relive) =>
        TankActorManager.GetLocalPlayer()?.GetHandle() is { } own && (own == relive.entityOldHandle || own == relive.entityNewHandle);

    private static void PlayStart(int hero)
    {
        if (TankFactory.GetInstance().GetTankItem(hero) is not { } row)
        {
            return;
        }

        var sound = row.mSfxStart2.Length > 0 && Chance.Range(0, 2) == 0 ? row.mSfxStart2 : row.mSfxStart;
        if (sound.Length > 0)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(sound);
        }
        else
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_CAMERA_MOVE);
        }
    }

    private void OnCountdown(int eventID, object? args)
    {
        if (args is EventArgs_Fight_Countdown countdown && !CurrentGame.Now.mIsGuideBattle)
        {
            FightCountDownSgl.GetInstance().Open(countdown.data.iLeftSecond);
        }
    }

    private void OnQueued(int eventID, object? args)
    {
        if (args is not EventArgs_RoomInfo { mTeamQueueSC: { } queue })
        {
            return;
        }

        CloseResult();
        UIWaitVSSgl.GetInstance().Open(queue.iWaitedSecond, (int)CurrentGame.Now.mFightRule, queue.strWaitsFor, queue.szActorList);
        if (Own.Heroes is { } tanks)
        {
            tanks.mQueueStatus = false;
        }
    }

    private static void OnPlayerLevel()
    {
        if (Own.Info is { } profile)
        {
            PimmBattleResultSgl.GetInstance().Open(profile.mPlayerLevel, profile.mPlayerLevel + 1, 0);
        }
    }

    /// <summary>The next battle was found, but can't be fought: there is nothing to wait for.</summary>
    private static void OnRoomClosed(object? args)
    {
        if (args is EventArgs_RoomInfo { mQuitRoomSC.bRoomCancel: true } && UIRootCacheManager.GetInstance().Peek()?.mFunc == enFuncName.enFuncName_WaitVS)
        {
            OnQueueLeft();
        }
    }

    /// <summary>The hall shows what the last battle has brought, and what it has used up.</summary>
    private static void OnQueueLeft()
    {
        UIWaitVSSgl.PopHidden();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        WayOn.ReturnToRooms();
        WayHome.Leave();
    }
}

using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>
/// The end of a battle. The room says who has won, then the server what it has brought. Without a word of the server the player
/// gets home too.
/// </content>
public sealed partial class UIBattle
{
    private const float LongestWait = 15;

    /// <summary>The field is left to the winners for a moment, before and after the controls have gone.</summary>
    private const float SecondsOfTriumph = 1, SecondsOfCalm = 2;

    /// <summary>Both players' cards, between the battle and its result.</summary>
    public ScoreResultScript? mScoreResult;

    private bool m_bResultSglOpened;
    private bool _hasTriumphed;

    /// <summary>How the battle has ended; null while it goes on.</summary>
    [NotAValue]
    public CMD_GAME_FINISH_SC? mData { get; private set; }

    /// <summary>Nothing can be done in the battle any more.</summary>
    [NotAValue]
    public bool bIsFinish { get; private set; }

    /// <summary>Why a battle ended that wasn't won, in the words of the evaluation.</summary>
    internal static string FailedCause => GetInstanceWithoutCreate() switch
    {
        { isForcedefeat: true } => "Surrender",
        { mTime.FixTime: > 0 } => "The defeated",
        _ => "Timeout",
    };

    /// <summary>The result stands until the next scene has come, and goes with the battle. At the end of the program there may be no stack any more.</summary>
    protected override void Destroyed() => CloseResult();

    private static void CloseResult()
    {
        // One can lie over the other. The player may have gone on to wait for the next battle.
        while (UIRootCacheManager.HasInstance()
            && UIRootCacheManager.GetInstance().Peek()?.mFunc is enFuncName.enFuncName_DraskBattleResult or enFuncName.enFuncName_ResultOfTeams)
        {
            UIRootCacheManager.DoPop();
        }

        PimmBattleResultSgl.Hidden();
        DraskBattleResultSgl.Hidden();
    }

    private void OnFinish(CMD_FINISH_GAME_SC finish)
    {
        Log.Info("CMD_FINISH_GAME");
        mData ??= new CMD_GAME_FINISH_SC { result = new() { iGameResult = ResultOf(finish) } };

        EndBattle();
        AwaitResult();
        if (mReLoginObj.IfExists() is { Active: true } wayOut)
        {
            // The room has played on behind it, and what was won there counts.
            (wayOut.Active, m_bResultSglOpened) = (false, false);
            WayHome.Stay();
            LoginManager.GetInstance().KeepConnecting();
        }
    }

    private enGameResule ResultOf(CMD_FINISH_GAME_SC finish)
    {
        if (isForcedefeat)
        {
            return enGameResule.enGameResule_Fail;
        }

        if (TankActorManager.GetLocalPlayer() is not { } player)
        {
            Log.Warning("The battle has ended without a player of one's own");
            return enGameResule.enGameResule_Draw;
        }

        if (finish.iRank > 0)
        {
            return finish.iRank == 1 ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
        }

        if (!CurrentGame.Now.mPVEFight && finish.gameResult.Select(side => side.iScore).Distinct().Count() == 1)
        {
            return enGameResule.enGameResule_Draw;
        }

        var winner = finish.gameResult.MaxBy(side => side.iScore) is { iScore: >= 0 } best ? best.iSide : RoomSide.enRoomSide_Red;
        return player.GetRoomSide() == winner ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
    }

    /// <summary>The first full result counts.</summary>
    private void OnResult(CMD_GAME_FINISH_SC finish)
    {
        Log.Info("GAME_FINISH_RECEIVE");
        if (mData?.result?.segment is not null)
        {
            return;
        }

        mData = finish;
        if (m_bResultSglOpened)
        {
            // It took so long that the player sees one without rewards, or has seen it and is about to leave.
            WayHome.Stay();
            CloseResult();
            OpenResult(finish);
            return;
        }

        EndBattle();
        if (finish.bNewPlayerGame)
        {
            // The lesson goes on in the hall.
            CurrentGame.Now.mNewPlayerGame = true;
            WayHome.Leave();
            return;
        }

        AwaitResult();
        if (finish.memberList.Count > 0)
        {
            After(isForcedefeat ? 0 : SecondsOfTriumph, OpenResult, realTime: true);
        }
    }

    /// <summary>The server can't book the battle now. One that ran in this program is told again and again: there may be room meanwhile.</summary>
    private void OnDiskFull(PlayerGameResult unbooked)
    {
        unbooked.iWithoutRoom = enPrizeWithoutRoom.enPrizeWithoutRoom_DiskFull;
        if (!m_bResultSglOpened)
        {
            After(SecondsOfTriumph, CheckOpenResultDone, realTime: true);
        }

        Cancel(BattleReport.SendAgain);
        After(LongestWait, BattleReport.SendAgain, realTime: true);
    }

    /// <summary>Whatever goes wrong on the way: the player gets to see a result, and home.</summary>
    private void AwaitResult()
    {
        Cancel(CheckOpenResultDone);
        After(LongestWait, CheckOpenResultDone, realTime: true);
    }

    /// <summary>The winners cheer, and the last heroes of the losers burst, once. A boss outlives his battle, and so does who plays without a level.</summary>
    private void EndBattle()
    {
        bIsFinish = true;
        mOutObj.IfExists()?.Active = false;
        mTime.IfExists()?.StopTime();
        mLastSeconds.IfExists()?.Object.Active = false;
        SetSuperSkillMaskState(false);
        EndLesson();
        if (_hasTriumphed || TankActorManager.GetLocalPlayer() is not { } player
            || mData?.result is not { iGameResult: not enGameResule.enGameResule_Draw } result)
        {
            return;
        }

        _hasTriumphed = true;
        var hasWon = result.iGameResult == enGameResule.enGameResule_Win;
        var losersBurst = PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is { Kind: not enPVEType.emPVETeamBoss };
        foreach (var actor in TankActorManager.GetAllTank().ToArray())
        {
            if (!actor.mNPC || actor.mNPCType == (int)enNPCType.emNPCTypeCrystal)
            {
                continue;
            }

            if (player.IsFriend(actor, actor.GetRoomSide()) == hasWon)
            {
                actor.PlayWinAnimation();
            }
            else if (losersBurst)
            {
                actor.NPCDeath();
            }
        }
    }

    private void OpenResult()
    {
        ZqAudioSgl.GetInstance().StopPlayLoopSoundEffect();
        GameManager.GetInstance().mGameOver = true;
        mTopRightPanel.IfExists()?.Active = false;
        mEmojiChatItem.IfExists()?.Object.Active = false;
        FightSkipSgl.OnCloseAnimation();
        UIRootCacheManager.DoClear();
        mScoreResult.IfExists()?.SetDisplay(mData);
        After(isForcedefeat ? 0 : SecondsOfCalm, OnPlayGameOverAnimationClick, realTime: true);
    }

    private void CheckOpenResultDone()
    {
        if (LoginManager.GetInstance().IsReconnecting)
        {
            // The next login brings the result.
            AwaitResult();
        }
        else if (!m_bResultSglOpened)
        {
            OnPlayGameOverAnimationClick();
        }
    }

    private void OnPlayGameOverAnimationClick()
    {
        if (m_bResultSglOpened)
        {
            return;
        }

        Cancel(CheckOpenResultDone);
        mScoreResult.IfExists()?.Object.Active = false;
        (m_bResultSglOpened, bIsFinish) = (true, true);
        GameManager.GetInstance().mGameOver = true;

        // The result is for the player, who doesn't live twice as fast.
        Clock.Scale = 1;
        ZqAudioSgl.GetInstance().StopPlayVoice();

        // Whoever gives up at once still sees it.
        FightCountDownSgl.Hidden();
        OpenResult(mData ?? new() { result = new() { iGameResult = enGameResule.enGameResule_Fail } });
    }

    /// <summary>Teams see what each of them has done.</summary>
    private static void OpenResult(CMD_GAME_FINISH_SC finish)
    {
        if (CurrentGame.Now.Kind is { BringsLineUp: false } && finish.memberList.Count > 0)
        {
            DraskBattleResultSgl.GetInstance().Open(finish);
        }
        else
        {
            PimmBattleResultSgl.GetInstance().Open(finish);
        }
    }
}

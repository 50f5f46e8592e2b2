using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>How the player leaves before the end.</content>
public sealed partial class UIBattle
{
    private const int TooEarly = 2362, AutoPlayOpensAt = 948;
    private const int Leave = 1721, LeaveQuestion = 426, LeaveReplayQuestion = 2608, StopWatchingQuestion = 94663, Stay = 90046, Go = 90047;
    private const int Out = 94661, Watches = 94662;
    private const float SecondsAfterReplay = 5;

    /// <summary>The guide keeps the player in its battles.</summary>
    [NotAValue]
    public bool mIsAllowFinish { get; set; } = true;

    /// <summary>Tells who is out that he is, while others fight on, and offers a way home.</summary>
    public SceneObject? mOutObj;
    public Label? mOutLabel;

    /// <summary>Those who only watch talk to each other. Nobody who fights hears them.</summary>
    public SceneObject? mStandsTalkObj;
    public InputField? mStandsLine;

    /// <summary>The player has given up.</summary>
    [NotAValue]
    public bool isForcedefeat { get; private set; }

    /// <summary>
    /// The connection is lost. A battle that is over still has a result to show, so a new one is made behind it. Any other is broken off,
    /// and the next login leads to the hall. One among friends goes on meanwhile, so nobody waits for a click.
    /// </summary>
    public void OpenReLogin()
    {
        Log.Info("OpenReLogin Success");

        // After a failed attempt, too: nobody is kept from leaving until the next one.
        UINetTipsSgl.Hidden();
        if (mData is not null || isForcedefeat)
        {
            LoginManager.GetInstance().KeepConnecting();
            return;
        }

        var isAmongFriends = CurrentGame.Now is { m_bClientGame: false, mPVELevelID: 0, mIsPlayback: false, mIsGuideBattle: false };
        GameManager.GetInstance().mGameOver = true;
        CurrentGame.Now.m_bClientGame = false;
        (bIsFinish, m_bResultSglOpened) = (true, true);
        CancelAll();
        EndLesson();
        mTime.IfExists()?.Object.Active = false;
        mEmojiChatItem.IfExists()?.Object.Active = false;
        WayHome.Expect();

        // They would lie above the way out.
        UIAIMessageBoxSgl.Hidden();
        GuidePanelSgl.Hidden();
        FightSkipSgl.Hidden();
        if (isAmongFriends)
        {
            WayHome.HasLostFriends.Value = !CurrentGame.Now.mWatch;
            LoginManager.GetInstance().KeepConnecting();
        }
        else
        {
            mReLoginObj.IfExists()?.Active = true;
        }
    }

    /// <summary>The guide wants this battle to be fought to its end. Escape asks whether the player leaves the game, as in the hall.</summary>
    public void OnFinishBtnHidden()
    {
        mIsAllowFinish = false;
        mExitPvEBtnObj.IfExists()?.Get<HitArea>()?.Key = default;
    }

    public void OnExitPVEBattleClick()
    {
        if (bIsFinish)
        {
            if (PBNetworkWrapper.GetSocketState() != SocketState.Connected)
            {
                // The server may stay away for good, and nobody has to wait for it.
                LoginManager.GetInstance().ConfirmExitGame();
            }

            return;
        }

        if (!IsOut && !mIsAllowFinish)
        {
            Feedback.Warn(TooEarly);
            return;
        }

        UIAIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_YES_NO,
                mTitle = Text(Leave),
                mContent = WhatToAsk,
                mLeftBtnDes = Text(Stay),
                mRightBtnDes = Text(Go),
                mIsLoss = true,
            },
            HanldFinishGame);
    }

    public void HanldFinishGame(enClickType answer)
    {
        UIAIMessageBoxSgl.Hidden();
        if (answer != enClickType.enType_YES || bIsFinish)
        {
            return;
        }

        if (CurrentGame.Now.mIsPlayback)
        {
            BackArena();
            return;
        }

        if (CurrentGame.Now.mWatch)
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUIT_WATCH });
            bIsFinish = true;
            GoHome();
            return;
        }

        GiveUp();
    }

    public void OnStandsLineClick()
    {
        if (mStandsLine.IfExists() is { Value: { Length: > 0 } said } line)
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SEND_DANMU, csSendDanmu = new() { strMsg = said } });
            line.Value = "";
            line.Focus();
        }
    }

    /// <summary>Nobody reads the line. The player needn't type it again, unless he is typing something else.</summary>
    /// <param name="said">Empty when it can't be said later either.</param>
    private void GiveBackStandsLine(string said)
    {
        Feedback.Warn(said.Length > 0 ? (int)enLanguage.KEY_CHAT_SENDFAST : Feedback.Refused);
        if (mStandsLine.IfExists() is { Value: null or "" } line)
        {
            line.Value = said;
        }
    }

    /// <summary>Whoever is out has seen enough.</summary>
    public void OnLeaveOutClick()
    {
        if (bIsFinish)
        {
            OnExitPVEBattleClick();
        }
        else
        {
            HanldFinishGame(enClickType.enType_YES);
        }
    }

    private string? WhatToAsk => CurrentGame.Now switch
    {
        { mIsPlayback: true } => Text(LeaveReplayQuestion),
        { mWatch: true } => Text(StopWatchingQuestion),
        _ when IsOut => mOutLabel.IfExists()?.Text,
        _ => Text(LeaveQuestion),
    };

    private bool IsOut => mOutObj.IfExists()?.Active == true;

    private void ShowOut(int place)
    {
        ShowOut(LocManager.GetInstance().Format(Out, place, TankActorManager.GetAllTank().Count(static tank => !tank.mNPC)));
    }

    /// <summary>Who only watches reads whom, and can do nothing but leave.</summary>
    private void ShowStands()
    {
        var player = TankActorManager.GetLocalPlayer()?.GetName() ?? TankActorManager.mScJoinMsg?.scFastJoinGame?.playerInfo?.strNickName;
        ShowOut(LocManager.GetInstance().Format(Watches, UIRichText.Plain(player)));
        mStandsTalkObj.IfExists()?.Active = true;
    }

    private void ShowOut(string why)
    {
        mOutLabel.IfExists()?.Text = why;
        mOutObj.IfExists()?.Active = true;

        // There is no hero left to command.
        (HeroSkillControlScript.GetInstanceWithoutCreate().IfExists()?.Object)?.Active = false;
        mBuffsObj.IfExists()?.Active = false;
    }

    private void GiveUp()
    {
        mOutObj.IfExists()?.Active = false;
        isForcedefeat = true;
        WayHome.GiveUp();
        AwaitResult();
    }

    private static void GoHome()
    {
        CurrentGame.Now.mMainTap = -1;
        WayHome.Leave();
    }

    /// <summary>A recorded battle is over.</summary>
    private static void BackArena()
    {
        CurrentGame.Now.mMainTap = -1;
        CoinInfoPanel.AddJumpToFunction((int)enFunctionOpen.KEY_FUNCTION_ARENA_PLAYBACK);
        WayHome.Leave();
    }
}

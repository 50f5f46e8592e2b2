using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>Watches the connection, and gets it back when it is lost.</content>
public sealed partial class LoginManager
{
    private const enLanguage LeaveForToday = (enLanguage)1180;

    private static readonly Static<IReconnects?> InBattle = new(() => null);

    private const float PingPeriod = 3;
    private const float ConnectPeriod = 5;
    private const float LookAfterBox = 0.5f;

    /// <summary>After a longer sleep of the computer the game begins anew.</summary>
    private const double LongestSleep = 180;

    /// <summary>The server's own share of a ping, which says nothing about the way there.</summary>
    private const int MillisecondsAtServer = 20;

    private double mPingTime;
    private long mPongTime;
    private ulong _lastPong;
    private bool _isKickedOff;

    /// <summary>Told before the game goes back to the logo: nothing may take the player elsewhere from then on.</summary>
    public Notice<bool> BeginningAnew { get; } = new();

    /// <summary>Sends pings from now on, and notices when nobody answers.</summary>
    public void StartPingTick(float startTime)
    {
        Cancel(PingTick);
        (mPongTime, _lastPong) = (Clock.Frame, 0);
        Every(startTime, PingPeriod, PingTick, realTime: true);
    }

    public void StopPingTick() => Cancel(PingTick);

    /// <summary>Notices a connection that has fallen silent.</summary>
    public void CheckPingResult()
    {
        if (Clock.Frame > mPongTime + CommonConfig.PingInterval)
        {
            StopPingTick();
            RecoverConnection();
        }
    }

    /// <summary>While the guide has paused the game, silence meant nothing.</summary>
    public void SetPongTimeByGuide() => mPongTime = Clock.Frame;

    /// <summary>Tries to get the connection back, now and again until it is there.</summary>
    public void KeepConnecting()
    {
        if (IsPending(ConnectTick))
        {
            // A failed attempt leads here too, and must not begin the next one at once.
            return;
        }

        // A way to a server that has ended, such as a tunnel, may take each connection and drop it at once.
        var pause = (float)Math.Max(_attemptBegan + ConnectPeriod - Clock.RealNow, 0);
        if (pause == 0)
        {
            // At once, or its tip would take the place of one that says more, such as that a room is gone.
            ConnectTick();
            pause = ConnectPeriod;
        }

        Every(pause, ConnectPeriod, ConnectTick, realTime: true);
    }

    /// <summary>The connection was lost, and there is no new one yet.</summary>
    public bool IsReconnecting => IsPending(ConnectTick);

    public void StopConnecting() => Cancel(ConnectTick);

    /// <summary>Logs in anew, in the screen where the player is.</summary>
    public void ReConnect()
    {
        GuideManager.GetInstance().Clear();
        if (IsConnecting)
        {
            // A slow connection would never come about if each try ended the one before.
            return;
        }

        CurrentGame.Now.mMainTap = -1;
        CoinInfoPanel.AddJumpToFunction(-1);
        StopPingTick();
        Log.Info("ReConnect Close");
        ZqNetworkManager.Close();
        if (Device.Reachability != Reachability.None)
        {
            Connect();
        }
        else
        {
            StartUpBox.Ok(enLanguage.KEY_DOWNLOAD_NONETWORK_TIPS, RestartGame);
        }
    }

    /// <summary>Asks whether the player really wants to leave.</summary>
    public void ConfirmExitGame()
    {
        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            NativeBridgeManager.GetInstance().SimpleExit();
            return;
        }

        if (World.Find(UIRoots.Screens) is null)
        {
            // On the way between hall and battle there is nothing in which to ask.
            return;
        }

        StartUpBox.YesNo(
            LeaveForToday,
            enLanguage.KEY_STAY,
            enLanguage.KEY_LEAVE,
            isYes =>
            {
                if (isYes)
                {
                    Device.Quit();
                }
            },
            isLoss: true);
    }

    /// <summary>Back to the logo, from where everything begins again.</summary>
    internal static void RestartGame()
    {
        if (GetInstanceWithoutCreate() is { } login)
        {
            login.StopConnecting();
            login.Cancel(login.TellAgain);
            login._isKickedOff = false;
            login.BeginningAnew.Tell(true);
        }

        // Where the last battle was to lead, nobody remembers after a new start.
        CoinInfoPanel.AddJumpToFunction(-1);
        ZqAudioSgl.GetInstanceWithoutCreate()?.Stop();
        Clock.Scale = 1;
        Scenes.Load(UILogo.SceneName);
    }

    private void ConnectTick()
    {
        Feedback.Warn(enLanguage.KEY_DISCONECT_TIPS);
        ReConnect();
    }

    private void PingTick()
    {
        Send(new CSMessage { iCmd = GAMECMD.CMD_PING, csPing = new() { iTimeMilliseconds = _lastPong } });
        mPingTime = Clock.RealNow;
        Send(GAMECMD.CMD_KEEP_ALIVE);
        CheckPingResult();
    }

    private void OnPong(CMD_PING_SC? pong)
    {
        (mPongTime, _lastPong) = (Clock.Frame, pong?.iTimeMilliseconds ?? _lastPong);
        var milliseconds = (int)((Clock.RealNow - mPingTime) * 1000) - MillisecondsAtServer;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_USER_PING, new EventArgs_UserPingInfo(milliseconds));
    }

    /// <summary>The battle that the player sees, which makes itself known here.</summary>
    public static IReconnects? Battle
    {
        get => (InBattle.Value as Component).Exists() ? InBattle.Value : null;
        set => InBattle.Value = value;
    }

    /// <summary>Has the screen that the player sees get the connection back. False where there is none.</summary>
    private bool RecoverConnection()
    {
        if (_isKickedOff)
        {
            // Whoever has taken over the account would be thrown out in turn.
            return true;
        }

        if (Battle is { } battle)
        {
            battle.OpenReLogin();
            return true;
        }

        if (UILogin.GetInstanceWithoutCreate() is { } hall)
        {
            hall.OpenReLogin();
            return true;
        }

        if (UILogo.GetInstanceWithoutCreate() is null && mLoginState == enLoginState.enLoginState_Game)
        {
            // On the way between hall and battle there is no screen that could do it.
            KeepConnecting();
            return true;
        }

        return false;
    }

    /// <summary>Somebody else plays with this account now.</summary>
    private void OnKickedOff()
    {
        UINetTipsSgl.Hidden();
        StopPingTick();
        _isKickedOff = true;
        TellKickedOff();
        Cancel(TellAgain);
        Every(LookAfterBox, LookAfterBox, TellAgain, realTime: true);
    }

    /// <summary>While scenes are being loaded there is nothing that could hold the box, and each new scene takes it away.</summary>
    private void TellAgain()
    {
        if (!UIMessageBoxSgl.IsOpen)
        {
            TellKickedOff();
        }
    }

    private void TellKickedOff()
    {
        if (World.Find(UIRoots.Screens) is not null)
        {
            StartUpBox.Ok(enLanguage.KET_KICKOFF_TIPS, () =>
            {
                Cancel(TellAgain);
                Device.Quit();
            });
        }
    }

    private void OnPaused(double seconds)
    {
        if (_isKickedOff)
        {
            // A new start would log in by itself, and throw out whoever plays elsewhere.
            return;
        }

        if (seconds > LongestSleep)
        {
            // Where real time goes on in sleep, thousands of missed pings would leave at once.
            StopPingTick();
            CurrentGame.Now.mMainTap = -1;
            RestartGame();
        }
        else if (UILogin.GetInstanceWithoutCreate().Exists() && Preferences.GetString(LocalConstKey.UserUUID).Length > 0)
        {
            StartPingTick(0);
        }
    }
}

using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <summary>
/// Connects the player with the game, and keeps what everybody wants to know about it. A login takes two steps: the
/// router server of the zone names other servers, and one of those knows the player.
/// </summary>
public sealed partial class LoginManager : ZqSingleton<LoginManager>
{
    private const float LongestAttempt = 10;

    private double _attemptBegan;

    /// <summary>Connects with the chosen zone. Everything else of the login follows from there.</summary>
    public void Connect()
    {
        SetZoneID();
        var id = Preferences.GetInt(LocalConstKey.ZoneId, -1);
        if (id < 0)
        {
            return;
        }

        if (GetNetZone(id) is not { } zone)
        {
            Log.Error($"ZoneId : {id}is error!!");
            return;
        }

        if (Launch.Link is { } link)
        {
            Launch.Link = null;
            HandleOpenURL(link);
        }

        mStrRouterServer = zone.mServerIP;
        mRsList.Clear();
        ConnectTo(mStrRouterServer, GetRSPort(zone), enLoginState.enLoginState_ConnectingRs);
        UINetTipsSgl.Show();
    }

    /// <summary>The port of a zone; without one, that of the stored zone in the configuration.</summary>
    public int GetRSPort(NetZone? netZone)
    {
        if (netZone is { mPort: > 0 and <= ushort.MaxValue })
        {
            return netZone.mPort;
        }

        var stored = Preferences.GetInt(LocalConstKey.ZoneId, -1);
        var zone = (mLoginJosnData?.ip_data ?? []).Find(entry => entry is not null && IsForThisBuild(entry) && Cells.Int(entry.zoneId, -1) == stored);
        return Cells.Int(zone?.port) is > 0 and <= ushort.MaxValue and var port ? port : CommonConfig.RouterPort;
    }

    /// <summary>Says who logs in. Only the server's own record of the account proves it; see <see cref="LoginToken"/>.</summary>
    public GameAccount GetGameAccount()
    {
        var account = new GameAccount { strUUID = Preferences.GetString(LocalConstKey.UserUUID) };
        var isChannel = BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom;
        if (!isChannel && mSSOUserID.Length == 0)
        {
            return account;
        }

        if (isChannel || mSSOType.Length > 0)
        {
            account.iAccountType = enAccountType.enAccountType_CUSTOM;
            account.customAccount = new() { channelKey = mSSOType, userSid = mSSOUserID, userToken = mSSOToken };
        }
        else if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_google)
        {
            account.iAccountType = enAccountType.enAccountType_GOOGLE;
            account.googleAccount = new() { strID = mSSOUserID, strIDToken = mSSOToken };
        }

        return account;
    }

    /// <summary>Ends the connection for good: the next start asks who plays.</summary>
    public void Logout()
    {
        StopPingTick();
        StopConnecting();
        ZqNetworkManager.Close();
        mLoginState = enLoginState.enLoginState_Begin;
        Preferences.Set(LocalConstKey.AutoLogin, 0);
        UINetTipsSgl.Hidden();
    }

    /// <summary>Goes back to the first screen, where this player or another one can log in.</summary>
    public void LogoutToStart()
    {
        if (mSSOUserID.Length > 0)
        {
            if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
            {
                NativeBridgeManager.GetInstance().SimpleLogout();
            }

            SignOut();
            Preferences.Set(LocalConstKey.UserUUID, Preferences.GetString(LocalConstKey.GuestUUID));
        }

        // From now on the player is asked again, whatever the command line said.
        Launch.Account = null;
        UIRootCacheManager.GetInstance().IsCheakName = false;
        Own.Info?.mGuideStep = 0;
        GuideManager.GetInstance().Init();
        RestartGame();
        Logout();
    }

    /// <summary>The player has no account from outside any more.</summary>
    internal void SignOut()
    {
        SignInServices.Current.SignOut(mSSOType == LocalConstKey.SSOFacebookPrefix ? UIDownLoad.SocialProvider : UIDownLoad.StoreProvider);
        (mSSOUserID, mSSOType, mSSOToken) = ("", "", "");
        KeepSignIn();
    }

    public void LoadMainScene() => LoadDiyMapScene(eMapMode.eBMD_Commander);

    /// <summary>Loads the island, or opens the drawing board for battle fields over it.</summary>
    public void LoadDiyMapScene(eMapMode mode)
    {
        if (mode == eMapMode.eMM_DiyChampionship)
        {
            DrawingBoardSgl.GetInstance().Enter();
        }
        else
        {
            TileMapEditorManager.LoadSceneSync(mode);
        }
    }

    /// <summary>An attempt to connect is under way and may still succeed.</summary>
    internal bool IsConnecting =>
        ZqNetworkManager.GetSocketState() == SocketState.Connecting && Clock.RealNow - _attemptBegan < LongestAttempt;

    protected override void Created()
    {
        Object.Keep = true;
        AnalyticsManager.GetInstance().Init();
        Preferences.Set(LocalConstKey.SwitchScreen, 1);
        PreRunManager.GetInstance().Init();
        PBNetworkWrapper.Init();
        PBNetworkWrapper.mConnectEvent += OnConnectResult;
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SDK_MSG, HandleSDKMsgEvent);
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, OnLanguageConfigChange);
        UIRootCacheManager.GetInstance().NothingToClose.Add(ConfirmExitGame, this);
        Device.Paused.Add(OnPaused);
    }

    protected override void EachFrame()
    {
        switch (mLoginState)
        {
            case enLoginState.enLoginState_ConnecedRs:
                Send(GAMECMD.CMD_GET_RSLIST);
                mLoginState = enLoginState.enLoginState_QueryingRs;
                break;

            case enLoginState.enLoginState_QueryedRs:
                mLoginState = enLoginState.enLoginState_SelectingFastRs;
                ChooseServer();
                break;

            case enLoginState.enLoginState_GetedFastRs:
                var (host, port) = SplitAddress(mFastRouterServer);
                ConnectTo(host, port, enLoginState.enLoginState_ConnetingFastRs);
                break;
        }

        ZqNetworkManager.RunNetwork();
    }

    protected override void Destroyed()
    {
        PBNetworkWrapper.mConnectEvent -= OnConnectResult;
        Device.Paused.Remove(OnPaused);

        // Whoever waits for the player after a battle needn't find out by himself that he has gone.
        PBNetworkWrapper.SendData2Server(new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { bIsHome = true } });
        ZqNetworkManager.Close();
    }

    /// <summary>Zones have a name in each language.</summary>
    private void OnLanguageConfigChange(int iEventID, object? args) => InitZone();

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    private static void Send(GAMECMD iCmd) => Send(new CSMessage { iCmd = iCmd });

    private void ConnectTo(string host, int port, enLoginState state)
    {
        _attemptBegan = Clock.RealNow;
        mLoginState = state;
        PBNetworkWrapper.Connect(host, port);
    }

    private void ChooseServer()
    {
        if (mRsList.Count == 0)
        {
            mFastRouterServer = mStrRouterServer;
        }
        else if (mRsList is not [var only] || only != mStrRouterServer)
        {
            mFastRouterServer = mRsList[Chance.Range(0, mRsList.Count)];
            mLoginState = enLoginState.enLoginState_GetedFastRs;
            return;
        }

        mLoginState = enLoginState.enLoginState_ConnetedFastRs;
        SendRsReq();
    }

    private (string Host, int Port) SplitAddress(string address)
    {
        var parts = address.Split(':');
        var port = parts.Length > 1 ? Cells.Int(parts[1]) : 0;
        return (parts[0], port is > 0 and <= ushort.MaxValue ? port : GetRSPort(null));
    }

    private void OnConnectResult(bool bSuccess)
    {
        if (bSuccess)
        {
            if (mLoginState == enLoginState.enLoginState_ConnetingFastRs)
            {
                mLoginState = enLoginState.enLoginState_ConnetedFastRs;
                SendRsReq();
            }
            else if (mLoginState == enLoginState.enLoginState_ConnectingRs)
            {
                mLoginState = enLoginState.enLoginState_ConnecedRs;

                // A server may take a connection and then say nothing.
                StartPingTick(PingPeriod);
            }

            StopConnecting();
        }
        else if (!RecoverConnection() && mLoginState != enLoginState.enLoginState_Begin && UILogo.GetInstanceWithoutCreate() is { } logo)
        {
            // Closes the connection, of which one hears here once more.
            Logout();
            logo.ShowLoginFailed(UILogo.NoAnswer);
        }
    }

    /// <summary>Asks the server to let the player in.</summary>
    private void SendRsReq()
    {
        StartPingTick(0);
        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            // The request follows when the channel says who plays.
            NativeBridgeManager.GetInstance().SimpleLogin();
            return;
        }

        SendAuthentication();
        UINetTipsSgl.Show();
    }

    private void SendAuthentication() => Send(new CSMessage
    {
        iCmd = GAMECMD.CMD_RS_AUTH,
        reqAuth = new()
        {
            accountInfo = GetGameAccount(),
            iVersion = BuildSystemConfig.IDENTITY_VERSION,
            plat = GetPlat(),
            udid = GetDeviceInfo(),
            strToken = LoginToken.Get(Preferences.GetString(LocalConstKey.UserUUID)),
        },
    });

    /// <summary>The player is known: makes the actor and asks for everything that belongs to it.</summary>
    private void OnLoginSuccess()
    {
        var userUUID = Preferences.GetString(LocalConstKey.UserUUID);
        GameManager.GetInstance().CreateActorFromNet(userUUID, GetGameAccount());
        if (GameManager.GetInstance().GetActor() is { } actor)
        {
            actor.SetStrNickName(userUUID, Preferences.GetString(LocalConstKey.NickName));
            BattleReport.SendAgain();
            Own.Heroes?.SendQueryAssetsRequest();
            Own.Profile?.SendQueryPlayerInfoRequest(userUUID);
            if (!CurrentGame.Now.mFromLogo)
            {
                AskForClan();
            }
        }
    }

    /// <summary>
    /// The hall asks only when it is made. Whatever the clan has done and said while there was no line has to come, too, and a battle
    /// that runs in this program would keep the questions.
    /// </summary>
    private static void AskForClan()
    {
        PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_TEAM_LOGIN, csTeamLogin = new() });
        PlayerSystem.SendTeamChatHistoryRequest();
    }
}

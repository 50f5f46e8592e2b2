using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>
/// The main hall. Asks the server for everything it shows, opens what events ask for, and gets a lost connection back.
/// </summary>
public sealed partial class UILogin : ZqSingleton<UILogin>
{
    /// <summary>How many seconds after midnight it is tomorrow for the server, too.</summary>
    private const int SurelyTomorrow = 2;

    private const int SecondsToAnswer = 30;

    private float _nextAsking;

    public ZqZoneStatus? mZoneStatus;
    public UIActorInfo? mUIActorInfo;

    public void ShowNetTips() => UINetTipsSgl.Show();

    public void HiddenNetTips() => UINetTipsSgl.Hidden();

    /// <param name="bError">False for a message about a new version, which stays until the player acts.</param>
    public void ShowErrorMsg(string content, bool bError)
    {
        if (bError)
        {
            Feedback.Warn(content);
        }
        else
        {
            UINewVersionSgl.GetInstance().Open(content, false);
        }
    }

    /// <summary>Tries to get the connection back, now and again until it is there. Whatever is pressed meanwhile would be lost, so nothing can be.</summary>
    public void OpenReLogin()
    {
        UINetTipsSgl.GetInstance().OpenForGood();
        LoginManager.GetInstance().KeepConnecting();
    }

    /// <summary>Makes a boss of the world map ready to be fought again, for servers whose bosses need a rest.</summary>
    public void SetPveBossCDTime(int id, float time)
    {
        if (Own.Info is not { } profile)
        {
            Log.Error("playInfoData is null");
            return;
        }

        foreach (var boss in profile.mPveBossDataList.Where(boss => boss.iGamePVENodeID == id))
        {
            boss.iLeftTime = 0;
        }
    }

    protected override void Created()
    {
        ListenToInvitations();
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CHANGEZONE_EVENT, HandleChangeZoneEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, HandleSegmentEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_HOMEUI, HandleRefreshHomeUIEvent);
        this.Listen(GlobalEventDef.EVENT_CHANNELSDK_MYINFO_EVENT, HandleChannelSdkMyInfoEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_OPEN_SHOP, static (_, _) => UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Tank));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_OPEN_WELFARE, static (_, args) => UIWelfareSgl.Refresh(isToOpen: args is true));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SEASONFINISH, HandleSeasonFinishEvent);

        // Attacks on the player move his tier.
        this.Listen(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, (_, _) => ShowKnownPlayer());
    }

    protected override void FirstFrame()
    {
        var game = CurrentGame.Now;
        var isBack = !game.mFromLogo;
        if (game.mFromLogo)
        {
            AnalyticsManager.GetInstance().Event("MainFromOpen");
            (game.mFromLogo, game.mRoomID) = (false, -1);
            SendRequest();
        }
        else
        {
            AnalyticsManager.GetInstance().Event("MainFromBattle");
            BackFromBattle();
        }

        Send(new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { bIsHome = true } });
        ShowKnownPlayer();
        mZoneStatus.IfExists()?.Setdisplay();
        GameTool.GetInstance().PlayRandomBGM();
        Every(1, 1, FollowDay, realTime: true);
        game.mIsFight = false;
        (game.mLastPVELevelID, game.mPVELevelID) = (game.mPVELevelID, 0);
        if (isBack && UIRootCacheManager.GetInstance().Peek() is null && game.mMainTap is (0 or 4)
            && PVEFactory.GetInstance().PvELevelItem(game.mLastPVELevelID) is { mID: < KnownNumbers.ArenaLevel } level)
        {
            // The player goes on where the battle was begun.
            WorldMapSgl.GetInstance().Open(level.mID);
        }
    }

    /// <summary>
    /// Offers, gifts and tasks are those of the day. The server begins it with the first request, and whoever shows them looks
    /// again when the assets are there.
    /// </summary>
    private void FollowDay()
    {
        var time = TimeManager.GetInstance();
        if (time.GetLeftTimeByUUID(TankSystem.DayCountdown) <= -SurelyTomorrow && time.GetCurrentTimeUnix() >= _nextAsking)
        {
            _nextAsking = time.GetCurrentTimeUnix() + SecondsToAnswer;
            Own.Heroes?.SendQueryAssetsRequest();
        }
    }

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    /// <summary>What the hall wants to know after a login, in the order that the server expects.</summary>
    private void SendRequest()
    {
        ShowNetTips();
        Send(new CSMessage { iCmd = GAMECMD.CMD_QUERY_CURSTATE, queryCurState = new() });
        if (GameManager.GetInstance().GetActor() is not { } actor)
        {
            return;
        }

        Own.Clan?.SendFightTeamLoginRequest();
        Own.Profile?.SendAchievementLoginRequest();
        PlayerSystem.SendTeamChatHistoryRequest();
        if (Own.Shop is { } shops)
        {
            shops.SendShopItemQuery(enShopTab.enShopTab_Skin);
            shops.SendShopItemQuery(enShopTab.enShopTab_Shell);
        }

        if (actor.GetPlayInfoData() is { mFeatures: not 1 })
        {
            RuneSystem.SendCreateSciencePage();
        }

        RuneSystem.SendQueryScienceInfo();
    }

    private void BackFromBattle()
    {
        Log.Info("BackFromBattle");
        Send(new CSMessage { iCmd = GAMECMD.CMD_QUERY_MONEY });
        CoinInfoPanel.ExecuteJumpToFunction();
    }

    /// <summary>The player has chosen another zone.</summary>
    private void HandleChangeZoneEvent(int iEventID, object? args)
    {
        var login = LoginManager.GetInstance();
        login.StopPingTick();
        Log.Info("ChangeZone");
        ZqNetworkManager.Close();
        login.Connect();
    }

    private void HandleSegmentEvent(int iEventID, object? args)
    {
        if (args is EventArgs_AchievementInfo { mSeGmentRes.segmentInfo: { } segment })
        {
            ShowPlayer(segment.iTeamSegment, segment.iSegment, segment.iPlayerLevel);
        }
    }

    private void ShowKnownPlayer() => ShowPlayer(
        Preferences.GetInt(LocalConstKey.CurTeamSegmentID, 1),
        Preferences.GetInt(LocalConstKey.CurSegmentID, 1),
        Own.Info?.mPlayerLevel ?? 1);

    private void ShowPlayer(int teamTier, int tier, int level) => mUIActorInfo.IfExists()?.SetDisplay(new HomeActorInfo
    {
        iHeadID = Preferences.GetInt(LocalConstKey.HeadID, 1),
        strActorName = Preferences.GetString(LocalConstKey.NickName),
        iDuanweiID = teamTier,
        iJobID = tier,
        iLevel = level,
    });

    private void HandleChannelSdkMyInfoEvent(int iEventID, object? args)
    {
        switch (args)
        {
            case "onLogout":
                LoginManager.RestartGame();
                break;

            case "onBindUser" or "onBindPhone":
                Log.Warning($"{args}未处理");
                break;

            default:
                Log.Error($"未知类型 {args}");
                break;
        }
    }

    /// <summary>Shows how the season has ended for the player.</summary>
    private void HandleSeasonFinishEvent(int iEventID, object? args)
    {
        if (args is EventArgs_SeasonFinish { data: { } season })
        {
            // The chest lies over it, and is opened first.
            UISeasonSettlementSgl.GetInstance().Open(season);
            if (season.awardList.Count > 0)
            {
                DraskChestSgl.GetInstance().Open(
                    season.awardList, DraskChestType.DraskChestType_Season, shop: 0, season.iCurSeason, season.iCupBeforeSeason, season.iCup);
            }
        }
    }

    /// <summary>The player has another name now.</summary>
    private void HandleRefreshHomeUIEvent(int iEventID, object? args) => mUIActorInfo.IfExists()?.SetDisplayNickName();
}

using System.Diagnostics;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens.Teams;

/// <summary>A player of the game and another one of the same server live in a clan.</summary>
public sealed class ClanJourneyTests : JourneyTest
{
    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    private static FightTeamSystem Clans => Own.Clan!;

    [Fact]
    public void Two_players_share_a_clan()
    {
        var calendar = new Calendar();
        Arrive(calendar);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
        Play("""
            wait JoinFightTeam
            click TabFound
            type ClanName "Otters"
            click BtnType
            click BtnFound
            wait PimmFightTeamDetail
            wait no JoinFightTeam
            """);
        Until(() => Clans.mPlayerTeamInfo is not null);
        using var bo = Meet("Bo");
        bo.Send(new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = Profile.mFightTeamUUID! } });
        Assert.Equal(0, bo.Hear(GAMECMD.CMD_REQ_JOIN_TEAM).scReqJoinTeam!.iResult);
        Step("click BtnInfo");
        Step("click BtnApplications");
        Step("click BtnAccept");
        Step("""
            wait "Nobody is at the door"
            key Escape
            wait no Applications
            """);
        Play("expect PimmFightTeamDetail \"2/10\"");
        Step("click \"Bo\"");
        Insist("click BestHero", () => World.First<DraskRoleScript>() is not null);
        Insist("key Escape", () => World.First<DraskRoleScript>() is null);
        Step("click BtnManager");
        Step("""
            click DutyUpBtn
            wait 0.5
            click "Yes"
            """);
        Play("expect PlayerSampleInfo \"Elder\"");
        Assert.Equal(TeamMemberRight.en_Right_Elder, bo.Hear(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!.iSelfRight);

        // Bo's island is shown, and the clan waits for the way home.
        Insist("click BtnVisit", () => World.Find("BtnHome") is not null);
        Play("wait no BtnInfo");
        Insist("click BtnHome", () => World.Find("BtnGiveAll") is not null);

        // Nobody gives on the day on which he has come.
        calendar.Days++;
        var gift = new CMD_SEND_MAGICGIFT_CS();
        gift.lstPlayerGift.Add(new() { strUUID = Profile.mUUID });
        bo.Send(new() { iCmd = GAMECMD.CMD_SEND_MAGICGIFT, csSendMagicgift = gift });
        Assert.Equal(0, bo.Hear(GAMECMD.CMD_SEND_MAGICGIFT).scSendMagicgift!.iResult);
        Insist("click BtnGive", () => World.First<Pimm_FightTeamDetailInfo>()?.mLabelGiftLimit?.Text == "Gifts today: 1/30");
        Step("click BtnTake");
        Step("""
            wait RewardsShow
            wait 2
            """);
        Insist("key Escape", () => World.Find("RewardsShow") is null);

        Step("click \"Bo\"");
        Step("click BtnManager");
        Step("""
            click FireBtn
            wait 0.5
            click "Yes"
            """);
        Assert.Equal(0, bo.Hear(GAMECMD.CMD_QUIT_TEAM).scQuitTeam!.iResult);
        Step("""
            wait no "Bo"
            click BtnQuit
            wait "Yes"
            """);
        Insist("click \"Yes\"", () => World.Find("PimmFightTeamDetail") is null);
        Assert.Equal("", Profile.mFightTeamUUID);
    }

    [Fact]
    public void A_newcomer_joins_neighbours_and_hits_their_boss()
    {
        var calendar = new Calendar();
        Arrive(calendar);
        PlayerGameResult? result = null;
        PBNetworkWrapper.mRecvEvent += message => result = message.scGameResult?.result ?? result;
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
        Play("""
            wait JoinFightTeamItem
            click BtnJoin
            wait PimmFightTeamDetail
            """);
        Until(() => Clans.mPlayerTeamInfo?.lstBossInfo.Exists(boss => boss.bEnable) == true);

        // What the clan has gathered is the same number in the box that tells where it comes from.
        Step("click Activity");
        Play($"expect CoinInfoPanel \"{GameTool.Grouped(Clans.mPlayerTeamInfo!.iTeamActivity)}\"");
        Insist("key Escape", () => World.First<CoinInfoPanel>() is null);

        // A captain who puts something into brackets doesn't paint with it.
        Clans.mPlayerTeamInfo.strTeamNotice = "[FF0000] is red";
        Step("click BtnWord");
        Play("wait \"［FF0000］ is red\"");
        Insist("key Escape", () => World.First<UIMessageBoxScript>() is null);

        // Whoever is called to the boss finds the way to him in the very line.
        var call = new CMD_TEAM_CHAT_NOTICE_SC { iChatChannel = ChatChannelType.en_ChatChannel_FightTeam, strChatSend = "System_1597" };
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE, scTeamChatNotice = call });
        Step("click BtnLog");
        World.FindAll<UIChatItem>().Last().OnLinkClick();
        Play("wait no FightTeamLog");
        Step("click Boss1");
        Step("""
            click BtnFight
            wait TeamToPrepare
            wait 1
            click BtnStart
            """);
        Until(() => World.First<BattleBossDemageScript>()?.mLabelDemage?.Text?.Split('/') is [not "0", _]);
        Until(() => result is not null);
        Play("""
            wait DraskResult
            click BtnHome
            wait PimmFightTeamDetail
            wait Bosses
            """);
        Assert.Equal(2, PVEFactory.GetInstance().GetPveBossDataById(5001)!.iLeftCount);

        // The hall asks for the assets at midnight. The boss stays open, and shows the fights and chests of the new day.
        PVEFactory.GetInstance().GetPveBossDataById(5001)!.iChests = ClanRules.ChestsOfBoss;
        Step("click Boss1");
        Play("wait \"You have all its chests today. New ones come at midnight.\"");
        Play("expect Bosses \"2/3\"");
        Step("click BtnRank");
        Until(() => World.First<Pimm_BossDemageInfoScript>()?.mMyPimm_BossDemageItem!.Object.Active == true);
        Insist("key Escape", () => World.First<Pimm_BossDemageInfoScript>() is null);
        calendar.Days++;
        Own.Heroes!.SendQueryAssetsRequest();
        Until(() => PVEFactory.GetInstance().GetPveBossDataById(5001) is null);
        Play("""
            wait no "2/3"
            wait "To be won in a fight"
            """);
    }

    [Fact]
    public void The_social_tab_leads_to_the_clan_and_an_invitation_to_its_groups()
    {
        Arrive();
        Step("click TabSocial");
        Step("click TabFound");
        Step("""
            type ClanName "Newts"
            click BtnFound
            wait PimmFightTeamDetail
            """);
        Step("click BtnGroups");
        Play("""
            wait FightTeamGroupItem
            wait 0.5
            click BtnChampionshipOfGroups
            wait "You need a group. Its leader invites you."
            wait 0.5
            click "All right"
            wait no "You need a group. Its leader invites you."
            click FightTeamDetail/BtnBack
            wait no FightTeamDetail
            click PimmFightTeamDetail/Clan/BtnBack
            wait no PimmFightTeamDetail
            click TabSocial
            wait Social
            """);
        Step("click TabInfo");
        Play("expect Info \"Newts\"");
        var clan = Profile.mFightTeamUUID!;
        using var bo = Meet("Bo");
        bo.Send(new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan } });
        bo.Hear(GAMECMD.CMD_TEAM_JOIN_TEAM_NOTICE);
        Play("expect Info \"2/10\"");

        // Whoever hands the clan over reads to whom.
        Clans.SendChangeFightTeamRightRequest(TeamMemberRight.en_Right_ViceCaptain, bo.Account, clan);
        Play("expect Info \"First mate\"");
        Step("click \"Bo\"");
        Step("click BtnUp");
        Play("wait \"Make Bo Captain? You will be first mate.\"");
        Step("click \"No\"");

        // Gold is given faster the longer the button is held, and never more than there is.
        var gold = Profile.mGold;
        Step("""
            click BtnGold
            wait 0.5
            hold BtnMore 2
            click BtnGive
            """);
        Until(() => Profile.mGold < gold);
        Assert.InRange(gold - Profile.mGold, 300, gold);

        // A clan of the last level takes none.
        var card = World.First<DraskFightTeamInfoScript>()!;
        Until(() => card.mContributionBtnObj!.Active);
        Clans.mOtherTeamInfo!.iTeamLevel = 10;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL);
        Assert.False(card.mContributionBtnObj!.Active);

        // Bo leads a group now, and asks his captain into it.
        Clans.SendAppointCommondRequest(true, bo.Account, clan);
        bo.Send(new() { iCmd = GAMECMD.CMD_TEAM_GET_GROUPLIST, csGetTeamGroupList = new() { strTeamUUID = clan } });
        TeamGroup? group = null;
        while (group is null)
        {
            Host.Frame();
            group = bo.Hear(GAMECMD.CMD_TEAM_GET_GROUPLIST).scGetTeamGroupList!.stTeamGroup.Find(led => led.strDirectorUUID == bo.Account);
            bo.Send(new() { iCmd = GAMECMD.CMD_TEAM_GET_GROUPLIST, csGetTeamGroupList = new() { strTeamUUID = clan } });
        }

        DraskBagSgl.GetInstance().Open();
        bo.Send(new()
        {
            iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE,
            csTeamGroupInvite = new() { strUUID = Profile.mUUID, strTeamUUID = clan, strGroupUUID = group.strGroupID },
        });

        // The box waits until he is back in the clan, which he needn't leave for it.
        Host.Frames(60);
        Assert.Null(World.First<UIFTGroupInvitationMessageBoxScript>());
        DraskBagSgl.PopHidden();
        Play("""
            wait FTGroupInvatationMessageBox
            wait no NetTips
            wait 0.5
            click "Count me in"
            wait FightTeamDetail
            expect FightTeamGroupItem "Rosie"
            """);
        Step("click TabMembers");
        Step("click \"Bo\"");
        Play("wait PlayerInfo");
    }

    [Fact]
    public void Who_has_no_clan_comes_to_the_same_list_from_everywhere()
    {
        Arrive();
        foreach (var way in (string[])["click TabSocial", "click Player\nclick BtnClanOfPlayer", "click Player\nclick BtnFriends\nclick BtnClans"])
        {
            Step($"""
                {way}
                wait JoinFightTeamItem
                key Escape
                wait no JoinFightTeam
                """);
        }

        // Only the player's page leads to all of them, page by page.
        Step("""
            click Player
            click BtnPage
            wait PlayerInfo
            """);
        Step("click BtnClanField");
        Step("click FightTeamItem");
        Step("click BtnApply");
        Until(() => Profile.mFightTeamUUID is { Length: > 0 } || Clans.mOtherTeamInfo is { bCanApply: false });
    }

    [Fact]
    public void The_ranking_of_clans_leads_to_them_and_to_their_people()
    {
        Arrive();
        RankingListSgl.GetInstance().Open();
        World.Find("Kinds")!.Children[^1].Name = "KindClans";
        Step("click KindClans");
        Step("click RankingListItem");
        Play("wait FightTeamDetail");
        Step("click TabHonours");
        Play("wait FightTeamSeasonItem");
        Step("click TabMembers");
        Step("click FightTeamMemberItem");
        Play("wait PlayerInfo");
    }

    [Fact]
    public void Who_looks_at_a_clan_that_is_gone_is_told_so()
    {
        Arrive();
        DraskFightTeamInfoSgl.GetInstance().Open("gone");
        Play("expect SampleTips \"no longer exists\"");
    }

    [Fact]
    public void Who_has_a_clan_already_is_led_to_it_too()
    {
        Arrive();
        Profile.mGuideStep = GuideManager.AllGuides & ~(1 << (int)enGuide.GuideFightTeam);
        Clans.SendCreateFightTeamRequest("Toads", 1, "", em_team_type.em_team_type_open, 0);
        Until(() => Profile.mFightTeamUUID is { Length: > 0 } && TileMapEditorManager.GetInstance().IsOpen);
        GuideManager.GetInstance().CheckGuide();
        Play("""
            wait Anywhere
            wait 1.2
            click Anywhere
            wait Fingertip
            wait 0.7
            click at Fingertip
            wait PimmFightTeamDetail
            click Anywhere
            wait no Anywhere
            """);
        Assert.Equal(GuideManager.AllGuides, Profile.mGuideStep);
    }

    [Fact]
    public void Who_is_sent_away_before_a_fight_stands_in_the_hall()
    {
        Arrive();
        using var bo = Meet("Bo");
        bo.Send(new() { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = "Toads", iTeamFlagID = 1 } });
        var clan = bo.Hear(GAMECMD.CMD_CREATE_TEAM).scCreateTeam!.stTeamInfo!.strTeamUUID;
        Clans.SendApplyJoinFightTeamRequest(clan);
        Until(() => Profile.mFightTeamUUID == clan);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
        Play("wait BtnBoss");
        Step("click BtnBoss");

        // What others do in the clan covers nobody's screen.
        Play("wait no NetTips");
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_TEAM_MSG_NOTICE, scTeamMsgNotice = new() { iType = NoticeTeamMsgType.en_TeamMsgType_PlayerJoin } });
        Assert.Null(World.Find("NetTips"));
        TeamToPrepareSgl.GetInstance().Open(5001, enSaveCommanderType.enSaveCommanderType_TeamBoss);
        Play("wait TeamToPrepare");
        bo.Send(new() { iCmd = GAMECMD.CMD_QUIT_FORCE_TEAM, csQuitForceFightTeam = new() { strTeamUUID = clan, strUUID = Profile.mUUID } });
        Play("""
            wait no PimmFightTeamDetail
            wait no TeamToPrepare
            wait 1
            click ClanDoor
            wait JoinFightTeam
            """);
    }

    /// <summary>Does something once the game has heard all that it asked for: while it waits, it takes no clicks.</summary>
    private void Step(string script)
    {
        const int QuestionsInARow = 4;
        var ear = new SceneObject("Ear").Add<Ear>();
        for (var i = 1; i <= QuestionsInARow; i++)
        {
            Clans.SendHonorListRequest();
            Until(() => ear.Heard == i);
        }

        ear.Object.Destroy();
        Play($"wait 0.5\n{script}");
    }

    /// <summary>Does something again, as players do, when a message has come in between and nothing has happened.</summary>
    private void Insist(string script, Func<bool> isDone)
    {
        const int Tries = 4, Seconds = 40;
        for (var i = 0; i < Tries && !isDone(); i++)
        {
            Step(script);
            for (var watch = Stopwatch.StartNew(); !isDone() && watch.Elapsed.TotalSeconds < Seconds;)
            {
                Thread.Sleep(1);
                Host.Frame();
            }
        }

        Assert.True(isDone(), script);
    }

    private void Arrive(TimeProvider? time = null)
    {
        StartServer(options => options with { Tables = Grown(), Time = time ?? new Calendar() });
        StartNew();
        Play("wait BtnTask");
    }

    /// <summary>Whoever begins is old enough for clans, and can pay for one.</summary>
    private static GameTables Grown() => new(
        name => Repository.ReadText($"content/tables/{name}.csv") is var csv && name == "Global"
            ? TableInfo.All[name].Pack(csv.Replace(",1#1#1000#1#2#100#", ",1#5#6000#1#1#20000#1#2#100#"), name)
            : Assets.Data("tables", name)?.ToArray(),
        _ => { });

    private sealed class Calendar : TimeProvider
    {
        private readonly DateTimeOffset _start = Noon.GetUtcNow();

        public int Days { get; set; }

        public override DateTimeOffset GetUtcNow() => _start.AddDays(Days).AddSeconds(Clock.Now);
    }

    private sealed class Ear : Component
    {
        public int Heard { get; private set; }

        protected override void Created() => this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_HONOR_QUEUE, (_, _) => Heard++);
    }
}

using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Screens;

/// <summary>All rankings arrive by the same message, whoever has asked.</summary>
public sealed class RankingTests : ContentTest
{
    private const int Hero = 3;

    public RankingTests() => GameManager.GetInstance().CreateActorFromNet("me");

    [Theory]
    [InlineData("arena", RankType.enRankType_Valiant, 0)]
    [InlineData("players", RankType.enRankType_Valiant, 0)]
    [InlineData("event", RankType.enHeroKillCount, Hero)]
    [InlineData("tiers", RankType.enRankType_Fans, 0)]
    public void A_screen_shows_its_own_ranking_and_fills_the_rows_that_it_has(string screen, RankType type, int hero)
    {
        Open(screen);
        Tell(RankType.enRankType_TeamSegment, hero, 7);
        var grid = World.FindAll<ZqGridScript>()[0];
        Assert.Equal(0, grid.mCnt);
        Tell(type, hero, 20);
        var rows = grid.GetListData().ToList();
        Assert.Equal(20, rows.Count);

        Tell(type, hero, 19);
        Assert.Equal(rows[..19], grid.GetListData());
        Tell(type, hero, 0);
        Assert.Equal(0, grid.mCnt);
    }

    [Fact]
    public void Equal_players_share_a_place_in_the_list()
    {
        RankingListSgl.GetInstance().Open();
        var ranking = new CMD_RANK_SC { iRankType = RankType.enRankType_Fans };
        ranking.szRankList.AddRange(new[] { 1, 2, 3, 4, 4 }.Select(place => new RankPlayerInfo { iRankPos = place }));
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = ranking });
        Assert.Equal(2, World.FindAll<RankSign>().Count(static sign => sign.mNumber!.Text == "4"));
    }

    [Fact]
    public void The_place_of_the_own_clan_is_that_of_its_row()
    {
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mFightTeamUUID = "otters";
        RankingListSgl.GetInstance().Open();
        var screen = World.First<RankingListScript>()!;
        screen.mTabList!.onTabDelegate!((int)enRankingTab.enRankingTab_FightTeam);
        var ranking = new CMD_RANK_SC { iRankType = RankType.enRankType_FightTeam };
        ranking.szRankList.AddRange(new[] { "moles", "otters", "owls" }.Select((clan, i) => new RankPlayerInfo { sFightTeamUUID = clan, iRankPos = i + 1 }));
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = ranking });
        Assert.Contains("2", screen.mLabelMyRankDes!.Text);
    }

    [Fact]
    public void The_weeks_points_of_a_hero_stay_when_he_is_merged_away()
    {
        Open("event");
        var ranking = new CMD_RANK_SC { iRankType = RankType.enHeroKillCount, iHeroId = Hero, iSelfRank = 120, iSelfRankValue = 70 };
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = ranking });
        Assert.Equal("70/100", World.First<DraskRankNumBerIcalScript>()!.mLabelParticipateValue!.Text);
    }

    [Fact]
    public void Whoever_comes_too_late_for_a_present_is_told_so()
    {
        Open("event");
        var page = World.First<DraskRankNumBerIcalScript>()!;
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL_REWARD,
            scQueryRanknumbericalReward = new() { iRankType = (RankType)Hero },
        });
        Assert.True(page.mButtonRewardObj!.Active);
        page.OnGetReward();
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD,
            scReceiveRanknumbericalReward = new() { iRankType = (RankType)Hero, iResult = 1 },
        });
        Assert.False(page.mButtonRewardObj.Active);
        Assert.True(SampleTipsSgl.HasInstance());
    }

    private static void Open(string screen)
    {
        switch (screen)
        {
            case "arena":
                PimmRankSgl.GetInstance().Open();
                break;
            case "players":
                DraskRankingListSgl.GetInstance().Open();
                break;
            case "event":
                DraskRankNumBerIcalSgl.GetInstance().Open(Hero, RankType.enHeroKillCount);
                break;
            default:
                RankingListSgl.GetInstance().Open();
                break;
        }
    }

    private static void Tell(RankType type, int hero, int count)
    {
        var ranking = new CMD_RANK_SC { iRankType = type, iHeroId = hero };
        ranking.szRankList.AddRange(Enumerable.Range(1, count).Select(place => new RankPlayerInfo { strUUID = $"{place}", strName = "Pip", iRankPos = place }));
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = ranking });
    }
}

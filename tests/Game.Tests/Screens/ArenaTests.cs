using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Screens;

public sealed class ArenaTests : ContentTest
{
    private const int Ticket = 2008, ExtraFight = 553;

    public ArenaTests()
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        (Profile.mUUID, Profile.mSeasonPoints) = ("me", 905);
    }

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    private static Pimm_ArenaScript Arena => World.First<Pimm_ArenaScript>()!;

    [Theory]
    [InlineData(850, false, "done", "take", "ahead")]
    [InlineData(840, false, "done", "ahead", "ahead")]
    [InlineData(850, true, "done", "done", "ahead")]
    public void Of_the_ladder_one_goal_at_a_time_can_be_taken(int best, bool isTaken, params string[] states)
    {
        Pimm_ArenaSgl.GetInstance().Open();
        Arena.OnFightClose();
        Assert.Equal(0, Arena.mTaskGrid!.mCnt);
        var goals = new CMD_PLAYERINFO_ACHIEVEMENT_SC();
        goals.szAchievementList.AddRange([new() { iAchievementID = 101 }, new() { iAchievementID = 6305, iCurProgress = best, bGetReward = isTaken }]);
        Tell(new() { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT, scPlayerInfoAchievement = goals });

        // Another list, for another screen.
        Tell(new()
        {
            iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
            scPlayerInfoAchievement = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_TokenChest },
        });

        // Somebody else's, whose page lies over the arena.
        var others = new CMD_PLAYERINFO_ACHIEVEMENT_SC { strPlayerUUID = "pip" };
        others.szAchievementList.Add(new() { iAchievementID = 6301 });
        Tell(new() { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT, scPlayerInfoAchievement = others });
        Assert.Equal(states, new[] { 6304, 6305, 6306 }.Select(id =>
            StateOf(Arena.mTaskGrid.GetListData().OfType<Pimm_ArenaTaskItem>().Single(cell => cell.GetDayTaskID() == id))));

        static string StateOf(Pimm_ArenaTaskItem cell) => cell.mFinishObj!.Active ? "done" : cell.mBtnObj!.Active ? "take" : "ahead";
    }

    [Fact]
    public void Only_the_arenas_own_ranking_says_where_the_player_stands()
    {
        Pimm_ArenaSgl.GetInstance().Open();
        var drawn = Arena.mLabelRank!.Text;
        Assert.NotEqual("0", drawn);
        Rank(RankType.enRankType_CpuCnt, place: 3);
        Assert.Equal(drawn, Arena.mLabelRank.Text);
        Rank(RankType.enRankType_Valiant, place: 57);
        Assert.Equal("57", Arena.mLabelRank.Text);

        // The next time it is known from the start, but only for the same score.
        Pimm_ArenaSgl.PopHidden();
        Host.Frame();
        Pimm_ArenaSgl.GetInstance().Open();
        Assert.Equal("57", Arena.mLabelRank.Text);
        Pimm_ArenaSgl.PopHidden();
        Host.Frame();
        Profile.mSeasonPoints = 2900;
        Pimm_ArenaSgl.GetInstance().Open();
        Assert.Equal("–", Arena.mLabelRank.Text);
    }

    [Fact]
    public void Whoever_has_no_fight_left_can_go_on_with_a_ticket()
    {
        Pimm_ArenaSgl.GetInstance().Open();
        Arena.SetDisplay([new() { strActorName = "Pip", strActorUUID = "pip" }]);
        var opponent = World.First<Pimm_ArenaItem>()!;
        Assert.Equal("1", opponent.mLabelBtn!.Text);
        opponent.OnFight();
        Assert.False(TeamToPrepareSgl.HasInstance());

        var assets = new AccountAssets { playerAction = new() };
        assets.szItemList.Add(new() { iItemID = Ticket, iCount = 1 });
        assets.szShopedItemList.Add(new() { iProductID = ExtraFight, iAlreadyBuyCount = 2 });
        Own.Heroes!.RefreshTankSystem(assets);
        Arena.OnBuyArenaCount();
        Assert.Equal("One more fight for 40 diamonds?", World.First<UIMessageBoxScript>()!.mLabelContext3!.Text);
        opponent.OnFight();
        Assert.True(TeamToPrepareSgl.HasInstance());
    }

    [Fact]
    public void Records_begin_with_the_last_fight_let_the_player_pay_back_an_attack_and_bring_the_points_of_a_new_season()
    {
        Pimm_ArenaSgl.GetInstance().Open();
        Arena.OnRecord();
        var reply = new CMD_QUERY_BATTLE_HISTORY_SC { iValiantPoint = 750 };
        reply.lstHistory.AddRange([
            new() { iBattleLastTime = 31 * 24 * 3600, iBattleType = enBattleType.enBattleType_Passive, iValiantPointChange = -10 },
            new() { iBattleLastTime = 60, iValiantPointChange = 20 },
        ]);
        Tell(new() { iCmd = GAMECMD.CMD_QUERY_BATTLE_HISTORY, scQueryBattleHistory = reply });
        var cells = Arena.mArenaRecordObj!.mGrid!.GetListData().Cast<Pimm_ArenaItem>();
        Assert.Equal(
            [("+20", "1 min ago", false), ("−10", "31 d ago", true)],
            cells.Select(cell => (cell.mLabelScore!.Text, cell.mLabelTime!.Text, cell.mBtn!.Active)));
        Assert.Equal("750", Arena.mLabelScore!.Text);
    }

    private static void Rank(RankType type, int place)
    {
        var ranking = new CMD_RANK_SC { iRankType = type };
        ranking.szRankList.Add(new() { strUUID = "me", iRankPos = place });
        Tell(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = ranking });
    }

    private static void Tell(SCMessage message) => PBNetworkWrapper.OnRecvLocalPackage(message);
}

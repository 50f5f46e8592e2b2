using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Hud;
using Pimm.Game.Languages;

namespace Pimm.Game.Tests.Hud;

public sealed class KillNoticeTests : SignsTest
{
    public static TheoryData<DeathTips?, bool> Notices => new()
    {
        { null, false },
        { new DeathTips { mNotice = Type_Notice.Type_Notice_None }, false },
        { new DeathTips { mKillerID = 99, mBeKillerID = Own }, false },
        { new DeathTips { mKillerID = Own, mBeKillerID = 99 }, false },
        { new DeathTips { mKillerID = Foe, mBeKillerID = Friend, mKillCount = 2 }, false },
        { new DeathTips { mKillerID = Foe, mBeKillerID = Own, mKillCount = 2 }, true },
        { new DeathTips { mKillerID = Foe, mBeKillerID = Friend, mKillCount = 3 }, true },
        { new DeathTips { mKillerID = Own, mBeKillerID = Foe, mKillCount = 1 }, true },
        { new DeathTips { mKillerID = Own, mBeKillerID = Foe, mKillCount = 99 }, true },
        { new DeathTips { mDeath = false, mHandleID = Foe, mFortressID = 1 }, true },
        { new DeathTips { mNotice = Type_Notice.Type_Notice_Common }, true },
    };

    [Theory]
    [MemberData(nameof(Notices))]
    public void Every_notice_ends_once(DeathTips? notice, bool isShown)
    {
        var (banner, ends) = (Banner(), 0);
        banner.SetDisplay(notice, () => ends++);
        Assert.Equal((isShown, isShown ? 0 : 1), (banner.mIsShowKill, ends));

        Host.Frames(4 * Clock.FramesPerSecond);
        Assert.Equal((false, 1, false), (banner.mIsShowKill, ends, banner.Object.Active));
    }

    [Fact]
    public void In_a_free_for_all_own_knockouts_are_praised_and_those_of_others_make_no_news()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Misc;
        var banner = Banner();
        banner.SetDisplay(new DeathTips { mKillerID = Foe, mBeKillerID = Friend, mKillCount = 1 }, () => { });
        Assert.False(banner.mIsShowKill);
        banner.SetDisplay(new DeathTips { mKillerID = Own, mBeKillerID = Foe, mKillCount = 1 }, () => { });
        Assert.True(banner.mAchievementKill!.Object.Active);
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Survive)]
    [InlineData(RoomGameRule.enRoomGameRule_StarFight)]
    public void Who_fights_alone_reads_two_names_and_the_next_notice_ends_the_last(RoomGameRule rule)
    {
        CurrentGame.Now.mFightRule = rule;
        var (banner, ends) = (Banner(), new List<string>());
        banner.SetDisplay(new DeathTips { mKillerID = Own, mBeKillerID = OtherFoe }, () => ends.Add("first"));
        Assert.Equal(("Rosie", "[url=x]Comet", false), (banner.mLabelLeftName!.Text, banner.mLabelRightName!.Text, banner.mLabelRightName.Tags));

        banner.SetDisplay(new DeathTips { mKillerID = Own, mBeKillerID = Foe }, () => ends.Add("second"));
        Assert.Equal(["first"], ends);
        Host.Frames(4 * Clock.FramesPerSecond);
        Assert.Equal(["first", "second"], ends);

        banner.SetDisplay(new DeathTips { mKillerID = Own, mBeKillerID = Foe }, () => ends.Add("third"));
        Host.Frames(4 * Clock.FramesPerSecond);
        Assert.Equal("third", ends[^1]);
    }

    [Fact]
    public void Deaths_are_told_in_turn_after_the_wrecks_have_gone()
    {
        var banner = Banner();
        banner.Object.Parent!.Add<KillNotices>().mKill = banner;
        Die(Foe, by: Own);
        Die(OtherFoe, by: Own);
        Game.Actors.TankActorManager.RemovePlayer(OtherFoe);
        Assert.Equal("First knockout!", banner.mAchievementKill!.mContent!.Text);

        Host.Frames(5 * Clock.FramesPerSecond / 2);
        Assert.Equal(("All out!", "[url=x]Comet"), (banner.mAchievementKill.mContent.Text, banner.mAchievementKill.mBeKiller!.Text));
    }

    [Fact]
    public void A_post_is_told_when_it_is_taken()
    {
        var banner = Banner();
        banner.Object.Parent!.Add<KillNotices>().mKill = banner;
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_FINISH_HOLD, scFinishHold = new() { entityHandle = Own, iFortressID = 1, iSide = RoomSide.enRoomSide_Blue },
        });
        Assert.Equal(
            ("Rosie", LocManager.GetInstance().GetText(enLanguage.KEY_TEAM_ZONE_B)),
            (banner.mAchievementKill!.mKiller!.Text, banner.mAchievementKill.mBeKiller!.Text));
        Assert.True(banner.mAchievementKill.mGetIcon!.Object.IsShown);
    }

    private static void Die(int victim, int by)
    {
        Tank(victim).SetHP(0, enClientAtt.enClientAtt_HP);
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_DEATH, scDeath = new() { entityHandle = victim, killerHandle = by } });
    }

    private UIKill Banner() => Templates.Create("BattleNews", Root)!.GetBelow<UIKill>(hidden: true)!;
}

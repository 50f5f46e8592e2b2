using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Tests.Config;

namespace Pimm.Game.Tests.Player;

public sealed class ActorTests : TableTest
{
    [Fact]
    public void The_player_stays_for_a_reconnect_and_goes_with_the_account()
    {
        var first = LogIn();
        Assert.Same(first, LogIn());
        Assert.Equal(first, first.GetSubSystem<TankSystem>()!.mMaster);

        GameManager.GetInstance().CreateActorFromNet("somebody else");
        Assert.NotSame(first, GameManager.GetInstance().GetActor());
        Assert.Null(first.GetPlayInfoData());
        Assert.Equal(0, first.GetGold());
        first.Release();
    }

    [Fact]
    public void The_player_owns_nothing_before_the_login()
    {
        var ways = typeof(Own).GetProperties();
        Assert.All(ways, way => Assert.Null(way.GetValue(null)));
        LogIn();
        Assert.All(ways, way => Assert.NotNull(way.GetValue(null)));
    }

    [Fact]
    public void Currencies_follow_the_events()
    {
        var actor = LogIn();
        var bus = GlobalEventManager.GetInstance();
        bus.SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(OPER.OPER_ADD, 5, 100, 7));
        bus.SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        bus.SetEvent(GlobalEventDef.EVENT_GLOBAL_MODIFY_PROPRERTY, new EventArgs_RefreshProperty(OPER.OPER_PLUS, 1, 10, 7));
        bus.SetEvent(GlobalEventDef.EVENT_GLOBAL_MODIFY_PROPRERTY, new EventArgs_RefreshProperty(OPER.OPER_ADD, mGold: 2));
        Assert.Equal((4, 92, 0), (actor.GetDiamond(), actor.GetGold(), actor.GetCocoaBeans()));
        Assert.True(GameManager.GetInstance().CheckMoney(enMonetaryUnitType.enMonetaryUnitType_Gold, 92));
        Assert.False(GameManager.GetInstance().CheckMoney(enMonetaryUnitType.enMonetaryUnitType_GEM, 5));
    }

    [Fact]
    public void Names_of_accounts_may_hold_any_character()
    {
        Preferences.Set("StrNickNameDic", "old:50%#other:Bo");
        var actor = LogIn();
        actor.SetStrNickName("me", "a#b:c%23");
        actor.SetStrNickName("other", "Bob");
        Assert.Equal(["50%", "a#b:c%23", "Bob", ""], new[] { "old", "me", "other", "nobody" }.Select(actor.GetStrNickName));
        Assert.StartsWith("old:50%25#other:Bob#me:", Preferences.GetString("StrNickNameDic"));
    }

    [Theory]
    [InlineData(0, "0 min online", "just now")]
    [InlineData(59, "0 min online", "just now")]
    [InlineData(60, "1 min online", "1 min")]
    [InlineData(86399, "23 h online", "23 h")]
    [InlineData(86400, "1 d online", "1 d")]
    public void Durations_have_one_part(int seconds, string online, string ago)
    {
        Load(("Texts", "mID,mValue\n541,{0} d online\n542,{0} h online\n543,{0} min online\n682,just now\n786,{0} d\n787,{0} h\n788,{0} min"));
        var manager = GameManager.GetInstance();
        Assert.Equal((online, ago), (manager.GetDscTimeOnLineDes(seconds), manager.GetDscTimeDes(seconds)));
    }

    [Fact]
    public void A_kind_of_battle_is_explained_once_its_tier_is_reached()
    {
        Load(("Global", "mID,mValue1\n41,3"));
        var profile = LogIn().GetPlayInfoData()!;
        var manager = GameManager.GetInstance();
        profile.mSegmentID = 2;
        Assert.True(manager.GetGuideOpen(enGuideOpen.enGuideOpen_Type_OneToOneFight));
        profile.mSegmentID = 3;
        Assert.False(manager.GetGuideOpen(enGuideOpen.enGuideOpen_Type_OneToOneFight));
        manager.SetGuideOpen(enGuideOpen.enGuideOpen_Type_OneToOneFight);
        Assert.True(manager.GetGuideOpen(enGuideOpen.enGuideOpen_Type_OneToOneFight));

        Preferences.Set("UserUUID", "another account");
        Assert.False(manager.GetGuideOpen(enGuideOpen.enGuideOpen_Type_OneToOneFight));
        Assert.False(manager.GetGuideOpen(enGuideOpen.enGuideOpen_Type_FirstFight));
    }
}

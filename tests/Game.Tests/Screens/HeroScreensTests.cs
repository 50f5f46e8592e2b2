using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>A new player with Rusty and Pepper looks after them.</summary>
public sealed class HeroScreensTests : JourneyTest
{
    private const int Rusty = 1, Pepper = 3, Comet = 10;

    public HeroScreensTests()
    {
        EnterHall();
    }

    private static Actor Me => GameManager.GetInstance().GetActor()!;

    private static TankSystem Heroes => Me.GetSubSystem<TankSystem>()!;

    private static TankItemInfo Hero(int id) => Heroes.GetOwnedHeroes().Find(hero => hero.mTankID == id)!;

    [Fact]
    public void Heroes_rise_as_long_as_there_is_gold()
    {
        Play("""
            click TabRole
            wait 1
            click HeroCard
            wait RoleDetail
            """);
        var gold = Me.GetGold();
        var (price, gain, value) = (HeroLevels.CostsOfNext(Hero(Rusty))[0].Need, GameTool.GetGainOfNextLevel(Hero(Rusty)).Value, ValueOf(Rusty));
        Play("click BtnUpgrade");
        Until(() => Me.GetGold() < gold);
        Assert.Equal((2, gold - price, value + gain), (Hero(Rusty).iHealthLv, Me.GetGold(), ValueOf(Rusty)));

        while (HeroLevels.CanRaise(Hero(Rusty)))
        {
            gold = Me.GetGold();
            Play("""
                wait 0.5
                click BtnUpgrade
                """);
            Until(() => Me.GetGold() < gold);
        }

        // Then the button leads to more gold.
        Play("""
            wait 0.5
            click BtnUpgrade
            """);
        Until(() => UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_Pimm_CoinInfoPanel));

        static int ValueOf(int hero) => GameTool.CalculateFightValue(Hero(hero).GetRole_Property_List(), Hero(hero));
    }

    [Fact]
    public void A_complete_collection_pays_once_and_others_not_at_all()
    {
        var refused = new List<int>();
        PBNetworkWrapper.mRecvEvent += message => refused.AddRange(
            message.scPlayerInfoAchievementReceive is { iResult: not 0 } reply ? [reply.iAchievementID] : []);
        var diamonds = Me.GetDiamond();
        Unlock(enFunctionOpen.KEY_PLACE_COLLECTION);
        Unfold();
        Play("""
            click BtnCards
            click BtnClaim
            """);
        Until(() => Me.GetDiamond() == diamonds + 20);

        const int Taken = 4001, Incomplete = 4002;
        Me.GetSubSystem<PlayerSystem>()!.SendAchievementRewardRequest(Taken, isToken: false);
        Me.GetSubSystem<PlayerSystem>()!.SendAchievementRewardRequest(Incomplete, isToken: false);
        Until(() => refused.Count == 2);
        Assert.Equal(diamonds + 20, Me.GetDiamond());
    }

    [Fact]
    public void A_new_face_leaves_the_rest_of_the_profile_alone()
    {
        Me.GetSubSystem<PlayerSystem>()!.SendChangePlayerInfoRequest(1, "Rusty", 0, enSex.enSex_Male, "Mail!");
        Play("click Home/Player");
        Until(() => Me.GetPlayInfoData()!.mSignature == "Mail!");
        Play("""
            expect RoleInfo "Rusty"
            click BtnFace
            wait RoleInfoHeadSelect
            click Face
            wait no RoleInfoHeadSelect
            click Code
            click "Copy"
            wait no MessageAuthorizationBox
            key Escape
            """);
        Assert.Equal(Me.GetPlayInfoData()!.mInvitationCode, Device.Clipboard);
        Me.GetSubSystem<PlayerSystem>()!.SendQueryPlayerInfoRequest(Me.GetPlayInfoData()!.mUUID);
        Play("wait 0.5");
        Assert.Equal("Mail!", Me.GetPlayInfoData()!.mSignature);
    }

    [Fact]
    public void New_heroes_are_greeted_one_after_the_other()
    {
        var show = NewRoleComeOnSgl.GetInstance();
        show.Push(Hero(Rusty).mTankUUID);
        show.Push(Hero(Pepper).mTankUUID);
        Play("""
            expect NewRoleComeOn "Rusty"
            click NewRoleComeOn/BtnClose
            expect NewRoleComeOn "Pepper"
            wait NewRoleComeOn/BtnClose
            key Escape
            wait no NewRoleComeOn
            """);

        // Somebody whom the player doesn't have is no reason to get stuck.
        NewRoleComeOnSgl.GetInstance().Push(12345);
        Play("""
            click NewRoleComeOn/BtnClose
            wait no NewRoleComeOn
            """);

        // Those who come with prizes turn up in the hall.
        DraskRoleUnLockScript.UnLockTankList.Add(Comet);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_ADD_MYTANK, new EventArgs_AddTankEvent(Comet, 0));
        Play("""
            click TabRole
            click Hero/BtnBack
            wait UnLockTank
            wait 2
            expect UnLockTank "Comet"
            click Anywhere
            wait no UnLockTank
            """);
        Assert.Empty(DraskRoleUnLockScript.UnLockTankList);

        // One out of a chest does so right there, and no second time.
        PlayerNews.Now.Greet(Comet);
        PlayerNews.Now.Greet(Comet);
        DraskChestSgl.GetInstance().Open(
            [new() { iType = enAwardType.enAwardType_Tank, iId = Comet, iVal = 1 }], DraskChestType.DraskChestType_Normal, shop: 0);
        Play("""
            wait 1.2
            click Tap
            wait UnLockTank
            wait 2
            key Escape
            wait no UnLockTank
            """);
        Assert.Empty(DraskRoleUnLockScript.UnLockTankList);
    }

    [Fact]
    public void Skins_without_a_place_of_their_own_stand_in_front()
    {
        var stage = Templates.Create("RoleDetail", World.Find("UIRootCache")!)!.GetBelow<UIRunnerShowGrid>(hidden: true)!;
        var skins = TankFactory.GetInstance().GetTankSkinListByTankID(Rusty);
        stage.SetDisplay([.. Enumerable.Repeat(skins[0], 3), skins[^1]], 3);
        Assert.Equal(0, stage.GetStandPos());
        Assert.True(stage.mSmallPartItems[0].Object.Active);
    }
}

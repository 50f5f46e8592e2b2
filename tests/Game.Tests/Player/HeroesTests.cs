using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Player;

public sealed class HeroesTests : PlayerTest
{
    private const string Tanks = """
        mID,mTendency,mQuilty,mPositioningShow,mHp,mTankDefaultSkinID,mIsHero,mIsDisplay,mBuyChips,mSkillItem,mPowerUp
        101,1,1,2,1000,7,1,1,5,40,3
        102,1,1,3,1000,8,1,1,5,,3
        103,1,1,2,1000,9,1,1,5,,3
        104,1,1,2,1000,9,1,0,5,,3
        105,1,1,2,1000,9,1,1,5,,3
        """;

    [Fact]
    public void The_kind_that_leads_never_dies_out()
    {
        Begin(("Tank", Tanks));
        ReceiveAssets(Assets("101", "101", "101", "102"));
        Heroes.SetCurrentTankID(101);
        var leaders = Heroes.GetOwnedHeroes().FindAll(static hero => hero.mTankID == 101);
        Assert.Equal((3, true, false), (leaders.Count, HeroQuality.CanGo(leaders[1], leaders[2]), HeroQuality.CanGo(leaders)));
    }

    [Fact]
    public void Who_stands_in_a_saved_line_up_is_never_spare()
    {
        Begin(("Tank", Tanks));
        var assets = Assets("101", "102", "103", "104", "105", "105", "105", "105");
        assets.lstDefenseTankListCommander.Add(At(5));
        for (var shore = 0; shore < 4; shore++)
        {
            assets.lstTankInfoCommanderCollection.Add(new());
        }

        assets.lstTankInfoCommanderCollection[^1].lstTankListCommanderEx.Add(At(6));
        ReceiveAssets(assets);
        Assert.Equal([At(7).iTankUUID], HeroQuality.FindSpare(Heroes.GetOwnedHeroes()).Select(static hero => hero.mTankUUID));

        static TankInfoCommander At(int place) => new() { iTankID = 105, iTankUUID = EntryId.Of(place, 105) };
    }

    [Fact]
    public void A_raised_level_shows_at_once()
    {
        Begin(("Tank", Tanks));
        CatchRequests();
        ReceiveAssets(Assets("101"));
        var reply = new CMD_TANK_PROP_UPGRADE_SC { iTankUUID = 101, iUpgradeType = enTankProp.enTankProp_All, iNewLv = 3, iChip = 4 };
        Receive(new() { iCmd = GAMECMD.CMD_TANK_PROP_UPGRADE, scTankPropUpgrade = reply });

        var hero = Heroes.GetTankItemInfo(101)!;
        Assert.Equal((3, 3, 3, 4), (hero.iPropLevel, hero.iCommonAttackLv, hero.iSuperSkillLv, hero.iHeroChip));
        Assert.Equal("Power 6", Text(Event<EventArgs_PimmProperty_CHG_Animation>(GlobalEventDef.EVENT_PIMM_PROPERTY_CHG_ANIMATION).addPropertyDic));
        Assert.Equal(GlobalEventDef.EVENT_UI_HERO_PROPERTY_UP, Events[^1].Id);
        Assert.StartsWith("11067 11073 11701 11715", SentCommands());
    }

    [Theory]
    [InlineData(false, 102)]
    [InlineData(true, 102, 101)]
    [InlineData(true, 102, 102)]
    public void Rewards_are_listed_unless_all_are_new_heroes(bool isListed, params int[] heroes)
    {
        Begin(("Tank", Tanks));
        ReceiveAssets(Assets("101", "102 locked"));
        var reply = new CMD_GETAWARD_TANK_SC { updateAssets = Assets("101", "102") };
        reply.szAwardList.AddRange(heroes.Select(hero => new AwardUnit { iType = enAwardType.enAwardType_Tank, iId = hero, iVal = 1 }));
        Receive(new() { iCmd = GAMECMD.CMD_GETAWARD_TANK, scGetawardTank = reply });
        Assert.Equal(isListed, Fired(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED));
    }

    [Theory]
    [InlineData(0, 102)]
    [InlineData(1, 101)]
    public void Only_a_saved_line_up_counts(int result, int first)
    {
        Begin(("Tank", Tanks));
        var assets = Assets("101", "102");
        assets.lstTankListCommander.Add(new() { iTankID = 101, iTankUUID = 101 });
        ReceiveAssets(assets);
        var reply = new CMD_SAVE_COMMANDER_TANK_SC { iResult = result };
        reply.lstTankListCommander.Add(new() { iTankID = 102, iTankUUID = 65638 });
        Receive(new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, scSaveCommanderTank = reply });
        Assert.Equal(first, Heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal)[0].mTankID);
        Assert.Equal((result == 0, result != 0), (Fired(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE), SampleTipsSgl.HasInstance()));
    }

    [Fact]
    public void A_refill_leaves_the_other_currencies_alone()
    {
        Begin(("Tank", Tanks));
        (Profile.mCocoaBeans, Profile.mIron, Profile.mSource) = (3, 4, 5);
        Receive(new() { iCmd = GAMECMD.CMD_FILL_BULLET, scFillTank = new() { iTankID = 101, iGold = 1, iDiamond = 2, iSpeicalCount = 9 } });
        Assert.Equal(new(OPER.OPER_ADD, 2, 1, 3, 4, 5), Event<EventArgs_RefreshProperty>(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY));
        Assert.Equal(9, Me.GetSubSystem<BagSystem>()!.GetSameItemCount(40));
    }

    [Fact]
    public void Equipment_that_changed_is_told_by_its_places()
    {
        Begin(("Tank", Tanks));
        var reply = new CMD_EQUIPMENT_SC { updateAssets = Assets("101") };
        Receive(new() { iCmd = GAMECMD.CMD_EQUIPMENT, scEquipment = reply });
        Assert.Single(Heroes.mTankItemInfoList);
        Assert.False(Fired(GlobalEventDef.EVENT_MAP_EQUIP_REFRESH));

        reply.lstEquipmentActionData.Add(new() { iTankUUID = 101, iOldUUID = 65637 });
        reply.lstEquipmentActionData.Add(new() { iTankUUID = 101, iOldUUID = 131173 });
        Receive(new() { iCmd = GAMECMD.CMD_EQUIPMENT, scEquipment = reply });
        Assert.Equal([1, 2], Event<EventArgs_EquipUpdate>(GlobalEventDef.EVENT_MAP_EQUIP_REFRESH).parts);
    }

    [Theory]
    [InlineData(enResonate.enResonate_UP, 0, 7)]
    [InlineData(enResonate.enResonate_Open, null, 0)]
    [InlineData(enResonate.enResonate_OpenByDiamond, 3, -1)]
    public void Resonance_is_told_by_its_place(enResonate command, int? type, int place)
    {
        Begin();
        Receive(new() { iCmd = GAMECMD.CMD_TANK_RESONATE, scTankResonate = new() { iCommand = command, iResonateIndex = 7 } });
        Assert.Equal(
            type is null ? [] : [new EventArgs_Resonate(type.Value, place)],
            Events.Where(fired => fired.Id == GlobalEventDef.EVENT_PIMM_HERO_RESONATE_REFRESH).Select(fired => (EventArgs_Resonate)fired.Args!));
    }

    [Fact]
    public void The_collection_begins_with_what_the_player_has()
    {
        Begin(("Tank", Tanks));
        var assets = Assets("101 locked", "102 locked", "103", "104");
        assets.szTankList[1].iChip = 5;
        assets.szTankList[2].szShellList.Add(1);
        ReceiveAssets(assets);
        Assert.Equal([103, 102, 101, 105], Heroes.GetTankItemInfoList(-1, -1).Select(hero => hero.mTankID));
        Assert.Equal([103, 101, 105], Heroes.GetTankItemInfoList(0, 2).Select(hero => hero.mTankID));
        Assert.Equal([103, 104, 0, 0, 0], Heroes.GetBestHeroList().Select(hero => hero.mTankID));
        Assert.Equal(2, Heroes.GetTankCardNum());
    }

    [Theory]
    [InlineData(7, enTankAttachmentState.enTankAttachmentState_Wear)]
    [InlineData(8, enTankAttachmentState.enTankAttachmentState_Get)]
    [InlineData(9, enTankAttachmentState.enTankAttachmentState_NoGet)]
    [InlineData(10, enTankAttachmentState.enTankAttachmentState_NoTank)]
    [InlineData(11, enTankAttachmentState.enTankAttachmentState_NoTank)]
    public void Skins_are_worn_owned_or_still_to_be_had(int skin, enTankAttachmentState state)
    {
        Begin(("Tank", Tanks), ("TankSkin", "mID,mTankID\n7,101\n8,101\n9,101\n10,102"));
        var assets = Assets("101", "102 locked");
        assets.szTankList[0].lstSkinList.AddRange([new() { iSkinID = 7 }, new() { iSkinID = 8 }]);
        ReceiveAssets(assets);
        Assert.Equal(state, Heroes.GetTankSkinState(skin));
    }

    [Fact]
    public void The_chosen_line_up_survives_nonsense()
    {
        Begin();
        Preferences.Set("Pme selectRole_v2", "65638|102|0##x|y|1#1|2|9#3|4#131173|101|8");
        var places = TankSystem.LoadSelectHero();
        Assert.Equal(9, places.Distinct().Count());
        Assert.Equal([(0, 65638, 102), (8, 131173, 101)], places.Index().Where(place => place.Item.iTankID > 0)
            .Select(place => (place.Index, place.Item.iTankUUID, place.Item.iTankID)));
    }
}

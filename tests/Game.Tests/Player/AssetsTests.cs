using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;

namespace Pimm.Game.Tests.Player;

public sealed class AssetsTests : PlayerTest
{
    private const string Tanks = """
        mID,mTendency,mQuilty,mPositioningShow,mHp,mTankDefaultSkinID,mNPCType,mIsHero,mIsDisplay,mBuyChips
        101,1,1,2,1000,7,0,1,1,5
        102,1,1,3,1000,8,9,1,1,5
        """;

    private const string Equipment = "mID,mEquipType,mEquipPart,mEquipQuilty,mEquipProperty1\n3001,1,1,2,MAXHP增加值#200\n3002,4,2,1,MAXHP增加值#400";

    [Fact]
    public void Heroes_are_named_by_their_place_and_own_ones_come_first()
    {
        Begin(("Tank", Tanks), ("Global", "mID,mValue1\n126,11#1#12#2#13#3"));
        var assets = Assets("101 locked", "0", "102", "101");
        assets.iCurrentTank = 131174;
        assets.iGold = 70;
        assets.iCocoaBeans = 5;
        assets.iFlags = 4;
        assets.szChestList.Add(new() { iChestId = 13 });
        assets.lstTankResonate.Add(new() { iTankUUID = 131174, iLeftTime = 0 });
        assets.lstTankResonate.Add(new() { iTankUUID = 196709, iLeftTime = 30 });
        (assets.szTankList[0].iHealthLv, assets.szTankList[1].iHealthLv) = (7, 6);
        (assets.szTankList[2].iHealthLv, assets.szTankList[3].iHealthLv) = (8, 6);
        assets.lstTankListCommander.Add(new() { iTankID = 102, iTankUUID = 131174 });
        assets.lstTankListCommander.Add(new() { iTankID = 101, iTankUUID = 101 });
        assets.szItemList.Add(new() { iItemID = 5, iCount = 2 });
        assets.szItemList.Add(new() { iItemID = 3001, iCount = 1, iLevel = 4 });
        ReceiveAssets(assets);

        Assert.Equal([131174, 196709, 101], Heroes.mTankItemInfoList.Select(hero => hero.mTankUUID));
        Assert.Equal([8, 6, 7], Heroes.mTankItemInfoList.Select(hero => hero.iFightLv));
        Assert.Equal((131174, 70, 5, 4, 2), (Heroes.GetOnBattleTankID(), Me.GetGold(), Me.GetCocoaBeans(), Profile.mLeftChestNum, Profile.mOwnGetCount));
        Assert.Equal((0, 30), (TimeManager.GetInstance().GetLeftTimeByUUID(1000), TimeManager.GetInstance().GetLeftTimeByUUID(1001)));
        Assert.Equal([102, 0], Heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal).Select(hero => hero.mTankID));
        Assert.Equal([(5, 0), (68537, 3)], Me.GetSubSystem<BagSystem>()!.GetItemInfoList().Select(item => (item.mUUID, item.iLevel)));
        Assert.Equal(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, Events[^1].Id);

        // Diamonds have ended the rest of the second place.
        assets.lstTankResonate[1].iLeftTime = 0;
        ReceiveAssets(assets);
        Assert.Equal(0, TankSystem.GetResonateLeftTime(1));

        ReceiveAssets(Assets());
        Assert.Empty(Heroes.mTankItemInfoList);
        Assert.Empty(Profile.mTankResonateList);
    }

    [Fact]
    public void Equipment_is_worth_what_its_hero_would_lose()
    {
        Begin(("Tank", Tanks), ("Equip", Equipment));
        var assets = Assets("101");
        assets.szTankList[0].lstEquipment.Add(new());
        assets.szTankList[0].lstEquipment.Add(new() { iEquipID = 3002, iLevel = 3 });
        ReceiveAssets(assets);

        var piece = EquipSystem.GetEquipByPos(1, 101)!;
        Assert.Equal((3002 | 65536, 101, 2, 1, 24), (piece.mUUID, piece.mOwnerUUID, piece.mLevel, piece.mQuilty, piece.mFightValue));
        Assert.Equal("Hp 1480", Text(Heroes.mTankItemInfoList[0].GetRole_Property_List()));
    }

    [Theory]
    [InlineData("2.0.15.7", 2015)]
    [InlineData("1.10.3", 1103)]
    [InlineData("3.1", 0)]
    public void The_version_goes_out_as_a_number(string version, int number) => Assert.Equal(number, TankSystem.ClientVersion(version));

    [Fact]
    public void A_refused_query_changes_nothing()
    {
        Begin(("Tank", Tanks));
        CatchRequests();
        ReceiveAssets(Assets("101"));
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS, scQueryAssets = new() { iResult = 3, assets = new() } });
        Assert.Single(Heroes.mTankItemInfoList);
        Assert.Empty(Events);
        Assert.Equal("12011", SentCommands());
        Assert.Contains("CMD_QUERY_ASSETS_SC 请求查询失败！！！！", Faults);
    }
}

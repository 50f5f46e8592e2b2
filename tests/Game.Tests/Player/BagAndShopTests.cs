using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Player;

public sealed class BagAndShopTests : PlayerTest
{
    private ShopSystem Shop => Me.GetSubSystem<ShopSystem>()!;

    private BagSystem Bag => Me.GetSubSystem<BagSystem>()!;

    [Fact]
    public void Each_buyer_hears_of_the_own_purchase()
    {
        Begin(("Shop", "mID,mItemType\n5,1\n6,1"));
        var heard = new List<string>();
        Shop.SendBuyShopItemRequest(5, 0, 1, "", Buyer("first"));
        Shop.SendBuyShopItemRequest(6, 0, 1, "", Buyer("second"));
        Shop.SendBuyShopItemRequest(5, 0, 1, "", Buyer("third"));
        Shop.SendElementChangeItemRequest(5, enExchangeCommand.enExchange_DiamondToGold, 0, Buyer("exchange"));
        Heroes.SendFillBulletRequest(1, Buyer("refill"));

        Receive(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, scBuyShopItem = new() { iShopID = 6 } });
        Assert.Equal(6, Event<EventArgs_Buy_ShopItem_Finish>(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH).mShopID);
        Receive(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, scBuyShopItem = new() { iResult = 1 } });
        Assert.Empty(Events);
        Receive(new() { iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING, scExchangeThing = new() { iReqID = 5 } });
        Assert.Equal(
            (5, PurchaseKind.Exchange),
            Event<EventArgs_Buy_ShopItem_Finish>(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH) is var bought ? (bought.mShopID, bought.kind) : default);
        Receive(new() { iCmd = GAMECMD.CMD_FILL_BULLET, scFillTank = new() { iResult = 1 } });
        Receive(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, scBuyShopItem = new() { iShopID = 5 } });
        Assert.Equal(["second True", "first False", "exchange True", "refill False", "third True"], heard);

        PurchaseEnd Buyer(string name) => purchase => heard.Add($"{name} {purchase is not null}");
    }

    [Fact]
    public void Nobody_waits_for_a_room_that_sells_nothing()
    {
        Begin();
        CatchRequests();
        var ends = new List<bool>();
        Shop.SendBuyShopItemRequest(5, 0, 1, "", purchase => ends.Add(purchase is not null));
        Assert.Empty(ends);
        Host.Frame();
        Assert.Equal([false], ends);
        Assert.False(UINetTipsSgl.HasInstance());
    }

    [Fact]
    public void An_exchange_shows_all_currencies()
    {
        Begin();
        Receive(new()
        {
            iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING,
            scExchangeThing = new() { assets = new() { iGold = 1, iDiamond = 2, iCocoaBeans = 3, iCostIron = 4, iCostSource = 5 } },
        });
        Assert.All(
            Events.Where(fired => fired.Id == GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY && fired.Args is not null),
            fired => Assert.Equal(new EventArgs_RefreshProperty(OPER.OPER_ADD, 2, 1, 3, 4, 5), fired.Args));
    }

    [Fact]
    public void Back_from_a_battle_nobody_has_lost_iron_or_wood()
    {
        Begin();
        (Profile.mIron, Profile.mSource) = (4, 5);
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_MONEY, scQueryMoney = new() { iGold = 1, iDiamond = 2, iCocoaBeans = 3 } });
        Assert.Equal(new(OPER.OPER_ADD, 2, 1, 3, 4, 5), Event<EventArgs_RefreshProperty>(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY));
    }

    [Theory]
    [InlineData("1#57", 1, true)]
    [InlineData("0#57", 1, false)]
    [InlineData("1", 1, false)]
    [InlineData("", 1, false)]
    [InlineData("1#57", 9, false)]
    public void Some_items_open_a_shop_row(string effect, int type, bool opens)
    {
        Begin(("Item", $"mID,mItemType,mUseEffect\n5,{type},{effect}"));
        CatchRequests();
        var reply = new CMD_ITEMBAG_SC { iAction = enITEMBAGType.enITEMBAGType_Use, updateAssets = new() };
        reply.lstUsedItems.Add(new() { iItemID = 5 });
        Receive(new() { iCmd = GAMECMD.CMD_ITEMBAG, scItemBag = reply });
        Assert.Equal(opens ? [57] : [], Sent.Select(request => request.buyShopItem!.iShopID));
        Assert.Equal(!opens, Fired(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH));
    }

    [Fact]
    public void Equipment_for_a_place_comes_from_the_bag_and_from_other_heroes()
    {
        Begin(
            ("Tank", "mID,mTendency,mQuilty,mHp\n101,1,1,1000\n102,2,1,2000"),
            ("Global", "mID,mValue1\n150,1#2"),
            ("Equip", """
                mID,mEquipType,mEquipPart,mEquipQuilty,mEquipProperty1
                3001,1,1,1,MAXHP增加值#200
                3002,4,1,2,MAXHP增加万分比#4000
                3003,2,1,3,MAXHP增加值#400
                3004,1,2,3,MAXHP增加值#400
                """));
        var assets = Assets("101", "102");
        assets.szItemList.AddRange(Enumerable.Range(3001, 4).Select(id => new ItemInfo { iItemID = id, iCount = 1 }));
        assets.szTankList[0].lstEquipment.AddRange([new() { iEquipID = 3001, iLevel = 1 }, new()]);
        assets.szTankList[1].lstEquipment.Add(new() { iEquipID = 3002, iLevel = 1 });
        ReceiveAssets(assets);

        // Who has more health gets more of the same piece.
        Assert.Equal(40, EquipSystem.GetEquipByPos(0, 65638)!.mFightValue);
        Assert.Equal(
            [(3002, 0, 20), (3001, 0, 10), (3002, 65638, 20)],
            Bag.GetWearEquipInfoList(101, 0).Select(piece => (piece.mEquipID, piece.mOwnerUUID, piece.mFightValue)));
        Assert.Equal([0, 65638], Bag.GetMaterialEquipList(2, 0, 4).Select(piece => piece.mOwnerUUID));
        Assert.True(Bag.isHaveEquip(3, 0, 2));
        Assert.False(Bag.isHaveEquip(3, 0, 1));

        var hero = Heroes.GetTankItemInfo(101)!;
        var exchanges = new List<stEquipmentActionData>();
        Assert.True(EquipSystem.GetWearStrongerEquipList(hero, EquipSystem.GetEquipByPos(0, 101)!, 0, exchanges));
        Assert.False(EquipSystem.GetWearStrongerEquipList(hero, EquipSystem.GetEquipByPos(1, 101)!, 1, exchanges));
        Assert.Equal((3002 | 65536, 3001), (Assert.Single(exchanges).iNewUUID, exchanges[0].iOldUUID));
    }

    [Fact]
    public void Goods_show_their_price_after_the_discount()
    {
        Begin(
            ("Shop", "mID,mItemID,mCount,mShopCost\n1,101,1,1#2#100\n2,102,1,1#12#50\n3,9,1,1#1#1\n5,103,1,"),
            ("Tank", "mID\n101\n102\n103"));
        ReceiveAssets(Assets("101"));
        var reply = new CMD_QUERY_SHOP_SC();
        reply.szGoodList.AddRange(
        [
            new() { iId = 1, discount = 0.8f, bIsNew = true, iRemaindSec = 10 }, new() { iId = 2, iRemaindSec = 86401 },
            new() { iId = 3 }, new() { iId = 4 }, new() { iId = 5 },
        ]);
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_SHOP, scQueryShop = reply });
        Assert.Equal(
            [
                (2, "50", enMonetaryUnitType.enMonetaryUnitType_ArenaMoney, enShopTagType.enShopTagType_TimeLimit, 0, 2),
                (5, "", default, enShopTagType.enShopTagType_Default, 0, 0),
                (1, "80", enMonetaryUnitType.enMonetaryUnitType_GEM, enShopTagType.enShopTagType_Reduction, 8, 0),
            ],
            Shop.GetGoods(enShopItemType.enShopItemType_Tank)
                .Select(good => (good.mShopID, good.mMoney, good.mEnMonetaryUnit, good.mShopTagType, good.mReductionNum, good.mTimeLimitDay)));

        // Nobody asks the server again before the end of the week.
        Assert.Equal((80, null), (Shop.ReducedPriceOf(1), Shop.ReducedPriceOf(2)));
        Host.Frames(10 * Engine.Clock.FramesPerSecond);
        Assert.Null(Shop.ReducedPriceOf(1));
    }
}

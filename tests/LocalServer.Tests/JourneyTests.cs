using ProtoBuf;

namespace Pimm.LocalServer.Tests;

/// <summary>What players do with heroes and in shops, at the prices of <see cref="SmallTables"/>.</summary>
public sealed class JourneyTests
{
    private const int Rusty = 1;

    /// <summary>The first page of each kind.</summary>
    private const int Science = 1, RunePage = RuneRules.FirstRunePage;

    /// <summary>The bag of a new player, by place.</summary>
    private static readonly int[] Bag = [2001, 2009, 3001, 3001, 3002, 3003, 3900, 100];

    [Fact]
    public void Nothing_is_lost_when_the_server_dies()
    {
        var folder = Directory.CreateTempSubdirectory("pimm").FullName;
        var tables = Path.Combine(folder, "tables");
        SmallTables.Write(tables);
        using var server = new ServerProcess(folder, tables);
        using var client = new TestClient(server.Address);
        client.Login();

        Assert.Equal((1, 2), client.Ask(LevelUp(Rusty)).scTankPropUpgrade is { iResult: 0 } risen ? (risen.iOldLv, risen.iNewLv) : default);
        Assert.Equal((9900, 19), client.Receive().scPushAsset!.updateAssets is { } paid ? (paid.iGold, paid.iWater) : default);
        Assert.Equal(3001, client.Ask(Wear(Rusty, Item(2))).scEquipment!.updateAssets!.szTankList[0].lstEquipment[0].iEquipID);
        Assert.Equal(0, client.Ask(LineUp(Rusty, Hero(1, 2))).scSaveCommanderTank!.iResult);
        var bought = client.Ask(Buy(50)).scBuyShopItem!;
        Assert.Equal((9850, 100, 2), (bought.updateAssets!.iGold, bought.szAwardList[0].iId, bought.szAwardList[0].iVal));
        Assert.Equal(9850 + 3 * 7, client.Ask(Act(enITEMBAGType.enITEMBAGType_Sell, 100, 3)).scItemBag!.updateAssets!.iGold);
        Assert.Equal((10871, 990), client.Ask(Exchange(1)).scExchangeThing!.assets is { } rich ? (rich.iGold, rich.iDiamond) : default);

        var before = State(client);
        server.Kill();
        using var again = new ServerProcess(folder, tables);
        using var same = new TestClient(again.Address);
        Assert.Equal(0, same.Login(client.Account, client.Token).iResult);
        Assert.Equal(before, State(same));
        again.Kill();
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task What_is_refused_changes_nothing()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect("Rusty");
        client.Ask(Buy(52));
        client.Ask(Buy(57));
        var runes = client.Ask(GAMECMD.CMD_REQ_RUNEPAGE_INFO).scReqRuneInfo!.stRuneItemList;
        var (red, blue) = (runes[0].iRuneItemBagID, runes[1].iRuneItemBagID);
        Assert.Equal([0, 0], new[] { Place(RunePage, 1, red), Place(RunePage, 2, blue) }.Select(request => client.Ask(request).scRuneOnItem!.iResult));
        (string What, CSMessage Request)[] refused =
        [
            ("level a hero of somebody else", LevelUp(Hero(3, 3))),
            ("level by another number", LevelUp(Hero(5, 1))),
            ("level something unknown", LevelUp(Rusty, (enTankProp)9)),
            ("level one skill, which has no price", LevelUp(Rusty, enTankProp.enTankProp_SuperSkill)),
            ("reset a hero of level 1", new() { iCmd = GAMECMD.CMD_TANK_DEMOTE, csTankDemote = new() { iTankUUID = Rusty } }),
            ("advance without others", Advance(Rusty)),
            ("advance with too few", Advance(Rusty, Hero(1, 2))),
            ("advance with the same twice", Advance(Rusty, Hero(1, 2), Hero(1, 2))),
            ("advance with itself", Advance(Rusty, Rusty, Hero(1, 2))),
            ("wear what isn't there", Wear(Rusty, Item(2) + 1)),
            ("wear in a locked slot", Wear(Rusty, Item(5))),
            ("wear what doesn't fit", Wear(Hero(1, 2), Item(2))),
            ("wear one piece on two heroes", Wear((Rusty, Item(4), 0), (Hero(1, 2), Item(4), 0))),
            ("take off nothing", Wear((Rusty, 0, 3001, 0))),
            ("look like somebody else", Look(1, 20)),
            ("look as nobody sold it", Look(1, 11)),
            ("raise a skin of somebody else", Skin(Rusty, 20)),
            ("light a talent that isn't there", Talents(Rusty, 3)),
            ("light nothing", Talents(Rusty, 0)),
            ("a hero in two places", LineUp(Rusty, Rusty)),
            ("two heroes of a kind", LineUp(Hero(1, 2), Hero(2, 2))),
            ("a hero that is still locked", LineUp(Hero(3, 3))),
            ("ten heroes", LineUp([Rusty, .. new int[9]])),
            ("buy nothing known", Buy(999)),
            ("buy a negative number", Buy(50, -1)),
            ("buy more than allowed", Buy(50, 4)),
            ("buy without the money", Buy(54)),
            ("a price of one's own", new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 54, strCost = "1#1#1" } }),
            ("a look that the hero has", Buy(56)),
            ("the gold doubler without the money", Buy(44)),
            ("the season token without the money", Buy(1008)),
            ("the gift of the season token without the token", Buy(1004)),
            ("gold for more diamonds than there are", Exchange(3)),
            ("a chest that was never won", Buy(71)),
            ("the fight for half the price without the season token", Buy(554)),
            ("the present of the hero's week without the points", new()
            {
                iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD, csReceiveRanknumbericalReward = new() { iRankType = (RankType)Rusty },
            }),
            ("two heroes for the pieces of one", Buy(53, 2)),
            ("sell more than there is", Act(enITEMBAGType.enITEMBAGType_Sell, 100, 6)),
            ("sell a negative number", Act(enITEMBAGType.enITEMBAGType_Sell, 100, -1)),
            ("sell what nobody buys", Act(enITEMBAGType.enITEMBAGType_Sell, 2001, 1)),
            ("use what has no use", Act(enITEMBAGType.enITEMBAGType_Use, 2009, 1)),
            ("sell a block that was never given", Act(enITEMBAGType.enITEMBAGType_Sell_Element, 300, 1)),
            ("merge blocks that were never given", Merge(300, 3)),
            ("new goods for an unknown shop", Refresh((enShopType)7)),
            ("bullets for a hero without any", new() { iCmd = GAMECMD.CMD_FILL_BULLET, fillTank = new() { iTankID = Rusty } }),
            ("an unknown activity", new() { iCmd = GAMECMD.CMD_GET_ACTIVITY, getActivity = new() { iID = 9 } }),
            ("an unknown exchange", Exchange(2)),
            ("an unknown task", new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD, csDayTaskGetReward = new() { iTaskID = 9 } }),
            ("another task for one that isn't there", new() { iCmd = GAMECMD.CMD_DAY_TASK_BUY, csDayTaskBuy = new() { iTaskID = 9 } }),
            ("the next task, though none waits", new()
            {
                iCmd = GAMECMD.CMD_DAY_TASK_BUY,
                csDayTaskBuy = new() { iTaskID = 9, iType = enBuyTask.enBuyTask_Next },
            }),
            ("a chest of the day past the shop", new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_CHEST_REWARD, csDayTaskGetChestReward = new() { iChestID = 101 } }),
            ("an unknown goal", new() { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE, csPlayerInfoAchievementReceive = new() { iAchievementID = 9 } }),
            ("pay a negative amount", Exchange(-5, enExchangeCommand.enExchange_DiamondConsume)),
            ("pay too much", Exchange(1001, enExchangeCommand.enExchange_DiamondConsume)),
            ("open a box that was never there", new()
            {
                iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING,
                csExchangeThing = new() { iReqID = 40, iCommand = enExchangeCommand.enExchange_DiamondConsume, iElementID = 301 },
            }),
            ("resonate one of the best", Resonate(enResonate.enResonate_UP, Rusty, 0)),
            ("open a slot out of turn", Resonate(enResonate.enResonate_OpenByDiamond, 0, 2)),
            ("improve with what isn't there", Improve(Rusty, Item(2), (Item(6), 1))),
            ("forge without the quality", Forge(3004, 2)),
            ("collect what nobody forges", Forge(3004, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate)),
            ("a level of science skipped", Place(Science, 1, 911)),
            ("science for a larger home", Place(Science, 2, 912)),
            ("the science of another job", Place(Science, 1, 913)),
            ("a rune of the wrong colour", Place(RunePage, 1, blue)),
            ("a rune in a locked slot", Place(RunePage, 4, red)),
            ("one copy twice on a page", Place(RunePage, 3, red)),
            ("sell a rune in use", SellRunes((red, 1))),
            ("sell runes in two parts, one of them in use", SellRunes((blue, 1), (blue, 1))),
            ("rename science", new()
            {
                iCmd = GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME,
                csChangeRunePageName = new() { iRunePageId = Science, strNewName = "Rusty" },
            }),
            ("draw a rune without the money", new() { iCmd = GAMECMD.CMD_OPEN_CHEST, csOpenChest = new() { iOpenType = OpenType.en_OpenType_One } }),
            ("a name of spaces", new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, csChgPlayerInfo = new() { strName = "  ", iHeadId = 1 } }),
        ];

        var before = State(client);
        foreach (var (what, request) in refused)
        {
            var reply = client.Ask(request);
            Assert.True(request.iCmd == reply.iCmd, $"{what}: answered with {reply.iCmd}");
            Assert.True(Result(reply) != 0, $"{what}: not refused");
            Assert.True(before == State(client), $"{what}: changed the account");
        }

        Assert.Empty(server.Log);
    }

    [Fact]
    public async Task Heroes_grow_at_the_cost_of_others_and_get_back_what_was_spent()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        var helper = Hero(1, 2);
        client.Ask(LevelUp(helper));
        client.Receive();
        client.Ask(Skin(helper, 20));
        client.Ask(Wear(helper, Item(4)));
        client.Ask(LineUp(Rusty, helper));

        var advanced = client.Ask(Advance(Rusty, helper, Hero(2, 2))).scTankSeniorUpgrade!;

        var assets = advanced.updateAssets!;
        Assert.Equal((1, 2), (advanced.lstSeniorTankUpgrade[0].iOldLv, advanced.lstSeniorTankUpgrade[0].iNewLv));
        // With equipment, level and skin comes the reward that had waited for both heroes, of whom one is gone now.
        Assert.Equal(
            (100, "3002x1 1008x7 2001x1 2009x3"),
            (advanced.iAwardGold, string.Join(' ', advanced.lstAwardItem.Select(item => $"{item.iItemID}x{item.iCount}"))));
        Assert.Equal((10000, 1007, 20), (assets.iGold, assets.iDiamond, assets.iWater));
        // The others keep their numbers; the hero that has gone can be won again.
        Assert.Equal("1 0 2L 3L", string.Join(' ', assets.szTankList.Select(hero => $"{hero.iTankID}{(hero.bisLock ? "L" : "")}")));
        Assert.Equal([1, 0], assets.lstTankListCommander.Select(position => position.iTankUUID));

        // A higher quality opens a slot and more levels.
        var helmet = EntryId.Of(assets.szItemList.FindIndex(item => item.iItemID == 3003), 3003);
        Assert.Equal(0, client.Ask(Wear(Rusty, helmet)).scEquipment!.iResult);
        for (var level = 1; level < 4; level++)
        {
            Assert.Equal(0, client.Ask(LevelUp(Rusty)).scTankPropUpgrade!.iResult);
            client.Receive();
        }

        Assert.Equal(
            CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enLvLimit, client.Ask(LevelUp(Rusty)).scTankPropUpgrade!.failReason);
        Assert.Equal(0, client.Ask(Talents(Rusty, 2)).scTankTalnetUpgrade!.iResult);
        Assert.Equal((0, 1), client.Ask(Skin(Rusty, 10)).scTankSkinUpgrade is { } skin ? (skin.iOldLv, skin.iNewLv) : default);
        Assert.Equal(6, client.Assets().szItemList.Find(item => item.iItemID == 2009)!.iCount);

        var reset = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_TANK_DEMOTE, csTankDemote = new() { iTankUUID = Rusty } }).scTankDemote!;
        assets = reset.updateAssets!;
        Assert.Equal((600, 10000, 1002, 1), (reset.iAwardGold, assets.iGold, assets.iDiamond, assets.szTankList[0].iHealthLv));

        // Another copy of a hero comes where one has gone.
        client.Ask(Buy(55));
        Assert.Equal([1, 3, 2, 3], client.Ask(Buy(55)).scBuyShopItem!.updateAssets!.szTankList.Select(hero => hero.iTankID));
    }

    [Fact]
    public async Task Equipment_is_improved_forged_and_swapped()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        client.Ask(Wear(Rusty, Item(2)));

        // 120 points lead past the first step of 100. The bag has moved up by one.
        var improved = client.Ask(Improve(Rusty, 3001, (Hero(5, 3900), 2))).scEquipmenUpgrade!;
        Assert.Equal((0, 1, 2, 10000 - 240), (improved.iResult, improved.iOldLv, improved.iNewLv, improved.updateAssets!.iGold));

        // Both heroes can wear the second piece, but only Rusty the first.
        client.Ask(Wear(Hero(1, 2), Hero(3, 3002)));
        var swapped = client.Ask(Wear((Rusty, 3002, 3001, Hero(1, 2)))).scEquipment!.updateAssets!;
        Assert.Equal((3002, 0), (swapped.szTankList[0].lstEquipment[0].iEquipID, swapped.szTankList[1].lstEquipment[0].iEquipID));
        Assert.Contains(swapped.szItemList, item => item is { iItemID: 3001, iLevel: 2, iLevelEXP: 120 });
        // Whoever still means the first one doesn't take off the second.
        Assert.Equal(1, client.Ask(Wear((Rusty, 0, 3001))).scEquipment!.iResult);

        var begun = client.Ask(Forge(3004, 0, hero: Rusty)).scComposeEquipment!.updateAssets!;
        Assert.Equal((120, 9260), (begun.playerAction!.iComposeEquipmentLeft, begun.iGold));
        Assert.Equal(0, begun.szTankList[0].lstEquipment[0].iEquipID);
        server.Time.Ahead += TimeSpan.FromSeconds(61);
        var made = client.Ask(Forge(3004, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate)).scComposeEquipment!.updateAssets!;
        Assert.Equal(999, made.iDiamond);
        Assert.Contains(made.szItemList, item => item.iItemID == 3004);
        Assert.Null(made.playerAction!.itemComposeEquipmentDst);
    }

    [Fact]
    public async Task Shops_raise_prices_and_keep_limits()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();

        // 50, 60 and 70; then it is sold out.
        Assert.Equal(10000 - 180, client.Ask(Buy(50, 3)).scBuyShopItem!.updateAssets!.iGold);
        Assert.Equal(1, client.Ask(Buy(50)).scBuyShopItem!.iResult);
        // More room for heroes, for 50 and 100 diamonds.
        client.Ask(Buy(1006));
        Assert.Equal((8, 850), client.Ask(Buy(1006)).scBuyShopItem!.updateAssets is { } room ? (room.iMaxTank, room.iDiamond) : default);
        // A skin can be bought once, and is then there to be worn.
        Assert.Equal([0, 1], new[] { 51, 51 }.Select(row => client.Ask(Buy(row)).scBuyShopItem!.iResult));
        Assert.Equal(0, client.Ask(Look(1, 11)).scSelectTank!.iResult);
        client.Ask(Buy(52));
        Assert.Equal(900, client.Ask(GAMECMD.CMD_REQ_ITEMBAG_INFO).scReqItemBagInfo!.stRuneItemList.Single().iRuneItemID);

        // A used item is gone only when what it opens has been given.
        Assert.Equal(11, CountOf(100, client.Ask(Act(enITEMBAGType.enITEMBAGType_Use, 100, 1)).scItemBag!.updateAssets!));
        var opened = client.Ask(Buy(61)).scBuyShopItem!.updateAssets!;
        Assert.Equal((10310, 21, 10), (opened.iGold, opened.iWater, CountOf(100, opened)));

        // Four merged blocks give one hero, and one block remains to be sold.
        Assert.Equal(0, client.Ask(Act(enITEMBAGType.enITEMBAGType_Use, 101, 4)).scItemBag!.iResult);
        var merge = Merge(300, 4);
        Assert.Equal([0, 1], new[] { merge, merge }.Select(request => client.Ask(request).scGetawardTank!.iResult));
        var met = client.Assets();
        Assert.Contains(met.szTankList, hero => hero is { iTankID: 3, bisLock: false });
        Assert.Contains(3, met.playerAction!.lstGotTank);
        Assert.Equal([3], client.NewHeroes);
        var sale = Act(enITEMBAGType.enITEMBAGType_Sell_Element, 300, 1);
        Assert.Equal([0, 1], new[] { sale, sale }.Select(request => client.Ask(request).scItemBag!.iResult));

        // Ten missing medals cost five diamonds, for who has seen the price; then comes the next chest.
        Assert.Equal(70, client.Assets().szChestList.Single().iChestId);
        var asked = Buy(70);
        Assert.Equal(1, client.Ask(asked).scBuyShopItem!.iResult);
        asked.buyShopItem!.strCost = "1#2#5";
        var chest = client.Ask(asked).scBuyShopItem!;
        var assets = chest.updateAssets!;
        Assert.Equal((815, 71, 10419), (assets.iDiamond, assets.szChestList.Single().iChestId, assets.iGold));
        Assert.Equal(20 + 4, assets.szTankList.DistinctBy(hero => hero.iTankID).Sum(hero => hero.iChip));

        // After the last one the place rests for an hour.
        (asked.buyShopItem.iShopID, asked.buyShopItem.strCost) = (71, "1#2#10");
        Assert.True(client.Ask(asked).scBuyShopItem!.updateAssets!.szChestList.Single() is { iChestId: -1, iChestLeftSec: > 3500 and <= 3600 });
        server.Time.Ahead += TimeSpan.FromHours(1);
        Assert.Equal(70, client.Assets().szChestList.Single().iChestId);

        // Pieces are sold from the bag.
        var pieces = CountOf(3, assets);
        assets = client.Ask(Act(enITEMBAGType.enITEMBAGType_Sell, 3, 5)).scItemBag!.updateAssets!;
        Assert.Equal((10419 + 15, pieces - 5), (assets.iGold, CountOf(3, assets)));

        // Another hero of a kind looks like the first one.
        assets = client.Ask(Buy(58)).scBuyShopItem!.updateAssets!;
        Assert.Equal([11, 11], assets.szTankList.FindAll(hero => hero.iTankID == 1).ConvertAll(hero => hero.iCurSkin));
        // So he does to others, who are shown the first of his looks.
        var looks = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_GET_SPEC_TANK, csGetSpecTank = new() { lstUserID = { client.Account } } }).scGetSpecTank!;
        Assert.Equal(11, looks.lstTank.Single().lstSkinList[0].iSkinID);

        static int CountOf(int item, AccountAssets assets) => assets.szItemList.Find(held => held.iItemID == item)!.iCount;
    }

    [Fact]
    public async Task Raising_one_level_alone_saves_nothing()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        client.Ask(LevelUp(Rusty, enTankProp.enTankProp_Health));
        client.Receive();
        Assert.Equal(3, client.Ask(LevelUp(Rusty)).scTankPropUpgrade!.iNewLv);
        Assert.Equal((10000 - 10 - 300, 20 - 3), client.Receive().scPushAsset!.updateAssets is { } left ? (left.iGold, left.iWater) : default);
    }

    [Fact]
    public async Task Every_day_brings_its_rewards_once()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        var activity = new CSMessage { iCmd = GAMECMD.CMD_GET_ACTIVITY, getActivity = new() { iID = 1 } };

        Assert.Equal([0, 1], new[] { activity, activity }.Select(request => client.Ask(request).scGetActivity!.iResult));
        Assert.Null(client.Ask(FirstDays(2)).scSevenDayAwardGet);
        Assert.Equal(10080, client.Ask(FirstDays(1)).scPushAsset!.updateAssets!.iGold);
        Assert.Equal(10, client.Receive().scSevenDayAwardGet!.szAwardList.Single().iVal);
        Assert.Null(client.Ask(FirstDays(1)).scSevenDayAwardGet);

        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(0, client.Ask(activity).scGetActivity!.iResult);
        Assert.Equal(10170, client.Ask(FirstDays(2)).scPushAsset!.updateAssets!.iGold);
        client.Receive();

        // What grew dear and scarce yesterday begins anew; room for heroes stays, and so does its price.
        Assert.Equal(10170 - 180, client.Ask(Buy(50, 3)).scBuyShopItem!.updateAssets!.iGold);
        client.Ask(Buy(1006));
        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(10170 - 180 - 50, client.Ask(Buy(50)).scBuyShopItem!.updateAssets!.iGold);
        Assert.Equal((8, 850), client.Ask(Buy(1006)).scBuyShopItem!.updateAssets is { } room ? (room.iMaxTank, room.iDiamond) : default);

        static CSMessage FirstDays(int day) => new()
        {
            iCmd = GAMECMD.CMD_SEVEN_DAYAWARD_GETAWARD,
            csSevenDayAwardGet = new() { iGetAwardDay = day },
        };
    }

    [Fact]
    public async Task A_clock_that_goes_back_and_forth_gives_nothing_twice()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        Assert.Equal((1, 1), Play(0));
        Assert.Equal((2, 1), Play(1));
        Assert.Equal((2, 0), Play(0));
        Assert.Equal((2, 0), Play(1));

        // It was wrong by years, and nobody waits for years now.
        Assert.Equal((3, 1), Play(1000));
        Assert.Equal((3, 0), Play(2));
        Assert.Equal((4, 1), Play(3));

        (int Days, int Rewards) Play(int day)
        {
            server.Time.Ahead = TimeSpan.FromDays(day);
            var reward = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_GET_ACTIVITY, getActivity = new() { iID = 1 } }).scGetActivity!;
            return (client.Ask(GAMECMD.CMD_QUERY_SEVEN_DAYAWARD).scQuerySevenDayAward!.iHaveLoginDays, 1 - reward.iResult);
        }
    }

    [Fact]
    public async Task Special_shops_sell_each_thing_once_and_fill_up_for_diamonds()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        var query = new CSMessage { iCmd = GAMECMD.CMD_QUERY_SPECIAL_SHOP, csQuerySpecialShop = new() };
        Assert.True(client.Ask(query).scQuerySpecialShop!.szShopList.Single() is { iProductID: 62, bAlreadyBuy: false });

        Assert.Equal([0, 1], new[] { 62, 62 }.Select(row => client.Ask(Buy(row)).scBuyShopItem!.iResult));
        Assert.True(client.Ask(query).scQuerySpecialShop!.szShopList.Single().bAlreadyBuy);
        Assert.Equal(1000 - 20 - 15, client.Ask(Refresh(0)).scQuerySpecialShop!.updateAssets!.iDiamond);
        Assert.Equal(0, client.Ask(Buy(62)).scBuyShopItem!.iResult);

        // So are pieces of heroes, for a day.
        var heroes = new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP,
            csQueryEverydayShop = new() { iShopItemType = enShopItemType.enShopItemType_Tank },
        };
        Assert.Equal([0, 1], new[] { 63, 63 }.Select(row => client.Ask(Buy(row)).scBuyShopItem!.iResult));
        Assert.True(client.Ask(heroes).scQueryEverydayShop!.szShopList.Single() is { iProductID: 63, bAlreadyBuy: true });
    }

    [Fact]
    public async Task Weak_heroes_resonate_and_their_slots_rest_afterwards()
    {
        await using var server = new TestServer(SmallTables.Open(Ignore));
        using var client = server.Connect();
        client.Login();
        // Six heroes fill all places.
        Assert.Equal([0, 0, 0, (int)ErrorCode.en_ErrorCode_NoRoom], Enumerable.Repeat(55, 4).Select(row => client.Ask(Buy(row)).scBuyShopItem!.iResult));
        var weakest = Hero(5, 3);

        Assert.Equal(weakest, Ask(enResonate.enResonate_UP, 0)!.lstTankResonate[0].iTankUUID);
        Assert.Equal(1, client.Ask(LevelUp(weakest)).scTankPropUpgrade!.iResult);
        Assert.Equal(3600, Ask(enResonate.enResonate_Down, 0)!.lstTankResonate[0].iLeftTime);
        Assert.Null(Ask(enResonate.enResonate_UP, 0));
        // Ten diamonds for each hour that has begun, and a hundred for the next slot.
        Assert.Equal(990, Ask(enResonate.enResonate_ResetLeftTime, 0)!.iDiamond);
        Assert.Equal(890, Ask(enResonate.enResonate_OpenByDiamond, 1)!.iDiamond);
        Assert.Equal(weakest, Ask(enResonate.enResonate_UP, 1)!.lstTankResonate[1].iTankUUID);

        AccountAssets? Ask(enResonate command, int slot) => client.Ask(Resonate(command, weakest, slot)).scTankResonate!.updateAssets;
    }

    private static void Ignore(string line)
    {
        // Tables that the test doesn't need.
    }

    private static int Hero(int place, int id) => EntryId.Of(place, id);

    private static int Item(int place) => EntryId.Of(place, Bag[place]);

    private static CSMessage LevelUp(int hero, enTankProp what = enTankProp.enTankProp_All) => new()
    {
        iCmd = GAMECMD.CMD_TANK_PROP_UPGRADE,
        csTankPropUpgrade = new() { iTankID = EntryId.Id(hero), iTankUUID = hero, iUpgradeType = what },
    };

    private static CSMessage Advance(int hero, params int[] others)
    {
        var group = new stSeniorTankUpgrade { iTankUUID = hero };
        group.lstTank.AddRange(others.Select(other => new stTank { iTankUUID = other }));
        return new() { iCmd = GAMECMD.CMD_TANK_SENIOR_UPGRADE, csTankSeniorUpgrade = new() { lstSeniorTankUpgrade = { group } } };
    }

    private static CSMessage Talents(int hero, int talent) => new()
    {
        iCmd = GAMECMD.CMD_TANK_TALNET_UPGRADE,
        csTankTalnetUpgrade = new() { iTankUUID = hero, iTalentID = talent },
    };

    private static CSMessage Skin(int hero, int skin) => new()
    {
        iCmd = GAMECMD.CMD_TANK_SKIN_UPGRADE,
        csTankSkinUpgrade = new() { iTankUUID = hero, iSkinID = skin },
    };

    private static CSMessage Look(int hero, int skin) => new()
    {
        iCmd = GAMECMD.CMD_SELECT_TANK,
        selectTank = new() { iTankID = hero, iSkinId = skin },
    };

    private static CSMessage LineUp(params int[] heroes)
    {
        var request = new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = new() };
        request.csSaveCommanderTank.lstTankListCommander.AddRange(
            heroes.Select(hero => new TankInfoCommander { iTankID = EntryId.Id(hero), iTankUUID = hero }));
        return request;
    }

    private static CSMessage Wear(int hero, int piece) => Wear((hero, piece, 0, 0));

    private static CSMessage Wear(params (int Hero, int New, int Old)[] actions)
    {
        return Wear([.. actions.Select(action => (action.Hero, action.New, action.Old, 0))]);
    }

    private static CSMessage Wear(params (int Hero, int New, int Old, int Source)[] actions)
    {
        var request = new CSMessage { iCmd = GAMECMD.CMD_EQUIPMENT, csEquipment = new() };
        request.csEquipment.lstEquipmentActionData.AddRange(actions.Select(action => new stEquipmentActionData
        {
            iTankUUID = action.Hero,
            iNewUUID = action.New,
            iOldUUID = action.Old,
            iSourceTankUUID = action.Source,
        }));
        return request;
    }

    private static CSMessage Improve(int hero, int piece, (int Item, int Count) material) => new()
    {
        iCmd = GAMECMD.CMD_EQUIPMEN_UPGRADE,
        csEquipmenUpgrade = new()
        {
            iTankUUID = hero,
            iEquipUUID = piece,
            lstEquip = { new stEquipment { iItemUUID = material.Item, iCount = material.Count } },
        },
    };

    private static CSMessage Forge(int target, int source, enComposeEquipmenttype action = 0, int hero = 0) => new()
    {
        iCmd = GAMECMD.CMD_COMPOSE_EQUIPMENT,
        csComposeEquipment = new() { iEquipDst = target, iEquipSrcIndexInBag = source, iAction = action, iTankUUID = hero },
    };

    private static CSMessage Resonate(enResonate command, int hero, int slot) => new()
    {
        iCmd = GAMECMD.CMD_TANK_RESONATE,
        csTankResonate = new() { iCommand = command, iTankUUID = hero, iResonateIndex = slot },
    };

    /// <summary>Asks for more than the merge is worth.</summary>
    private static CSMessage Merge(int block, int count) => new()
    {
        iCmd = GAMECMD.CMD_GETAWARD_TANK,
        csGetawardTank = new() { iElementID = block, iElementCount = count, iGetAwardCount = 9 },
    };

    private static CSMessage Refresh(enShopType shop) => new()
    {
        iCmd = GAMECMD.CMD_QUERY_SPECIAL_SHOP,
        csQuerySpecialShop = new() { iShopType = shop, bRefresh = true },
    };

    private static CSMessage Buy(int row, int count = 0) => new()
    {
        iCmd = GAMECMD.CMD_BUY_SHOPITEM,
        buyShopItem = new() { iShopID = row, iBuyCount = count },
    };

    private static CSMessage Exchange(int id, enExchangeCommand command = 0) => new()
    {
        iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING,
        csExchangeThing = new() { iReqID = id, iCommand = command },
    };

    private static CSMessage Act(enITEMBAGType action, int item, int count) => new()
    {
        iCmd = GAMECMD.CMD_ITEMBAG,
        csItemBag = new() { iAction = action, iItemID = item, iItemCount = count },
    };

    private static CSMessage Place(int page, int slot, int rune) => new()
    {
        iCmd = GAMECMD.CMD_RUNE_ON_ITEM,
        csRuneOnItem = new() { iRunePageID = page, iRuneSlotID = slot, iRuneItemBagID = rune },
    };

    private static CSMessage SellRunes(params (int Rune, int Count)[] sales)
    {
        var request = new CSMessage { iCmd = GAMECMD.CMD_SELL_RUNEITEM, csSellRuneItem = new() };
        request.csSellRuneItem.stSellRuneItemInfoList.AddRange(sales.Select(sale => new SellRuneItemInfo { iItemBagID = sale.Rune, iSellCount = sale.Count }));
        return request;
    }

    /// <summary>The result in the body of a reply, whichever it has.</summary>
    private static int Result(SCMessage reply)
    {
        var body = typeof(SCMessage).GetProperties().Where(property => property.Name.StartsWith("sc", StringComparison.Ordinal))
            .Select(property => property.GetValue(reply)).OfType<object>().Single();
        return (int)body.GetType().GetProperty("iResult")!.GetValue(body)!;
    }

    /// <summary>All that an account holds, apart from what only time changes.</summary>
    private static string State(TestClient client)
    {
        var assets = client.Assets();
        assets.iRemainTimeOfDay = assets.iOnlineChestLeftTime = 0;
        assets.playerAction!.iChristmasLeftTime = 0;
        using var data = new MemoryStream();
        Serializer.Serialize(data, assets);
        Serializer.Serialize(data, client.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).scQueryProfile!);
        Serializer.Serialize(data, client.Ask(GAMECMD.CMD_REQ_RUNEPAGE_INFO).scReqRuneInfo!);
        return Convert.ToHexString(data.ToArray());
    }
}

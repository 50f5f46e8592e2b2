using Pimm.Shared.Tables;
using ShopItem = Pimm.Shared.Tables.ShopItem;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer.Tests;

/// <summary>A player's island, run by the client and watched over by the server, with the game's own tables.</summary>
public sealed class IslandTests
{
    private const int Gem = 588, Gold = 311, Wood = 301, Home = 1001, Bed = 1301;
    private const RoomGameRule Base = RoomGameRule.enRoomGameRule_Commander;

    [Fact]
    public async Task A_new_island_has_what_the_table_promises()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var island = Open(client);
        Assert.Equal(4, island.Map.lstPlayerMap.Count);
        Assert.Equal((client.Account, Base, 1), (island.Map.strQueryUUID, island.Map.iGameRule, island.Map.iUnlockBlockValue));
        var promised = Cells.Triples(server.Options.Tables.Global(IslandRules.Start)).ToDictionary(gift => gift.Id, gift => gift.Count);
        var there = island.Blocks.Where(element => element > 0).Concat(island.Extra.lstPimm.Select(creature => creature.iBlockID))
            .CountBy(element => element).ToDictionary();
        Assert.Equal(promised.OrderBy(entry => entry.Key), there.OrderBy(entry => entry.Key));
        Assert.All(promised.Keys, element => Assert.NotEqual(0u, island.Extra.lstElementFlag[element / 32] & 1u << element % 32));
    }

    [Fact]
    public async Task What_is_given_arrives_however_the_game_ends()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);

        // Three gems make a hero. The reply is all that is left of them until the blocks are saved.
        Assert.Equal(0, client.Ask(Merge(Gem, 3)).scGetawardTank!.iResult);
        Assert.Equal(1, client.Ask(Merge(Gem, 3)).scGetawardTank!.iResult);
        Assert.Equal(0, Open(client).Count(Gem));

        // Bought blocks come as bubbles when the game was killed before it could place them, but only once.
        var shop = server.Options.Tables.Rows<ShopItem>().Values.First(row => row is { mItemType: 13, mItemID: 201 });
        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = shop.mID } }).scBuyShopItem!.iResult);
        var island = Open(client);
        Assert.Equal((3, 1), (island.Blocks.Count(element => element == 201), island.Extra.lstBubble.Count));
        Assert.Single(Open(client).Extra.lstBubble);

        // A game that goes on names what it has placed, as often as it saves it, and no second one comes, also after merges.
        for (var i = 1; i <= 3; i++)
        {
            Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = shop.mID } }).scBuyShopItem!.iResult);
            island.Blocks[Free(island.Blocks)] = 201;
            SaveBubbles(client, island.Extra.lstBubble);
            Save(client, island.Blocks, gifts: Gifts(1, (201, 1 + i)));
            Save(client, island.Blocks, gifts: Gifts(1, (201, 1 + i)));
        }

        Assert.Equal(7, Open(client).Count(201));
        foreach (var merged in new[] { 202, 0, 0, 202, 0, 0 })
        {
            island.Blocks[Array.IndexOf(island.Blocks, 201)] = merged;
        }

        Save(client, island.Blocks, gifts: Gifts(1, (201, 4)));
        Assert.Equal(1, Open(client).Count(201));
    }

    /// <summary>The answers to a fetch, a purchase and an improvement get lost, and the client goes on with the island that it has.</summary>
    [Fact]
    public async Task What_nobody_heard_of_comes_until_it_has_arrived()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var old = Open(client);
        var shop = server.Options.Tables.Rows<ShopItem>().Values.First(row => row is { mItemType: 13, mItemID: 201 });
        Assert.Equal(0, Ask(client, Finish(Home, enUpgradeType.enUpgradeType_DiamondOpen)).scNotifyUngradingitemPlayerDiyMap!.iResult);
        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = shop.mID } }).scBuyShopItem!.iResult);
        for (var i = 0; i < 3; i++)
        {
            Save(client, old.Blocks);
            SaveBubbles(client, []);
            var seen = Open(client);
            Assert.Equal((0, 1, Array.IndexOf(old.Blocks, Home)), (seen.Count(Home), seen.Count(Home + 1), Array.IndexOf(seen.Blocks, Home + 1)));
            Assert.Equal((201, 1), (Assert.Single(seen.Extra.lstBubble).iBlockID, seen.Map.lstGift.Count(gift => gift.iBlockID == 201)));
            if (i == 2)
            {
                Save(client, seen.Blocks);
                var record = new stExternInfo();
                record.lstBubble.AddRange(seen.Extra.lstBubble);
                SaveRecord(
                    client,
                    record,
                    enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble,
                    Gifts(7, [.. seen.Map.lstGift.Select(gift => (gift.iBlockID, gift.iCount))]));
            }
        }

        var island = Open(client);
        Assert.Equal((0, 1, 1), (island.Map.lstGift.Count, island.Count(Home + 1), island.Extra.lstBubble.Count));
    }

    [Fact]
    public void A_building_counts_from_its_purchase_until_it_is_gone()
    {
        const int HeroHall = 1102, Kind = 12;
        var holding = new Holding(new Account(), GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail));
        Assert.Equal((1, 0), (holding.LevelOf(IslandRules.Home), holding.LevelOf(Kind)));
        holding.Give(new Award((int)enAwardType.enAwardType_Element, HeroHall, 1));
        Assert.Equal(2, holding.LevelOf(Kind));
        holding.Island.Save([.. holding.Island.Stored.Blocks.Select((element, tile) => tile == 0 ? HeroHall : element)]);
        Assert.Equal(2, holding.LevelOf(Kind));
        Assert.True(holding.Take(new Award((int)enAwardType.enAwardType_Element, HeroHall, 1)));
        Assert.Equal((1, 0), (holding.LevelOf(IslandRules.Home), holding.LevelOf(Kind)));
    }

    [Fact]
    public async Task A_sold_building_can_be_built_again()
    {
        const int SeedHouse = 1601, Shop = 516, Sawmill = 515;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        await server.Change(client, account => (account.Segment.iPlayerLevel, account.Assets.iCostIron) = (30, 10_000));
        // The sawmill comes first.
        Assert.Equal([1, 0], new[] { Buy(), Buy(Sawmill) });
        Assert.Equal([0, 1, 0, 0, 1], new[] { Buy(), Buy(), Sell(), Buy(), Buy() });

        int Buy(int what = Shop) => client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = what } }).scBuyShopItem!.iResult;

        int Sell() => client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_ITEMBAG, csItemBag = new() { iAction = enITEMBAGType.enITEMBAGType_Sell_Element, iItemID = SeedHouse, iItemCount = 1 },
        }).scItemBag!.iResult;
    }

    [Fact]
    public async Task Of_several_equal_blocks_the_very_one_is_sold()
    {
        const int Bush = 231;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var before = Open(client).Blocks;
        var sold = Array.LastIndexOf(before, Bush);
        Assert.Equal(0, client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_ITEMBAG,
            csItemBag = new()
            {
                iAction = enITEMBAGType.enITEMBAGType_Sell_Element, iItemID = Bush, iItemCount = 1, posX = sold % Tiles.Width, posY = sold / Tiles.Width,
            },
        }).scItemBag!.iResult);
        before[sold] = 0;
        Assert.Equal(before, Open(client).Blocks);
    }

    [Fact]
    public async Task An_expedition_takes_its_time_and_pays_once()
    {
        const int Wood302 = 302, Chest605 = 605, First = 5007, Second = 5006;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        var team = GatherTeam(client);
        Assert.True(SetOut(First, team));
        Assert.False(SetOut(First, team));
        Assert.False(Collect(First));

        server.Time.Ahead = TimeSpan.FromHours(2);
        var before = Open(client);
        Assert.True(client.Ask(Achievements(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RED)).scPlayerInfoAchievementRed!.bIsRed);
        Assert.True(Collect(First));
        Assert.False(Collect(First));
        var after = Open(client);
        Assert.Equal((2, 1), (after.Count(Wood302) - before.Count(Wood302), after.Count(Chest605) - before.Count(Chest605)));
        Assert.True(SetOut(Second, team));

        // The next day all can set out again, but who is away stays away.
        server.Time.Ahead = TimeSpan.FromDays(1.2);
        var list = client.Ask(Achievements(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT)).scPlayerInfoAchievement!.szAchievementList;
        Assert.Equal(7, list.Count);
        Assert.True(list.Single(entry => entry.iAchievementID == First).bNoActive);
        Assert.Equal(team, list.Single(entry => entry.iAchievementID == Second).lstTankUUID);
        Assert.True(Collect(Second));
        Assert.True(SetOut(Second, team));

        bool SetOut(int id, IEnumerable<int> heroes) => IslandTests.SetOut(client, Expedition(id, heroes));

        bool Collect(int id) => client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE,
            csPlayerInfoAchievementReceive = new() { iAchievementID = id },
        }).scPlayerInfoAchievementReceive!.iResult == 0;

        static CSMessage Achievements(GAMECMD command) => new()
        {
            iCmd = command,
            csPlayerInfoAchievement = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer },
            csPlayerInfoAchievementRed = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer },
        };
    }

    [Fact]
    public async Task Expeditions_refuse_whom_players_cannot_send()
    {
        const int Easy = 5007, AlsoEasy = 5006, Harder = 5004, ForToken = 5002, ForDiamonds = 5001, Price = 50;
        await using var server = new TestServer();
        var client = server.Connect();
        client.Login();
        Open(client);
        var team = GatherTeam(client);
        var tables = server.Options.Tables;
        var worth = team.Sum(hero => FightValue.Of(tables, client.Assets(), EntryId.Place(hero)));
        tables.Find<GlobalItem>((int)enGlobal.KEY_POWER_NEED1)!.mValue1 = $"{worth}#{worth + 1}#{worth + 1}";
        tables.Find<GlobalItem>((int)enGlobal.KEY_POWER_NEED2)!.mValue1 = $"{worth + 1}#{worth + 1}#{worth + 1}";

        // The table asks for more from level 23 on.
        await Rise(level: 23, levelOfDay: 23);
        Assert.Equal(ErrorCode.en_ErrorCode_HeroesTooWeak, SetOut(Easy, team));

        // Who has risen today is still asked for what he saw in the morning, but nobody for nothing.
        await Rise(level: 23, levelOfDay: 19);
        var diamonds = client.Assets().iDiamond;
        (int Expedition, List<int> Team, ErrorCode Refusal)[] cases =
        [
            (Easy, team[..4], ErrorCode.en_ErrorCode_NeedFiveMember),
            (Easy, [.. team[..4], team[0]], ErrorCode.en_ErrorCode_NeedFiveMember),
            (Easy, [.. team, team[0]], ErrorCode.en_ErrorCode_NeedFiveMember),
            (Easy, [.. team[..4], EntryId.Of(300, 1)], ErrorCode.en_ErrorCode_HeroMissing),
            (Harder, team, ErrorCode.en_ErrorCode_HeroesTooWeak),
            (ForToken, team, ErrorCode.en_ErrorCode_TokenMissing),
            (ForDiamonds, team, ErrorCode.en_ErrorCode_SYSERROR),
            (Easy, team, 0),
            (AlsoEasy, team, ErrorCode.en_ErrorCode_HeroIsAway),
        ];
        Assert.All(cases, example => Assert.Equal(example.Refusal, SetOut(example.Expedition, example.Team)));

        var payment = Exchange(enExchangeCommand.enExchange_DiamondConsume, Price);
        payment.csExchangeThing!.csActiveArchive = Expedition(ForDiamonds, team);
        Assert.Equal((int)ErrorCode.en_ErrorCode_HeroIsAway, client.Ask(payment).scExchangeThing!.iResult);
        Assert.Equal(diamonds, client.Assets().iDiamond);
        client.Dispose();

        ErrorCode SetOut(int id, List<int> heroes) =>
            (ErrorCode)client.Ask(new CSMessage { iCmd = GAMECMD.CMD_ACTIVE_ARCHIVE, csActiveArchive = Expedition(id, heroes) }).scActiveArchive!.iResult;

        async Task Rise(int level, int levelOfDay)
        {
            var (account, token) = (client.Account, client.Token);
            client.Dispose();
            await server.Restart(accounts => accounts.Change(account, player => (player.Segment.iPlayerLevel, player.LevelOfDay) = (level, levelOfDay)));
            client = server.Connect();
            client.Login(account, token);
        }
    }

    [Fact]
    public async Task Each_payment_sets_out_one_expedition_and_nothing_else_does()
    {
        const int ForDiamonds = 5001, Price = 50;
        await using var server = new TestServer();
        var client = server.Connect();
        client.Login();
        Open(client);
        var team = GatherTeam(client);
        var expedition = Expedition(ForDiamonds, team);
        var diamonds = client.Assets().iDiamond;

        // Creatures can be woken for the same price.
        Assert.Equal(0, Pay(null));
        Assert.False(SetOut(client, expedition));
        Assert.NotEqual(0, Pay(Expedition(ForDiamonds, team[..4])));
        Assert.NotEqual(0, Pay(Expedition(5007, team)));
        Assert.Equal(diamonds - Price, client.Assets().iDiamond);

        // The server is gone before the client can ask for what it has paid.
        Assert.Equal(0, Pay(expedition));
        client.Dispose();
        await server.Restart();
        using var back = server.Connect();
        back.Login(client.Account, client.Token);
        client = back;
        Assert.NotEqual(0, Pay(expedition));
        Assert.False(SetOut(client, Expedition(ForDiamonds, team[1..])));
        Assert.True(SetOut(client, expedition));
        Assert.True(SetOut(client, expedition));
        Assert.Equal(diamonds - 2 * Price, client.Assets().iDiamond);

        int Pay(CMD_ACTIVE_ARCHIVE_CS? expedition)
        {
            var request = Exchange(enExchangeCommand.enExchange_DiamondConsume, Price);
            request.csExchangeThing!.csActiveArchive = expedition;
            return client.Ask(request).scExchangeThing!.iResult;
        }
    }

    [Fact]
    public void A_thousand_gifts_come_one_after_the_other()
    {
        const int Bush = 201;
        var island = new LocalServer.Island();
        var ledger = new Ledger(island, GameTables.FromCsv(TestServer.TablesFolder, _ => { }), now: 0);
        ledger.Give(Bush, 1000);
        var (arrived, loads) = (0, 0);
        while (island.Due.Count > 0)
        {
            ledger.Settle();
            ledger.Deliver([]);
            List<stMapGift> gifts = [];
            var bubbles = ledger.Deliver(gifts).Bubbles;
            Assert.InRange(bubbles.Count, 1, 200);

            // The player saves them and uses them up. What still waits isn't taken for something that has arrived.
            arrived += bubbles.Count;
            island.Bubbles.AddRange(bubbles);
            ledger.Arrive(Gifts(++loads, [.. gifts.Select(gift => (gift.iBlockID, gift.iCount))]));
            Assert.True(ledger.Take(Bush, bubbles.Count));
        }

        Assert.Equal(1000, arrived);
    }

    [Fact]
    public void Older_islands_get_a_building_site_once()
    {
        const int Site = 1300;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = Ledger.Begin(tables, now: 0);
        var ledger = new Ledger(island, tables, now: 0);
        Assert.Empty(Fetch());

        island.Blocks[Array.IndexOf(island.Blocks, Site)] = 0;
        island.Found[Site / 32] &= ~(1u << Site % 32);
        Fetch();
        Assert.Equal(Site, Assert.Single(Fetch()).iBlockID);

        // Creatures have built a house there.
        Assert.True(ledger.Take(Site));
        Assert.Empty(Fetch());

        List<stBubble> Fetch()
        {
            ledger.GiveSites();
            ledger.Settle();
            return ledger.Deliver([]).Bubbles;
        }
    }

    [Fact]
    public async Task A_creature_goes_with_one_hero_of_its_people_at_a_time()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var pimms = Open(client).Extra.lstPimm;
        foreach (var gem in new[] { 588, 589, 590, 591, 592 })
        {
            client.Ask(Merge(gem, 3));
        }

        // Comet and the Admiral are of Pim's people; Rusty is, too, but his quality is too low, and the Countess is of Nap's.
        var (comet, admiral, rusty, countess) = (Hero(10), Hero(12), Hero(1), Hero(32));
        var (pim, nap) = (pimms.Find(pimm => pimm.iBlockID == 2010)!, pimms.Find(pimm => pimm.iBlockID == 2020)!);
        Assert.Equal([1, 1, 1], new[] { Take(rusty, pim.iUID), Take(comet, nap.iUID), Take(comet, 987654) });
        Assert.Equal([0, 0, 0], new[] { Take(comet, pim.iUID), Take(admiral, pim.iUID), Take(countess, nap.iUID) });
        Assert.Equal([(12, 2010), (32, 2020)], client.Assets().szTankList
            .SelectMany(hero => hero.lstSpriteProp, (hero, creature) => (hero.iTankID, creature.iSpriteID)).Order());
        Assert.Equal([1, 0], new[] { Take(comet, 0, pim.iUID), Take(admiral, 0, pim.iUID) });

        // Nobody takes along what only an altered client has seen.
        var crowd = new stExternInfo();
        crowd.lstPimm.AddRange([pim, nap, new() { iBlockID = 2018, iUID = 5 }]);
        Assert.Equal(0, SaveRecord(client, crowd, enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm));
        Assert.Equal(1, Take(comet, 5));

        // What was taken along grows no better by being saved so, and the hero hears of it.
        pim.iBlockID = 2018;
        Assert.Equal(0, SaveRecord(client, crowd, enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm));
        client.Send(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, csQueryPlayerDIYMap = new() { iGameRule = Base } });
        Assert.DoesNotContain(client.Receive().scPushAsset!.updateAssets!.szTankList, hero =>
            hero.lstSpriteProp.Exists(creature => creature.iSpriteUUID == pim.iUID));
        Assert.DoesNotContain(client.Receive().scQueryPlayerDIYMap!.byCompressedExternInfo is { } packed
            ? Serializer.Deserialize<stExternInfo>(ZipHelper.Decompress(packed).AsSpan()).lstPimm : [], creature => creature.iBlockID == 2018);

        int Hero(int kind)
        {
            var heroes = client.Assets().szTankList;
            return EntryId.Of(heroes.FindIndex(hero => hero.iTankID == kind && !hero.bisLock), kind);
        }

        int Take(int hero, int creature, int old = 0)
        {
            // What the client says of the creature counts for nothing.
            var request = new CSMessage { iCmd = GAMECMD.CMD_EQUIPMENT, csEquipment = new() { iAction = enEquipmentActionType.enEquipmentActionType_Spite } };
            request.csEquipment.lstEquipmentActionData.Add(new() { iTankUUID = hero, iNewUUID = 2018, iNewUUIDExt = creature, iOldUUIDExt = old });
            return client.Ask(request).scEquipment!.iResult;
        }
    }

    [Fact]
    public async Task Gold_is_paid_once_and_as_much_as_the_store_holds()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var island = Open(client);
        var before = client.Assets();

        // A creature collected it a moment ago: no save has told of it, but the island has what yields it.
        server.Time.Ahead += TimeSpan.FromMinutes(1);
        var tile = Free(island.Blocks);
        var paid = Tap(client, Gold, tile);
        Assert.Equal(("1#1#20", before.iGold + 20), (paid.strAward, paid.updateAssets!.iGold));

        island.Blocks[tile] = 450_000_000 + 999_999;
        Save(client, island.Blocks);
        var invented = Tap(client, 450_000_000, tile, 999_999);
        Assert.Equal((0, ""), (invented.iResult, invented.strAward));
        Assert.Equal(before.iGold + 20, client.Assets().iGold);
        Assert.DoesNotContain(450_999_999, Open(client).Blocks);
    }

    [Fact]
    public async Task Many_piles_go_into_the_store_at_once_and_the_rest_comes_back()
    {
        const int Wood = 303, Worth = 240, Invented = 470_000_000;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        server.Time.Ahead += TimeSpan.FromDays(10);
        var before = client.Assets();
        var request = new CMD_USEBLOCKID_CS { iBlockID = Wood };
        request.lstMore.AddRange(Enumerable.Range(1, 99).Select(place => new stUseBlock { iBlockID = Wood, iBlockX = place % 34, iBlockY = place / 34 }));
        request.lstMore.Add(new() { iBlockID = Invented, iBlockIDValue = 999_999 });
        request.lstMore.Add(new() { iBlockID = Gold });
        var room = before.iMaxIron - before.iCostIron;
        Assert.InRange(room, 1, (100 * Worth) - 1);

        var reply = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_USEBLOCKID, csUseblockid = request }).scUseblockid!;
        Assert.Equal(($"1#9#{room}", (100 * Worth) - room), (reply.strAward, reply.iBlockIDOverflowValue));
        Assert.Equal((before.iMaxIron, before.iGold), (reply.updateAssets!.iCostIron, reply.updateAssets.iGold));
    }

    [Fact]
    public async Task An_altered_client_gains_nothing_that_play_could_not_bring()
    {
        const int Box = 603;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var honest = Open(client);
        var greedy = honest.Blocks.Select(element => element == 0 ? Gem : element).ToArray();
        greedy[Array.IndexOf(greedy, Home)] = 1010;
        Assert.Equal(0, Save(client, greedy));
        Assert.Equal(0, SaveBubbles(client, [.. Enumerable.Range(1, 100).Select(uid => new stBubble { iBlockID = 604, iUID = uid })]));
        var island = Open(client);
        Assert.Equal((3, 0), (island.Count(Gem), island.Count(604)));
        Assert.DoesNotContain(1010, island.Blocks);
        Assert.Equal(1, client.Ask(Merge(589, 6)).scGetawardTank!.iResult);

        (string What, Func<int> Try)[] refused =
        [
            ("a layer of another size", () => Save(client, new int[10])),
            ("a creature as a block", () => Save(client, [.. honest.Blocks.Select(_ => 2010)])),
            ("the ground", () => Save(client, honest.Blocks, 0)),
            ("two bubbles of one number", () => SaveBubbles(client, [new() { iBlockID = 561, iUID = 1 }, new() { iBlockID = 561, iUID = 1 }])),
            ("a bubble nowhere", () => SaveBubbles(client, [new() { iBlockID = 561, iUID = 1, fPosX = float.NaN }])),
            ("a building of a later level", () => client.Ask(
                new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 511 } }).scBuyShopItem!.iResult),
            ("land of a later level", () => client.Ask(
                new CSMessage { iCmd = GAMECMD.CMD_SAVE_UNLOCKBLOCK, csSaveUnlockblock = new() { iValue = 50 } }).scSaveUnlockblock!.iResult),
        ];
        Assert.All(refused, request => Assert.True(request.Try() != 0, request.What));

        // Whatever it offers for a box, that costs what the table says.
        await server.Try(client, holding =>
        {
            holding.Give(new Award((int)enAwardType.enAwardType_Element, Box, 1));
            return true;
        });
        var (diamonds, opening) = (client.Assets().iDiamond, Exchange(enExchangeCommand.enExchange_DiamondConsume, 1));
        opening.csExchangeThing!.iElementID = Box;
        Assert.Equal(0, client.Ask(opening).scExchangeThing!.iResult);
        Assert.Equal(diamonds - server.Options.Tables.Find<ElementItem>(Box)!.mBoxCost, client.Assets().iDiamond);
    }

    /// <summary>Makers may be ahead by a moment, but only once, however often the island is fetched.</summary>
    [Fact]
    public void What_was_taken_too_early_stays_taken()
    {
        const int Greenhouse = 1601, Seeds = 201;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = Ledger.Begin(tables, now: 0);
        var ledger = new Ledger(island, tables, now: 0);
        ledger.Give(Greenhouse, 10);
        foreach (var _ in Enumerable.Range(0, 10))
        {
            island.Blocks[Free(island.Blocks)] = Greenhouse;
        }

        var (there, taken) = (island.Blocks.Count(element => element == Seeds), 0);
        for (var i = 0; i < 100; i++)
        {
            while (ledger.Take(Seeds))
            {
                taken++;
            }

            ledger.Settle();
        }

        Assert.InRange(taken, there, there + 60);
    }

    /// <summary>Each merge can bring one, and the save that shows it may come a little later.</summary>
    [Fact]
    public void A_bonus_needs_a_merge()
    {
        const int Seeds = 201, Sapling = 202, Merges = 100, Early = 20;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = Ledger.Begin(tables, now: 0);
        new Ledger(island, tables, 0).Give(Seeds, 3 * Merges);
        new Ledger(island, tables, 0).Arrive(Gifts(1, (Seeds, 3 * Merges)));
        var free = Enumerable.Range(12 * 34, 34 * 20).Where(tile => island.Blocks[tile] == 0).Take(3 * Merges).ToArray();
        Array.ForEach(free, tile => island.Blocks[tile] = Seeds);
        for (var merge = 0; merge < Merges; merge++)
        {
            var blocks = island.Blocks.ToArray();
            (blocks[free[3 * merge]], blocks[free[3 * merge + 1]], blocks[free[3 * merge + 2]]) = (Sapling, 0, 0);
            Assert.True(new Ledger(island, tables, 0).Take(KnownNumbers.MergeBonus));
            new Ledger(island, tables, 0).Save(blocks);
        }

        // To hide things and show them again brings once what they would bring anyway.
        var (shown, hidden) = (island.Blocks.ToArray(), new int[island.Blocks.Length]);
        var gained = Enumerable.Range(0, 100).Sum(_ =>
        {
            new Ledger(island, tables, 0).Save(hidden);
            new Ledger(island, tables, 0).Save([.. shown]);
            return Enumerable.Range(0, 100).Count(_ => new Ledger(island, tables, 0).Take(KnownNumbers.MergeBonus));
        });
        Assert.InRange(gained, Early, shown.Count(element => element > 0));
        Assert.DoesNotContain(true, Enumerable.Range(0, 3600).Select(second => new Ledger(island, tables, second).Take(KnownNumbers.MergeBonus)));
    }

    [Fact]
    public void What_is_too_good_to_be_true_shrinks_to_what_can_be()
    {
        const int Seeds = 201, Sapling = 202, BestTree = 205;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = new LocalServer.Island();
        var ledger = new Ledger(island, tables, now: 0);
        ledger.Settle();
        ledger.Give(Seeds, 3);
        ledger.Arrive(Gifts(1, (Seeds, 3)));
        island.Blocks[0] = BestTree;
        ledger.Settle();
        ledger.Settle();
        Assert.Equal(Sapling, Assert.Single(island.Blocks, element => element > 0));
    }

    /// <summary>Ten rocks make four boulders, each perhaps with coins on top, which are no inventions.</summary>
    [Fact]
    public void What_merges_bring_on_top_stays()
    {
        const int Rock = 222, Boulder = 223, Coins = 312, Four = 4;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        tables.Find<ElementItem>(Rock)!.mNextAdd = $"{Coins}#5000";
        var island = new LocalServer.Island();
        var ledger = new Ledger(island, tables, now: 0);
        ledger.Settle();
        ledger.Give(Rock, 10);
        ledger.Arrive(Gifts(1, (Rock, 10)));
        Array.Fill(island.Blocks, Boulder, 0, Four);
        Array.Fill(island.Blocks, Coins, Four, Four + 1);
        ledger.Settle();
        ledger.Settle();
        Assert.Equal((Four, Four), (island.Blocks.Count(element => element == Boulder), island.Blocks.Count(element => element == Coins)));
    }

    /// <summary>Merged, saplings can bring wood on top, whoever has grown them.</summary>
    [Fact]
    public void What_a_greenhouse_grows_costs_no_wood_and_each_merge_of_it_brings_a_bonus()
    {
        const int Greenhouse = 1601, Sapling = 202, Tree = 203, MuchWood = 303, SecondsForThree = 135, Merges = 40;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = new LocalServer.Island();
        var ledger = new Ledger(island, tables, now: 0);
        ledger.Settle();
        ledger.Give(Greenhouse, 1);
        ledger.Give(MuchWood, 1);
        ledger.Arrive(Gifts(1, (Greenhouse, 1), (MuchWood, 1)));
        (island.Blocks[0], island.Blocks[1]) = (Greenhouse, MuchWood);
        for (var merge = 1; merge <= Merges; merge++)
        {
            ledger = new(island, tables, merge * SecondsForThree);
            var blocks = island.Blocks.ToArray();
            Array.Fill(blocks, Sapling, 1 + merge, 3);
            ledger.Save([.. blocks]);
            ledger.Settle();
            Assert.Equal(blocks, island.Blocks);
            Array.Fill(blocks, 0, 2 + merge, 2);
            blocks[1 + merge] = Tree;
            ledger.Save(blocks);
            Assert.True(ledger.Take(KnownNumbers.MergeBonus), $"Merge {merge}");
        }
    }

    [Fact]
    public async Task Five_gems_bring_both_heroes_also_with_a_single_place_left()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        await server.Try(client, holding =>
        {
            holding.Give(new Award((int)enAwardType.enAwardType_Element, Gem, 5));
            while (holding.CanHold(Heroes(2)))
            {
                holding.Give(Heroes(1));
            }

            return true;
        });
        Assert.Equal([0, 1], new[] { 5, 3 }.Select(gems => client.Ask(Merge(Gem, gems)).scGetawardTank!.iResult));

        static Award Heroes(int count) => new((int)enAwardType.enAwardType_Tank, 10, count);
    }

    [Fact]
    public void What_workshops_and_trees_bring_is_believed_whenever_it_is_told()
    {
        const int Workshop = 1401, Greenhouse = 1601, Seeds = 201, Tree = 203, SeedsOfTree = 9, Pause = 1200;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = Ledger.Begin(tables, now: 0);
        new Ledger(island, tables, 0).Give(Workshop, 1);
        new Ledger(island, tables, 0).Give(Greenhouse, 1);
        island.Blocks = [.. island.Blocks.Select(element => element == Seeds ? 0 : element)];
        Put(Workshop);
        Put(Greenhouse);
        var seedTime = tables.Find<ElementItem>(Greenhouse)!.mElementAutoOutputTimer / 1000;
        var speed = island.Creatures.Sum(creature => tables.Find<ElementItem>(creature.iBlockID)!.mPimmActionSpeed);
        var (seeds, trees, work) = (0, island.Blocks.Count(element => element == Tree), 0.0);
        for (var now = Pause; now < 24 * 3600; now += Pause)
        {
            // The line was broken all the time, and the client tells of it only now.
            var (gold, wood) = (Pause * 1000 / tables.Find<ElementItem>(Workshop)!.mElementClickGetInterval, 0);
            for (var second = now - Pause + 1; second <= now; second++)
            {
                seeds += second % seedTime == 0 ? 1 : 0;
                if (seeds == SeedsOfTree)
                {
                    (seeds, trees) = (0, trees + 1);
                    Put(Tree);
                }

                work += speed;
            }

            for (var need = tables.Find<ElementItem>(Tree)!.mNeedActionPoint; work >= need; work -= need)
            {
                wood++;
            }

            var ledger = new Ledger(island, tables, now);
            Assert.True(ledger.Take(Gold, gold), $"{gold} gold after {now} seconds");
            Assert.True(ledger.Take(Wood, wood), $"{wood} wood after {now} seconds");
            // Whoever invents more than his creatures can have gathered comes to an end soon.
            Assert.InRange(Enumerable.Range(0, wood).Count(_ => ledger.Take(Wood)), 0, wood - 1);
            ledger.Save([.. island.Blocks]);
        }

        new Ledger(island, tables, 24 * 3600).Settle();
        Assert.Equal((1, 1), (island.Blocks.Count(element => element == Workshop), island.Blocks.Count(element => element == Greenhouse)));
        Assert.Equal(trees, island.Blocks.Count(element => element == Tree));

        void Put(int element) => island.Blocks[Free(island.Blocks)] = element;
    }

    [Fact]
    public async Task Inventions_bring_nothing()
    {
        const int BestHome = 1010, BestWorkshop = 1405, MuchGold = 313, RewardForBest = 710;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var island = Open(client);
        int[] greedy = [.. island.Blocks.Select(element => element == 0 ? BestWorkshop : element)];
        greedy[0] = BestHome;
        Save(client, greedy);
        Assert.Equal([1, 0], new[] { Bed, Home }.Select(building =>
            Ask(client, Finish(building, enUpgradeType.enUpgradeType_DiamondOpen)).scNotifyUngradingitemPlayerDiyMap!.iResult));
        var (home, assets) = (server.Options.Tables.Find<ElementItem>(Home + 1)!, client.Assets());
        Assert.Equal((home.mAddGoldLimit, home.mAddWoodLimit), (assets.iMaxGold, assets.iMaxIron));
        server.Time.Ahead += TimeSpan.FromMinutes(10);
        Save(client, island.Blocks);
        Assert.Equal("", Tap(client, MuchGold, Free(island.Blocks)).strAward);

        // Nobody finds the best of everything on the first day.
        var found = new stExternInfo();
        found.lstElementFlag.AddRange(Enumerable.Repeat(uint.MaxValue, 100));
        Assert.Equal(0, SaveRecord(client, found, enSaveMapExternInfoType.enSaveMapExternInfoType_ElementFlag));
        Assert.Equal(1, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = RewardForBest } }).scBuyShopItem!.iResult);
    }

    [Fact]
    public void What_was_used_up_at_once_was_found_all_the_same()
    {
        const int Coins = 312;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, _ => { });
        var island = Ledger.Begin(tables, now: 0);
        island.Blocks = new int[island.Blocks.Length];
        island.Allowed.Clear();
        var ledger = new Ledger(island, tables, now: 0);
        uint[] flags = [.. Enumerable.Repeat(0u, Coins / 32), 1u << Coins % 32];
        ledger.Find(flags);
        Assert.False(Discoveries.IsFound(island, Coins));
        ledger.Give(Coins, 1);
        Assert.True(ledger.Take(Coins));
        ledger.Find(flags);
        Assert.True(Discoveries.IsFound(island, Coins));
    }

    [Fact]
    public async Task An_island_with_nothing_on_it_still_opens()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        Assert.Equal(0, Save(client, new int[34 * 24]));
        Assert.Equal(0, SaveRecord(client, new(), enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm));
        Assert.All(Open(client).Blocks, element => Assert.Equal(0, element));
        Assert.Empty(Open(client).Extra.lstPimm);
    }

    [Fact]
    public async Task A_building_rises_by_the_clock_of_the_server()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var island = Open(client);
        var place = Array.IndexOf(island.Blocks, Home);
        var row = server.Options.Tables.Find<BuildingLvUpItem>(Home)!;

        var begun = Ask(Improve(Home)).scUpgradePlayerDiyMap!;
        if (begun.iResult == (int)ErrorCode.en_ErrorCode_DIYMap_NotEnough_Cost)
        {
            // Diamonds buy exactly what is missing.
            Assert.Equal(0, client.Ask(Exchange(enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem, Home)).scExchangeThing!.iResult);
            begun = Ask(Improve(Home)).scUpgradePlayerDiyMap!;
        }

        Assert.Equal((0, place % 34, place / 34, Cells.Int(row.mBuildingLvUpTime)), (begun.iResult, begun.posX, begun.posY, begun.iLeftTime));
        Assert.NotEqual(0, Ask(Improve(Bed)).scUpgradePlayerDiyMap!.iResult);
        Assert.NotEqual(0, Ask(Finish(Home)).scNotifyUngradingitemPlayerDiyMap!.iResult);

        server.Time.Ahead += TimeSpan.FromSeconds(begun.iLeftTime / 2);
        Assert.Equal(begun.iLeftTime - begun.iLeftTime / 2, Open(client).Map.upgradingItem!.iLeftTime);
        server.Time.Ahead += TimeSpan.FromSeconds(begun.iLeftTime);
        Assert.Equal(0, Ask(Finish(Home)).scNotifyUngradingitemPlayerDiyMap!.iResult);

        // The answer got lost, so the client still saves the old home. The new one stands in its place all the same, once.
        Save(client, island.Blocks);
        island = Open(client);
        Assert.Equal((0, 1, row.mNextBuildingId), (island.Count(Home), island.Count(row.mNextBuildingId), island.Blocks[place]));

        SCMessage Ask(CSMessage request) => IslandTests.Ask(client, request);
    }

    [Fact]
    public async Task Of_two_houses_the_one_rises_that_was_chosen()
    {
        const int Shop = 513;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        var diamonds = client.Assets().iDiamond;
        Assert.Equal(0, Ask(client, Finish(Home, enUpgradeType.enUpgradeType_DiamondOpen)).scNotifyUngradingitemPlayerDiyMap!.iResult);
        Assert.True(client.Assets().iDiamond < diamonds);
        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = Shop } }).scBuyShopItem!.iResult);
        var island = Open(client);
        var (first, chosen, moved) = (Array.IndexOf(island.Blocks, Bed), Free(island.Blocks), Free(island.Blocks) + 2);
        island.Blocks[chosen] = Bed;
        Save(client, island.Blocks);
        SaveBubbles(client, []);

        // The player moves it while it is being improved, and goes away.
        Assert.Equal(0, client.Ask(Exchange(enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem, Bed)).scExchangeThing!.iResult);
        Assert.Equal(0, Ask(client, Improve(Bed, chosen)).scUpgradePlayerDiyMap!.iResult);

        // Nothing else takes its place, though there is material for it.
        Assert.Equal(0, client.Ask(Exchange(enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem, Bed)).scExchangeThing!.iResult);
        Assert.Equal(1, Ask(client, Improve(Bed, first)).scUpgradePlayerDiyMap!.iResult);
        (island.Blocks[chosen], island.Blocks[moved]) = (0, Bed);
        Save(client, island.Blocks);
        Assert.Equal(0, Ask(client, Improve(Bed, moved, enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_MoveblockID)).scUpgradePlayerDiyMap!.iResult);
        server.Time.Ahead += TimeSpan.FromDays(1);
        island = Open(client);
        Assert.Equal((Bed, Bed + 1), (island.Blocks[first], island.Blocks[moved]));

        // Who wanted to wait no longer, a moment too late, doesn't pay for the other one.
        var late = Finish(Bed, enUpgradeType.enUpgradeType_DiamondOpen);
        late.csNotifyUngradingitemPlayerDiyMap!.bRunning = true;
        Assert.NotEqual(0, Ask(client, late).scNotifyUngradingitemPlayerDiyMap!.iResult);
        Assert.Equal((1, 1), (Open(client).Count(Bed), Open(client).Count(Bed + 1)));
    }

    [Fact]
    public async Task Discoveries_are_rewarded_once()
    {
        const int Seedling = 202, Boulder = 222;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Open(client);
        var row = server.Options.Tables.Find<ElementItem>(Seedling)!.mClickShopId;
        Assert.Equal(1, Claim(row));

        // Both elements have the same level, and so the same reward.
        var found = new stExternInfo();
        found.lstElementFlag.AddRange(Enumerable.Repeat(0u, Seedling / 32).Append(1u << Seedling % 32 | 1u << Boulder % 32));
        SaveRecord(client, found, enSaveMapExternInfoType.enSaveMapExternInfoType_ElementFlag);
        Assert.Equal([0, 0, 1], new[] { Claim(row), Claim(row), Claim(row) });

        // The game ended before it heard that, and asks again.
        var again = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row, iElementID = Seedling } }).scBuyShopItem!;
        Assert.Equal((0, 0), (again.iResult, again.szAwardList.Count));
        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(1, Claim(row));

        int Claim(int reward) => client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = reward } }).scBuyShopItem!.iResult;
    }

    private static int Free(int[] blocks) => Array.IndexOf(blocks, 0, 12 * 34 + 10);

    internal static Island Open(TestClient client)
    {
        var map = client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
            csQueryPlayerDIYMap = new() { iGameRule = Base, strQueryUUID = client.Account },
        }).scQueryPlayerDIYMap!;
        return new(
            map,
            Tiles.Unpack(map.lstPlayerMap[1].strMap)!,
            Serializer.Deserialize<stExternInfo>(ZipHelper.Decompress(map.byCompressedExternInfo!).AsSpan()));
    }

    private static stMapGifts Gifts(int load, params (int Element, int Count)[] gifts)
    {
        var all = new stMapGifts { iLoadID = load };
        all.lstGift.AddRange(gifts.Select(gift => new stMapGift { iBlockID = gift.Element, iCount = gift.Count }));
        return all;
    }

    private static int Save(TestClient client, int[] tiles, int layer = 1, stMapGifts? gifts = null)
    {
        return client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
            csSavePlayerDIYMap = new() { iIndex = layer, stPlayerMap = new() { strMap = Tiles.Pack(tiles), iGameRule = Base }, gifts = gifts },
        }).scSavePlayerDIYMap!.iResult;
    }

    internal static int SaveBubbles(TestClient client, List<stBubble> bubbles)
    {
        var record = new stExternInfo();
        record.lstBubble.AddRange(bubbles);
        return SaveRecord(client, record, enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble);
    }

    private static int SaveRecord(TestClient client, stExternInfo record, enSaveMapExternInfoType type, stMapGifts? gifts = null)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, record);
        return client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO,
            csSsavePlayerdiymapExterninfo = new() { eSaveType = type, byExternBuf = ZipHelper.Compress(data.ToArray()), gifts = gifts },
        }).scSavePlayerdiymapExterninfo!.iResult;
    }

    private static CMD_USEBLOCKID_SC Tap(TestClient client, int element, int tile, int amount = 0)
    {
        return client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_USEBLOCKID,
            csUseblockid = new() { iBlockID = element, iBlockX = tile % 34, iBlockY = tile / 34, iBlockIDValue = amount },
        }).scUseblockid!;
    }

    private static CSMessage Merge(int element, int count) => new()
    {
        iCmd = GAMECMD.CMD_GETAWARD_TANK,
        csGetawardTank = new() { iElementID = element, iElementCount = count },
    };

    /// <summary>Five heroes, whom the gems of a new island bring.</summary>
    internal static List<int> GatherTeam(TestClient client)
    {
        List<int> team = [];
        for (var gem = Gem; gem < Gem + 5; gem++)
        {
            var heroes = client.Ask(Merge(gem, 3)).scGetawardTank!.updateAssets!.szTankList;
            var place = heroes.FindIndex(hero => !hero.bisLock && !team.Exists(uuid => EntryId.Id(uuid) == hero.iTankID));
            team.Add(EntryId.Of(place, heroes[place].iTankID));
        }

        return team;
    }

    internal static CMD_ACTIVE_ARCHIVE_CS Expedition(int id, IEnumerable<int> team)
    {
        var expedition = new CMD_ACTIVE_ARCHIVE_CS { iArchiveID = id, iArchiveType = (int)enAchievementItemType.enAchievementItemType_Conquer };
        expedition.lstTankUUID.AddRange(team);
        return expedition;
    }

    internal static bool SetOut(TestClient client, CMD_ACTIVE_ARCHIVE_CS expedition)
    {
        return client.Ask(new CSMessage { iCmd = GAMECMD.CMD_ACTIVE_ARCHIVE, csActiveArchive = expedition }).scActiveArchive!.iResult == 0;
    }

    /// <summary>The answer itself, where news of what the player has come before it.</summary>
    private static SCMessage Ask(TestClient client, CSMessage request)
    {
        var reply = client.Ask(request);
        return reply.iCmd == GAMECMD.CMD_PUSH_ASSERT ? client.Receive() : reply;
    }

    private static CSMessage Improve(
        int building, int tile = 0, enUpgadeDIYMapCommand command = enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade) => new()
    {
        iCmd = GAMECMD.CMD_UPGRADE_PLAYER_DIY_MAP,
        csUpgradePlayerDiyMap = new() { iComand = command, iBlockID = building, iGameRule = Base, posX = tile % 34, posY = tile / 34 },
    };

    private static CSMessage Finish(int building, enUpgradeType type = enUpgradeType.enUpgradeType_Timeout) => new()
    {
        iCmd = GAMECMD.CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP,
        csNotifyUngradingitemPlayerDiyMap = new() { iBlockID = building, iGameRule = Base, iFinishType = (int)type },
    };

    private static CSMessage Exchange(enExchangeCommand command, int id) => new()
    {
        iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING,
        csExchangeThing = new() { iCommand = command, iReqID = id, iGameRule = Base },
    };

    internal sealed record Island(CMD_QUERY_PLAYER_DIY_MAP_SC Map, int[] Blocks, stExternInfo Extra)
    {
        public int Count(int element) => Blocks.Count(block => block == element) + Extra.lstBubble.Count(bubble => bubble.iBlockID == element);
    }
}

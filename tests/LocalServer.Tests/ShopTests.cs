namespace Pimm.LocalServer.Tests;

/// <summary>What is for sale beside the goods of the day, at the prices of the game's own tables.</summary>
public sealed class ShopTests
{
    private const int Doubled = 10000;

    [Fact]
    public async Task The_season_token_is_sold_once_a_season()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        Assert.Equal([1, 1], new[] { Buy(client, KnownNumbers.TokenGift), Buy(client, KnownNumbers.SeasonToken, count: 2) });
        await server.Change(client, account => account.Assets.iDiamond = 650);
        Assert.Equal(
            [0, 1, 0, 1],
            new[] { KnownNumbers.SeasonToken, KnownNumbers.SeasonToken, KnownNumbers.TokenGift, KnownNumbers.TokenGift }.Select(row => Buy(client, row)));
        Assert.True(client.Track.bTokenChestEnable);
        Assert.Equal((350, true), client.Assets() is var assets ? (assets.iDiamond, assets.bTokenChestEnable) : default);

        server.Time.Ahead += TimeSpan.FromDays(32);
        Assert.False(client.Assets().bTokenChestEnable);
        Assert.Equal([0, 1], new[] { KnownNumbers.SeasonToken, KnownNumbers.SeasonToken }.Select(row => Buy(client, row)));
    }

    [Fact]
    public async Task The_doubler_gives_as_much_more_gold_as_was_bought()
    {
        await using var server = new TestServer();
        using var client = BattleTests.Begin(server);
        Assert.Equal(0, Buy(client, KnownNumbers.GoldDoubler));
        Assert.Equal((0, Doubled), Doubler(client.Assets()));
        var before = client.Assets().iGold;
        var shown = Win(client);
        var after = client.Assets();
        Assert.Equal((before + shown, shown / 2, Doubled), (after.iGold, after.iDoublerGoldTotal, after.iDoublerGoldMax));

        // The last time there is less left than the battle brings.
        await server.Change(client, account => account.Assets.iDoublerGoldTotal = Doubled - 1);
        var (last, single) = (Win(client), Win(client));
        Assert.Equal((single + 1, (0, 0)), (last, Doubler(client.Assets())));

        static (int, int) Doubler(AccountAssets assets) => (assets.iDoublerGoldTotal, assets.iDoublerGoldMax);

        int Win(TestClient player)
        {
            BattleTests.Start(player, 1);
            server.Time.Ahead += TimeSpan.FromSeconds(30);
            return player.Ask(BattleTests.Finish(blue: 3)).scGameResult!.result!.iGetGold;
        }
    }

    [Fact]
    public async Task Who_has_missed_days_finds_part_of_what_they_would_have_brought()
    {
        const int OfDay = 6, GoldOfStage = 140, Fights = 8;
        await using var server = new TestServer();
        using var client = BattleTests.Begin(server);
        BattleTests.Start(client, 1);
        server.Time.Ahead += TimeSpan.FromSeconds(30);
        client.Ask(BattleTests.Finish(blue: 3));
        Assert.Equal([(OfDay, 0), (OfDay, 0), (2 * OfDay, Fights * GoldOfStage), (3 * OfDay, 3 * Fights * GoldOfStage)], new[] { 0, 1, 2, 30 }.Select(days =>
        {
            server.Time.Ahead += TimeSpan.FromDays(days);
            var more = client.Assets().iDoublerGoldMax;
            var offers = client.Ask(new CSMessage
            {
                iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP,
                csQueryEverydayShop = new() { iShopItemType = enShopItemType.enShopItemType_Element },
            }).scQueryEverydayShop!.szShopList;
            return (offers.Count, more);
        }));
    }

    [Fact]
    public async Task Pieces_of_four_heroes_are_for_sale_each_day_once()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Change(client, account => (account.Assets.iGold, account.Assets.iDiamond) = (9000, 900));
        var offers = Offers();
        Assert.Equal(4, offers.Count);
        Assert.Equal([0, 1], new[] { offers[0].iProductID, offers[0].iProductID }.Select(row => Buy(client, row)));
        Assert.Equal([true, false, false, false], Offers().Select(offer => offer.bAlreadyBuy));
        var other = Enumerable.Range(1211, 24).First(row => offers.TrueForAll(offer => offer.iProductID != row));
        Assert.Equal(1, Buy(client, other));

        List<ShopItem> Offers() => client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP,
            csQueryEverydayShop = new() { iShopItemType = enShopItemType.enShopItemType_Tank },
        }).scQueryEverydayShop!.szShopList;
    }

    [Fact]
    public async Task Looks_are_sold_only_for_heroes_whom_the_player_has()
    {
        const int ForRusty = 271, ForHeroToCome = 296;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Change(client, account => account.Assets.iDiamond = 300);
        Assert.Equal([(int)ErrorCode.en_ErrorCode_HeroMissing, 0, 1], new[] { ForHeroToCome, ForRusty, ForRusty }.Select(row => Buy(client, row)));
        Assert.Equal(220, client.Assets().iDiamond);
    }

    private static int Buy(TestClient client, int row, int count = 0) =>
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row, iBuyCount = count } }).scBuyShopItem!.iResult;
}

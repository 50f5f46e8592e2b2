using Pimm.Shared.Tables;
using ShopItem = Pimm.Shared.Tables.ShopItem;

namespace Pimm.LocalServer.Tests;

/// <summary>Buys all that the game's own tables sell.</summary>
public sealed class PurchaseTests
{
    private const int IronChest = 1102, RowOfIronChest = 2, Plenty = 1_000_000;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public async Task Each_good_costs_its_price_whatever_is_in_the_bag(int owned)
    {
        await using var server = new TestServer(options: options => options with { Time = new TestTime(new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero)) });
        var tables = server.Options.Tables;
        var goods = tables.Rows<ShopItem>().Values.Where(row =>
            row is { mShopCost.Length: > 0, mHavdePurpleBox: 0, mID: not (KnownNumbers.HeroPlace or KnownNumbers.CreaturePlace) })
            // The season's token opens another offer.
            .OrderByDescending(row => row.mID == KnownNumbers.SeasonToken).ToList();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Try(client, holding =>
        {
            var account = holding.Account;
            account.Segment.iPlayerLevel = tables.Rows<ExpItem>().Keys.Max();
            holding.Count(KnownNumbers.HeroPlace, 500);
            holding.Assets.szItemList.Clear();
            holding.Give(tables.Rows<TankItem>().Values.Where(hero => hero.mIsHero == 1)
                .Select(hero => new Award((int)enAwardType.enAwardType_Tank, hero.mID, 1)));
            holding.Give(goods.SelectMany(row => Prices.Goods(row, 0))
                .DistinctBy(price => (price.Type, price.Id)).Select(price => price with { Count = Plenty }));
            if (owned > 0)
            {
                holding.Give(goods.Where(row => row.mItemType == (int)enShopItemType.enShopItemType_Chest
                        || tables.Find<ItemItem>(row.mItemID)?.mItemType == (int)enItemType.enItemType_Chest)
                    .Select(row => row.mItemID).Distinct().Select(item => Holding.Item(item, owned)));
            }

            account.HeroOffers.Clear();
            account.HeroOffers.AddRange(goods
                .Where(row => Offers.IsForToday(tables, row.mID) && row.mID != KnownNumbers.WelcomeGift && !Bazaar.IsForDay(tables, row.mID))
                .Select(row => new Pimm.Shared.Protocol.ShopItem { iProductID = row.mID }));
            account.BlockOffers.Clear();
            account.BazaarGifts.AddRange(goods.Where(row => Bazaar.IsForDay(tables, row.mID)).Select(row => new BazaarGift { Row = row.mID }));
            account.SpecialOffers.ForEach(shop => shop.lstShopID.Clear());
            return true;
        });
        var before = client.Assets();
        foreach (var row in goods)
        {
            var reply = client.Ask(Buying(row.mID)).scBuyShopItem!;
            Assert.True(reply.iResult == 0, $"Shop {row.mID} isn't sold: {reply.iResult}");
            var (after, price) = (reply.updateAssets!, Prices.Goods(row, 0).Single());
            if (Reductions.IsReduced(tables, row.mID, server.Options.Time.GetLocalNow()))
            {
                price = price with { Count = Prices.Reduced(price.Count, Reductions.Factor) };
            }

            var gains = reply.szAwardList.ConvertAll(award => new Award((int)award.iType, award.iId, award.iVal));
            foreach (var thing in gains.Append(price).DistinctBy(thing => (thing.Type, thing.Id)).Where(IsCounted))
            {
                var change = gains.Where(gain => (gain.Type, gain.Id) == (thing.Type, thing.Id)).Sum(gain => gain.Count)
                    - ((thing.Type, thing.Id) == (price.Type, price.Id) ? price.Count : 0);
                Assert.True(
                    change == Amount(after, thing) - Amount(before, thing),
                    $"Shop {row.mID}: {thing.Type}#{thing.Id} {Amount(before, thing)} -> {Amount(after, thing)}, not {change}");
            }

            before = after;
        }
    }

    [Fact]
    public async Task What_the_player_uses_is_opened_instead_of_bought_and_only_once()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Try(client, holding =>
        {
            holding.Assets.iDiamond = 100;
            holding.Give(Holding.Item(IronChest, 2));
            return true;
        });
        Assert.Equal((60, 2), Buy());

        // Two quick presses come before the first chest is open. There is no third one.
        Assert.Equal([0, 0, 1], new[] { 1, 1, 1 }.Select(Use));
        Assert.Equal([(60, 1), (60, 0), (20, 0)], new[] { Buy(), Buy(), Buy() });

        int Use(int count) => client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_ITEMBAG, csItemBag = new() { iAction = enITEMBAGType.enITEMBAGType_Use, iItemID = IronChest, iItemCount = count },
        }).scItemBag!.iResult;

        (int, int) Buy() => client.Ask(Buying(RowOfIronChest)).scBuyShopItem!.updateAssets is { } assets
            ? (assets.iDiamond, Amount(assets, Holding.Item(IronChest, 1)))
            : default;
    }

    [Fact]
    public async Task A_soul_gem_for_energy_is_dearer_after_each_of_a_day_and_diamonds_pay_what_is_missing()
    {
        const int SoulGem = 583, Row = 699, Base = 10_000, Rise = 20_000;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Change(client, account =>
            (account.Segment.iPlayerLevel, account.Assets.iCostSource, account.Assets.iDiamond) = (75, (2 * Base) + Rise, Plenty));
        Assert.Equal([Base + Rise, 0], new[] { Buy(), Buy() });
        var missing = new CSMessage
        {
            iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING,
            csExchangeThing = new() { iCommand = enExchangeCommand.enExchange_DiamondToMaterial_ImmediatelyCreateItem, iReqID = SoulGem },
        };
        Assert.Equal((0, Base + (2 * Rise)), (client.Ask(missing).scExchangeThing!.iResult, client.Assets().iCostSource));
        Assert.Equal(0, Buy());
        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal((0, Base), (client.Ask(missing).scExchangeThing!.iResult, client.Assets().iCostSource));

        int Buy() => client.Ask(Buying(Row)).scBuyShopItem!.updateAssets!.iCostSource;
    }

    [Fact]
    public async Task The_bazaar_has_other_gifts_each_day_and_sells_each_once()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Change(client, account => account.Assets.iDiamond = Plenty);
        var first = Offers();
        Assert.Equal("1 2 5 5", Kinds(first));
        Assert.All(first, offer => Assert.Equal([0, 1], new[] { offer, offer }.Select(Buy)));
        Assert.Equal("2 5 5", Kinds(Offers()));

        server.Time.Ahead += TimeSpan.FromDays(1);
        var second = Offers();
        Assert.Equal("5 5", Kinds(second));
        Assert.Empty(second.Select(offer => offer.strProductID).Intersect(first.Select(offer => offer.strProductID)));
        Assert.All(first, offer => Assert.Equal(1, Buy(offer)));
        Assert.All(second, offer => Assert.Equal(0, Buy(offer)));

        // One that has been sold comes back on another day.
        var sold = first.Concat(second).Where(offer => offer.iType is not enStoreType.enStoreType_NewPlayerGift)
            .Select(offer => offer.strProductID).ToHashSet();
        StoreItem? again = null;
        for (var day = 0; day < 100 && again is null; day++)
        {
            server.Time.Ahead += TimeSpan.FromDays(1);
            again = Offers().Find(offer => sold.Contains(offer.strProductID));
        }

        Assert.Equal(0, Buy(again!));

        List<StoreItem> Offers() => (client.Ask(GAMECMD.CMD_QUERY_STORELIST).scStoreList ?? client.Receive().scStoreList)!.szStoreList;

        int Buy(StoreItem offer) => client.Ask(Buying(int.Parse(offer.strProductID))).scBuyShopItem!.iResult;

        static string Kinds(IEnumerable<StoreItem> offers) => string.Join(' ', offers.Select(offer => (int)offer.iType).Order());
    }

    [Fact]
    public async Task The_gift_for_new_players_and_short_offers_end()
    {
        await using var server = new TestServer(options: options => options with { Time = new TestTime(new(2026, 6, 1, 8, 0, 0, TimeSpan.Zero)) });
        using var client = server.Connect();
        client.Login();
        client.Assets();
        Assert.Equal([3 * 24 * 3600, 2 * 3600, 0, 0], Offers());
        ((TestTime)server.Options.Time).Ahead += TimeSpan.FromHours(2);
        Assert.Equal([70 * 3600, 0, 0], Offers());
        ((TestTime)server.Options.Time).Ahead += TimeSpan.FromHours(70);
        Assert.DoesNotContain(
            KnownNumbers.WelcomeGift,
            client.Ask(GAMECMD.CMD_QUERY_STORELIST).scStoreList?.szStoreList.ConvertAll(offer => int.Parse(offer.strProductID)) ?? []);
        Assert.Equal(1, client.Ask(Buying(KnownNumbers.WelcomeGift)).scBuyShopItem!.iResult);

        IEnumerable<int> Offers() => client.Ask(GAMECMD.CMD_QUERY_STORELIST).scStoreList!.szStoreList.Select(offer => offer.iRemaindSec).OrderDescending();
    }

    [Fact]
    public async Task Two_looks_a_week_cost_a_fifth_less()
    {
        const int Skins = (int)enShopItemType.enShopItemType_Skin;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        var seen = new HashSet<int>();
        for (var week = 0; week < 3; week++)
        {
            var goods = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_SHOP, csQueryShop = new() { iType = Skins } });
            var reduced = (goods.scQueryShop ?? client.Receive().scQueryShop)!.szGoodList.FindAll(good => good.discount is > 0 and < 1);
            Assert.Equal(2, reduced.Count);
            Assert.All(reduced, good => Assert.InRange(good.iRemaindSec, 1, 7 * 24 * 3600));
            seen.UnionWith(reduced.ConvertAll(good => good.iId));
            server.Time.Ahead += TimeSpan.FromDays(7);
        }

        Assert.Equal(6, seen.Count);
    }

    private static CSMessage Buying(int row) => new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row } };

    /// <summary>Blocks go to the island, and runes have a bag of their own.</summary>
    private static bool IsCounted(Award thing) => (enAwardType)thing.Type
        is enAwardType.enAwardType_Prop or enAwardType.enAwardType_Item or enAwardType.enAwardType_Tank
            or enAwardType.enAwardType_Skin or enAwardType.enAwardType_Shell;

    private static int Amount(AccountAssets assets, Award thing) => (enAwardType)thing.Type switch
    {
        enAwardType.enAwardType_Prop => (enPropId)thing.Id switch
        {
            enPropId.enPropId_Gold => assets.iGold,
            enPropId.enPropId_Diamond => assets.iDiamond,
            enPropId.enPropId_CocoaBeans => assets.iCocoaBeans,
            enPropId.enPropId_Chip => assets.iChip,
            enPropId.enPropId_CostIron => assets.iCostIron,
            enPropId.enPropId_CostSource => assets.iCostSource,
            enPropId.enPropId_Arena => assets.iArenaMoney,
            enPropId.enPropId_Maze => assets.iMazeMoney,
            enPropId.enPropId_Union => assets.iUnionMoney,
            enPropId.enPropId_Exotic => assets.iExoticMoney,
            var other => throw new NotSupportedException($"{other}"),
        },
        enAwardType.enAwardType_Tank => assets.szTankList.Count(hero => hero.iTankID == thing.Id && !hero.bisLock),
        enAwardType.enAwardType_Skin => assets.szTankList.Exists(hero => hero.lstSkinList.Exists(skin => skin.iSkinID == thing.Id)) ? 1 : 0,
        enAwardType.enAwardType_Shell => assets.szTankList.Exists(hero => hero.szShellList.Contains(thing.Id)) ? 1 : 0,
        _ => assets.szItemList.Where(item => item.iItemID == thing.Id).Sum(item => item.iCount),
    };
}

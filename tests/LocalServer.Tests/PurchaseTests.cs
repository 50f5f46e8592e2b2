using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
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
        var goods = tables.Rows<ShopItem>().Values.Where(row => row.mShopCost.Length > 0 && row.mID is not (Holding.HeroPlace or Holding.CreaturePlace))
            // The season's token opens another offer.
            .OrderByDescending(row => row.mID == TokenTrack.SeasonToken).ToList();
        using var newcomer = server.Connect();
        newcomer.Login();
        newcomer.Assets();
        await server.Restart(accounts => accounts.Try(newcomer.Account, holding =>
        {
            var account = holding.Account;
            account.Segment.iPlayerLevel = tables.Rows<ExpItem>().Keys.Max();
            holding.Count(Holding.HeroPlace, 500);
            holding.Assets.szItemList.Clear();
            holding.Give(tables.Rows<TankItem>().Values.Where(hero => hero.mIsHero == 1).Select(hero => new Award((int)enAwardType.enAwardType_Tank, hero.mID, 1)));
            holding.Give(goods.SelectMany(row => Prices.Goods(row, 0)).DistinctBy(price => (price.Type, price.Id)).Select(price => price with { Count = Plenty }));
            if (owned > 0)
            {
                holding.Give(goods.Where(row => row.mItemType == (int)enShopItemType.enShopItemType_Chest || tables.Find<ItemItem>(row.mItemID)?.mItemType == (int)enItemType.enItemType_Chest)
                    .Select(row => row.mItemID).Distinct().Select(item => Holding.Item(item, owned)));
            }
            account.HeroOffers.Clear();
            account.HeroOffers.AddRange(goods.Where(row => Offers.IsForToday(tables, row.mID)).Select(row => new Pimm.Shared.Protocol.ShopItem { iProductID = row.mID }));
            account.BlockOffers.Clear();
            account.SpecialOffers.ForEach(shop => shop.lstShopID.Clear());
            return true;
        }));

        using var client = server.Connect();
        client.Login(newcomer.Account, newcomer.Token);
        var before = client.Assets();
        foreach (var row in goods)
        {
            var reply = client.Ask(Buying(row.mID)).scBuyShopItem!;
            Assert.True(reply.iResult == 0, $"Shop {row.mID} isn't sold: {reply.iResult}");
            var (after, price) = (reply.updateAssets!, Prices.Goods(row, 0).Single());
            var gains = reply.szAwardList.ConvertAll(award => new Award((int)award.iType, award.iId, award.iVal));
            foreach (var thing in gains.Append(price).DistinctBy(thing => (thing.Type, thing.Id)).Where(IsCounted))
            {
                var change = gains.Where(gain => (gain.Type, gain.Id) == (thing.Type, thing.Id)).Sum(gain => gain.Count) - ((thing.Type, thing.Id) == (price.Type, price.Id) ? price.Count : 0);
                Assert.True(change == Amount(after, thing) - Amount(before, thing), $"Shop {row.mID}: {thing.Type}#{thing.Id} {Amount(before, thing)} -> {Amount(after, thing)}, not {change}");
            }
            before = after;
        }
    }

    [Fact]
    public async Task What_the_player_uses_is_opened_instead_of_bought_and_only_once()
    {
        await using var server = new TestServer();
        using var newcomer = server.Connect();
        newcomer.Login();
        newcomer.Assets();
        await server.Restart(accounts => accounts.Try(newcomer.Account, holding =>
        {
            holding.Assets.iDiamond = 100;
            holding.Give(Holding.Item(IronChest, 2));
            return true;
        }));
        using var client = server.Connect();
        client.Login(newcomer.Account, newcomer.Token);
        Assert.Equal((60, 2), Buy());
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_ITEMBAG, csItemBag = new() { iAction = enITEMBAGType.enITEMBAGType_Use, iItemID = IronChest, iItemCount = 1 } });
        Assert.Equal((60, 1), Buy());
        Assert.Equal((20, 1), Buy());

        (int, int) Buy() => client.Ask(Buying(RowOfIronChest)).scBuyShopItem!.updateAssets is { } assets
            ? (assets.iDiamond, Amount(assets, Holding.Item(IronChest, 1)))
            : default;
    }

    private static CSMessage Buying(int row) => new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row } };

    /// <summary>Blocks go to the island, and runes have a bag of their own.</summary>
    private static bool IsCounted(Award thing) => (enAwardType)thing.Type
        is enAwardType.enAwardType_Prop or enAwardType.enAwardType_Item or enAwardType.enAwardType_Tank or enAwardType.enAwardType_Skin or enAwardType.enAwardType_Shell;

    private static int Amount(AccountAssets assets, Award thing) => (enAwardType)thing.Type switch
    {
        enAwardType.enAwardType_Prop => (enPropId)thing.Id switch
        {
            enPropId.enPropId_Gold => assets.iGold,
            enPropId.enPropId_Diamond => assets.iDiamond,
            enPropId.enPropId_CocoaBeans => assets.iCocoaBeans,
            enPropId.enPropId_Chip => assets.iChip,
            enPropId.enPropId_CostIron => assets.iCostIron,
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

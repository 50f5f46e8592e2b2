using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Goods that are for sale today only. A cell of the table Global lists the rows of the shop table that may come up.</summary>
internal static class Offers
{
    private const int Shops = 5;
    private const int GoodsOfShop = 8;
    private const int GiftsToChoose = 10;
    private const int Gifts = 4;
    private const int Blocks = 6;
    private const int Heroes = 4;
    private const int FreeArenaFights = 5;

    /// <summary>An offer of today; null when the row isn't one.</summary>
    public static ShopItem? Find(Account account, int row)
    {
        return account.SpecialOffers.SelectMany(shop => shop.lstShopID).Concat(account.BlockOffers).Concat(account.HeroOffers)
            .FirstOrDefault(offer => offer.iProductID == row);
    }

    /// <summary>Whether a row is for sale only while it is on offer.</summary>
    public static bool IsForToday(GameTables tables, int row)
    {
        return row == KnownNumbers.WelcomeGift || Bazaar.IsForDay(tables, row)
            || Enumerable.Range((int)enGlobal.KEY_SHOP1_ITEM1, Shops * GoodsOfShop)
                .Append((int)enGlobal.KEY_DAY_SHOPELEMENT).Append((int)enGlobal.KEY_DAY_SHOPHERO)
                .Any(key => Rows(tables, key).Contains(row));
    }

    /// <summary>How many fights in the arena a day brings.</summary>
    public static int ArenaFights(GameTables tables) => Cells.Int(tables.Global(enGlobal.KEY_ARENA_FREENUMBERI), FreeArenaFights);

    /// <param name="missed">How many days have passed without the player. Their blocks are still there.</param>
    public static void BeginDay(Holding holding, GameTables tables, int missed)
    {
        var account = holding.Account;
        account.Assets.szShopedItemList.RemoveAll(item => IsCountedByDay(tables, item.iProductID));
        account.Assets.iArenaCount = ArenaFights(tables);
        account.Assets.sEveryDayGift = new();
        account.Assets.sEveryDayGift.lstShopID.AddRange(Draw(tables, enGlobal.KEY_DAY_GIFT1, GiftsToChoose).Shuffle().Take(Gifts));
        account.BlockOffers.Clear();
        account.BlockOffers.AddRange(Rows(tables, (int)enGlobal.KEY_DAY_SHOPELEMENT).Shuffle().Take(Blocks * (1 + missed)).Select(Offer));
        account.HeroOffers.Clear();
        account.HeroOffers.AddRange(Rows(tables, (int)enGlobal.KEY_DAY_SHOPHERO).Shuffle().Take(Heroes).Select(Offer));
        account.SpecialOffers.Clear();
        account.SpecialOffers.AddRange(Enumerable.Range(0, Shops).Select(_ => new stEveryDayGiftShop()));
        for (var shop = 0; shop < Shops; shop++)
        {
            Renew(account, tables, (enShopType)shop);
        }
    }

    /// <summary>Whether purchases of yesterday neither use up a row nor make it dearer.</summary>
    private static bool IsCountedByDay(GameTables tables, int row)
    {
        return row switch
        {
            KnownNumbers.TokenGift => true,
            KnownNumbers.HeroPlace or KnownNumbers.CreaturePlace => false,
            var gift when Bazaar.IsForDay(tables, gift) => true,
            _ => tables.Find<Rows.ShopItem>(row) is { } goods && (goods.mBuyAdd > 0 || (enShopItemType)goods.mItemType
                is enShopItemType.enShopItemType_EveryDayGift or enShopItemType.enShopItemType_Arena or enShopItemType.enShopItemType_Chest_DayTask),
        };
    }

    /// <summary>Fills a special shop with new goods.</summary>
    public static void Renew(Account account, GameTables tables, enShopType shop)
    {
        var goods = account.SpecialOffers[(int)shop].lstShopID;
        goods.Clear();
        goods.AddRange(Draw(tables, enGlobal.KEY_SHOP1_ITEM1 + (int)shop * GoodsOfShop, GoodsOfShop));
    }

    /// <summary>One offer from each of some cells that follow each other.</summary>
    private static IEnumerable<ShopItem> Draw(GameTables tables, enGlobal first, int count)
    {
        return Enumerable.Range((int)first, count).SelectMany(key => Rows(tables, key).Shuffle().Take(1))
            .Select(Offer).DistinctBy(offer => offer.iProductID);
    }

    private static int[] Rows(GameTables tables, int key)
    {
        return Array.FindAll(Cells.Ints(tables.Global((enGlobal)key)), row => tables.Find<Rows.ShopItem>(row) != null);
    }

    private static ShopItem Offer(int row) => new() { iProductID = row };
}

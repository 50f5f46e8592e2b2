using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Two looks of heroes cost less for a week, one pair after the other.</summary>
internal static class Reductions
{
    public const float Factor = 0.8f;

    private const int AWeek = 2, DaysOfWeek = 7;

    public static bool IsReduced(GameTables tables, int row, DateTimeOffset now)
    {
        if (!IsLook(tables.Find<Rows.ShopItem>(row)))
        {
            return false;
        }

        var looks = tables.Rows<Rows.ShopItem>().Values.Where(IsLook).Select(offer => offer.mID).ToArray();
        if (looks.Length <= AWeek)
        {
            return false;
        }

        var place = Array.IndexOf(looks, row);
        var first = Period.Week(now).Begin.DayNumber / DaysOfWeek * AWeek % looks.Length;
        return (place - first + looks.Length) % looks.Length < AWeek;
    }

    private static bool IsLook(Rows.ShopItem? offer) => offer is { mItemType: (int)enShopItemType.enShopItemType_Skin, mbBuy: not 0 };
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Two looks of heroes cost less for a week, one pair after the other.</summary>
internal static class Reductions
{
    public const float Factor = 0.8f;

    private const int AWeek = 2, DaysOfWeek = 7;

    public static bool IsReduced(GameTables tables, int row, DateTimeOffset now)
    {
        var looks = tables.Rows<Rows.ShopItem>().Values
            .Where(offer => offer is { mItemType: (int)enShopItemType.enShopItemType_Skin, mbBuy: not 0 }).Select(offer => offer.mID).ToArray();
        var place = Array.IndexOf(looks, row);
        if (place < 0 || looks.Length <= AWeek)
        {
            return false;
        }
        var first = Period.Week(now).Begin.DayNumber / DaysOfWeek * AWeek % looks.Length;
        return (place - first + looks.Length) % looks.Length < AWeek;
    }
}

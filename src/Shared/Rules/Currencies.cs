using System.Collections.Frozen;
using Pimm.Shared.Protocol;

namespace Pimm.Shared.Rules;

/// <summary>Currencies are shown as items, and tables may name either.</summary>
public static class Currencies
{
    public const int Gold = 1007, Diamonds = 1008, Cocoa = 1009, Energy = 1042, Wood = 1043, Potions = 2001, TravelCoins = 2007;

    private static readonly FrozenDictionary<enPropId, int> Items = new Dictionary<enPropId, int>
    {
        [enPropId.enPropId_Gold] = Gold,
        [enPropId.enPropId_Diamond] = Diamonds,
        [enPropId.enPropId_CocoaBeans] = Cocoa,
        [enPropId.enPropId_HuoYueDu] = 1021,
        [enPropId.enPropId_Exp] = 1028,
        [enPropId.enPropId_Water] = Potions,
        [enPropId.enPropId_Chip] = 1002,
        [enPropId.enPropId_CostIron] = Wood,
        [enPropId.enPropId_CostSource] = Energy,
        [enPropId.enPropId_Activity] = KnownNumbers.ActivityItem,
        [enPropId.enPropId_Arena] = 2004,
        [enPropId.enPropId_Maze] = 2006,
        [enPropId.enPropId_Union] = 2005,
        [enPropId.enPropId_Exotic] = TravelCoins,
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<int, enPropId> OfItems = Items.ToFrozenDictionary(pair => pair.Value, pair => pair.Key);

    public static int? Item(enPropId currency) => Items.TryGetValue(currency, out var item) ? item : null;

    public static enPropId? OfItem(int item) => OfItems.TryGetValue(item, out var currency) ? currency : null;
}

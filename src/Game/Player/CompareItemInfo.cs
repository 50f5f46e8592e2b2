namespace Pimm.Game.Player;

/// <summary>Items of the bag by quality, lowest first.</summary>
public sealed class CompareItemInfo : IComparer<ShopItemInfo>
{
    public int Compare(ShopItemInfo? x, ShopItemInfo? y) => Key(x).CompareTo(Key(y));

    private static (int, int, int) Key(ShopItemInfo? item) => item is null ? default : (1, item.iQuilty, item.mID);
}

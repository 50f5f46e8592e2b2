namespace Pimm.Game.Player;

/// <summary>Heroes in the order of all lists: by level, then by quality, highest first.</summary>
public sealed class CompareHeroItemInfo : IComparer<TankItemInfo>
{
    public int Compare(TankItemInfo? x, TankItemInfo? y) => Key(x).CompareTo(Key(y));

    private static (int, int, int, int) Key(TankItemInfo? hero) => hero is null
        ? default
        : (1, hero.mIsResonate ? -hero.mResonateLevel : -hero.iHealthLv, -hero.iCurQuilty, hero.mTankID);
}

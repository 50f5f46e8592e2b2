using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The tower of harmony: the best heroes lend their level to those who stand in its places.</summary>
public static class HarmonyTower
{
    private static List<TankInfoResonate> Places => Own.Info?.mTankResonateList ?? [];

    /// <summary>How many heroes stand there.</summary>
    public static int Count => Places.Count(static place => place.iTankUUID > 0);

    /// <summary>A place is free, and somebody could come there.</summary>
    public static bool HasRoom =>
        Places.Index().Any(static place => place.Item.iTankUUID == 0 && TankSystem.GetResonateLeftTime(place.Index) <= 0) && FindFree(Rank()).Count > 0;

    /// <summary>All heroes in the order of the server, which refuses to take one of its five best.</summary>
    public static List<TankItemInfo> Rank() => [.. (Own.Heroes?.mTankItemInfoList ?? []).Where(static hero => hero.mIsGet).Order(new CompareHeroItemInfo2())];

    /// <summary>Who could come into a place.</summary>
    public static List<TankItemInfo> FindFree(List<TankItemInfo> ranked)
    {
        var placed = Places.Select(static place => place.iTankUUID).ToHashSet();
        return [.. ranked.Skip(KnownNumbers.LendingHeroes).Where(hero => !placed.Contains(hero.mTankUUID))];
    }

    /// <summary>Whether those who stand there lose levels, too, when a hero starts over.</summary>
    public static bool FallsWith(TankItemInfo hero)
    {
        var lending = Rank().FindAll(static own => !own.mIsResonate);
        return Count > 0
            && LentLevel(lending.Select(own => own.mTankUUID == hero.mTankUUID ? 1 : own.iHealthLv)) < LentLevel(lending.Select(static own => own.iHealthLv));
    }

    private static int LentLevel(IEnumerable<int> levels) => levels.OrderDescending().ElementAtOrDefault(KnownNumbers.LendingHeroes - 1);
}

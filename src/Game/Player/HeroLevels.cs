using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>A part of a price: the item, how much of it the player has, and how much it takes.</summary>
public readonly record struct Cost(int Item, int Owned, int Need)
{
    public bool IsShort => Owned < Need;
}

/// <summary>A hero's way to its next level.</summary>
public static class HeroLevels
{
    private const int Dust = 2002;

    /// <summary>How far the hero gets with its present quality.</summary>
    public static int TopOfQuality(TankItemInfo hero) =>
        TankFactory.GetInstance().GetPropLvUpMaxLevelByQulity(hero.mTankID, hero.iCurQuilty);

    /// <summary>The last level of all.</summary>
    public static bool IsLast(TankItemInfo hero) =>
        hero.iHealthLv >= PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL);

    /// <summary>Gold, potions, dust. The price is that of the hero's kind, whatever its quality has become. Nothing when the table knows none.</summary>
    public static Cost[] CostsOfNext(TankItemInfo hero) => CostsOf(hero, hero.iHealthLv);

    /// <summary>What the hero's levels have cost so far, item by item.</summary>
    public static List<(int Item, int Count)> CostsSoFar(TankItemInfo hero) =>
    [
        .. Enumerable.Range(1, Math.Max(hero.iHealthLv - 1, 0)).SelectMany(level => CostsOf(hero, level))
            .GroupBy(cost => cost.Item, cost => cost.Need)
            .Select(item => (item.Key, item.Sum()))
            .Where(cost => cost.Item2 > 0),
    ];

    /// <summary>
    /// Whether the player can raise the hero right now. Screens ask this: it looks up the price that is paid, while
    /// <see cref="TankItemInfo.IsCanSkillUp"/> and <c>TankFactory.IsHeroCanUpgradeFor…</c> look up another one.
    /// </summary>
    public static bool CanRaise(TankItemInfo hero) =>
        hero is { mIsGet: true, mIsResonate: false } && !IsLast(hero) && hero.iHealthLv < TopOfQuality(hero)
        && CostsOfNext(hero) is { Length: > 0 } costs && !Array.Exists(costs, cost => cost.IsShort);

    private static Cost[] CostsOf(TankItemInfo hero, int level)
    {
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is not { } row
            || TankFactory.GetInstance().GetPropLvUpItemByLevel(level, row.mQuilty) is not { } step)
        {
            return [];
        }

        return
        [
            new Cost(Currencies.Gold, Holdings.Of(Currencies.Gold), Cells.Ints(step.mUpLevelCost).FirstOrDefault()),
            Of(step.mUpNeedPotions, Currencies.Potions),
            Of(step.mUpNeedDust, Dust),
        ];

        static Cost Of(string cost, int usual) =>
            Cells.Ints(cost) is [var item, var count, ..] ? new Cost(item, Holdings.Of(item), count) : new Cost(usual, 0, 0);
    }
}

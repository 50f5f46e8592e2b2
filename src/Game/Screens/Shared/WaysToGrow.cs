using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What the player can afford right now to become stronger. A lost battle shows it, and jumps to heroes end at one that it helps.</summary>
public static class WaysToGrow
{
    private static readonly (enFunctionOpen Function, Predicate<TankItemInfo> Helps)[] OfHeroes =
    [
        (enFunctionOpen.KEY_FUNCTION_HERO_EQUIP, hero => HeroNeeds.GetWearStrongerEquips(hero.mTankUUID).Count > 0),
        (enFunctionOpen.KEY_FUNCTION_HERO_UPGRADE, HeroLevels.CanRaise),
        (enFunctionOpen.KEY_FUNCTION_HERO_TALENT, hero => HeroNeeds.isLightUpTalent(hero.mTankUUID)),
        (enFunctionOpen.KEY_FUNCTION_HERO_SKIN, hero => HeroNeeds.isUpSkinLevel(hero.mTankUUID)),
        (enFunctionOpen.KEY_FUNCTION_PIMM_FRIEND, hero => TankSystem.isStrongerPimm(hero.mTankUUID)),
    ];

    /// <summary>
    /// The ways for the heroes who fight, by their functions. Whoever can afford nothing finds gold on the map, where earlier stages
    /// can be won again.
    /// </summary>
    public static List<enFunctionOpen> Now()
    {
        var system = Own.Heroes;
        var heroes = system?.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal).FindAll(hero => hero.mTankID > 0) ?? [];
        var ways = OfHeroes.Where(way => heroes.Exists(way.Helps)).Select(way => way.Function).ToList();
        return ways.Count > 0 ? ways : [enFunctionOpen.KEY_FUNCTION_PVE];
    }

    /// <summary>Whether the player can do something for a hero there.</summary>
    public static bool Helps(enFunctionOpen function, TankItemInfo hero) => Array.Exists(OfHeroes, way => way.Function == function && way.Helps(hero));
}

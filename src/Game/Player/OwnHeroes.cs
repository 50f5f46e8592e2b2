using System.Globalization;
using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>What the player can do with heroes by their tables.</summary>
public static class OwnHeroes
{
    extension(TankFactory heroes)
    {
        /// <summary>The hero that the player takes into battle.</summary>
        public Entity? GetOnBattleTank() => Own.Heroes?.GetOnBattleTank();

        /// <summary>Whether one of the player's heroes has reached the top level of the game.</summary>
        public bool IsMaxLevel(int iUUID) => Hero(iUUID) is { } hero && IsMaxLevel(hero);

        /// <summary>
        /// As <see cref="TankItemInfo.IsCanSkillUp"/>, only the gold.
        /// Whether the hero can be raised, <see cref="HeroLevels.CanRaise"/> tells.
        /// </summary>
        public bool IsHeroCanUpgradeForGold(int iUUID) =>
            heroes.LevelCost(iUUID) is [not "" and var gold, ..] && GameManager.GetInstance().GetActor()?.GetGold() >= Cells.Int(gold);

        /// <summary>As <see cref="TankItemInfo.IsCanSkillUp"/>, only the chips.</summary>
        public bool IsHeroCanUpgradeForChip(int iUUID) =>
            heroes.LevelCost(iUUID) is [not "", var chips, ..] && Hero(iUUID)?.iHeroChip >= Cells.Int(chips);

        /// <summary>Whether the base has the building that a hero's next level needs.</summary>
        public bool IsHeroCanUpgradeForBuilding(int iUUID)
        {
            if (Hero(iUUID) is not { mIsGet: true } hero || IsMaxLevel(hero)
                || Cells.List(heroes.GetTankItem(hero.mTankID)?.mTankBuilding ?? "") is not [not "", ..] buildings
                || buildings.ElementAtOrDefault(hero.iHealthLv) is not { Length: > 1 } needed
                || BuildingLvUpFactory.GetInstance().BuildingLvUpItem(Cells.Int(needed)) is not { } building
                || PlayerIsland.Now is not { } island)
            {
                return false;
            }

            if (building.mBuildingType == IslandRules.Home)
            {
                return island.Home >= building.mBuildingId;
            }

            // The levels of a building share their first two digits.
            return island.Blocks.Values.Any(tile =>
                tile.m_type >= building.mBuildingId
                && tile.m_type.ToString(CultureInfo.InvariantCulture).StartsWith(needed[..2], StringComparison.Ordinal));
        }

        /// <summary>Gold and chips for a hero's next level; nothing when there is none, or the player lacks the hero.</summary>
        private string[] LevelCost(int iUUID) => Hero(iUUID) is { mIsGet: true } hero && !IsMaxLevel(hero)
            ? Cells.List(heroes.GetPropLvUpItemByLevel(hero.iHealthLv, hero.iCurQuilty)?.mUpLevelCost ?? "")
            : [];
    }

    private static TankItemInfo? Hero(int iUUID) => Own.Heroes?.GetTankItemInfo(iUUID);

    private static bool IsMaxLevel(TankItemInfo hero) =>
        hero.iHealthLv == PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL);
}

using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Player;

/// <summary>What the player still needs for the next level of a building.</summary>
public static class BuildingNeeds
{
    extension(BuildingLvUpFactory levels)
    {
        /// <summary>Whether there is a next level and the player has all that it needs.</summary>
        public bool IsCanUpgrade(int blockID)
        {
            if (levels.BuildingLvUpItem(blockID) is not { mNextBuildingId: > 0 } row)
            {
                return false;
            }

            var missing = levels.GetAddSource(OfMapMode(row.mBuildingLvUpNeed));
            return (GameManager.GetInstance().GetActor() is null || missing is { Iron: <= 0, Source: <= 0 })
                && levels.LevelNeedList(blockID).Count == 0;
        }

        /// <summary>
        /// What the next level asks of the base. For the base itself these are buildings, those that stand included; for all
        /// others it is a level of the base. Empty when nothing is missing.
        /// </summary>
        public List<BuildingLevelNeed> LevelNeedList(int blockID)
        {
            if (levels.BuildingLvUpItem(blockID) is not { } row || PlayerIsland.Now is not { } island)
            {
                return [];
            }

            var needs = Cells.Ints(row.mLevelUpNeed);
            if (row.mBuildingType != IslandRules.Home)
            {
                return needs is [var need, ..] && island.Home < need
                    ? [new BuildingLevelNeed(need, isEnough: false)]
                    : [];
            }

            if (!island.IsLoaded)
            {
                return [];
            }

            var list = new List<BuildingLevelNeed>();
            var left = island.Blocks.ToDictionary(tile => tile.Key, tile => tile.Value.m_num);
            foreach (var need in needs.Where(need => need != 0))
            {
                var count = left.GetValueOrDefault(need);
                left[need] = count - 1;
                list.Add(new BuildingLevelNeed(need, count > 0));
            }

            return list.TrueForAll(need => need.isEnough) ? [] : list;
        }

        /// <summary>Diamonds that finish the next level at once.</summary>
        public int GetUpgradeNeedDiamondById(int blockID) => levels.BuildingLvUpItem(blockID) is { } row
            ? levels.GetNeedDiamondByType(Cells.Int(OfMapMode(row.mBuildingLvUpTime)), eChangeDiamondType.eTYPY_Time)
            : Prices.Unpayable;

        /// <summary>How much iron and source a cost asks for, and how much of it the player lacks. Below 0 some is left over.</summary>
        public (int Iron, int Source, int IronNeeded, int SourceNeeded) GetAddSource(string str)
        {
            var actor = GameManager.GetInstance().GetActor();
            var missing = (Iron: 0, Source: 0, IronNeeded: 0, SourceNeeded: 0);
            foreach (var award in Cells.Awards(str))
            {
                switch ((enPropId)award.Id)
                {
                    case enPropId.enPropId_CostIron:
                        (missing.Iron, missing.IronNeeded) = (award.Count - (actor?.GetIron() ?? 0), award.Count);
                        break;

                    case enPropId.enPropId_CostSource:
                        (missing.Source, missing.SourceNeeded) = (award.Count - (actor?.GetSource() ?? 0), award.Count);
                        break;
                }
            }

            return missing;
        }
    }

    extension(BuildingLvUpFactory)
    {
        /// <summary>
        /// The part of a cost or time cell that counts on the map being edited: first the player's battle map, then the base.
        /// A cell with one part serves both.
        /// </summary>
        public static string OfMapMode(string cell) => Cells.Groups(cell) switch
        {
            [_, var atBase, ..] when TileMap.EditedMap != eMapMode.eMM_DiyChampionship => atBase,
            [var first, ..] => first,
            _ => "",
        };
    }
}

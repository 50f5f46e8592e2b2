using Pimm.Game.Maps;

namespace Pimm.Game.Screens.Guide;

/// <summary>Which block of three the player should drag where, so that they merge.</summary>
internal static class MergeHint
{
    /// <returns>Null unless there are three of a kind and a way to bring them together. All three apart need one more move before they merge.</returns>
    public static ((int X, int Y) From, (int X, int Y) To, bool IsLast)? Find(TileMapEdit map, int blockId)
    {
        if (map.GetBlocksInOpenMap(blockId) is not { Count: 3 } places)
        {
            return null;
        }

        var (alone, largest) = (-1, 0);
        var targets = new List<(int X, int Y)>();
        for (var i = 0; i < places.Count; i++)
        {
            var group = new OrderedDictionary<SceneObject, OrientedBlock>();
            if (map.GetBlock(places[i].X, places[i].Y) is { } block)
            {
                map.GetNeighbours(block, group);
            }

            largest = Math.Max(largest, group.Count);
            if (alone < 0 && group.Count == 1)
            {
                alone = i;
            }
            else
            {
                targets.AddRange(map.FindEmptyBlocksAround(places[i].X, places[i].Y).Except(targets));
            }
        }

        if (largest > 1 && (alone < 0 || targets.Count == 0))
        {
            // They lie together and haven't merged, or other things lie all around two of them: one onto another will do.
            alone = Math.Max(alone, 0);
            targets = [.. places.Where((_, i) => i != alone)];
        }

        if (alone < 0 || targets.Count == 0)
        {
            return null;
        }

        var from = places[alone];
        var to = targets.MinBy(target => ((target.X - from.X) * (target.X - from.X)) + ((target.Y - from.Y) * (target.Y - from.Y)));
        return (from, to, largest > 1);
    }
}

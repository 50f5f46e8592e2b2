using Pimm.Game.Maps;

namespace Pimm.Game.Screens;

/// <summary>Which block of three the player should drag where, so that they merge.</summary>
internal static class MergeHint
{
    /// <returns>Null unless there are three of a kind and a way to bring them together.</returns>
    public static ((int X, int Y) From, (int X, int Y) To)? Find(TileMapEdit map, int blockId)
    {
        if (map.GetBlocksInOpenMap(blockId) is not { Count: 3 } places)
        {
            return null;
        }

        var (alone, areTogether) = (-1, false);
        var targets = new List<(int X, int Y)>();
        for (var i = 0; i < places.Count; i++)
        {
            var group = new OrderedDictionary<SceneObject, OrientedBlock>();
            if (map.GetBlock(places[i].X, places[i].Y) is { } block)
            {
                map.GetNeighbours(block, group);
            }

            areTogether |= group.Count == 3;
            if (alone < 0 && group.Count == 1)
            {
                alone = i;
            }
            else
            {
                targets.AddRange(map.FindEmptyBlocksAround(places[i].X, places[i].Y).Except(targets));
            }
        }

        if (alone < 0 && areTogether)
        {
            // They lie together and haven't merged: one onto another will do.
            (alone, targets) = (0, places[1..]);
        }

        if (alone < 0 || targets.Count == 0 || !map.GetBlock(places[alone].X, places[alone].Y).Exists())
        {
            return null;
        }

        var from = places[alone];
        return (from, targets.MinBy(target => ((target.X - from.X) * (target.X - from.X)) + ((target.Y - from.Y) * (target.Y - from.Y))));
    }
}

using System.Numerics;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Tables;

namespace Pimm.Gallery.Entries;

/// <summary>Each block of the home island as players see it there: small things on the left, buildings on the right.</summary>
internal sealed class BlocksEntry : GalleryEntry
{
    private const int MostBuildings = 5;

    /// <summary>As the camera of the island is turned.</summary>
    private static readonly Quaternion View = Angles3.ToRotation(new Vector3(0, 22.6f, 0));

    public override void Fill(SceneObject shown)
    {
        var families = GameRes.GetData<ElementItem>().Values.Where(row => row.mPimmEnergy == 0)
            .OrderBy(row => row.mTypeId).ThenBy(row => row.mBlockLv).ThenBy(row => row.mBlockID)
            .Select(row => TileMap.m_BlockSet[row.mBlockID] is { } block ? (Family: row.mTypeId, Block: block) : default).Where(entry => entry.Block.Exists())
            .GroupBy(entry => entry.Family, entry => entry.Block).ToLookup(family => family.Any(block => block.m_blockSizeX > 1));
        Line(families[false], new Vector3(-18.6f, 0, 11.6f), new Vector2(1.4f, 2), shown);
        Line(families[true].SelectMany(family => family.Chunk(MostBuildings)), new Vector3(1, 0, 11.2f), new Vector2(3.6f, 3.1f), shown);
    }

    private static void Line(IEnumerable<IEnumerable<OrientedBlock>> rows, Vector3 corner, Vector2 step, SceneObject parent)
    {
        foreach (var (y, row) in rows.Index())
        {
            foreach (var (x, block) in row.Index())
            {
                var middle = new Vector3(block.m_blockSizeX - 1, 0, block.m_blockSizeY - 1) / 2;
                block.Object.Clone(parent).LocalPosition = Vector3.Transform(corner + new Vector3(x * step.X, 0, -y * step.Y), View) + middle;
            }
        }
    }
}

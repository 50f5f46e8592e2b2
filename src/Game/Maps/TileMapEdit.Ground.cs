namespace Pimm.Game.Maps;

/// <summary>What the ground allows.</summary>
public partial class TileMapEdit
{
    /// <summary>How many places are enough for health that looks for one.</summary>
    private const int MostTreatTargets = 4;

    /// <summary>Takes over what the ground has been given so far.</summary>
    public void initBlockHealthData(int[][] healthInfo)
    {
        var rows = Fit(healthInfo);
        for (var y = 0; y < rows.Length; y++)
        {
            rows[y].CopyTo(Ground.m_CurHealthInfo[y], 0);
        }
    }

    /// <inheritdoc cref="TileGround.CheckHealth"/>
    public bool CheckHealth(int x, int y) => Ground.CheckHealth(x, y);

    /// <summary>Has the area of a tile been opened?</summary>
    public bool IsBlockUnlocked(int tx, int ty) =>
        Contains(tx, ty) && Ground.m_UnlockInfo[ty][tx] is var cloud && (cloud == 0 || m_TileMapEditorMgr.GetBlockUnlockLV() >= cloud - IslandRules.FirstCloud);

    /// <summary>Can blocks on this tile be used?</summary>
    public bool IsUsable(int tx, int ty) => CheckHealth(tx, ty) && IsBlockUnlocked(tx, ty);

    public bool IsBlockInUnusableTile(SceneObject? block) => block.IfExists()?.Get<OrientedBlock>() is { } component && IsUnusable(ZoneOf(component));

    /// <summary>Is all the ground below a block well? Until then it is grey, stays where it is and does nothing.</summary>
    public bool IsBlockMoveable(SceneObject? block) => block.IfExists()?.Get<OrientedBlock>() is { } component && IsHealthy(ZoneOf(component));

    /// <summary>Finds the nearest open tiles that need health, at most four. False when none does.</summary>
    public bool FindNeedTreatBlock(int tx, int ty, List<(int X, int Y)> list)
    {
        list.Clear();
        foreach (var (x, y) in Rings.Around(tx, ty, Math.Max(m_mapWith, m_mapHeight)))
        {
            if (Ground.GetNeedHealthPoint(x, y) > 0 && IsBlockUnlocked(x, y))
            {
                list.Add((x, y));
                if (list.Count == MostTreatTargets)
                {
                    break;
                }
            }
        }

        return list.Count > 0;
    }

    /// <summary>The tiles that a block covers where it is now.</summary>
    public UneditableZone ZoneOf(OrientedBlock block)
    {
        getTileByPos(block.Object.LocalPosition, out var tx, out var ty);
        return UneditableZone.Of(tx, ty, block.m_blockSizeX, block.m_blockSizeY);
    }

    /// <summary>The tiles that belong to a block, wherever it is now.</summary>
    private UneditableZone HomeOf(OrientedBlock block) =>
        TileMap.TryGetTile(block.Object, out var x, out var y) ? UneditableZone.Of(x, y, block.m_blockSizeX, block.m_blockSizeY) : ZoneOf(block);

    private bool IsUnusable(UneditableZone zone) => !All(zone, static (map, x, y) => !map.Ground.IsUnusabeTile(x, y));

    private bool IsHealthy(UneditableZone zone) => All(zone, static (map, x, y) => map.Ground.CheckHealth(x, y));

    /// <summary>Can blocks be put on all of these tiles?</summary>
    private bool IsOpen(UneditableZone zone) => All(zone, static (map, x, y) => map.IsUsable(x, y));

    private bool All(UneditableZone zone, Func<TileMapEdit, int, int, bool> holds)
    {
        for (var y = zone.m_tyMin; y <= zone.m_tyMax; y++)
        {
            for (var x = zone.m_txMin; x <= zone.m_txMax; x++)
            {
                if (!holds(this, x, y))
                {
                    return false;
                }
            }
        }

        return true;
    }
}

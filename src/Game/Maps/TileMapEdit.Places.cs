namespace Pimm.Game.Maps;

/// <summary>Which tiles are free, and in which order they are tried.</summary>
public partial class TileMapEdit
{
    /// <summary>Ways from a tile to its neighbours, in the order in which they are tried.</summary>
    private static readonly eBlockMoveDir[] s_FindSequence =
        [eBlockMoveDir.eBMD_Right, eBlockMoveDir.eBMD_Up, eBlockMoveDir.eBMD_Left, eBlockMoveDir.eBMD_Down];

    /// <summary>Which tiles can't be had, row by row. Filled anew for each search.</summary>
    private bool[] _taken = [];

    /// <summary>Is one of these tiles beyond the ground, not well, or below clouds?</summary>
    public bool CheckIntersectUneditableZones(int tx, int ty, int sizeX, int sizeY) => !IsOpen(UneditableZone.Of(tx, ty, sizeX, sizeY));

    /// <summary>Could a block of this size stand here with nobody making room? One may be left out of account.</summary>
    public bool checkTilePosEmpty(int tx, int ty, int sizeX, int sizeY, SceneObject? go = null)
    {
        NoteTaken(go, [], keepsHome: true);
        return IsFree(tx, ty, sizeX, sizeY);
    }

    /// <summary>
    /// The nearest free place for a block: ring by ring around the tile, each from its first row on. Zones are places that have
    /// already been promised to others.
    /// </summary>
    public bool FindEmptyBlockPredistribution(
        ref int tx,
        ref int ty,
        int sizeX,
        int sizeY,
        SceneObject? go = null,
        IReadOnlyList<UneditableZone>? uneditables = null) => FindPlace(ref tx, ref ty, sizeX, sizeY, go, uneditables ?? [], keepsHome: true);

    /// <summary>A free place that touches a block of this size at the tile, on whose own tiles nothing may go.</summary>
    public bool FindEmptyBlockPredistribution3X3(ref int tx, ref int ty, int sizeX, int sizeY, SceneObject? go = null)
    {
        NoteTaken(go, [UneditableZone.Of(tx, ty, sizeX, sizeY)], keepsHome: true);
        for (var y = ty - 1; y <= ty + sizeY; y++)
        {
            for (var x = tx - 1; x <= tx + sizeX; x++)
            {
                if (IsFree(x, y, sizeX, sizeY))
                {
                    (tx, ty) = (x, y);
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>Is a single tile free anywhere?</summary>
    public bool HasEmptyBlockPredistribution() => CountFreeTiles() > 0;

    public int CountFreeTiles()
    {
        NoteTaken(null, [], keepsHome: true);
        return _taken.AsSpan().Count(false);
    }

    /// <summary>Does a block find room near a place?</summary>
    public bool HasSpaceToCreateBlock(int blockId, Vector3 localPos)
    {
        getTileByPos(localPos, out var tx, out var ty);
        TileMap.getBlockSize(blockId, out var sizeX, out var sizeY);
        return FindEmptyBlockPredistribution(ref tx, ref ty, sizeX, sizeY);
    }

    /// <summary>A free tile beside a block: best on the side that faces away from others of its kind, so that they form a line.</summary>
    public bool FindEmptyBlockAround(ref int tx, ref int ty, int blockID)
    {
        NoteTaken(null, [], keepsHome: true);
        foreach (var way in CheckExistAround(tx, ty, blockID).Union(s_FindSequence))
        {
            var (x, y) = Step(tx, ty, way);
            if (IsFree(x, y, 1, 1))
            {
                (tx, ty) = (x, y);
                return true;
            }
        }

        // From here on the tile itself is as good as any.
        for (var i = 1; i < Math.Max(m_mapWith, m_mapHeight); i++)
        {
            for (var y = ty - i; y <= ty + i; y++)
            {
                for (var x = tx - i; x <= tx + i; x++)
                {
                    if (IsFree(x, y, 1, 1))
                    {
                        (tx, ty) = (x, y);
                        return true;
                    }
                }
            }
        }

        return false;
    }

    /// <summary>The free tiles beside a tile.</summary>
    public List<(int X, int Y)> FindEmptyBlocksAround(int tx, int ty)
    {
        NoteTaken(null, [], keepsHome: true);
        return [.. s_FindSequence.Select(way => Step(tx, ty, way)).Where(tile => IsFree(tile.X, tile.Y, 1, 1))];
    }

    public bool IsMapEmpty() => Object.GetBelow<OrientedBlock>() is null;

    /// <summary>The tile next to one.</summary>
    public static (int X, int Y) Step(int x, int y, eBlockMoveDir way) => way switch
    {
        eBlockMoveDir.eBMD_Left => (x - 1, y),
        eBlockMoveDir.eBMD_Right => (x + 1, y),
        eBlockMoveDir.eBMD_Up => (x, y - 1),
        eBlockMoveDir.eBMD_Down => (x, y + 1),
        _ => (x, y),
    };

    /// <summary>The ways that lead away from neighbours of a kind.</summary>
    private IEnumerable<eBlockMoveDir> CheckExistAround(int tx, int ty, int blockID)
    {
        (eBlockMoveDir Side, eBlockMoveDir Away)[] sides =
        [
            (eBlockMoveDir.eBMD_Left, eBlockMoveDir.eBMD_Right),
            (eBlockMoveDir.eBMD_Down, eBlockMoveDir.eBMD_Up),
            (eBlockMoveDir.eBMD_Right, eBlockMoveDir.eBMD_Left),
            (eBlockMoveDir.eBMD_Up, eBlockMoveDir.eBMD_Down),
        ];
        return sides.Where(way => Step(tx, ty, way.Side) is var (x, y) && GetBlockId(GetBlock(x, y)) == blockID).Select(way => way.Away);
    }

    /// <param name="keepsHome">Where the block in the player's hand was taken from stays free for it.</param>
    private bool FindPlace(ref int tx, ref int ty, int sizeX, int sizeY, SceneObject? go, IReadOnlyList<UneditableZone> zones, bool keepsHome)
    {
        (tx, ty) = (Math.Clamp(tx, 0, m_mapWith - 1), Math.Clamp(ty, 0, m_mapHeight - 1));
        NoteTaken(go, zones, keepsHome);
        foreach (var (x, y) in Rings.Around(tx, ty, Math.Max(m_mapWith, m_mapHeight)))
        {
            if (IsFree(x, y, sizeX, sizeY))
            {
                (tx, ty) = (x, y);
                return true;
            }
        }

        return false;
    }

    private bool IsFree(int tx, int ty, int sizeX, int sizeY)
    {
        if (!Contains(tx, ty) || !Contains(tx + sizeX - 1, ty + sizeY - 1))
        {
            return false;
        }

        for (var y = ty; y < ty + sizeY; y++)
        {
            if (_taken.AsSpan(y * m_mapWith + tx, sizeX).Contains(true))
            {
                return false;
            }
        }

        return true;
    }

    private void NoteTaken(SceneObject? go, IReadOnlyList<UneditableZone> zones, bool keepsHome)
    {
        Array.Resize(ref _taken, m_mapWith * m_mapHeight);
        for (var i = 0; i < _taken.Length; i++)
        {
            _taken[i] = !IsUsable(i % m_mapWith, i / m_mapWith);
        }

        foreach (var (item, block) in m_TileMapEditorMgr.AllBlocks)
        {
            // Those in flight hold the tiles on which they will land.
            if (item != go && item.Exists() && !m_TileMapEditorMgr.m_Uneditables.Has(item))
            {
                Take(ZoneOf(block));
            }

            if (keepsHome && item != go && item == m_TileMapEditorMgr.CurBlock && item.Exists())
            {
                Take(HomeOf(block));
            }
        }

        foreach (var zone in m_TileMapEditorMgr.m_Uneditables.ZonesBut(go).Concat(_unknown).Concat(zones))
        {
            Take(zone);
        }
    }

    private void Take(UneditableZone zone)
    {
        for (var y = Math.Max(zone.m_tyMin, 0); y <= Math.Min(zone.m_tyMax, m_mapHeight - 1); y++)
        {
            for (var x = Math.Max(zone.m_txMin, 0); x <= Math.Min(zone.m_txMax, m_mapWith - 1); x++)
            {
                _taken[y * m_mapWith + x] = true;
            }
        }
    }
}

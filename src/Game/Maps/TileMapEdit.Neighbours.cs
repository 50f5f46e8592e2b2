using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>Which blocks would merge, and how they show it.</summary>
public partial class TileMapEdit
{
    /// <summary>How many have to lie together.</summary>
    private const int SmallestMerge = 3;

    /// <summary>Those that would merge with the block in the player's hand. A map may be full of them, so only changes are shown.</summary>
    private OrderedDictionary<SceneObject, OrientedBlock> m_CurNeighbours = [];

    private OrderedDictionary<SceneObject, OrientedBlock> _lastNeighbours = [];

    public static bool IsBlockCanBecombine(SceneObject? go) => ElementFactory.GetInstance().IsCanCombine(GetBlockId(go));

    /// <summary>
    /// Adds a block and all like it that lie together with it, each after the one that led to it. The first decides what
    /// becomes of them, and where.
    /// </summary>
    public void GetNeighbours(SceneObject go, OrderedDictionary<SceneObject, OrientedBlock> group)
    {
        if (!go.Exists() || go.Get<OrientedBlock>() is not { IsMerging: false } block || !IsBlockCanBecombine(go))
        {
            return;
        }

        group[go] = block;
        var zone = ZoneOf(block);
        for (var y = zone.m_tyMin - block.m_blockSizeY; y <= zone.m_tyMin + block.m_blockSizeY; y++)
        {
            for (var x = zone.m_txMin - block.m_blockSizeX; x <= zone.m_txMin + block.m_blockSizeX; x++)
            {
                // The cell of a block in the player's hand is empty.
                if (IsUsable(x, y) && m_mapInfo[y][x] != 0 && GetBlock(x, y) is { } other && !group.ContainsKey(other)
                    && other.Get<OrientedBlock>() is { IsMerging: false } like && IsLike(block, like)
                    && !m_TileMapEditorMgr.m_Uneditables.Has(other) && zone.Adjacent(ZoneOf(like)))
                {
                    GetNeighbours(other, group);
                }
            }
        }
    }

    /// <summary>Lets those nod that would merge with the block in the player's hand.</summary>
    public void CheckCombine(SceneObject go)
    {
        (m_CurNeighbours, _lastNeighbours) = (_lastNeighbours, m_CurNeighbours);
        m_CurNeighbours.Clear();
        getTileByPos(go.LocalPosition, out var tx, out var ty);
        if (checkTilePosValid(tx, ty, go) && (!m_TileMapEditorMgr.MustOverlapCombine || CheckOverlapSameBlock()))
        {
            GetNeighbours(go, m_CurNeighbours);
        }

        if (m_CurNeighbours.Count < SmallestMerge)
        {
            m_CurNeighbours.Clear();
        }

        var middle = Object.ToWorld(getTilePos(tx, ty));
        foreach (var (item, block) in m_CurNeighbours)
        {
            if (item == go)
            {
                block.SetEditPlaneActive(true);
            }
            else
            {
                block.SetPositionValid(true);
                block.StartTweeanAnimation(middle);
            }
        }

        foreach (var (item, block) in _lastNeighbours)
        {
            if (!m_CurNeighbours.ContainsKey(item))
            {
                Calm(block, go);
            }
        }
    }

    public void StopNeighboursCombineAnimation(SceneObject? go)
    {
        foreach (var block in m_CurNeighbours.Values)
        {
            Calm(block, go);
        }

        m_CurNeighbours.Clear();
    }

    private static void Calm(OrientedBlock block, SceneObject? go)
    {
        if (block.Exists() && block.Object != go)
        {
            block.SetEditPlaneActive(false);
            block.StopTweeanAnimation();
        }
    }

    /// <summary>Does the block in the player's hand lie over one like it?</summary>
    public bool CheckOverlapSameBlock() =>
        m_TileMapEditorMgr.CurBlock.IfExists()?.Get<OrientedBlock>() is { } block
        && m_PassiveMovedBlock.Values.Any(pushed => IsLike(block, pushed.m_PassiveMovedBlock));

    private static bool IsLike(OrientedBlock block, OrientedBlock other) =>
        block.m_blockID == other.m_blockID || (block.mIsotopeId > 0 && block.mIsotopeId == other.mIsotopeId);
}

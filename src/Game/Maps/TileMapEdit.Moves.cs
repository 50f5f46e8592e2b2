using Pimm.Core.Events;

namespace Pimm.Game.Maps;

/// <summary>
/// Moving blocks, and who makes room for them. A block that moves gets the name and the cell of its new tile at once; only
/// its picture is still on the way.
/// </summary>
public partial class TileMapEdit
{
    /// <summary>How long a block takes to make room, and to sink back.</summary>
    private const float LiftTime = 0.12f;

    private static readonly Vector3 s_PassiveMovedBlockOffset = new(0, 0.3f, 0);

    private static readonly Keys<float> Landing = new(new(0, 0, Easing.Linear), new(0.8f, 0.9f, Easing.Linear), new(1, 1, Easing.Linear));

    /// <summary>The blocks below the one in the player's hand. They get out of its way if it is put down there.</summary>
    private OrderedDictionary<SceneObject, PassiveMovedBlock> m_PassiveMovedBlock = [];

    /// <summary>Could a block be put down here? Blocks that can be moved make room, others don't.</summary>
    public bool checkTilePosValid(int tx, int ty, SceneObject? block)
    {
        var zone = block.IfExists()?.Get<OrientedBlock>() is { } component
            ? UneditableZone.Of(tx, ty, component.m_blockSizeX, component.m_blockSizeY)
            : UneditableZone.Of(tx, ty, 1, 1);
        if (!IsOpen(zone) || _unknown.Exists(zone.Intersect))
        {
            return false;
        }

        foreach (var (item, other) in m_TileMapEditorMgr.AllBlocks)
        {
            if (item != block && item.Exists() && ZoneOf(other) is var place && place.Intersect(zone) && !IsHealthy(place))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Does the block keep off the tiles on which others are about to land?</summary>
    public bool CheckMovingBlock(int tx, int ty, SceneObject curBlock)
    {
        TileMap.getBlockSize(GetBlockId(curBlock), out var sizeX, out var sizeY);
        return !m_TileMapEditorMgr.m_Uneditables.Intersect(UneditableZone.Of(tx, ty, sizeX, sizeY), but: curBlock);
    }

    /// <summary>Lets a block, or anything else on the map, fly to a tile. A block has the tile to itself from now on.</summary>
    public void MoveToTarget(SceneObject? block, int tx, int ty, float dt, Vector3 offset = default)
    {
        MoveToTarget(block, getTilePos(tx, ty), dt, offset);
        if (GetBlockId(block) is > 0 and var id)
        {
            TileMap.getBlockSize(id, out var sizeX, out var sizeY);
            m_TileMapEditorMgr.m_Uneditables.Add(block!, UneditableZone.Of(tx, ty, sizeX, sizeY), dt);
        }
    }

    /// <summary>Lets something fly to a place without a claim to any tile.</summary>
    public void MoveToTarget(SceneObject? block, Vector3 to, float dt, Vector3 offset = default)
    {
        if (block.Exists())
        {
            var flight = block.Ensure<TweenPosition>();
            (flight.From, flight.To) = (block.LocalPosition, to + offset);
            (flight.Duration, flight.Easing, flight.Curve, flight.GameTime) = (dt, Easing.Out, Landing, true);
            flight.Restart();
        }
    }

    /// <summary>Takes a block into the player's hand. Its cell is empty until it is put down, here or where it was.</summary>
    public void PickUp(SceneObject block)
    {
        block.Get<TweenPosition>()?.Enabled = false;
        m_TileMapEditorMgr.m_Uneditables.Remove(block);
        ClearCell(block);
    }

    /// <summary>
    /// Puts down the block in the player's hand: it merges, or stands there and the others make room. Where it can't stay it
    /// flies back, and everything is as it was.
    /// </summary>
    /// <param name="mustMerge">It may only merge.</param>
    public bool DragEndCheck(SceneObject block, int tx, int ty, bool mustMerge)
    {
        TileMap.getBlockSize(GetBlockId(block), out var sizeX, out var sizeY);
        LandOn(UneditableZone.Of(tx, ty, sizeX, sizeY), block);

        // Others may have landed below the hand since it moved last.
        if (CheckPassiveMovedBlock(tx, ty, sizeX, sizeY, block) && checkTilePosValid(tx, ty, block)
            && CheckMovingBlock(tx, ty, block) && checkPassiveMovedBlock(block)
            && TryMainCombine(block, tx, ty) is var merges && (merges || !mustMerge))
        {
            ClearCell(block);
            onDragEdealPassiveMovedBlock();
            if (!merges)
            {
                MoveTo(block, tx, ty);
            }

            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_MAP_EDIT_BLOCK_PUT_SUCCESS,
                new EventArgs_MapEditEnd(GetBlockId(block), block));
            SaveMap();
            return true;
        }

        ReturnToBlockPosByName(block);
        return false;
    }

    /// <summary>Sends a block to a free tile, where it may merge.</summary>
    public bool TryMoveSelectedBlockTo(SceneObject? block, int tx, int ty)
    {
        if (block.IfExists()?.Get<OrientedBlock>() is not { IsMerging: false } component
            || !checkTilePosEmpty(tx, ty, component.m_blockSizeX, component.m_blockSizeY))
        {
            return false;
        }

        ClearCell(component.Object);
        MoveTo(component.Object, tx, ty);
        SaveMap();
        After(s_BlockMoveDt, () => TryMainCombineThere(component.Object, tx, ty));
        return true;
    }

    /// <summary>Sends the block in the player's hand back to its tile, and lets those below it sink.</summary>
    public void ReturnToBlockPosByName(SceneObject? block)
    {
        if (block.Exists() && TileMap.TryGetTile(block, out var x, out var y))
        {
            MoveToTarget(block, x, y, s_BlockMoveDt);
            SaveBlockAt(x, y, GetBlockId(block));
        }

        LetSink();
    }

    /// <summary>Puts a block onto its tile at once. False when it has none.</summary>
    public bool SetBlockPosByName(SceneObject? block)
    {
        if (!block.Exists() || !TileMap.TryGetTile(block, out var x, out var y))
        {
            return false;
        }

        PickUp(block);
        block.LocalPosition = getTilePos(x, y);
        SaveBlockAt(x, y, GetBlockId(block));
        return true;
    }

    /// <summary>Lifts the blocks below the one in the player's hand. False when one of them can't be moved.</summary>
    public bool CheckPassiveMovedBlock(int tx, int ty, int sizeX, int sizeY, SceneObject? go)
    {
        var zone = UneditableZone.Of(tx, ty, sizeX, sizeY);
        var below = new OrderedDictionary<SceneObject, PassiveMovedBlock>();
        var canMove = true;
        foreach (var (item, block) in m_TileMapEditorMgr.AllBlocks)
        {
            if (item != go && item.Exists() && ZoneOf(block) is var place && place.Intersect(zone) && !m_TileMapEditorMgr.m_Uneditables.Has(item))
            {
                below.Add(item, new PassiveMovedBlock(block, place));
                canMove &= IsHealthy(place);
            }
        }

        foreach (var item in m_PassiveMovedBlock.Keys)
        {
            if (!canMove || !below.ContainsKey(item))
            {
                Sink(item);
            }
        }

        if (!canMove)
        {
            m_PassiveMovedBlock.Clear();
            return false;
        }

        foreach (var item in below.Keys)
        {
            MoveToTarget(item, getBlockCenterPos(item.LocalPosition), LiftTime, s_PassiveMovedBlockOffset);
        }

        m_PassiveMovedBlock = below;
        return true;
    }

    /// <summary>Finds a new place for each block that has to make room. False when one finds none: then all stay.</summary>
    public bool checkPassiveMovedBlock(SceneObject curBlock)
    {
        var promised = new List<UneditableZone>();
        foreach (var (item, pushed) in m_PassiveMovedBlock)
        {
            var (x, y, block) = (pushed.m_tx, pushed.m_ty, pushed.m_PassiveMovedBlock);
            if (!FindPlace(ref x, ref y, block.m_blockSizeX, block.m_blockSizeY, item, promised, keepsHome: false))
            {
                StopNeighboursCombineAnimation(curBlock);
                LetSink();
                return false;
            }

            (pushed.m_targetX, pushed.m_targetY) = (x, y);
            promised.Add(UneditableZone.Of(x, y, block.m_blockSizeX, block.m_blockSizeY));
        }

        return true;
    }

    /// <summary>Lets the blocks below the one that was put down fly to their new places, where they may merge.</summary>
    public void onDragEdealPassiveMovedBlock()
    {
        foreach (var (item, pushed) in m_PassiveMovedBlock)
        {
            ClearCell(item);
            MoveTo(item, pushed.m_targetX, pushed.m_targetY);
            if (!m_TileMapEditorMgr.MustOverlapCombine)
            {
                DelayTryCombine(s_BlockMoveDt, item);
            }
        }

        m_PassiveMovedBlock.Clear();
    }

    /// <summary>Can all blocks move by one tile?</summary>
    public bool CheckMoveValid(eBlockMoveDir dir)
    {
        if (dir > eBlockMoveDir.eBMD_Down || !IsSettled)
        {
            return false;
        }

        foreach (var (item, block) in m_TileMapEditorMgr.AllBlocks)
        {
            if (item.Exists() && TileMap.TryGetTile(item, out var x, out var y) && Step(x, y, dir) is var (toX, toY)
                && UneditableZone.Of(toX, toY, block.m_blockSizeX, block.m_blockSizeY) is var zone
                && (!IsOpen(zone) || _unknown.Exists(zone.Intersect)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Moves all blocks by one tile. False when one would leave the ground.</summary>
    public bool MoveAllBlocks(eBlockMoveDir dir)
    {
        if (!CheckMoveValid(dir))
        {
            return false;
        }

        var blocks = m_TileMapEditorMgr.AllBlocks.Keys.Where(static block => block.Exists()).ToArray();
        var asleep = Array.FindAll(blocks, block => !IsBlockMoveable(block));
        var tiles = Array.ConvertAll(blocks, block => TileMap.TryGetTile(block, out var x, out var y) ? Step(x, y, dir) : (-1, -1));
        Array.ForEach(blocks, PickUp);
        for (var i = 0; i < blocks.Length; i++)
        {
            var (x, y) = tiles[i];
            (blocks[i].Name, blocks[i].Active) = (TileMap.NameOf(x, y), true);
            SaveBlockAt(x, y, GetBlockId(blocks[i]));
            MoveToTarget(blocks[i], x, y, s_BlockMoveDt);
        }

        // Nobody stands on ill ground or below clouds any more.
        Array.ForEach(asleep, WakeUp);
        SaveMap();
        return true;
    }

    /// <summary>Who is about to land on these tiles does so at once, and can make room.</summary>
    private void LandOn(UneditableZone zone, SceneObject hand)
    {
        foreach (var (item, block) in m_TileMapEditorMgr.AllBlocks)
        {
            if (item != hand && item.Exists() && !block.IsMerging && m_TileMapEditorMgr.m_Uneditables.Has(item) && HomeOf(block).Intersect(zone))
            {
                SetBlockPosByName(item);
            }
        }
    }

    private void ClearCell(SceneObject block)
    {
        if (TileMap.TryGetTile(block, out var x, out var y))
        {
            SaveBlockAt(x, y, 0);
        }
    }

    /// <summary>Gives a block a new tile, and lets it fly there.</summary>
    private void MoveTo(SceneObject block, int tx, int ty)
    {
        MoveToTarget(block, tx, ty, s_BlockMoveDt);
        block.Name = TileMap.NameOf(tx, ty);
        SaveBlockAt(tx, ty, GetBlockId(block));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_MOVED, new EventArgs_BlockMoved(block, tx, ty));
    }

    /// <summary>A block has gone.</summary>
    public void Forget(SceneObject block)
    {
        m_PassiveMovedBlock.Remove(block);
        m_CurNeighbours.Remove(block);
        _lastNeighbours.Remove(block);
    }

    private void LetSink()
    {
        foreach (var item in m_PassiveMovedBlock.Keys)
        {
            Sink(item);
        }

        m_PassiveMovedBlock.Clear();
    }

    private void Sink(SceneObject block)
    {
        if (block.Exists())
        {
            MoveToTarget(block, getBlockCenterPos(block.LocalPosition), LiftTime);
        }
    }
}

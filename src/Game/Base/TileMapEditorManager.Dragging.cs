using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Game.Audio;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>
/// A block in the player's hand. It is off the map until it is put down, so nothing is saved meanwhile; whatever interrupts
/// the player, it goes back first.
/// </summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>What is under the finger lifts off the ground.</summary>
    private const float Lift = 0.55f;

    /// <summary>How much of its way into the hand a block still has before it after each frame.</summary>
    private const float Lag = 0.6f;

    /// <summary>Nobody hears more rubs a second than this leaves room for.</summary>
    private const double SecondsOfRub = 0.1;

    /// <summary>The tile that the block in the player's hand is over.</summary>
    private (int X, int Y) _over;

    private double _rubbedAt;

    /// <summary>How far the picture of the block is still from the hand: it rises and slides there.</summary>
    private Vector3 _behind;

    [NotAValue]
    public bool m_bDragBlock { get; private set; }

    /// <summary>A block may only be put down where it merges. Lessons ask for it.</summary>
    [NotAValue]
    public bool MustMergeOnDragEnd { get; set; }

    public bool IsBlockInDragState(SceneObject block) => m_bDragBlock && block == CurBlock;

    private void OnDragStart(Gesture gesture)
    {
        if (gesture.Fingers > 1 || !_isTouchForBlocks || EraseState)
        {
            return;
        }

        m_bDragBlock = false;
        if (BlockAt(gesture.Start) is not { } block || !m_tileMapEdit.IsBlockMoveable(block))
        {
            return;
        }

        ExitSelectBlockState();
        (m_bDragBlock, CurBlock) = (true, block);
        m_tileMapEdit.PickUp(block);
        m_tileMapEdit.CheckCombine(block);
        m_tileMapEdit.getTileByPos(block.LocalPosition, out var x, out var y);
        (_over, _behind) = ((x, y), Vector3.Zero);
        if (HandAt(gesture.Start, block.Get<OrientedBlock>()!) is { } hand)
        {
            LeaveBehind(block.LocalPosition - hand);
        }
    }

    /// <summary>Where the hand is. The finger stays over the middle of a large block. Null when it isn't over the ground.</summary>
    private Vector3? HandAt(Vector2 point, OrientedBlock block) =>
        GroundAt(point) + new Vector3((block.m_blockSizeX - 1) / 2f, Lift, (block.m_blockSizeY - 1) / 2f);

    /// <summary>Shows the block in the hand this far from where it is.</summary>
    private void LeaveBehind(Vector3 way)
    {
        if (CurBlock.IfExists()?.Get<OrientedBlock>()?.Centre_Alone.IfExists() is { } model)
        {
            model.LocalPosition += way - _behind;
        }

        _behind = way;
    }

    private void OnDrag(Gesture gesture)
    {
        if (gesture is { Fingers: 1, Finger: 0 } && m_bDragBlock)
        {
            Carry(gesture.Position);
        }
    }

    private void OnDragEnd(Gesture gesture)
    {
        if (gesture.Finger != 0 || !m_bDragBlock)
        {
            return;
        }

        if (CurBlock.Exists() && Carry(gesture.Position))
        {
            m_bDragBlock = false;
            LeaveBehind(Vector3.Zero);
            var block = CurBlock.Get<OrientedBlock>()!;
            m_tileMapEdit.CheckPassiveMovedBlock(_over.X, _over.Y, block.m_blockSizeX, block.m_blockSizeY, CurBlock);
            m_tileMapEdit.StopNeighboursCombineAnimation(CurBlock);
            m_tileMapEdit.DragEndCheck(CurBlock, _over.X, _over.Y, MustMergeOnDragEnd);
            CurBlock.IfExists()?.Get<OrientedBlock>()?.SetEditPlaneActive(false);
            CurBlock = null;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_PICKUP_BLOCK);
        }
        else
        {
            EndDrag();
        }
    }

    /// <summary>Moves the block in the player's hand. Those below it make room, and those that would merge with it nod.</summary>
    private bool Carry(Vector2 point)
    {
        if (CurBlock.IfExists()?.Get<OrientedBlock>() is not { } block || HandAt(point, block) is not { } hand)
        {
            return false;
        }

        block.Object.LocalPosition = hand;
        m_tileMapEdit.getTileByPos(block.Object.LocalPosition, out var x, out var y);
        if (_over != (x, y))
        {
            _over = (x, y);
            m_tileMapEdit.CheckPassiveMovedBlock(x, y, block.m_blockSizeX, block.m_blockSizeY, block.Object);
            m_tileMapEdit.CheckCombine(block.Object);
            m_tileMapEdit.StopScaleEffect(block.Object);
            Rub();
        }

        return true;
    }

    /// <summary>Each tile that a block passes can be heard.</summary>
    private void Rub()
    {
        if (Clock.RealNow - _rubbedAt >= SecondsOfRub)
        {
            _rubbedAt = Clock.RealNow;
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_EDITMAP_DRAG);
        }
    }

    /// <summary>Sends the block in the player's hand back to where it was.</summary>
    private void EndDrag()
    {
        if (!m_bDragBlock)
        {
            return;
        }

        m_bDragBlock = false;
        LeaveBehind(Vector3.Zero);
        m_tileMapEdit.StopNeighboursCombineAnimation(CurBlock);
        m_tileMapEdit.ReturnToBlockPosByName(CurBlock);
        CurBlock.IfExists()?.Get<OrientedBlock>()?.SetEditPlaneActive(false);
        CurBlock = null;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_PICKUP_BLOCK);
    }
}

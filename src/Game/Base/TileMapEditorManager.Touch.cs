using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>
/// The player's fingers on the blocks: which one they choose, and what a tap on it means. Bubbles, creatures and the
/// interface lie above and have their own.
/// </summary>
public sealed partial class TileMapEditorManager
{
    private const float FarthestTouch = 100;

    private const float HealthBarTime = 2;

    /// <summary>Nobody wants to tap so many one by one.</summary>
    private const int ManyPiles = 4;

    /// <summary>Above begins the roof.</summary>
    private const float WallsOfHouse = 0.55f;

    private static readonly int Actors = Layers.Mask([Layers.Bubble, Layers.Pimm]), Doors = Layers.Mask([Layers.Default]);

    /// <summary>Who is farther behind the front of a block can't be seen.</summary>
    private const float Hides = 1.2f;

    private Camera? _editCamera;

    /// <summary>The block of the last tap.</summary>
    private SceneObject? _tapped;

    /// <summary>The pile that was chosen for the player, who has just taken one like it.</summary>
    private SceneObject? _offered;

    /// <summary>What the screens should show of the selection.</summary>
    private EventArgs_BuildingParam m_CurBlockParam;

    private EventArgs_BuildingParam m_preCurBlockParam;

    /// <summary>The block of which the screens have heard last: another one may be of its kind.</summary>
    private SceneObject? _shown;

    private bool _showsCollectButton;

    /// <summary>The finger went down on the map. What shows the chosen block may lie under it since.</summary>
    private bool _isTouchForBlocks;

    /// <summary>When and where it chose a block.</summary>
    private (double Time, Vector2 Point) _chose = (double.MinValue, default);

    /// <summary>It went down on free ground while a block was chosen.</summary>
    private bool _isSending;

    /// <summary>The camera that looks at the map.</summary>
    public Camera? EditCamera => _editCamera = _editCamera.IfExists() ?? EditCameraObject.IfExists()?.GetBelow<Camera>(hidden: true);

    /// <summary>Are blocks touched to take them away? Then they do nothing else.</summary>
    [NotAValue]
    public bool EraseState { get; private set; }

    /// <summary>Told which block the player has touched to take it away.</summary>
    public Listeners<Action<SceneObject>> ClearingAsked { get; } = new();

    /// <summary>A lesson points at blocks: no creature and no bubble that comes before one takes the finger.</summary>
    [NotAValue]
    public bool IsAboutBlocks { get; set; }

    /// <summary>A lesson asks for two taps, and whoever is new takes time for the second one.</summary>
    [NotAValue]
    public bool TakesSlowDoubleTaps { get; set; }

    public void SetTouchAction(bool isResponse)
    {
        Gestures.SwipeStart.Remove(OnDragStart);
        Gestures.TouchStart.Remove(NoteTouch);
        Gestures.TouchStart.Remove(OnTouchStart);
        Gestures.Swipe.Remove(OnDrag);
        Gestures.SwipeEnd.Remove(OnDragEnd);
        Gestures.Tap.Remove(OnClick);
        Gestures.DoubleTap.Remove(OnDoubleClick);
        Gestures.LongTap.Remove(OnLongTap);
        Gestures.TouchUp.Remove(OnTouchEnd);
        if (isResponse)
        {
            Gestures.SwipeStart.Add(OnDragStart);
            Gestures.TouchStart.Add(NoteTouch);
            Gestures.TouchStart.Add(OnTouchStart);
            Gestures.Swipe.Add(OnDrag);
            Gestures.SwipeEnd.Add(OnDragEnd);
            Gestures.Tap.Add(OnClick);
            Gestures.DoubleTap.Add(OnDoubleClick);
            Gestures.LongTap.Add(OnLongTap);
            Gestures.TouchUp.Add(OnTouchEnd);
        }
    }

    /// <summary>Lets taps do nothing for a while, or something while nothing else does.</summary>
    public void SetTouchClickAction(bool isResponse)
    {
        Gestures.Tap.Remove(OnClick);
        if (isResponse)
        {
            Gestures.TouchStart.Add(NoteTouch);
            Gestures.Tap.Add(OnClick);
        }
    }

    /// <summary>Ends the selection. A block that stands where it can't stay goes back.</summary>
    public void ExitSelectBlockState()
    {
        CheckNeedDeleteCurBlock();
        StopPulse();
        CurBlock = null;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_PICKUP_BLOCK);
    }

    public void SetEraseState(bool bEnable)
    {
        EraseState = bEnable;
        if (bEnable)
        {
            ExitSelectBlockState();
        }

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_ERASE_ON_OFF, bEnable);
    }

    /// <summary>Takes the selected block away. False when it has to stay: the home, what is being improved, or on its way to a merge.</summary>
    public bool DeleteCurBlock(bool bModifyMapData)
    {
        if (!CurBlock.Exists() || CurBlock == m_UpgradingBlock || TileMapEdit.GetBlockType(CurBlock) == IslandRules.Home
            || CurBlock.Get<OrientedBlock>() is { IsMerging: true })
        {
            return false;
        }

        // Its own tile, wherever it is now: somebody else may stand there.
        if (bModifyMapData && TileMap.TryGetTile(CurBlock, out var x, out var y))
        {
            m_tileMapEdit.SaveBlockAt(x, y, 0);
            m_tileMapEdit.SaveMap();
        }

        CurBlock.DestroyNow();
        CurBlock = null;
        return true;
    }

    /// <summary>Tells the screens of another selection, in the frame in which it changes.</summary>
    private void CheckCurBlockVilid()
    {
        EndChoiceOfPlace();
        if (CurBlock.Exists())
        {
            m_tileMapEdit.getTileByPos(CurBlock.LocalPosition, out var x, out var y);
            var block = CurBlock.Get<OrientedBlock>();
            block?.SetPositionValid(m_tileMapEdit.checkTilePosValid(x, y, CurBlock));
            if (m_bDragBlock)
            {
                block?.LayMarker(m_tileMapEdit.getTilePos(x, y));
            }

            // What screens say of the block would lie over the tiles on which the player may want to put it.
            m_CurBlockParam = m_CurBlockParam with { blockID = m_bDragBlock ? -1 : TileMapEdit.GetBlockId(CurBlock), bBubble = false, bEquipped = false };
        }
        else if (m_freeLayer.CurActor.IfExists() is { } actor)
        {
            m_CurBlockParam = actor.Type == ActorType.eBubble
                ? m_CurBlockParam with { bBubble = true, bEquipped = false }
                : m_CurBlockParam with
                {
                    blockID = actor.m_BlockId,
                    curEnergy = actor.m_curEnergy,
                    maxEnergy = actor.m_maxEnergy,
                    bBubble = false,
                    bEquipped = actor.IsEquipped(),
                };
        }
        else
        {
            m_CurBlockParam = m_CurBlockParam with { blockID = -1, bBubble = false, bEquipped = false };
        }

        m_CurBlockParam = m_CurBlockParam with { bShowCollectBtn = _showsCollectButton && CurBlock.Exists() };
        if (m_CurBlockParam != m_preCurBlockParam || CurBlock != _shown)
        {
            (m_preCurBlockParam, _shown) = (m_CurBlockParam, CurBlock);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SHOW_DELETEBTN, m_CurBlockParam);
        }
    }

    private void NoteTouch(Gesture gesture) =>
        (_hasTouched, _isTouchForBlocks, _isSending) = (true, gesture.Fingers <= 1 && IsForBlocks(gesture.Position), false);

    private void OnTouchStart(Gesture gesture)
    {
        if (!_isTouchForBlocks || GroundAt(gesture.Position) is not { } ground)
        {
            return;
        }

        m_tileMapEdit.getTileByPos(ground, out var x, out var y);
        var touched = BlockAt(gesture.Position);
        switch (touched)
        {
            case null when CurBlock.Exists() && CurBlock != _offered && !EraseState:
                // A tap sends it here. A swipe moves the view.
                _isSending = true;
                return;

            case null:
                ExitSelectBlockState();
                break;

            // Some click twice on everything. Where that sends no creature to work, it chooses as one click does. Beside the first click, the
            // second may be for a neighbour that the chosen block wins over.
            case var same when same == CurBlock && !EraseState && Clock.RealNow - _chose.Time < Gestures.DoubleTapSeconds
                && Vector2.Distance(gesture.Position, _chose.Point) < Gestures.DoubleTapTolerance
                && !ElementFactory.GetInstance().IsPimmCanDoActionBuildOrCollect(TileMapEdit.GetBlockId(same)):
                return;

            case var same when same == CurBlock && !EraseState:
                ExitSelectBlockState();
                break;

            default:
                ExitSelectBlockState();
                (CurBlock, _chose) = (touched, (Clock.RealNow, gesture.Position));
                break;
        }

        _offered = null;
        LeaveIllGround(touched, x, y);
        if (CurBlock.Exists())
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_TOUCH_BLOCK, CurBlock);
            m_tileMapEdit.PlayScaleEffect(CurBlock);
            _showsCollectButton = false;
        }
    }

    /// <summary>Two fingers are meant for the view, not for the block below the first one.</summary>
    private void OnTouchEnd(Gesture gesture)
    {
        if (gesture.Fingers > 1 && _isTouchForBlocks && !_isSending && !m_bDragBlock)
        {
            ExitSelectBlockState();
        }
    }

    private void OnClick(Gesture gesture)
    {
        if (gesture.Finger != 0 || !_isTouchForBlocks || GroundAt(gesture.Position) is not { } ground)
        {
            return;
        }

        m_tileMapEdit.getTileByPos(ground, out var x, out var y);
        if (_isSending && CurBlock.Exists())
        {
            m_tileMapEdit.TryMoveSelectedBlockTo(CurBlock, x, y);
            ExitSelectBlockState();
            LeaveIllGround(null, x, y);
            return;
        }

        var block = BlockAt(gesture.Position);
        LeaveIllGround(block, x, y);
        if (EraseState)
        {
            AskToClear();
            return;
        }

        if (CurBlock.Exists())
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(ElementFactory.GetInstance().GetClickSFX(TileMapEdit.GetBlockId(CurBlock)));
        }

        var isSecond = TakesSlowDoubleTaps && block.Exists() && block == _tapped;
        _tapped = isSecond ? null : block;
        if (isSecond)
        {
            OnDoubleClick(gesture);
            return;
        }

        if (!block.Exists())
        {
            return;
        }

        // Temples show their price first. A second tap lets go of them.
        if (block == CurBlock && TileMapEdit.IsTempleBlock(block))
        {
            SetUpgradeBuild(block);
        }

        var others = PilesLike(block).Select(static pile => pile.m_Block).ToList();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, block);
        if (others.Count >= ManyPiles && !TileMap.TryGetTile(block, out _, out _))
        {
            OfferAll(others.MinBy(other => Vector3.DistanceSquared(other.Position, block.Position))!);
        }
    }

    private void AskToClear()
    {
        if (CurBlock.Exists())
        {
            foreach (var listener in ClearingAsked)
            {
                listener(CurBlock);
            }
        }
    }

    /// <summary>Whoever takes one pile of many is asked whether he wants all: the next one is chosen, with the button for it.</summary>
    private void OfferAll(SceneObject next)
    {
        ExitSelectBlockState();
        (CurBlock, _offered, _showsCollectButton) = (next, next, true);
    }

    private void OnDoubleClick(Gesture gesture)
    {
        if (!EraseState && IsForBlocks(gesture.Position) && BlockAt(gesture.Position) is { } block
            && TileMapEdit.GetBlockId(block) is var id && ElementFactory.GetInstance().IsPimmCanDoActionBuildOrCollect(id)
            && TileMap.TryGetTile(block, out var x, out var y) && m_tileMapEdit.CheckHealth(x, y) && m_tileMapEdit.IsBlockMoveable(block))
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_DOUBLE_CLICK_BLOCK, new EventArgs_DoubleClickBlock(block, id, x, y));
        }
    }

    private void OnLongTap(Gesture gesture)
    {
        if (!EraseState && IsForBlocks(gesture.Position) && BlockAt(gesture.Position) is { } block
            && TileMap.TryGetTile(block, out var x, out var y) && m_tileMapEdit.CheckHealth(x, y) && m_tileMapEdit.IsBlockMoveable(CurBlock))
        {
            CurBlock = block;
            _showsCollectButton = ElementFactory.GetInstance().ElementItem(TileMap.KindOf(TileMapEdit.GetBlockId(block)))?.mElementAfterClick == -1;
        }
    }

    /// <summary>False below a screen that fills the window: whatever is touched then lies on that screen.</summary>
    internal bool IsInSight => EditCameraObject.IfExists()?.Active == true;

    /// <summary>Is nothing above the map at a point of the screen?</summary>
    private bool IsForBlocks(Vector2 point) =>
        IsInSight && !m_bMovingAll && !IsAwaited && Interface.AreaAt(point) is null && EditCamera.Exists() && !IsActorAt(point)
        && !(EditCamera.ScreenToRay(point) is var ray && Object.Space.Cast(ray, out _, FarthestTouch, Doors));

    /// <summary>Is there a creature or a bubble at a point of the screen?</summary>
    internal bool IsActorAt(Vector2 point) => ActorAt(point) is not null;

    /// <summary>The creature or bubble that the player sees at a point of the screen, and not one that a building hides.</summary>
    internal ActorAI? ActorAt(Vector2 point) =>
        EditCamera.IfExists()?.ScreenToRay(point) is { } ray && Object.Space.Cast(ray, out var hit, FarthestTouch, Actors)
        && !(BlockAt(point)?.Get<OrientedBlock>() is { } block && (IsAboutBlocks || EntryOf(ray, block) + Hides < hit.Distance))
            ? hit.Collider.Object.GetAbove<ActorAI>()
            : null;

    /// <summary>The place on the ground at a point of the screen; null when the camera doesn't look at it.</summary>
    internal Vector3? GroundAt(Vector2 point)
    {
        if (EditCamera.IfExists()?.ScreenToRay(point) is not { Direction.Y: < -0.01f } ray)
        {
            return null;
        }

        return ray.At(-ray.Start.Y / ray.Direction.Y) - Object.Position;
    }

    /// <summary>
    /// The block that the player sees at a point of the screen. The selected one wins over those before it. Beside the ridge of a roof one
    /// sees what stands behind the house.
    /// </summary>
    internal SceneObject? BlockAt(Vector2 point) =>
        EditCamera.IfExists()?.ScreenToRay(point) is { } ray ? BlockOn(ray, WallsOfHouse) ?? BlockOn(ray, 1) : null;

    /// <param name="part">Of the height of large blocks.</param>
    private SceneObject? BlockOn(Ray ray, float part)
    {
        var (nearest, found) = (float.PositiveInfinity, (SceneObject?)null);
        foreach (var (item, block) in AllBlocks)
        {
            if (item.Exists() && item.Active && !block.IsMerging && EntryOf(ray, block, part) is { } distance
                && (item == CurBlock || (distance < nearest && found != CurBlock) || found is null))
            {
                (nearest, found) = (distance, item);
            }
        }

        return found;
    }

    /// <summary>What floats over a block and shows what a tap would bring is a part of it.</summary>
    private static float? EntryOf(Ray ray, OrientedBlock block, float part = 1) =>
        BoundsOf(block, block.m_blockSizeX > 1 ? part : 1).EntryOf(ray) ?? block.Object.Get<TimerOutputClickable>()?.HintBounds?.EntryOf(ray);

    private static Bounds BoundsOf(OrientedBlock block, float part)
    {
        var height = block.Height * part;
        var size = new Vector3(block.m_blockSizeX, height, block.m_blockSizeY);
        return Bounds.Around(getBlockCenterPos(block.Object) + new Vector3(0, height / 2, 0), size);
    }

    /// <summary>Nothing on ill ground can be chosen; it shows what it needs instead.</summary>
    /// <param name="touched">It decides by its own tile: the crown of a tree lies over the ground behind it.</param>
    /// <param name="x">The tile behind the finger, where no block is.</param>
    private void LeaveIllGround(SceneObject? touched, int x, int y)
    {
        if (touched.Exists() && TileMap.TryGetTile(touched, out var ownX, out var ownY))
        {
            (x, y) = (ownX, ownY);
        }

        if (!m_tileMapEdit.CheckHealth(x, y))
        {
            StopPulse();
            CurBlock = null;
            m_tileHealth.ShowHealthBar(x, y, HealthBarTime);
        }
        else if (CurBlock.Exists() && !m_tileMapEdit.IsBlockMoveable(CurBlock))
        {
            CurBlock = null;
        }
    }

    private void StopPulse()
    {
        if (CurBlock.Exists())
        {
            m_tileMapEdit.StopScaleEffect(CurBlock);
            CurBlock.Get<OrientedBlock>()?.SetEditPlaneActive(false);
        }
    }

    /// <summary>A selected block that stands where it can't stay goes back to its tile.</summary>
    private void CheckNeedDeleteCurBlock()
    {
        if (!CurBlock.Exists())
        {
            return;
        }

        m_tileMapEdit.getTileByPos(CurBlock.LocalPosition, out var x, out var y);
        if (!m_tileMapEdit.checkTilePosValid(x, y, CurBlock))
        {
            m_tileMapEdit.SetBlockPosByName(CurBlock);
        }
    }
}

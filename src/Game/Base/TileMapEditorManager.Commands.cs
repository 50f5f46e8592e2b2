using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What screens and lessons ask of the map.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>How often it looks whether everything can still move.</summary>
    private const float SecondsBetweenLooks = 0.25f;

    private int _moveAllFlags = 15;
    private bool _isEmpty;

    /// <summary>The block at which the creature in the player's hand could work, and the arrow over it.</summary>
    private OrientedBlock? _hinted;
    private SceneObject? _arrow;

    /// <summary>Is the player moving everything at once?</summary>
    [NotAValue]
    public bool m_bMovingAll { get; private set; }

    /// <summary>Takes away what is selected. The home stays, and creatures that a hero needs.</summary>
    public void RemoveCurrentSelectedBlock() => TryRemoveSelected();

    public void UseCurentBlock()
    {
        if (CurBlock.Exists())
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, CurBlock);
        }
    }

    public int GetBlockNum(int blockId) => m_tileMapEdit.GetBlockNumInMap(blockId);

    public bool UICombine(int blockId, int num) => m_tileMapEdit.UICombine(blockId, num);

    /// <summary>Tells how many merges the button for it can make.</summary>
    public void CheckUICombine() =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_UI_COMBINE_STATE, m_tileMapEdit.CheckUICombine());

    public void UpdateBtnRemoveAll()
    {
        var isEmpty = m_tileMapEdit.IsMapEmpty();
        if (isEmpty != _isEmpty)
        {
            _isEmpty = isEmpty;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_REMOVEALL_BTN_STATE, isEmpty);
        }
    }

    public void UpdateMoveAllBtnState()
    {
        (eBlockMoveDir Way, int Flag)[] ways =
            [(eBlockMoveDir.eBMD_Left, 8), (eBlockMoveDir.eBMD_Right, 1), (eBlockMoveDir.eBMD_Up, 2), (eBlockMoveDir.eBMD_Down, 4)];
        var flags = m_tileMapEdit.IsMapEmpty() ? 0 : ways.Where(way => m_tileMapEdit.CheckMoveValid(way.Way)).Sum(static way => way.Flag);
        if (flags != _moveAllFlags)
        {
            _moveAllFlags = flags;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_BTN_STATE, flags);
        }
    }

    public void UpdateBtnSave()
    {
        var canSave = !m_bDragBlock;
        if (canSave && CurBlock.Exists())
        {
            m_tileMapEdit.getTileByPos(CurBlock.LocalPosition, out var x, out var y);
            canSave = m_tileMapEdit.checkTilePosValid(x, y, CurBlock);
        }

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SAVE_BTN_STATE, canSave);
    }

    /// <summary>Leads the camera to a place beside its parent, and closer or further away.</summary>
    public void MoveCameraToTarget(Vector3 position, float size, float time)
    {
        var camera = EditCamera;
        if (!camera.Exists())
        {
            return;
        }

        camera.Object.Get<TweenPosition>()?.DestroyNow();
        var move = camera.Object.Add<TweenPosition>();
        (move.From, move.To, move.Duration, move.Easing) = (camera.Object.LocalPosition, position, time, Easing.InOut);
        move.Restart();
        Run(Zoom(camera, size, time));
    }

    private static IEnumerator<Wait> Zoom(Engine.Drawing.Camera camera, float size, float time)
    {
        var (from, begin) = (camera.OrthographicSize, Clock.Now);
        while (camera.Exists() && Clock.Now < begin + time)
        {
            var part = (float)((Clock.Now - begin) / time);
            camera.OrthographicSize = float.Lerp(from, size, part * part * (3 - 2 * part));
            yield return Wait.Frame;
        }

        camera.IfExists()?.OrthographicSize = size;
    }

    private void ListenToCommands()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, HandleMapEditMoveAllOnOffEvent);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL, HandleMapEditMoveAll);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_REMOVE_ONE_BLOCK, static (_, args) => (args as SceneObject).IfExists()?.DestroyNow());
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_SAVE, HandleMapEditSaveEvent);
        this.Listen(GlobalEventDef.EVENT_JUMP_TO_BUILDING, HandleJumpToBuilding);
        this.Listen(GlobalEventDef.EVENT_MAP_ACTION_HINT, HandleActionHint);
    }

    /// <summary>While the player moves everything, fingers only move the view.</summary>
    private void HandleMapEditMoveAllOnOffEvent(int iEventID, object? args)
    {
        m_bMovingAll = args is true;
        Cancel(UpdateMoveAllBtnState);
        if (m_bMovingAll)
        {
            EndDrag();
            ExitSelectBlockState();

            // Creatures go on building, and merges end.
            Every(0, SecondsBetweenLooks, UpdateMoveAllBtnState);
        }
    }

    private void HandleMapEditMoveAll(int iEventID, object? args)
    {
        if (args is not eBlockMoveDir way || IsGuest || !IsOpen || !m_tileMapEdit.MoveAllBlocks(way))
        {
            return;
        }

        m_freeLayer.MoveAll(way);
        UpdateMoveAllBtnState();
        if (m_UpgradingBlock.Exists() && TileMap.TryGetTile(m_UpgradingBlock, out var x, out var y))
        {
            SendUpgrade(Shared.Protocol.enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_MoveblockID, GetUpgradingBlockId(), x, y);
        }
    }

    private void HandleMapEditSaveEvent(int iEventID, object? args)
    {
        if (args is KnownNumbers.BlockLayer)
        {
            m_tileMapEdit.SaveMap();
        }
    }

    /// <summary>One block at a time shows that a creature could work there.</summary>
    private void HandleActionHint(int iEventID, object? args)
    {
        var block = (args as SceneObject).IfExists()?.Get<OrientedBlock>();
        if (block == _hinted)
        {
            return;
        }

        _hinted.IfExists()?.SetActionHint(false);
        _arrow.IfExists()?.Destroy();
        _hinted = block;
        if (block.Exists())
        {
            block.SetActionHint(true);
            ShowArrow(block);
        }
    }

    private void ShowArrow(OrientedBlock block)
    {
        if (block.m_ActionType is eBlockActionType.Collect or eBlockActionType.Build
            && World.Find("UI Root/MapSigns") is { } signs && Templates.Create("ArrowObj", signs) is { } arrow)
        {
            _arrow = arrow;
            arrow.Ensure<Pinned>().Target = block.Object;
            arrow.Get<ArrowObj>()?.SetDisplay(block.m_ActionType);
        }
    }

    private void HandleJumpToBuilding(int iEventID, object? args)
    {
        if (args is EventArgs_JumpToBuilding { iBlockID: var id } && m_tileMapEdit.FindBlockByBlockID(id) is { } block)
        {
            ExitSelectBlockState();
            CurBlock = block;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, block);
        }
    }

    private void PlaySellEffect(Vector3 place) => GameTool.PlayParticle("effect_chushou", m_tileMapEdit.Object, place, 1);

    private bool TryRemoveSelected()
    {
        if (CurBlock.Exists())
        {
            var place = CurBlock.Position;
            if (!DeleteCurBlock(true))
            {
                return false;
            }

            PlaySellEffect(place);
            return true;
        }

        if (m_freeLayer.CurActor.IfExists() is not { } actor || actor.IsEquipped())
        {
            return false;
        }

        PlaySellEffect(actor.Object.Position);
        actor.ManualDropItem();
        (actor.Type == ActorType.ePimm ? m_freeLayer.m_Pimms : m_freeLayer.m_Bubbles).Remove(actor.UID);
        actor.Object.Destroy();
        SaveMap(actor.Type == ActorType.ePimm ? SaveMapFlags.Pimm : SaveMapFlags.Bubble);
        return true;
    }
}

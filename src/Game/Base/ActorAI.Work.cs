using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>What creatures do all day: collect, build, put things down, and sleep.</summary>
public sealed partial class ActorAI
{
    private const float LyingDownTime = 1, AsleepSize = 0.45f;

    private const float BesideIt = 1.6f;

    private const int AllAsleepText = 1556;

    /// <summary>While the stores take no more wood, what creatures bring stays on the ground. The player needs so many tiles to move things about.</summary>
    private const int TilesForPlayer = 40;

    private SceneObject? _item;

    private bool HasRoomForFinds =>
        Map.CountFreeTiles() > (TileMapEditorManager.GetWoodMax() is > 0 and var most && TileMapEditorManager.GetWood() >= most ? TilesForPlayer : 0);

    /// <summary>Whoever still carries something finds no work: the next thing in its hands would replace it.</summary>
    public bool FindCollectTarget()
    {
        m_ActionTarget = !HasCollectedItem() && !Editor.CurBlock.Exists() && HasRoomForFinds ? _layer.FindCollectBlock(this) : null;
        return m_ActionTarget.Exists();
    }

    public bool FindBuildTarget() => (m_ActionTarget = HasCollectedItem() ? null : _layer.FindBuildBlock(this)).Exists();

    public bool FindSleepTarget()
    {
        (m_ActionTarget, m_SleepingTarget) = (null, _layer.FindSleepBlock(this));
        return m_SleepingTarget.Exists();
    }

    public bool StartCollecting() => _layer.DoCollect(this);

    public bool StartBuilding() => _layer.DoBuild(this);

    public float GetActionPointCurrnetFrame() => m_ActionSpeed * Clock.FrameTime;

    public float TickCollecting() => m_CollectingLeftPoint = Math.Max(m_CollectingLeftPoint - GetActionPointCurrnetFrame(), 0);

    /// <summary>It has got something out of a block.</summary>
    public void FinishCollecting(SceneObject? block)
    {
        if (block.Exists())
        {
            var elements = ElementFactory.GetInstance();
            var id = TileMap.KindOf(TileMapEdit.GetBlockId(block));
            m_CollectedItemID = TileMapEdit.RandomParam(elements.GetCollectID(id));
            if (elements.ElementItem(id) is { mCollectDayTaskType: > 0 } row)
            {
                TileMapEditorManager.playerArchiveAdd(row.mCollectDayTaskType, 1);
            }

            ShowCollectedItem();
            UseEnergy();
            (m_ActionTarget, m_CollectingLeftPoint) = (null, 0);
            RestartAI();
            SavePimm();
        }
    }

    /// <summary>The work has ended without anything for its hands.</summary>
    public void InterruptCollectingOrBuilding()
    {
        HideCollectedItem();
        (m_ActionTarget, m_CollectingLeftPoint) = (null, 0);
        RestartAI();
        SavePimm();
    }

    public void UseEnergy() => m_curEnergy = Math.Max(m_curEnergy - 1, 0);

    public bool FindEmptyPlaceToDropItem()
    {
        if (_layer.FindEmptyPlaceToDropItem(this) is not { } place)
        {
            return false;
        }

        m_moveTargetPos = place;
        return true;
    }

    /// <summary>Puts down what it carries at the place that it has chosen, or right beside. False when there is no room any more.</summary>
    public bool DropItem()
    {
        Map.getTileByPos(m_moveTargetPos, out var x, out var y);
        TileMap.getBlockSize(m_CollectedItemID, out var sizeX, out var sizeY);
        var hasPlace = Map.FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY);
        var place = Map.getTilePos(x, y);
        if (!hasPlace || Vector3.Distance(place, Object.LocalPosition) > BesideIt || !Put(m_CollectedItemID, place))
        {
            return false;
        }

        _layer.Play(ElementFactory.GetInstance().GetDropCollectedSFX(m_CollectedItemID));
        HideCollectedItem();
        SavePimm();
        return true;
    }

    /// <summary>The player has taken hold of it: what it carries goes to a free place, or into a bubble.</summary>
    public void ManualDropItem()
    {
        if (!HasCollectedItem())
        {
            return;
        }

        if (_layer.FindEmptyPlaceToDropItem(this) is not { } place || !Put(m_CollectedItemID, place))
        {
            Editor.CreateElementBubble(m_CollectedItemID).Object.LocalPosition = Object.LocalPosition;
        }

        HideCollectedItem();
        SavePimm();
    }

    public void ShowCollectedItem()
    {
        _item.IfExists()?.Destroy();
        _item = null;
        if (HasCollectedItem() && _layer.createBlock(m_CollectedItemID) is { } model)
        {
            model.SetParent(Object, keepWorld: false);
            (model.LocalPosition, model.LocalScale) = (new Vector3(0, 0.95f, 0), new Vector3(0.55f));
            _item = model;
        }
    }

    public void HideCollectedItem()
    {
        m_CollectedItemID = 0;
        ShowCollectedItem();
    }

    /// <summary>Lies down in the house below it, and is gone in a moment.</summary>
    public bool StartSleep()
    {
        if (!_layer.DoSleep(this))
        {
            return false;
        }

        _layer.Play(ElementFactory.GetInstance().GetPimmStartSleepSFX(m_BlockId));
        Grow(1, AsleepSize);
        SavePimm();
        PauseAI();
        After(LyingDownTime, HideAsleep);
        return true;
    }

    public float TickSleeping(float dt) => m_SleepingLeftTime = Math.Max(m_SleepingLeftTime - dt, 0);

    /// <summary>Wakes rested.</summary>
    public void FinishSleep()
    {
        InterruptSleep();
        m_curEnergy = m_maxEnergy;
        _layer.PlayForAll(ElementFactory.GetInstance().GetPimmEndSleepSFX(m_BlockId));
        SavePimm();
    }

    /// <summary>Wakes as tired as before.</summary>
    public void InterruptSleep()
    {
        Object.Active = true;
        Grow(AsleepSize, 1);
        (m_SleepingTarget, m_SleepingLeftTime) = (null, 0);
        SetAnimation("stand");
        RestartAI();
        SavePimm();
    }

    private void HideAsleep()
    {
        if (!IsSleeping())
        {
            return;
        }

        Object.Active = false;
        if (_layer.IsAllPimmsSleeping())
        {
            HomeView.Warn(AllAsleepText);
        }
    }

    private void Grow(float from, float to)
    {
        var scale = Object.Ensure<TweenScale>();
        (scale.From, scale.To, scale.Duration) = (new Vector3(from), new Vector3(to), LyingDownTime);
        scale.Restart();
    }

    private bool Put(int element, Vector3 place)
    {
        Map.getTileByPos(place, out var x, out var y);
        if (Map.CreateBlockAt(x, y, element) is not { } block)
        {
            return false;
        }

        block.LocalPosition = Object.LocalPosition + Vector3.UnitY;
        Map.MoveToTarget(block, x, y, TileMapEdit.s_BlockMoveDt);
        Map.SaveMap();
        Editor.CheckFindNewElement(TileMap.KindOf(element));
        return true;
    }
}

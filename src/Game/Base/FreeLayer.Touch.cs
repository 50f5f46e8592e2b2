using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>The player's fingers on creatures and bubbles, and what the creatures make of it when blocks move.</summary>
public sealed partial class FreeLayer
{
    private const int TiredText = 719, NobodyFreeText = 720;

    /// <summary>A creature hangs below the finger, so that one sees where it will land.</summary>
    private static readonly Vector3 Below = new(0, 0.4f, 0);

    /// <summary>How far in front of a block a creature is carried, so that no roof hides it.</summary>
    private const float BeforeRoofs = 3;

    private bool m_bDrag;

    /// <summary>What is under the player's finger. A creature waits there: it would walk out of the hand that takes it.</summary>
    private ActorAI? _touched;

    /// <summary>Where the player has picked up what he carries.</summary>
    private Vector3 _from;

    /// <summary>The creature or bubble that the player has chosen.</summary>
    [NotAValue]
    public ActorAI? CurActor { get; set; }

    public bool IsDragBubble => m_bDrag;

    /// <summary>On a visit nobody lets himself be carried about.</summary>
    public void SetEditorEventResponse(bool respond)
    {
        Gestures.TouchStart.Remove(OnTouchStart);
        Gestures.SwipeStart.Remove(OnDragStart);
        Gestures.Swipe.Remove(OnDrag);
        Gestures.SwipeEnd.Remove(OnDragEnd);
        Gestures.Tap.Remove(OnClick);
        Gestures.TouchUp.Remove(OnTouchEnd);
        if (respond)
        {
            Gestures.TouchStart.Add(OnTouchStart);
            Gestures.SwipeStart.Add(OnDragStart);
            Gestures.Swipe.Add(OnDrag);
            Gestures.SwipeEnd.Add(OnDragEnd);
            Gestures.Tap.Add(OnClick);
            Gestures.TouchUp.Add(OnTouchEnd);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_DOUBLE_CLICK_BLOCK, HandleDoubleClickActionBlock);
        this.Listen(GlobalEventDef.EVENT_MAP_DESTROY_BLOCK, HandleDestroyElement);
        this.Listen(GlobalEventDef.EVENT_MAP_TOUCH_BLOCK, HandleTouchElement);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_MOVED, HandleElementMove);
        this.Listen(GlobalEventDef.EVENT_MAP_SLEEP_SPEED_UP_AD, HandleSleepSpeedupAD);
        this.Listen(GlobalEventDef.EVENT_MAP_SLEEP_SPEED_UP_DIAMOND, HandleSleepSpeedupDiamond);
        Every(SecondsBetweenLooks, SecondsBetweenLooks, LetBubblesOut);
    }

    protected override void SwitchedOff() => SetEditorEventResponse(false);

    private void OnClick(Gesture gesture)
    {
        if (_touched.IfExists() is not { } actor)
        {
            return;
        }

        if (actor.Type == ActorType.ePimm)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(ElementFactory.GetInstance().GetClickSFX(actor.m_BlockId));
        }
        else
        {
            actor.Clicked = true;
        }
    }

    private void OnTouchStart(Gesture gesture)
    {
        _touched = null;
        if (!Editor.IsInSight || Editor.m_bMovingAll || Editor.IsAwaited || Interface.AreaAt(gesture.Position) is not null)
        {
            // Its buttons are for whoever is chosen.
            return;
        }

        _touched = CurActor = Editor.ActorAt(gesture.Position);
        if (_touched.IfExists() is not { } actor)
        {
            return;
        }

        if (actor.Type == ActorType.ePimm)
        {
            actor.RestartAI();
            actor.ManualDropItem();
            InterruptAction(actor, remove: true);
            if (actor.IsSleeping())
            {
                // It is just lying down, and would vanish into the house out of the player's hand.
                InterruptSleep(actor, remove: true);
            }

            actor.PauseAI();
            actor.SetAnimation("stand");
        }

        Editor.ExitSelectBlockState();
    }

    private void OnTouchEnd(Gesture gesture)
    {
        if (m_bDrag || _touched.IfExists() is not { } actor)
        {
            return;
        }

        if (actor.Type == ActorType.ePimm)
        {
            actor.RestartAI();
        }

        if (gesture.Fingers > 1)
        {
            CurActor = null;
        }
    }

    private void OnDragStart(Gesture gesture)
    {
        // A second finger takes nothing out of the first one's hand.
        if (gesture.Finger == 0 && !m_bDrag && _touched.IfExists() is { } actor)
        {
            (m_bDrag, actor.OnDrag, _from) = (true, true, actor.Object.LocalPosition);
        }
    }

    private void OnDrag(Gesture gesture)
    {
        if (!m_bDrag || gesture.Finger != 0 || Carry(gesture.Position) is not { } actor)
        {
            return;
        }

        if (actor.Type == ActorType.ePimm)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_ACTION_HINT, WorkBelow(actor));
        }

        if (Editor.BlockAt(gesture.Position) is not null && Editor.EditCamera.IfExists() is { } camera)
        {
            actor.Object.Position -= BeforeRoofs * Vector3.Transform(Vector3.UnitZ, camera.Object.Rotation);
        }
    }

    private void OnDragEnd(Gesture gesture)
    {
        // Only the finger that has picked it up puts it down.
        if (gesture.Finger != 0 || !m_bDrag)
        {
            return;
        }

        if (Carry(gesture.Position) is { } actor)
        {
            actor.OnDrag = false;
            actor.Object.LocalPosition = (IsLand(actor.Object.LocalPosition) ? actor.Object.LocalPosition : _from) with { Y = 0 };
            if (actor.Type == ActorType.ePimm)
            {
                PutToWork(actor);
                Editor.SaveMap(SaveMapFlags.Pimm);
            }
            else if (actor.Type == ActorType.eBubble)
            {
                Editor.SaveMap(SaveMapFlags.Bubble);
            }
        }

        (m_bDrag, CurActor) = (false, null);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_PICKUP_BLOCK);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_ACTION_HINT);
    }

    private ActorAI? Carry(Vector2 point)
    {
        if (CurActor.Exists() && Editor.GroundAt(point) is { } ground)
        {
            CurActor.Object.LocalPosition = ground + Below;
        }

        return CurActor.IfExists();
    }

    private void PutToWork(ActorAI creature)
    {
        if (WorkBelow(creature) is not { } block)
        {
            creature.StepOutside();
            creature.RestartAI();
        }
        else if (creature.GetCurEnergy() <= 0)
        {
            HomeView.Warn(TiredText);
            creature.RestartAI();
        }
        else if (DoActionOnCurPostion(creature))
        {
            PlayTargetSound(block);
        }
        else
        {
            creature.RestartAI();
        }
    }

    /// <summary>The block below a creature if it can do something there.</summary>
    private SceneObject? WorkBelow(ActorAI creature) =>
        BlockBelow(creature) is { } block && Map.IsBlockMoveable(block) && HasWork(block) ? block : null;

    /// <summary>Whoever is put down below clouds or in the sea would never be seen again.</summary>
    internal bool IsLand(Vector3 place)
    {
        Map.getTileByPos(place, out var x, out var y);
        return Map.Contains(x, y) && !Editor.Ground.IsUnusabeTile(x, y) && Map.IsBlockUnlocked(x, y);
    }

    private void HandleDoubleClickActionBlock(int iEventID, object? args)
    {
        if (args is not EventArgs_DoubleClickBlock { block: var block } || !block.Exists())
        {
            return;
        }

        if (FindIdlePimm() is not { } idle)
        {
            HomeView.Warn(NobodyFreeText);
            return;
        }

        if (HasWork(block))
        {
            idle.StartManualOperation(block);
        }

        PlayTargetSound(block);
    }

    private void HandleElementMove(int iEventID, object? args)
    {
        if (args is not EventArgs_BlockMoved moved || !moved.blockObj.Exists())
        {
            return;
        }

        if (m_sleepInfo.TryGetValue(moved.blockObj, out var sleepers) && sleepers.Count > 0)
        {
            sleepers.ForEach(sleeper => sleeper.Object.LocalPosition = Map.getTilePos(moved.tx, moved.ty));
            Editor.SaveMap(SaveMapFlags.Pimm);
        }

        StopWork(moved.blockObj);
    }

    private void HandleTouchElement(int iEventID, object? args)
    {
        if (args is SceneObject block && block.Exists())
        {
            StopWork(block);
        }
    }

    private void HandleDestroyElement(int iEventID, object? args)
    {
        if (args is not OrientedBlock { Object: var block })
        {
            return;
        }

        if (m_sleepInfo.Remove(block, out var sleepers))
        {
            sleepers.FindAll(static sleeper => sleeper.Exists()).ForEach(static sleeper => sleeper.InterruptSleep());
        }

        StopWork(block);
    }

    private void StopWork(SceneObject block)
    {
        if (m_buildInfo.ContainsKey(block))
        {
            StopBuilding(block);
        }

        if (m_collectInfo.Remove(block, out var collectors))
        {
            foreach (var collector in collectors.Where(static collector => collector.Exists()))
            {
                SetProgressBar(ProgressType.collect, collector.Object, 1, 1);
                collector.InterruptCollectingOrBuilding();
            }
        }
    }
}

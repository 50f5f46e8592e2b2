using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>
/// The view of the base. A finger on a block, a bubble or a creature is meant for that, any other moves the view; on a
/// visit all do. The middle of the picture stays over the land.
/// </summary>
[Needs(typeof(Camera))]
public sealed class CameraHandler : WMCameraHandlerScript
{
    private const float FocusTime = 0.5f;

    /// <summary>Of a look around: how long each flight takes, and how long the view rests after it.</summary>
    private const float GlideTime = 2.2f, RestTime = 1.2f;

    /// <summary>What is shown to the player comes to lie this far above the middle, where no finger covers it.</summary>
    private const float AboveMiddle = 0.5f;

    protected override void Created()
    {
        base.Created();

        // Else the keys would stop moving the island as soon as one of its signs stands in the middle.
        BelongsToMap = static item => item.GetAbove<IFollowsWorld>() is not null;
        this.Listen(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, HandleMapEditCameraFocusEvent);
    }

    /// <summary>Lets fingers move the view, or not: lessons hold it still.</summary>
    public void SetTouchAction(bool bEnable) => SetInput(bEnable);

    /// <summary>Glides from place to place. A touch ends it, and so does whoever else moves the view.</summary>
    public void LookAround(params SceneObject[] places)
    {
        // Whoever is quick has left the island already.
        if (Object.IsShown)
        {
            Run(Glide(places));
        }
    }

    protected override bool MayDrag(Vector2 pixel)
    {
        var editor = TileMapEditorManager.GetInstanceWithoutCreate();
        return !editor.Exists() || editor.IsGuest || editor.m_bMovingAll || editor.EraseState
            || (!editor.IsActorAt(pixel) && !editor.m_tileMapEdit.IsBlockMoveable(editor.BlockAt(pixel)));
    }

    protected override void CheckBorder()
    {
        var middle = Middle;
        var inside = Vector2.Clamp(middle, mBottomLeft, mTopRight) - middle;
        Object.LocalPosition += new Vector3(inside.X, 0, inside.Y);
    }

    private void HandleMapEditCameraFocusEvent(int iEventID, object? args)
    {
        if (Object.IsShown && args is SceneObject target && target.Exists())
        {
            FlyTo(target, FocusTime);
        }
    }

    private void FlyTo(SceneObject target, float seconds)
    {
        var size = Object.Get<Camera>()!.OrthographicSize;
        var up = Vector3.Transform(Vector3.UnitY, Object.Rotation) with { Y = 0 };
        var place = target.Position - AboveMiddle * size * up;
        StartMoveCameraToTarget(new Vector2(place.X, place.Z), size, bIsAnimation: true, seconds);
    }

    private IEnumerator<Wait> Glide(SceneObject[] places)
    {
        var (next, end) = (0, Clock.Now + RestTime);
        while (!IsBusy() && (next == 0 || IsGliding()) && places.All(static place => place.Exists()))
        {
            if (Clock.Now >= end)
            {
                if (next == places.Length)
                {
                    yield break;
                }

                FlyTo(places[next++], GlideTime);
                end = Clock.Now + GlideTime + RestTime;
            }

            yield return Wait.Frame;
        }

        if (next > 0 && IsGliding())
        {
            Object.Get<TweenPosition>()?.Enabled = false;
        }
    }

    /// <summary>The player has something else to do.</summary>
    private bool IsBusy() =>
        Pointer.IsHeld || !Object.IsShown || UIRootCacheManager.GetInstance().Peek() is not null || !GuideManager.GetInstance().IsIdle;

    private bool IsGliding() => Object.Get<TweenPosition>() is { Duration: GlideTime } flight && (flight.Enabled || flight.Progress >= 1);
}

using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;

namespace Pimm.Game.Screens.Island;

/// <summary>Tells the buildings outside the player's tiles that they were tapped. Swipes move the view.</summary>
public sealed class FunctionManager : Component
{
    private const float FarthestTouch = 100;

    /// <summary>Where the touch began. Only this one may open, as long as the touch is no swipe.</summary>
    private FunctionOperation? _touched;

    protected override void SwitchedOn()
    {
        Gestures.TouchStart.Add(OnBtnDown);
        Gestures.SwipeStart.Add(OnSwipeStart);
        Gestures.TouchUp.Add(OnBtnUp);
    }

    protected override void SwitchedOff()
    {
        Gestures.TouchStart.Remove(OnBtnDown);
        Gestures.SwipeStart.Remove(OnSwipeStart);
        Gestures.TouchUp.Remove(OnBtnUp);
    }

    private void OnBtnDown(Gesture gesture) => _touched = gesture.Fingers > 1 ? null : BuildingAt(gesture.Position);

    private void OnSwipeStart(Gesture gesture) => _touched = null;

    private void OnBtnUp(Gesture gesture)
    {
        if (gesture.Fingers == 1 && _touched.Exists() && BuildingAt(gesture.Position) == _touched)
        {
            _touched.Open();
        }

        _touched = null;
    }

    /// <summary>
    /// Nothing of the interface, no creature and no block may be before it, nor a screen that fills the window: on the map of the world
    /// fingers touch the land. Visitors have no business in the harbour of others, and nobody has while everything is being moved.
    /// </summary>
    private FunctionOperation? BuildingAt(Vector2 point) =>
        Interface.AreaAt(point) is null && TileMapEditorManager.GetInstanceWithoutCreate() is { IsInSight: true, IsGuest: false, m_bMovingAll: false } island
        && island.EditCamera.IfExists()?.ScreenToRay(point) is { } ray
        && Object.Space.Cast(ray, out var hit, FarthestTouch)
            ? hit.Collider.Object.Get<FunctionOperation>()
            : null;
}

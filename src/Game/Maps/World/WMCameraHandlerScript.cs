using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Maps;

/// <summary>
/// Looks down on a landscape that the player moves with a finger. What was touched stays under the finger, and zooming holds
/// the point under the pointer. The right button, the arrow keys and W, A, S and D move it, whatever lies there.
/// The view never leaves the land between the two corners.
/// </summary>
[Needs(typeof(Camera))]
public class WMCameraHandlerScript : Component
{
    /// <summary>How much of its speed a glide keeps each frame.</summary>
    private const float Friction = 0.88f;

    private const float SlowestGlide = 0.01f;

    /// <summary>Frames. A picture that comes right after a late one hears too little of a finger to tell how fast it is.</summary>
    private const double ShortestMove = 0.5;

    /// <summary>Heights of the picture that a key moves the view in a second.</summary>
    private const float KeySpeed = 0.8f;

    /// <summary>The corners of the land, seen from the object around the camera.</summary>
    public Vector2 mBottomLeft;
    public Vector2 mTopRight;

    /// <summary>Half the visible height when seen from nearest and from farthest.</summary>
    public float ZoomBounds_Min = 4;
    public float ZoomBounds_Max = 8;

    /// <summary>Visible height for each pixel that a pinch opens or closes.</summary>
    public float ZoomSpeedTouch = 0.01f;

    private Camera cam = null!;
    private (float Min, float Max) _usual;
    private Vector2 _glide;

    /// <summary>What the glide would have been one move earlier, and how fast it would have been two earlier.</summary>
    private Vector2 _before;
    private float _earlier;
    private Vector2 _last;

    /// <summary>When, as <see cref="Clock.Heard"/> counts.</summary>
    private double _lastMove;

    /// <summary>How long the finger took for what was heard of it last.</summary>
    private double _frames;
    private bool m_bEnabledDrag;
    private bool m_IsPinching;

    /// <summary>The finger drags something else than the view.</summary>
    private bool _isHandFull;

    /// <summary>Where the right button has the land; null while it is up, or went down on the interface.</summary>
    private Vector2? _held;
    private bool _wasRightDown;

    /// <summary>False while the map moves by itself.</summary>
    public bool bInPut { get; private set; } = true;

    /// <summary>Whether something that lies over the map belongs to it, so that a finger may begin there.</summary>
    [NotAValue]
    public Func<SceneObject, bool> BelongsToMap { get; set; } = _ => false;

    /// <summary>Below the middle of the picture lies this point, seen from the object around the camera.</summary>
    public Vector2 Middle => Local(GroundAt(new Vector2(Screen.Width, Screen.Height) / 2));

    /// <summary>The finger hasn't moved for a whole picture, and leaves the view where it is.</summary>
    private bool HasRested => Clock.Heard.From > _lastMove;

    private Vector3 Base => Object.Parent.IfExists()?.Position ?? Vector3.Zero;

    public void SetInput(bool input)
    {
        (bInPut, _glide) = (input, Vector2.Zero);
        if (input)
        {
            (ZoomBounds_Min, ZoomBounds_Max) = _usual;
        }
    }

    public void SetDragable(bool bEnable) => m_bEnabledDrag = bEnable;

    /// <summary>Brings a point of the land into the middle of the picture.</summary>
    /// <param name="ZoomBounds">Half the visible height; it may lie beyond what a finger can reach.</param>
    public void StartMoveCameraToTarget(Vector2 pos, float ZoomBounds, bool bIsAnimation, float seconds = 0.6f)
    {
        (ZoomBounds_Min, ZoomBounds_Max) = (Math.Min(ZoomBounds_Min, ZoomBounds), Math.Max(ZoomBounds_Max, ZoomBounds));
        var way = pos - Middle;
        var goal = Object.LocalPosition + new Vector3(way.X, 0, way.Y);
        _glide = Vector2.Zero;
        if (!bIsAnimation)
        {
            // Or a flight that is all but over would take the view back.
            Object.Get<TweenPosition>()?.Enabled = false;
            Object.Get<TweenCameraSize>()?.Enabled = false;
            cam.OrthographicSize = ZoomBounds;
            Object.LocalPosition = goal;
            CheckBorder();
            Object.JumpTo(Object.Position);
            return;
        }

        var flight = Object.Ensure<TweenPosition>();
        (flight.From, flight.To, flight.Duration, flight.Easing) = (Object.LocalPosition, goal, seconds, Easing.InOut);
        flight.Restart();
        var zoom = Object.Ensure<TweenCameraSize>();
        (zoom.From, zoom.To, zoom.Duration, zoom.Easing) = (cam.OrthographicSize, ZoomBounds, seconds, Easing.InOut);
        zoom.Restart();
    }

    protected override void Created() => (cam, _usual) = (Object.Get<Camera>()!, (ZoomBounds_Min, ZoomBounds_Max));

    protected override void SwitchedOn()
    {
        Gestures.TouchStart.Add(OnTouch);
        Gestures.SwipeStart.Add(OnDragStart);
        Gestures.Swipe.Add(OnDrag);
        Gestures.SwipeEnd.Add(OnDragEnd);
        Gestures.PinchIn.Add(OnPinchIn);
        Gestures.PinchOut.Add(OnPinchOut);
        Gestures.PinchEnd.Add(OnPinchEnd);
    }

    protected override void SwitchedOff()
    {
        Gestures.TouchStart.Remove(OnTouch);
        Gestures.SwipeStart.Remove(OnDragStart);
        Gestures.Swipe.Remove(OnDrag);
        Gestures.SwipeEnd.Remove(OnDragEnd);
        Gestures.PinchIn.Remove(OnPinchIn);
        Gestures.PinchOut.Remove(OnPinchOut);
        Gestures.PinchEnd.Remove(OnPinchEnd);
        (m_bEnabledDrag, m_IsPinching, _isHandFull, _held, _glide) = (false, false, false, null, Vector2.Zero);
    }

    protected override void EachFrame()
    {
        MoveByRightButton();
        MoveByKeys();
        if (bInPut && !m_bEnabledDrag && _glide.Length() > SlowestGlide)
        {
            MoveBy(_glide);
            _glide *= Friction;
        }
    }

    private void MoveByRightButton()
    {
        var (isDown, place) = (Pointer.IsRightDown, Pointer.Position);
        if (isDown && !_wasRightDown)
        {
            _held = IsOverMap(place) ? place : null;
        }

        _wasRightDown = isDown;
        if (!isDown || !bInPut)
        {
            _held = null;
        }
        else if (_held is { } before && before != place)
        {
            Push(before, place);
            _held = place;
        }
    }

    private void MoveByKeys()
    {
        var way = new Vector2(Keyboard.Horizontal, Keyboard.Vertical);
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        if (way != Vector2.Zero && bInPut && IsOverMap(middle))
        {
            Push(middle + way * (KeySpeed * Screen.Height * Clock.FrameTime), middle);
        }
    }

    /// <summary>Brings what lies under one pixel to another, at once: also out of a flight.</summary>
    private void Push(Vector2 from, Vector2 to)
    {
        Object.Get<TweenPosition>()?.Enabled = false;
        _glide = Vector2.Zero;
        MoveBy(Local(GroundAt(from)) - Local(GroundAt(to)));
    }

    /// <summary>The first move of a swipe tells all that the finger did since then. On a slow computer the whole swipe can lie in one picture.</summary>
    private void OnTouch(Gesture gesture) => (_lastMove, _frames) = (Clock.Heard.Until, Clock.Heard.Until - Clock.Heard.From);

    private void OnDragStart(Gesture gesture)
    {
        m_bEnabledDrag = bInPut && IsOverMap(gesture.Start) && MayDrag(gesture.Start);
        (_isHandFull, _last, _before, _glide) = (!m_bEnabledDrag, gesture.Start, Vector2.Zero, Vector2.Zero);
        if (m_bEnabledDrag)
        {
            // The finger is stronger than a flight.
            Object.Get<TweenPosition>()?.Enabled = false;
        }
    }

    private void OnDrag(Gesture gesture)
    {
        if (m_IsPinching)
        {
            // The view goes on from here with the finger that stays.
            (_last, _glide) = (gesture.Position, Vector2.Zero);
        }
        else if (m_bEnabledDrag && gesture.Finger == 0)
        {
            if (Clock.Heard.Until > _lastMove)
            {
                _frames = Clock.Heard.Until - _lastMove;
                (_earlier, _before, _glide) = (_before.Length(), HasRested ? Vector2.Zero : _glide, Vector2.Zero);
            }

            var way = Local(GroundAt(_last)) - Local(GroundAt(gesture.Position));
            _glide += way / (float)Math.Max(_frames, ShortestMove);
            (_last, _lastMove) = (gesture.Position, Clock.Heard.Until);
            MoveBy(way);
        }
    }

    private void OnDragEnd(Gesture gesture)
    {
        (m_bEnabledDrag, _isHandFull) = (false, false);
        if (HasRested)
        {
            _glide = Vector2.Zero;
        }
        else if (Clock.Heard.Until <= _lastMove && Vector2.Dot(_before, _glide) > 0)
        {
            // It has lifted in the middle of a frame, and moved only for a part of it. Who was slowing down wants to stay there.
            var speed = Math.Min(_before.Length(), (2 * _before.Length()) - _earlier);
            _glide = speed > _glide.Length() ? Vector2.Normalize(_before) * speed : _glide;
        }
    }

    private void OnPinchIn(Gesture gesture) => OnPinch(gesture, gesture.Delta);

    private void OnPinchOut(Gesture gesture) => OnPinch(gesture, -gesture.Delta);

    private void OnPinch(Gesture gesture, float offset)
    {
        if (gesture.Distance > 0)
        {
            // Both fingers have to be meant for the view.
            if (_isHandFull || !IsOverMap(gesture.Start) || !IsOverMap(2 * gesture.Position - gesture.Start))
            {
                return;
            }

            m_IsPinching = true;
        }

        ZoomCamera(offset, gesture.Position);
    }

    private void OnPinchEnd(Gesture gesture) => m_IsPinching = false;

    private void ZoomCamera(float offset, Vector2 zoomPos)
    {
        if (bInPut && IsOverMap(zoomPos))
        {
            // A flight would take it back in the next frame.
            Object.Get<TweenPosition>()?.Enabled = false;
            Object.Get<TweenCameraSize>()?.Enabled = false;
            var before = GroundAt(zoomPos);
            cam.OrthographicSize = Math.Clamp(cam.OrthographicSize + offset * ZoomSpeedTouch, ZoomBounds_Min, ZoomBounds_Max);
            var moved = before - GroundAt(zoomPos);
            MoveBy(new Vector2(moved.X, moved.Z));
        }
    }

    /// <summary>Whether a swipe that begins here is meant for the view.</summary>
    protected virtual bool MayDrag(Vector2 pixel) => true;

    private bool IsOverMap(Vector2 pixel) => Interface.AreaAt(pixel) is not { } area || BelongsToMap(area.Object);

    private void MoveBy(Vector2 way)
    {
        Object.LocalPosition += new Vector3(way.X, 0, way.Y);
        CheckBorder();
    }

    /// <summary>Pushes the view back over the land. Where it shows more than there is, the land stands in its middle.</summary>
    protected virtual void CheckBorder()
    {
        var low = Local(GroundAt(Vector2.Zero));
        var high = Local(GroundAt(new Vector2(Screen.Width, Screen.Height)));
        Object.LocalPosition += new Vector3(
            WayBack(low.X, high.X, mBottomLeft.X, mTopRight.X), 0, WayBack(low.Y, high.Y, mBottomLeft.Y, mTopRight.Y));

        static float WayBack(float low, float high, float first, float last) =>
            high - low >= last - first ? (first + last - low - high) / 2
            : low < first ? first - low
            : high > last ? last - high
            : 0;
    }

    private Vector3 GroundAt(Vector2 pixel)
    {
        var ray = cam.ScreenToRay(pixel);
        var height = ray.Start.Y - Base.Y;
        return ray.Start - ray.Direction * (height / ray.Direction.Y);
    }

    private Vector2 Local(Vector3 point)
    {
        var seen = point - Base;
        return new Vector2(seen.X, seen.Z);
    }
}

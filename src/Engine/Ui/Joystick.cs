using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// A stick under the thumb. A finger that goes down in its object's hit area moves the knob. X is to the right, y becomes
/// the world's z.
/// </summary>
[Needs(typeof(HitArea))]
public sealed class Joystick : Component, ICarrier
{
    private bool _isHeld;
    private bool _isMoved;
    private Vector2 _start;
    private Vector3 _knobAtRest;
    private Vector3 _stickAtRest;

    /// <summary>What stands around the knob. It comes to the finger, unless the stick is fixed.</summary>
    public SceneObject? Stick { get; set; }

    public SceneObject? Knob { get; set; }

    /// <summary>How far the knob goes from its middle, in units.</summary>
    public float Radius { get; set; } = 50;

    public bool Fixed { get; set; }

    /// <summary>The arrows, or W, A, S and D, move it too.</summary>
    public bool Keys { get; set; }

    /// <summary>Where the stick points; its length is 1 at most.</summary>
    public Vector2 Axis { get; private set; }

    public Notice<Joystick> MoveStart { get; } = new();

    /// <summary>Told in every frame while the stick is held.</summary>
    public Notice<Joystick> Move { get; } = new();

    public Notice<Joystick> MoveEnd { get; } = new();

    Vector2 ICarrier.Ahead => _isHeld ? (AxisAt(Devices.PointerNow) - Axis) * Radius : Vector2.Zero;

    /// <summary>Does a point of the screen belong to a joystick? Touches there are left to it.</summary>
    public static bool Owns(Vector2 pixel) =>
        World.FindAll<Joystick>().Exists(joystick => joystick.Object.Get<HitArea>()!.Covers(Interface.ToWorld(pixel)));

    protected internal override void Created()
    {
        var area = Object.Get<HitArea>()!;
        area.Press.Add(OnPress);
        area.Release.Add(OnRelease);

        // Whoever listens to drags gets them, not a list around.
        area.Drag.Add(static _ => { });
        (_knobAtRest, _stickAtRest) = (Knob?.LocalPosition ?? default, Stick?.LocalPosition ?? default);
        if (Knob?.Widget is { } knob)
        {
            knob.Carrier = this;
        }
    }

    protected internal override void SwitchedOff()
    {
        _isHeld = false;
        Show(Vector2.Zero);
        if (_isMoved)
        {
            _isMoved = false;
            MoveEnd.Tell(this);
        }
    }

    protected internal override void EachFrame()
    {
        var keys = Keys ? new Vector2(Keyboard.Horizontal, Keyboard.Vertical) : Vector2.Zero;
        var isMoved = _isHeld || keys != Vector2.Zero;
        Show(_isHeld ? AxisAt(Pointer.Position) : keys.Length() > 1 ? Vector2.Normalize(keys) : keys);
        if (isMoved != _isMoved)
        {
            _isMoved = isMoved;
            (isMoved ? MoveStart : MoveEnd).Tell(this);
        }

        if (isMoved)
        {
            Move.Tell(this);
        }
    }

    private void OnPress(HitArea area)
    {
        _isHeld = true;
        if (Stick.Exists() && !Fixed)
        {
            Stick.Position = Interface.ToWorld(Pointer.Position) with { Z = Stick.Position.Z };
        }

        _start = Interface.ToScreen((Stick ?? Object).Position);
    }

    private void OnRelease(HitArea area)
    {
        _isHeld = false;
        if (Stick.Exists())
        {
            Stick.LocalPosition = _stickAtRest;
        }
    }

    private Vector2 AxisAt(Vector2 pixel)
    {
        var way = (pixel - _start) / (Interface.PixelsPerUnit * Radius);
        return way.Length() > 1 ? Vector2.Normalize(way) : way;
    }

    private void Show(Vector2 axis)
    {
        Axis = axis;
        if (Knob.Exists())
        {
            Knob.LocalPosition = _knobAtRest + new Vector3(axis * Radius, 0);
            if (_isHeld)
            {
                Knob.ForgetLastPicture();
            }
        }
    }
}

using Pimm.Engine.Drawing;
using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// A panel whose content moves under the finger or the wheel, from top to bottom or from left to right. What stands
/// directly in it begins at that start; anything else may be placed by hand. Covered content stays alive.
/// </summary>
[Element]
[Needs(typeof(HitArea))]
public sealed class ScrollView : Panel
{
    private const float UnitsOfNotch = 90;
    private const float UsualStrength = 10;
    private const float Friction = 3.5f;
    private const float SlowestSpeed = 8;

    private bool _horizontal;
    private float _maxHeight;
    private bool _centers;
    private bool _snaps;
    private bool _isHeld;
    private bool _rests;
    private float _pulled;
    private float _speed;
    private float? _target;
    private float _strength = UsualStrength;
    private SceneObject? _centred;

    public ScrollView() => Clips = true;

    public bool Horizontal
    {
        get => _horizontal;
        set => Set(ref _horizontal, value);
    }

    /// <summary>As high as the content needs, up to this; 0 for a height that doesn't depend on the content.</summary>
    public float MaxHeight
    {
        get => _maxHeight;
        set => Set(ref _maxHeight, value);
    }

    /// <summary>What is shorter than the view stands in its middle, not at its start.</summary>
    public bool Centers
    {
        get => _centers;
        set => Set(ref _centers, value);
    }

    /// <summary>Comes to rest with one item of its content in the middle.</summary>
    public bool Snaps
    {
        get => _snaps;
        set => _snaps = value;
    }

    /// <summary>Told with the item that has come to rest in the middle, after <see cref="CenterOn"/> or by itself.</summary>
    public Notice<SceneObject> Centered { get; } = new();

    /// <summary>How far the content has moved: 0 shows its start, larger values what comes later.</summary>
    [NotAValue]
    public float Offset
    {
        get => _horizontal ? ClipOffset.X : -ClipOffset.Y;
        set
        {
            Stop();
            Show(value);
        }
    }

    /// <summary>The offsets between which the content fills the view.</summary>
    public (float From, float To) Range
    {
        get
        {
            var (low, high) = Interface.AreaOf(Object);
            var (from, to) = _horizontal
                ? (low.X - Corner.X, high.X - Corner.X - Extent.X)
                : (Corner.Y + Extent.Y - high.Y, Corner.Y - low.Y);
            return (Math.Min(from, 0), Math.Max(to, 0));
        }
    }

    private protected override Vector2 Moved => -ClipOffset;

    private protected override bool WantsAllHeight => _maxHeight <= 0;

    /// <summary>Only edges behind which there is more fade.</summary>
    private protected override Edges ShownSoftness
    {
        get
        {
            if (Softness == default)
            {
                return default;
            }

            var ((from, to), offset, soft) = (Range, Offset, Softness);
            var (before, after) = (Math.Max(offset - from, 0), Math.Max(to - offset, 0));
            return _horizontal
                ? soft with { Left = Math.Min(soft.Left, before), Right = Math.Min(soft.Right, after) }
                : soft with { Top = Math.Min(soft.Top, before), Bottom = Math.Min(soft.Bottom, after) };
        }
    }

    /// <summary>The nearest list around an object that can scroll in a direction; in any, for zero.</summary>
    internal static ScrollView? Around(SceneObject item, Vector2 way)
    {
        for (var list = item.GetAbove<ScrollView>(); list is not null; list = list.Object.Parent?.GetAbove<ScrollView>())
        {
            if (list.IsOn && (way == Vector2.Zero || list._horizontal == MathF.Abs(way.X) > MathF.Abs(way.Y)) && list.Range is var (from, to) && from < to)
            {
                return list;
            }
        }

        return null;
    }

    public void BackToStart() => Offset = 0;

    public void MoveBy(float units) => Offset += units;

    /// <summary>Glides to an offset.</summary>
    public void SpringTo(float offset, float strength = UsualStrength)
    {
        Stop();
        (_target, _strength) = (offset, strength);
    }

    /// <summary>Glides until an item is in the middle, or as near to it as the ends allow.</summary>
    public void CenterOn(SceneObject item)
    {
        // Asking for the ends puts the content in its place, which may be new.
        var (from, to) = Range;
        var at = Object.ToLocal(item.Position).AsVector2();
        var middle = Corner + Extent / 2;
        SpringTo(Math.Clamp(_horizontal ? at.X - middle.X : middle.Y - at.Y, from, to));
        _centred = item;
    }

    internal void Grab()
    {
        Stop();
        (_isHeld, _pulled) = (true, Offset);
    }

    /// <param name="move">In pixels.</param>
    internal void DragBy(Vector2 move)
    {
        var units = Along(move);
        _pulled += units;
        _speed = float.Lerp(_speed, units / Clock.RealFrameTime, 0.6f);
        Show(Yield(_pulled));
    }

    internal void LetGo()
    {
        _isHeld = false;
        if (_snaps)
        {
            SnapTo(Offset + _speed / Friction);
        }
    }

    internal void Turn(float notches)
    {
        var (from, to) = Range;
        SpringTo(Math.Clamp((_target ?? Offset) - notches * UnitsOfNotch, from, to), UsualStrength * 1.5f);
    }

    internal override void Animate()
    {
        var time = Clock.RealFrameTime;
        if (_isHeld)
        {
            // The finger rests: letting go must not throw the content.
            _speed *= Pointer.Delta == Vector2.Zero ? 0.5f : 1;
            return;
        }

        if (_target is { } target)
        {
            var next = float.Lerp(Offset, target, 1 - MathF.Exp(-_strength * time));
            var hasArrived = MathF.Abs(next - target) < 0.5f;
            Show(hasArrived ? target : next);
            if (hasArrived)
            {
                Arrive();
            }

            return;
        }

        if (_speed != 0)
        {
            Show(Offset + _speed * time);
            _speed *= MathF.Exp(-Friction * time);
            _speed = MathF.Abs(_speed) < SlowestSpeed ? 0 : _speed;
        }

        if (!_rests)
        {
            var (from, to) = Range;
            _rests = _speed == 0;
            if (Offset < from || Offset > to)
            {
                SpringTo(Math.Clamp(Offset, from, to));
            }
        }
    }

    internal override Matrix3x2? FindShift(Matrix3x2 place)
    {
        if (!_isHeld)
        {
            return null;
        }

        // The content follows the finger also between the game's frames.
        var ahead = Yield(_pulled + Along(Devices.PointerNow - Pointer.Position)) - Offset;
        return Matrix3x2.CreateTranslation(_horizontal ? new Vector2(-ahead, 0) : new Vector2(0, ahead));
    }

    private protected override float ContentHeight(float width)
    {
        var highest = 0f;
        foreach (var child in Object.Children)
        {
            if (child is { Active: true, Widget: { } item })
            {
                highest = Math.Max(highest, item.WantedHeight(WidthOf(item, width)));
            }
        }

        return Math.Min(highest, _maxHeight);
    }

    private protected override void ArrangeInside()
    {
        _rests = false;
        foreach (var child in Object.Children)
        {
            if (child is not { Active: true, Widget: { } item })
            {
                PlaceInside(child, child.LocalPosition.AsVector2());
                continue;
            }

            // Across the list its content fills the view; along it, it is as long as it needs.
            var width = WidthOf(item, Given.X);
            var height = !_horizontal || item.HasHeight || item.KeepsShape ? item.HeightIn(Given.Y, Given.Y, width, isArranged: false) : Given.Y;
            var isShort = _centers && (_horizontal ? width < Given.X : height < Given.Y);
            Place(item, Room, new Vector2(width, height), _horizontal && !isShort ? 0 : 0.5f, _horizontal || isShort ? 0.5f : 1);
        }
    }

    private float WidthOf(Widget item, float own) =>
        _horizontal || item.HasWidth || item.KeepsShape ? item.WidthIn(own, own, isArranged: false) : own;

    private float Along(Vector2 pixels) => (_horizontal ? -pixels.X : pixels.Y) / Interface.PixelsPerUnit;

    /// <summary>Beyond its ends the content follows more and more slowly.</summary>
    private float Yield(float offset)
    {
        var (from, to) = Range;
        var most = (_horizontal ? Extent.X : Extent.Y) / 3;
        var over = offset < from ? offset - from : offset > to ? offset - to : 0;
        return offset - over + over / (1 + MathF.Abs(over) / most) * 0.6f;
    }

    private void Stop()
    {
        (_target, _speed, _centred, _strength) = (null, 0, null, UsualStrength);
    }

    private void Show(float offset)
    {
        _rests = false;
        var before = ClipOffset;
        ClipOffset = _horizontal ? new Vector2(offset, 0) : new Vector2(0, -offset);
        Object.LocalPosition += new Vector3(before - ClipOffset, 0);
        if (_isHeld)
        {
            Object.ForgetLastPicture();
        }
    }

    private void Arrive()
    {
        var item = _centred;
        Stop();
        if (item.Exists())
        {
            Centered.Tell(item);
        }
    }

    /// <summary>Chooses the item that would come to rest nearest to the middle.</summary>
    private void SnapTo(float offset)
    {
        SceneObject? nearest = null;
        var least = float.MaxValue;
        var middle = Corner + Extent / 2;
        foreach (var content in Object.Children)
        {
            foreach (var item in content.Children)
            {
                var at = Object.ToLocal(item.Position).AsVector2();
                var distance = MathF.Abs((_horizontal ? at.X - middle.X : middle.Y - at.Y) - offset);
                if (item.Active && distance < least)
                {
                    (nearest, least) = (item, distance);
                }
            }
        }

        if (nearest is not null)
        {
            CenterOn(nearest);
        }
    }
}

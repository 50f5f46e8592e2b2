using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// A sprite that gives under the finger. If there is a sprite of the same name with "_pressed" or "_off" at its end, it
/// shows that while it is held or can't be used.
/// </summary>
[Element]
[Needs(typeof(HitArea))]
public class Button : Sprite
{
    // How far the face of the art's buttons sinks into the rim below it.
    private const float FaceSinks = 3.5f;

    private const float HeldScale = 0.96f;
    private const float HoverLight = 0.12f;
    private const double HeldSeconds = 0.06;
    private const double FreeSeconds = 0.28;

    private bool _usable = true;
    private bool _isHeld;
    private bool _isHovered;
    private float _from = 1;
    private double _since = double.MinValue;

    /// <summary>False greys the button and all on it, and it doesn't answer. <see cref="HitArea"/> alone switches off only the answer.</summary>
    public bool Usable
    {
        get => _usable;
        set
        {
            if (_usable != value)
            {
                _usable = value;
                Area.Enabled = value;
                Grey = !value && !Sprites.Exists(Image + "_off");
                Redraw();
            }
        }
    }

    public HitArea Area => Object.Get<HitArea>()!;

    /// <summary>Told when the button was clicked.</summary>
    [NotAValue]
    public Notice<HitArea> Click => Area.Click;

    private protected override string ShownImage => WithLook(_isHeld ? "_pressed" : _usable ? "" : "_off");

    internal override Vector2 Sinks =>
        _isHeld && ShownImage != Image ? new Vector2(0, -FaceSinks * Object.Scale.Y * Interface.Height / UIRoot.WorldHeight) : Vector2.Zero;

    internal override Matrix3x2? FindShift(Matrix3x2 place)
    {
        var area = Area;
        var (isHeld, isHovered) = (area.IsHeld, area.IsHovered && area.IsOn);
        if (isHeld != _isHeld)
        {
            (_from, _since) = (Scale(), Clock.RealNow);
        }

        if ((isHeld, isHovered) != (_isHeld, _isHovered))
        {
            (_isHeld, _isHovered, NeedsFigure) = (isHeld, isHovered, true);
        }

        var scale = Scale();
        if (scale != (isHeld ? HeldScale : 1))
        {
            Interface.Changed();
        }

        return scale == 1 ? null : Matrix3x2.CreateScale(scale, Vector2.Transform(Corner + Extent / 2, place));
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        base.Draw(figure, pixels);
        if (_isHovered && !_isHeld)
        {
            // The same picture once more, as light.
            var gleam = new PartialFill(figure, Corner, Extent, 1, FillFrom.Left, Color.White.WithAlpha(HoverLight).ToBytes());
            figure.AddSprite(ShownImage, Atlas, (Corner, Extent), gleam, InterfaceLook.Light, Flipped);
        }
    }

    private float Scale()
    {
        var time = (float)((Clock.RealNow - _since) / (_isHeld ? HeldSeconds : FreeSeconds));
        return float.Lerp(_from, _isHeld ? HeldScale : 1, (_isHeld ? Easing.Out : Easing.Overshoot).At(time));
    }

    /// <summary>The sprite for a look, or the plain one where there is none.</summary>
    private protected string WithLook(string ending) => Sprites.Exists(Image + ending) ? Image + ending : Image!;
}

using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>From where a picture fills up when only a part of it is shown.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Clockwise from the top, like the hand of a clock.</summary>
    Clockwise,
}

/// <summary>
/// A picture of an atlas. An unknown or empty name shows nothing. Black as its colour means the greyed look of what can't
/// be used, not a black picture.
/// </summary>
[Element]
public class Sprite : Widget
{
    private string _image = "";
    private Atlas? _atlas;
    private float _fill = 1;
    private FillFrom _fillFrom;
    private bool _flipped;
    private bool _addsLight;

    /// <summary>The sprite's name, which is that of its SVG file.</summary>
    [NamesSprite]
    public string? Image
    {
        get => _image;
        set
        {
            value ??= "";
            if (_image != value)
            {
                _image = value;
                Unsettle();
                Redraw();
            }
        }
    }

    /// <summary>Looked through before all others. Needed only where two atlases have sprites of one name.</summary>
    public Atlas? Atlas
    {
        get => _atlas;
        set
        {
            _atlas = value;
            Unsettle();
            Redraw();
        }
    }

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public float Fill
    {
        get => _fill;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (_fill != value)
            {
                _fill = value;
                Redraw();
            }
        }
    }

    public FillFrom FillFrom
    {
        get => _fillFrom;
        set => Show(ref _fillFrom, value);
    }

    /// <summary>Mirrored left to right.</summary>
    public bool Flipped
    {
        get => _flipped;
        set => Show(ref _flipped, value);
    }

    /// <summary>Adds light to what lies behind instead of covering it: shines and glows.</summary>
    public bool AddsLight
    {
        get => _addsLight;
        set => Show(ref _addsLight, value);
    }

    /// <summary>What is drawn at this moment: looks like pressed ones have sprites of their own.</summary>
    private protected virtual string ShownImage => _image;

    protected internal override void Draw(Figure figure, float pixels)
    {
        var (look, color) = FindLook(_addsLight);
        var (corner, extent) = (Corner, Extent);
        figure.AddSprite(ShownImage, _atlas, (corner, extent), new PartialFill(figure, corner, extent, _fill, _fillFrom, color), look, _flipped);
    }

    /// <summary>Only nine slices can be stretched without harm.</summary>
    private protected override Vector2? Shape =>
        Padding is null && Sprites.Find(Image, _atlas, out var sprite, out _) && sprite.Border == default ? sprite.Size : null;

    private protected override float ContentWidth() => KeepsShape ? base.ContentWidth() : Math.Max(base.ContentWidth(), SmallestSize.X);

    private protected override float ContentHeight(float width) => KeepsShape ? base.ContentHeight(width) : Math.Max(base.ContentHeight(width), SmallestSize.Y);

    /// <summary>Without content a sprite has its natural size; around content it keeps at least its edges.</summary>
    private Vector2 SmallestSize =>
        !Sprites.Find(Image, _atlas, out var sprite, out _) ? Vector2.Zero : Padding is null ? sprite.Size : sprite.Border.Size;
}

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
            if (_image != value)
            {
                _image = value ?? "";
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
        set
        {
            _fillFrom = value;
            Redraw();
        }
    }

    /// <summary>Mirrored left to right.</summary>
    public bool Flipped
    {
        get => _flipped;
        set
        {
            _flipped = value;
            Redraw();
        }
    }

    /// <summary>Adds light to what lies behind instead of covering it: shines and glows.</summary>
    public bool AddsLight
    {
        get => _addsLight;
        set
        {
            _addsLight = value;
            Redraw();
        }
    }

    /// <summary>Gives the sprite back its natural size.</summary>
    public void TakeNaturalSize() => SetSize(Vector2.Zero);

    protected internal override void Draw(Figure figure, float pixels)
    {
        if (!Sprites.Find(Image, _atlas, out var sprite, out var atlas) || _fill <= 0)
        {
            return;
        }

        var (look, color) = FindLook(_addsLight);
        figure.Use(atlas.Page(sprite.Page, Interface.PixelsPerUnit), null, look);
        var outset = sprite.Outset;
        var low = Corner - new Vector2(outset.Left, outset.Bottom);
        var high = Corner + Extent + new Vector2(outset.Right, outset.Top);
        var (texelLow, texelHigh) = (new Vector2(sprite.UpperLeft.X, sprite.LowerRight.Y), new Vector2(sprite.LowerRight.X, sprite.UpperLeft.Y));
        if (_flipped)
        {
            (texelLow.X, texelHigh.X) = (texelHigh.X, texelLow.X);
        }

        var fill = new PartialFill(figure, Corner, Extent, _fill, _fillFrom, color);
        if (sprite.Border == default)
        {
            fill.Add(low, high, texelLow, texelHigh);
        }
        else
        {
            AddSlices(fill, sprite, low, high, texelLow, texelHigh);
        }
    }

    private protected override float ContentWidth()
    {
        var natural = Sprites.Find(Image, _atlas, out var sprite, out _) ? sprite : null;
        return Padding is null ? natural?.Size.X ?? 0 : Math.Max(base.ContentWidth(), natural?.Border.Size.X ?? 0);
    }

    private protected override float ContentHeight(float width)
    {
        var natural = Sprites.Find(Image, _atlas, out var sprite, out _) ? sprite : null;
        return Padding is null ? natural?.Size.Y ?? 0 : Math.Max(base.ContentHeight(width), natural?.Border.Size.Y ?? 0);
    }

    /// <summary>The corners and edges keep their size, the middle is stretched. Where there is no room for them, they shrink.</summary>
    private void AddSlices(PartialFill fill, AtlasSprite sprite, Vector2 low, Vector2 high, Vector2 texelLow, Vector2 texelHigh)
    {
        var (border, outset) = (sprite.Border, sprite.Outset);
        if (_flipped)
        {
            border = border with { Left = border.Right, Right = border.Left };
            outset = outset with { Left = outset.Right, Right = outset.Left };
        }

        var fit = MathF.Min(Fit(border.Size.X, Extent.X), Fit(border.Size.Y, Extent.Y));
        var texel = (texelHigh - texelLow) / (sprite.Size + outset.Size);
        var (near, far) = (new Vector2(border.Left, border.Bottom), new Vector2(border.Right, border.Top));
        Span<Vector2> at = [low, Corner + near * fit, Corner + Extent - far * fit, high];
        Span<Vector2> texels =
        [
            texelLow,
            texelLow + (near + new Vector2(outset.Left, outset.Bottom)) * texel,
            texelHigh - (far + new Vector2(outset.Right, outset.Top)) * texel,
            texelHigh,
        ];
        for (var x = 0; x < 3; x++)
        {
            for (var y = 0; y < 3; y++)
            {
                fill.Add(
                    new Vector2(at[x].X, at[y].Y),
                    new Vector2(at[x + 1].X, at[y + 1].Y),
                    new Vector2(texels[x].X, texels[y].Y),
                    new Vector2(texels[x + 1].X, texels[y + 1].Y));
            }
        }

        static float Fit(float edges, float length) => edges > length ? length / edges : 1;
    }
}

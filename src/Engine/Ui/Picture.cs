using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>A texture: a background, a portrait, something downloaded. A missing one leaves what was shown before.</summary>
[Element]
public sealed class Picture : Widget
{
    private Texture? _texture;
    private Texture? _mask;
    private bool _covers;

    /// <summary>In templates by name.</summary>
    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (value is not null)
            {
                _texture = value;
                Unsettle();
                Redraw();
            }
        }
    }

    /// <summary>Its alpha cuts the texture into shape; null for none.</summary>
    public Texture? Mask
    {
        get => _mask;
        set
        {
            _mask = value;
            Redraw();
        }
    }

    /// <summary>Keeps the texture's proportions and cuts off what is too wide or too high: backgrounds of any window.</summary>
    public bool Covers
    {
        get => _covers;
        set
        {
            _covers = value;
            Redraw();
        }
    }

    /// <summary>Shows a texture by name. False when there is none.</summary>
    public bool Show(string? name)
    {
        Texture = Assets.Get<Texture>(name);
        return string.Equals(_texture?.Name, name, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Takes the largest size that fits into a box and keeps the texture's proportions.</summary>
    public void FitInto(Vector2 box)
    {
        if (_texture is { Size: { X: > 0, Y: > 0 } size })
        {
            SetSize(size * Math.Min(box.X / size.X, box.Y / size.Y));
        }
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        if (_texture is null)
        {
            return;
        }

        var (look, color) = FindLook(addsLight: false);
        figure.Use(_texture.Bitmap, _mask?.Bitmap, look);
        var part = Extent / _texture.Size;
        var shown = _covers ? part / Math.Max(part.X, part.Y) : Vector2.One;
        var cut = (Vector2.One - shown) / 2;
        figure.Rectangle(Corner, Corner + Extent, new Vector2(cut.X, 1 - cut.Y), new Vector2(1 - cut.X, cut.Y), color, color);
    }

    private protected override Vector2? Shape => _texture?.Size;
}

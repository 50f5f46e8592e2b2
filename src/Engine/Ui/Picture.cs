using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>A texture: a background, a portrait, something downloaded. A missing one leaves what was shown before.</summary>
[Element]
public sealed class Picture : Widget
{
    private Texture? _texture;
    private Texture? _mask;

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
        figure.Rectangle(Corner, Corner + Extent, Vector2.UnitY, Vector2.UnitX, color, color);
    }

    private protected override float ContentWidth() => _texture?.Size.X ?? 0;

    private protected override float ContentHeight(float width) => _texture?.Size.Y ?? 0;
}

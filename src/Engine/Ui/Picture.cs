using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// A texture: a background, a portrait, something downloaded. A missing one leaves what was shown before. Small pictures
/// are sprites, so it can show those too; what was set last is seen.
/// </summary>
[Element]
public sealed class Picture : Sprite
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
                (_texture, Image) = (value, null);
                Unsettle();
                Redraw();
            }
        }
    }

    /// <summary>Its alpha cuts the texture into shape; null for none.</summary>
    public Texture? Mask
    {
        get => _mask;
        set => Show(ref _mask, value);
    }

    /// <summary>Keeps the texture's proportions and cuts off what is too wide or too high: backgrounds of any window.</summary>
    public bool Covers
    {
        get => _covers;
        set => Show(ref _covers, value);
    }

    /// <summary>Whether it hides everything below it, wherever it reaches.</summary>
    internal bool IsOpaque => _covers && !IsSprite && _mask is null && Color.A >= 1 && _texture?.IsOpaque == true;

    private bool IsSprite => Image is { Length: > 0 };

    /// <summary>Shows a sprite or a texture by name. False when there is neither.</summary>
    public bool Show(string? name)
    {
        if (name is not null && Sprites.Exists(name))
        {
            Image = name;
            return true;
        }

        Texture = Assets.Get<Texture>(name);
        return !IsSprite && string.Equals(_texture?.Name, name, StringComparison.OrdinalIgnoreCase);
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        if (IsSprite || _texture is null)
        {
            base.Draw(figure, pixels);
            return;
        }

        var (look, color) = FindLook(addsLight: false);
        figure.Use(_texture.Bitmap, _mask?.Bitmap, look);
        var part = Extent / _texture.Size;
        var shown = _covers ? part / Math.Max(part.X, part.Y) : Vector2.One;
        var cut = (Vector2.One - shown) / 2;
        figure.Rectangle(Corner, Corner + Extent, new Vector2(cut.X, 1 - cut.Y), new Vector2(1 - cut.X, cut.Y), color, color);
    }

    private protected override Vector2? Shape => IsSprite ? base.Shape : _texture?.Size;
}

using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// Shows the picture of a hero, an item, a flag, by the name that a table gives. What isn't there leaves the picture as it
/// was. Large art may come in two halves: its colours, and a shape that other textures may share.
/// </summary>
[Needs(typeof(Picture))]
public sealed class UITextureInfo : Component
{
    public Picture? mTexture;
    public string mLocalPath = "Texture/";

    private Texture? _ownMask;
    private bool _knowsOwnMask;

    /// <param name="textureAlpha">The shape of a texture in halves; without a name, the one that belongs to it.</param>
    /// <param name="usePrefabAlpha">Has the template's own mask cut out a whole texture.</param>
    public void SetDisplay(string? textureName, bool useAlpha = true, string? textureAlpha = null, bool usePrefabAlpha = false)
    {
        if (string.IsNullOrEmpty(textureName) || FindPicture() is not { } picture)
        {
            return;
        }

        if (!_knowsOwnMask)
        {
            (_knowsOwnMask, _ownMask) = (true, picture.Mask);
        }

        if (picture.Show(textureName))
        {
            picture.Mask = usePrefabAlpha ? _ownMask : null;
        }
        else if (Assets.Get<Texture>(textureName + "_RGB") is { } colors && Assets.Get<Texture>(textureAlpha ?? textureName + "_Alpha") is { } shape)
        {
            (picture.Texture, picture.Mask) = (colors, shape);
        }
    }

    public string GetPath(enTextureType type) => type switch
    {
        enTextureType.ITEM => mLocalPath + "Equip/",
        enTextureType.TANK => mLocalPath + "Tank/",
        _ => mLocalPath,
    };

    /// <summary>Sets the size in whole units; (0, 0) is the picture's own.</summary>
    public void SetSize(Vector2 size) => FindPicture()?.SetSize(new Vector2((int)size.X, (int)size.Y));

    /// <summary>Fits the picture into a box and keeps its proportions.</summary>
    public void SetSizeByRatio(Vector2 size)
    {
        if (FindPicture() is not { } picture)
        {
            return;
        }

        picture.SetSize(Vector2.Zero);
        if (picture.Extent is { X: > 0, Y: > 0 } own)
        {
            var ratio = own.Y / own.X;
            picture.SetSize(ratio > size.Y / size.X
                ? new Vector2(MathF.Ceiling(size.Y / ratio), MathF.Ceiling(size.Y))
                : new Vector2(MathF.Ceiling(size.X), MathF.Ceiling(size.X * ratio)));
        }
    }

    private Picture? FindPicture() => mTexture.Exists() ? mTexture : mTexture = Object.Get<Picture>();
}

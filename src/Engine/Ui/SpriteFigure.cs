using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

internal static class SpriteFigure
{
    /// <summary>Adds a sprite that fills a rectangle; nothing for unknown names.</summary>
    /// <param name="fill">How much of it is shown, and in which colour.</param>
    public static void AddSprite(
        this Figure figure,
        string? name,
        Atlas? first,
        (Vector2 Corner, Vector2 Extent) area,
        in PartialFill fill,
        InterfaceLook look = InterfaceLook.Normal,
        bool isFlipped = false)
    {
        if (!Sprites.Find(name, first, out var sprite, out var atlas))
        {
            return;
        }

        figure.Use(atlas.Page(sprite.Page, Interface.PixelsPerUnit), null, look);
        var (border, outset) = (sprite.Border, sprite.Outset);
        var (texelLow, texelHigh) = (new Vector2(sprite.UpperLeft.X, sprite.LowerRight.Y), new Vector2(sprite.LowerRight.X, sprite.UpperLeft.Y));
        if (isFlipped)
        {
            (texelLow.X, texelHigh.X) = (texelHigh.X, texelLow.X);
            border = border with { Left = border.Right, Right = border.Left };
            outset = outset with { Left = outset.Right, Right = outset.Left };
        }

        var (corner, extent) = area;
        var low = corner - new Vector2(outset.Left, outset.Bottom);
        var high = corner + extent + new Vector2(outset.Right, outset.Top);
        if (border == default)
        {
            fill.Add(low, high, texelLow, texelHigh);
            return;
        }

        // The corners and edges keep their size, the middle is stretched. Where there is no room for them, they shrink.
        var fit = MathF.Min(Fit(border.Size.X, extent.X), Fit(border.Size.Y, extent.Y));
        var texel = (texelHigh - texelLow) / (sprite.Size + outset.Size);
        var (near, far) = (new Vector2(border.Left, border.Bottom), new Vector2(border.Right, border.Top));
        Span<Vector2> at = [low, corner + near * fit, corner + extent - far * fit, high];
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

using Pimm.Engine.Text;

namespace Pimm.Engine.Ui;

/// <summary>How letters are drawn.</summary>
/// <param name="Size">In units.</param>
/// <param name="Pixels">Pixels of the window for one unit.</param>
internal readonly record struct LetterStyle(float Size, float Pixels, bool Italic = false)
{
    /// <summary>Pixels of an outline, which is drawn in place of the letter.</summary>
    public float Outline { get; init; }

    /// <summary>Pixels by which the outline hangs below the letter.</summary>
    public float Drop { get; init; }

    /// <summary>Pixels away from the letter's place: shadows.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Colours at the top of capitals and on the baseline.</summary>
    public (Color Top, Color Bottom, float Height)? Gradient { get; init; }

    /// <summary>Nothing is drawn to the left and right of this.</summary>
    public (float From, float To)? Clip { get; init; }
}

internal static class TextFigure
{
    /// <summary>Adds a letter as sharp as the window's pixels allow.</summary>
    /// <param name="pen">Where the letter begins on its baseline, in units.</param>
    public static void AddLetter(this Figure figure, in Letter letter, Vector2 pen, in LetterStyle style, Color color)
    {
        var pixels = style.Pixels;
        var quarters = (int)MathF.Round(pen.X * pixels * GlyphImages.Shifts);
        var whole = (int)MathF.Floor(quarters / GlyphImages.Shifts);
        var look = new GlyphLook(
            letter.Face,
            letter.Glyph,
            (int)MathF.Round(style.Size * pixels * GlyphImages.Parts),
            (int)MathF.Round(style.Outline * GlyphImages.Parts),
            (int)MathF.Round(style.Drop),
            quarters - whole * (int)GlyphImages.Shifts,
            style.Italic);
        // Emoji have colours of their own, and no shadow.
        if (GlyphImages.Find(look) is not { } image || (!image.Page.IsWhite && style.Offset != Vector2.Zero))
        {
            return;
        }

        var low = (new Vector2(whole, MathF.Round(pen.Y * pixels)) + image.Corner + style.Offset) / pixels;
        var high = low + image.Size / pixels;
        var (texelLow, texelHigh) = (image.TexelLow, image.TexelHigh);
        if (style.Clip is { } clip)
        {
            var texel = (texelHigh.X - texelLow.X) / (high.X - low.X);
            var (from, to) = (Math.Clamp(clip.From, low.X, high.X), Math.Clamp(clip.To, low.X, high.X));
            (texelLow.X, texelHigh.X) = (texelLow.X + (from - low.X) * texel, texelLow.X + (to - low.X) * texel);
            (low.X, high.X) = (from, to);
        }

        if (low.X >= high.X)
        {
            return;
        }

        var (bottom, top) = (color, color);
        if (!image.Page.IsWhite)
        {
            bottom = top = Color.White.WithAlpha(color.A);
        }
        else if (style.Gradient is { } gradient)
        {
            bottom = color.Times(Color.Blend(gradient.Bottom, gradient.Top, (low.Y - pen.Y) / gradient.Height));
            top = color.Times(Color.Blend(gradient.Bottom, gradient.Top, (high.Y - pen.Y) / gradient.Height));
        }

        figure.Use(image.Page);
        figure.Rectangle(low, high, texelLow, texelHigh, bottom.ToBytes(), top.ToBytes());
    }
}

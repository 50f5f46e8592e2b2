using HarfBuzzSharp;
using SkiaSharp;

namespace Pimm.Engine.Text;

/// <summary>How bold letters are.</summary>
public enum FontWeight
{
    Black,
    Bold,
    Medium,
}

/// <summary>One file of letters.</summary>
internal sealed class Typeface
{
    // Lengths are taken from large letters, where rounding doesn't count.
    private const float Large = 1000;

    private readonly SKTypeface _face;
    private readonly SKFont _font;
    private readonly Font? _pairs;
    private readonly Dictionary<(int, int), float> _kerning = [];

    /// <param name="path">The file, if pairs of letters are to stand as its designer wanted.</param>
    private Typeface(SKTypeface face, string? path = null)
    {
        _face = face;
        _font = FontOf(Large);
        if (path is not null)
        {
            _pairs = new Font(new Face(Blob.FromFile(path), 0));
            _pairs.SetScale((int)Large, (int)Large);
            _pairs.SetFunctionsOpenType();
        }
    }

    /// <summary>The height of a capital letter, for a text of size 1.</summary>
    public float CapHeight => _font.Metrics.CapHeight / Large;

    /// <summary>The game's own typeface; when its file is missing, the system's.</summary>
    public static Typeface Own(FontWeight weight)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{weight}.ttf");
        if (SKTypeface.FromFile(path) is { } face)
        {
            return new Typeface(face, path);
        }

        Log.Error($"The typeface {path} is missing or broken");
        return new Typeface(SKFontManager.Default.MatchFamily(null, StyleOf(weight)) ?? SKTypeface.Default);
    }

    /// <summary>A typeface of the system that has a letter which the game's own lacks.</summary>
    public static Typeface? Of(int letter, FontWeight weight) =>
        SKFontManager.Default.MatchCharacter(null, StyleOf(weight), ["zh-CN"], letter) is { } face ? new Typeface(face) : null;

    public SKFont FontOf(float size) => new(_face, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        LinearMetrics = true,
        Subpixel = true,
    };

    /// <summary>The number of a letter's glyph; 0 when the typeface lacks it.</summary>
    public ushort Find(int letter) => _font.GetGlyph(letter);

    public float AdvanceOf(ushort glyph) => _font.GetGlyphWidths([glyph])[0] / Large;

    /// <summary>How much nearer, below 0, or further apart two letters stand than their widths say, for a text of size 1.</summary>
    public float Kerning(int left, int right)
    {
        if (_pairs is null)
        {
            return 0;
        }

        if (!_kerning.TryGetValue((left, right), out var kerning))
        {
            kerning = Shape(left, right) - Shape(left) - Shape(right);
            _kerning.Add((left, right), kerning);
        }

        return kerning;

        float Shape(params ReadOnlySpan<int> letters)
        {
            using var buffer = new HarfBuzzSharp.Buffer();
            buffer.AddCodepoints(letters);
            buffer.GuessSegmentProperties();
            _pairs.Shape(buffer, Feature.Parse("-liga"));
            return buffer.GlyphPositions.Sum(static position => position.XAdvance) / Large;
        }
    }

    private static SKFontStyle StyleOf(FontWeight weight) => new(
        weight switch { FontWeight.Black => SKFontStyleWeight.Black, FontWeight.Bold => SKFontStyleWeight.Bold, _ => SKFontStyleWeight.Medium },
        SKFontStyleWidth.Normal,
        SKFontStyleSlant.Upright);
}

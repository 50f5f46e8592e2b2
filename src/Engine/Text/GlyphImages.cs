using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Engine.Text;

/// <param name="Size">Pixels from line to line, in eighths.</param>
/// <param name="Outline">Pixels of the outline around the letter, in eighths; 0 for the letter itself.</param>
/// <param name="Drop">Pixels by which the outline hangs below the letter.</param>
/// <param name="Shift">How far it stands to the right of a whole pixel, in quarters.</param>
internal readonly record struct GlyphLook(Typeface Face, ushort Glyph, int Size, int Outline, int Drop, int Shift, bool Italic);

/// <param name="Corner">Pixels from the pen to the lower left corner.</param>
/// <param name="TexelLow">The lower left corner on the page.</param>
internal sealed record GlyphImage(Bitmap Page, Vector2 Corner, Vector2 Size, Vector2 TexelLow, Vector2 TexelHigh);

/// <summary>
/// White pictures of letters, made once for each size in pixels, so that text is sharp in every window. A screen that opens wants
/// hundreds at once, so other threads fill them while the picture goes on.
/// </summary>
[OutlivesGame]
internal static class GlyphImages
{
    public const float Parts = 8;
    public const float Shifts = 4;

    private const int PageSize = 1024;

    private const float Slant = 0.2f;

    private static readonly Dictionary<GlyphLook, GlyphImage?> Known = [];
    private static readonly List<Lazy<bool>> Filling = [];
    private static Bitmap? s_page;
    private static int s_pages;
    private static (int X, int Y, int Height) s_free;

    /// <summary>Each takes 1 MB of the card, and larger windows have larger letters. Figures that still use old pages keep them alive.</summary>
    private static int MostPages => Math.Clamp(Screen.Width * Screen.Height / 230_000, 4, 8);

    /// <summary>Null for letters without ink.</summary>
    public static GlyphImage? Find(in GlyphLook look)
    {
        if (!Known.TryGetValue(look, out var image))
        {
            image = Make(look);
            Known[look] = image;
        }

        return image;
    }

    /// <summary>Has all that were found ready to be seen. What no other thread has begun is filled on this one, however busy the others are.</summary>
    public static void Finish()
    {
        // The others begin with the first.
        for (var letter = Filling.Count - 1; letter >= 0; letter--)
        {
            _ = Filling[letter].Value;
        }

        Filling.Clear();
    }

    private static GlyphImage? Make(in GlyphLook look)
    {
        using var font = look.Face.FontOf(look.Size / Parts);
        var path = font.GetGlyphPath(look.Glyph);
        if (path is null || path.IsEmpty)
        {
            path?.Dispose();
            return look.Outline == 0 ? MakeColored(font, look.Glyph) : null;
        }

        var matrix = SKMatrix.CreateTranslation(look.Shift / Shifts, 0);
        path.Transform(look.Italic ? matrix.PreConcat(SKMatrix.CreateSkew(-Slant, 0)) : matrix);
        var (outline, drop) = (look.Outline / Parts, look.Drop);
        var bounds = SKRectI.Ceiling(SKRect.Inflate(path.Bounds, outline + 1, outline + 1), true);
        bounds.Bottom += drop;
        var (width, height) = (Math.Min(bounds.Width, PageSize), Math.Min(bounds.Height, PageSize));
        var (page, x, y) = Reserve(width, height);
        page.Changed(y, height);
        var filled = new Lazy<bool>(() =>
        {
            using (path)
            {
                Fill(page, x, y, Ink(path, bounds, width, height, outline, drop), width);
            }

            return true;
        });
        Filling.Add(filled);
        _ = Task.Run(() => filled.Value);
        return new GlyphImage(
            page,
            new Vector2(bounds.Left, -bounds.Top - height),
            new Vector2(width, height),
            new Vector2(x, y + height) / PageSize,
            new Vector2(x + width, y) / PageSize);
    }

    /// <summary>Emoji of many systems are pictures and have no outlines. Each gets a small bitmap of its own.</summary>
    private static GlyphImage? MakeColored(SKFont font, ushort glyph)
    {
        font.GetGlyphWidths([glyph], out var found);
        var bounds = SKRectI.Ceiling(found[0], true);
        if (found[0].IsEmpty || bounds.Width > PageSize || bounds.Height > PageSize)
        {
            return null;
        }

        var picture = new Bitmap(bounds.Width, bounds.Height);
        using var drawn = new SKBitmap(picture.Info);
        drawn.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(drawn);
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph], font, new SKPoint(-bounds.Left, -bounds.Top));
        using var text = builder.Build();
        using var paint = new SKPaint();
        canvas.DrawText(text, 0, 0, paint);
        canvas.Flush();
        drawn.GetPixelSpan().CopyTo(picture.GetPixels());
        return new GlyphImage(picture, new Vector2(bounds.Left, -bounds.Bottom), new Vector2(bounds.Width, bounds.Height), new Vector2(0, 1), new Vector2(1, 0));
    }

    /// <summary>How much of each pixel is seen: of the letter, or of its outline alone.</summary>
    private static byte[] Ink(SKPath path, SKRectI bounds, int width, int height, float outline, int drop)
    {
        var ink = Cover(path, bounds, width, height, 0);
        if (outline > 0)
        {
            // Nothing lies under the letter itself, or a fading text would show its outline through.
            path.Transform(SKMatrix.CreateTranslation(0, drop));
            var all = Cover(path, bounds, width, height, outline);
            for (var i = 0; i < ink.Length; i++)
            {
                var covered = ink[i] / 255f;
                ink[i] = covered < 1 ? (byte)(Math.Max(all[i] / 255f - covered, 0) / (1 - covered) * 255 + 0.5f) : (byte)0;
            }
        }

        return ink;
    }

    private static void Fill(Bitmap page, int x, int y, byte[] ink, int width)
    {
        for (var row = 0; row < ink.Length / width; row++)
        {
            ink.AsSpan(row * width, width).CopyTo(page.GetPixels().AsSpan((y + row) * PageSize + x));
        }
    }

    /// <summary>How much of each pixel a letter covers, with an outline around it.</summary>
    private static byte[] Cover(SKPath path, SKRectI bounds, int width, int height, float outline)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-bounds.Left, -bounds.Top);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = SKColors.White,
            Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
            StrokeWidth = outline * 2,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
        canvas.Flush();
        var pixels = new byte[width * height];
        var rows = bitmap.GetPixelSpan();
        for (var row = 0; row < height; row++)
        {
            rows.Slice(row * bitmap.RowBytes, width).CopyTo(pixels.AsSpan(row * width));
        }

        return pixels;
    }

    /// <summary>Room on the current page, row after row.</summary>
    private static (Bitmap Page, int X, int Y) Reserve(int width, int height)
    {
        if (s_free.X + width > PageSize)
        {
            s_free = (0, s_free.Y + s_free.Height, 0);
        }

        if (s_page is null || s_free.Y + height > PageSize)
        {
            if (++s_pages > MostPages)
            {
                Known.Clear();
                s_pages = 1;
            }

            s_page?.IsFinished = true;
            s_page = new Bitmap(PageSize, PageSize, isWhite: true);
            s_free = (0, 0, 0);
        }

        var (x, y) = (s_free.X, s_free.Y);
        s_free = (x + width, y, Math.Max(s_free.Height, height));
        return (s_page, x, y);
    }
}

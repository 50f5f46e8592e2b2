using System.Collections.Concurrent;
using System.Numerics;
using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Packer;

/// <summary>Draws SVG files into atlases and textures. docs/art.md says what they may contain.</summary>
internal static class Art
{
    // Icons are also drawn at a quarter of their size, where each pixel stands for four by four. So every sprite begins
    // at a multiple of four, with some room around it.
    private const int Grid = 4;
    private const int Room = 4;
    private const int PageSide = 1024;
    private const int Sizes = 3;

    /// <param name="names">Further names of sprites.</param>
    /// <param name="faults">Takes what is wrong with pictures that are left out.</param>
    public static byte[] PackAtlas(
        IEnumerable<(string File, byte[] Svg)> files, IReadOnlyList<(string Name, string Sprite)> names, ConcurrentQueue<Exception> faults)
    {
        return PackAtlas([.. files.AsParallel().AsOrdered().Select(Read).OfType<ArtPicture>()], names);

        ArtPicture? Read((string File, byte[] Svg) file)
        {
            try
            {
                return new SvgPicture(file.File, file.Svg);
            }
            catch (Exception exception) when (exception is ContentException or InvalidDataException)
            {
                faults.Enqueue(exception);
                return null;
            }
        }
    }

    /// <param name="pictures">Are disposed.</param>
    /// <param name="names">Further names of sprites.</param>
    public static byte[] PackAtlas(List<ArtPicture> pictures, IReadOnlyList<(string Name, string Sprite)> names)
    {
        try
        {
            var pages = Arrange(pictures);
            var sprites = pages.SelectMany((page, number) => page.Places.Select(place => place.Picture.OnPage(number, place.Corner, page.Size))).ToList();
            foreach (var (name, target) in names)
            {
                if (sprites.Find(sprite => sprite.Key == target) is { Value: { } sprite })
                {
                    sprites.Add(KeyValuePair.Create(name, sprite));
                }
            }

            var images = (from size in Enumerable.Range(1, Sizes) from page in pages select (size, page))
                .AsParallel().AsOrdered().Select(image => (image.size, Data: Draw(image.page, image.size))).ToList();
            return Atlas.Pack(sprites, [.. images.GroupBy(image => image.size, image => image.Data).Select(IReadOnlyList<byte[]> (size) => [.. size])]);
        }
        finally
        {
            pictures.ForEach(picture => picture.Dispose());
        }
    }

    public static byte[] PackTexture(string file, byte[] svg)
    {
        using var picture = new SvgPicture(file, svg);
        using var bitmap = new SKBitmap((int)picture.Whole.X * Texture.Density, (int)picture.Whole.Y * Texture.Density);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(Texture.Density);
        picture.Draw(canvas);
        return Encode(bitmap);
    }

    /// <summary>Fills pages row by row, the highest pictures first.</summary>
    private static List<Page> Arrange(IEnumerable<ArtPicture> pictures)
    {
        var pages = new List<Page>();
        var (x, y, rowHeight) = (0, 0, PageSide);
        foreach (var picture in pictures.OrderByDescending(picture => picture.Whole.Y).ThenBy(picture => picture.Name, StringComparer.Ordinal))
        {
            var (width, height) = (CellSide(picture.Whole.X), CellSide(picture.Whole.Y));
            if (width > PageSide || height > PageSide)
            {
                throw new ContentException(
                    picture.File, 1, $"is too large for an atlas: pictures of more than {PageSide - (2 * Room)} units belong in content/art/textures");
            }

            if (x + width > PageSide)
            {
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            }

            if (pages.Count == 0 || y + height > PageSide)
            {
                pages.Add(new Page());
                (x, y, rowHeight) = (0, 0, 0);
            }

            pages[^1].Places.Add((picture, new Vector2(x + Room, y + Room)));
            pages[^1].Size = Vector2.Max(pages[^1].Size, new Vector2(x + width, y + height));
            x += width;
            rowHeight = Math.Max(rowHeight, height);
        }

        return pages;

        static int CellSide(float side) => ((int)MathF.Ceiling(side) + (2 * Room) + Grid - 1) / Grid * Grid;
    }

    private static byte[] Draw(Page page, int size)
    {
        using var bitmap = new SKBitmap((int)page.Size.X * size, (int)page.Size.Y * size);
        using var canvas = new SKCanvas(bitmap);
        foreach (var (picture, corner) in page.Places)
        {
            using var alone = new SKBitmap((int)MathF.Ceiling(picture.Whole.X * size), (int)MathF.Ceiling(picture.Whole.Y * size));
            using (var inside = new SKCanvas(alone))
            {
                inside.Scale(size);
                picture.Draw(inside);
            }

            var (x, y) = ((int)corner.X * size, (int)corner.Y * size);
            if (picture.IsStretched)
            {
                DrawWithEdges(canvas, alone, x, y, Room * size);
            }
            else
            {
                canvas.DrawBitmap(alone, x, y, SKSamplingOptions.Default);
            }
        }

        return Encode(bitmap);
    }

    /// <summary>Repeats the outermost pixels around the picture, or its edges would fade out when they are stretched.</summary>
    private static void DrawWithEdges(SKCanvas canvas, SKBitmap picture, int x, int y, int room)
    {
        var (width, height) = (picture.Width, picture.Height);
        (int From, int Length, int To, int Space)[] columns = [(0, 1, x - room, room), (0, width, x, width), (width - 1, 1, x + width, room)];
        (int From, int Length, int To, int Space)[] rows = [(0, 1, y - room, room), (0, height, y, height), (height - 1, 1, y + height, room)];
        using var image = SKImage.FromBitmap(picture);
        foreach (var column in columns)
        {
            foreach (var row in rows)
            {
                canvas.DrawImage(
                    image,
                    SKRect.Create(column.From, row.From, column.Length, row.Length),
                    SKRect.Create(column.To, row.To, column.Space, row.Space),
                    new SKSamplingOptions(SKFilterMode.Nearest));
            }
        }
    }

    public static byte[] Encode(SKBitmap bitmap)
    {
        using var pixels = bitmap.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 5))!;
        return data.ToArray();
    }

    private sealed class Page
    {
        public readonly List<(ArtPicture Picture, Vector2 Corner)> Places = [];
        public Vector2 Size;
    }
}

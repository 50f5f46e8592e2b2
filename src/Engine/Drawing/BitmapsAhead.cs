using System.Collections.Concurrent;

namespace Pimm.Engine.Drawing;

/// <summary>A bitmap in the sizes in which it will be drawn: smaller copies, and itself as copy 0, for which no pixels are told.</summary>
public sealed record BitmapAhead(Bitmap Bitmap, IReadOnlyList<(int Copy, int Width, int Height, uint[] Pixels)> Copies);

/// <summary>
/// Bitmaps that will be seen soon. The window takes them to the graphics card one at a time, a picture each: all at once, when a
/// screen opens, would make it stand still.
/// </summary>
public static class BitmapsAhead
{
    /// <summary>Sprites are shown at their own size or smaller, and seldom smaller than a fourth of it.</summary>
    private const int Sizes = 3;

    private static readonly Static<ConcurrentQueue<BitmapAhead>> Waiting = new(() => new ConcurrentQueue<BitmapAhead>());

    /// <summary>Null when there is none.</summary>
    public static BitmapAhead? Take() => Waiting.Value.TryDequeue(out var next) ? next : null;

    /// <summary>Makes the copies now, which takes some milliseconds: not on the thread that draws.</summary>
    /// <param name="scale">Pixels of the bitmap for one of the window.</param>
    internal static void Add(Bitmap bitmap, float scale)
    {
        var first = Math.Max((int)MathF.Round(MathF.Log2(scale)), 0);
        var copies = new List<(int, int, int, uint[])>();
        if (first == 0)
        {
            copies.Add((0, bitmap.Width, bitmap.Height, []));
        }

        foreach (var (index, (width, height, pixels)) in SmallerCopies.Of(bitmap).Take(first + Sizes - 1).Index())
        {
            if (index + 1 >= first)
            {
                // They are those of the copy only until the next one.
                copies.Add((index + 1, width, height, pixels[..(width * height)]));
            }
        }

        Waiting.Value.Enqueue(new BitmapAhead(bitmap, copies));
    }
}

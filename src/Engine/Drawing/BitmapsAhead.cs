using System.Collections.Concurrent;

namespace Pimm.Engine.Drawing;

/// <summary>A bitmap in some of the sizes in which it is drawn.</summary>
/// <param name="Pixels">Those of the bitmap itself.</param>
/// <param name="Copies">Smaller copies, and the bitmap itself as copy 0, for which no pixels are told.</param>
/// <param name="Stays">The card keeps these copies, seen or not.</param>
/// <param name="IsAwaited">Something is to be seen already, in another size.</param>
public sealed record BitmapAhead(
    Bitmap Bitmap, byte[] Pixels, IReadOnlyList<(int Copy, int Width, int Height, uint[] Pixels)> Copies, bool Stays, bool IsAwaited);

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

    /// <summary>Has another thread unpack a bitmap and make one copy of it.</summary>
    public static void Order(Bitmap bitmap, int copy)
    {
        var waiting = Waiting.Value;
        _ = Task.Run(() => waiting.Enqueue(Make(bitmap, bitmap.UnpackAgain(), copy, copies: 1) with { IsAwaited = true }));
    }

    /// <summary>Makes the copies now, which takes some milliseconds: not on the thread that draws.</summary>
    /// <param name="scale">Pixels of the bitmap for one of the window.</param>
    internal static void Add(Bitmap bitmap, float scale, bool stays) =>
        Waiting.Value.Enqueue(Make(bitmap, bitmap.GetPixels(), Math.Max((int)MathF.Round(MathF.Log2(scale)), 0), Sizes) with { Stays = stays });

    private static BitmapAhead Make(Bitmap bitmap, byte[] whole, int first, int copies)
    {
        var made = new List<(int, int, int, uint[])>();
        if (first == 0)
        {
            made.Add((0, bitmap.Width, bitmap.Height, []));
        }

        foreach (var (index, (width, height, pixels)) in SmallerCopies.Of(bitmap.Width, bitmap.Height, whole).Take(first + copies - 1).Index())
        {
            if (index + 1 >= first)
            {
                // They are those of the copy only until the next one.
                made.Add((index + 1, width, height, pixels[..(width * height)]));
            }
        }

        return new BitmapAhead(bitmap, whole, made, Stays: false, IsAwaited: false);
    }
}

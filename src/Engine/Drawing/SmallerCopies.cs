using System.Buffers;
using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <summary>
/// Makes a picture smaller by half, again and again. The card could do that by itself, but the software renderer takes four times
/// as long, and a fifth of a second more for the first one of a game.
/// </summary>
public static class SmallerCopies
{
    /// <summary>
    /// One copy after the other, from half the size down to a single pixel.
    /// The pixels are those of the copy until the next one is asked for.
    /// </summary>
    public static IEnumerable<(int Width, int Height, uint[] Pixels)> Of(Bitmap bitmap) => Of(bitmap.Width, bitmap.Height, bitmap.GetPixels());

    /// <param name="pixels">Four bytes each.</param>
    public static IEnumerable<(int Width, int Height, uint[] Pixels)> Of(int width, int height, byte[] pixels) =>
        Of(width, height, () => MemoryMarshal.Cast<byte, uint>(pixels));

    /// <summary>Goes on from a copy that is there.</summary>
    public static IEnumerable<(int Width, int Height, uint[] Pixels)> Of(int width, int height, uint[] pixels) => Of(width, height, () => pixels);

    private static IEnumerable<(int Width, int Height, uint[] Pixels)> Of(int width, int height, Func<ReadOnlySpan<uint>> first)
    {
        var larger = (uint[]?)null;
        try
        {
            while (width > 1 || height > 1)
            {
                var smaller = ArrayPool<uint>.Shared.Rent(Half(width) * Half(height));
                Halve(larger ?? first(), width, height, smaller);
                Return(larger);
                (width, height, larger) = (Half(width), Half(height), smaller);
                yield return (width, height, smaller);
            }
        }
        finally
        {
            Return(larger);
        }

        static void Return(uint[]? pixels)
        {
            if (pixels is not null)
            {
                ArrayPool<uint>.Shared.Return(pixels);
            }
        }
    }

    private static int Half(int side) => Math.Max(side / 2, 1);

    private static void Halve(ReadOnlySpan<uint> larger, int width, int height, Span<uint> smaller)
    {
        var (columns, rows) = (Half(width), Half(height));
        for (var row = 0; row < rows; row++)
        {
            var upper = larger.Slice(row * 2 * width, width);
            var lower = larger.Slice(Math.Min(row * 2 + 1, height - 1) * width, width);
            var result = smaller.Slice(row * columns, columns);
            if (width == 1)
            {
                result[0] = (uint)AverageUp(upper[0], lower[0]);
                continue;
            }

            // Two pixels at once.
            var pairs = MemoryMarshal.Cast<uint, ulong>(upper);
            var others = MemoryMarshal.Cast<uint, ulong>(lower);
            for (var column = 0; column < result.Length; column++)
            {
                var both = AverageUp(pairs[column], others[column]);
                result[column] = (uint)AverageDown((uint)both, both >> 32);
            }
        }
    }

    /// <summary>The average of each byte, all at once: what only one of them has counts half.</summary>
    private static ulong AverageDown(ulong a, ulong b) => (a & b) + ((a ^ b) >> 1 & 0x7F7F7F7F7F7F7F7F);

    /// <summary>Rounded up. Taking turns keeps pictures from getting darker.</summary>
    private static ulong AverageUp(ulong a, ulong b) => (a | b) - ((a ^ b) >> 1 & 0x7F7F7F7F7F7F7F7F);
}

using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Makes a picture smaller by half, again and again. The card could do that by itself, but the software renderer takes four times
/// as long, and a fifth of a second more for the first one of a game.
/// </summary>
internal static class SmallerCopies
{
    /// <summary>Gets a copy, whose pixels are there during the call only.</summary>
    public delegate void Taker(int width, int height, ReadOnlySpan<byte> pixels);

    /// <summary>Hands over one copy after the other, from half the size down to a single pixel.</summary>
    public static void Make(ReadOnlySpan<byte> pixels, int width, int height, Taker take)
    {
        Span<uint> room = GC.AllocateUninitializedArray<uint>(Half(width) * Half(height) * 2);
        var larger = MemoryMarshal.Cast<byte, uint>(pixels);
        while (width > 1 || height > 1)
        {
            var smaller = room[..(Half(width) * Half(height))];
            room = room[smaller.Length..];
            Halve(larger, width, height, smaller);
            (width, height) = (Half(width), Half(height));
            larger = smaller;
            take(width, height, MemoryMarshal.AsBytes(smaller));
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
            var column = 0;
            for (; column + 2 <= columns && column * 2 + 4 <= width; column += 2)
            {
                // Four pixels above four others become two.
                var (a, b) = Vector128.Widen(Vector128.Create(upper.Slice(column * 2, 4)).AsByte());
                var (c, d) = Vector128.Widen(Vector128.Create(lower.Slice(column * 2, 4)).AsByte());
                var (left, right) = (a + c, b + d);
                var sum = Vector128.Create(left.GetLower(), right.GetLower()) + Vector128.Create(left.GetUpper(), right.GetUpper());
                var average = (sum + Vector128.Create((ushort)2)) >> 2;
                Vector128.Narrow(average, average).AsUInt32().GetLower().CopyTo(result[column..]);
            }

            for (; column < columns; column++)
            {
                var (first, second) = (column * 2, Math.Min(column * 2 + 1, width - 1));
                result[column] = Average(upper[first], upper[second], lower[first], lower[second]);
            }
        }
    }

    private static uint Average(uint a, uint b, uint c, uint d)
    {
        const uint EverySecond = 0x00FF00FF, Half = 0x00020002;
        var low = (a & EverySecond) + (b & EverySecond) + (c & EverySecond) + (d & EverySecond) + Half;
        var high = (a >> 8 & EverySecond) + (b >> 8 & EverySecond) + (c >> 8 & EverySecond) + (d >> 8 & EverySecond) + Half;
        return (low >> 2 & EverySecond) | (high >> 2 & EverySecond) << 8;
    }
}

using System.Runtime.InteropServices;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Drawing;

public sealed class SmallerCopiesTests
{
    [Theory]
    [InlineData(6, 4, "3x2 1x1")]
    [InlineData(5, 3, "2x1 1x1")]
    [InlineData(1, 4, "1x2 1x1")]
    [InlineData(4, 1, "2x1 1x1")]
    [InlineData(1, 1, "")]
    public void Each_copy_is_half_as_large_and_keeps_the_colours(int width, int height, string sizes)
    {
        var bitmap = new Bitmap(width, height);
        MemoryMarshal.Cast<byte, uint>(bitmap.GetPixels().AsSpan()).Fill(0xFF7F0180);

        var copies = SmallerCopies.Of(bitmap).Select(copy =>
        {
            Assert.All(copy.Pixels.Take(copy.Width * copy.Height), pixel => Assert.Equal(0xFF7F0180, pixel));
            return $"{copy.Width}x{copy.Height}";
        });

        Assert.Equal(sizes, string.Join(' ', copies));
    }

    [Fact]
    public void Four_pixels_become_their_average()
    {
        var bitmap = new Bitmap(4, 2);
        uint[] pixels = [0xFF000000, 0xFF0000FF, 0, 0xFFFFFFFF, 0xFF00FF00, 0xFF000000, 0, 0xFFFFFFFF];
        pixels.CopyTo(MemoryMarshal.Cast<byte, uint>(bitmap.GetPixels().AsSpan()));

        var smaller = SmallerCopies.Of(bitmap).First().Pixels.AsSpan(0, 2);

        Assert.Equal(0xFF004040u, smaller[0]);
        Assert.Equal(0x7F7F7F7Fu, smaller[1]);
    }
}

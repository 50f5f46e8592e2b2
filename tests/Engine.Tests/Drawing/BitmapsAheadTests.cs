using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Engine.Tests.Drawing;

public class BitmapsAheadTests : HostTest
{
    [Fact]
    public void A_size_that_the_card_lacks_is_made_by_another_thread()
    {
        using var picture = new SKBitmap(8, 4);
        picture.Erase(SKColors.Red);
        var bitmap = Bitmap.Unpack(picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        bitmap.LetGoOfPixels();

        BitmapsAhead.Order(bitmap, copy: 1);
        var made = (BitmapAhead?)null;
        Assert.True(SpinWait.SpinUntil(() => (made = BitmapsAhead.Take()) is not null, LongWait.Time));

        var (copy, width, height, pixels) = Assert.Single(made!.Copies);
        Assert.Equal((1, 4, 2), (copy, width, height));
        Assert.All(pixels, static pixel => Assert.Equal(0xFF0000FF, pixel));
        Assert.True(made.IsAwaited);

        // Who draws would else make further sizes of them at once, in the middle of a picture.
        Assert.False(bitmap.HasPixels);
    }
}

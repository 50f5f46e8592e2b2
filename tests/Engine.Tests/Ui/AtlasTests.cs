using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Engine.Tests.Ui;

public class AtlasTests : HostTest
{
    [Fact]
    public void Packed_sprites_come_back_in_the_size_that_the_window_needs()
    {
        var art = new TestArt();
        var look = new AtlasSprite(0, default, default, new Vector2(20, 10)) { Border = new Edges(1, 2, 3, 4), Outset = new Edges(5, 6, 7, 8) };
        art.AddAtlas("signs", ("red", look, canvas => canvas.Clear(SKColors.Red)), ("Round", look, _ => { }));
        Assets.Open(art);

        var atlas = Assets.Get<Atlas>("signs")!;
        var sprite = atlas.Sprites["round"];
        Assert.Equal((look.Size, look.Border, look.Outset), (sprite.Size, sprite.Border, sprite.Outset));
        Assert.Equal(new Vector2(32, 24), (sprite.LowerRight - sprite.UpperLeft) * new Vector2(128, 64));
        Assert.Equal([128, 256, 256, 384, 384], new[] { 0.5f, 1.1f, 2f, 2.3f, 9f }.Select(pixels => atlas.Page(0, pixels).Width));
        var page = atlas.Page(0, 1);
        page.LetGoOfPixels();
        Assert.False(page.HasPixels);
        Assert.Equal([255, 0, 0, 255], page.GetPixels()[..4]);
        NoFaults();
    }

    [Fact]
    public void A_damaged_atlas_reads_as_none()
    {
        var art = new TestArt();
        art.Add(Atlas.Folder, "half", [1, 0, 0, 0, 5, 0, 0, 0, 3, 65]);
        Assets.Open(art);

        Assert.Null(Assets.Get<Atlas>("half"));
        Assert.Single(Faults);
    }
}

using System.Runtime.CompilerServices;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using SkiaSharp;

namespace Pimm.Engine.Tests.Ui;

public class PictureTests : InterfaceTest
{
    private static readonly Vector2 Middle = new Vector2(1136, 640) / 2;

    public PictureTests()
    {
        var art = new TestArt();
        var square = new AtlasSprite(0, default, default, new Vector2(40, 40));
        art.AddAtlas(
            "paints",
            ("red", square, canvas => Fill(canvas, SKColors.Red)),
            ("blue", square, canvas => Fill(canvas, SKColors.Blue)),
            ("frame", square with { Border = new Edges(10, 10, 10, 10) }, canvas =>
            {
                Fill(canvas, SKColors.Red);
                canvas.DrawRect(10, 10, 20, 20, new SKPaint { Color = SKColors.Blue });
            }));
        Assets.Open(art);

        static void Fill(SKCanvas canvas, SKColor color) => canvas.DrawRect(0, 0, 40, 40, new SKPaint { Color = color });
    }

    [Fact]
    public void A_resting_picture_is_the_last_one_and_costs_nothing()
    {
        Open("""
            <Column gap="5">
              <Button image="red"/>
              <Label text="Rest"/>
              <ScrollView height="50"><Column><Sprite image="blue"/></Column></ScrollView>
            </Column>
            """);
        Host.Frames(5);
        var picture = Interface.Draw();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 20; i++)
        {
            Host.Frame();
            picture = Interface.Draw(0.5f);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.NotEmpty(picture.Parts);
        NoFaults();
    }

    [Fact]
    public void Nobody_keeps_a_screen_that_has_closed()
    {
        var screen = OpenAndClose();
        Host.Frames(5);
        Interface.Draw();
        GC.Collect();

        Assert.False(screen.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference OpenAndClose()
        {
            var screen = Open("""<Panel><Panel><Sprite image="red"/></Panel></Panel>""");
            Host.Frame();
            Interface.Draw();
            screen.Destroy();
            return new WeakReference(screen);
        }
    }

    [Theory]
    [InlineData("""<Stack><Sprite image="red"/><Sprite image="blue"/></Stack>""", "0000FFFF")]
    [InlineData("""<Stack><Sprite image="red" depth="1"/><Sprite image="blue"/></Stack>""", "FF0000FF")]
    [InlineData("""<Stack><Panel sortingOrder="2"><Sprite image="red"/></Panel><Sprite image="blue" depth="9"/></Stack>""", "FF0000FF")]
    [InlineData("""<Stack><Panel><Sprite image="red" depth="5"/></Panel><Sprite image="blue"/></Stack>""", "0000FFFF")]
    [InlineData("""<Stack><Sprite image="blue"/><Sprite image="red" alpha="0"/><Sprite image="no such"/></Stack>""", "0000FFFF")]
    [InlineData("""<Sprite image="frame" width="200" height="200"/>""", "0000FFFF")]
    [InlineData("""<Sprite image="red" fill="0.4"/>""", "000000FF")]
    [InlineData("""<Sprite image="red" fill="0.6"/>""", "FF0000FF")]
    [InlineData("""<Panel clips="true" at="80 0" width="100" height="100"><Sprite image="red" at="-80 0"/></Panel>""", "000000FF")]
    public void The_middle_shows(string template, string color)
    {
        Open(template);
        Host.Frame();

        Assert.Equal("#" + color, PixelAt(Middle + Vector2.One));
    }

    [Theory]
    [InlineData("""<Sprite image="red"/>""", 0)]
    [InlineData("""<Sprite image="red" width="80"/>""", 0)]
    [InlineData("""<Sprite image="red" width="10"/>""", 2)]
    [InlineData("""<Sprite image="frame" width="200" height="21"/>""", 0)]
    [InlineData("""<Sprite image="frame" width="200" height="100" scale="0.5"/>""", 1)]
    public void Small_pictures_use_a_smaller_copy_as_sharp_as_their_corners(string template, int copy)
    {
        Open(template);
        Host.Frame();

        Assert.Equal(copy, Assert.IsType<InterfacePart.Triangles>(Assert.Single(Interface.Draw().Parts)).Copy);
    }

    [Theory]
    [InlineData("""<Sprite name="it" image="red"/>""", 40, 40)]
    [InlineData("""<Sprite name="it" image="red" width="20"/>""", 20, 20)]
    [InlineData("""<Sprite name="it" image="red" width="20" height="30"/>""", 20, 30)]
    [InlineData("""<Stack width="100" height="24" padding="2"><Sprite name="it" image="red"/></Stack>""", 20, 20)]
    [InlineData("""<Column width="100" align="stretch"><Sprite name="it" image="red"/></Column>""", 40, 40)]
    [InlineData("""<Column width="100" align="stretch"><Sprite name="it" image="frame"/></Column>""", 100, 40)]
    [InlineData("""<Sprite name="it" image="frame" padding="5"><Stack width="50" height="2"/></Sprite>""", 60, 20)]
    public void Pictures_keep_their_shape_and_frames_stretch(string template, float width, float height)
    {
        Open(template);

        Assert.Equal(new Vector2(width, height), World.Find("it")!.Get<Widget>()!.Extent);
    }

    [Fact]
    public void Screens_opened_later_lie_on_top_whatever_is_ordered_inside_them()
    {
        Open("""<Panel><Panel sortingOrder="100"><Sprite image="red"/></Panel></Panel>""");
        var second = Open("""<Panel><Sprite image="blue"/></Panel>""");
        Host.Frame();
        Assert.Equal("#0000FFFF", PixelAt(Middle));

        // A bubble asks to lie above a certain panel.
        var bubble = Open("""<Panel><Sprite image="red"/></Panel>""");
        bubble.Index = 0;
        bubble.Get<Panel>()!.SortingOrder = second.Get<Panel>()!.SortingOrder + 1;
        Host.Frame();
        Assert.Equal("#FF0000FF", PixelAt(Middle));
    }

    [Fact]
    public void What_is_pinned_goes_with_its_target_at_once()
    {
        new SceneObject("camera") { Position = new Vector3(0, 0, -10) }.Add<Camera>();
        var tank = new SceneObject("tank");
        Open("""<Sprite image="red"><Pinned to="tank"/></Sprite>""");
        Host.Frames(3);
        Assert.Equal("#FF0000FF", PixelAt(Middle, part: 0.5f));
        tank.Active = false;
        Host.Frame();
        Assert.Equal("#000000FF", PixelAt(Middle, part: 0.5f));
    }

    [Fact]
    public void Moving_things_glide_and_placed_ones_jump()
    {
        var sprite = Open("""<Sprite image="red"/>""");
        Host.Frames(3);
        Interface.Draw();

        sprite.LocalPosition = new Vector3(60, 0, 0);
        Host.Frame();
        Assert.Equal("#000000FF", PixelAt(Middle, part: 0.9f));
        Assert.Equal("#FF0000FF", PixelAt(Middle, part: 0.1f));

        sprite.JumpTo(Vector3.Zero);
        Host.Frame();
        Assert.Equal("#FF0000FF", PixelAt(Middle, part: 0.1f));
    }

    [Fact]
    public void A_black_tint_greys()
    {
        Open("""<Sprite image="blue" color="000000"/>""");
        Host.Frame();
        var pixel = PixelAt(Middle);

        Assert.True(pixel[1..3] == pixel[3..5] && pixel[3..5] == pixel[5..7] && pixel != "#000000FF", pixel);
    }

    [Fact]
    public void Chinese_text_has_letters()
    {
        var known = new SceneObject("known", Root).Add<Label>();
        var missing = new SceneObject("missing", Root).Add<Label>();
        (known.Text, missing.Text) = ("战", "\uE123");
        Host.Frame();
        Interface.Draw();

        // A letter that no font has is the box of four lines that all such letters show.
        Assert.NotEqual(missing.Width, known.Width);
    }

    private static string PixelAt(Vector2 point, float part = 1)
    {
        using var picture = SKBitmap.Decode(InterfaceRasterizer.ToPng(Interface.Draw(part), Color.Black));
        var pixel = picture.GetPixel((int)point.X, (int)(Screen.Height - 1 - point.Y));
        return Color.FromBytes(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha).ToString();
    }
}

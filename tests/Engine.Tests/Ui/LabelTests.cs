using Pimm.Engine.Text;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Ui;

public class LabelTests : InterfaceTest
{
    [Fact]
    public void The_size_is_right_as_soon_as_the_text_is_set()
    {
        var label = New();
        label.Text = "Hello";
        var (hello, line) = (label.Width, label.Height);
        label.Text = "Hello world\n";

        Assert.True(hello > 40 && label.Width > hello * 2);
        Assert.Equal(line * 2, label.Height, 0.01f);
        label.Text = null;
        Assert.Equal(0, label.Width);
    }

    [Theory]
    [InlineData("[FFD24A]Gold[-]", "Gold")]
    [InlineData("[ffd24a80]Go[-]ld[-]", "Gold")]
    [InlineData("[URL=player#7]Gold[/Url]", "Gold")]
    [InlineData("[5]", "[5]")]
    [InlineData("[-]👍🏽 🤷🏻‍♀️ 1️⃣", "👍 🤷♀ 1")]
    public void Tags_and_tones_of_skin_take_no_room(string tagged, string plain)
    {
        var (label, other) = (New(), New());
        (label.Text, other.Text) = (tagged, plain);
        Assert.Equal(other.Width, label.Width, 0.01f);

        // What a player typed is shown as it stands.
        label.Tags = false;
        Assert.Equal(tagged == plain, label.Width == other.Width);
    }

    [Fact]
    public void Links_are_found_at_a_point()
    {
        var label = New();
        (label.Text, label.Pivot) = ("to [url=player#7]Rusty[/url]!\n[url=b]x[/url]", Pivot.TopLeft);
        var middle = new Vector3(label.Width / 2, -label.Height / 4, 0);

        Assert.Equal("player#7", label.LinkAt(label.Object.ToWorld(middle)));
        Assert.Null(label.LinkAt(label.Object.ToWorld(middle with { X = 2 })));
        Assert.Equal("b", label.LinkAt(label.Object.ToWorld(new Vector3(3, -label.Height * 0.75f, 0))));
    }

    [Theory]
    [InlineData("one two three four", 2)]
    [InlineData("Donaudampfschifffahrt", 3)]
    [InlineData("战斗开始，战斗开始。", 3)]
    public void Long_lines_wrap(string text, int lines)
    {
        var label = New();
        (label.Text, label.Wrap, label.Width) = (text, true, 115);

        Assert.Equal(lines, label.LineCount);
        Assert.Equal(lines, (int)(label.Height / (label.Size + label.LineSpacing) + 0.01f));
    }

    [Fact]
    public void Centred_lines_are_about_equally_long()
    {
        var (centred, ragged) = (New(), New());
        (centred.Text, centred.MaxWidth) = ("Battles bring gold, and so does the shop", 380);
        (ragged.Text, ragged.MaxWidth, ragged.Align) = (centred.Text, 380, TextAlign.Left);

        Assert.Equal((2, 2), (centred.LineCount, ragged.LineCount));
        Assert.InRange(centred.Width, ragged.Width * 0.5f, ragged.Width * 0.75f);

        // But no word is broken for it.
        (centred.Text, ragged.Text) = ("A misunderstanding", "misunderstanding");
        (centred.MaxWidth, ragged.MaxWidth) = (ragged.Width + 1, 380);
        Assert.Equal((2, ragged.Width), (centred.LineCount, centred.Width));
    }

    [Fact]
    public void Texts_get_smaller_where_a_row_is_too_short()
    {
        Open("""<Row width="200" gap="10"><Stack width="100" height="10"/><Label name="long" text="A name that never ends"/></Row>""");

        Assert.Equal(90, World.Find("long")!.Get<Label>()!.Width, 0.01f);
    }

    [Fact]
    public void Texts_by_number_follow_the_language()
    {
        Texts.Source = id => $"text {id}";
        var screen = Open("""<Stack><Label name="door" text="#1938"/><Label name="sign" text="#no number"/><Label name="name" text="#1938"/></Stack>""");
        screen.Child("name")!.Get<Label>()!.Text = "Ada";
        var copy = screen.Clone();
        screen.Active = false;
        Texts.Source = id => id == 1938 ? "Tür" : null;

        Assert.Equal("Tür", screen.Child("door")!.Get<Label>()!.Text);
        Assert.Equal("Tür", copy.Child("door")!.Get<Label>()!.Text);
        Assert.Equal("#no number", screen.Child("sign")!.Get<Label>()!.Text);
        Assert.Equal("Ada", screen.Child("name")!.Get<Label>()!.Text);
        NoFaults();
    }

    private Label New() => new SceneObject("label", Root).Add<Label>();
}

using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class RichTextTests : UiTest
{
    private readonly UIRichText _text;

    public RichTextTests()
    {
        _text = Show("<Object><UIRichText/></Object>").Get<UIRichText>()!;
        _text.lblPfb = _text.urlPfb = Read("""<Label size="24"/>""");
        _text.sptPfb = Read("""<Sprite width="30" height="30"/>""");
        _text.align = UIRichText.Align.Left;
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("a\nb", "a|b")]
    [InlineData("a\n\nb\n", "a||b|")]
    [InlineData("3 <gold> for <[url=player#U1]Rusty[/url]>!", "3 ,gold, for ,[url=player#U1]Rusty[/url],!")]
    [InlineData("Every morning there are new crates on the beach", "Every morning there are|new crates on the beach")]
    [InlineData("战斗开始战斗开始战斗开始战斗开始", "战斗开始战斗开始战斗开始|战斗开始")]
    [InlineData("Wwwwwwwwwwwwwwwwwwwwwwwwwww", "Wwwwwwwwwwwwwwwww|wwwwwwwwww")]
    public void Words_icons_and_links_stand_in_lines(string text, string lines)
    {
        var size = _text.Set(text, Color.White);
        Assert.Equal(lines, Lines());
        Assert.Equal(text.Length == 0 ? 0 : size.Y, _text.mHeight);
        Assert.True(size.X <= _text.MAXWIDTH);
    }

    [Fact]
    public void Nothing_is_too_narrow_or_too_broken_to_end()
    {
        _text.MAXWIDTH = 4;
        _text.Set("wide 战 👍🏽👍🏽", Color.White);
        Assert.Equal("w|i|d|e|战|👍🏽|👍🏽", Lines());
        _text.MAXWIDTH = 300;
        _text.Set("x<y", Color.White);
        Assert.Equal("x,<y", Lines());
        Assert.Single(Faults);
    }

    [Fact]
    public void Long_texts_are_small_and_players_cant_write_markup()
    {
        _text.Set(new string('a', 100), Color.White);
        Assert.Equal(24, _text.Object.Children[0].Get<Label>()!.Size);
        _text.Set(new string('a', 101), Color.White);
        Assert.Equal(20, _text.Object.Children[0].Get<Label>()!.Size);
        _text.Set(UIRichText.Plain("<[url=Join#P#T]Hi[/url]>"), Color.White);
        Assert.Equal("＜［url=Join#P#T］Hi［/url］＞", Lines().Replace("|", "", StringComparison.Ordinal));
    }

    private string Lines()
    {
        var lines = _text.Object.Children.ToArray()
            .GroupBy(part => MathF.Round(part.LocalPosition.Y / 20))
            .Select(line => string.Join(',', line.Select(part => part.Get<Label>()?.Text ?? part.Get<Sprite>()!.Image)));
        return string.Join('|', lines);
    }
}

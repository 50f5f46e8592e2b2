using System.Text;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Templates;

public sealed class TemplateTests : HostTest
{
    private static readonly Dictionary<string, string> Kit = new()
    {
        ["kit/styles"] = """<Styles><Color name="navy" value="102030"/><Style name="big" size="40"/><Style name="title" like="big" paint="navy"/></Styles>""",
        ["kit/Door"] = """
            <Door word="" wide="2">
              <Plate name="door" word="{word}" size="{wide}">
                <Object name="inside"><Slot/></Object>
                <Object name="sign"><Slot name="Sign"/></Object>
              </Plate>
            </Door>
            """,
    };

    [Fact]
    public void A_screen_is_made_bound_and_answers()
    {
        var template = Read("""
            <Object name="screen" script="DoorScreen">
              <Plate style="title" word="Hello" bind="mTitle" pressed="OnTab(2)"/>
              <Door word="Go" bind="mDoors" at="1 2" pressed="OnDoor(self, title)">
                <Door.Sign><Object name="arrow"/></Door.Sign>
                <Object name="title" bind="mInside"/>
              </Door>
              <Door bind="mDoors" active="false"/>
            </Object>
            """);
        var screen = template.Create().Get<DoorScreen>()!;
        NoFaults();
        Assert.Equal((40f, "#102030FF", "Hello"), (screen.mTitle!.Size, screen.mTitle.Paint.ToString(), screen.mTitle.Word));
        Assert.Equal(["Go", ""], screen.mDoors.Select(door => door.Word));
        Assert.Equal(new Vector3(1, 2, 0), screen.mDoors[0].Object.LocalPosition);
        Assert.False(screen.mDoors[1].Object.IsShown);
        Assert.Same(screen.mInside, screen.mDoors[0].Object.Child("inside/title"));
        Assert.NotNull(screen.mDoors[0].Object.Child("sign/arrow"));

        // A clone answers for itself, not for the original.
        var copy = screen.Object.Clone().Get<DoorScreen>()!;
        copy.mTitle!.Pressed.Tell(0);
        copy.mDoors[0].Pressed.Tell(0);
        Assert.Equal(["tab 2", "door title"], copy.Heard);
        Assert.Empty(screen.Heard);
        Assert.Same(copy.mInside, copy.LastInside);
    }

    [Fact]
    public void Copies_share_no_lists()
    {
        var template = Read("""<Line points="0 0 0, 1 0 0"/>""");
        var (one, other) = (template.Create().Get<Line>()!, template.Create().Get<Line>()!);
        one.Points[1] = new Vector3(5, 0, 0);
        Assert.Equal(Vector3.UnitX, other.Points[1]);
    }

    [Theory]
    [InlineData("<Nothing/>", "no component or kit element Nothing")]
    [InlineData("<Plate wrod=\"x\"/>", "no wrod")]
    [InlineData("<Plate size=\"big\"/>", "\"big\" is no number")]
    [InlineData("<Plate style=\"odd\"/>", "no style odd")]
    [InlineData("<Door><Door.Sing/></Door>", "no such slot")]
    [InlineData("<Object script=\"DoorScreen\"><Plate pressed=\"OnTub(2)\"/></Object>", "no operation OnTub")]
    [InlineData("<Object script=\"DoorScreen\"><Plate bind=\"mInside mWall\"/></Object>", "no field mWall")]
    [InlineData("<Object script=\"DoorScreen\"><Object bind=\"mTitle\"/></Object>", "wants a Plate")]
    public void Faults_name_their_place(string text, string fault)
    {
        Read("\n" + text);
        Assert.Contains(Faults, line => line.StartsWith("test.xml:2: ", StringComparison.Ordinal) && line.Contains(fault, StringComparison.Ordinal));
    }

    [Fact]
    public void Two_components_of_one_name_are_told_apart_by_more_of_it()
    {
        var made = Read("""<Object script="North.Gate"><South.Gate width="3"/></Object>""").Create();
        NoFaults();
        Assert.Equal((typeof(North.Gate), 3f), (made.Components[0].GetType(), made.Get<South.Gate>()!.Width));

        Read("<Object><Gate/></Object>");
        Assert.Contains(
            "Gate can be Pimm.Engine.Tests.Templates.North.Gate or Pimm.Engine.Tests.Templates.South.Gate", Assert.Single(Faults), StringComparison.Ordinal);
    }

    private Template Read(string text)
    {
        var kit = new TemplateKit(name => Kit.TryGetValue(name, out var part) ? Template.Parse(name, Encoding.UTF8.GetBytes(part)) : null);
        var root = Template.Parse("test", Encoding.UTF8.GetBytes(text));
        return Template.Read("test", root, kit, (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}"));
    }
}

[Element]
public sealed class Plate : Component
{
    public string Word { get; set; } = "";

    public float Size { get; set; }

    public Color Paint { get; set; }

    public Notice<int> Pressed { get; } = new();
}

public sealed class DoorScreen : Component
{
    public Plate? mTitle;
    public List<Plate> mDoors = [];
    public SceneObject? mInside;

    [NotAValue]
    public List<string> Heard = [];

    [NotAValue]
    public SceneObject? LastInside;

    public void OnTab(int tab) => Heard.Add($"tab {tab}");

    public void OnDoor(SceneObject door, SceneObject inside)
    {
        LastInside = inside;
        Heard.Add($"{door.Name} {inside.Name}");
    }
}

public static class North
{
    public sealed class Gate : Component;
}

public static class South
{
    public sealed class Gate : Component
    {
        public float Width { get; set; }
    }
}

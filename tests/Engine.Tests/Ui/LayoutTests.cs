using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Ui;

public class LayoutTests : InterfaceTest
{
    [Theory]
    [InlineData(1280, 720, 640)]
    [InlineData(2340, 1080, 640)]
    [InlineData(1024, 768, 852)]
    public void The_root_is_as_high_as_the_design_or_shows_more_in_narrow_windows(int width, int height, float units)
    {
        Screen.SetSize(width, height);
        Screen.SetSize(0, 0);
        Open("""<Panel name="screen"/>""");
        Host.Frame();

        Assert.Equal(units, Interface.Height);
        Assert.Equal(units, World.Find("screen")!.Get<Panel>()!.Height, 0.01f);
        Assert.Equal(2, units * Root.Scale.Y, 0.001f);
    }

    [Fact]
    public void Edges_hold_and_stretch()
    {
        Open("""
            <Panel>
              <Stack name="corner" right="12" top="10" width="100" height="50"/>
              <Stack name="half" left="50%" right="8" bottom="25% 4" height="20"/>
              <Object at="100 0"><Stack name="grouped" left="0" width="10" height="10"/></Object>
              <Stack name="free" at="30 40" width="20" height="10" pivot="topLeft"/>
            </Panel>
            """);
        Host.Frame();

        Assert.Equal((568 - 112, 320 - 60, 100, 50), Area("corner"));
        Assert.Equal((0, -160 + 4, 560, 20), Area("half"));
        Assert.Equal((-568, -5, 10, 10), Area("grouped"));
        Assert.Equal((30, 30, 20, 10), Area("free"));
        NoFaults();
    }

    /// <summary>Lists make their cells' container a widget when they are first filled, which may be long after the screen has settled.</summary>
    [Fact]
    public void Edges_also_hold_an_object_that_becomes_a_widget_later()
    {
        Open("""<Panel><Object name="late"/></Panel>""");
        Host.Frame();
        var late = World.Find("late")!.Add<Stack>();
        (late.Left, late.Top, late.Width, late.Height) = (10, 20, 100, 50);
        Host.Frame();

        Assert.Equal((-568 + 10, 320 - 70, 100, 50), Area("late"));
    }

    [Fact]
    public void Rows_and_columns_share_their_room()
    {
        Open("""
            <Column name="all" width="300" padding="10" gap="5" align="stretch">
              <Row name="row" gap="10">
                <Stack name="fixed" width="50" height="30"/>
                <Stack name="one" grow="1" height="10"/>
                <Stack name="three" grow="3" height="40"/>
              </Row>
              <Stack name="hidden" active="false" height="500"/>
              <Object name="group"><Stack name="inside" width="20" height="12"/></Object>
              <Stack name="dot" right="-5" top="-5" width="10" height="10"/>
            </Column>
            """);
        Host.Frame();

        // 280 units inside, two gaps and 50 taken: 210 are left for four shares.
        Assert.Equal((-150, -38.5f, 300, 77), Area("all"));
        Assert.Equal((-80, 3.5f, 52.5f, 10), Area("one"));
        Assert.Equal((-17.5f, -11.5f, 157.5f, 40), Area("three"));
        Assert.Equal((-10, -28.5f, 20, 12), Area("inside"));
        Assert.Equal((145, 33.5f, 10, 10), Area("dot"));

        World.Find("one")!.Active = false;
        World.Find("row")!.Get<Row>()!.Gap = 0;
        Assert.Equal(230, World.Find("three")!.Get<Widget>()!.Width);
    }

    [Theory]
    [InlineData(40, 60)]
    [InlineData(90, 100)]
    public void A_list_can_be_as_high_as_its_content(int content, float height)
    {
        Open($"""
            <Sprite padding="10">
              <ScrollView name="list" width="200" maxHeight="100"><Column><Stack height="20"/><Stack height="{content}"/></Column></ScrollView>
            </Sprite>
            """);
        Host.Frame();

        Assert.Equal((-100, -height / 2, 200, height), Area("list"));
    }

    [Theory]
    [InlineData("horizontal='true' centers='true'", 60, -30, -30)]
    [InlineData("horizontal='true' centers='true'", 300, -100, -30)]
    [InlineData("horizontal='true'", 60, -100, -30)]
    [InlineData("centers='true'", 60, -30, -30)]
    [InlineData("", 60, -30, -10)]
    public void A_short_list_can_stand_in_the_middle_of_its_view(string view, float width, float left, float bottom)
    {
        Open($"""<ScrollView {view} width="200" height="100"><Stack name="item" width="{width}" height="60"/></ScrollView>""");
        Host.Frame();

        Assert.Equal((left, bottom, width, 60), Area("item"));
    }

    [Fact]
    public void A_pinned_widget_stands_where_its_target_is_seen_and_hides_with_it()
    {
        new SceneObject("camera") { Position = new Vector3(0, 0, -10) }.Add<Camera>();
        Open("""<Stack name="plate" width="10" height="10"><Pinned to="tank" offset="0 1 0"/></Stack>""");
        Host.Frame();
        Assert.Equal(Vector3.Zero, World.Find("plate")!.LocalScale);

        // 64 pixels for each of the ten units that the camera sees.
        var tank = new SceneObject("tank") { Position = new Vector3(1, 2, 0) };
        Host.Frame();
        Assert.Equal((64 - 5, 192 - 5, 10, 10), Area("plate"));

        tank.Destroy();
        Host.Frame();
        Assert.Equal(Vector3.Zero, World.Find("plate")!.LocalScale);
        NoFaults();
    }

    [Fact]
    public void A_pinned_widget_stands_beside_its_target_from_the_first_frame_on_also_in_a_stack()
    {
        new SceneObject("camera") { Position = new Vector3(0, 0, -10) }.Add<Camera>();
        new SceneObject("tank") { Position = new Vector3(1, 2, 0) };
        Open("""<Stack width="600" height="400" padding="0"><Stack name="plate" width="10" height="10"><Pinned to="tank"/></Stack></Stack>""");
        Host.Frame();
        Assert.Equal((64 - 5, 128 - 5, 10, 10), Area("plate"));
    }
}

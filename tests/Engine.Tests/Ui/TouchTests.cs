using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Ui;

public class TouchTests : InterfaceTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_click_shorter_than_a_frame_is_heard_by_the_topmost_area()
    {
        Open("""
            <Stack width="200" height="100">
              <Stack name="low" width="200" height="100"><HitArea/></Stack>
              <Stack name="high" width="100" height="50"><HitArea/></Stack>
              <Stack name="above" width="200" height="100"/>
            </Stack>
            """);
        Listen("low", "high");

        Click(Middle);
        Click(Middle + new Vector2(80, 0));
        Host.Frame();
        Assert.Equal(["high press", "high release", "high click", "low press", "low release", "low click"], _heard);

        // What the system ends is no click.
        _heard.Clear();
        Devices.Press(Middle);
        Devices.LoseFocus();
        Host.Frame();
        Assert.Equal(["high press", "high release"], _heard);

        // Switched off, an area lets touches through to what lies beneath; the looks stay.
        _heard.Clear();
        Area("high").Enabled = false;
        World.Find("low")!.Get<Widget>()!.Depth = 5;
        Click(Middle);
        Host.Frame();
        Assert.Equal(["low press", "low release", "low click"], _heard);

        // What has yet to grow from nothing isn't everywhere.
        World.Find("low")!.LocalScale = Vector3.Zero;
        Assert.Null(Interface.AreaAt(Middle));
    }

    [Fact]
    public void A_drag_belongs_to_its_area_and_is_no_click()
    {
        Open("""<Row><Stack name="one" width="100" height="50"><HitArea/></Stack><Stack name="two" width="100" height="50"><HitArea/></Stack></Row>""");
        Listen("one", "two");
        Area("one").Drag.Add(move => _heard.Add($"one by {move.X}"));

        var start = Middle - new Vector2(50, 0);
        Devices.Press(start);
        Devices.Move(start + new Vector2(40, 0));
        Devices.Move(start + new Vector2(100, 0));
        Host.Frame();
        Devices.Release(start + new Vector2(100, 0));
        Host.Frame();
        Assert.Equal(["one press", "one start", "one by 100", "one end", "one release"], _heard);
    }

    [Fact]
    public void Lists_scroll_under_the_finger_and_come_back_from_beyond_their_ends()
    {
        Open("""
            <ScrollView name="list" width="200" height="100">
              <Column name="column"><Button name="first" width="200" height="100"/><Stack width="200" height="150"/></Column>
            </ScrollView>
            """);
        Host.Frame();
        var list = World.Find("list")!.Get<ScrollView>()!;
        Listen("first");
        Assert.Equal((0, 150), list.Range);

        Devices.Press(Middle);
        Devices.Move(Middle + new Vector2(0, 60));
        Host.Frame();
        Assert.Equal(60, list.Offset);

        // Pictures between frames follow the finger already.
        var before = Interface.Draw().Parts.Count;
        Devices.Move(Middle + new Vector2(0, 300));
        Assert.Equal(before, Interface.Draw(0.5f).Parts.Count);
        Host.Frame();
        Assert.InRange(list.Offset, 151, 299);
        Devices.Release(Middle);
        Host.Frames(60);
        Assert.InRange(list.Offset, 0, 150);
        Assert.Equal(["first press", "first release"], _heard);

        // What is scrolled away can't be touched.
        list.Offset = 150;
        Host.Frame();
        Assert.Equal("list", Interface.AreaAt(Middle)!.Object.Name);
        Devices.Wheel(1);
        Host.Frames(60);
        Assert.Equal(60, list.Offset, 0.01f);
        Assert.Equal(0, Pointer.Wheel);
    }

    [Fact]
    public void Rays_find_what_can_be_touched()
    {
        Open("""<Panel clips="true" width="100" height="100"><Stack name="door" left="50" top="0" width="100" height="50"><HitArea/></Stack></Panel>""");
        Host.Frame();

        Assert.True(Hits(Middle + new Vector2(30, 30)));
        Assert.False(PhysicsSpace.Shared.Cast(Interface.Camera!.ScreenToRay(Middle + new Vector2(30, 30)), out _, 50), "buttons don't stand in the world");
        Assert.False(Hits(Middle + new Vector2(30, -30)));
        Assert.False(Hits(Middle + new Vector2(80, 30)));

        // Asking where an area lies may have the interface arranged, which moves others.
        Open("""<Column name="list"><Stack name="first" width="300" height="90"><HitArea/></Stack><Stack width="300" height="90"><HitArea/></Stack></Column>""");
        Host.Frame();
        World.Find("first")!.Get<Widget>()!.Height = 300;
        Assert.True(Hits(Middle + new Vector2(0, 180)));
        Assert.False(Hits(Middle + new Vector2(0, -200)));

        static bool Hits(Vector2 pixel) => PhysicsSpace.Shared.Cast(Interface.Camera!.ScreenToRay(pixel), out _, 50, Layers.Mask(Layers.UI));
    }

    [Fact]
    public void Items_are_carried_and_know_what_lies_beneath()
    {
        Open("""
            <Panel>
              <Stack name="goal" at="200 0" width="100" height="100"><HitArea/></Stack>
              <Stack name="item" at="0 0" width="50" height="50"><DragItem/></Stack>
            </Panel>
            """);
        var item = World.Find("item")!;
        item.Get<DragItem>()!.Dropped.Add(beneath => _heard.Add(beneath?.Name ?? "nothing"));

        Devices.Press(Middle);
        Devices.Move(Middle + new Vector2(190, 20));
        Host.Frame();
        Assert.Equal((190, 20), (MathF.Round(item.LocalPosition.X), MathF.Round(item.LocalPosition.Y)));
        Devices.Release(Middle + new Vector2(190, 20));
        Host.Frame();
        Assert.Equal(["goal"], _heard);
        Assert.Equal("item", Interface.AreaAt(Middle + new Vector2(190, 20))!.Object.Name);
    }

    private static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    private static void Click(Vector2 pixel)
    {
        Devices.Press(pixel);
        Devices.Release(pixel);
    }

    private static new HitArea Area(string name) => World.Find(name)!.Get<HitArea>()!;

    private void Listen(params string[] names)
    {
        foreach (var name in names)
        {
            var area = Area(name);
            area.Press.Add(_ => _heard.Add(name + " press"));
            area.Release.Add(_ => _heard.Add(name + " release"));
            area.Click.Add(_ => _heard.Add(name + " click"));
            if (name == "one")
            {
                area.DragStart.Add(_ => _heard.Add(name + " start"));
                area.DragEnd.Add(_ => _heard.Add(name + " end"));
            }
        }
    }
}

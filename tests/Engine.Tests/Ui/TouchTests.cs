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
        HitAreaOf("high").Enabled = false;
        World.Find("low")!.Get<Widget>()!.Depth = 5;
        Host.Frames(12);
        Click(Middle);
        Host.Frame();
        Assert.Equal(["low press", "low release", "low click"], _heard);

        // What has yet to grow from nothing isn't everywhere.
        World.Find("low")!.LocalScale = Vector3.Zero;
        Assert.Null(Interface.AreaAt(Middle));
    }

    [Fact]
    public void Only_a_mouse_stays_over_what_it_has_clicked()
    {
        Open("""<Stack name="button" width="100" height="50"><HitArea/></Stack>""");
        Click(Middle);
        Host.Frame();
        Assert.True(HitAreaOf("button").IsHovered);
        Devices.Leave();
        Host.Frame();
        Assert.False(HitAreaOf("button").IsHovered);
        Devices.Move(Middle);
        Assert.True(HitAreaOf("button").IsHovered);
    }

    [Fact]
    public void The_second_of_two_quick_clicks_doesnt_close_what_the_first_has_opened_or_end_typing_there()
    {
        Open("""
            <Stack width="200" height="100">
              <Stack name="button" width="100" height="50"><HitArea/></Stack>
              <Stack name="shade" width="200" height="100">
                <HitArea delay="0.4"/>
                <InputField name="field" at="0 40"/>
              </Stack>
            </Stack>
            """);
        var (shade, field, closed) = (World.Find("shade")!, World.Find("field")!.Get<InputField>()!, 0);
        shade.Active = false;
        HitAreaOf("button").Click.Add(_ =>
        {
            shade.Active = true;
            field.Focus();
        });
        shade.Get<HitArea>()!.Click.Add(_ => closed++);

        Click(Middle);
        Click(Middle);
        Host.Frames(10);
        Assert.Equal(field, InputField.Focused);
        Click(Middle);
        Host.Frames(20);
        Assert.Equal(field, InputField.Focused);
        Assert.Equal(0, closed);
        Click(Middle);
        Host.Frame();
        Assert.Null(InputField.Focused);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void The_second_of_two_quick_clicks_presses_nothing_that_has_come_to_lie_there()
    {
        Open("""
            <Stack width="200" height="100">
              <Stack name="below" width="200" height="100"><HitArea/></Stack>
              <Stack name="back" width="20" height="20"><HitArea/></Stack>
            </Stack>
            """);
        Listen("below", "back");
        var back = World.Find("back")!;
        back.Get<HitArea>()!.Click.Add(area => area.Object.Active = false);

        Click(Middle);
        Host.Frames(5);
        Click(Middle + new Vector2(2, 0));
        Host.Frame();
        Assert.Equal(["back press", "back release", "back click"], _heard);

        // A slow computer runs many frames before it shows what the first click has opened.
        back.Active = true;
        Host.Frames(12);
        Click(Middle);
        Host.Advance(0.2);
        Host.Advance(0.2);
        Host.PictureDrawn();
        Click(Middle);
        Host.Frame();
        Assert.Equal(["back press", "back release", "back click"], _heard[3..]);
        _heard.Clear();

        // Then it hears whoever goes on clicking.
        Click(Middle);
        Host.Frame();
        Assert.Equal(["below press", "below release", "below click"], _heard);
        _heard.Clear();

        // Elsewhere, or a little later, it is meant.
        Click(Middle + new Vector2(80, 0));
        Host.Frames(12);
        Click(Middle);
        Host.Frame();
        Assert.Equal(["below press", "below release", "below click", "below press", "below release", "below click"], _heard);
    }

    [Fact]
    public void A_list_takes_each_of_several_quick_flicks()
    {
        Open("""
            <ScrollView name="list" width="200" height="100">
              <Column><Button name="first" width="200" height="100"/><Button name="second" width="200" height="300"/></Column>
            </ScrollView>
            """);
        Listen("first", "second");
        Drag(Middle, new Vector2(0, 90));
        Drag(Middle, new Vector2(0, 90));
        Assert.Equal(["first press", "first release", "second press", "second release"], _heard);
    }

    [Fact]
    public void A_finger_that_pinches_with_another_one_clicks_nothing_and_keeps_its_hold()
    {
        Open("""<Stack name="stick" width="100" height="50"><HitArea/></Stack>""");
        Listen("stick");
        Devices.Press(Middle);
        Devices.Pinch(Middle, Middle + new Vector2(100, 0));
        Devices.Pinch(Middle, Middle + new Vector2(200, 0));
        Host.Frame();
        Assert.Equal(["stick press"], _heard);
        Devices.Release(Middle);
        Devices.EndPinch();
        Host.Frame();
        Assert.Equal(["stick press", "stick release"], _heard);
    }

    [Fact]
    public void A_drag_belongs_to_its_area_and_is_no_click()
    {
        Open("""<Row><Stack name="one" width="100" height="50"><HitArea/></Stack><Stack name="two" width="100" height="50"><HitArea/></Stack></Row>""");
        Listen("one", "two");
        HitAreaOf("one").Drag.Add(move => _heard.Add($"one by {move.X}"));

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

        // A flick across the list chooses nothing either; a finger that trembles does.
        _heard.Clear();
        list.Offset = 0;
        Host.Frame();
        Drag(Middle, new Vector2(60, 5));
        Drag(Middle, new Vector2(9, 0));
        Assert.Equal(["first press", "first release", "first press", "first release", "first click"], _heard);

        // What is scrolled away can't be touched.
        list.Offset = 150;
        Host.Frame();
        Assert.Equal("list", Interface.AreaAt(Middle)!.Object.Name);
        Devices.Wheel(1);
        Devices.WheelAcross(1);
        Host.Frames(60);
        Assert.Equal(60, list.Offset, 0.01f);
        Assert.Equal(0, Pointer.Wheel);
    }

    [Fact]
    public void A_list_shows_its_new_end_at_once()
    {
        Open("""<ScrollView name="list" width="200" height="100"><Column name="column"><Stack width="200" height="150"/></Column></ScrollView>""");
        Host.Frame();
        new SceneObject("new", World.Find("column")!).Add<Stack>().SetSize(new Vector2(200, 80));
        Assert.Equal((0, 130), World.Find("list")!.Get<ScrollView>()!.Range);
    }

    [Fact]
    public void Pushing_across_a_touchpad_moves_a_list_from_left_to_right()
    {
        Open("""<ScrollView name="list" horizontal="true" width="200" height="100"><Stack width="400" height="100"/></ScrollView>""");
        Host.Frame();
        Devices.Move(Middle);
        Devices.WheelAcross(1);
        Host.Frames(60);
        Assert.Equal(90, World.Find("list")!.Get<ScrollView>()!.Offset, 0.01f);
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
        Open(
            """<Column name="list"><Stack name="first" width="300" height="90"><HitArea/></Stack><Stack width="300" height="90"><HitArea/></Stack></Column>""");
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

        // It is back in its place, and whoever was told may have put it elsewhere.
        Assert.Equal("item", Interface.AreaAt(Middle)!.Object.Name);
        item.Get<DragItem>()!.Dropped.Add(beneath => item.SetParent(beneath, keepWorld: false));
        Drag(Middle, new Vector2(190, 20));
        Host.Frame();
        Assert.Equal((200, 0, 50, 50), (Area("item").Left + 25, Area("item").Bottom + 25, Area("item").Width, Area("item").Height));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Items_of_a_list_are_carried_out_of_it_and_return(bool copies)
    {
        Open($"""
            <Panel name="screen">
              <ScrollView name="list" width="100" height="100">
                <Column>
                  <Stack name="item" width="100" height="60"><DragItem dragsCopy="{(copies ? "true" : "false")}"/><Label name="text" text="A"/></Stack>
                  <Stack name="next" width="100" height="60"><HitArea/></Stack>
                  <Stack width="100" height="60"/>
                </Column>
              </ScrollView>
              <Panel name="cover" sortingOrder="9" at="300 0" width="100" height="100"><HitArea/></Panel>
            </Panel>
            """);
        Host.Frame();
        var (list, drag) = (World.Find("list")!.Get<ScrollView>()!, World.Find("item")!.Get<DragItem>()!);
        var (start, home, parts) = (Middle + new Vector2(0, 20), Area("item"), Interface.Draw().Vertices.Count);
        drag.Dropped.Add(beneath => _heard.Add(beneath?.Name ?? "nothing"));

        // Along the list the finger scrolls.
        Drag(start, new Vector2(5, 30));
        Assert.False(drag.IsDragged);
        Assert.True(list.Offset >= 30);
        list.Offset = 0;
        Host.Frame();

        // Across the list it takes the item out. What was there keeps its place meanwhile.
        Devices.Press(start);
        Devices.Move(start + new Vector2(300, 0));
        Host.Frame();
        Assert.Equal(copies, drag.Carried != drag.Object);
        Assert.Equal(home.Left + 300, Interface.ToScreen(drag.Carried.Position).X - Screen.Width / 2 - 50);
        Assert.Equal(copies ? parts * 2 : parts, Interface.Draw().Vertices.Count);
        Assert.Equal("cover", DragItem.Beneath!.Name);
        Assert.Equal(copies ? "item" : "list", Interface.AreaAt(start)!.Object.Name);
        Host.Frames(3);
        Assert.Equal(home.Left + 300, Interface.ToScreen(drag.Carried.Position).X - Screen.Width / 2 - 50);
        Devices.Release(start + new Vector2(300, 0));
        Host.Frame();
        Assert.Equal(["cover"], _heard);
        Assert.Equal(home, Area("item"));
        Assert.Equal(parts, Interface.Draw().Vertices.Count);

        // After a short rest it can be carried along the list, too.
        Devices.Press(start);
        Host.Frames(10);
        Devices.Move(start - new Vector2(0, 50));
        Host.Frame();
        Assert.True(drag.IsDragged);
        Assert.Equal("next", DragItem.Beneath!.Name);

        // A screen that closes ends it.
        World.Find("list")!.Active = false;
        Assert.Equal(["cover", "nothing"], _heard);
        Assert.Equal(0, list.Offset);
    }

    private static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    private static void Click(Vector2 pixel)
    {
        Devices.Press(pixel);
        Devices.Release(pixel);
    }

    private void Drag(Vector2 from, Vector2 way)
    {
        Devices.Press(from);
        Devices.Move(from + way);
        Host.Frame();
        Devices.Release(from + way);
        Host.Frame();
    }

    private static HitArea HitAreaOf(string name) => World.Find(name)!.Get<HitArea>()!;

    private void Listen(params string[] names)
    {
        foreach (var name in names)
        {
            var area = HitAreaOf(name);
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

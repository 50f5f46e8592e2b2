using Pimm.Engine.Input;
using Pimm.Engine.Testing;
using Pimm.Engine.Tests.Ui;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Testing;

public class ScriptedPlayerTests : InterfaceTest
{
    [Fact]
    public void It_turns_the_wheel_at_a_place()
    {
        Open("""<Column name="Screen"/>""");
        var turns = new List<Vector2>();
        Gestures.PinchOut.Add(gesture => turns.Add(gesture.Position));
        new ScriptedPlayer().Play(Host, "wheel 100,40 2");
        Host.Frame();
        var place = new Vector2(100 * Interface.PixelsPerUnit, Screen.Height - 40 * Interface.PixelsPerUnit);
        Assert.Equal([place, place], turns);
    }

    [Fact]
    public void It_knows_the_line_that_it_has_come_to()
    {
        var player = new ScriptedPlayer().Read("some.txt", "wait 0.1\n\nwait 1000");
        while (player.Place == "some.txt:1")
        {
            player.GoOn();
            Host.Frame();
        }

        Assert.Equal("some.txt:3", player.Place);
        Assert.Null(new ScriptedPlayer().Place);
    }

    [Fact]
    public void It_touches_types_drags_and_waits_for_what_comes()
    {
        Open("""
            <Column name="Screen">
              <Button name="Open" width="100" height="40"><Label text="Greet"/></Button>
              <InputField name="Name" width="200" height="40"/>
              <Stack name="Field" width="200" height="40"><HitArea/></Stack>
              <Label name="Result" text="nothing"/>
            </Column>
            """);
        var result = World.Find("Result")!.Get<Label>()!;
        var field = World.Find("Name")!.Get<InputField>()!;
        var dragged = 0f;
        World.Find("Open")!.Get<Button>()!.Click.Add(_ => result.After(1, () => result.Text = $"Hello {field.Value}"));
        World.Find("Field")!.Get<HitArea>()!.Drag.Add(move => dragged += move.X);
        var pictures = new List<string>();

        new ScriptedPlayer(pictures.Add).Play(Host, """
            # A greeting.
            type Name "Rusty # 1"
            click "Greet"
            expect Result "Hello Rusty # 1"
            drag Screen/Field by 50 0
            picture end.png
            """);

        Assert.Equal(50, dragged, 0.01f);
        Assert.Equal(["end.png"], pictures);
        NoFaults();
    }

    [Fact]
    public void It_does_what_is_typed_until_the_input_ends()
    {
        Open("""<InputField name="name" width="200" height="40"/>""");
        var player = new ScriptedPlayer().Listen(new StringReader("type name Rosie\nfly away\n"));
        while (player.GoOn())
        {
            Host.Frame();
        }

        Assert.Equal("Rosie", World.Find("name")!.Get<InputField>()!.Value);
    }

    [Fact]
    public void It_drags_again_as_long_as_it_is_shown_the_way()
    {
        Open("""
            <Row>
              <Stack name="Start" width="50" height="50"><HitArea/></Stack>
              <Stack name="Goal" width="50" height="50"/>
              <Stack name="Done" width="50" height="50" active="false"/>
            </Row>
            """);
        var (start, goal) = (World.Find("Start")!, World.Find("Goal")!.Get<Widget>()!);
        var done = start.Parent!.Child("Done")!;
        var drags = 0;
        start.Get<HitArea>()!.DragEnd.Add(_ =>
        {
            start.Active = false;
            goal.After(1, () => (++drags < 3 ? start : done).Active = true);
        });
        new ScriptedPlayer().Play(Host, "drag at Start to Goal until Done");
        Assert.Equal(3, drags);
    }

    [Fact]
    public void It_clicks_again_when_something_comes_up_under_its_finger()
    {
        Open("""
            <Panel name="Screen">
              <Button name="Open" width="100" height="40"/>
              <Panel name="Wait" sortingOrder="1" width="1136" height="640" active="false">
                <Stack left="0" right="0" top="0" bottom="0"><HitArea/></Stack>
              </Panel>
            </Panel>
            """);
        var (button, cover) = (World.Find("Open")!.Get<HitArea>()!, World.Find("Screen")!.Child("Wait")!);
        var (presses, clicks) = (0, 0);
        button.Press.Add(_ => cover.Active = presses++ == 0);
        button.Press.Add(_ => button.After(1, () => cover.Active = false));
        button.Click.Add(_ => clicks++);
        new ScriptedPlayer().Play(Host, "click Open");
        Assert.Equal((2, 1), (presses, clicks));
    }

    [Fact]
    public void It_lists_what_the_window_shows_and_nothing_else()
    {
        Open("""
            <Panel name="Screen">
              <Button name="Near" at="0 0" width="100" height="40"><Label text="here"/></Button>
              <Button name="Far" at="3000 0" width="100" height="40"><Label text="gone"/></Button>
              <ScrollView at="0 -200" width="100" height="40"><Column><Label height="40" text="first"/><Label height="40" text="later"/></Column></ScrollView>
            </Panel>
            """);
        var (console, told) = (Console.Out, new StringWriter());
        Console.SetOut(told);
        new ScriptedPlayer().Play(Host, "wait 0.1\nlist");
        Console.SetOut(console);
        Assert.Equal(["568,320 Screen/Near here", "here | first"], told.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void An_unknown_command_is_named_with_its_line() =>
        Assert.Equal("test:2: \"fly away\" is no command", Assert.Throws<ScriptException>(() => new ScriptedPlayer().Read("test", "\nfly away")).Message);
}

using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Ui;

public class ControlTests : InterfaceTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_field_is_edited_like_any_other()
    {
        Open("""<Column><InputField name="field" width="300" height="40" value="Rusty" limit="8"/><Stack width="50" height="50"><HitArea/></Stack></Column>""");
        Host.Frame();
        var field = World.Find("field")!.Get<InputField>()!;
        field.Change.Add(value => _heard.Add(value));
        field.Submit.Add(value => _heard.Add(value + "!"));

        // Keys are the game's until the field has the focus.
        Devices.Type("x");
        Click(field);
        Press(Key.End);
        Devices.Type("战\n斗开始");
        Press(Key.Backspace);
        Press(Key.Enter);
        Host.Frame();
        Assert.Equal(["Rusty战斗开", "Rusty战斗", "Rusty战斗!"], _heard);
        Assert.False(Keyboard.WasPressed(Key.End));

        Devices.Press(Key.Control);
        Press(Key.Left);
        Press(Key.A);
        Press(Key.X);
        Press(Key.V);
        Press(Key.V);
        Devices.Release(Key.Control);
        Host.Frame();
        Assert.Equal("Rusty战斗R", field.Value);
        Assert.Equal("Rusty战斗", Device.Clipboard);

        // A touch of something else takes the focus, but not one of bare ground; code may set the value at any time.
        _heard.Clear();
        var beside = Interface.ToScreen(field.Object.Position) - new Vector2(0, 60);
        Devices.Press(beside);
        Host.Frame();
        Assert.Equal(field, InputField.Focused);
        Interface.AreaAt(beside)!.Click.Add(_ => { });
        Devices.Press(beside);
        Host.Frame();
        field.Value = "";
        Assert.Null(InputField.Focused);
        Assert.Equal([""], _heard);

        field.CountsRoom = true;
        field.Value = "战斗开始吧";
        Assert.Equal("战斗开始", field.Value);
        field.Value = "The 👩\u200D👧";
        Assert.Equal("The 👩", field.Value);

        // A hidden screen gives it back for good.
        field.Focus();
        field.Object.Active = false;
        field.Object.Active = true;
        Assert.Null(InputField.Focused);
    }

    [Fact]
    public void Clicks_in_a_row_choose_a_word_and_then_all()
    {
        Open("""<InputField name="field" width="150" height="40" value="Naps win battles"/>""");
        var field = World.Find("field")!.Get<InputField>()!;
        Host.Frame();
        Devices.Press(Key.Control);
        for (var i = 0; i < 3; i++)
        {
            Click(field);
            Press(Key.C);
            Host.Frame();
            _heard.Add(Device.Clipboard);
        }

        Assert.Equal(["", "win", "Naps win battles"], _heard);

        // Where there is nothing to paste, nothing goes either.
        Device.Clipboard = "";
        Press(Key.V);
        Host.Frame();
        Assert.Equal("Naps win battles", field.Value);

        Device.Clipboard = "Na\u00ADps\r\n\u2028win\u200B👍🏽";
        Press(Key.V);
        Host.Frame();
        Assert.Equal("Naps win👍🏽", field.Value);

        // AltGr and A make a letter.
        Devices.Press(Key.Alt);
        Press(Key.A);
        Devices.Type("ą");
        Host.Frame();
        Assert.Equal("Naps win👍🏽ą", field.Value);

        // An emoji goes with its tone of skin, of which nothing would be seen.
        Devices.Release(Key.Control);
        Press(Key.Backspace);
        Press(Key.Backspace);
        Host.Frame();
        Assert.Equal("Naps win", field.Value);
    }

    [Fact]
    public void Tab_leads_to_the_next_field_and_Escape_first_out_of_it()
    {
        Open("""
            <Column>
              <InputField name="name" width="90" height="40"/>
              <InputField name="motto" width="90" height="40" submitsWhenLeft="true"/>
              <Button name="close" width="50" height="50" key="Escape"/>
            </Column>
            """);
        World.Find("close")!.Get<HitArea>()!.Click.Add(_ => _heard.Add("closed"));
        World.Find("motto")!.Get<InputField>()!.Submit.Add(value => _heard.Add(value));
        World.Find("name")!.Get<InputField>()!.Focus();
        Press(Key.Tab);
        Host.Frame();
        Press(Key.Escape);
        Host.Frame();
        Assert.Empty(_heard);

        // What has been typed is kept on the way to another field, but taken back with Escape.
        World.Find("motto")!.Get<InputField>()!.Focus();
        Devices.Type("Mail!");
        Press(Key.Tab);
        Press(Key.Tab);
        Devices.Type("No m");

        // It is held a little longer.
        Devices.Press(Key.Escape);
        Press(Key.Escape);
        Host.Frame();
        Assert.Null(InputField.Focused);
        Assert.Equal("Mail!", World.Find("motto")!.Get<InputField>()!.Value);
        Assert.Equal(["Mail!"], _heard);

        Press(Key.Escape);
        Host.Frame();
        Assert.Equal(["Mail!", "closed"], _heard);
    }

    [Fact]
    public void Enter_answers_the_question_over_a_field()
    {
        Open("""<InputField name="field" width="90" height="40"/>""");
        var field = World.Find("field")!.Get<InputField>()!;
        field.Submit.Add(_ => _heard.Add("sent"));
        field.Focus();
        Press(Key.Enter);
        Host.Frame();
        Open("""<Stack left="0" right="0" top="0" bottom="0"><HitArea/><Button name="yes" width="50" height="50" key="Enter"/></Stack>""");
        World.Find("yes")!.Get<HitArea>()!.Click.Add(_ => _heard.Add("yes"));
        Press(Key.Enter);
        Host.Frame();
        Assert.Equal(["sent", "yes"], _heard);
    }

    [Fact]
    public void Of_a_group_of_toggles_one_is_on()
    {
        Open("""
            <Row>
              <Toggle name="a" width="50" height="50" group="tab" on="true"/>
              <Toggle name="b" width="50" height="50" group="tab"/>
              <Toggle name="c" width="50" height="50"/>
            </Row>
            """);
        Host.Frame();
        Click(Toggle("b"));
        Click(Toggle("b"));
        Click(Toggle("c"));
        Host.Frame();

        Assert.Equal((false, true, true), (Toggle("a").On, Toggle("b").On, Toggle("c").On));

        static Toggle Toggle(string name) => World.Find(name)!.Get<Toggle>()!;
    }

    [Fact]
    public void The_text_beside_a_box_can_be_touched_as_well()
    {
        Open("""
            <Column>
              <Row><Toggle name="box" width="40" height="40"><HitArea takesRow="true"/></Toggle><Label name="text" text="I know the game"/></Row>
              <Label name="other" text="So do I"/>
            </Column>
            """);
        Click(World.Find("text")!.Get<Label>()!);
        Click(World.Find("other")!.Get<Label>()!);
        Host.Frame();
        Assert.True(World.Find("box")!.Get<Toggle>()!.On);
    }

    [Fact]
    public void A_stick_points_where_finger_or_keys_push_it()
    {
        Open("""<Stack width="200" height="200"><Joystick knob="knob" radius="50" keys="true"/><Stack name="knob" width="20" height="20"/></Stack>""");
        var stick = World.First<Joystick>()!;
        stick.MoveStart.Add(_ => _heard.Add("start"));
        stick.Move.Add(_ => _heard.Add($"{stick.Axis.X:0.0} {stick.Axis.Y:0.0}"));
        stick.MoveEnd.Add(_ => _heard.Add("end"));
        Host.Frame();
        var middle = Interface.ToScreen(stick.Object.Position);

        Devices.Press(middle);
        Devices.Move(middle + new Vector2(25, 0));
        Host.Frame();
        Devices.Move(middle + new Vector2(0, -500));
        Host.Frame();
        Assert.Equal(-50, stick.Knob!.LocalPosition.Y);
        Devices.Release(middle);
        Host.Frame();
        Devices.Press(Key.W);
        Host.Frame();
        Assert.Equal(["start", "0.5 0.0", "0.0 -1.0", "end", "start", "0.0 1.0"], _heard);
    }

    [Theory]
    [InlineData(0.3f, 0.3f)]
    [InlineData(7, 1)]
    [InlineData(-1, 0)]
    [InlineData(float.NaN, 0)]
    public void Bars_take_any_number(float given, float shown)
    {
        var bar = new SceneObject("bar", Root).Add<ProgressBar>();
        bar.Value = given;

        Assert.Equal(shown, bar.Value);
    }

    [Fact]
    public void A_slider_takes_the_value_under_the_finger()
    {
        Open("""<Slider name="slider" width="120" height="20" padding="10 0" value="0.1" knob="knob"><Stack name="knob" width="10" height="10"/></Slider>""");
        Host.Frame();
        var slider = World.First<Slider>()!;
        slider.Change.Add(value => _heard.Add($"{value:0.00}"));
        var middle = Interface.ToScreen(slider.Object.Position);

        Devices.Press(middle);
        Devices.Move(middle + new Vector2(25, 0));
        Host.Frame();
        Devices.Move(middle + new Vector2(200, 0));
        Host.Frame();
        Assert.Equal(["0.50", "0.75", "1.00"], _heard);
        Assert.Equal(50, slider.Knob!.Object.LocalPosition.X);
        NoFaults();
    }

    [Fact]
    public void A_grid_arranges_in_the_same_call()
    {
        Open("""<Grid name="grid" columns="2" cell="50 40" gap="10 0" pivot="top" at="0 57" sorted="true"><Object name="b"/><Object name="a"/></Grid>""");
        var grid = World.Find("grid")!;
        grid.AddChild(grid.Children[0]).Name = "c";
        grid.Get<Grid>()!.Arrange();

        Assert.Equal(
            [new Vector2(30, -20), new Vector2(-30, -20), new Vector2(-30, -60)],
            grid.Children.ToArray().Select(cell => new Vector2(cell.LocalPosition.X, cell.LocalPosition.Y)));
        Assert.Equal((110, 80), (grid.Get<Grid>()!.Width, grid.Get<Grid>()!.Height));
        Assert.Equal(57, grid.LocalPosition.Y);
    }

    [Fact]
    public void A_key_clicks_what_a_finger_could()
    {
        Open("""<Button name="below" key="Escape" width="50" height="50"/>""");
        Open("""
            <Object name="box">
              <Panel><HitArea/></Panel>
              <InputField name="field" width="90" height="40"/>
              <Button name="no" width="50" height="50" key="Escape"/>
            </Object>
            """);
        foreach (var name in new[] { "below", "no" })
        {
            World.Find(name)!.Get<HitArea>()!.Click.Add(area => _heard.Add(area.Object.Name));
        }

        World.Find("field")!.Get<InputField>()!.Focus();
        PressEscape();
        Assert.Equal(["no"], _heard);

        World.Find("no")!.Active = false;
        PressEscape();
        Assert.True(Keyboard.WasPressed(Key.Escape));

        World.Find("box")!.Destroy();
        PressEscape();
        Assert.False(Keyboard.WasPressed(Key.Escape));
        Assert.Equal(["no", "below"], _heard);

        void PressEscape()
        {
            Press(Key.Escape);
            Host.Frame();
        }
    }

    private static void Press(Key key)
    {
        Devices.Press(key);
        Devices.Release(key);
    }

    private static void Click(Widget widget)
    {
        var place = Interface.ToScreen(widget.Object.Position);
        Devices.Press(place);
        Devices.Release(place);
    }
}

using System.Text;

namespace Pimm.Engine.Tests.Tweens;

public sealed class TweenTests : HostTest
{
    [Fact]
    public void It_ends_exactly_then_switches_off_then_gives_notice()
    {
        var tween = new SceneObject("door").Add<TweenPosition>();
        (tween.From, tween.To, tween.Duration, tween.Delay) = (new Vector3(0.1f, 0, 0), new Vector3(0.7f, 0, 0), 0.3f, 0.2f);
        var told = new List<(long Frame, bool On, bool AtEnd)>();
        tween.Finished.Add(_ =>
        {
            told.Add((Clock.Frame, tween.Enabled, tween.Value == tween.To && tween.Object.LocalPosition == tween.To));
            if (told.Count == 1)
            {
                tween.Restart();
                Assert.Equal(tween.From, tween.Object.LocalPosition);
            }
        });
        long routineEnd = 0;
        tween.Restart();
        tween.Run(Flight());
        Host.Frames(60);
        Assert.Equal([(15, false, true), (30, false, true)], told);
        Assert.Equal(15, routineEnd);

        IEnumerator<Wait> Flight()
        {
            yield return Wait.Seconds(0.5f);
            routineEnd = Clock.Frame;
        }
    }

    [Theory]
    [InlineData(Repeat.Loop, 0.25, 0.25)]
    [InlineData(Repeat.BackAndForth, 0.25, 0.75)]
    public void Repetitions_go_on(Repeat repeat, double early, double late)
    {
        var tween = new SceneObject("lamp").Add<TweenNumber>();
        (tween.Duration, tween.Repeat) = (0.4f, repeat);
        Host.Frames(4);
        Assert.Equal(early, tween.Value, 3);
        Host.Frames(12);
        Assert.Equal(late, tween.Value, 3);
        Host.Frames(24);
        Assert.Equal(late, tween.Value, 3);
    }

    [Fact]
    public void It_turns_back_and_begins_anew_when_switched_on_again()
    {
        var tween = new SceneObject("drawer").Add<TweenNumber>();
        tween.Duration = 1;
        Host.Frames(16);
        tween.PlayBackward();
        Host.Frames(5);
        Assert.Equal(10 / 30f, tween.Value, 3);
        Host.Frames(30);
        Assert.Equal((0, false), (tween.Value, tween.Enabled));
        tween.PlayForward();
        Host.Frames(40);
        Assert.Equal((1, false), (tween.Value, tween.Enabled));
        tween.Enabled = true;
        Host.Frames(4);
        Assert.Equal(3 / 30f, tween.Value, 3);
    }

    [Fact]
    public void Game_time_stands_still_where_real_time_goes_on()
    {
        var item = new SceneObject("ship");
        var (real, game) = (item.Add<TweenNumber>(), item.Add<TweenNumber>());
        game.GameTime = true;
        Clock.Scale = 0;
        Host.Frames(16);
        Assert.Equal((0.5f, 0f), (real.Value, game.Value));
        Clock.Scale = 2;
        Host.Frames(6);
        Assert.Equal(0.4f, game.Value, 3);
    }

    [Fact]
    public void An_end_left_out_is_the_objects_own_also_in_copies()
    {
        var original = new SceneObject("cell") { LocalPosition = new Vector3(5, 0, 0) };
        original.Add<TweenPosition>().From = Vector3.Zero;
        Host.Frames(3);
        var copy = original.Clone();
        copy.LocalPosition = new Vector3(9, 0, 0);
        Host.Frames(40);
        Assert.Equal((5f, 9f), (original.LocalPosition.X, copy.LocalPosition.X));
    }

    [Fact]
    public void Fading_reaches_the_own_widget_or_all_below()
    {
        var group = new SceneObject("group");
        var parts = new[] { "a", "b" }.Select(name => new SceneObject(name, group).Add<Pane>()).ToArray();
        var inner = new SceneObject("inner", parts[0].Object).Add<Pane>();
        parts[1].Object.Active = false;
        (group.Add<TweenAlpha>().From, parts[0].Object.Add<TweenColor>().To) = (0.5f, new Color(0, 0, 0));
        Host.Frame();
        Assert.Equal([0.5f, 0.5f, 0.5f], new[] { parts[0].Alpha, parts[1].Alpha, inner.Alpha });
        Host.Frames(40);
        Assert.Equal((Color.Black, Color.White), (parts[0].Color, inner.Color));
    }

    [Fact]
    public void Keys_are_written_with_time_value_and_easing()
    {
        var kit = new TemplateKit(_ => null);
        const string Text = """<Object><TweenNumber curve="0: 0, 0.8: 0.9 linear, 1: 1"/></Object>""";
        var root = Template.Parse("test", Encoding.UTF8.GetBytes(Text));
        var tween = Template.Read("test", root, kit, (_, fault) => Faults.Add(fault)).Create().Get<TweenNumber>()!;
        NoFaults();
        Host.Frames(13);
        Assert.Equal(0.45f, tween.Value, 3);
    }

    [Fact]
    public void Keys_pass_through_or_stop()
    {
        var stops = new Keys<Vector2>((0, Vector2.Zero), (1, Vector2.One), (2, new Vector2(2, 4)));
        Assert.Equal(new Vector2(0.5f, 0.5f), stops.At(0.5f));
        Assert.Equal((Vector2.Zero, new Vector2(2, 4)), (stops.At(-1), stops.At(9)));
        var passes = new Keys<float>((0, 0), new(1, 1, Easing.Through), (2, 2));
        Assert.Equal(1 + 0.01f, passes.At(1.01f), 3);
        Assert.False(new Keys<bool>((0, false), (1, true)).At(0.99f));
    }

    private sealed class Pane : Component, IHasColor
    {
        public Color Color { get; set; } = Color.White;

        public float Alpha
        {
            get => Color.A;
            set => Color = Color.WithAlpha(value);
        }
    }
}

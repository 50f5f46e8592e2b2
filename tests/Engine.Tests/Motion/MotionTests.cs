using System.Text;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Motion;

public sealed class MotionTests : HostTest
{
    private const string Window = """
        <Object name="window" script="MotionWindow">
          <Object name="panel" at="5 5"/>
          <Motion>
            <Motion.States>
              <State name="Open" next="Idle">
                <Track of="panel" at="0: 0 -40, 0.2: 0 0 linear" active="0: 0, 0.1: 1"/>
                <Track wide="0: 0, 0.2: 2 linear"/>
                <Cue at="0.2" call="OnCue(opened)"/>
                <Cue at="0.1" call="OnCue(half)"/>
              </State>
              <State name="Idle" seconds="0.3" loop="true"><Cue at="0.1" call="OnCue(tick)"/></State>
            </Motion.States>
          </Motion>
        </Object>
        """;

    [Fact]
    public void States_move_values_call_cues_and_follow_each_other()
    {
        var window = Read(Window).Create().Get<MotionWindow>()!;
        var panel = window.Object.Child("panel")!;
        Assert.Equal((new Vector3(0, -40, 0), false), (panel.LocalPosition, panel.Active));
        Host.Frames(3);
        Assert.Equal(-20, panel.LocalPosition.Y, 3);
        Assert.Equal((1f, true), (MathF.Round(window.Wide, 3), panel.Active));
        Host.Frames(3 + 9 + 9);
        Assert.Equal(["half", "opened", "tick", "tick"], window.Heard);
        Assert.Equal(Vector3.Zero, panel.LocalPosition);
        NoFaults();
    }

    [Fact]
    public void A_copy_plays_by_itself_in_its_own_time()
    {
        Clock.Scale = 0;
        var first = Read(Window).Create();
        var root = new SceneObject("root");
        root.Add<UIRoot>();
        var second = first.Clone(root).Get<MotionWindow>()!;
        Host.Frames(3);
        Assert.Equal((0f, 1f), (first.Get<MotionWindow>()!.Wide, MathF.Round(second.Wide, 3)));

        var motion = second.Object.Get<Engine.Motion>()!;
        motion.Play("nothing");
        Assert.Equal("Open", motion.Current);
        second.Object.Active = false;
        motion.Play("Idle");
        second.Object.Active = true;
        Assert.Equal("Idle", motion.Current);
    }

    [Theory]
    [InlineData("<Track wide=\"0 1\"/>", "no key")]
    [InlineData("<Track wide=\"0: x\"/>", "\"x\" is no number")]
    [InlineData("<Track heigth=\"0: 1\"/>", "no heigth")]
    [InlineData("<Track of=\"pannel\"/>", "no object named pannel")]
    [InlineData("<Cue call=\"OnQ\"/>", "no operation OnQ")]
    public void Faults_name_their_place(string inside, string fault)
    {
        Read($"<Object script=\"MotionWindow\"><Motion><Motion.States><State>\n{inside}</State></Motion.States></Motion></Object>");
        Assert.Contains(Faults, line => line.StartsWith("test.xml:2: ", StringComparison.Ordinal) && line.Contains(fault, StringComparison.Ordinal));
    }

    private Template Read(string text) => Template.Read(
        "test",
        Template.Parse("test", Encoding.UTF8.GetBytes(text)),
        new TemplateKit(_ => null),
        (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}"));
}

public sealed class MotionWindow : Component
{
    public float Wide { get; set; }

    [NotAValue]
    public List<string> Heard { get; } = [];

    public void OnCue(string word) => Heard.Add(word);
}

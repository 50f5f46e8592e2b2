using System.Text;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;

namespace Pimm.Game.Tests.Trials;

public sealed class WalkerTests : GameTest
{
    [Fact]
    public void A_click_sends_the_walker_round_the_bricks_and_marks_the_place()
    {
        GameCode.NameComponents();
        var text = """
            <Object>
              <Object name="Eye" at="0 20 0" angles="90 0 0"><Camera orthographicSize="6"/></Object>
              <Object name="Floor" at="0 -0.5 0"><BoxCollider size="40 1 40"/></Object>
              <Object name="Wall" layer="COL_BRICK" at="0 0.5 0"><BoxCollider size="1 1 5"/></Object>
              <Object name="Mark"/>
              <Object name="Walker" at="-3 0 0"><Walker/><NavMeshPlayer mTarget="Mark" mPlayer="Walker"/></Object>
            </Object>
            """;
        var scene = Template.Read(
            "Yard", Template.Parse("Yard", Encoding.UTF8.GetBytes(text)), new TemplateKit(_ => null), (_, fault) => Faults.Add(fault)).Create();
        Assert.Empty(Faults);
        Host.Frame();
        var mark = scene.Child("Mark")!;
        Assert.False(mark.Active);

        var goal = new Vector3(3, 0, 0);
        var pixel = World.First<Camera>()!.WorldToScreen(goal);
        Devices.Press(new Vector2(pixel.X, pixel.Y));
        Devices.Release(new Vector2(pixel.X, pixel.Y));
        var farthest = 0f;
        for (var i = 0; i < 150; i++)
        {
            Host.Frame();
            farthest = Math.Max(farthest, MathF.Abs(scene.Child("Walker")!.Position.Z));
        }

        Assert.True(mark.Active);
        Assert.Equal(0, Vector3.Distance(goal, mark.Position), 0.1f);
        Assert.Equal(0, Vector3.Distance(goal, scene.Child("Walker")!.Position), 0.3f);
        Assert.True(farthest > 2.5f);
    }
}

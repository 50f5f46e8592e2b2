using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public sealed class CrowdTests : FieldTest
{
    [Fact]
    public void Who_stands_too_near_is_pushed_away_and_who_stands_alone_is_not()
    {
        OpenField();
        var crowd = new Crowd();
        CrowdAgent[] agents = [.. new[] { 0f, 0.3f, 5f, 9f, 9f }.Select(x => crowd.Add(new SceneObject("Tank") { Position = new Vector3(x, 0, 0) })!)];
        crowd.Separate();
        Assert.InRange(agents[1].Position.X - agents[0].Position.X, 0.45f, 0.501f);
        Assert.Equal(new Vector3(5, 0, 0), agents[2].Position);
        Assert.True(Vector3.Distance(agents[3].Position, agents[4].Position) > 0.05f);

        for (var i = agents.Length; i < 128; i++)
        {
            crowd.Add(agents[0].Body);
        }

        Assert.Null(crowd.Add(agents[0].Body));
        crowd.Remove(agents[2]);
        Assert.NotNull(crowd.Add(agents[0].Body));
    }

    [Fact]
    public void The_circle_shrinks_in_stages_and_tells_each_once()
    {
        var circle = Place(RoomGameRule.enRoomGameRule_Survive, Open)[0];
        Room.Circle.Bind(circle, 16);
        var radii = new Dictionary<int, float>();
        for (var second = 0; second <= 50; second++)
        {
            Room.Circle.tickShrinkCircle();
            radii[second] = circle.getProperty(PROP_ENTITY_RADIUS, 0f);
            Wait(1);
        }

        // A warning at 11 s, from 21 s on it shrinks by 5 units in 20 s.
        Assert.Equal((15.5f, 11f, 11f), (radii[21], MathF.Round(radii[40], 3), MathF.Round(radii[50], 3)));
        Assert.Equal(
            [1, 2, 3],
            Heard.Select(message => message.scReceiveShrinkCircle).OfType<CMD_RECEIVE_SHRINK_CIRCLE_SC>().Select(notice => (int)notice.iState));
    }
}

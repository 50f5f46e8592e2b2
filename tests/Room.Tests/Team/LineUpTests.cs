using Pimm.Room.Team;

namespace Pimm.Room.Tests.Team;

public class LineUpTests : BattleTest
{
    private static readonly TrialHero[] Five = [new(1), new(3), new(13), new(19), new(26)];

    [Fact]
    public void Both_line_ups_stand_opposite_each_other()
    {
        Start(Five, Five);
        Host.Frames(2);
        Assert.Equal(5, Heroes(0).Count);
        Assert.Equal(5, Heroes(1).Count);
    }
}

using Pimm.Core;

namespace Pimm.Game.Tests.Core;

public sealed class TimeManagerTests : GameTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void A_countdown_calls_each_frame_and_ends_once()
    {
        var times = TimeManager.GetInstance();
        times.Register(0, 99);
        times.Register(0, 2, (_, _) => _calls.Add("end"), (_, left) => _calls.Add($"{left}"));

        // Whatever happens in a battle, a building takes as long as it takes.
        Clock.Scale = 0;
        Host.Frames(65);
        Assert.Equal(["2", "1", "end"], _calls.Distinct());
        Assert.Equal(60, _calls.Count);
        Assert.Null(times.GetTimeDataById(0));
    }

    [Fact]
    public void Callbacks_may_fail_or_remove_others()
    {
        var times = TimeManager.GetInstance();
        times.Register(1, 5, fun: (_, _) => throw new InvalidOperationException());
        times.Register(2, 1, (_, _) =>
        {
            times.Remove(2);
            times.Remove(3);
        });
        times.Register(3, 5);
        times.Register(4, 0, (_, _) => _calls.Add("never"));
        Host.Frames(35);
        Assert.Equal((4f, 0f, 0f), (times.GetLeftTimeById(1), times.GetLeftTimeById(2), times.GetLeftTimeById(3)));
        Assert.Empty(_calls);
    }

    [Fact]
    public void Records_count_below_zero()
    {
        var times = TimeManager.GetInstance();
        Host.Frames(60);
        times.AddTimeDic(7, 2);
        Host.Frames(91);
        Assert.Equal((-1, 0), (times.GetLeftTimeByUUID(7), times.GetLeftTimeByUUID(8)));
    }
}

using Pimm.Room.Framework;

namespace Pimm.Room.Battle;

/// <summary>Calls that come later, once or again and again, by the room's own clock. None comes after the battle.</summary>
internal sealed class RoomTimers
{
    private readonly List<Timer> _timers = [];

    /// <summary>First after one period. A call that is already there begins anew.</summary>
    public void Every(int seconds, Action call)
    {
        Cancel(call);
        _timers.Add(new Timer(call, Global.TimeNowMS() + seconds * 1000L, seconds * 1000L));
    }

    /// <summary>Once.</summary>
    public void After(float seconds, Action call) => _timers.Add(new Timer(call, Global.TimeNowMS() + (long)(seconds * 1000), Period: 0));

    public void Cancel(Action call) => _timers.RemoveAll(timer => timer.Call == call);

    public void Clear() => _timers.Clear();

    public void Tick()
    {
        var now = Global.TimeNowMS();
        for (var i = 0; i < _timers.Count; i++)
        {
            var timer = _timers[i];
            if (now < timer.Next)
            {
                continue;
            }

            if (timer.Period > 0)
            {
                _timers[i] = timer with { Next = timer.Next + timer.Period };
            }
            else
            {
                _timers.RemoveAt(i--);
            }

            timer.Call();
        }
    }

    private readonly record struct Timer(Action Call, long Next, long Period);
}

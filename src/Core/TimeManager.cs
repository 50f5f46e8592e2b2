namespace Pimm.Core;

/// <summary>Receives a countdown's id and its remaining whole seconds.</summary>
public delegate void EventTime(int id, float data);

/// <summary>
/// Countdowns in whole seconds. Notes count every frame and call back; remaining-time records only remember what the
/// server said and when. Both count real seconds: neither a pause nor double speed in a battle changes how long a
/// building takes.
/// </summary>
public sealed class TimeManager : ZqSingleton<TimeManager>
{
    private readonly List<TimeNote> timeNotes = [];
    private readonly Dictionary<int, Timedata?> mTimeDic = [];

    public bool isRunning { get; set; } = true;

    /// <summary>Starts a countdown, in place of any other with this id.</summary>
    public void Register(int id, float toteltime, EventTime? endfun = null, EventTime? fun = null)
    {
        Remove(id);
        timeNotes.Add(new TimeNote(id, GetCurrentTimeUnix(), toteltime) { mEndEvent = endfun, mUpdataEvent = fun });
    }

    public void Remove(int id) => timeNotes.RemoveAll(note => note.timeid == id);

    public void AddEvent(int id, EventTime fun)
    {
        if (GetTimeDataById(id) is { } note)
        {
            note.mUpdataEvent += fun;
        }
    }

    public void RemoveEvent(int id, EventTime fun)
    {
        if (GetTimeDataById(id) is { } note)
        {
            note.mUpdataEvent -= fun;
        }
    }

    public void AddEndEvent(int id, EventTime fun)
    {
        if (GetTimeDataById(id) is { } note)
        {
            note.mEndEvent += fun;
        }
    }

    public void RemoveEndEvent(int id, EventTime fun)
    {
        if (GetTimeDataById(id) is { } note)
        {
            note.mEndEvent -= fun;
        }
    }

    public TimeNote? GetTimeDataById(int id) => timeNotes.Find(note => note.timeid == id);

    public float GetLeftTimeById(int id) => GetTimeDataById(id)?.GetLeftTime() ?? 0;

    /// <summary>Seconds since the program started. Not the calendar's time.</summary>
    public float GetCurrentTimeUnix() => (float)Clock.RealNow;

    public void AddTimeDic(int id, Timedata? tiemdata) => mTimeDic[id] = tiemdata;

    /// <summary>Remembers a remaining time that has just arrived.</summary>
    public void AddTimeDic(int id, int seconds) =>
        AddTimeDic(id, new Timedata { startTime = (int)GetCurrentTimeUnix(), totelTime = seconds });

    /// <summary>Remaining seconds of a record, below 0 once its time has passed; 0 when there is none.</summary>
    public int GetLeftTimeByUUID(int id) =>
        mTimeDic.GetValueOrDefault(id) is { } record ? record.startTime + record.totelTime - (int)GetCurrentTimeUnix() : 0;

    protected override void EachFrame()
    {
        var now = GetCurrentTimeUnix();

        // Callbacks may shorten the list, register anew, or fail: the notes behind them count all the same.
        for (var i = 0; isRunning && i < timeNotes.Count; i++)
        {
            var note = timeNotes[i];
            if (note.IsComplete())
            {
                timeNotes.RemoveAt(i--);
                continue;
            }

            try
            {
                note.Working(now);
                if (i < timeNotes.Count)
                {
                    timeNotes[i].DoEvent();
                }
            }
            catch (Exception exception)
            {
                Log.Error($"A callback of countdown {note.timeid} failed", exception);
            }
        }
    }
}

/// <summary>One countdown.</summary>
public sealed class TimeNote(int id, float start, float total)
{
    private readonly float startTime = start;
    private readonly float totelTime = total;
    private float leftTime = total;

    public int timeid { get; } = id;

    /// <summary>Called once, when the countdown ends.</summary>
    public EventTime? mEndEvent { get; set; }

    /// <summary>Called every frame while time is left.</summary>
    public EventTime? mUpdataEvent { get; set; }

    public void Working(float curtime)
    {
        leftTime = totelTime - (int)(curtime - startTime);
        if (leftTime <= 0)
        {
            leftTime = 0;
            mEndEvent?.Invoke(timeid, 0);
        }
    }

    public void DoEvent()
    {
        if (leftTime > 0)
        {
            mUpdataEvent?.Invoke(timeid, leftTime);
        }
    }

    public void SetLeftTime(float time) => leftTime = time;

    public float GetLeftTime() => leftTime;

    public bool IsComplete() => leftTime <= 0;
}

/// <summary>A remaining time as the server gave it, and the second in which it arrived.</summary>
public sealed class Timedata
{
    public int startTime;
    public int totelTime;
}

namespace Pimm.Engine;

/// <summary>One motion of a template: "OpenWindow".</summary>
public sealed class MotionState
{
    private readonly List<Action<float>> _values = [];
    private bool _bound;

    public string Name { get; set; } = "";

    /// <summary>Lasts at least so long; otherwise until its last key or cue.</summary>
    public float Seconds { get; set; }

    public bool Loop { get; set; }

    /// <summary>The state that follows.</summary>
    public string Next { get; set; } = "";

    public List<MotionTrack> Tracks { get; set; } = [];

    public List<MotionCue> Cues { get; set; } = [];

    internal float Length { get; private set; }

    internal void Bind(SceneObject self)
    {
        if (_bound)
        {
            return;
        }

        _bound = true;
        Cues.Sort(static (a, b) => a.At.CompareTo(b.At));
        Length = Math.Max(Seconds, Cues.Count > 0 ? Cues[^1].At : 0);
        foreach (var track in Tracks)
        {
            foreach (var value in track.Values)
            {
                Length = Math.Max(Length, value.Keys.Length);
                if (value.Bind(track.Of.Exists() ? track.Of : self) is { } put)
                {
                    _values.Add(put);
                }
            }
        }
    }

    internal void Show(float time)
    {
        foreach (var put in _values)
        {
            put(time);
        }
    }
}

/// <summary>Values of one object over time. Templates write them like the values themselves: at="0: 0 -40, 0.3: 0 0 out".</summary>
public sealed class MotionTrack
{
    /// <summary>Left out, the object of the motion.</summary>
    public SceneObject? Of { get; set; }

    public List<MotionValue> Values { get; set; } = [];
}

/// <summary>One value over time: a member of a component, or of the object itself.</summary>
public sealed class MotionValue(Type owner, ValueMember member, Keys keys)
{
    public Keys Keys { get; } = keys;

    internal Action<float>? Bind(SceneObject target)
    {
        object? holder = owner == typeof(SceneObject) ? target : target.Components.FirstOrDefault(owner.IsInstanceOfType);
        return holder is null ? null : Keys.Drive(member, holder);
    }
}

/// <summary>Calls operations at a certain moment of a state.</summary>
public sealed class MotionCue
{
    public float At { get; set; }

    public Notice<Motion> Call { get; } = new();
}

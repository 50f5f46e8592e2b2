namespace Pimm.Engine;

/// <param name="Easing">How the value comes here from the key before.</param>
public readonly record struct Key<T>(float Time, T Value, Easing Easing = Easing.InOut)
{
    public static implicit operator Key<T>((float Time, T Value) key) => new(key.Time, key.Value);
}

/// <summary>A value over time, given by keys. Templates and clips write it as "0: 0.6, 0.2: 1.05 out, 0.3: 1".</summary>
public abstract class Keys
{
    private static readonly Type[] Types =
        [typeof(float), typeof(int), typeof(bool), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Color)];

    private protected Keys(float[] times, Easing[] easings) => (Times, Easings) = (times, easings);

    /// <summary>Can values of this type have keys?</summary>
    public static bool CanHold(Type type) => type.IsEnum || Array.IndexOf(Types, type) >= 0;

    /// <summary>The time of the last key.</summary>
    public float Length => Times.Length == 0 ? 0 : Times[^1];

    /// <summary>Gives what puts the value of a time into a member of an object.</summary>
    internal abstract Action<float> Drive(ValueMember member, object owner);

    private protected float[] Times { get; }

    private protected Easing[] Easings { get; }

    /// <summary>The first key after a time; the number of keys when there is none.</summary>
    private protected int After(float time)
    {
        var next = 0;
        while (next < Times.Length && Times[next] <= time)
        {
            next++;
        }

        return next;
    }
}

/// <typeparam name="T">A number, a vector or a colour. Whole numbers and true or false jump from key to key.</typeparam>
public sealed class Keys<T> : Keys
    where T : unmanaged
{
    private static readonly bool Jumps = typeof(T) == typeof(bool) || typeof(T) == typeof(int) || typeof(T).IsEnum;

    private readonly Vector4[] _values;

    /// <param name="keys">In any order; of two at the same time the later one counts from then on.</param>
    public Keys(params ReadOnlySpan<Key<T>> keys)
        : this(Sort(keys.ToArray()))
    {
    }

    private Keys(Key<T>[] sorted)
        : base(Array.ConvertAll(sorted, static key => key.Time), Array.ConvertAll(sorted, static key => key.Easing))
    {
        _values = Array.ConvertAll(sorted, static key => Lanes.Of(key.Value));
    }

    /// <summary>The value at a time: before the first key the first value, after the last key the last.</summary>
    public T At(float time)
    {
        if (_values.Length == 0)
        {
            return default;
        }

        var next = After(time);
        if (next == 0 || next == _values.Length)
        {
            return Lanes.To<T>(_values[Math.Max(next - 1, 0)]);
        }

        var last = next - 1;
        if (Jumps)
        {
            return Lanes.To<T>(_values[last]);
        }

        var length = Times[next] - Times[last];
        var part = (time - Times[last]) / length;
        return Lanes.To<T>(Easings[last] == Easing.Through || Easings[next] == Easing.Through
            ? Curve(_values[last], Speed(last) * length, _values[next], Speed(next) * length, part)
            : _values[last] + (_values[next] - _values[last]) * Easings[next].At(part));
    }

    /// <summary>They are few and mostly in order. The library's own way would be compiled for each type of value while somebody plays.</summary>
    private static Key<T>[] Sort(Key<T>[] keys)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            for (var j = i; j > 0 && keys[j].Time < keys[j - 1].Time; j--)
            {
                (keys[j - 1], keys[j]) = (keys[j], keys[j - 1]);
            }
        }

        return keys;
    }

    internal override Action<float> Drive(ValueMember member, object owner)
    {
        var set = member.Setter<T>(owner);
        return time => set(At(time));
    }

    private static Vector4 Curve(Vector4 from, Vector4 leaving, Vector4 to, Vector4 arriving, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + arriving * (t3 - t2);
    }

    /// <summary>How fast the value passes a key: not at all where it stops.</summary>
    private Vector4 Speed(int key)
    {
        if (Easings[key] != Easing.Through)
        {
            return Vector4.Zero;
        }

        var (before, after) = (Math.Max(key - 1, 0), Math.Min(key + 1, _values.Length - 1));
        var time = Times[after] - Times[before];
        return time > 0 ? (_values[after] - _values[before]) / time : Vector4.Zero;
    }
}

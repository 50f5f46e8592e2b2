namespace Pimm.Engine;

/// <summary>
/// A static value of the game that every new <see cref="Host"/> puts back to its first value. One process can so
/// run many games one after the other, which is what tests do.
/// </summary>
/// <example><code>private static readonly Static&lt;List&lt;string&gt;&gt; Names = new(() => []);</code></example>
public sealed class Static<T> : IResettable
{
    private readonly Func<T> _first;

    public Static(Func<T> first)
    {
        _first = first;
        Value = first();
        Statics.Add(this);
    }

    public T Value { get; set; }

    void IResettable.Reset() => Value = _first();
}

internal interface IResettable
{
    void Reset();
}

/// <summary>The one registry of everything static that a game changes.</summary>
public static class Statics
{
    [OutlivesGame]
    private static readonly List<IResettable> All = [];

    internal static void Add(IResettable value)
    {
        lock (All)
        {
            All.Add(value);
        }
    }

    public static void Reset()
    {
        IResettable[] all;
        lock (All)
        {
            all = [.. All];
        }

        foreach (var value in all)
        {
            value.Reset();
        }
    }
}

/// <summary>
/// Marks a static field that outlives a game on purpose, because it holds nothing a game could notice:
/// caches of types, pools of buffers.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class OutlivesGameAttribute : Attribute;

namespace Pimm.Engine;

/// <summary>A tween between two values. Left out, start and end are what the object has when the tween first plays.</summary>
public abstract class Tween<T> : Tween
    where T : unmanaged
{
    private T? _from;
    private T? _to;
    private T? _found;

    public T From
    {
        get => _from ?? _found ?? Own;
        set => _from = value;
    }

    public T To
    {
        get => _to ?? _found ?? Own;
        set => _to = value;
    }

    /// <summary>Where the tween stands now.</summary>
    public T Value { get; private set; }

    /// <summary>The value of the object that the tween changes.</summary>
    private protected abstract T Own { get; set; }

    /// <summary>A copy looks for values of its own where the original was given none.</summary>
    internal override void ValuesCopied(Component original) =>
        (_from, _to) = (((Tween<T>)original)._from, ((Tween<T>)original)._to);

    private protected override void Prepare() => _found ??= Own;

    private protected sealed override void Apply(float part)
    {
        // Exactly the ends, without rounding: callers compare them.
        Value = part == 0 ? From : part == 1 ? To : Lanes.Between(From, To, part);
        Own = Value;
    }
}

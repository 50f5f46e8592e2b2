namespace Pimm.Game.Trials;

/// <summary>A value that tells its listeners when it has changed.</summary>
public sealed class BindableProperty<T>
{
    public delegate void ValueChangedHandler(T? oldValue, T? newValue);

    private T? mValue;

    public ValueChangedHandler? OnValueChanged { get; set; }

    public T? Value
    {
        get => mValue;
        set
        {
            if (!EqualityComparer<T>.Default.Equals(mValue, value))
            {
                // Whoever listens reads the new value already.
                var old = mValue;
                mValue = value;
                OnValueChanged?.Invoke(old, value);
            }
        }
    }

    public override string ToString() => mValue?.ToString() ?? "null";
}

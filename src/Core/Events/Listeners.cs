namespace Pimm.Core.Events;

/// <summary>
/// Who hears something, in the order in which they came. What a listener hears ends with it, so nobody has to take its leave.
/// The list is replaced as a whole, so a walk over it goes on with what it found.
/// </summary>
public sealed class Listeners<T>
    where T : Delegate
{
    private Entry[] _entries = [];

    /// <summary>Adds a callback behind all others. One that is already there moves to the end.</summary>
    /// <param name="listener">The component or <see cref="IListener"/> with which it ends; null for one that stays.</param>
    public void Add(T handler, object? listener = null) =>
        _entries = [.. _entries.Where(entry => entry.Handler != handler && entry.IsListening), new(handler, listener)];

    /// <summary>Lets go of those who have ended: they could be a whole screen.</summary>
    public void Tidy()
    {
        if (Array.Exists(_entries, static entry => !entry.IsListening))
        {
            _entries = Array.FindAll(_entries, static entry => entry.IsListening);
        }
    }

    public void Remove(T? handler) => _entries = Array.FindAll(_entries, entry => entry.Handler != handler);

    public Walk GetEnumerator() => new(_entries);

    /// <summary>One walk over those who still listen.</summary>
    public struct Walk
    {
        private readonly Entry[] _entries;
        private int _next;

        internal Walk(Entry[] entries) => _entries = entries;

        public readonly T Current => _entries[_next - 1].Handler;

        public bool MoveNext()
        {
            while (_next < _entries.Length)
            {
                if (_entries[_next++].IsListening)
                {
                    return true;
                }
            }

            return false;
        }
    }

    internal readonly record struct Entry(T Handler, object? Listener)
    {
        public bool IsListening => Listener switch
        {
            null => true,
            EngineObject component => component.Exists(),
            _ => Listener is not IListener { IsListening: false },
        };
    }
}

/// <summary>A listener that is no component, such as a part of the player.</summary>
public interface IListener
{
    /// <summary>False once it has ended.</summary>
    bool IsListening { get; }
}

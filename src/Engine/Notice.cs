namespace Pimm.Engine;

/// <summary>
/// Handlers that are told when something happens, in the order in which they were added. Adding one twice leaves one.
/// The list may change while it is called: who was removed is skipped, who is new waits for the next time.
/// </summary>
public sealed class Notice<T> : ITemplateNotice
{
    private Entry[] _entries = [];

    public bool IsEmpty => _entries.Length == 0;

    public void Add(Action<T> handler)
    {
        if (Array.FindIndex(_entries, entry => entry.Handler == handler) < 0)
        {
            _entries = [.. _entries, new Entry(handler, null)];
        }
    }

    /// <summary>Adds a call that a template names; a clone makes the same call on its own copy of the script.</summary>
    public void Add(OperationCall call) => _entries = [.. _entries, new Entry(_ => call.Invoke(), call)];

    public void Remove(Action<T> handler) => Drop(entry => entry.Handler == handler);

    public void Set(Action<T> handler)
    {
        Clear();
        Add(handler);
    }

    public void Clear() => Drop(_ => true);

    public void Tell(T value)
    {
        foreach (var entry in _entries)
        {
            if (entry.Removed)
            {
                continue;
            }

            try
            {
                entry.Handler(value);
            }
            catch (Exception exception)
            {
                Log.Error("A handler failed", exception);
            }
        }
    }

    /// <summary>The calls that came with the template; handlers added by code stay with the original.</summary>
    IEnumerable<OperationCall> ITemplateNotice.TemplateCalls => _entries.Select(entry => entry.Call).OfType<OperationCall>();

    private void Drop(Predicate<Entry> which)
    {
        foreach (var entry in _entries)
        {
            entry.Removed |= which(entry);
        }

        _entries = Array.FindAll(_entries, entry => !entry.Removed);
    }

    private sealed class Entry(Action<T> handler, OperationCall? call)
    {
        public readonly Action<T> Handler = handler;
        public readonly OperationCall? Call = call;
        public bool Removed;
    }
}

internal interface ITemplateNotice
{
    IEnumerable<OperationCall> TemplateCalls { get; }

    void Add(OperationCall call);
}

namespace Pimm.Engine.Desktop;

/// <summary>Copies that differ in their places and materials only, so that each group is one draw.</summary>
internal sealed class Batches<TKey>
    where TKey : notnull
{
    private readonly Dictionary<TKey, List<Instance>> _groups = [];
    private readonly List<(TKey Key, int First, int Count)> _draws = [];

    /// <summary>Where each group begins in the buffer, and how many copies it has.</summary>
    public IReadOnlyList<(TKey Key, int First, int Count)> Draws => _draws;

    public void Clear()
    {
        _draws.Clear();
        foreach (var (key, copies) in _groups)
        {
            // What the last picture showed comes again most of the time.
            if (copies.Count == 0)
            {
                _groups.Remove(key);
            }

            copies.Clear();
        }
    }

    public void Add(TKey key, in Instance instance)
    {
        if (!_groups.TryGetValue(key, out var copies))
        {
            copies = [];
            _groups.Add(key, copies);
        }

        copies.Add(instance);
    }

    /// <summary>Changes the order of the draws.</summary>
    public void Sort(Comparison<(TKey Key, int First, int Count)> order) => _draws.Sort(order);

    public void CopyTo(InstanceBuffer buffer)
    {
        foreach (var (key, copies) in _groups)
        {
            if (copies.Count > 0)
            {
                _draws.Add((key, buffer.Count, copies.Count));
                buffer.Add(copies);
            }
        }
    }
}

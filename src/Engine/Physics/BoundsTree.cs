using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Pimm.Engine;

/// <summary>Finds things by the boxes around them, whatever the things are.</summary>
public sealed class BoundsTree<T>
    where T : notnull
{
    private readonly DynamicTree _tree = new(static (_, _) => false);
    private readonly Dictionary<T, Entry> _entries = [];
    private long _added;

    public int Count => _entries.Count;

    /// <summary>Adds a thing, or takes it to its new place.</summary>
    public void Add(T item, Bounds bounds)
    {
        Remove(item);
        var entry = new Entry(item, bounds, _added++);
        _entries.Add(item, entry);
        _tree.AddProxy(entry, active: false);
    }

    public bool Remove(T item)
    {
        if (!_entries.Remove(item, out var entry))
        {
            return false;
        }

        _tree.RemoveProxy(entry);
        return true;
    }

    /// <summary>What overlaps a box, in the order in which it was added.</summary>
    public List<T> Find(Bounds bounds)
    {
        var found = new Found([]);
        _tree.Query(ref found, Bodies.Box(bounds));
        return [.. found.Entries.Where(entry => entry.Bounds.Overlaps(bounds)).OrderBy(static entry => entry.Number).Select(static entry => entry.Item)];
    }

    /// <summary>What lies on a ray, the nearest first.</summary>
    public List<T> Find(Ray ray, float distance = float.PositiveInfinity)
    {
        var found = new Found([]);
        _tree.Query(ref found, Bodies.Vector(ray.Start), Bodies.Vector(ray.Direction));
        return [.. from entry in found.Entries
                   let at = entry.Bounds.EntryOf(ray)
                   where at <= distance
                   orderby at, entry.Number
                   select entry.Item];
    }

    private readonly struct Found(List<Entry> entries) : ISink<IDynamicTreeProxy>
    {
        public List<Entry> Entries => entries;

        public void Add(in IDynamicTreeProxy item) => entries.Add((Entry)item);
    }

    private sealed class Entry(T item, Bounds bounds, long number) : IDynamicTreeProxy
    {
        public T Item { get; } = item;

        public Bounds Bounds { get; } = bounds;

        public long Number { get; } = number;

        public JBoundingBox WorldBoundingBox { get; } = Bodies.Box(bounds);

        public JVector Velocity => default;

        public int NodePtr { get; set; }

        public int SetIndex { get; set; } = -1;
    }
}

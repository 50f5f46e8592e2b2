using System.Runtime.InteropServices;

namespace Pimm.Engine;

/// <summary>
/// Counts the living components of each class. Most look-ups in the whole world are for what isn't there yet, and
/// needn't walk through all scenes to find that out.
/// </summary>
internal sealed class Census
{
    private readonly Dictionary<Type, Count> _counts = [];

    /// <summary>For each type that was asked for: the classes that fit, and how many were known by then.</summary>
    private readonly Dictionary<Type, (int Known, Count[] Classes)> _fitting = [];

    public void Add(Component component)
    {
        ref var count = ref CollectionsMarshal.GetValueRefOrAddDefault(_counts, component.GetType(), out _);
        (count ??= new Count()).Living++;
    }

    public void Remove(Component component)
    {
        if (_counts.TryGetValue(component.GetType(), out var count))
        {
            count.Living--;
        }
    }

    public bool HasAny<T>()
    {
        if (!_fitting.TryGetValue(typeof(T), out var fitting) || fitting.Known != _counts.Count)
        {
            fitting = (_counts.Count, [.. from pair in _counts where pair.Key.IsAssignableTo(typeof(T)) select pair.Value]);
            _fitting[typeof(T)] = fitting;
        }

        return Array.Exists(fitting.Classes, static count => count.Living > 0);
    }

    private sealed class Count
    {
        public int Living;
    }
}

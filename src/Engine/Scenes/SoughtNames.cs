/*
 * Keeps a list of shown objects for each name that was sought once. The first Find of a name walks
 * the tree from World.Roots and stores the result, even an empty one. From then on World reports
 * what is shown, hidden, renamed or destroyed through Add and Remove.
 */
namespace Pimm.Engine;

/// <summary>The shown objects of every name that was ever looked for in the whole world: asking again is cheap.</summary>
internal sealed class SoughtNames
{
    private readonly Dictionary<string, List<SceneObject>> _shown = [];

    public void Add(SceneObject item)
    {
        // A name without a list was never sought; the first walk will meet the object anyway.
        if (_shown.TryGetValue(item.Name, out var items))
        {
            items.Add(item);
        }
    }

    public void Remove(SceneObject item, string name)
    {
        if (_shown.TryGetValue(name, out var items))
        {
            items.Remove(item);
        }
    }

    /// <summary>In no order.</summary>
    public List<SceneObject> Find(ReadOnlySpan<char> name)
    {
        if (_shown.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var known))
        {
            // This is the kept list itself, so later calls of Add and Remove change it under its
            // holder.
            return known;
        }

        var found = new List<SceneObject>();
        var sought = name.ToString();
        foreach (var root in World.Roots)
        {
            Collect(root);
        }

        _shown.Add(sought, found);
        return found;

        void Collect(SceneObject item)
        {
            if (item.IsShown)
            {
                if (item.Name == sought)
                {
                    found.Add(item);
                }

                foreach (var child in item.Children)
                {
                    Collect(child);
                }
            }
        }
    }
}

namespace Pimm.Engine;

/// <summary>
/// The children of one object, with an index of their names. A map layer has hundreds of them and is asked for
/// tiles by name many times a frame.
/// </summary>
internal sealed class ChildIndex
{
    private const int WorthAnIndex = 12;

    private Dictionary<string, SceneObject>? _firstByName;
    private bool _namesRepeat;

    public List<SceneObject> Items { get; } = [];

    public void Add(SceneObject child)
    {
        Items.Add(child);
        Note(child);
    }

    public void Remove(SceneObject child)
    {
        if (Items.Remove(child))
        {
            Forget(child, child.Name);
        }
    }

    public void Renamed(SceneObject child, string oldName)
    {
        Forget(child, oldName);
        if (_namesRepeat || (_firstByName?.ContainsKey(child.Name) ?? false))
        {
            // Which of the two comes first depends on their places.
            Reordered();
        }
        else
        {
            Note(child);
        }
    }

    public void Reordered() => _firstByName = null;

    public SceneObject? Find(ReadOnlySpan<char> name)
    {
        if (Items.Count >= WorthAnIndex)
        {
            if (_firstByName is null)
            {
                _firstByName = new Dictionary<string, SceneObject>(Items.Count, StringComparer.Ordinal);
                _namesRepeat = false;
                Items.ForEach(Note);
            }

            return _firstByName.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var found) ? found : null;
        }

        foreach (var child in Items)
        {
            if (name.SequenceEqual(child.Name))
            {
                return child;
            }
        }

        return null;
    }

    private void Note(SceneObject child) => _namesRepeat |= _firstByName?.TryAdd(child.Name, child) == false;

    private void Forget(SceneObject child, string name)
    {
        if (_firstByName is not null && _firstByName.TryGetValue(name, out var first) && first == child)
        {
            _firstByName.Remove(name);
            if (_namesRepeat && Items.Find(other => other != child && other.Name == name) is { } next)
            {
                _firstByName.Add(name, next);
            }
        }
    }
}

/// <summary>Children in order. Walking it with foreach copes with children that go meanwhile, the current one too.</summary>
public readonly struct ChildList(List<SceneObject> items)
{
    public int Count => items.Count;

    public SceneObject this[int index] => items[index];

    public Enumerator GetEnumerator() => new(items);

    /// <summary>The children as they are now, for callers that rearrange them.</summary>
    public SceneObject[] ToArray() => [.. items];

    public struct Enumerator(List<SceneObject> items)
    {
        private int _index = -1;
        private SceneObject? _current;

        public readonly SceneObject Current => _current!;

        public bool MoveNext()
        {
            var stillThere = _index >= 0 && _index < items.Count && items[_index] == _current;
            if (stillThere || _index < 0)
            {
                _index++;
            }
            else if (items.IndexOf(_current!) is >= 0 and var place)
            {
                _index = place + 1;
            }

            // Else the current child has gone, and the next one stands in its place.
            if (_index >= items.Count)
            {
                return false;
            }

            _current = items[_index];
            return true;
        }
    }
}

using System.Collections;

namespace Pimm.Game.Config;

/// <summary>The rows of one table in the order of the file, for the class that answers from them. Empty until they are loaded.</summary>
public sealed class Table<TRow> : IReadOnlyCollection<TRow>
    where TRow : class, new()
{
    private IReadOnlyDictionary<int, TRow>? _rows;

    public int Count => _rows?.Count ?? 0;

    /// <summary>The row with this key, or null.</summary>
    public TRow? this[int key] => _rows?.GetValueOrDefault(key);

    public void Load() => _rows = GameRes.GetData<TRow>();

    public IEnumerator<TRow> GetEnumerator() => (_rows?.Values ?? []).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

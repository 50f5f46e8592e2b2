using System.Runtime.CompilerServices;

namespace Pimm.Room.Framework;

/// <summary>Numbers by key. Battles read little else, so a key is a place in an array, and only odd ones are looked for.</summary>
internal struct NumberValues<T>
    where T : struct
{
    private const int NearKeys = 512;
    private const int KeysInWord = 64;

    private T[]? m_values;
    private ulong[]? m_known;
    private FewValues<T> m_far;

    public readonly int Count
    {
        get
        {
            var count = m_far.Count;
            foreach (var word in m_known ?? [])
            {
                count += BitOperations.PopCount(word);
            }

            return count;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly T Get(int key, T missing)
    {
        var values = m_values;
        return values is not null && (uint)key < (uint)values.Length
            ? (m_known![key / KeysInWord] >> key & 1) != 0 ? values[key] : missing
            : m_far.Get(key, missing);
    }

    public readonly bool Has(int key) => m_values is { } values && (uint)key < (uint)values.Length
        ? (m_known![key / KeysInWord] >> key & 1) != 0
        : m_far.Has(key);

    public void Set(int key, T value)
    {
        if ((uint)key >= NearKeys)
        {
            m_far.Set(key, value);
            return;
        }

        if (m_values is null || key >= m_values.Length)
        {
            var words = key / KeysInWord + 1;
            Array.Resize(ref m_values, words * KeysInWord);
            Array.Resize(ref m_known, words);
        }

        m_values[key] = value;
        m_known![key / KeysInWord] |= 1UL << key;
    }

    public void SetAll(in NumberValues<T> others)
    {
        for (var word = 0; word < others.m_known?.Length; word++)
        {
            for (var known = others.m_known[word]; known != 0; known &= known - 1)
            {
                var key = word * KeysInWord + BitOperations.TrailingZeroCount(known);
                Set(key, others.m_values![key]);
            }
        }

        m_far.SetAll(others.m_far);
    }

    public void CopyFrom(in NumberValues<T> others)
    {
        m_far.CopyFrom(others.m_far);
        if (others.m_values is not { } values)
        {
            m_known.AsSpan().Clear();
            return;
        }

        if (m_values is null || m_values.Length < values.Length)
        {
            m_values = new T[values.Length];
            m_known = new ulong[others.m_known!.Length];
        }

        values.CopyTo(m_values, 0);
        m_known.AsSpan().Clear();
        others.m_known.CopyTo(m_known.AsSpan());
    }
}

/// <summary>Values by key where an entity has a handful of them: a look through the keys is quicker than a dictionary.</summary>
internal struct FewValues<T>
{
    private int[]? m_keys;
    private T[]? m_values;

    public int Count { get; private set; }

    public readonly T Get(int key, T missing) => Find(key) is >= 0 and var place ? m_values![place] : missing;

    public readonly bool Has(int key) => Find(key) >= 0;

    public void Set(int key, T value)
    {
        var place = Find(key);
        if (place < 0)
        {
            place = Count++;
            if (m_keys is null || place == m_keys.Length)
            {
                Array.Resize(ref m_keys, Math.Max(4, place * 2));
                Array.Resize(ref m_values, m_keys.Length);
            }

            m_keys[place] = key;
        }

        m_values![place] = value;
    }

    public void SetAll(in FewValues<T> others)
    {
        for (var i = 0; i < others.Count; i++)
        {
            Set(others.m_keys![i], others.m_values![i]);
        }
    }

    public void CopyFrom(in FewValues<T> others)
    {
        // What lies behind the new end would keep objects alive.
        m_values.AsSpan(0, Count).Clear();
        Count = 0;
        SetAll(others);
    }

    private readonly int Find(int key) => m_keys.AsSpan(0, Count).IndexOf(key);
}

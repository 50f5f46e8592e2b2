namespace Pimm.Core;

/// <summary>
/// The identity of an entity of the battle room. Each entity owns exactly one; two handles are equal only when they
/// are the same object, so code asks the entity for its handle instead of making another.
/// </summary>
public sealed class Handle<T>(T? dwHandle = null)
    where T : class
{
    private T? m_dwHandle = dwHandle;
    private uint m_dwMagic;
    private uint m_dwIndex;

    public void init(uint nIndex, uint nMaigcNum) => (m_dwIndex, m_dwMagic) = (nIndex, nMaigcNum);

    /// <summary>An empty handle stands for no entity.</summary>
    public bool isNull() => m_dwHandle is null;

    public T? getHandle() => m_dwHandle;

    /// <summary>Makes the handle an empty one, when its entity has another life before it.</summary>
    public void Clear() => m_dwHandle = null;

    public uint getMagicNum() => m_dwMagic;

    public uint getIndex() => m_dwIndex;
}

/// <summary>Turns handles back into what they stand for.</summary>
public sealed class HandleManager<T>
    where T : class
{
    public T? Aquire(Handle<T> handle) => handle.getHandle();

    /// <summary>A handle lives as long as somebody holds it: there is nothing to give back.</summary>
    public void Release(Handle<T> handle)
    {
    }

    /// <summary>The entity, also after the room has removed it: ask it whether it still lives.</summary>
    public T? getDataPoint(Handle<T>? handle) => handle?.getHandle();
}

using System.Runtime.CompilerServices;

namespace Pimm.Room.Framework;

/// <summary>The base of entities and their subsystems: a component with a set of properties.</summary>
public abstract class IObject : Component
{
    private readonly FastPropset2 m_PropertySet = new();

    public virtual bool initlize(FastPropset2 propSet) => true;

    public virtual bool inject(string strClassName, IObject pObject) => true;

    public FastPropset2 getPropertySet() => m_PropertySet;

    /// <summary>An int; the default when there is none, also when the key has a value of another kind.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int getProperty(int key, int nDef) => m_PropertySet.getInt(key, nDef);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float getProperty(int key, float fDef) => m_PropertySet.getFloat(key, fDef);

    public string getProperty(int key, string pDef) => m_PropertySet.getString(key, pDef);

    public long getInt64Property(int key, long nDef = 0) => m_PropertySet.getInt64(key, nDef);

    public object? getObjectProperty(int key, object? def = null) => m_PropertySet.getObject(key, def);

    public virtual void setProperty(int key, int nValue) => m_PropertySet.setInt(key, nValue);

    public virtual void setProperty(int key, string strValue) => m_PropertySet.setString(key, strValue);

    public virtual void setProperty(int key, float fValue) => m_PropertySet.setFloat(key, fValue);

    /// <summary>Tells nobody, whatever the entity.</summary>
    public void setInt64Property(int key, long nValue64) => m_PropertySet.setInt64(key, nValue64);

    /// <inheritdoc cref="setInt64Property"/>
    public void setObjectProperty(int key, object? objValue) => m_PropertySet.setObject(key, objValue);

    public virtual void Release()
    {
    }
}

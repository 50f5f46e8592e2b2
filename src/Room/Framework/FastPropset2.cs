using System.Runtime.CompilerServices;

namespace Pimm.Room.Framework;

/// <summary>
/// Values by small numbers. Each kind of value is kept for itself: one key can hold an int and a float at once. Nobody is
/// told of a change here; that is for the entity that owns the set.
/// </summary>
public sealed class FastPropset2
{
    /// <summary>For those who have nothing to say. Nobody writes into it.</summary>
    [OutlivesGame]
    public static readonly FastPropset2 Empty = new();

    private NumberValues<int> m_pIntPropArray;
    private NumberValues<float> m_floatProp;
    private FewValues<string?> m_stringProp;
    private FewValues<long> m_Int64Prop;
    private FewValues<object?> m_ObjectProp;

    public FastPropset2()
    {
    }

    /// <summary>A copy that goes its own way; what its objects are is shared.</summary>
    public FastPropset2(FastPropset2 rhs) => CopyFrom(rhs);

    /// <summary>Both sets in a new one. Where they differ, the second one counts.</summary>
    public static FastPropset2 operator +(FastPropset2 a, FastPropset2 b)
    {
        var sum = new FastPropset2(a);
        sum.SetAll(b);
        return sum;
    }

    /// <summary>Takes over all values of another set. Where they differ, the other one counts.</summary>
    public void SetAll(FastPropset2 others)
    {
        m_pIntPropArray.SetAll(others.m_pIntPropArray);
        m_stringProp.SetAll(others.m_stringProp);
        m_floatProp.SetAll(others.m_floatProp);
        m_Int64Prop.SetAll(others.m_Int64Prop);
        m_ObjectProp.SetAll(others.m_ObjectProp);
    }

    /// <summary>Becomes a copy of another set, in the memory that this one has already.</summary>
    public void CopyFrom(FastPropset2 rhs)
    {
        m_pIntPropArray.CopyFrom(rhs.m_pIntPropArray);
        m_floatProp.CopyFrom(rhs.m_floatProp);
        m_stringProp.CopyFrom(rhs.m_stringProp);
        m_Int64Prop.CopyFrom(rhs.m_Int64Prop);
        m_ObjectProp.CopyFrom(rhs.m_ObjectProp);
    }

    public void Clear() => CopyFrom(Empty);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int getInt(int iKey, int iDef) => m_pIntPropArray.Get(iKey, iDef);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float getFloat(int iKey, float fDef) => m_floatProp.Get(iKey, fDef);

    public string getString(int iKey, string strDef) => m_stringProp.Get(iKey, strDef) ?? strDef;

    public long getInt64(int iKey, long i64Def) => m_Int64Prop.Get(iKey, i64Def);

    public object? getObject(int iKey, object? obj = null) => m_ObjectProp.Get(iKey, obj);

    public void setInt(int iKey, int iValue) => m_pIntPropArray.Set(iKey, iValue);

    public void setFloat(int iKey, float fValue) => m_floatProp.Set(iKey, fValue);

    public void setString(int iKey, string? strValue) => m_stringProp.Set(iKey, strValue);

    public void setInt64(int iKey, long i64Value) => m_Int64Prop.Set(iKey, i64Value);

    public void setObject(int iKey, object? obj) => m_ObjectProp.Set(iKey, obj);

    /// <summary>What kind of value a key has; of several the first in the order text, long, float, object, int.</summary>
    public PropType getType(int iKey) =>
        m_stringProp.Has(iKey) ? PropType.Text
        : m_Int64Prop.Has(iKey) ? PropType.Int64
        : m_floatProp.Has(iKey) ? PropType.Float
        : m_ObjectProp.Has(iKey) ? PropType.Object
        : m_pIntPropArray.Has(iKey) ? PropType.Int
        : PropType.None;

    public PropType getPropTypeByKey(int iKey) => getType(iKey);

    public int getIntPropCount() => m_pIntPropArray.Count;

    /// <summary>Whether the key has an int.</summary>
    public bool checkInitPropType(int iKey) => m_pIntPropArray.Has(iKey);
}

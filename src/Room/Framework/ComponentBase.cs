namespace Pimm.Room.Framework;

/// <summary>A service of the battle rules, found by its name through <see cref="Global"/>. All live on one scene object.</summary>
public interface IComponent
{
    /// <summary>Once at the start, in the order of registration. All components exist by then.</summary>
    bool initlize(FastPropset2 propSet);

    IPropDefine? getPropDefine(string strName);

    void setPropDefineMap(IReadOnlyDictionary<string, IPropDefine> propDefMap);

    FastPropset2 getPropertySet();
}

public abstract class ComponentBase : Component, IComponent
{
    private readonly Dictionary<string, IPropDefine> m_propDefMap = [];
    private readonly FastPropset2 m_PropertySet = new();

    public virtual bool initlize(FastPropset2 propSet) => true;

    public IPropDefine? getPropDefine(string strName) => m_propDefMap.GetValueOrDefault(strName);

    public void setPropDefineMap(IReadOnlyDictionary<string, IPropDefine> propDefMap)
    {
        foreach (var (name, define) in propDefMap)
        {
            m_propDefMap[name] = define;
        }
    }

    public FastPropset2 getPropertySet() => m_PropertySet;
}

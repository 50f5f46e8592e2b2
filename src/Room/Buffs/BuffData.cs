using Pimm.Room.Framework;

namespace Pimm.Room.Buffs;

/// <summary>What the table says of a buff. All who carry it share it.</summary>
internal sealed class BuffData
{
    public int m_iBuffID;

    /// <summary>Milliseconds; 0 for ever.</summary>
    public int m_iLifeTime;

    /// <summary>A property of the giver that adds to the lifetime; 0 or -1 for none.</summary>
    public int m_iLifeTimeAddPropId;

    /// <summary>Milliseconds between two runs of the special effects; 0 for none.</summary>
    public int m_iRepeatInterval;

    /// <summary>Who is told: 0 nobody, 1 everybody, 2 the carrier.</summary>
    public int m_clientVisibleType;

    /// <summary>How often it can lie on one carrier.</summary>
    public int m_iMaxOverlapCount;

    /// <summary>At the beginning.</summary>
    public List<FastPropset2> m_initEffectList = [];

    /// <summary>At the beginning and each time that it is given again; taken back at the end.</summary>
    public List<FastPropset2> m_normalEffectList = [];

    /// <summary>When a condition says so, and at intervals.</summary>
    public List<FastPropset2> m_specialEffectList = [];

    /// <summary>At the end.</summary>
    public List<FastPropset2> m_removeEffectList = [];

    public List<BuffCondition_Base> m_conditionList = [];
}

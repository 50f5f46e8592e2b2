using Pimm.Room.Framework;

namespace Pimm.Room.Ai;

/// <summary>What a mind has to know of a skill before it casts it.</summary>
public sealed class SkillBrief
{
    public int m_skillID { get; init; }

    /// <summary>How long the caster is busy, in milliseconds.</summary>
    public int m_skillTime { get; init; }

    public float m_maxDistance { get; init; }

    /// <summary>How far around the point of aim it hits.</summary>
    public float m_atkRange { get; init; }

    /// <summary>0: for the caster's own side.</summary>
    public int m_targetSide { get; init; }

    /// <summary>0 and 3 the nearest, 1 the weakest, 2 the farthest, 4 and 5 the strongest by physical or magic attack; 0 also aims at crowds.</summary>
    public int m_targetType { get; init; }

    /// <summary>Minds keep it for casters whose health is below so many percent; 0 for any.</summary>
    public int HealthLimit { get; init; }

    /// <summary>It does nothing for others.</summary>
    public bool IsForCaster => m_atkRange <= 0;

    /// <summary>How far away friends may be whom it is to help: those around the caster, or around the point of aim.</summary>
    public float ReachOfFriends => m_maxDistance > 0 ? m_maxDistance : m_atkRange;

    /// <summary>Null without a row.</summary>
    public static SkillBrief? Read(int skill) =>
        Global.getCompomentObjectManager().findTable("Skill") is { } table && table.findRecord(skill) is >= 0 and var row
            ? new SkillBrief
            {
                m_skillID = skill,
                m_skillTime = table.getInt(row, "技能持续时间", 0),
                m_maxDistance = table.getFloat(row, "最大攻击范围", 0),
                m_atkRange = table.getFloat(row, "伤害范围", 0),
                m_targetSide = table.getInt(row, "目标阵营筛选", 0),
                m_targetType = table.getInt(row, "目标特性筛选", 0),
                HealthLimit = table.getInt(row, "AI使用技能血量低于(百分比)", 0),
            }
            : null;
}

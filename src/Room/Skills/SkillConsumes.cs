using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills;

/// <summary>What a cast costs.</summary>
internal abstract record SkillConsume_Base
{
    /// <returns>False when it can't be paid; the cast ends there.</returns>
    public abstract bool doConsume(IEntity master);

    public static SkillConsume_Base? parseConsume(string[] cell) => cell switch
    {
        ["消耗物品", var item] => new SkillConsume_ItemCount(Int(item)),
        ["消耗子弹", ..] => new SkillConsume_Bullet(),
        ["消耗怒气", var anger] => new SkillConsume_Anger(Int(anger)),
        ["能量点消耗", var energy] => new SkillConsume_Energy(Int(energy)),
        _ => null,
    };
}

/// <summary>Free of charge while the player still learns.</summary>
internal sealed record SkillConsume_ItemCount(int m_iItemID) : SkillConsume_Base
{
    public override bool doConsume(IEntity master)
    {
        if (master.Skills is not { } skills)
        {
            return false;
        }

        if (master.Battle()?.isGuideGame() == false)
        {
            skills.decItemCount(m_iItemID);
        }

        return true;
    }
}

internal sealed record SkillConsume_Bullet : SkillConsume_Base
{
    public override bool doConsume(IEntity master)
    {
        var count = master.getProperty(PROP_ENTITY_BULLETCOUNT, 0);
        if (count <= 0)
        {
            return false;
        }

        master.setProperty(PROP_ENTITY_BULLETCOUNT, count - 1);
        if (count >= master.getProperty(PROP_ENTITY_BULLET_LIMIT, 0))
        {
            // Loading begins with the first shot out of a full magazine.
            master.setInt64Property(PROP_ENTITY_BULLET_RESUMETIME, Global.TimeNowMS());
        }

        return true;
    }
}

internal sealed record SkillConsume_Anger(int m_iAnger) : SkillConsume_Base
{
    public override bool doConsume(IEntity master)
    {
        master.Battle()?.addAnger(master.getHandle(), -m_iAnger);
        return master.Battle() is not null;
    }
}

/// <summary>Too little is enough.</summary>
internal sealed record SkillConsume_Energy(int m_iEnergy) : SkillConsume_Base
{
    public override bool doConsume(IEntity master)
    {
        master.setProperty(PROP_ENTITY_ENERGY, Math.Max(master.getProperty(PROP_ENTITY_ENERGY, 0) - m_iEnergy, 0));
        return true;
    }
}

using Pimm.Room.Battle;
using Pimm.Room.Framework;

namespace Pimm.Room.Skills;

/// <summary>What the table says of a skill. All its owners share it.</summary>
internal sealed class SkillData
{
    private const int Passive = 1;

    public int m_iSkillID;
    public int m_iSkillType;

    /// <summary>Milliseconds.</summary>
    public int m_iCDTime;

    public bool m_bIsBigSkill;
    public float m_fBulletDisLimit;
    public int m_iBulletDamage;
    public int m_iInitBullet;
    public float m_fBulletBaseSpeed;

    public SkillDrive_Base? m_pSkillDrive;
    public SkillTargetSelect_Base? m_pSkillTargetSelect;
    public List<SkillTargetFilter_Base> m_filterList = [];
    public List<SkillCondition_Base> m_conditionList = [];
    public List<SkillConsume_Base> m_consumeList = [];

    /// <summary>For each target.</summary>
    public List<FastPropset2> m_effectList = [];

    /// <summary>Once a cast.</summary>
    public List<FastPropset2> m_effectListExt = [];

    public bool IsPassive => m_iSkillType == Passive;

    public bool IsOnlyForFriends => m_filterList.Exists(static filter => filter is SkillTargetFilter_PKRelation { m_iPkRelation: TankGame.Friend });

    public bool CanBeCast => IsPassive || (m_pSkillDrive is not null && m_pSkillTargetSelect is not null);
}

using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills;

/// <summary>All skills of the game, as the table Skill has them.</summary>
public interface ISkillFactory : IComponent
{
    /// <summary>Entities cast copies of it, never the skill itself.</summary>
    ISkill? getSkillProto(int iSkillID);
}

/// <inheritdoc cref="ISkillFactory"/>
public sealed class SkillFactory : ComponentBase, ISkillFactory
{
    private const int Cells = 4;

    private readonly Dictionary<int, Skill> m_skillProto = [];

    public override bool initlize(FastPropset2 propSet)
    {
        foreach (var row in TableRow.All("Skill"))
        {
            var skill = new Skill(loadSkill(row));
            m_skillProto[skill.getSkillID()] = skill;
        }

        return true;
    }

    public ISkill? getSkillProto(int iSkillID) => m_skillProto.GetValueOrDefault(iSkillID);

    private static SkillData loadSkill(TableRow row)
    {
        var id = row.Int("ID");
        var isBig = row.Int("是否是大招");
        var data = new SkillData
        {
            m_iSkillID = id,
            m_iSkillType = row.Int("技能类型"),
            m_iCDTime = row.Int("CD时间"),
            m_bIsBigSkill = isBig == 1,
            m_fBulletDisLimit = row.Float("子弹距离"),
            m_iBulletDamage = row.Int("子弹伤害"),
            m_fBulletBaseSpeed = row.Float("子弹基础飞行速度"),
            m_iInitBullet = row.Int("初始子弹"),
            m_pSkillDrive = One("技能驱动", SkillDrive_Base.parseSkillDrive),
            m_pSkillTargetSelect = One("目标选择", SkillTargetSelect_Base.parseTargetSelect),
            m_conditionList = Several("使用条件", SkillCondition_Base.parseCondition),
            m_consumeList = Several("使用消耗", SkillConsume_Base.parseConsume),
            m_filterList = Several("目标过滤", SkillTargetFilter_Base.parseTargetFilter),
        };
        if (row.Float("最大攻击范围") is > 0 and var reach)
        {
            data.m_conditionList.Add(new SkillCondition_Distance(reach));
        }

        for (var i = 1; i <= Cells; i++)
        {
            AddEffect(data.m_effectList, "技能效果" + i, row.Int("技能持续时间"));
        }

        AddEffect(data.m_effectListExt, "摧毁建筑效果", null);
        if (!data.CanBeCast)
        {
            Log.Error($"Skill {id} can't be cast: it doesn't say when it takes effect, or on whom");
        }

        return data;

        T? One<T>(string column, Func<string[], T?> parse)
            where T : class => SkillCells.Read("Skill", id, column, row.Text(column), parse);

        List<T> Several<T>(string column, Func<string[], T?> parse)
            where T : class => [.. Enumerable.Range(1, Cells).Select(i => One(column + i, parse)).OfType<T>()];

        void AddEffect(List<FastPropset2> list, string column, int? duration)
        {
            var context = new FastPropset2();
            context.setInt(PROP_EFFECT_BIGSKILL, isBig);
            if (duration is { } time)
            {
                context.setInt(PROP_EFFECT_SKILL_TIME, time);
            }

            if (SkillCells.ReadEffect("Skill", id, column, row.Text(column), context) is { } effect)
            {
                list.Add(effect);
            }
        }
    }
}

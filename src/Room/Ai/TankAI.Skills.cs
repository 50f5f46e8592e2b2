using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>What the tank shoots with, and at which point it aims.</summary>
public sealed partial class TankAI
{
    private readonly Dictionary<int, SkillBrief> m_mapSkillBrief = [];

    // Where those stand whom a skill may hit, while it is being aimed.
    private readonly List<Vector3> _crowd = [];

    private int[] m_vecAttackSEQ = [];
    private int m_iCurAttackIndex;
    private bool m_IsInBigSkill;

    /// <summary>A robot commands the tank's side.</summary>
    public bool m_bRobotPlayer = true;

    public bool m_bAutoUseBigSkill = true;

    /// <summary>A player has asked for the big skill, and it wasn't cast yet.</summary>
    public bool m_bManualUseBigSkill;

    /// <summary>How far aims are off outside of battles of commanders.</summary>
    public float m_fSkillParam;

    /// <summary>Milliseconds for which the last skill keeps the tank busy.</summary>
    public float m_WaitTimeAfterUseSkill { get; set; }

    /// <summary>How far the next normal attack reaches.</summary>
    public float getReadySkillAttackDistance() => GetSkillBrief(getReadySkillID())?.m_maxDistance ?? GunReach(Self());

    // Trees call these.

    /// <summary>
    /// Whether to cast the big skill now: it is ready, asked for or left to the tank, and would do something. As long as the one that a
    /// player wants reaches nobody, the tank goes on fighting, and comes nearer.
    /// </summary>
    public bool IsBigSkillWanted()
    {
        if (!IsBigSkillReady() || !(m_bManualUseBigSkill || IsAutoUseBigSkill()) || Self() is not { } tank || tank.getProperty(PROP_ENTITY_BAN_ATTACK, 0) != 0)
        {
            return false;
        }

        if (getCurFrame() - _lookedAt >= StepsToThink)
        {
            LookAround(tank);
        }

        // When friends need help is for the player to say.
        var skill = BigSkill(tank);
        return (m_bManualUseBigSkill && skill is { m_targetSide: 0 }) || WouldHelp(tank, skill);
    }

    /// <summary>
    /// The next attack of the sequence if it would do something; else a normal shot, so that nobody waits for a skill that
    /// isn't ready.
    /// </summary>
    public bool Attack()
    {
        if (Self() is not { } tank)
        {
            return false;
        }

        if (m_pTankGame.IsEachAlone && m_vecAttackSEQ.Length > 0
            && GetSkillBrief(getReadySkillID()) is { m_targetSide: 0, IsForCaster: false } cure && !IsNeeded(cure, tank))
        {
            // Among friends somebody needs it soon. Alone the tank would wait for its own wounds, and not come to the skill behind.
            m_iCurAttackIndex = (m_iCurAttackIndex + 1) % m_vecAttackSEQ.Length;
        }

        return (WouldHelp(tank, GetSkillBrief(getReadySkillID())) && shootTarget()) || useCommonSkill();
    }

    public float GetWaitTimeAfterUseSkill() => m_WaitTimeAfterUseSkill;

    public bool IsBigSkillReady() => Self()?.getProperty(PROP_ENTITY_ANGER, 0) > 99;

    public bool IsAutoUseBigSkill() => m_bRobotPlayer || m_bAutoUseBigSkill;

    public bool IsManualUseBigSkill() => m_bManualUseBigSkill && IsBigSkillReady();

    public bool IsUsingBigSkill() => m_IsInBigSkill;

    public void SetUsingBigSkill(bool isUsing) => m_IsInBigSkill = isUsing;

    /// <summary>The next attack of the tank's sequence. One that fails is tried again the next time.</summary>
    public bool shootTarget()
    {
        if (m_vecAttackSEQ.Length == 0)
        {
            return useCommonSkill(-1);
        }

        var skill = Self()?.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID + m_vecAttackSEQ[m_iCurAttackIndex], 0) ?? 0;
        if (skill <= 0 || !useCommonSkill(skill))
        {
            return false;
        }

        m_iCurAttackIndex = (m_iCurAttackIndex + 1) % m_vecAttackSEQ.Length;
        return true;
    }

    public void shootTargetNoCD() => useCommonSkill();

    public bool useCommonSkill() => useCommonSkill(-1);

    /// <summary>The big skill.</summary>
    public bool useSkill()
    {
        m_IsInBigSkill = Self() is { } tank && CastBigSkill(tank.getProperty(PROP_ENTITY_CUR_BIG_SKILLID, 0), -1);

        // Without a skill that leads into it, this one has served the player's wish.
        m_bManualUseBigSkill &= !m_IsInBigSkill;
        return m_IsInBigSkill;
    }

    /// <summary>The skill that leads into the big one, for tanks that have such a skill.</summary>
    public bool PrepareUseSkill()
    {
        if (Self()?.getProperty(PROP_ENTITY_CUR_BIG_SKILLID_PRE, 0) is not (> 0 and var skill))
        {
            return false;
        }

        m_IsInBigSkill = CastBigSkill(skill, skill);
        m_bManualUseBigSkill &= !m_IsInBigSkill;
        return m_IsInBigSkill;
    }

    /// <summary>Uses all skills that the tank has picked up.</summary>
    public bool useItem()
    {
        if (m_pTankGame.getInvincibleLeftTime(m_hEntity) >= 1 || !Level.UsesItems
            || Self() is not { } tank || tank.querySubsystem(ComponentIdDef.IID_ISkillSystem) is not ISkillSystem skills)
        {
            return false;
        }

        var used = false;
        for (int index = 0, count = skills.getTmpSkillList().Count; index < count; index++)
        {
            var held = skills.getTmpSkillList();
            if (index < held.Count && GetSkillBrief(held[index]) is { } brief && IsNeeded(brief, tank))
            {
                used |= skills.useTmpSkill(index, new FastPropset2());
            }
        }

        return used;
    }

    /// <summary>
    /// Whoever comes after a battered neighbour finds a mine, if there is one left; where one hit ends a tank, nobody waits until he is
    /// battered. Players lay theirs themselves, also when their tanks go on without them.
    /// </summary>
    public bool LayMine()
    {
        const float Near = 5, Battered = 0.6f;
        return Self() is { } tank && tank.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 && tank.Skills is { } skills
            && skills.getItemCount(KnownNumbers.Mine) > 0 && (m_pTankGame.Players.IsFragile || Health(tank) < Battered)
            && IsAnyNear(_enemies, tank.BodyPosition(), Near)
            && skills.getSkillCD(SkillSystem.MineField) == 0 && skills.useSkill(SkillSystem.MineField, new FastPropset2());
    }

    private void BindSkills(IEntity tank)
    {
        var table = Global.getCompomentObjectManager().findTable(m_strTABLENAME_Tank);
        if (table?.findRecord(tank.getProperty(PROP_ENTITY_BASEID, 0)) is not (>= 0 and var row))
        {
            return;
        }

        var column = tank.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO, 0) >= 1 ? "技能2攻击序列"
            : tank.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE, 0) >= 1 ? "技能1攻击序列" : "";
        m_vecAttackSEQ = column == "" ? [] : [.. Global.SplitToIntArray(table.getString(row, column, ""), '#')];
        m_iCurAttackIndex = 0;
    }

    private SkillBrief? GetSkillBrief(int skill)
    {
        if (skill < 1)
        {
            return null;
        }

        if (!m_mapSkillBrief.TryGetValue(skill, out var brief) && SkillBrief.Read(skill) is { } read)
        {
            m_mapSkillBrief[skill] = brief = read;
        }

        return brief;
    }

    private int getReadySkillID() => Self() is not { } tank ? -1
        : tank.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID + (m_vecAttackSEQ.Length == 0 ? 0 : m_vecAttackSEQ[m_iCurAttackIndex]), 0);

    private SkillBrief? BigSkill(IEntity tank) =>
        GetSkillBrief(tank.getProperty(PROP_ENTITY_CUR_BIG_SKILLID_PRE, 0)) ?? GetSkillBrief(tank.getProperty(PROP_ENTITY_CUR_BIG_SKILLID, 0));

    /// <summary>Whether a skill would reach anybody who needs it. Of a skill without a row nothing is known.</summary>
    private bool WouldHelp(IEntity tank, SkillBrief? skill)
    {
        if (skill is null)
        {
            return true;
        }

        var own = tank.BodyPosition();
        if (skill.m_targetSide != 0)
        {
            return skill.m_maxDistance <= 0 || IsAnyNear(_enemies, own, skill.m_maxDistance);
        }

        if (skill.HealthLimit == 0 && !IsAnyNear(_enemies, own, ShotReach(tank)))
        {
            return false;
        }

        return skill.IsForCaster || m_pTankGame.IsEachAlone
            ? IsNeeded(skill, tank)
            : IsAnyNear(_friends, own, skill.ReachOfFriends, skill.HealthLimit == 0 ? float.MaxValue : skill.HealthLimit / 100f);
    }

    private static bool IsAnyNear(List<Seen> tanks, Vector3 place, float distance, float health = float.MaxValue)
    {
        foreach (var seen in tanks)
        {
            if (seen.Health < health && Vector3.DistanceSquared(seen.Position, place) <= distance * distance)
            {
                return true;
            }
        }

        return false;
    }

    private bool CastBigSkill(int aimedFor, int skill)
    {
        var before = m_hTarget;
        if (Self() is { } tank && tank.HasBody() && GetSkillBrief(aimedFor) is { } brief)
        {
            m_hTarget = FindTargetOf(brief, tank) ?? before;
        }

        if (useSkill2(skill))
        {
            return true;
        }

        m_hTarget = before;
        return false;
    }

    /// <summary>
    /// For whom a skill is made, of all whom it reaches. Friends' skills are for the others;
    /// without any the tank casts them where it stands.
    /// </summary>
    private HEntity? FindTargetOf(SkillBrief skill, IEntity tank)
    {
        LookAround(tank);
        var (isForFriends, own) = (skill.m_targetSide == 0, tank.BodyPosition());
        var reach = isForFriends ? skill.ReachOfFriends : skill.m_maxDistance > 0 ? skill.m_maxDistance : float.MaxValue;
        var (best, bestWorth) = (isForFriends ? m_hEntity : null, double.NegativeInfinity);
        foreach (var seen in isForFriends ? _friends : _enemies)
        {
            if (Vector3.DistanceSquared(seen.Position, own) <= reach * reach && Global.getEntityFromHandle(seen.Handle) is { } target
                && Worth(target, skill.m_targetType, own) is var worth && worth > bestWorth)
            {
                (best, bestWorth) = (seen.Handle, worth);
            }
        }

        return best;
    }

    private static bool IsNeeded(SkillBrief skill, IEntity tank) => skill.HealthLimit == 0
        || tank.getProperty(PROP_ENTITY_HP, 0) < (int)(skill.HealthLimit / 100f * tank.getProperty(PROP_ENTITY_MAXHP, 0));

    private bool useCommonSkill(int skill)
    {
        m_WaitTimeAfterUseSkill = 1;
        if (m_pTankGame.getInvincibleLeftTime(m_hEntity) >= 1 || Self() is not { } tank
            || Global.getEntityFromHandle(m_hTarget) is not { } target || !target.HasBody())
        {
            return false;
        }

        skill = skill >= 1 ? skill : tank.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID, 0);
        skill = skill >= 1 ? skill : ReadOwn(tank, "普攻技能ID");
        return skill >= 1 && Cast(tank, skill, target.Centre());
    }

    private bool useSkill2(int skill)
    {
        m_WaitTimeAfterUseSkill = 1;
        if (!m_pTankGame.Minds.m_bAIEnableSkill || m_pTankGame.getInvincibleLeftTime(m_hEntity) >= 1 || !Level.UsesSkills
            || Self() is not { } tank || Global.getEntityFromHandle(m_hTarget) is not { } target || !target.HasBody())
        {
            return false;
        }

        var aim = target.Centre() with { Y = 0 };
        if (!m_pTankGame.IsCommander)
        {
            aim.X += m_fSkillParam * (1 + Global.Chance.Range(0, 10));
            aim.Z += m_fSkillParam * (1 + Global.Chance.Range(0, 10));
        }

        skill = skill >= 1 ? skill : tank.getProperty(PROP_ENTITY_CUR_BIG_SKILLID, 0);
        skill = skill >= 1 ? skill : ItemSkill(tank);
        return skill >= 1 && Cast(tank, skill, aim);
    }

    /// <summary>The skill of the item that the tank carries, if it may be used now; else 0.</summary>
    private int ItemSkill(IEntity tank)
    {
        var items = Global.getCompomentObjectManager().findTable("Item");
        var skill = items?.findRecord(ReadOwn(tank, "技能物品")) is >= 1 and var row ? items.getInt(row, "技能", 0) : 0;
        return GetSkillBrief(skill) is { } brief && IsNeeded(brief, tank) ? skill : 0;
    }

    /// <summary>A number from the row of the tank's skin, or of the tank itself where there are no skins.</summary>
    private int ReadOwn(IEntity tank, string column)
    {
        var table = Global.getCompomentObjectManager().findTable(m_strTABLENAME_Tank);
        if (table?.findRecord(tank.getProperty(PROP_ENTITY_BASEID, 0)) is not (>= 0 and var row))
        {
            return 0;
        }

        if (m_strTABLENAME_Tank == "Tank")
        {
            var skin = tank.getProperty(PROP_ENTITY_SKIN_BASEID, 0);
            skin = skin >= 1 ? skin : table.getInt(row, "坦克默认皮肤ID", 0);
            table = Global.getCompomentObjectManager().findTable("TankSkin");
            row = table?.findRecord(skin) ?? -1;
        }

        return row >= 0 ? table!.getInt(row, column, 0) : 0;
    }

    /// <summary>Turns the gun and asks for the skill, as a player's client would.</summary>
    private bool Cast(IEntity tank, int skill, Vector3 aim)
    {
        var brief = GetSkillBrief(skill);
        if (brief?.m_targetType == 0)
        {
            FindSkillAttackTarget(brief, tank, ref aim);
        }

        var context = Spare<FastPropset2>.Take();
        context.Clear();
        context.setFloat(PROP_EFFECT_XPOS, aim.X);
        context.setFloat(PROP_EFFECT_ZPOS, aim.Z);
        context.setInt(PROP_EFFECT_SKILLID, skill);
        context.setInt(PROP_EFFECT_HASPOS, 1);
        AimGun(tank, aim);
        if ((tank.querySubsystem(ComponentIdDef.IID_ISkillSystem) as ISkillSystem)?.useSkill(skill, context) != true)
        {
            // A skill that begins keeps it.
            Spare<FastPropset2>.Return(context);
            return false;
        }

        m_WaitTimeAfterUseSkill = brief?.m_skillTime ?? 1;
        return true;
    }

    private static void AimGun(IEntity tank, Vector3 aim)
    {
        var direction = (aim - tank.BodyPosition()) with { Y = 0 };
        if (direction != Vector3.Zero)
        {
            tank.setProperty(PROP_ENTITY_GUN_ROTATION, -Heading(direction));
        }
    }

    /// <summary>
    /// Aims at the tile around which a skill hits the most tanks, as far as it reaches. Leaves the aim where it is if that
    /// hits as many.
    /// </summary>
    private void FindSkillAttackTarget(SkillBrief skill, IEntity tank, ref Vector3 aim)
    {
        if (m_pblockMap is not { } map)
        {
            return;
        }

        var (own, side) = (tank.BodyPosition(), tank.getProperty(PROP_ENTITY_SIDE, 0));
        var reach = skill.m_maxDistance > 0 ? skill.m_maxDistance : float.MaxValue;
        _crowd.Clear();
        var (x0, x1, y0, y1) = (int.MaxValue, int.MinValue, int.MaxValue, int.MinValue);
        foreach (var handle in m_pTankGame.Minds.m_tankAIMap.Keys)
        {
            if (Global.getEntityFromHandle(handle) is { } other && other.HasBody() && CanBeTarget(other)
                && IsOnSide(other, skill.m_targetSide, side) && Vector3.Distance(other.BodyPosition(), own) <= reach)
            {
                _crowd.Add(other.BodyPosition());
                map.getTileByPos(other.BodyPosition(), out var x, out var y);
                (x0, x1, y0, y1) = (Math.Min(x0, x), Math.Max(x1, x), Math.Min(y0, y), Math.Max(y1, y));
            }
        }

        var middle = map.getTilePos((x0 + x1) * 0.5f, (y0 + y1) * 0.5f);
        var (best, bestDistance) = (CountNear(aim with { Y = 0 }, skill.m_atkRange), -1f);
        for (var x = x0; x <= x1; x++)
        {
            for (var y = y0; y <= y1; y++)
            {
                var place = map.getTilePos(x, y);
                if (Vector3.Distance(place, own) > reach)
                {
                    continue;
                }

                var (weight, distance) = (CountNear(place, skill.m_atkRange + 0.5f), (place - middle).LengthSquared());
                if (weight > best || (weight == best && weight > 0 && distance < bestDistance))
                {
                    (best, bestDistance, aim) = (weight, distance, place);
                }
            }
        }
    }

    private static bool IsOnSide(IEntity other, int side, int own) => side switch
    {
        0 => other.getProperty(PROP_ENTITY_SIDE, 0) == own,
        1 => other.getProperty(PROP_ENTITY_SIDE, 0) != own,
        _ => false,
    };

    private int CountNear(Vector3 place, float radius)
    {
        var count = 0;
        foreach (var centre in _crowd)
        {
            count += (centre - place).LengthSquared() < radius * radius ? 1 : 0;
        }

        return count;
    }
}

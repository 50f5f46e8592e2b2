using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <inheritdoc cref="ISkillSystem"/>
public sealed class SkillSystem : IEntitySubsystem, ISkillSystem
{
    private const int FallbackTank = 2;
    internal const int MineField = 75;
    private const int AfterMineField = 132;

    // With the ball at its feet a tank can only kick it.
    private const int Kick = 92;
    private const int BigKick = 93;

    /// <summary>What all heroes shoot where it has to be a shell: most have other attacks.</summary>
    private const int PlainShell = 94;

    private readonly Dictionary<int, Skill> m_skillMap = [];

    /// <summary>Skills that were taken away or used once, as long as a cast is under way.</summary>
    private readonly List<Skill> _leaving = [];

    private readonly List<int> m_tmpSkillList = [0, 0];
    private IEntity m_entity = null!;
    private ActorCreateCtx? m_strCreateCtxData;

    /// <summary>Null for a player whose tank isn't in the tables: nobody has set it up.</summary>
    private SkillItems? m_items;

    private int m_iConfigCommonSkillID;
    private int m_iCurCommonSkillID;
    private int m_iCurBigSkillID;

    internal Countdowns Timers { get; private set; } = null!;

    private static ISkillFactory? Factory => Global.getComponent<ISkillFactory>(ComponentConstDef.COMPNAME_SkillFactory);

    public override uint getSubsystemID() => ComponentIdDef.IID_ISkillSystem;

    public override HEntity getMasterHandle() => m_entity.getHandle();

    public override bool create(IEntity pEntity, object? ctx)
    {
        (m_entity, m_strCreateCtxData) = (pEntity, ctx as ActorCreateCtx);
        (Timers, m_items) = (new Countdowns(pEntity), new SkillItems(pEntity, m_skillMap));
        return true;
    }

    public override bool createComplete()
    {
        if (m_strCreateCtxData is { } context)
        {
            SetUp(context);
        }

        var notices = new PropertyNotices(m_entity, m_items!);
        m_entity.SubscribeEvent(EntityEventDef.EVENT_ENTITY_DEATH, OnEventDead);
        m_entity.SubscribeEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG_CLIENT, notices.onEventPropChg);
        return true;
    }

    public bool useSkill(int iSkillID, FastPropset2 ctx)
    {
        if (m_entity.getProperty(PROP_ENTITY_BAN_FIRE, 0) == 1)
        {
            return false;
        }

        var game = m_entity.Battle();
        var isKick = false;
        m_skillMap.TryGetValue(iSkillID, out var skill);
        if (m_entity.getProperty(EVENT_HOLDSOCCER_STATE, 0) == 1 && (skill is null || skill.isBigSkill() || IsAttack(iSkillID)))
        {
            if (m_entity.Buffs?.getBuffFromBaseID(RoomBuffs.HasTheBall) is not null)
            {
                if (skill is null)
                {
                    return false;
                }

                (isKick, iSkillID) = (true, skill.isBigSkill() ? BigKick : Kick);
                if (game?.isCanPlayOutSoccer(getMasterHandle()) == true)
                {
                    if (!HasMind(game))
                    {
                        game.broadcastMsg(Refusal(iSkillID));
                    }

                    return false;
                }
            }

            game?.EnterOrLeaveHoldSoccerState(getMasterHandle(), false);
            m_skillMap.TryGetValue(iSkillID, out skill);
        }

        if (skill is null)
        {
            return false;
        }

        if (!skill.useSkill(ctx))
        {
            if (isKick)
            {
                game?.EnterOrLeaveHoldSoccerState(getMasterHandle(), true);
            }

            if (m_entity.HasClient && !HasMind(game))
            {
                m_entity.sendMessage(Refusal(iSkillID));
            }

            return false;
        }

        if (iSkillID == MineField)
        {
            m_entity.AddBuff(AfterMineField);
        }

        game?.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_USE_SKILL, scUseSkill = Describe(m_entity, skill, ctx) });
        notifySkillCountChg();
        game?.EnterOrLeaveFightingState(getMasterHandle(), true);
        if (isKick)
        {
            game?.dropSoccer(getMasterHandle());
        }

        return true;
    }

    public int getItemCount(int iItemID) => m_items?.Left(iItemID) ?? 0;

    public void decItemCount(int iItemID) => m_items?.Use(iItemID);

    /// <summary>Whether the skill belongs to a thing that the player has packed.</summary>
    public bool IsOfItem(int skill) => m_items?.Holds(skill) == true;

    /// <inheritdoc cref="Skill.RenewBuffs"/>
    public void RenewBuffs(int iSkillID)
    {
        if (m_skillMap.TryGetValue(iSkillID, out var skill))
        {
            skill.RenewBuffs();
        }
    }

    public IReadOnlyDictionary<int, int> getConsumeCount() => m_items?.Used ?? new Dictionary<int, int>();

    public int getSkillCD(int iSkillID) => m_skillMap.TryGetValue(iSkillID, out var skill) ? skill.getCDTime() : 0;

    public void setTempSkill(int iIndex, int iSkillID)
    {
        if (iIndex < 0 || iIndex >= m_tmpSkillList.Count)
        {
            return;
        }

        m_tmpSkillList[iIndex] = iSkillID;
        m_entity.Battle()?.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_SET_TMPSKILL,
            scSetTmpSkill = new CMD_SET_TMPSKILL_SC { entityHandle = Global.HEntityToInt(getMasterHandle()), iIndex = iIndex, iTmpSkill = iSkillID },
        });
    }

    public bool useTmpSkill(int iIndex, FastPropset2 ctx)
    {
        if (iIndex < 0 || iIndex >= m_tmpSkillList.Count || Copy(m_tmpSkillList[iIndex]) is not { } skill)
        {
            return false;
        }

        skill.initlize(getMasterHandle());
        var works = skill.useSkill(ctx);
        _leaving.Add(skill);
        var answer = new CMD_USE_TMPSKILL_SC { iResult = works ? 0 : 1 };
        if (works)
        {
            (answer.entityHandle, answer.iIndex) = (Global.HEntityToInt(getMasterHandle()), iIndex);
            m_tmpSkillList[iIndex] = 0;
        }

        m_entity.Battle()?.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_USE_TMPSKILL, scUseTmpSkill = answer });
        return works;
    }

    public IReadOnlyList<int> getTmpSkillList() => m_tmpSkillList;

    public void replaceCommonSkill(int iSkillId)
    {
        if (m_strCreateCtxData is { shootsPlainShells: true } || Copy(iSkillId) is not { } skill)
        {
            return;
        }

        if (m_skillMap.Remove(m_iCurCommonSkillID, out var old))
        {
            _leaving.Add(old);
        }

        m_iCurCommonSkillID = iSkillId;
        Add(iSkillId, skill);
        skill.initlize(getMasterHandle());
        m_entity.Battle()?.OnPlayerSkillChanged(getMasterHandle(), iSkillId);
    }

    public void restoreCommonSkill() => replaceCommonSkill(m_iConfigCommonSkillID);

    public void notifySkillCountChg() => m_items?.notifySkillCountChg();

    public int getCurCommonSkillID() => m_iCurCommonSkillID;

    public int getCurBigSkillID() => m_iCurBigSkillID;

    public ISkill? getSkillPtr(int iSkillID) => Factory?.getSkillProto(iSkillID);

    public bool createSkill(int iSkillID)
    {
        if (iSkillID < 0 || m_skillMap.ContainsKey(iSkillID) || !AddCopy(iSkillID))
        {
            return false;
        }

        m_skillMap[iSkillID].initlize(getMasterHandle());
        return true;
    }

    /// <summary>A cast as clients hear of it.</summary>
    internal static CMD_USE_SKILL_SC Describe(IEntity master, ISkill skill, FastPropset2 ctx) => new()
    {
        iResult = 0,
        iHandle = Global.HEntityToInt(master.getHandle()),
        iSkillID = (skill as Skill)?.getSkillID() ?? 0,
        iCDTime = (skill as Skill)?.ShownCDTime(master) ?? 0,
        pos = ctx.getInt(PROP_EFFECT_HASPOS, 0) == 0 ? null : new PBVector3
        {
            x = ctx.getFloat(PROP_EFFECT_XPOS, 0), y = ctx.getFloat(PROP_EFFECT_YPOS, 0), z = ctx.getFloat(PROP_EFFECT_ZPOS, 0),
        },
        shootRotation = master.getProperty(PROP_ENTITY_GUN_ROTATION, 0f),
        iEnergy = master.getProperty(PROP_ENTITY_ENERGY, 0),
    };

    protected override void EachStep()
    {
        Timers?.Tick();
        if (_leaving.Count > 0)
        {
            _leaving.RemoveAll(static skill => !skill.IsBusy);
        }
    }

    protected override void Destroyed()
    {
        Timers?.Clear();
        m_skillMap.Clear();
    }

    private static Skill? Copy(int iSkillID) => Factory?.getSkillProto(iSkillID)?.clone() as Skill;

    private void Add(int id, Skill skill)
    {
        if (m_skillMap.Remove(id, out var old))
        {
            _leaving.Add(old);
        }

        m_skillMap.Add(id, skill);
    }

    private bool AddCopy(int iSkillID)
    {
        if (Copy(iSkillID) is not { } skill)
        {
            return false;
        }

        Add(iSkillID, skill);
        return true;
    }

    /// <summary>What a tank brings to a battle: its attack, its big skill, what its rule gives it, and what its player has packed.</summary>
    private void SetUp(ActorCreateCtx context)
    {
        var tank = context.playerRecord.useTank;
        if (TableRow.Find("Tank", tank.iTankID) is not { } row)
        {
            tank.iTankID = FallbackTank;
            row = TableRow.Find("Tank", FallbackTank);
        }

        if (row is null)
        {
            return;
        }

        var skin = TableRow.Find("TankSkin", tank.iSkinId < 1 ? row.Int("坦克默认皮肤ID") : tank.iSkinId);
        m_iConfigCommonSkillID = m_iCurCommonSkillID = context.shootsPlainShells ? PlainShell : skin?.Int("普攻技能ID") ?? 0;
        if (skin?.Int("技能物品") is > 0 and var item && AddOfItem(item, tank.iSkillCount) is > 0 and var big)
        {
            m_iCurBigSkillID = big;
        }

        foreach (var id in OfRule((RoomGameRule)context.iGameRule).Concat(OfTank(row)))
        {
            AddCopy(id);
        }

        foreach (var (equipment, count) in tank.equipMap)
        {
            AddOfItem(equipment, count);
        }

        if (!m_skillMap.ContainsKey(m_iCurCommonSkillID))
        {
            AddCopy(m_iCurCommonSkillID);
        }

        foreach (var skill in m_skillMap.Values.ToArray())
        {
            skill.initlize(getMasterHandle());
        }
    }

    private static IEnumerable<int> OfRule(RoomGameRule rule) => rule switch
    {
        RoomGameRule.enRoomGameRule_Commander => Cells.Ints(TankGame.Cfg?.getString("指挥官模式默认携带技能", "-1") ?? ""),
        RoomGameRule.enRoomGameRule_Soccer => [Kick, BigKick],
        _ => [],
    };

    private static IEnumerable<int> OfTank(TableRow row)
    {
        for (var i = 1; i <= 4; i++)
        {
            yield return row.Int("被动技能" + i);
        }

        foreach (var group in Cells.Groups(row.Text("循环被动")))
        {
            yield return Cells.Ints(group).FirstOrDefault();
        }

        yield return row.Int("出生技能");
    }

    /// <returns>The item's skill; 0 when it has none.</returns>
    private int AddOfItem(int item, int count)
    {
        var id = TableRow.Find("Item", item)?.Int("技能") ?? 0;
        if (id < 1 || !AddCopy(id))
        {
            return 0;
        }

        m_items?.Add(item, count);
        return id;
    }

    /// <summary>What a hero does by himself is none, and leaves the ball at his feet.</summary>
    private bool IsAttack(int skill) => skill is Kick or BigKick || skill == m_iCurCommonSkillID
        || skill == m_entity.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE, 0) || skill == m_entity.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO, 0);

    /// <summary>What a mind tries in vain isn't the players' business: it tries again in the next step.</summary>
    private bool HasMind(TankGame? game) => game?.Minds.m_tankAIMap.ContainsKey(getMasterHandle()) == true;

    private SCMessage Refusal(int iSkillID) => new()
    {
        iCmd = GAMECMD.CMD_USE_SKILL,
        scUseSkill = new CMD_USE_SKILL_SC { iResult = 1, iHandle = Global.HEntityToInt(getMasterHandle()), iSkillID = iSkillID },
    };

    private void OnEventDead(int iEventID, object? args)
    {
        foreach (var skill in m_skillMap.Values)
        {
            skill.OnEventDead();
        }

        _leaving.ForEach(static skill => skill.OnEventDead());
        m_items?.OnEventDead();
    }
}

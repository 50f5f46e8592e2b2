using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Room.Skills.Effects;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <inheritdoc cref="ISkill"/>
internal sealed class Skill(SkillData data) : ISkill
{
    private readonly SkillDrive_Base? m_pSkillDrive = data.m_pSkillDrive?.clone();
    private HEntity? m_hEntity;

    /// <summary>When it was last cast, on the room's clock; null for never, or when that doesn't count.</summary>
    private long? m_lastUseTime;

    /// <summary>Those of its owner.</summary>
    public Countdowns Timers { get; private set; } = null!;

    /// <summary>Whether a cast still has to take effect.</summary>
    public bool IsBusy => m_pSkillDrive?.IsBusy == true;

    private IEntity? Master() => Global.getEntityFromHandle(m_hEntity);

    private static IEffectFactory? Effects => Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory);

    public bool initlize(HEntity hEntity)
    {
        if (Global.getEntityFromHandle(hEntity)?.Skills is not SkillSystem skills)
        {
            return false;
        }

        (m_hEntity, Timers) = (hEntity, skills.Timers);
        m_pSkillDrive?.initlize(this);
        if (data.IsPassive)
        {
            useSkill(new FastPropset2());
        }

        return true;
    }

    public bool useSkill(FastPropset2 ctx)
    {
        if (data.IsPassive)
        {
            RunOnMaster(isUndo: false);
            return true;
        }

        if (!canUseSkill(ctx) || Master() is not { } master || !Pay(master))
        {
            return false;
        }

        m_lastUseTime = master.Battle()?.isGuideGame() == true ? null : Global.TimeNowMS();
        m_pSkillDrive!.driveSkill(ctx);
        master.setProperty(PROP_ENTITY_USE_SKILL_COUNT, master.getProperty(PROP_ENTITY_USE_SKILL_COUNT, 0) + 1);

        var args = Spare<EventArgs_UseSkill>.Take();
        args.iSkillID = data.m_iSkillID;
        master.SetEvent(EntityEventDef.EVENT_ENTITY_USESKILL, args);
        if (data.m_bIsBigSkill)
        {
            master.SetEvent(EntityEventDef.EVENT_ENTITY_USESKILL_BIG, args);
        }

        Spare<EventArgs_UseSkill>.Return(args);
        return true;
    }

    public ISkill clone() => new Skill(data);

    public void continueSkill(FastPropset2 ctx)
    {
        if (m_hEntity is not { } hMaster || Effects is not { } effects)
        {
            return;
        }

        // An effect can make the skill take effect once more, so nothing here is kept.
        var (targets, context) = (Spare<List<HEntity>>.Take(), Spare<FastPropset2>.Take());
        data.m_pSkillTargetSelect!.selectTarget(hMaster, ctx, targets);
        foreach (var filter in data.m_filterList)
        {
            filter.filterTarget(hMaster, targets);
        }

        if (data.IsOnlyForFriends && !targets.Contains(hMaster) && Master()?.Battle() is { IsEachAlone: true })
        {
            // Whoever has no friends does himself good, or his skill would be for nobody.
            targets.Add(hMaster);
        }

        foreach (var effect in data.m_effectListExt)
        {
            Run(effect, null);
        }

        var goesOn = true;
        for (var i = 0; i < targets.Count && goesOn; i++)
        {
            for (var k = 0; k < data.m_effectList.Count && goesOn; k++)
            {
                Run(data.m_effectList[k], targets[i]);
                goesOn = Master() is not null;
            }
        }

        targets.Clear();
        context.Clear();
        Spare<List<HEntity>>.Return(targets);
        Spare<FastPropset2>.Return(context);

        // What the cell says counts before what the cast says.
        void Run(FastPropset2 effect, HEntity? target)
        {
            context.CopyFrom(ctx);
            context.SetAll(effect);
            if (target is not null)
            {
                context.setObject(PROP_EFFECT_ENTITY, target);
            }

            context.setObject(PROP_EFFECT_GIVER, hMaster);
            effects.doEffect(context);
        }
    }

    public HEntity? getMaster() => m_hEntity;

    public int getSkillID() => data.m_iSkillID;

    public int getSkillType() => data.m_iSkillType;

    public void undoSkill()
    {
        if (data.IsPassive)
        {
            RunOnMaster(isUndo: true);
        }
    }

    /// <summary>Gives the owner the buffs of this skill once more. What it adds for good stays as it is.</summary>
    public void RenewBuffs()
    {
        foreach (var effect in data.m_effectList.Where(effect => effect.getInt(PROP_EFFECT_TYPE, 0) == (int)EffectDef.en_SkillEffect_AddBuff))
        {
            RunOnMaster(effect, isUndo: false);
        }
    }

    public bool canUseSkill(FastPropset2 ctx) => data.CanBeCast
        && Master() is { } master
        && master.getProperty(PROP_ENTITY_HP, 0) >= 1
        && getCDTime() <= 0
        && getCDTime(ShortenedBy(master)) <= 0
        && MeetsConditions(master, ctx);

    /// <summary>Milliseconds until it can be cast again.</summary>
    /// <param name="iCDDec">By how much that is shortened.</param>
    public int getCDTime(int iCDDec = 0) =>
        m_lastUseTime is not { } last || Master()?.Battle()?.isGuideGame() == true ? 0 : (int)Math.Max(last + data.m_iCDTime - iCDDec - Global.TimeNowMS(), 0);

    /// <summary>What clients are told: with the time that the owner's values take off.</summary>
    public int ShownCDTime(IEntity master) => getCDTime(ShortenedBy(master));

    public bool isBigSkill() => data.m_bIsBigSkill;

    public float getBulletDisLimit() => data.m_fBulletDisLimit;

    public int getBulletDamage() => data.m_iBulletDamage;

    public int getInitBullet() => data.m_iInitBullet;

    public float getBulletBaseSpeed() => data.m_fBulletBaseSpeed;

    public void OnEventDead() => m_pSkillDrive?.OnEventDead();

    public void release() => m_pSkillDrive?.Release();

    /// <summary>Asked in most ticks of every tank, so it leaves nothing behind.</summary>
    private bool MeetsConditions(IEntity master, FastPropset2 ctx)
    {
        foreach (var condition in data.m_conditionList)
        {
            if (!condition.checkCondition(master, ctx))
            {
                return false;
            }
        }

        return true;
    }

    private bool Pay(IEntity master) => data.m_consumeList.TrueForAll(consume => consume.doConsume(master));

    private int ShortenedBy(IEntity master) => (int)(data.m_iCDTime * (master.getProperty(PROP_ENTITY_SKILL_CD_DEC, 0) / 10000f));

    private void RunOnMaster(bool isUndo)
    {
        foreach (var effect in data.m_effectList)
        {
            RunOnMaster(effect, isUndo);
        }
    }

    private void RunOnMaster(FastPropset2 effect, bool isUndo)
    {
        var context = Spare<FastPropset2>.Take();
        context.CopyFrom(effect);
        context.setObject(PROP_EFFECT_ENTITY, m_hEntity);
        context.setObject(PROP_EFFECT_GIVER, m_hEntity);
        context.setInt(PROP_EFFECT_SKILLID, data.m_iSkillID);
        if (isUndo)
        {
            context.setInt(PROP_EFFECY_NEGTIVE, 1);
        }

        Effects?.doEffect(context);
        context.Clear();
        Spare<FastPropset2>.Return(context);
    }
}

using Pimm.Room.Framework;
using Pimm.Room.Skills;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Buffs;

/// <inheritdoc cref="IEntityBuff"/>
internal sealed class EntityBuff(BuffData data, IEntity master, HEntity hGiver, FastPropset2 createCtx) : IEntityBuff
{
    /// <summary>An effect remembers whom it has chosen, so each carrier has contexts of its own.</summary>
    private readonly List<FastPropset2> m_normalEffectList = data.m_normalEffectList.ConvertAll(Copy);

    private readonly List<BuffCondition_Base> m_conditionList = [];
    private readonly HEntity m_hEntity = master.getHandle();
    private int m_iOverlapCount;
    private bool m_bRemoveEffect;
    private Countdown? m_onTimerEndDelay;
    private Countdown? m_onTimerRepeatDelay;

    public BuffData Data => data;

    public IEntity? Master() => Global.getEntityFromHandle(m_hEntity);

    private static IEffectFactory? Effects => Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory);

    /// <returns>False when its own effects have removed the carrier.</returns>
    public bool initlize(BuffSystem system)
    {
        m_iOverlapCount = 1;
        foreach (var condition in data.m_conditionList)
        {
            var own = condition.clone();
            m_conditionList.Add(own);
            own.initlize(this, master, system.Timers);
        }

        if (data.m_iLifeTime > 0)
        {
            var more = data.m_iLifeTimeAddPropId > 0 ? Global.getEntityFromHandle(hGiver)?.getProperty(data.m_iLifeTimeAddPropId, 0) ?? 0 : 0;
            m_onTimerEndDelay = system.Timers.Start((data.m_iLifeTime + more) * 0.001f, () =>
            {
                // An interval that ends in the same step doesn't count any more.
                m_onTimerRepeatDelay?.Stop();
                system.delBuff(this);
            });
        }

        if (data.m_iRepeatInterval > 0)
        {
            m_onTimerRepeatDelay = system.Timers.Start(data.m_iRepeatInterval * 0.001f, () => doSpecialEffect(createCtx), repeats: true);
        }

        return Run(data.m_initEffectList, 1) && Run(m_normalEffectList, 1);
    }

    public int getBuffID() => data.m_iBuffID;

    public int getLeftTime() => data.m_iLifeTime == 0 ? 0 : m_onTimerEndDelay?.Left ?? 0;

    public int getOverlapCount() => m_iOverlapCount;

    public bool isImMunityBuff(int iBuffID) =>
        data.m_initEffectList.Concat(m_normalEffectList).Any(effect => Effects?.isImMunityBuff(iBuffID, effect) == true);

    /// <summary>Lies there once more. That makes it stronger, not longer.</summary>
    /// <returns>False when it does already as often as it can.</returns>
    public bool incOverlap()
    {
        if (m_iOverlapCount + 1 > data.m_iMaxOverlapCount)
        {
            return false;
        }

        m_iOverlapCount++;
        Run(m_normalEffectList, 1);
        return true;
    }

    /// <summary>Loses layers, and what each of them has added. All else holds until the buff ends.</summary>
    public void DecOverlap(int count)
    {
        var lost = Math.Min(count, m_iOverlapCount);
        foreach (var effect in m_normalEffectList.Where(static effect => Effects?.IsOfLayers(effect) == true))
        {
            RunOnce(effect, lost, isUndo: true);
        }

        m_iOverlapCount -= lost;
    }

    /// <param name="ctx">Of whom and by whom, where that isn't carrier and giver.</param>
    public void doSpecialEffect(FastPropset2 ctx)
    {
        var context = Spare<FastPropset2>.Take();
        foreach (var effect in data.m_specialEffectList)
        {
            context.CopyFrom(effect);
            Set(context, m_iOverlapCount);
            context.setInt(PROP_EFFECT_SKILLID, createCtx.getInt(PROP_EFFECT_SKILLID, 0));
            context.SetAll(ctx);
            Effects?.doEffect(context);
            if (Master() is null)
            {
                break;
            }
        }

        GiveBack(context);
    }

    public void doRemoveEffect()
    {
        foreach (var effect in data.m_removeEffectList)
        {
            RunOnce(effect, m_iOverlapCount, isUndo: false);
        }

        m_bRemoveEffect = true;
    }

    /// <summary>It hears and does nothing any more.</summary>
    public void Silence()
    {
        m_conditionList.ForEach(static condition => condition.Dispose());
        m_conditionList.Clear();
        m_onTimerEndDelay?.Stop();
        m_onTimerRepeatDelay?.Stop();
    }

    /// <summary>Takes back what it has done.</summary>
    public void Undo()
    {
        foreach (var effect in m_normalEffectList)
        {
            // What the layers have added went with the last of them.
            if (m_iOverlapCount > 0 || Effects?.IsOfLayers(effect) != true)
            {
                RunOnce(effect, m_iOverlapCount, isUndo: true);
            }

            GiveBack(effect);
        }

        m_normalEffectList.Clear();

        if (!m_bRemoveEffect)
        {
            doRemoveEffect();
        }

        Silence();
    }

    private bool Run(List<FastPropset2> effects, int overlap)
    {
        foreach (var effect in effects)
        {
            Set(effect, overlap);
            Effects?.doEffect(effect);
            if (Master() is null)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Runs an effect that keeps nothing for the next time.</summary>
    private void RunOnce(FastPropset2 effect, int overlap, bool isUndo)
    {
        var context = Copy(effect);
        Set(context, overlap);
        if (isUndo)
        {
            context.setInt(PROP_EFFECY_NEGTIVE, 1);
        }

        Effects?.doEffect(context);
        GiveBack(context);
    }

    private static FastPropset2 Copy(FastPropset2 effect)
    {
        var context = Spare<FastPropset2>.Take();
        context.CopyFrom(effect);
        return context;
    }

    private static void GiveBack(FastPropset2 context)
    {
        context.Clear();
        Spare<FastPropset2>.Return(context);
    }

    private void Set(FastPropset2 context, int overlap)
    {
        context.setObject(PROP_EFFECT_ENTITY, m_hEntity);
        context.setObject(PROP_EFFECT_GIVER, hGiver);
        context.setInt(PROP_EFFECT_OVERLAP, overlap);
    }
}

using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Buffs;

/// <summary>Something that a buff waits for around its carrier. Then its special effects run, or it ends.</summary>
internal abstract class BuffCondition_Base(bool isEnd)
{
    private readonly List<(EntityEventDef Event, EventNotify Listener)> _subscriptions = [];

    protected EntityBuff m_pBuff { get; private set; } = null!;

    /// <summary>Who carries the buff.</summary>
    protected IEntity Master { get; private set; } = null!;

    protected bool m_bDestroy => isEnd;

    /// <summary>Begins to watch.</summary>
    public void initlize(EntityBuff pBuff, IEntity master, Countdowns timers)
    {
        (m_pBuff, Master) = (pBuff, master);
        Watch(timers);
    }

    /// <summary>The condition anew, for another carrier.</summary>
    public abstract BuffCondition_Base clone();

    public virtual void Dispose()
    {
        foreach (var (id, listener) in _subscriptions)
        {
            Master.UnSubscribeEvent(id, listener);
        }

        _subscriptions.Clear();
    }

    protected abstract void Watch(Countdowns timers);

    /// <summary>Listens to an event about the carrier.</summary>
    protected void On(EntityEventDef id, EventNotify listener)
    {
        Master.SubscribeEvent(id, listener);
        _subscriptions.Add((id, listener));
    }

    /// <summary>It has happened.</summary>
    /// <param name="hEntity">Whom the special effects shall meet.</param>
    protected void doSpecialEffect(HEntity? hEntity, HEntity? hGiver)
    {
        var context = Spare<FastPropset2>.Take();
        context.setObject(PROP_EFFECT_ENTITY, hEntity);
        context.setObject(PROP_EFFECT_GIVER, hGiver);
        doSpecialEffect(context);
        context.Clear();
        Spare<FastPropset2>.Return(context);
    }

    protected void doSpecialEffect(FastPropset2 context)
    {
        if (isEnd)
        {
            Master.IfExists()?.Buffs?.delBuffByID(m_pBuff.getBuffID());
        }
        else
        {
            m_pBuff.doSpecialEffect(context);
        }
    }
}

using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Room.Skills;

namespace Pimm.Room.Buffs;

/// <summary>The carrier dies.</summary>
internal sealed class BuffCondition_Death(bool isEnd) : BuffCondition_Base(isEnd)
{
    public override BuffCondition_Base clone() => new BuffCondition_Death(m_bDestroy);

    protected override void Watch(Countdowns timers) =>
        On(EntityEventDef.EVENT_ENTITY_DEATH, (_, args) => doSpecialEffect(Master.getHandle(), (args as EventArgs_Death)?.hKiller));
}

/// <summary>The carrier's shield breaks.</summary>
internal sealed class BuffCondition_Shield(bool isEnd) : BuffCondition_Base(isEnd)
{
    public override BuffCondition_Base clone() => new BuffCondition_Shield(m_bDestroy);

    protected override void Watch(Countdowns timers) =>
        On(EntityEventDef.EVENT_ENTITY_BROKE_SHIELD, (_, args) => doSpecialEffect(Master.getHandle(), (args as EventArgs_BrokeShield)?.hGiver));
}

/// <summary>The carrier does something, each time.</summary>
internal sealed class BuffCondition_Event(EntityEventDef iEvent, bool isEnd) : BuffCondition_Base(isEnd)
{
    public static BuffCondition_Event? Parse(string word, bool isEnd) => word switch
    {
        "移动" => EntityEventDef.EVENT_ENTITY_MOVE,
        "使用技能" => EntityEventDef.EVENT_ENTITY_USESKILL,
        "射击" => EntityEventDef.EVENT_ENTITY_SHOOT,
        "撞墙" => EntityEventDef.EVENT_ENTITY_HITBRICK,
        "占点" => EntityEventDef.EVENT_ENTITY_BEGINHOLD,
        "保持占点" => EntityEventDef.EVENT_ENTITY_KEEP_HOLD_FORTRESS,
        "使用大招" => EntityEventDef.EVENT_ENTITY_USESKILL_BIG,
        "进入战斗状态" => EntityEventDef.EVENT_ENTER_FIGHTING_STATE,
        "脱离战斗状态" => EntityEventDef.EVENT_LEAVE_FIGHTING_STATE,
        "进入持球状态" => EntityEventDef.EVENT_ENTER_HOLDSOCCER_STATE,
        "脱离持球状态" => EntityEventDef.EVENT_LEAVE_HOLDSOCCER_STATE,
        _ => (EntityEventDef?)null,
    } is { } watched ? new BuffCondition_Event(watched, isEnd) : null;

    public override BuffCondition_Base clone() => new BuffCondition_Event(iEvent, m_bDestroy);

    protected override void Watch(Countdowns timers) => On(iEvent, (_, _) => doSpecialEffect(Master.getHandle(), Master.getHandle()));
}

/// <summary>Hits on the carrier do no harm; each costs one layer of a buff.</summary>
internal sealed class BuffCondition_PreDamage(int iRemoveBuffID, bool isEnd) : BuffCondition_Base(isEnd)
{
    public override BuffCondition_Base clone() => new BuffCondition_PreDamage(iRemoveBuffID, m_bDestroy);

    protected override void Watch(Countdowns timers) => On(EntityEventDef.EVENT_ENTITY_PREBEDAMAGE, (_, args) =>
    {
        if (args is EventArgs_BeDamage damage)
        {
            damage.iDamageValue = 0;
            Master.Buffs?.decBuffOverlap(iRemoveBuffID, 1);
        }
    });
}

/// <summary>Some time has passed, once.</summary>
internal sealed class BuffCondition_Time(int iMillionTime, int iAddProp, bool isEnd) : BuffCondition_Base(isEnd)
{
    private Countdown? m_Delay;

    public override BuffCondition_Base clone() => new BuffCondition_Time(iMillionTime, iAddProp, m_bDestroy);

    public override void Dispose()
    {
        base.Dispose();
        m_Delay?.Stop();
    }

    protected override void Watch(Countdowns timers)
    {
        var more = iAddProp > 0 ? Master.getProperty(iAddProp, 0) : 0;
        m_Delay = timers.Start((iMillionTime + more) * 0.001f, () => doSpecialEffect(FastPropset2.Empty));
    }
}

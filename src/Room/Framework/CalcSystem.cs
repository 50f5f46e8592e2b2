using Pimm.Core.Events;

namespace Pimm.Room.Framework;

/// <summary>
/// Keeps the fight values of a tank or NPC: skills, buffs and upgrades change what they are made of, and the value follows
/// within the same call.
/// </summary>
public sealed class CalcSystem : IEntitySubsystem
{
    private IEntity m_entity = null!;

    public override uint getSubsystemID() => ComponentIdDef.IID_ICalcSystem;

    public override HEntity getMasterHandle() => m_entity.getHandle();

    public override bool create(IEntity pEntity, object? ctx)
    {
        m_entity = pEntity;
        return true;
    }

    public override bool createComplete()
    {
        m_entity.SubscribeEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG, onEventFightPropChg);
        calcAllProperty();
        return true;
    }

    public void calcAllProperty()
    {
        foreach (var calc in PropCalc.All)
        {
            calc.Run(m_entity);
        }
    }

    private void onEventFightPropChg(int iEventID, object? args)
    {
        if (args is EventArgs_FightPropChange { iPropID: var changed } && (uint)changed < (uint)PropCalc.ByInput.Length)
        {
            foreach (var calc in PropCalc.ByInput[changed])
            {
                calc.Run(m_entity);
            }
        }
    }
}

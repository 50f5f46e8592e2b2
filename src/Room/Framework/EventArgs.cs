using Pimm.Core.Events;

namespace Pimm.Room.Framework;

/// <summary>What comes with an event of <see cref="EntityEventDef"/>. It is only good while the event is being fired.</summary>
public abstract class EventArgs_Base
{
    /// <summary>Whom the event is about.</summary>
    public HEntity? hEntity;
}

/// <summary>Of <see cref="EntityEventDef.EVENT_ENTITY_PREBEDAMAGE"/>, whose listeners may lower the damage, and EVENT_ENTITY_BEDAMAGE.</summary>
public sealed class EventArgs_BeDamage : EventArgs_Base
{
    public HEntity? hGiver;
    public int iDamageValue;
}

public sealed class EventArgs_BeCure : EventArgs_Base
{
    public HEntity? hGiver;
    public int iAddHpVal;
    public int iNowHpVal;
}

public sealed class EventArgs_BrokeShield : EventArgs_Base
{
    public HEntity? hGiver;
}

public sealed class EventArgs_Death : EventArgs_Base
{
    public HEntity? hKiller;

    /// <summary>0 when a bullet did it.</summary>
    public int iSkillID;
}

/// <summary>Also of EVENT_KEEP_OVERLAPPED. Both entities of a pair get an event of their own.</summary>
public sealed class EventArgs_EnterOverlapped : EventArgs_Base
{
    public HEntity? hEnterOverlapped;
    public int iColMask;
}

public sealed class EventArgs_LeaveOverlapped : EventArgs_Base
{
    public HEntity? hLeaveOverlapped;
    public int iColMask;
}

/// <summary>Of EVENT_ENTITY_FIGHTPROPCHG, and of EVENT_ENTITY_FIGHTPROPCHG_CLIENT, which has the kind of damage in place of the property.</summary>
public sealed class EventArgs_FightPropChange : EventArgs_Base
{
    public int iPropID;

    /// <summary><see cref="PropType.Int"/> or <see cref="PropType.Float"/>; only the values of that type say anything.</summary>
    public PropType iType;

    public int iOldValue;
    public float fOldValue;
    public int iValue;
    public float fValue;
}

public sealed class EventArgs_UseSkill : EventArgs_Base
{
    public int iSkillID;
}

public sealed class EventArgs_LevelUp : EventArgs_Base
{
    public int iOldLv;
    public int iNewLv;
}

public sealed class EventArgs_Move : EventArgs_Base;

public sealed class EventArgs_Shoot : EventArgs_Base;

public sealed class EventArgs_HitBrick : EventArgs_Base;

public sealed class EventArgs_BeginHold : EventArgs_Base;

public sealed class EventArgs_KeepHold : EventArgs_Base;

public sealed class EventArgs_fighting : EventArgs_Base;

/// <summary>Of the ball.</summary>
public sealed class EventArgs_Hold : EventArgs_Base;

public sealed class EventArgs_Release : EventArgs_Base;

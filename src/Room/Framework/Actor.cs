using Pimm.Core.Events;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>A tank, or an NPC or building that fights like one. Tells of every change of its properties.</summary>
public sealed partial class Actor : Entity
{
    public const int D_ANGER_MAX = 100;

    public override bool HasClient => getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank && HasConnection(out _, out _);

    public override void setProperty(int key, int nValue) => setPropertyEx(key, nValue, 0);

    public override void setPropertyEx(int key, int nValue, int nDamageType)
    {
        // What was never written counts as changed.
        var old = getProperty(key, nValue - 1);
        if (key == PROP_ENTITY_HP)
        {
            TurnLostHpIntoAnger(nValue);
        }
        else if (key == PROP_ENTITY_BULLETCOUNT)
        {
            nValue = Math.Max(0, Math.Min(nValue, getProperty(PROP_ENTITY_BULLET_LIMIT, 0)));
        }

        base.setProperty(key, nValue);

        var change = Spare<EventArgs_FightPropChange>.Take();
        (change.iPropID, change.iType, change.iOldValue, change.iValue) = (key, PropType.Int, old, nValue);
        SetEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG, change);
        if (nDamageType > 0)
        {
            change.iPropID = nDamageType;
        }

        SetEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG_CLIENT, change);
        Spare<EventArgs_FightPropChange>.Return(change);
    }

    public override void setProperty(int key, float fValue)
    {
        var old = getProperty(key, 0f);
        if (old == fValue)
        {
            return;
        }

        base.setProperty(key, fValue);
        if (key == PROP_ENTITY_LAST_TIMESTAMP)
        {
            return;
        }

        var change = Spare<EventArgs_FightPropChange>.Take();
        (change.iPropID, change.iType, change.fOldValue, change.fValue) = (key, PropType.Float, old, fValue);
        SetEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG, change);
        SetEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG_CLIENT, change);
        Spare<EventArgs_FightPropChange>.Return(change);
    }

    public override void addRuneProperty(IReadOnlyDictionary<string, float> runes)
    {
        foreach (var (name, value) in runes)
        {
            var id = EntityProperties?.getPropKey(name, -1) ?? -1;
            switch (TypeOf(id))
            {
                case PropType.Int:
                    setProperty(id, (int)(value + getProperty(id, 0)));
                    break;
                case PropType.Float:
                    setProperty(id, value + getProperty(id, 0f));
                    break;
            }
        }
    }

    public override void sendMessage(SCMessage msg)
    {
        if (getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank && HasConnection(out var rs, out var conn))
        {
            Room?.SaveReplayMsg(msg);
            Messages?.sendMessage2Connection(rs, conn, msg);
        }
    }

    public override void sendCustomMessae(byte[] pBuff, int iLen)
    {
        if (HasConnection(out var rs, out var conn))
        {
            Room?.SaveCustomReplayMsg(pBuff, iLen);
            Messages?.sendBuff2Conn(rs, conn, pBuff, iLen);
        }
    }

    /// <summary>Every percent of HP that is lost for the first time gives as much anger. What was healed gives none again.</summary>
    private void TurnLostHpIntoAnger(int hp)
    {
        var max = getProperty(PROP_ENTITY_MAXHP, 0);
        if (max < 1)
        {
            return;
        }

        var lost = (int)((long)(max - hp) * 100 / max);
        var gain = lost - getProperty(PROP_ENTITY_LOSTHP_ANGER, 0);
        if (gain < 1)
        {
            return;
        }

        setProperty(PROP_ENTITY_LOSTHP_ANGER, lost);
        var anger = Math.Min(getProperty(PROP_ENTITY_ANGER, 0) + gain, D_ANGER_MAX);
        setProperty(PROP_ENTITY_ANGER, anger >= D_ANGER_MAX ? anger + Global.Chance.Range(0, 10) : anger);
    }

    private bool HasConnection(out string rs, out long conn)
    {
        (rs, conn) = (getProperty(PROP_ENTITY_RS, ""), getInt64Property(PROP_ENTITY_CONNID));
        return conn != 0 && rs.Length > 0;
    }
}

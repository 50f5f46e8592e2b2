using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <summary>Tells clients of the properties that they show.</summary>
internal sealed class PropertyNotices(IEntity owner, SkillItems items)
{
    private const int EmptyMagazine = 999;

    /// <summary>What a client hears of a value, whether it has just changed or the client has just come.</summary>
    public static SCMessage Notice(IEntity owner, enClientAtt name, int value) =>
        Notice(owner, new AttData { iPropID = name, iType = enClientAttType.enClientAtt_Int, iIntValue = value });

    public void onEventPropChg(int iEventID, object? args)
    {
        if (args is not EventArgs_FightPropChange change)
        {
            return;
        }

        switch (change.iPropID)
        {
            case PROP_ENTITY_SKILL_CD_DEC:
                items.NotifyCDTimes();
                return;

            case PROP_ENTITY_BULLETCOUNT:
                TellBullets();
                return;

            // Damage comes with its kind in place of the property.
            case >= (int)enClientAtt.enClientAtt_HP_Damage_Crit and <= (int)enClientAtt.enClientAtt_HP_Damage_KNOCK and var kind:
                owner.Battle()?.broadcastMsg(Notice((enClientAtt)kind, change));
                return;
        }

        if (owner.getProperty(PROP_ENTITY_ACTOR_CREATEFINISH, 0) != 0 && Shown(change.iPropID) is (not enClientAtt.enClientAtt_Begin and var shown, var toAll))
        {
            if (toAll)
            {
                owner.Battle()?.broadcastMsg(Notice(shown, change));
            }
            else if (owner.HasClient)
            {
                owner.sendMessage(Notice(shown, change));
            }
        }
    }

    /// <summary>What clients call a property, and whether all of them show it or only the owner's.</summary>
    private static (enClientAtt Name, bool ToAll) Shown(int property) => property switch
    {
        PROP_ENTITY_MAXSPEED => (enClientAtt.enClientAtt_Speed, false),
        PROP_ENTITY_BAN_MOVE => (enClientAtt.enClientAtt_BanMove, false),
        PROP_ENTITY_HP => (enClientAtt.enClientAtt_HP, true),
        PROP_ENTITY_ASSISTANTCNT => (enClientAtt.enClientAtt_Assistant, false),
        PROP_ENTITY_INVISIBLE => (enClientAtt.enClientAtt_InVisible, true),
        PROP_ENTITY_MAXHP => (enClientAtt.enClientAtt_MaxHP, true),
        PROP_ENTITY_LEVEL => (enClientAtt.enClientAtt_Level, true),
        PROP_ENTITY_SIDE => (enClientAtt.enClientAtt_Side, true),
        PROP_ENTITY_BULLET_DISLIMIT => (enClientAtt.enClientAtt_BulletMaxDistance, false),
        PROP_ENTITY_BULLET_DAMAGE => (enClientAtt.enClientAtt_BulletDamage, false),
        PROP_ENTITY_CUREXP => (enClientAtt.enClientAtt_CurExp, true),
        PROP_ENTITY_ANGER => (enClientAtt.enClientAtt_CurAnger, true),
        _ => default,
    };

    private SCMessage Notice(enClientAtt name, EventArgs_FightPropChange change) => change.iType == PropType.Int
        ? Notice(owner, name, change.iValue)
        : Notice(owner, new AttData { iPropID = name, iType = enClientAttType.enClientAtt_Float, floatValue = change.fValue });

    private static SCMessage Notice(IEntity owner, AttData change)
    {
        var notice = new CMD_ATT_CHANGE_SC { iHandle = Global.HEntityToInt(owner.getHandle()) };
        notice.szChangeList.Add(change);
        return new SCMessage { iCmd = GAMECMD.CMD_ATT_CHANGE, scAttChange = notice };
    }

    private void TellBullets()
    {
        if (owner.getProperty(PROP_ENTITY_ACTOR_CREATEFINISH, 0) == 0)
        {
            return;
        }

        var count = owner.getProperty(PROP_ENTITY_BULLETCOUNT, 0);
        if (owner.HasClient)
        {
            owner.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_BULLET_CHANGE, scBulletChange = new CMD_BULLET_CHANGE_SC { iBulletCount = count } });
        }

        if (count <= 0)
        {
            owner.AddBuff(EmptyMagazine);
        }
    }
}

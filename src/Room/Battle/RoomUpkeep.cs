using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Refills what tanks need: health, anger and shells.</summary>
internal sealed class RoomUpkeep(TankGame game)
{
    private const int MillisecondsToCalm = 1000;

    /// <summary>Seconds after the last shot or hit from which on a tank is out of the fight.</summary>
    private const int m_iLeaveFightingTime = 3;

    private const int SecondsToHeal = 2;

    private int m_iLastRecoverHpTime;

    /// <summary>Anger and shells.</summary>
    public void resumeBullet()
    {
        if (!game.m_csvGameRule.m_csvbIsAutoBullet)
        {
            return;
        }

        var now = game.getMillonSecond();
        foreach (var handle in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is { } player)
            {
                RefillAnger(player, now);
                Reload(player, now);
            }
        }

        var units = game.Npcs.m_lstCommanderNPC;
        for (var i = units.Count - 1; i >= 0; i--)
        {
            if (Global.getEntityFromHandle(units[i]) is { } unit)
            {
                Reload(unit, now);
            }
            else
            {
                units.RemoveAt(i);
            }
        }
    }

    /// <summary>Ends fights that are over, and heals.</summary>
    public void tickPlayerRecoverHp()
    {
        var now = Global.TimeNowS();
        if (m_iLastRecoverHpTime == 0)
        {
            m_iLastRecoverHpTime = now;
        }

        if (now - m_iLastRecoverHpTime < SecondsToHeal)
        {
            return;
        }

        m_iLastRecoverHpTime = now;
        foreach (var hero in game.Npcs.m_lstCommanderNPC)
        {
            Heal(hero, PROP_ENTITY_RESUME_HP);
        }

        foreach (var handle in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is not { } player)
            {
                continue;
            }

            if (game.m_csvGameRule.m_csvbIsAutoCure && player.getProperty(PROP_ENTITY_ISBOSS, 0) == 0 && player.getProperty(PROP_ENTITY_FIGHTING_STATE, 0) == 1
                && now - player.getProperty(PROP_ENTITY_LAST_FIGHTING_TIME, 0) > m_iLeaveFightingTime)
            {
                game.EnterOrLeaveFightingState(player.getHandle(), false);
            }

            Heal(handle, PROP_ENTITY_HP_RECOVER);
        }
    }

    /// <param name="gain">The property that says how much the tank regains.</param>
    private static void Heal(HEntity hTank, int gain)
    {
        if (Global.getEntityFromHandle(hTank) is { } tank && tank.getProperty(gain, 0) is > 0 and var more
            && tank.getProperty(PROP_ENTITY_HP, 0) is > 0 and var hp && tank.getProperty(PROP_ENTITY_MAXHP, 0) is var max && hp < max)
        {
            tank.setProperty(PROP_ENTITY_HP, Math.Min(hp + more, max));
        }
    }

    /// <summary>In a lesson the player can always use the big skill, and the robot never.</summary>
    private void RefillAnger(IEntity player, long now)
    {
        if (game.m_bGuide)
        {
            player.setProperty(PROP_ENTITY_ANGER, player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 ? 10 : Actor.D_ANGER_MAX);
        }

        if (now - player.getInt64Property(PROP_ENTITY_ANGER_RESUMETIME) < MillisecondsToCalm)
        {
            return;
        }

        var (anger, gain) = (player.getProperty(PROP_ENTITY_ANGER, 0), player.getProperty(PROP_ENTITY_ANGER_RESUME, 0));
        if (anger < Actor.D_ANGER_MAX && anger + gain >= Actor.D_ANGER_MAX)
        {
            game.addAnger(player.getHandle(), gain);
            return;
        }

        if (anger < Actor.D_ANGER_MAX && !game.IsCommander)
        {
            // Clients show how it grows.
            player.setProperty(PROP_ENTITY_ANGER, anger + gain);
        }
        else
        {
            player.getPropertySet().setInt(PROP_ENTITY_ANGER, FightStates.Overflow(Math.Min(anger + gain, Actor.D_ANGER_MAX)));
        }

        player.setInt64Property(PROP_ENTITY_ANGER_RESUMETIME, now);
    }

    /// <summary>All shells at once.</summary>
    private static void Reload(IEntity tank, long now)
    {
        var limit = tank.getProperty(PROP_ENTITY_BULLET_LIMIT, 0);
        if (tank.getProperty(PROP_ENTITY_BULLETCOUNT, 0) < limit
            && now >= tank.getInt64Property(PROP_ENTITY_BULLET_RESUMETIME) + tank.getProperty(PROP_ENTITY_BULLET_RESUMESPEED, 0))
        {
            tank.setProperty(PROP_ENTITY_BULLETCOUNT, limit);
            tank.setInt64Property(PROP_ENTITY_BULLET_RESUMETIME, now);
        }
    }
}

using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Refills what tanks need: health, anger, shells and energy.</summary>
internal sealed class RoomUpkeep(TankGame game)
{
    private float m_lLastTickEnergy;

    /// <summary>Anger and shells.</summary>
    public void resumeBullet()
    {
        if (!game.m_csvGameRule.m_csvbIsAutoBullet)
        {
            return;
        }

        var now = game.getMillonSecond();
        foreach (var player in game.m_playerList.Values)
        {
            Reload(player, now);
        }

        game.m_lstCommanderNPC.RemoveAll(unit => !Global.getEntityFromHandle(unit).Exists());
        foreach (var unit in game.m_lstCommanderNPC)
        {
            Reload(unit, now);
        }
    }

    public void tickLiveState()
    {
    }

    public void tickPlayerRecoverHp()
    {
    }

    /// <summary>Commanders gain a point of energy now and then.</summary>
    public void tickEnergy()
    {
        m_lLastTickEnergy += Clock.FrameTime * 1000;
        if (m_lLastTickEnergy < game.m_iTickMillisecondEnergy)
        {
            return;
        }

        m_lLastTickEnergy -= game.m_iTickMillisecondEnergy;
        if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Commander)
        {
            return;
        }

        foreach (var handle in game.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is { } player)
            {
                player.setProperty(PROP_ENTITY_ENERGY, Math.Min(player.getProperty(PROP_ENTITY_ENERGY, 0) + 1, game.m_iMaxEnergy));
            }
        }
    }

    private static void Reload(HEntity handle, long now)
    {
        if (Global.getEntityFromHandle(handle) is not { } tank)
        {
            return;
        }

        var limit = tank.getProperty(PROP_ENTITY_BULLET_LIMIT, 0);
        if (tank.getProperty(PROP_ENTITY_BULLETCOUNT, 0) < limit
            && now >= tank.getInt64Property(PROP_ENTITY_BULLET_RESUMETIME) + tank.getProperty(PROP_ENTITY_BULLET_RESUMESPEED, 0))
        {
            tank.setProperty(PROP_ENTITY_BULLETCOUNT, limit);
            tank.setInt64Property(PROP_ENTITY_BULLET_RESUMETIME, now);
        }
    }
}

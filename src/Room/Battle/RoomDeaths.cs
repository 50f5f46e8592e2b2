using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Tells of wounds, cures and deaths, and counts who has done what.</summary>
internal sealed class RoomDeaths(TankGame game)
{
    public void onEventBeDamage(int iEventID, object? args)
    {
    }

    public void onEventBeCure(int iEventID, object? args)
    {
        if (args is EventArgs_BeCure cure && Global.getEntityFromHandle(cure.hEntity).Exists())
        {
            game.broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_BECURE,
                scBeCure = new CMD_BECURE_SC
                {
                    hBeCureEntity = Global.HEntityToInt(cure.hEntity), iBeCureHpVal = cure.iAddHpVal, iCurHp = cure.iNowHpVal,
                },
            });
        }
    }

    public void onEventDeath(int iEventID, object? args)
    {
        if (args is not EventArgs_Death death || Global.getEntityFromHandle(death.hEntity) is not { } victim)
        {
            return;
        }

        victim.setProperty(PROP_ENTITY_DEATHTIME, Global.TimeNowS());
        victim.changeProperty(PROP_ENTITY_DEATHCOUNT, 1);
        var killer = Global.getTopMasterIEntity(death.hKiller);
        if (killer is not null && killer != victim && IsPlayer(killer) && IsPlayer(victim))
        {
            killer.changeProperty(PROP_ENTITY_KILLCOUNT, 1);
            killer.setInt64Property(PROP_ENTITY_LAST_KILLTIME, game.getMillonSecond());
        }

        game.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_DEATH,
            scDeath = new CMD_DEATH_SC
            {
                entityHandle = Global.HEntityToInt(death.hEntity),
                killerHandle = Global.HEntityToInt(killer?.getHandle()),
                iReliveTime = game.getReliveLeftSecond(death.hEntity!),
            },
        });
        if (killer is not null && game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_WarOfDeath)
        {
            killer.AddBuff(TankGame.D_BUFF_DEATH);
            game.updateTeamScore(killer.getProperty(PROP_ENTITY_SIDE, -1), game.m_iScoreWarOfDeath);
        }
    }

    /// <summary>Brings beaten players back when their time has come, then broken tiles.</summary>
    public void checkRelive()
    {
        if (game.m_csvGameRule.m_csvbIsDieOut || game.m_bGuide)
        {
            return;
        }

        foreach (var player in game.m_playerList.Values.ToArray())
        {
            if (Global.getEntityFromHandle(player)?.getProperty(PROP_ENTITY_HP, 0) < 1 && game.getReliveLeftSecond(player) < 1)
            {
                game.doReliveImp(player);
            }
        }

        game.Tiles.RestoreTiles();
    }

    private static bool IsPlayer(IEntity entity) => entity.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank;
}

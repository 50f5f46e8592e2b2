using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>What a death means: some have several lives, and commanders can lose or win with one.</summary>
internal sealed class NpcDeaths(TankGame game)
{
    /// <summary>Takes one of the lives that an entity has left.</summary>
    /// <returns>False when it has none: it is dead.</returns>
    public static bool LivesOn(IEntity dead)
    {
        if (dead.getProperty(PROP_ENTITY_RELIVE_COUNT, 0) is not (> 0 and var lives))
        {
            return false;
        }

        dead.setProperty(PROP_ENTITY_RELIVE_COUNT, lives - 1);
        dead.setProperty(PROP_ENTITY_HP, 1);
        dead.Buffs?.remove();
        return true;
    }

    public void OnDeath(IEntity dead, HEntity? hKiller)
    {
        if (game.IsCommander && Global.getTopMasterIEntity(hKiller) is { } killer)
        {
            Count((enNPCType)dead.getProperty(PROP_ENTITY_NPC_TYPE, 0), dead.getProperty(PROP_ENTITY_SIDE, -1), killer.getProperty(PROP_ENTITY_SIDE, -1));
        }
    }

    private void Count(enNPCType type, int deadSide, int killerSide)
    {
        var player = game.getPlayerEntityBySide(killerSide);
        switch (type)
        {
            case enNPCType.emNPCTypeBoss:
                game.updateTeamScore(killerSide, game.Score.m_iWinScoreValue);
                game.m_bGameFinish = true;
                break;

            case enNPCType.emNPCTypeTurret when player is not null && !game.m_bGuideBattle:
                TankGame.Messages?.playerDayTaskAdd(player.getProperty(PROP_ENTITY_USERUUID, ""), DayTaskType.en_DayTaskType_JoinDestroyTurret, 1);
                if (deadSide == 0 && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 && game.Random(0, 5) == 0)
                {
                    game.ShowEmotion(player, game.Random(0, 6) + 1);
                }

                break;

            case not enNPCType.emNPCTypeTurret:
                player?.AddBuff(RoomBuffs.D_BUFF_DEATH);
                break;
        }
    }
}

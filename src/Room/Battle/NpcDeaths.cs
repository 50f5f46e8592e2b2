using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>What the death of an NPC means. Some live on for a while, and commanders can lose or win with it.</summary>
internal sealed class NpcDeaths(TankGame game)
{
    /// <returns>False when the entity lives on.</returns>
    public bool OnDeath(IEntity dead, HEntity? hKiller)
    {
        if (dead.getProperty(PROP_ENTITY_RELIVE_COUNT, 0) is > 0 and var lives)
        {
            dead.setProperty(PROP_ENTITY_RELIVE_COUNT, lives - 1);
            dead.setProperty(PROP_ENTITY_HP, 1);
            dead.Buffs?.remove();
            return false;
        }

        if (game.IsCommander && Global.getTopMasterIEntity(hKiller) is { } killer)
        {
            Count((enNPCType)dead.getProperty(PROP_ENTITY_NPC_TYPE, 0), dead.getProperty(PROP_ENTITY_SIDE, -1), killer.getProperty(PROP_ENTITY_SIDE, -1));
        }

        return true;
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

using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Gives minds to whoever isn't driven by a player, and lets them think once a tick.</summary>
internal sealed class RoomMinds(TankGame game)
{
    /// <summary>Seconds from the beginning of the game to the first thought.</summary>
    private const int Delay = 3;

    /// <summary>Seconds without a sign of a connected player until a mind may take over.</summary>
    private const int m_iAIWaitTime = 1;

    public void tickAI()
    {
        if (Global.TimeNowS() - game.m_gameBeginTime < Delay)
        {
            return;
        }

        foreach (var player in game.m_playerList.Values.ToArray())
        {
            checkEnableAI(player);
        }

        // A thought can end others.
        foreach (var (handle, mind) in game.m_tankAIMap.ToArray())
        {
            if (game.m_tankAIMap.GetValueOrDefault(handle) == mind && mind.Exists())
            {
                mind.BackupPosition();
                mind.Tick();
            }
        }

        foreach (var mind in game.m_tankAIMap.Values)
        {
            mind.CheckPositionChanged();
        }
    }

    public void doUseAI(HEntity? hEntity, string strAI)
    {
        if (strAI.Length == 0 || Global.getEntityFromHandle(hEntity) is not { } entity || game.m_tankAIMap.ContainsKey(hEntity!) || IsDriven(entity))
        {
            return;
        }

        game.m_bReduceAIDamage |= game.m_iGameSecondType is (int)GameSecondType.GameSecondType_Training or (int)GameSecondType.GameSecondType_TeamTraining
            || (!IsCommander && game.m_iPlayerLevelMin <= 5);
        Attach(entity, strAI, game.m_bReduceAIDamage ? 1 : LevelOf(entity.getProperty(PROP_ENTITY_BASEID, 0)));
    }

    /// <summary>For a robot, whose level is known.</summary>
    public void doUseAIByCreate(HEntity? hEntity, int iRobotLevel, string strAI)
    {
        if (Global.getEntityFromHandle(hEntity) is { } entity && (IsCommander || !IsDriven(entity)))
        {
            Attach(entity, strAI, iRobotLevel);
        }
    }

    public void doRemoveAI(HEntity hEntity)
    {
        if (game.m_tankAIMap.Remove(hEntity, out var mind))
        {
            mind.DestroyNow();
        }
    }

    private bool IsCommander => game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander;

    private static int LevelOf(int tank) => TableRow.All("MiscAILevel")
        .FirstOrDefault(row => Cells.Ints(row.Text("坦克ID")).Contains(tank))?.Int("AI等级") ?? 1;

    private static bool IsDriven(IEntity entity) =>
        entity.getProperty(PROP_ENTITY_RS, "").Length > 0 && entity.getProperty(PROP_EMNTITY_LASTACTIVE_TIME, 0) + m_iAIWaitTime > Global.TimeNowS();

    /// <summary>A player who does nothing is driven until he does.</summary>
    private void checkEnableAI(HEntity player)
    {
        if (!IsCommander && game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Championship && !game.m_bGuideBattle && !game.isGuideGame()
            && !game.m_tankAIMap.ContainsKey(player))
        {
            game.doUseAI(player, "MiscPlay");
        }
    }

    private void Attach(IEntity entity, string tree, int level)
    {
        var mind = entity.Object.Ensure<TankAI>();
        mind.BindEntity(entity.getHandle(), game);
        mind.setRobotAILevel(level);
        mind.setBornTime();
        mind.UseTree(tree);
        game.m_tankAIMap[entity.getHandle()] = mind;
        entity.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_NOTIFY_AICONTROL });
    }
}

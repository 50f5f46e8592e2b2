using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Ends the game, for one player or for all.</summary>
internal sealed class RoomResults(TankGame game)
{
    public void finishGame()
    {
        if (game.m_bFinish)
        {
            return;
        }

        game.m_bFinish = true;
        if (!game.isGuideGame())
        {
            game.notifyGameResult(null);
        }

        TankGame.Ways.destroyNavResource(game.m_strGameUUID);
        game.Timers.Clear();
        TankGame.Messages?.unRegisterGame(game.m_strGameUUID);
        game.Players.m_playerList.Clear();
        game.Bullets.m_bulletEntityList.Clear();
        game.Minds.m_tankAIMap.Clear();
        game.StopSkillPause();
        game.SetGameSpeed(1);
    }

    public void finishGameForPlayer(HEntity? hEntityPlayer)
    {
        if (Global.getEntityFromHandle(hEntityPlayer) is not { } player)
        {
            return;
        }

        player.setProperty(PROP_ENTITY_HP, 0);
        if (!game.isGuideGame() && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0)
        {
            game.notifyGameResult(hEntityPlayer);
        }
    }
}

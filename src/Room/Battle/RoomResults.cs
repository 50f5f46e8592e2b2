using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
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

        if (game.Players.m_playerList.Count > 1)
        {
            // The last one who stands has won, and goes on standing.
            player.setProperty(PROP_ENTITY_HP, 0);
        }

        if (!game.isGuideGame() && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0)
        {
            game.notifyGameResult(hEntityPlayer);
        }
    }

    /// <summary>Friends who fight each for himself hear how good they were. All other plain games end without a word.</summary>
    /// <param name="hEntityPlayer">Who is out while others fight on; null when the game is over for all.</param>
    public void notifyGameResult(HEntity? hEntityPlayer)
    {
        if (!game.m_bCustomRoom)
        {
            return;
        }

        if (hEntityPlayer is not null)
        {
            // He may go before the others are done.
            var player = Global.getEntityFromHandle(hEntityPlayer);
            TellPlace(player, game.Players.m_playerList.Count);
            game.Notices.TellBattle(player is null ? [] : [player]);
            return;
        }

        var ranked = game.Standings.Ranked();
        foreach (var (place, player) in ranked.Index())
        {
            Tell(player, new CMD_FINISH_GAME_SC { iRank = place + 1 });
        }

        game.Notices.TellBattle(game.LivingPlayers);
        game.Notices.TellWinners(ranked.Take(1));
        Report(isGivenUp: false);
    }

    /// <summary>A player gives up, or has seen enough after he was beaten.</summary>
    public void processCsFinishGame(string strUserUUID)
    {
        if (!game.m_bCustomRoom)
        {
            return;
        }

        if (game.Players.getPlayerEntityByUUID(strUserUUID) is { } quitter)
        {
            game.Standings.GiveUp(quitter.getHandle());
        }

        Report(isGivenUp: true);
    }

    /// <summary>Somebody is out, and others fight on. His place is final, however he leaves.</summary>
    public void TellStanding()
    {
        if (game.m_bCustomRoom)
        {
            Report(isGivenUp: true);
        }
    }

    /// <summary>Tells somebody who watches in which place he has come in.</summary>
    public void TellPlace(IEntity? onlooker, int place)
    {
        // The winner hears it with the end.
        if (onlooker is not null && place > 1)
        {
            Tell(onlooker, new CMD_FINISH_GAME_SC { iRank = place, bOthersFightOn = true });
        }
    }

    /// <summary>The server ends a game in which somebody has given up.</summary>
    public void OnRecvSeverMsg(SCMessage msg)
    {
        if (msg.iCmd == GAMECMD.CMD_GAME_FINISH && (game.IsTeamRule || game.m_bCustomRoom))
        {
            game.finishGame();
        }
    }

    private static void Tell(IEntity player, CMD_FINISH_GAME_SC result) =>
        player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_FINISH_GAME, scFinishGame = result });

    private void Report(bool isGivenUp)
    {
        var report = new CMD_FINISH_GAME_CS { bForcedefeat = isGivenUp };
        report.memberList.AddRange(game.Standings.Members());
        Global.Outlet.TellResult(report);
    }
}

using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Tells the players and the server how the game has ended.</summary>
internal sealed class TeamResults(TeamTankGame game)
{
    public void notifyGameResult()
    {
        var request = new CMD_FINISH_GAME_CS { iGuideStep = Global.Outlet.GuideStep };
        var reply = new CMD_FINISH_GAME_SC();
        request.gameResult.AddRange(Scores());
        reply.gameResult.AddRange(Scores());
        if (DamageOfBoss is { } damage)
        {
            request.lstPlayerProperty.Add(damage);
            reply.lstPlayerProperty.Add(damage);
        }

        AddMembers(request);
        if (game.m_bCustomRoom)
        {
            game.Notices.TellBattle(game.LivingPlayers);
            game.Notices.TellWinners(Winners);
        }

        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_FINISH_GAME, scFinishGame = reply });
        Global.Outlet.TellResult(request);
        game.StopSkillPause();
        game.Enabled = false;
    }

    /// <summary>A player gives up. The server answers with the end of the game.</summary>
    public void processCsFinishGame(string strUserUUID)
    {
        if (game.Players.m_playerList.ContainsKey(strUserUUID))
        {
            var request = new CMD_FINISH_GAME_CS { bForcedefeat = true };
            request.gameResult.AddRange(Scores());
            AddMembers(request);
            Global.Outlet.TellResult(request);
        }
    }

    /// <summary>What the boss of a team's level has lost.</summary>
    private stPlayerProperty? DamageOfBoss =>
        game.m_iPVEType == (int)enPVEType.emPVETeamBoss && Global.getEntityFromHandle(game.LineUps.m_hBoss) is { } boss
            ? new stPlayerProperty
            {
                key = (int)enPlayerProperty.enPlayerProperty_BossDamageHP,
                value = boss.getProperty(PROP_ENTITY_MAXHP, 0) - Math.Max(boss.getProperty(PROP_ENTITY_HP, 0), 0),
            }
            : null;

    /// <summary>The side that is ahead, or nobody.</summary>
    private IEnumerable<IEntity> Winners => game.m_teamScoreMap.Values.Distinct().Count() > 1
        ? game.LivingPlayers.Where(player => player.getProperty(PROP_ENTITY_SIDE, -1) == game.m_teamScoreMap.MaxBy(score => score.Value).Key)
        : [];

    /// <summary>Only who fights with friends sees them. What they win can hang on the time that it took.</summary>
    private void AddMembers(CMD_FINISH_GAME_CS request)
    {
        if (game.m_bCustomRoom)
        {
            request.iGameSeconds = Global.TimeNowS() - game.m_gameBeginTime;
            request.memberList.AddRange(Members());
        }
    }

    /// <summary>Everybody's kills and deaths, who was best on each side, and the flags that the winners have earned.</summary>
    private List<GameMemberList> Members()
    {
        var (awards, finish) = (new TeamAwards(game), new CMD_GAME_FINISH_SC());
        var winners = Winners.Select(static player => player.getHandle()).ToList();
        var flags = RoomStandings.FlagsOf(game.LivingPlayers.Where(player => !winners.Contains(player.getHandle()))).ToList();
        awards.fillRedBlueMemberMsg(finish, "", "", winners, flags);
        foreach (var side in game.m_teamScoreMap.Keys)
        {
            var (team, player) = (new List<HEntity>(), "");
            awards.getTeamMemberHEntity(team, side);
            awards.getMvpUUID(WithMostGoals(team), ref player, side);
            finish.memberList.Find(member => member.strUUID == player)?.bMVP = true;
        }

        var king = "";
        awards.getHoldKingUUID([.. game.LivingPlayers.Select(static player => player.getHandle())], ref king, 0);
        finish.memberList.Find(member => member.strUUID == king)?.bHoldKing = true;

        return finish.memberList;
    }

    /// <summary>In football nobody is better than who has scored most. Elsewhere that is everybody.</summary>
    private static List<HEntity> WithMostGoals(List<HEntity> team)
    {
        return [.. team.GroupBy(Goals).MaxBy(group => group.Key) ?? Enumerable.Empty<HEntity>()];

        static int Goals(HEntity player) => Global.getEntityFromHandle(player)?.getProperty(PROP_ENTITY_NUMBERICALRANK_ENGOALCOUNT, 0) ?? 0;
    }

    private IEnumerable<stGameResult> Scores() =>
        game.m_teamScoreMap.Select(score => new stGameResult { iSide = (RoomSide)score.Key, iScore = score.Value });
}

using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Features;

/// <summary>
/// What players do in the battles that the server has played, and how they look back on them. <see cref="Battles"/> begins and ends them.
/// </summary>
internal sealed class Attacks(Services services)
{
    /// <summary>What the rest of a message needs beside its piece of a recording.</summary>
    private const int Wrapping = 200;

    /// <summary>Whom the player could attack.</summary>
    [Answers(GAMECMD.CMD_QUERY_ARENA_LIST)]
    public SCMessage? Propose(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_ARENA_LIST_SC();
        var followed = services.Follows.FollowedBy(connection.AccountId);
        foreach (var opponent in Opponents.For(services, services.AccountOf(connection)))
        {
            var shown = new stArenaPlayerInfo
            {
                strActorUUID = opponent.Id,
                strActorName = opponent.Name,
                iHeadId = opponent.Head,
                iSex = opponent.Sex,
                iValiantPoint = opponent.Segment.iValiantPoint,
                iPlayerLevel = opponent.Segment.iPlayerLevel,
                bIsFollow = followed.Contains(opponent.Id),
            };
            var team = ShownTeam.Of(services.Tables, opponent);
            shown.szTankList.AddRange(team.Heroes);
            shown.lstDefenseTankListCommander.AddRange(team.LineUp);
            reply.lstArenaPlayer.Add(shown);
        }

        return new() { scQueryArenaList = reply };
    }

    /// <summary>Matters of the battle alone.</summary>
    [Answers(GAMECMD.CMD_SCENE_LOADFINISH)]
    [Answers(GAMECMD.CMD_EMOTION)]
    [Answers(GAMECMD.CMD_USE_SKILL)]
    [Answers(GAMECMD.CMD_USE_COMMANDER_TANK)]
    [Answers(GAMECMD.CMD_USE_TMPSKILL)]
    [Answers(GAMECMD.CMD_CHANGE_TANK_IN_BATTLE)]
    [Answers(GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE)]
    [Answers(GAMECMD.CMD_PROP_UPGRADE_CHOOSE)]
    [Answers(GAMECMD.CMD_FIGHT_COMMAND)]
    public SCMessage? Pass(Connection connection, CSMessage request)
    {
        services.Hosts.Pass(connection, request);
        return null;
    }

    /// <summary>
    /// An attack can be skipped, and speed and automatic skills are no choice there. Among friends nobody decides about the time of others,
    /// but everybody about his own heroes.
    /// </summary>
    [Answers(GAMECMD.CMD_TANK_GAMECTRL)]
    public SCMessage? Control(Connection connection, CSMessage request)
    {
        var wishes = request.csTankGamectrl ?? new();
        if (wishes.bSkipBattle)
        {
            services.Hosts.Skip(connection);
        }
        else if (services.Hosts.Of(connection.AccountId) is RoomBattle)
        {
            Pass(connection, new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bAutoUseBigSkill = wishes.bAutoUseBigSkill } });
        }

        return null;
    }

    [Answers(GAMECMD.CMD_QUERY_BATTLE_HISTORY)]
    public SCMessage? Look(Connection connection, CSMessage request)
    {
        // Who only asks for the red dot gets the list, too: an open one would be emptied otherwise.
        if (request.csQueryBattleHistory is { iQueryRedState: 1 })
        {
            // That is the hall, which stands now. Before it, nobody listens.
            services.Arena.Raid(connection);
            TellOfSeason(connection);
        }
        else
        {
            services.History.ForgetNews(connection.AccountId);
        }

        return new() { scQueryBattleHistory = services.History.Describe(connection.AccountId, services.Now) };
    }

    /// <summary>A recording may be too long for one message. Then it comes in several, and all but the last say that more follows.</summary>
    [Answers(GAMECMD.CMD_GET_PLAYBACK)]
    public SCMessage? Replay(Connection connection, CSMessage request)
    {
        var game = request.csGetPlayback?.strGameUUID ?? "";
        if (services.History.Of(connection.AccountId).Find(battle => battle.strGameUUID == game) is not { } battle
            || services.History.Recording(game) is not { } recording)
        {
            return new() { scGetPlayback = new() { strGameUUID = game } };
        }

        var pieces = recording.Chunk(Frame.MaxBodySize - Wrapping).ToList();
        foreach (var (i, piece) in pieces.Index())
        {
            connection.Send(new()
            {
                iCmd = GAMECMD.CMD_GET_PLAYBACK,
                scGetPlayback = new() { strGameUUID = game, gameMessage = piece, iBattleType = battle.iBattleType, bMore = i < pieces.Count - 1 },
            });
        }

        return null;
    }

    private void TellOfSeason(Connection connection)
    {
        if (services.AccountOf(connection).SeasonEnd is { } end)
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_SEASON_FINISH, scSeasonFinish = end });
            services.Accounts.Change(connection.AccountId, account => account.SeasonEnd = null);
        }
    }
}

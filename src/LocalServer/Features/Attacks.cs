using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Features;

/// <summary>
/// What players do in the battles that the server has played, and how they look back on them. <see cref="Battles"/> begins and ends them.
/// </summary>
internal sealed class Attacks(Services services)
{
    /// <summary>What the rest of a message needs beside its list or its piece of a recording.</summary>
    private const int Wrapping = 200;

    [Answers(GAMECMD.CMD_SCENE_LOADFINISH)]
    public SCMessage? Load(Connection connection, CSMessage request) => Pass(connection, request);

    [Answers(GAMECMD.CMD_EMOTION)]
    public SCMessage? ShowEmotion(Connection connection, CSMessage request) => Pass(connection, request);

    [Answers(GAMECMD.CMD_USE_SKILL)]
    public SCMessage? UseSkill(Connection connection, CSMessage request) => Pass(connection, request);

    [Answers(GAMECMD.CMD_FIGHT_COMMAND)]
    public SCMessage? Command(Connection connection, CSMessage request) => Pass(connection, request);

    /// <summary>Speed and automatic skills are no choice here, but a battle can be skipped.</summary>
    [Answers(GAMECMD.CMD_TANK_GAMECTRL)]
    public SCMessage? Control(Connection connection, CSMessage request)
    {
        if (request.csTankGamectrl is { bSkipBattle: true })
        {
            services.Hosts.Skip(connection);
        }
        return null;
    }

    [Answers(GAMECMD.CMD_QUERY_BATTLE_HISTORY)]
    public SCMessage? Look(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_BATTLE_HISTORY_SC();
        if (request.csQueryBattleHistory is { iQueryRedState: 1 })
        {
            // The list comes along: an open one would be emptied otherwise.
            reply.iQueryRedState = services.History.HasNews(connection.AccountId) ? 1 : 0;
        }
        else
        {
            services.History.ForgetNews(connection.AccountId);
        }
        var left = Frame.MaxBodySize - Wrapping;
        foreach (var battle in services.History.Of(connection.AccountId))
        {
            battle.iBattleLastTime = (uint)Math.Max(services.Now - battle.iBattleBeginTime, 0);
            using var bytes = new MemoryStream();
            MessageCodec.Write(bytes, battle);
            left -= (int)bytes.Length + 4;
            if (left < 0)
            {
                break;
            }
            reply.lstHistory.Add(battle);
        }
        return new() { scQueryBattleHistory = reply };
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

    private SCMessage? Pass(Connection connection, CSMessage request)
    {
        services.Hosts.Pass(connection, request);
        return null;
    }
}

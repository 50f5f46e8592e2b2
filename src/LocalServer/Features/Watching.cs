using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Players look on while others fight.</summary>
internal sealed class Watching(Services services)
{
    private const int LongestLine = 100, MostSuggested = 3;

    /// <summary>As in rooms: one line a second, and some together.</summary>
    private readonly Pace _lines = new(services.Time, 3, TimeSpan.FromSeconds(1));

    /// <summary>All who fight hear of each one who comes.</summary>
    private readonly Pace _looks = new(services.Time, 3, TimeSpan.FromSeconds(3));

    [Answers(GAMECMD.CMD_WATCH_PLAYER)]
    public SCMessage? Watch(Connection connection, CSMessage request)
    {
        var refusal = _looks.Take(connection.AccountId)
            ? services.Hosts.Watch(connection, request.csWatchPlayer?.strTargetUUID ?? "")
            : ErrorCode.en_ErrorCode_SpectatorLimit;
        if (refusal != 0)
        {
            connection.Refuse(refusal);
        }

        return new() { scWatchPlayer = new() { iResult = (int)refusal } };
    }

    /// <summary>Whom the player could see fight right now, first those on whom most others look.</summary>
    [Answers(GAMECMD.CMD_SUGGEST_PLAYER)]
    public SCMessage? Suggest(Connection connection, CSMessage request)
    {
        var player = connection.AccountId;
        var reply = new CMD_SUGGEST_PLAYER_SC();
        reply.szPlayerList.AddRange((
            from id in services.Follows.FollowedBy(player)
                .Union(services.Clans.Of(player)?.Members.Select(static mate => mate.strUUID) ?? []).Union(services.Hosts.Live)
            where id != player && services.Hosts.CanWatch(player, id)
            let fighter = services.Find(id)?.Profile
            where fighter is not null
            let room = (services.Hosts.Of(id) as RoomBattle)?.Room
            select new WatchSuggestPlayer
            {
                strUUID = id, strNickName = fighter.strName, iSex = (enSex)fighter.iSex, iHeadICon = fighter.iHeadId,
                iGameRule = room?.Rule ?? RoomGameRule.enRoomGameRule_None, iMapID = room?.Map ?? 0,
                iSpectatorCount = services.Hosts.WatchersOf(id),
            }).OrderByDescending(static fighter => fighter.iSpectatorCount).Take(MostSuggested));
        return new() { scSuggestPlayer = reply };
    }

    /// <summary>A player lets everybody see how he fights.</summary>
    [Answers(GAMECMD.CMD_ENABLE_LIVE)]
    public SCMessage? GoLive(Connection connection, CSMessage request) => new() { scEnableLive = new() { iResult = (int)services.Hosts.GoLive(connection) } };

    /// <summary>What those who watch a battle say to each other. Nobody who fights in it hears them.</summary>
    [Answers(GAMECMD.CMD_SEND_DANMU)]
    public SCMessage? Say(Connection connection, CSMessage request)
    {
        var text = GameMark.TakeOut(request.csSendDanmu?.strMsg ?? "").Trim();
        if (text.Length is 0 or > LongestLine || !TypedText.IsVisible(text))
        {
            return new() { scSendDanmu = new() { iResult = 1 } };
        }

        if (!_lines.Take(connection.AccountId))
        {
            return new() { scSendDanmu = new() { iResult = 1, strMsg = text } };
        }

        var writer = services.AccountOf(connection);
        var update = new CMD_DANMU_UPDATE_SC();
        update.szMsgList.Add(
            new() { strUUID = writer.Id, strNickName = writer.Name, strMessage = text, iSex = writer.Sex });
        foreach (var other in services.Hosts.WatchersBeside(connection))
        {
            other.Send(new() { iCmd = GAMECMD.CMD_DANMU_UPDATE, scDanmuUpdate = update });
        }

        return new() { scSendDanmu = new() };
    }

    [Answers(GAMECMD.CMD_QUIT_WATCH)]
    public SCMessage? Stop(Connection connection, CSMessage request)
    {
        services.Hosts.StopWatching(connection);
        return new() { scQuitWatch = new() };
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What members of a clan say to each other.</summary>
internal sealed class TeamChat(Services services)
{
    /// <summary>All lines that are kept go into one frame.</summary>
    private const int LongestLine = 100;

    /// <summary>One line a second; a slow network may bring some together.</summary>
    private const int MostTogether = 3;

    private readonly Pace _pace = new(services.Time, MostTogether, TimeSpan.FromSeconds(KnownNumbers.SecondsForLine));

    /// <summary>Who says nothing, too much or too often isn't heard.</summary>
    [Answers(GAMECMD.CMD_TEAM_CHAT_SEND)]
    public SCMessage? Say(Connection connection, CSMessage request)
    {
        var text = GameMark.TakeOut(request.csTeamChatSend?.strChatSend ?? "").Trim();
        if (services.Clans.Of(connection.AccountId) is { } clan && text.Length is > 0 and <= LongestLine && TypedText.IsVisible(text)
            && _pace.Take(connection.AccountId))
        {
            var line = clan.Say(connection.AccountId, text, services.Now);
            services.Clans.Save(clan);
            services.Clans.Tell(clan, services.Clans.Cards.Line(line));
        }

        return null;
    }

    [Answers(GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE)]
    public SCMessage? History(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_CHATHISTORY_QUEUE_SC();
        foreach (var line in services.Clans.Of(connection.AccountId)?.Stored.stTeamChatMessageList ?? [])
        {
            line.iSendName = services.NameOf(line.strSendUserUUID);
            reply.szChatHistoryList.Add(line);
        }

        return new() { scTeamChatHistoryQueue = reply };
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// What two players write to each other. Lines to somebody who is away are kept until he has heard them, and so are the answers of
/// neighbours, who take their time.
/// </summary>
internal sealed class Chat(Services services)
{
    private const int LongestLine = 200;

    /// <summary>So many of the lines that wait for a player may be of one other.</summary>
    private const int MostOfOne = 10;

    /// <summary>One line a second; a slow network may bring some together.</summary>
    private const int MostTogether = 3;

    private const int QuickestAnswer = 3, SlowestAnswer = 20;

    private readonly Pace _pace = new(services.Time, MostTogether, TimeSpan.FromSeconds(1));

    [Answers(GAMECMD.CMD_CHAT)]
    public SCMessage? Say(Connection connection, CSMessage request)
    {
        var asked = request.csChat ?? new();
        var text = TypedText.WithoutMark(asked.strContent).Trim();
        if (text.Length is 0 or > LongestLine || !TypedText.IsVisible(text) || asked.strRecvUUID == connection.AccountId
            || services.Find(asked.strRecvUUID)?.Profile is null || !_pace.Take(connection.AccountId))
        {
            return new() { scChat = new() { iResult = 1, strSendUserUUID = connection.AccountId, strRecvUUID = asked.strRecvUUID, strContent = asked.strContent } };
        }
        if (services.Neighbours.NumberOf(asked.strRecvUUID) > 0)
        {
            var answer = LineOf(asked.strRecvUUID, Smiles(), services.Now + Random.Shared.Next(QuickestAnswer, SlowestAnswer + 1));
            Keep(connection.AccountId, answer);
            services.Follows.NoteWriter(connection.AccountId, asked.strRecvUUID);
        }
        else
        {
            var line = LineOf(connection.AccountId, text, services.Now);
            services.Follows.NoteWriter(asked.strRecvUUID, connection.AccountId);
            if (services.Players.Find(asked.strRecvUUID) is { IsListening: true } other)
            {
                other.Send(new() { iCmd = GAMECMD.CMD_CHAT, scChat = line });
            }
            else
            {
                Keep(asked.strRecvUUID, line);
            }
        }
        // The client takes it for a line of somebody else unless it is told who wrote it.
        return new() { scChat = new() { strSendUserUUID = connection.AccountId } };
    }

    /// <summary>
    /// Sends the kept lines whose time has come. They are forgotten with the request after that: the client has asked for more, so
    /// it has heard them.
    /// </summary>
    public static void Deliver(Services services, Connection connection)
    {
        if (!connection.IsListening || services.AccountOf(connection).KeptLines.Count == 0)
        {
            return;
        }
        if (connection.HeardUntil > services.Now)
        {
            // The clock was put back, and some may have come since. Rather twice than never.
            connection.HeardUntil = 0;
        }
        if (connection.HeardUntil > 0)
        {
            var heard = connection.HeardUntil;
            connection.HeardUntil = 0;
            services.Accounts.Change(connection.AccountId, account => account.KeptLines.RemoveAll(line => line.iSendTimestamp <= heard));
        }
        foreach (var line in services.AccountOf(connection).KeptLines.Where(line => line.iSendTimestamp <= services.Now))
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_CHAT, scChat = line });
            connection.HeardUntil = services.Now;
        }
    }

    /// <summary>Where there are too many lines, the oldest of whoever has written most goes first: nobody deletes what others have written.</summary>
    private void Keep(string player, CMD_CHAT_SC line) => services.Accounts.Change(player, account =>
    {
        var lines = account.KeptLines;
        lines.Insert(lines.FindLastIndex(kept => kept.iSendTimestamp <= line.iSendTimestamp) + 1, line);
        var busiest = lines.GroupBy(kept => kept.strSendUserUUID).MaxBy(own => own.Count())!;
        if (lines.Count > KnownNumbers.ChatLines || busiest.Count() > MostOfOne)
        {
            lines.Remove(busiest.First());
        }
    });

    private CMD_CHAT_SC LineOf(string writer, string text, int time) => new()
    {
        strContent = text,
        strSendUserUUID = writer,
        iSendName = services.Find(writer)?.Profile?.strName ?? "",
        iSendHeadID = services.Find(writer)?.Profile?.iHeadId ?? 0,
        iSendTimestamp = time,
    };

    /// <summary>Neighbours speak every language: with one or two pictures.</summary>
    private string Smiles()
    {
        var all = services.Tables.Rows<Rows.ChatExpressionItem>().Values.Select(row => row.mExpressionID).ToArray();
        return all.Length == 0 ? ":)" : string.Concat(Random.Shared.GetItems(all, Random.Shared.Next(1, 3)));
    }
}

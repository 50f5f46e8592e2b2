using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// What two players write to each other. Lines are kept until the other one has heard them, and so are the answers of neighbours, who take
/// their time.
/// </summary>
internal sealed class Chat(Services services)
{
    private const int LongestLine = 200;

    /// <summary>How many of the lines that wait for a player may be of one stranger.</summary>
    private const int MostOfOne = 10;

    /// <summary>A network that has failed for a while brings together what was written meanwhile.</summary>
    private const int MostTogether = 10;

    private const int QuickestAnswer = 3, SlowestAnswer = 20;

    private readonly Pace _pace = new(services.Time, MostTogether, TimeSpan.FromSeconds(KnownNumbers.SecondsForLine));

    [Answers(GAMECMD.CMD_CHAT)]
    public SCMessage? Say(Connection connection, CSMessage request)
    {
        var asked = request.csChat ?? new();
        if (asked.iNumber != 0 && services.AccountOf(connection).SaidLines.Contains(asked.iNumber))
        {
            return Answer();
        }

        var text = GameMark.TakeOut(asked.strContent).Trim();
        if (text.Length is 0 or > LongestLine || !TypedText.IsVisible(text) || asked.strRecvUUID == connection.AccountId
            || services.Find(asked.strRecvUUID)?.Profile is null || !_pace.Take(connection.AccountId))
        {
            return Answer(isRefused: true);
        }

        if (services.Neighbours.NumberOf(asked.strRecvUUID) > 0)
        {
            var answer = LineOf(asked.strRecvUUID, Smiles(), services.Now + Random.Shared.Next(QuickestAnswer, SlowestAnswer + 1));
            Keep(connection.AccountId, answer);
            services.Follows.NoteWriter(connection.AccountId, asked.strRecvUUID);
        }
        else if (Keep(asked.strRecvUUID, LineOf(connection.AccountId, text, services.Now)))
        {
            services.Follows.NoteWriter(asked.strRecvUUID, connection.AccountId);
            if (services.Players.Find(asked.strRecvUUID) is { } other)
            {
                Deliver(services, other);
            }
        }
        else
        {
            return Answer(isRefused: true, CMD_CHAT_SC.enErrorCode.enErrorReason_Full);
        }

        if (asked.iNumber != 0)
        {
            services.Accounts.Change(connection.AccountId, account =>
            {
                account.SaidLines.Add(asked.iNumber);
                account.SaidLines.RemoveRange(0, Math.Max(account.SaidLines.Count - KnownNumbers.ChatLines, 0));
            });
        }

        return Answer();

        SCMessage Answer(bool isRefused = false, CMD_CHAT_SC.enErrorCode why = 0)
        {
            // The client takes it for a line of somebody else unless it is told who wrote it.
            var answer = new CMD_CHAT_SC { strSendUserUUID = connection.AccountId, iNumber = asked.iNumber };
            if (isRefused)
            {
                (answer.iResult, answer.iErrorcode, answer.strRecvUUID, answer.strContent) = (1, why, asked.strRecvUUID, asked.strContent);
            }

            return new() { scChat = answer };
        }
    }

    /// <summary>Sends the kept lines whose time has come, each once over a connection, and forgets those that have been heard.</summary>
    /// <param name="request">What the client has just said, if it has.</param>
    public static void Deliver(Services services, Connection connection, CSMessage? request = null)
    {
        if (!connection.IsListening || services.AccountOf(connection).KeptLines.Count == 0)
        {
            return;
        }

        if (request is { iCmd: GAMECMD.CMD_PING } && connection.Told.TakeHeard(request.csPing) is { Count: > 0 } heard)
        {
            services.Accounts.Change(connection.AccountId, account =>
                account.KeptLines.RemoveAll(line => heard.Exists(known => ToldLines.AreSame(known, line))));
        }

        foreach (var line in services.AccountOf(connection).KeptLines.Where(line => line.iSendTimestamp <= services.Now && !connection.Told.Has(line)))
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_CHAT, scChat = line });
            connection.Told.Add(line);
        }
    }

    /// <summary>
    /// Those whom the player follows have places of their own, and none of their lines is dropped for another one. Of strangers' lines, where
    /// there are too many, the oldest of whoever has written most goes first: nobody deletes what others have written.
    /// </summary>
    /// <returns>False for a line of a friend that finds no place.</returns>
    private bool Keep(string player, CMD_CHAT_SC line)
    {
        var known = services.Accounts.Find(player)!.KeptLines;
        var friends = known.Append(line).Select(kept => kept.strSendUserUUID).Distinct().Where(writer => services.Follows.Has(player, writer)).ToHashSet();
        var isFriend = friends.Contains(line.strSendUserUUID);
        if (isFriend && known.Count(kept => friends.Contains(kept.strSendUserUUID)) >= KnownNumbers.ChatLines)
        {
            return false;
        }

        while (known.Exists(kept => ToldLines.AreSame(kept, line)))
        {
            // Whoever laughs twice in a second would be heard once.
            line.iSendTimestamp++;
        }

        services.Accounts.Change(player, account =>
        {
            var lines = account.KeptLines;
            lines.Insert(lines.FindLastIndex(kept => kept.iSendTimestamp <= line.iSendTimestamp) + 1, line);
            var strangers = lines.FindAll(kept => !friends.Contains(kept.strSendUserUUID));
            if (strangers.GroupBy(kept => kept.strSendUserUUID).MaxBy(own => own.Count()) is { } busiest
                && (strangers.Count > KnownNumbers.ChatLines || busiest.Count() > MostOfOne))
            {
                lines.Remove(busiest.First());
            }
        });
        return true;
    }

    private CMD_CHAT_SC LineOf(string writer, string text, int time) => new()
    {
        strContent = text,
        strSendUserUUID = writer,
        iSendName = services.NameOf(writer),
        iSendHeadID = services.Find(writer)?.Head ?? 0,
        iSendTimestamp = time,
    };

    /// <summary>Neighbours speak every language: with one or two pictures.</summary>
    private string Smiles()
    {
        var all = services.Tables.Rows<Rows.ChatExpressionItem>().Values.Select(row => row.mExpressionID).ToArray();
        return all.Length == 0 ? ":)" : string.Concat(Random.Shared.GetItems(all, Random.Shared.Next(1, 3)));
    }
}

using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The attacks that players have made and suffered, and the recordings of them.</summary>
internal sealed class History(Accounts accounts)
{
    /// <summary>How many a player can look back on.</summary>
    private const int Longest = 20;

    /// <summary>What the rest of a message needs beside the list.</summary>
    private const int Wrapping = 200;

    /// <summary>Notes a battle for one of its players.</summary>
    /// <param name="isNews">The player wasn't there, and is to be told.</param>
    public void Add(string account, stBattleHistoryInfo battle, bool isNews)
    {
        accounts.Write(
            "INSERT INTO battles (account, game, news, data) VALUES ($account, $game, $news, $data)",
            ("$account", account), ("$game", battle.strGameUUID), ("$news", isNews ? 1 : 0), ("$data", Accounts.Serialize(battle)));
        accounts.Write(
            "DELETE FROM battles WHERE account = $account "
            + "AND rowid NOT IN (SELECT rowid FROM battles WHERE account = $account ORDER BY rowid DESC LIMIT $longest)",
            ("$account", account), ("$longest", Longest));
        accounts.Write("DELETE FROM recordings WHERE game NOT IN (SELECT game FROM battles)");
    }

    /// <summary>A player's battles, the last one first.</summary>
    public List<stBattleHistoryInfo> Of(string account) =>
    [
        .. accounts.Rows("SELECT data FROM battles WHERE account = $account ORDER BY rowid DESC", ("$account", account))
            .Select(data => Serializer.Deserialize<stBattleHistoryInfo>(data.AsSpan())),
    ];

    /// <summary>The list with its red dot, as far as it fits into a message.</summary>
    public CMD_QUERY_BATTLE_HISTORY_SC Describe(string account, int now)
    {
        var owner = accounts.Find(account)?.Segment;
        var reply = new CMD_QUERY_BATTLE_HISTORY_SC
        {
            iQueryRedState = HasNews(account) ? 1 : 0,
            iValiantPoint = owner?.iValiantPoint ?? 0,
            iSegment = owner?.iSegment ?? 0,
        };
        var left = Frame.MaxBodySize - Wrapping;
        foreach (var battle in Of(account))
        {
            battle.iBattleLastTime = (uint)Math.Max(now - battle.iBattleBeginTime, 0);
            left -= MessageCodec.ToBytes(battle).Length + 4;
            if (left < 0)
            {
                break;
            }

            reply.lstHistory.Add(battle);
        }

        return reply;
    }

    private bool HasNews(string account) =>
        accounts.Query("SELECT 1 FROM battles WHERE account = $account AND news = 1 LIMIT 1", ("$account", account)) is not null;

    /// <summary>The player has seen the list.</summary>
    public void ForgetNews(string account)
    {
        if (HasNews(account))
        {
            accounts.Write("UPDATE battles SET news = 0 WHERE account = $account", ("$account", account));
        }
    }

    public void KeepRecording(string game, byte[] recording)
    {
        if (accounts.Query("SELECT 1 FROM battles WHERE game = $game LIMIT 1", ("$game", game)) is not null)
        {
            accounts.Write("INSERT OR REPLACE INTO recordings (game, data) VALUES ($game, $data)", ("$game", game), ("$data", recording));
        }
    }

    public byte[]? Recording(string game) => accounts.Query("SELECT data FROM recordings WHERE game = $game", ("$game", game)) as byte[];
}

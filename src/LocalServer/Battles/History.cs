using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The attacks that players have made and suffered, and the recordings of them.</summary>
internal sealed class History(Accounts accounts)
{
    /// <summary>How many a player can look back on.</summary>
    private const int Longest = 20;

    /// <summary>Notes a battle for one of its players.</summary>
    /// <param name="isNews">The player wasn't there, and is to be told.</param>
    public void Add(string account, stBattleHistoryInfo battle, bool isNews)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, battle);
        accounts.Write(
            "INSERT INTO battles (account, game, news, data) VALUES ($account, $game, $news, $data)",
            ("$account", account), ("$game", battle.strGameUUID), ("$news", isNews ? 1 : 0), ("$data", data.ToArray()));
        accounts.Write(
            "DELETE FROM battles WHERE account = $account AND rowid NOT IN (SELECT rowid FROM battles WHERE account = $account ORDER BY rowid DESC LIMIT $longest)",
            ("$account", account), ("$longest", Longest));
        accounts.Write("DELETE FROM recordings WHERE game NOT IN (SELECT game FROM battles)");
    }

    /// <summary>A player's battles, the last one first.</summary>
    public List<stBattleHistoryInfo> Of(string account) =>
    [
        .. accounts.Rows("SELECT data FROM battles WHERE account = $account ORDER BY rowid DESC", ("$account", account))
            .Select(data => Serializer.Deserialize<stBattleHistoryInfo>(data.AsSpan())),
    ];

    public bool HasNews(string account) => accounts.Query("SELECT 1 FROM battles WHERE account = $account AND news = 1 LIMIT 1", ("$account", account)) is not null;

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

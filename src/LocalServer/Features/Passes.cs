using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who has won the levels of the world map, and how fast.</summary>
internal sealed class Passes
{
    private const int Shown = 3;

    private readonly Services _services;

    public Passes(Services services)
    {
        _services = services;
        if (services.Accounts.Query("PRAGMA user_version") is 0L)
        {
            FillList();
        }
    }

    [Answers(GAMECMD.CMD_QUERY_RANKPVE)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var level = request.csQueryRankpve?.iPVEID ?? 0;
        var reply = new CMD_QUERY_RANKPVE_SC { iPVEID = level };
        var best = _services.Accounts
            .Select(
                "SELECT account FROM passes WHERE level = $level AND seconds > 0 ORDER BY seconds, rowid LIMIT $shown",
                row => row.GetString(0), ("$level", level), ("$shown", Shown))
            .Select(_services.Accounts.Find).OfType<Account>();
        foreach (var account in best)
        {
            if (account.Passes.Find(pass => pass.Level == level) is not { } pass)
            {
                continue;
            }

            var entry = new curRankPVEInfo
            {
                strUUID = account.Id,
                strName = account.Name,
                iHeadID = account.Head,
                iSex = account.Sex,
                iRankPos = reply.lstRank.Count + 1,
                iGameDuration = pass.Seconds,
            };
            entry.lstTankInfoCommander.AddRange(pass.LineUp);
            reply.lstRank.Add(entry);
        }

        return new() { scQueryRankpve = reply };
    }

    /// <summary>Keeps the fastest win of each level. One that ended before it began tells of the clock only.</summary>
    public static void Note(Account account, Rows.PvELevelItem level, long seconds)
    {
        var before = account.Passes.Find(pass => pass.Level == level.mID);
        if (seconds > 0 && (before is not { Seconds: > 0 } || seconds < before.Seconds))
        {
            account.Passes.RemoveAll(pass => pass.Level == level.mID);
            var pass = new Pass { Level = level.mID, Seconds = (int)seconds };
            pass.LineUp.AddRange(Campaign.LineUpFor(account, level).Where(position => position.iTankID > 0));
            account.Passes.Add(pass);
        }
    }

    /// <summary>Keeps it for the list of the level, too: nobody wants to look at all accounts for three names.</summary>
    public static void List(Accounts accounts, Account account, int level)
    {
        if (account.Passes.Find(pass => pass.Level == level) is { } pass)
        {
            accounts.Write(
                "INSERT OR REPLACE INTO passes (level, account, seconds) VALUES ($level, $account, $seconds)",
                ("$level", level), ("$account", account.Id), ("$seconds", pass.Seconds));
        }
    }

    /// <summary>Older files have no such list.</summary>
    private void FillList()
    {
        using var changes = _services.Accounts.Begin();
        foreach (var account in _services.Accounts.All())
        {
            account.Passes.ForEach(pass => List(_services.Accounts, account, pass.Level));
        }

        _services.Accounts.Write("PRAGMA user_version = 1");
        changes.Save();
    }
}

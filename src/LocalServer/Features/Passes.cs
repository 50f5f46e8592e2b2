using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who has won the levels of the world map, and how fast.</summary>
internal sealed class Passes(Services services)
{
    private const int Shown = 3;

    [Answers(GAMECMD.CMD_QUERY_RANKPVE)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var level = request.csQueryRankpve?.iPVEID ?? 0;
        var reply = new CMD_QUERY_RANKPVE_SC { iPVEID = level };
        var best = services.Accounts.All()
            .Select(account => (Account: account, Pass: account.Passes.Find(pass => pass.Level == level)))
            .Where(entry => entry.Pass is not null)
            .OrderBy(entry => entry.Pass!.Seconds)
            .Take(Shown);
        foreach (var (account, pass) in best)
        {
            var entry = new curRankPVEInfo
            {
                strUUID = account.Id,
                strName = account.Profile?.strName ?? "",
                iHeadID = account.Profile?.iHeadId ?? 0,
                iSex = (enSex)(account.Profile?.iSex ?? 0),
                iRankPos = reply.lstRank.Count + 1,
                iGameDuration = pass!.Seconds,
            };
            entry.lstTankInfoCommander.AddRange(pass.LineUp);
            reply.lstRank.Add(entry);
        }
        return new() { scQueryRankpve = reply };
    }

    /// <summary>Keeps the fastest win of each level.</summary>
    public static void Note(Account account, Rows.PvELevelItem level, int seconds)
    {
        var before = account.Passes.Find(pass => pass.Level == level.mID);
        if (before is null || seconds < before.Seconds)
        {
            account.Passes.RemoveAll(pass => pass.Level == level.mID);
            var pass = new Pass { Level = level.mID, Seconds = seconds };
            pass.LineUp.AddRange(Campaign.LineUpFor(account, level).Where(position => position.iTankID > 0));
            account.Passes.Add(pass);
        }
    }
}

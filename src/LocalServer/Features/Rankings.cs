using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who stands how high. So far only those who have met in the arena are compared, by their points.</summary>
internal sealed class Rankings(Services services)
{
    private const int Shown = 100;

    [Answers(GAMECMD.CMD_RANK)]
    public SCMessage? Rank(Connection connection, CSMessage request)
    {
        var asked = request.csRankCommand ?? new();
        var reply = new CMD_RANK_SC { iRankType = asked.iRankType, iRankStatPeriod = asked.iRankStatPeriod, iHeroId = asked.iHeroId };
        if (asked.iRankType == RankType.enRankType_Valiant)
        {
            var fighters = services.Accounts.All()
                .Where(account => account.Counts.ContainsKey((int)ArchiveType.en_ArchiveType_Valiant))
                .OrderByDescending(account => account.Segment.iValiantPoint)
                .ToList();
            reply.szRankList.AddRange(fighters.Take(Shown).Select((account, place) => Describe(account, place + 1)));
            reply.iSelfRank = fighters.FindIndex(account => account.Id == connection.AccountId) + 1;
            reply.iSelfRankValue = services.AccountOf(connection).Segment.iValiantPoint;
        }
        return new() { scRankCommand = reply };
    }

    private static RankPlayerInfo Describe(Account account, int place) => new()
    {
        strUUID = account.Id,
        strName = account.Profile?.strName ?? "",
        iRankPos = place,
        iHeadID = account.Profile?.iHeadId ?? 0,
        iSex = (enSex)(account.Profile?.iSex ?? 0),
        iRankData = account.Segment.iValiantPoint,
        iValiant = account.Segment.iValiantPoint,
        iPlayerLV = account.Segment.iPlayerLevel,
    };
}

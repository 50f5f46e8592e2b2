using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>The events of the week: that of its hero, and one for everybody.</summary>
internal sealed class HeroEvents(Services services)
{
    private Period Week => Period.Week(services.Time.GetLocalNow());

    [Answers(GAMECMD.CMD_QUERY_RANKNUMBERICAL)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_RANKNUMBERICAL_SC();
        foreach (var row in HeroWeeks.All(services.Tables, Week))
        {
            reply.lstRankType.Add(HeroWeeks.IsForAll((RankType)row.mID)
                ? new() { iRankType = (RankType)row.mID }
                : new() { iRankType = RankType.enHeroKillCount, iHeroID = row.mID });
        }

        return new() { scQueryRankNumberical = reply };
    }

    /// <summary>Clients name the hero where others name a ranking.</summary>
    [Answers(GAMECMD.CMD_QUERY_RANKNUMBERICAL_REWARD)]
    public SCMessage? QueryPresent(Connection connection, CSMessage request)
    {
        var asked = request.csQueryRanknumbericalReward?.iRankType ?? 0;
        var isReady = Find(asked) is { } row && HeroWeeks.IsPresentReady(services.AccountOf(connection), Week, row);
        return new() { scQueryRanknumbericalReward = new() { iRankType = asked, iResult = isReady ? 0 : 1 } };
    }

    [Answers(GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD)]
    public SCMessage? TakePresent(Connection connection, CSMessage request)
    {
        var asked = request.csReceiveRanknumbericalReward?.iRankType ?? 0;
        var reply = new CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC { iRankType = asked, iResult = 1 };
        if (Find(asked) is { } row && services.Accounts.Try(connection.AccountId, holding =>
        {
            if (!HeroWeeks.IsPresentReady(holding.Account, Week, row))
            {
                return false;
            }

            HeroWeeks.PresentsOf(holding.Account, row).Add(Week.Id);
            var present = Cells.Awards(row.mParticipateReward);
            holding.Give(present);
            reply.szAwardList.AddRange(Goods.Show(present));
            return true;
        }))
        {
            reply.iResult = 0;
        }

        return new() { scReceiveRanknumbericalReward = reply };
    }

    private Rows.Model_EventItem? Find(RankType asked) => HeroWeeks.All(services.Tables, Week).FirstOrDefault(row => row.mID == (int)asked);
}

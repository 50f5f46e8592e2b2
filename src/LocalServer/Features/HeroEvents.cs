using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>The event that belongs to the hero of the week.</summary>
internal sealed class HeroEvents(Services services)
{
    private Period Week => Period.Week(services.Time.GetLocalNow());

    [Answers(GAMECMD.CMD_QUERY_RANKNUMBERICAL)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_RANKNUMBERICAL_SC();
        if (HeroWeeks.EventOf(services.Tables, Week) is { } row)
        {
            reply.lstRankType.Add(new() { iRankType = RankType.enHeroKillCount, iHeroID = row.mID });
        }
        return new() { scQueryRankNumberical = reply };
    }

    /// <summary>Clients name the hero where others name a ranking.</summary>
    [Answers(GAMECMD.CMD_QUERY_RANKNUMBERICAL_REWARD)]
    public SCMessage? QueryPresent(Connection connection, CSMessage request)
    {
        var asked = request.csQueryRanknumbericalReward?.iRankType ?? 0;
        var isReady = IsOfWeek(asked) && HeroWeeks.IsPresentReady(services.Tables, services.AccountOf(connection), Week);
        return new() { scQueryRanknumbericalReward = new() { iRankType = asked, iResult = isReady ? 0 : 1 } };
    }

    [Answers(GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD)]
    public SCMessage? TakePresent(Connection connection, CSMessage request)
    {
        var asked = request.csReceiveRanknumbericalReward?.iRankType ?? 0;
        var reply = new CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC { iRankType = asked, iResult = 1 };
        if (IsOfWeek(asked) && services.Accounts.Try(connection.AccountId, holding =>
        {
            if (!HeroWeeks.IsPresentReady(services.Tables, holding.Account, Week))
            {
                return false;
            }
            holding.Account.Presents.Add(Week.Id);
            var present = Cells.Awards(HeroWeeks.EventOf(services.Tables, Week)!.mParticipateReward);
            holding.Give(present);
            reply.szAwardList.AddRange(Goods.Show(present));
            return true;
        }))
        {
            reply.iResult = 0;
        }
        return new() { scReceiveRanknumbericalReward = reply };
    }

    private bool IsOfWeek(RankType asked) => HeroWeeks.EventOf(services.Tables, Week)?.mID == (int)asked;
}

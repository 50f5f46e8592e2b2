using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What a player owns.</summary>
internal sealed class Holdings(Services services)
{
    [Answers(GAMECMD.CMD_QUERY_ASSETS)]
    public SCMessage? QueryAssets(Connection connection, CSMessage request)
    {
        connection.Send(TokenTrack.Notice(services, services.AccountOf(connection)));
        connection.IsListening = true;
        return new() { scQueryAssets = new() { assets = services.AssetsOf(connection) } };
    }

    [Answers(GAMECMD.CMD_QUERY_MONEY)]
    public SCMessage? QueryMoney(Connection connection, CSMessage request)
    {
        var assets = services.AccountOf(connection).Assets;
        return new() { scQueryMoney = new() { iGold = assets.iGold, iDiamond = assets.iDiamond, iCocoaBeans = assets.iCocoaBeans } };
    }

    /// <summary>What today's battles have brought, for each entry of the battle menu.</summary>
    [Answers(GAMECMD.CMD_QUERY_GAMERULE)]
    public SCMessage? QueryGameRules(Connection connection, CSMessage request)
    {
        var assets = services.AccountOf(connection).Assets;
        var reply = new CMD_QUERY_GAMERULE_SC();
        foreach (var entry in services.Tables.Rows<Rows.GameEntryItem>().Values)
        {
            var today = MatchPay.Today(assets, entry.mID);
            reply.szRuleInfo.Add(new RuleInfo
            {
                iId = entry.mID,
                iRuleId = entry.mID,
                iResetRemaindSec = (int)services.LeftOfDay.TotalSeconds,
                iHaveGetGold = today.iGoldNum,
                iHaveGetIron = today.iIronNum,
                iHaveGetSource = today.iSourceNum,
                iHaveGetMedal = today.iMedalNum,
                bFirstWin = today.bFirstWin,
            });
        }

        return new() { scQueryGameRule = reply };
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>The way of a group into a championship. <see cref="LocalServer.Championships"/> plays it.</summary>
internal sealed class Championships(Services services)
{
    [Answers(GAMECMD.CMD_CHAMPIONSHIP_QUERY_LIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var reply = new CMD_CHAMPIONSHIP_QUERY_LIST_SC { iTatolPage = 1 };
        if (services.Clans.Of(connection.AccountId)?.Member(connection.AccountId) is not { strGroupUUID.Length: > 0 })
        {
            reply.iResult = (int)ErrorCode.en_ErrorCode_TeamOrGroup_NotExist;
        }
        else if (services.Championships.Row is { } row)
        {
            var own = services.Championships.Of(connection.AccountId);
            reply.szList.Add(new()
            {
                iId = row.mID,
                iType = (int)enChampionshipType.enChampionshipType_Official,
                strMatchId = own?.Id ?? "",
                iState = (int)(own is null || own.Begins > services.Now ? enChampionshipState.enState_InReport : enChampionshipState.enState_InFight),
                bHaveReport = own is not null,
                iCurGroupCount = own?.GroupsLeft ?? services.Championships.GroupsIn(row),
                iRemaindSec = own is null ? row.mSignUpTime : Math.Max(own.Begins - services.Now, 0),
            });
        }

        return new() { scChampionshipQueryList = reply };
    }

    [Answers(GAMECMD.CMD_TEAM_JOIN_MATCH)]
    public SCMessage? SignUp(Connection connection, CSMessage request)
    {
        var refusal = services.Championships.SignUp(connection.AccountId);
        if (refusal != 0)
        {
            connection.Refuse(refusal);
        }

        return new() { scTeamJoinMatch = new() { iResult = (int)refusal, iFrom = request.csTeamJoinMatch?.iFrom ?? 0 } };
    }

    [Answers(GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND)]
    public SCMessage? Attend(Connection connection, CSMessage request)
    {
        if (request.csChampionshipClickAttend is not { bDeclines: true })
        {
            return services.Championships.Attend(connection);
        }

        services.Championships.Decline(connection.AccountId);
        return null;
    }
}

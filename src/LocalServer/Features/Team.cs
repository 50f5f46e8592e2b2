using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Fight teams.</summary>
internal sealed class Team(Services services)
{
    [Answers(GAMECMD.CMD_TEAM_LOGIN)]
    public SCMessage? Login(Connection connection, CSMessage request)
    {
        var player = services.AccountOf(connection).Segment;
        return new()
        {
            scTeamLogin = new()
            {
                strTeamUUID = player.strTeamUUID,
                strTeamName = player.strTeamName,
                iRight = (TeamMemberRight)player.teamSegRight,
            },
        };
    }
}

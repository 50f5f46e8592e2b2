using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Whether the player can join a clan that he looks at.</summary>
internal static class Joining
{
    public const int AskedAlready = 693;

    public const int OpensLater = 819;

    private const int InAnotherClan = 1752, CupsNeeded = 1753, TakesNobody = 1754, IsFull = 1741;

    /// <summary>Whether the player has come far enough to have a clan.</summary>
    public static bool AreOpen => (Own.Info?.mTeamSegmentID ?? 0) > PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_FIGHTTEAM_OPENFUNCTION)
        && Own.Info?.mPlayerLevel >= ClanRules.OpenLevel(GameRes.Tables);

    /// <summary>The text that tells why the player can't join a clan; 0 for whoever can.</summary>
    public static int WhyNot(CMD_TEAM_GET_TEAMINFO_SC team) => MyClan.Exists ? InAnotherClan
        : !AreOpen ? OpensLater
        : ClanRules.MayJoin(team.iTeamType, team.iMemberCount, team.iMemberMaxCount, team.iTeamCupNumMin, Own.Info?.mCapNum ?? 0) switch
        {
            0 => team is { bCanApply: false, iTeamType: em_team_type.em_team_type_aprove } ? AskedAlready : 0,
            ErrorCode.en_ErrorCode_MaxTeamMemberCount => IsFull,
            ErrorCode.en_ErrorCode_TeamCupNumMin => CupsNeeded,
            _ => TakesNobody,
        };

    /// <summary>Asks to be let in, or says why that makes no sense.</summary>
    public static void Ask(CMD_TEAM_GET_TEAMINFO_SC team)
    {
        if (WhyNot(team) is not 0 and var reason)
        {
            Feedback.Warn(reason);
        }
        else
        {
            Own.Clan?.SendApplyJoinFightTeamRequest(team.strTeamUUID);
        }
    }
}

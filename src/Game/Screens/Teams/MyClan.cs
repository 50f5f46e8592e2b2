using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The clan that the player is in. It is known before the server has described it.</summary>
internal static class MyClan
{
    public static PlayInfoData? Profile => GameManager.GetInstance().GetActor()?.GetPlayInfoData();

    /// <summary>"" without a clan.</summary>
    public static string UUID => Profile?.mFightTeamUUID ?? "";

    public static bool Exists => UUID.Length > 0;

    /// <summary>The player's rank.</summary>
    public static TeamMemberRight Right => Exists ? Profile!.mFightMemberRight : TeamMemberRight.en_Right_Member;

    public static bool IsMe(string player) => player == Profile?.mUUID;
}

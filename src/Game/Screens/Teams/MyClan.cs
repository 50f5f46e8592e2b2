using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The clan that the player is in. It is known before the server has described it.</summary>
internal static class MyClan
{
    /// <summary>"" without a clan.</summary>
    public static string UUID => Own.Info?.mFightTeamUUID ?? "";

    public static bool Exists => UUID.Length > 0;

    /// <summary>The player's rank.</summary>
    public static TeamMemberRight Right => Exists ? Own.Info!.mFightMemberRight : TeamMemberRight.en_Right_Member;

    public static bool IsMe(string player) => player == Own.Info?.mUUID;
}

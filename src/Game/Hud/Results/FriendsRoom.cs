using Pimm.Game.Battle;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// Somebody of the last battle, or after one with neighbours whom the player follows, waits in a room and has asked the player into it. Then the
/// way to another battle leads there, instead of telling that nobody is left, or past a friend who waits.
/// </summary>
internal static class FriendsRoom
{
    public static CMD_NOTIFY_FRIEND_INVIATE_SC? Invitation =>
        WayOn.LeadsToRooms && Own.Profile is { mNotifyFriendInvatateData: { } invitation } players
        && (invitation.bLeadsOn || players.mLastFighters.Contains(invitation.strInviteFriendUID)) ? invitation : null;

    /// <summary>A battle is over, and these have fought it.</summary>
    public static void Remember(CMD_GAME_FINISH_SC finish)
    {
        if (Own.Profile is { } players)
        {
            players.mLastFighters.Clear();
            players.mLastFighters.UnionWith(finish.memberList.Select(member => member.strUUID));
        }
    }

    /// <summary>Goes home, where the player is let into the room at once.</summary>
    /// <returns>False when nobody has asked him.</returns>
    public static bool Enter(WayOn way)
    {
        if (Invitation is not { } invitation)
        {
            return false;
        }

        if (way.Take(isBattle: false))
        {
            Own.Profile!.mAcceptedInvitation = invitation;
            WayHome.Leave();
        }

        return true;
    }
}

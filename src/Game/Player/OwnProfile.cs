using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What others see of the player. It always goes to the server whole: what is left out would be gone.</summary>
internal static class OwnProfile
{
    /// <summary>A copy, to be changed and sent. Null when the player isn't known.</summary>
    public static AccountProfile? Copy() => Own.Info is not { } player ? null : new()
    {
        strName = player.mName,
        iAge = player.mAge,
        iHeadId = player.mPortraitID == 0 ? 1 : player.mPortraitID,
        iSex = Preferences.GetInt(LocalConstKey.Sex, 1),
        strSignature = player.mSignature,
        strFlag = Preferences.GetString(LocalConstKey.Country),
    };

    public static void Send(AccountProfile profile) =>
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CM_SET_ACCOUNT_PROFILE, csSetProfile = new() { profile = profile } });
}

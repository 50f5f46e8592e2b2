using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The way out of a clan.</summary>
internal static class Leaving
{
    private const int CaptainStays = 1567;

    /// <summary>Asks and sends. A captain first finds another one for those who stay.</summary>
    public static void Ask(int members)
    {
        var isCaptain = MyClan.Right == TeamMemberRight.en_Right_Captain;
        if (isCaptain && members > 1)
        {
            Feedback.Warn(CaptainStays);
            return;
        }

        var clan = MyClan.UUID;
        Question.Ask(
            LocManager.GetInstance().GetText(isCaptain ? enLanguage.KEY_FIGHTTEAM_CAPTAINEXITFIGHTTEAMTIPS : enLanguage.KEY_FIGHTTEAM_EXITFIGHTTEAMTIPS),
            () => Own.Clan?.SendQuitFightTeamRequest(clan),
            isLoss: true);
    }
}

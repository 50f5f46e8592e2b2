using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Says why somebody comes before a player who has beaten as many tanks, and has been beaten as often.</summary>
internal static class PlaceReason
{
    private const int GaveUp = 96091, Sooner = 96092, BetterShape = 96093;

    /// <param name="ownID">The player's account.</param>
    /// <returns>Nothing where the numbers say it.</returns>
    public static string Of(IEnumerable<GameMemberList> members, string ownID)
    {
        var ranking = members.OrderBy(member => member.iRank).ToList();
        var place = ranking.FindIndex(member => member.strUUID == ownID);
        if (CurrentGame.Now.Kind is not { CountsTanks: true } kind || place < 0 || ranking.Count < 2)
        {
            return "";
        }

        // The one before the player, or who comes after the winner.
        var (own, other) = (ranking[place], ranking[place == 0 ? 1 : place - 1]);
        if (own.bHasGivenUp || other.bHasGivenUp)
        {
            return kind.IsDuel && !own.bHasGivenUp ? LocManager.GetInstance().Format(GaveUp, UIRichText.Plain(other.strPlayerName)) : "";
        }

        return (own.iKillCount, own.iDeadCount) != (other.iKillCount, other.iDeadCount) ? ""
            : LocManager.GetInstance().GetText(own.iKillCount > 0 ? Sooner : BetterShape) ?? "";
    }
}

using System.Globalization;

namespace Pimm.LocalServer;

/// <summary>What waits for somebody who has missed a day or two: less than the days would have brought, so that nobody gains by staying away.</summary>
internal static class Absence
{
    /// <summary>Who stays away for longer finds no more than after so many days.</summary>
    private const int MostDays = 2;

    private const int Letter = 16;

    /// <summary>The cell that says how many won fights of each missed day count double.</summary>
    private const enGlobal Wins = (enGlobal)500;

    /// <summary>The days on which the player wasn't here, as far as they count.</summary>
    /// <param name="last">The last day that has begun for the player.</param>
    public static int Missed(Account account, DateTime last, DateTime today) =>
        account.Days == 0 ? 0 : Math.Clamp((today - last).Days - 1, 0, MostDays);

    /// <summary>Lets the gold of the next battles count double, and tells of it.</summary>
    public static void End(Services services, Holding holding, int missed)
    {
        var gold = (services.Tables.Find<Rows.PvELevelItem>(holding.Account.Segment.iGamePVENodeID - 1)?.mRewerdGold2 ?? 0)
            * missed * Cells.Int(services.Tables.Global(Wins));
        if (gold > 0)
        {
            holding.Assets.iDoublerGoldMax += gold;
            services.SendLetter(holding, Letter, [], gold.ToString(CultureInfo.InvariantCulture));
        }
    }
}

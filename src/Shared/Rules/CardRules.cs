namespace Pimm.Shared.Rules;

/// <summary>Which heroes of a player become cards.</summary>
public static class CardRules
{
    public const int HeroCards = 5;

    /// <summary>Who has too few heroes borrows these.</summary>
    private static readonly int[] Borrowed = [26, 27, 28, 29, 1];

    /// <summary>First those of the line-up, then the best others.</summary>
    /// <param name="owned">All heroes of the player, with their quality and level.</param>
    public static IEnumerable<int> Choose(IEnumerable<int> lineUp, IEnumerable<(int Hero, int Quality, int Level)> owned) =>
        lineUp.Concat(owned.OrderByDescending(hero => hero.Quality).ThenByDescending(hero => hero.Level).ThenBy(hero => hero.Hero).Select(hero => hero.Hero))
            .Concat(Borrowed).Distinct().Take(HeroCards);
}

namespace Pimm.Shared.Rules;

/// <summary>Which heroes of a player become cards, and where these may follow each other.</summary>
public static class CardRules
{
    public const int HeroCards = 5;

    /// <summary>How far behind whoever has broken through the next ones come in.</summary>
    public const int RowsBehind = 4;

    /// <summary>Who has too few heroes borrows these.</summary>
    private static readonly int[] Borrowed = [26, 27, 28, 29, 1];

    /// <summary>First those of the line-up, then the best others.</summary>
    /// <param name="owned">All heroes of the player, with their quality and level.</param>
    public static IEnumerable<int> Choose(IEnumerable<int> lineUp, IEnumerable<(int Hero, int Quality, int Level)> owned) =>
        lineUp.Concat(owned.OrderByDescending(hero => hero.Quality).ThenByDescending(hero => hero.Level).ThenBy(hero => hero.Hero).Select(hero => hero.Hero))
            .Concat(Borrowed).Distinct().Take(HeroCards);

    /// <summary>
    /// Whether heroes may come in behind the one of their side who is farthest in the other's home: on his half of the field, between him and
    /// the middle row, which belongs to nobody.
    /// </summary>
    /// <param name="side">That of side 1 begins with row 0, that of side 0 with the last one.</param>
    public static bool MayFollow(int side, (int Column, int Row) tile, (int Column, int Row) leader, int columns, int rows)
    {
        var half = columns / 2;
        return BeyondMiddle(tile.Row) is > 0 and var beyond && beyond <= BeyondMiddle(leader.Row) - RowsBehind && tile.Column < half == leader.Column < half;

        int BeyondMiddle(int row) => (side == 1 ? row : rows - 1 - row) - (rows / 2);
    }
}

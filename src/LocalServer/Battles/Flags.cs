namespace Pimm.LocalServer;

/// <summary>The flags of countries. Players win them from those whom they beat.</summary>
internal static class Flags
{
    private const string Prefix = "flag_";

    /// <summary>The countries whose flags there are. The first row stands for none.</summary>
    public static IEnumerable<string> All(GameTables tables) => tables.Rows<Rows.FlagItem>().Values.Skip(1).Select(row => row.mFlag[Prefix.Length..]);

    /// <summary>Gives the flags of those who were beaten, each once.</summary>
    /// <param name="countries">As players have chosen them: some show none.</param>
    /// <returns>The new ones.</returns>
    public static List<string> Win(Account winner, GameTables tables, IEnumerable<string> countries)
    {
        List<string> won = [.. countries.Select(country => country.ToLowerInvariant()).Intersect(All(tables)).Except(winner.Flags)];
        winner.Flags.AddRange(won);
        return won;
    }
}

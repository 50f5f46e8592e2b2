namespace Pimm.Benchmarks;

/// <summary>
/// What the player would like to have at the end of a day. There should always be something that the income of two more days pays.
/// </summary>
internal sealed class Wishes(Ledger ledger)
{
    /// <summary>Gold, wood and energy are for buying things at any time; all else is saved for something.</summary>
    private const int Spent = 3;

    private readonly long[] _income = new long[Ledger.Names.Length];

    /// <param name="prices">What is wanted, in the order of the ledger's columns.</param>
    /// <returns>Those that two days like the last one pay.</returns>
    public List<string> Near(IEnumerable<(string What, int[] Prices)> prices)
    {
        var (before, now) = (_income.ToArray(), ledger.Income);
        now.CopyTo(_income, 0);
        var has = Ledger.Holdings;
        return
        [
            .. prices.Where(wish => wish.Prices.Index().All(price => price.Item <= has[price.Index] + (2 * (now[price.Index] - before[price.Index]))))
                .Select(static wish => wish.What),
        ];
    }

    /// <summary>The moneys for which there is nothing to buy, however much the player has.</summary>
    public static IEnumerable<string> Useless(IReadOnlyCollection<(string What, int[] Prices)> wanted) =>
        Ledger.Names.Take(Spent).Where((_, money) => !wanted.Any(wish => wish.Prices.ElementAtOrDefault(money) > 0));
}

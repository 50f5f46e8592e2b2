namespace Pimm.Benchmarks.Tournaments;

/// <summary>How hard the stages of the campaign are.</summary>
internal static class StageReport
{
    private const int StagesPerLine = 5;

    /// <summary>With fewer battles chance says more than the stage.</summary>
    private const int EnoughBattles = 100;

    public static void Write(IReadOnlyCollection<BattleOutcome> outcomes)
    {
        Console.WriteLine("stages     equal  weaker  newcomer  seconds");
        foreach (var group in outcomes
            .GroupBy(outcome => outcome.Stage <= StagesPerLine ? outcome.Stage : (outcome.Stage - 1) / StagesPerLine * StagesPerLine + 1)
            .OrderBy(group => group.Key))
        {
            var last = group.Max(outcome => outcome.Stage);
            var name = last == group.Key ? $"{last}" : $"{group.Key} to {last}";
            Console.WriteLine(
                $"{name,-10}{Wins(group, Challenger.Equal),6}{Wins(group, Challenger.Weaker),8}{Wins(group, Challenger.Newcomer),10}"
                + $"{group.Where(outcome => outcome.Challenger == Challenger.Equal).Average(outcome => outcome.Seconds),9:0}");
        }

        var unfair =
            from outcome in outcomes
            where outcome.Challenger == Challenger.Equal && outcome.Stage >= StageArena.FirstForAll
            group outcome by outcome.Stage into fights
            where fights.Count() >= EnoughBattles && fights.Average(outcome => outcome.Winner == 1 ? 1.0 : 0) is < 0.6 or > 0.8
            orderby fights.Key
            select $"{fights.Key} ({Wins(fights, Challenger.Equal)})";
        Console.WriteLine($"Too hard or too easy: {string.Join(", ", unfair.DefaultIfEmpty("none"))}");
    }

    private static string Wins(IEnumerable<BattleOutcome> outcomes, Challenger challenger)
    {
        var fights = outcomes.Where(outcome => outcome.Challenger == challenger).ToArray();
        return fights.Length == 0 ? "" : $"{fights.Average(outcome => outcome.Winner == 1 ? 1.0 : 0):0 %}";
    }
}

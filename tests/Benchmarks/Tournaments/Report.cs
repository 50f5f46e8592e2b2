using System.Globalization;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>What a tournament says about the tables.</summary>
internal static class Report
{
    public static void Write(IReadOnlyCollection<BattleOutcome> outcomes)
    {
        var tables = GameTables.FromCsv(Repository.Find()!.FullPath("content/tables"), Console.WriteLine);
        Heroes(outcomes, tables);
        Durations(outcomes);
        Skills(outcomes, tables);
    }

    private static void Heroes(IReadOnlyCollection<BattleOutcome> outcomes, GameTables tables)
    {
        var heroes = tables.Rows<TankItem>();
        var results =
            from outcome in outcomes
            from side in new[] { 0, 1 }
            from hero in outcome.Sides[side]
            group outcome.Winner == side by hero into fights
            orderby fights.Average(won => won ? 1.0 : 0) descending
            select (Hero: heroes[fights.Key], Battles: fights.Count(), Wins: fights.Average(won => won ? 1.0 : 0));
        Console.WriteLine("hero               job battles  wins");
        foreach (var (hero, battles, wins) in results)
        {
            Console.WriteLine($"{hero.mID,3} {hero.mName,-15}{hero.mPositioningShow,3}{battles,8}{wins,6:0 %}{(wins is < 0.4 or > 0.6 ? "  !" : "")}");
        }
    }

    private static void Durations(IReadOnlyCollection<BattleOutcome> outcomes)
    {
        var seconds = outcomes.Select(outcome => outcome.Seconds).Order().ToArray();
        double Part(double part) => seconds[(int)((seconds.Length - 1) * part)];
        Console.WriteLine(
            $"Seconds: {seconds[0]:0} at least, {Part(0.1):0} to {Part(0.9):0} for most, {seconds[^1]:0} at most, {Part(0.5):0} in the middle; "
            + $"{outcomes.Count(outcome => outcome.Winner < 0)} without a winner, side 1 won {outcomes.Average(outcome => outcome.Winner == 1 ? 1.0 : 0):0 %}");
    }

    private static void Skills(IReadOnlyCollection<BattleOutcome> outcomes, GameTables tables)
    {
        var skills = tables.Rows<SkillItem>();
        var uses = outcomes.SelectMany(outcome => outcome.Skills).ToLookup(use => use.Key, use => use.Value);
        Console.WriteLine("How often heroes use their skills in a battle:");
        foreach (var hero in tables.Rows<TankItem>().Values.Where(row => row.mIsHero == 1))
        {
            var battles = Math.Max(outcomes.Sum(outcome => outcome.Sides.Sum(side => side.Count(tank => tank == hero.mID))), 1);
            var line = $"{hero.mName,-17}";
            foreach (var cell in new[] { hero.mSuperSkill, hero.mSkill1, hero.mSkill2 }.Where(cell => cell.Length > 0))
            {
                // A skill has a row for each range of levels.
                var levels = cell.Split('|').Select(level => int.Parse(level.Split('#')[0], CultureInfo.InvariantCulture)).ToArray();
                var count = levels.Sum(level => uses[$"{hero.mID} {level}"].Sum());
                line += $"{skills[levels[0]].mSkillName} {(count == 0 ? "never" : $"{count / (double)battles:0.0}")}   ";
            }

            Console.WriteLine(line);
        }
    }
}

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
        Peoples(outcomes, tables);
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

    /// <summary>What it is worth to bring heroes who hit those of the other side harder.</summary>
    private static void Peoples(IReadOnlyCollection<BattleOutcome> outcomes, GameTables tables)
    {
        var grades = tables.Rows<AttackDefensiveTableItem>();
        var people = tables.Rows<TankItem>().Values.ToDictionary(row => row.mID, row => row.mRaceType);
        var results =
            from outcome in outcomes
            let lead = Pairs(outcome.Sides[0], outcome.Sides[1]) - Pairs(outcome.Sides[1], outcome.Sides[0])
            where lead != 0
            group outcome.Winner == (lead > 0 ? 0 : 1) by Math.Min((Math.Abs(lead) - 1) / 3, 2) into fights
            orderby fights.Key
            select $"{fights.Key * 3 + 1}{(fights.Key < 2 ? $" to {fights.Key * 3 + 3}" : " or more")}: "
                + $"{fights.Average(won => won ? 1.0 : 0):0 %} of {fights.Count()}";
        Console.WriteLine($"Wins of the side with more pairs in which its people beats the other's: {string.Join(", ", results)}");

        int Pairs(int[] own, int[] others) => own.Sum(hero => others.Count(other => grades[people[hero]].Against(people[other]) > 100));
    }

    private static void Durations(IReadOnlyCollection<BattleOutcome> outcomes)
    {
        var seconds = outcomes.Select(outcome => outcome.Seconds).Order().ToArray();
        double Part(double part) => seconds[(int)((seconds.Length - 1) * part)];
        Console.WriteLine(
            $"Seconds: {seconds[0]:0} at least, {Part(0.1):0} to {Part(0.9):0} for most, "
            + $"{seconds[^1]:0} at most (seed {outcomes.MaxBy(outcome => outcome.Seconds)!.Seed}), {Part(0.5):0} in the middle; "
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

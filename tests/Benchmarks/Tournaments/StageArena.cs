using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Room.Team;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>Fights the stages of the campaign in turn.</summary>
internal static class StageArena
{
    private const int Adventure = 1;
    private const int Boss = 2;
    private const int Places = 9;

    /// <summary>What a new player can bring to the first stages: two heroes, then those that the first minutes on the island give.</summary>
    private static readonly TrialHero[][] Newcomers =
    [
        [new(1), new(3)],
        [new(1), new(3)],
        [new(1), new(3), new(13), new(19), new(27)],
    ];

    public static void Run(string content, int first, int count)
    {
        using var arena = new Arena(content);
        var stages = BundleTables.Now.Rows<PvELevelItem>().Values.Where(row => row.mPvEType is Adventure or Boss).OrderBy(row => row.mID).ToArray();
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            var number = seed % stages.Length;
            var challenger = (Challenger)(seed / stages.Length % (number < Newcomers.Length ? 3 : 2));
            var own = Team(stages[number]);
            var team = challenger switch
            {
                Challenger.Newcomer => Newcomers[number],
                Challenger.Weaker => Draw(heroes, own.Length, Weaker(stages, number), seed),
                _ => Draw(heroes, own.Length, own[0], seed),
            };
            var outcome = arena.Fight(LineUp(team), own, stages[number].mID, seed, stages[number].mRobotID.ToUpperInvariant()) with { Stage = stages[number].mID, Challenger = challenger };
            Console.WriteLine(JsonSerializer.Serialize(outcome));
        }
    }

    private static TrialHero[] Team(PvELevelItem stage) => [.. Cells.Triples(stage.mCards).Select(card =>
    {
        var (tank, quality, level) = card;
        return new TrialHero(tank, quality, level);
    })];

    /// <summary>The strength of the last stage before that is worth no more than two thirds.</summary>
    private static TrialHero Weaker(PvELevelItem[] stages, int number) =>
        Team(stages.Take(number).LastOrDefault(row => row.mLevelFightValue * 3 <= stages[number].mLevelFightValue * 2) ?? stages[0])[0];

    private static TrialHero[] Draw(TankItem[] heroes, int count, TrialHero strength, int seed)
    {
        var random = new Random(seed);
        return [.. heroes.OrderBy(_ => random.Next()).Take(count).OrderBy(hero => hero.mPositioningShow).Select(hero => strength with { Tank = hero.mID })];
    }

    /// <summary>The first of a team stand in front.</summary>
    private static TrialHero[] LineUp(TrialHero[] team)
    {
        var lineUp = new TrialHero[Places];
        int[] places = [1, 0, 2, 3, 5];
        foreach (var (hero, place) in team.Zip(places))
        {
            lineUp[place] = hero;
        }

        return lineUp;
    }
}

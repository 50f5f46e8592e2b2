using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Engine;
using Pimm.Game;
using Pimm.Room.Team;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>Fights the stages of the campaign in turn.</summary>
internal sealed class StageArena : IDisposable
{
    /// <summary>Stages before this one are for newcomers.</summary>
    public const int FirstForAll = 4;

    private const int Adventure = 1;
    private const int Boss = 2;
    private const int Places = 9;
    private const int MostHeroes = 5;

    /// <summary>How much stronger or weaker than they should be opponents are made to find their right strength.</summary>
    private const double Spread = 0.25;

    /// <summary>What a new player can bring to the first stages: two heroes, then those that the first minutes on the island give.</summary>
    private static readonly int[][] Newcomers = [[1, 3], [1, 3], [10, 12, 17, 32, 36]];

    private readonly Arena _arena;
    private readonly PvELevelItem[] _stages;
    private readonly TankItem[] _heroes;

    public StageArena(string content)
    {
        _arena = new Arena(content);
        TableOwners.Init();
        _stages = Campaign(BundleTables.Now.Rows<PvELevelItem>().Values);
        _heroes = [.. BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1)];
    }

    public FightValues Values { get; } = new();

    /// <summary>The stages that every player goes through.</summary>
    public static PvELevelItem[] Campaign(IEnumerable<PvELevelItem> levels) => [.. levels.Where(row => row.mPvEType is Adventure or Boss).OrderBy(row => row.mID)];

    /// <summary>The opponents of a stage; places without a hero have no tank.</summary>
    public static TrialHero[] TeamOf(PvELevelItem stage) => [.. Cells.Triples(stage.mCards).Select(card =>
    {
        var (tank, quality, level) = card;
        return new TrialHero(tank, quality, level);
    })];

    /// <summary>Lets all kinds of challengers try the stages as they are.</summary>
    public static void Run(string content, int first, int count)
    {
        using var arena = new StageArena(content);
        for (var seed = first; seed < first + count; seed++)
        {
            var number = seed % arena._stages.Length;
            arena.Fight(arena._stages[number], (Challenger)(seed / arena._stages.Length % (number < Newcomers.Length ? 3 : 2)), seed, change: 0);
        }
    }

    /// <summary>Lets equals try the stages, whose opponents are stronger one time and weaker the next.</summary>
    public static void Try(string content, int first, int count)
    {
        using var arena = new StageArena(content);
        for (var seed = first; seed < first + count; seed++)
        {
            arena.Fight(arena._stages[seed % arena._stages.Length], Challenger.Equal, seed, (new Random(seed).NextDouble() * 2 - 1) * Spread);
        }
    }

    public void Dispose() => _arena.Dispose();

    /// <param name="change">Of the strength that the opponents should have by the stage's fight value; 0 takes them as the table has them.</param>
    private void Fight(PvELevelItem stage, Challenger challenger, int seed, double change)
    {
        var own = TeamOf(stage);
        if (change != 0)
        {
            own = Values.Raise(own, stage.mLevelFightValue * Math.Exp(change));
        }

        var team = challenger switch
        {
            Challenger.Newcomer => Array.ConvertAll(Newcomers[stage.mID - 1], hero => new TrialHero(hero, BundleTables.Now.Rows<TankItem>()[hero].mQuilty)),
            Challenger.Weaker => Draw(own, stage.mLevelFightValue * 2.0 / 3, seed),
            _ => Draw(own, stage.mLevelFightValue, seed),
        };
        var outcome = _arena.Fight(LineUp(team), own, stage.mID, seed, stage.mRobotID.ToUpperInvariant()) with
        {
            Stage = stage.mID, Challenger = challenger, Strength = Math.Log((double)Values.Of(own) / stage.mLevelFightValue),
        };
        Console.WriteLine(JsonSerializer.Serialize(outcome));
    }

    /// <summary>Heroes of the stage's quality that are worth so much together.</summary>
    private TrialHero[] Draw(TrialHero[] own, double value, int seed)
    {
        var random = new Random(seed);
        return Values.Raise(
            [.. _heroes.OrderBy(_ => random.Next()).Take(Math.Min(own.Length, MostHeroes)).OrderBy(hero => hero.mPositioningShow).Select(hero => own[0] with { Tank = hero.mID })], value);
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

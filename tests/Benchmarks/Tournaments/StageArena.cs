using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Game.Config;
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
    private const int ClanBoss = 4;
    private const int Places = 9;
    private const int MostHeroes = 5;

    /// <summary>As much more or less HP than now opponents are tried with to find out how much they should have, in 1/10000.</summary>
    private const int Spread = 3000;

    /// <summary>What a new player can bring to the first stages: two heroes, then those that the first minutes on the island give.</summary>
    public static readonly int[][] Newcomers = [[1, 3], [1, 3], [10, 12, 17, 32, 36]];

    private readonly Arena _arena;
    private readonly PvELevelItem[] _stages;
    private readonly TankItem[] _heroes;

    public StageArena(string content)
    {
        _arena = new Arena(content);
        TankFactory.GetInstance().Initlize();
        ItemFactory.GetInstance().Initlize();
        PlayerFactory.GetInstance().Initlize();
        _stages = [.. BundleTables.Now.Rows<PvELevelItem>().Values.Where(row => row.mPvEType is Adventure or Boss).OrderBy(row => row.mID)];
        _heroes = [.. BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1)];
    }

    public FightValues Values { get; } = new();

    /// <summary>The opponents of a stage; places without a hero have no tank.</summary>
    public static TrialHero[] TeamOf(string mCards) => [.. Cells.Triples(mCards).Select(card =>
    {
        var (tank, quality, level) = card;
        return new TrialHero(tank, quality, level);
    })];

    /// <summary>Lets all kinds of challengers try the stages as they are.</summary>
    /// <param name="only">The stages to play, or none for all of them.</param>
    /// <param name="isTrial">Lets only equals try them, and the opponents have more HP one time and less the next.</param>
    public static void Run(string content, int first, int count, int[] only, bool isTrial)
    {
        using var arena = new StageArena(content);
        var stages = only.Length == 0 ? arena._stages : Array.FindAll(arena._stages, stage => only.Contains(stage.mID));
        for (var seed = first; seed < first + count; seed++)
        {
            var stage = stages[seed % stages.Length];
            if (isTrial)
            {
                arena.Fight(stage, Challenger.Equal, seed, stage.mOpponentHp + new Random(seed).Next(-Spread, Spread));
            }
            else
            {
                arena.Fight(stage, (Challenger)(seed / stages.Length % (stage.mID <= Newcomers.Length ? 3 : 2)), seed);
            }
        }
    }

    /// <summary>Lets teams of a part of the fight value of each clan's boss try it, and tells how much of it they take.</summary>
    public static void TryBosses(string content, int fights)
    {
        using var arena = new StageArena(content);
        foreach (var boss in BundleTables.Now.Rows<PvELevelItem>().Values.Where(row => row.mPvEType == ClanBoss))
        {
            var own = TeamOf(boss.mCards);
            for (var part = 4; part <= 12; part += 2)
            {
                var outcomes = Enumerable.Range(0, fights).Select(seed => arena._arena.Fight(
                    LineUp(arena.DrawFor(boss.mLevelFightValue * part / 10.0, own[0].Quality, seed)),
                    own,
                    boss.mID,
                    seed,
                    boss.mRobotID.ToUpperInvariant())).ToList();
                var (damage, seconds) = (outcomes.Average(outcome => outcome.Damage), outcomes.Average(outcome => outcome.Seconds));
                Console.WriteLine(FormattableString.Invariant(
                    $"{boss.mID} with {part / 10.0:0.0} of its value: {damage:0.00} of it in {seconds:0} s"));
            }
        }
    }

    public void Dispose() => _arena.Dispose();

    /// <param name="hp">What the opponents' HP differ by, where it isn't to be what the table says.</param>
    private void Fight(PvELevelItem stage, Challenger challenger, int seed, int? hp = null)
    {
        var own = TeamOf(stage.mCards);
        var team = challenger switch
        {
            Challenger.Newcomer => Array.ConvertAll(Newcomers[stage.mID - 1], hero => new TrialHero(hero, BundleTables.Now.Rows<TankItem>()[hero].mQuilty)),
            Challenger.Weaker => Draw(own, Values.Of(own) * 2.0 / 3, seed),
            _ => Draw(own, Values.Of(own), seed),
        };
        var outcome = _arena.Fight(
            LineUp(team), own, stage.mID, seed, stage.mRobotID.ToUpperInvariant(),
            usesBigSkills: challenger != Challenger.Newcomer, redHp: (hp ?? stage.mOpponentHp) - stage.mOpponentHp) with
        {
            Stage = stage.mID, Challenger = challenger, Hp = (hp ?? stage.mOpponentHp) / 10000.0,
        };
        Console.WriteLine(JsonSerializer.Serialize(outcome));
    }

    /// <summary>Five heroes that are worth so much together.</summary>
    private TrialHero[] DrawFor(double value, int quality, int seed)
    {
        var random = new Random(seed);
        var heroes = _heroes.OrderBy(_ => random.Next()).Take(MostHeroes).OrderBy(hero => hero.mPositioningShow).ToList();
        while (quality > 1 && Values.Of(heroes.Select(hero => new TrialHero(hero.mID, quality))) > value)
        {
            quality--;
        }

        return Values.Raise([.. heroes.Select(hero => new TrialHero(hero.mID, quality))], value);
    }

    /// <summary>Heroes of the stage's quality that are worth so much together; fewer where that is less than all of them are worth at once.</summary>
    private TrialHero[] Draw(TrialHero[] own, double value, int seed)
    {
        var random = new Random(seed);
        var quality = own.Where(hero => hero.Tank > 0).Min(hero => hero.Quality);
        var heroes = _heroes.OrderBy(_ => random.Next()).Take(Math.Min(own.Length, MostHeroes)).ToList();
        while (heroes.Count > 1 && Values.Of(heroes.Select(hero => new TrialHero(hero.mID, quality))) > value)
        {
            heroes.RemoveAt(0);
        }

        return Values.Raise([.. heroes.OrderBy(hero => hero.mPositioningShow).Select(hero => new TrialHero(hero.mID, quality))], value);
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

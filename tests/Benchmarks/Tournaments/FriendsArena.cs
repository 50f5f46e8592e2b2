using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Battles as friends fight them, by each rule but that of line-ups. Chance draws the heroes, all of the same level, so every seat should
/// win as often as the others, and one side as often as the other.
/// </summary>
internal static class FriendsArena
{
    private const int DefaultLevel = 20;

    /// <summary>At which heroes are about equal.</summary>
    private const int Quality = 4;
    private const int FramesBetweenLooks = 10;
    private const int MillisecondsBetweenNews = 5000;

    /// <summary>Known by their rows of GameEntry, which for most is the number of the rule.</summary>
    private static readonly BattleKind[] All =
        [.. BattleKinds.All.Where(kind => kind.Rule != RoomGameRule.enRoomGameRule_Commander).OrderBy(kind => kind.Entry)];

    public static int Kinds => All.Length;

    /// <param name="only">The one kind to play; null for all in turn.</param>
    /// <param name="level">That of all heroes.</param>
    /// <param name="isWatched">Whether every few seconds it is told who is where, and what keeps him busy.</param>
    public static void Run(string content, int first, int count, int? only, int? level, bool isWatched = false)
    {
        using var host = OwnContent.Open(content);
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).Select(row => row.mID).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            Console.WriteLine(JsonSerializer.Serialize(Fight(host, Of(only) ?? All[seed % All.Length], heroes, seed, level ?? DefaultLevel, isWatched)));
        }
    }

    public static void Write(IReadOnlyCollection<FriendsOutcome> outcomes)
    {
        foreach (var kind in outcomes.GroupBy(outcome => outcome.Kind).OrderBy(kind => kind.Key))
        {
            var seats = kind.First().Seats;
            var wins = Enumerable.Range(0, seats).Select(seat => kind.Count(battle => battle.Winner == seat)).ToArray();
            var seconds = kind.Select(battle => battle.Seconds).Order().ToArray();
            Console.WriteLine(
                $"{kind.Key,2} {NameOf(kind.Key),-34} wins {string.Join(' ', wins),-18} "
                + $"at most {wins.Max() * seats / (double)Math.Max(wins.Sum(), 1):0.00} of a share, "
                + $"{kind.Average(battle => battle.Winner < 0 ? 1.0 : 0):0 %} draws, "
                + $"{seconds[seconds.Length / 10]:0} to {seconds[seconds.Length * 9 / 10]:0} s "
                + $"({seconds.Average(time => time < 60 ? 1.0 : 0):0 %} below 60, {seconds.Average(time => time > 179 ? 1.0 : 0):0 %} by the clock), "
                + $"{kind.Average(battle => battle.Kills):0.0} kills, {kind.Average(battle => battle.Still):0 %} of the time at rest");
            WriteShares([.. kind]);
        }

        foreach (var together in outcomes.GroupBy(outcome => Of(outcome.Kind) is { HasSides: true })
            .Where(group => group.DistinctBy(outcome => outcome.Kind).Skip(1).Any()))
        {
            Console.WriteLine(together.Key ? "All between sides" : "All where everybody fights for himself");
            WriteShares([.. together]);
        }
    }

    private static void WriteShares(IReadOnlyCollection<FriendsOutcome> outcomes)
    {
        WriteShares(outcomes, "quality", (battle, seat) => [battle.Qualities[seat]]);
        WriteShares(outcomes, "upgrade", (battle, seat) => battle.Upgrades[seat]);
        WriteShares(outcomes, "hero", (battle, seat) => [battle.Heroes[seat]]);
    }

    /// <summary>How many times its share each kind of fighter wins: 1 is as often as the others.</summary>
    private static void WriteShares(IReadOnlyCollection<FriendsOutcome> outcomes, string what, Func<FriendsOutcome, int, IEnumerable<int>> kindsOf)
    {
        var seats = outcomes.Where(battle => battle.Winner >= 0).SelectMany(battle => battle.Qualities.Select((_, seat) => (battle, seat))).ToList();
        var shares = seats
            .SelectMany(seat =>
                kindsOf(seat.battle, seat.seat).Select(kind => (kind, Wins: HasWon(seat.battle, seat.seat) ? 1.0 / Expected(seat.battle) : 0)))
            .GroupBy(fighter => fighter.kind).OrderBy(kind => kind.Key)
            .Select(kind => $"{kind.Key}: {kind.Average(fighter => fighter.Wins):0.00} ({kind.Count()})");
        Console.WriteLine($"  by {what}: {string.Join(", ", shares)}");

        static double Expected(FriendsOutcome battle) => 1.0 / battle.Seats;
        static bool HasWon(FriendsOutcome battle, int seat) => (battle.Seats == 2 ? seat % 2 : seat) == battle.Winner;
    }

    private static BattleKind? Of(int? entry) => Array.Find(All, kind => kind.Entry == entry);

    private static string NameOf(int kind) => Of(kind) is { } found ? $"{found.Rule}"["enRoomGameRule_".Length..] : "";

    private static FriendsOutcome Fight(Host host, BattleKind kind, int[] heroes, int seed, int level, bool isWatched)
    {
        Scenes.Load("Physic");
        host.Frame();
        var (rule, seats) = (kind.Rule, kind.Seats);
        var random = new Random(seed);
        var drawn = heroes.OrderBy(_ => random.Next()).Take(seats).Select(hero => new TrialHero(hero, Quality, level)).ToArray();
        var end = new BattleEnd();
        var game = TrialBattle.Start(rule, drawn, seed, new RoomClock(0), isHeard: false, areFriends: true, outlet: end, map: kind.Map)!;
        var tanks = World.FindAll<Actor>().Where(tank => tank.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank)
            .OrderBy(tank => tank.getProperty(PROP_ENTITY_USERUUID, ""), StringComparer.Ordinal).ToArray<IEntity>();
        var places = Array.ConvertAll(tanks, tank => tank.BodyPosition());
        var taken = Array.ConvertAll(tanks, _ => new List<int>());
        var (begin, looks, still) = (Global.TimeNowMS(), 0, 0);
        var told = begin;
        while (!game.m_bFinish)
        {
            host.Frames(FramesBetweenLooks);
            if (isWatched && Global.TimeNowMS() >= told + MillisecondsBetweenNews)
            {
                told = Global.TimeNowMS();
                Console.WriteLine($"{(told - begin) / 1000} s");
                World.FindAll<TankAI>().ForEach(Arena.Tell);
            }

            foreach (var (i, tank) in tanks.Index())
            {
                if (tank.querySubsystem(ComponentIdDef.IID_IMiscSystem) is MiscSystem { Offer.Count: > 0 } upgrades)
                {
                    taken[i].Add(upgrades.Offer[random.Next(upgrades.Offer.Count)]);
                    upgrades.chooseAddPropUpgrade(taken[i][^1]);
                }

                // Whoever was eaten still has his hit points.
                if (tank.getProperty(PROP_ENTITY_HP, 0) < 1 || (rule == RoomGameRule.enRoomGameRule_MoveEat && tank.getProperty(PROP_ENTITY_DEATHCOUNT, 0) > 0))
                {
                    continue;
                }

                looks++;
                still += tank.BodyPosition() == places[i] ? 1 : 0;
                places[i] = tank.BodyPosition();
            }
        }

        return new FriendsOutcome(
            kind.Entry,
            game is TeamTankGame ? 2 : seats,
            end.Winner(tanks),
            (Global.TimeNowMS() - begin) / 1000.0,
            tanks.Sum(tank => tank.getProperty(PROP_ENTITY_KILLCOUNT, 0)),
            still / (double)Math.Max(looks, 1),
            Array.ConvertAll(drawn, hero => hero.Tank),
            Array.ConvertAll(drawn, hero => BundleTables.Now.Rows<TankItem>()[hero.Tank].mQuilty),
            Array.ConvertAll(taken, list => list.ToArray()));
    }

    /// <summary>Hears how a battle has ended, as the server would.</summary>
    private sealed class BattleEnd : IRoomOutlet
    {
        private CMD_FINISH_GAME_CS _result = new();

        public int GuideStep => 0;

        /// <summary>The side or the seat that has won; -1 for none.</summary>
        public int Winner(IEntity[] seats) => _result.gameResult.Count > 0
            ? Score(0).CompareTo(Score(1)) switch { > 0 => 0, < 0 => 1, _ => -1 }
            : Array.FindIndex(seats, seat => seat.getProperty(PROP_ENTITY_USERUUID, "") == _result.memberList.Find(member => member.iRank == 1)?.strUUID);

        public void TellPlayer(long connection, SCMessage message)
        {
        }

        public void TellPlayer(long connection, byte[] record, int length)
        {
        }

        public void TellServer(CSMessage message)
        {
        }

        public void TellResult(CMD_FINISH_GAME_CS result) => _result = result;

        private int Score(int side) => _result.gameResult.Find(result => (int)result.iSide == side)?.iScore ?? 0;
    }
}

/// <param name="Seats">The players who fight for themselves, or the two sides.</param>
/// <param name="Winner">The seat that has won, or -1.</param>
/// <param name="Still">The part of their time in which tanks haven't moved.</param>
internal sealed record FriendsOutcome(
    int Kind, int Seats, int Winner, double Seconds, int Kills, double Still, int[] Heroes, int[] Qualities, int[][] Upgrades);

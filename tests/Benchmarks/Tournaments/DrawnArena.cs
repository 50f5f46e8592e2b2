using System.Globalization;
using System.Numerics;
using Pimm.Core.Bundles;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Battles of three against three on fields as players could draw them. Neither side should win more often, and no tank stand still
/// because it finds no way.
/// </summary>
internal static class DrawnArena
{
    private const int Level = 20, Seats = 6, FramesBetweenLooks = 30;

    /// <summary>Who has stayed near one place for so many looks stands still. Fights take a moment, too.</summary>
    private const int Patience = 5;

    private const int Water = 2, Bricks = 12, Grass = 15;

    /// <summary>What is drawn on a field, a stretch of tiles each. The other half follows.</summary>
    private static readonly (string Name, (int Piece, int Column, int Row, int Width, int Height)[] Drawn)[] Fields =
    [
        ("lawn", []),
        ("lanes", [(Bricks, 2, 2, 1, 5), (Bricks, 5, 2, 1, 5), (Bricks, 8, 2, 1, 5), (Bricks, 11, 2, 1, 5)]),
        ("doors", [(Bricks, 0, 4, 3, 1), (Bricks, 4, 4, 14, 1)]),
        ("ponds", [(Water, 3, 3, 4, 3), (Grass, 10, 2, 4, 4)]),
        ("pocket", [(Bricks, 4, 3, 6, 1), (Bricks, 4, 7, 6, 1), (Bricks, 4, 4, 1, 3), (Bricks, 9, 4, 1, 3)]),
        ("maze", [(Bricks, 0, 3, 14, 1), (Water, 4, 6, 14, 1)]),
    ];

    public static void Run(int first, int count)
    {
        using var host = OwnContent.Open();
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).Select(row => row.mID).ToArray();
        var battles = Enumerable.Range(first, count).Select(seed => (Field: seed % Fields.Length, Outcome: Fight(host, heroes, seed))).ToList();
        foreach (var field in battles.GroupBy(battle => battle.Field))
        {
            Write(Fields[field.Key].Name, [.. field.Select(battle => battle.Outcome)]);
        }

        Write("all", [.. battles.Select(battle => battle.Outcome)]);
    }

    private static void Write(string name, IReadOnlyCollection<(int Lead, int Still)> outcomes) => Console.WriteLine(string.Create(
        CultureInfo.InvariantCulture,
        $"{name,-8} {outcomes.Count} battles, red won {outcomes.Count(one => one.Lead > 0)}, "
        + $"blue {outcomes.Count(one => one.Lead < 0)}, {outcomes.Sum(one => one.Still)} tanks stood still for half of the time"));

    private static string Draw(int kind)
    {
        var field = new int[FieldRules.TileCount];
        foreach (var (piece, left, top, width, height) in Fields[kind].Drawn)
        {
            for (var tile = 0; tile < width * height; tile++)
            {
                var place = (top + tile / width) * FieldRules.Size + left + tile % width;
                field[place] = field[FieldRules.Opposite(place)] = piece;
            }
        }

        return string.Join('\n', field.Chunk(FieldRules.Size).Select(row => string.Join(',', row)));
    }

    /// <summary>The same teams meet twice, on the other sides the second time.</summary>
    private static (int Lead, int Still) Fight(Host host, int[] heroes, int seed)
    {
        Scenes.Load("Physic");
        host.Frame();
        var (pair, isSecond) = (seed / Fields.Length / 2, seed / Fields.Length % 2);
        var random = new Random(pair * Fields.Length + seed % Fields.Length);
        var drawn = heroes.OrderBy(_ => random.Next()).Take(Seats).ToArray();
        var robots = Enumerable.Range(0, Seats).Select(seat => new TrialHero(drawn[seat ^ isSecond], Level: Level)).ToArray();
        var game = (TeamTankGame)TrialBattle.Start(
            RoomGameRule.enRoomGameRule_DIYChampionship, robots, seed, new RoomClock(0), isHeard: false, areFriends: true, Draw(seed % Fields.Length))!;
        var tanks = World.FindAll<Actor>().Where(tank => tank.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank).ToArray<IEntity>();
        var (places, stays, still, looks) = (Array.ConvertAll(tanks, tank => tank.BodyPosition()), new int[tanks.Length], new int[tanks.Length], 0);
        for (; !game.m_bFinish; looks++)
        {
            host.Frames(FramesBetweenLooks);
            foreach (var (i, tank) in tanks.Index())
            {
                var isNear = tank.getProperty(PROP_ENTITY_HP, 0) > 0 && Vector3.Distance(tank.BodyPosition(), places[i]) < 1;
                (places[i], stays[i]) = isNear ? (places[i], stays[i] + 1) : (tank.BodyPosition(), 0);
                still[i] += stays[i] > Patience ? 1 : 0;
            }
        }

        return (game.getTeamScore(0) - game.getTeamScore(1), still.Count(times => times * 2 > looks));
    }
}

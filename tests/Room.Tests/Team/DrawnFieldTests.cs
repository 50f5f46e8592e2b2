using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Rules;

namespace Pimm.Room.Tests.Team;

/// <summary>Battles on fields that players have drawn.</summary>
public sealed class DrawnFieldTests : BattleTest
{
    private const int Water = 2;

    private IEnumerable<Vector3> Fruits =>
        Game.Things.m_sceneEntityList.Select(Global.getEntityFromHandle).OfType<IEntity>().Select(fruit => fruit.BodyPosition());

    /// <summary>The middle lies behind water.</summary>
    [Fact]
    public void Fruits_grow_in_pairs_and_only_where_tanks_get()
    {
        var field = new int[FieldRules.TileCount];
        var middle = new Vector3(9.5f, 0, 11.5f);
        for (var row = 3; row <= 8; row++)
        {
            for (var column = 5; column <= 12; column++)
            {
                var tile = row * FieldRules.Size + column;
                field[tile] = field[FieldRules.Opposite(tile)] = row is 3 or 8 || column is 5 or 12 ? Water : 0;
            }
        }

        Start(field);
        var first = Fruits.ToList();
        Assert.Equal(4, first.Count);
        Assert.All(first, fruit => Assert.Contains(first, other => Vector3.Distance(fruit + other, 2 * middle) < 0.1f));
        for (var look = 0; look < 12; look++)
        {
            Fight(10);
            Assert.All(Fruits, fruit => Assert.False(IsBehindWater(fruit), $"Nobody gets to {fruit}"));
        }

        Assert.Empty(Faults);

        bool IsBehindWater(Vector3 place) => MathF.Abs(place.X - middle.X) < 4 && MathF.Abs(place.Z - middle.Z) < 6;
    }

    /// <summary>Two lanes lead from home to home, and all else is water.</summary>
    [Fact]
    public void Fruits_also_grow_between_walls()
    {
        var field = new int[FieldRules.TileCount];
        for (var tile = 0; tile < field.Length; tile++)
        {
            var (row, column) = Math.DivRem(tile, FieldRules.Size);
            field[tile] = row is > 1 and < 16 && column is not (4 or 13) ? Water : 0;
        }

        Start(field);
        Assert.Equal(4, Fruits.Count());
    }

    /// <summary>Only at the edge there are gaps.</summary>
    [Fact]
    public void Nobody_begins_in_a_wall_that_stands_before_home()
    {
        var field = new int[FieldRules.TileCount];
        for (var column = 1; column < FieldRules.Size; column++)
        {
            field[column] = field[FieldRules.Opposite(column)] = Water;
        }

        Start(field);
        Assert.All(Game.LivingPlayers, tank => Assert.True(
            RoomQueries.isPositionValidEx(tank.BodyPosition(), 0.3f, 1, Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick)),
            $"Somebody begins in the wall at {tank.BodyPosition()}"));
    }

    private void Start(int[] field)
    {
        OpenField();
        Game = TrialBattle.Start(
            RoomGameRule.enRoomGameRule_DIYChampionship,
            [.. new[] { 1, 3, 5, 7, 8, 13 }.Select(tank => new TrialHero(tank))],
            seed: 1,
            new RoomClock(0),
            drawing: string.Join('\n', field.Chunk(FieldRules.Size).Select(row => string.Join(',', row))))!;
        Fight(0.1f);
    }
}

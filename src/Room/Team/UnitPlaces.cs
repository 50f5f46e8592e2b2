using Pimm.Room.Ai;
using Pimm.Room.Battle.Field;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>
/// Where a mind puts the unit of a card: beside whoever broke into its home,
/// else behind the friend who has broken into the other one, else in front of its own.
/// </summary>
internal sealed class UnitPlaces(TeamTankGame game)
{
    private const float RoomOfUnit = 0.5f;

    private static readonly int[] Beside = [-2, -1, 1, 2];

    public Vector3 getCommanderPlace(int iNpcSide, HEntity? hFriend)
    {
        if (game.Ground.m_pblockMap is not { } map)
        {
            return Vector3.Zero;
        }

        var (column, row) = FindIntruder(map, iNpcSide) is { } intruder ? BesideOf(map, intruder)
            : game.CardField.TilesBehind(iNpcSide, hFriend) is { Count: > 0 } behind ? behind[game.Random(0, behind.Count)]
            : AtTheBorder(map, iNpcSide);
        var place = map.getTilePos(column, row) with { Y = 0 };
        return game.Queries.isPositionValid(place, RoomOfUnit, 1, RoomQueries.Obstacles) ? place : game.Queries.getValidPos(place, 16, place);
    }

    private (int Column, int Row)? FindIntruder(BlockMapInfo map, int side)
    {
        foreach (var tank in game.Thinking)
        {
            if (tank.getProperty(PROP_ENTITY_SIDE, -1) != side)
            {
                map.getTileByPos(tank.BodyPosition(), out var column, out var row);
                if (map.isInTile(column, row) && (side == 1 ? row < game.Ground.m_nRowBlue : row > map.m_MapHeight - game.Ground.m_nRowBlue))
                {
                    return (column, row);
                }
            }
        }

        return null;
    }

    private (int Column, int Row) BesideOf(BlockMapInfo map, (int Column, int Row) intruder)
    {
        var occupied = new HashSet<(int, int)>();
        foreach (var body in game.Bodies.m_staticList)
        {
            map.getTileByPos(body.Position, out var column, out var row);
            occupied.Add((column, row));
        }

        (int Column, int Row)[] free =
        [
            .. from dc in Beside
               from dr in Beside
               let tile = (Column: intruder.Column + dc, Row: intruder.Row + dr)
               where map.isInTile(tile.Column, tile.Row) && !occupied.Contains(tile)
               select tile,
        ];
        return free.Length > 0 ? free[game.Random(0, free.Length)] : intruder;
    }

    private (int Column, int Row) AtTheBorder(BlockMapInfo map, int side)
    {
        var column = game.Random(0, map.m_MapWith);
        return (column, side == 1 ? game.Ground.m_nRowBlue + game.Random(0, 2) : map.m_MapHeight - game.Ground.m_nRowBlue - 1 - game.Random(0, 2));
    }
}

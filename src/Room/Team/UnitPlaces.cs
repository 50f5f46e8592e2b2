using Pimm.Room.Ai;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Where a mind puts the unit of a card: beside whoever broke into its home, else in front of a friend.</summary>
internal sealed class UnitPlaces(TeamTankGame game)
{
    private static readonly int[] Beside = [-2, -1, 1, 2];

    public Vector3 getCommanderPlace(int iNpcSide, HEntity? hFriend)
    {
        if (game.Ground.m_pblockMap is not { } map)
        {
            return Vector3.Zero;
        }

        var (column, row) = FindIntruder(map, iNpcSide) is { } intruder ? BesideOf(map, intruder)
            : InFrontOf(map, iNpcSide, hFriend) ?? AtTheBorder(map, iNpcSide);
        var place = map.getTilePos(column, row) with { Y = 0 };
        return game.Queries.getValidPos(place, 16, place);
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

    /// <summary>Between a friend who is far ahead and the middle, in the same half of the field.</summary>
    private (int Column, int Row)? InFrontOf(BlockMapInfo map, int side, HEntity? hFriend)
    {
        if (Global.getEntityFromHandle(hFriend) is not { } friend)
        {
            return null;
        }

        map.getTileByPos(friend.BodyPosition(), out var column, out var row);
        var half = map.m_MapWith / 2;
        var place = column < half ? game.Random(0, half) : half + game.Random(0, half);
        var far = map.m_MapHeight - game.Ground.m_nRowBlue;
        var ahead = side == 1 ? row - far : game.Ground.m_nRowBlue - 1 - row;
        return ahead < 1 ? null : (place, side == 1 ? far - 2 + game.Random(0, ahead) : game.Ground.m_nRowBlue + 1 - game.Random(0, ahead));
    }

    private (int Column, int Row) AtTheBorder(BlockMapInfo map, int side)
    {
        var column = game.Random(0, map.m_MapWith);
        return (column, side == 1 ? game.Ground.m_nRowBlue + game.Random(0, 2) : map.m_MapHeight - game.Ground.m_nRowBlue - 1 - game.Random(0, 2));
    }
}

using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// The field of a battle with cards: each side has a home, in which its crystal and its towers stand, and may put heroes and buildings
/// there. On all other fields nothing of this holds.
/// </summary>
internal sealed class CardField(TankGame game)
{
    /// <summary>The middle row belongs to nobody, and neither do so many rows on each side of it.</summary>
    private const int RowsInFront = 2;

    private const float RoomOfUnit = 0.4f;

    private static readonly int Walls = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick);

    /// <summary>Divides the field, once there is one.</summary>
    public void Open()
    {
        if (game.HasCards && game.Ground.m_pblockMap is { } map)
        {
            game.Ground.m_nRowBlue = (map.m_MapHeight - 1) / 2 - RowsInFront;

            // Then whoever has more stars wins; if nobody has, there is some time more.
            game.m_gameTimeLimit = game.Energy.m_iDoulbleEnergyBegin + TankGame.D_GAME_OVERTIMEDURATION;
        }
    }

    /// <summary>
    /// Whether a side may put a hero or a building there: at home or right in front of it, where nothing is in the way. Heroes may also
    /// follow whoever has broken through.
    /// </summary>
    public bool MayGo(int side, Vector3 place, bool isHero = true)
    {
        if (!game.HasCards || game.Ground.m_pblockMap is not { } map)
        {
            return !game.HasCards;
        }

        map.getTileByPos(place, out var column, out var row);
        var reach = game.Ground.m_nRowBlue + RowsInFront;
        return map.isInTile(column, row)
            && ((side == 1 ? row < reach : row >= map.m_MapHeight - reach)
                || (isHero && LeaderOf(side) is { } leader && MayFollow(side, (column, row), leader)))
            && game.Queries.isPositionValid(place, RoomOfUnit, 1, Walls);
    }

    /// <summary>The tiles on which heroes of a side may follow the one who is farthest from home.</summary>
    public IReadOnlyList<(int Column, int Row)> TilesBehind(int side, HEntity? leader)
    {
        if (game.Ground.m_pblockMap is not { } map || TileOf(leader) is not { } first)
        {
            return [];
        }

        return
        [
            .. from row in Enumerable.Range(0, map.m_MapHeight)
               from column in Enumerable.Range(0, map.m_MapWith)
               where MayFollow(side, (column, row), first)
               select (column, row),
        ];
    }

    private bool MayFollow(int side, (int, int) tile, (int, int) leader) =>
        CardRules.MayFollow(side, tile, leader, game.Ground.m_pblockMap!.m_MapWith, game.Ground.m_pblockMap.m_MapHeight);

    private (int Column, int Row)? LeaderOf(int side) => TileOf(game.findMostFarFriend(game.getPlayerEntityBySide(side)?.getHandle()));

    private (int Column, int Row)? TileOf(HEntity? unit)
    {
        if (Global.getEntityFromHandle(unit) is not { } entity || !entity.HasBody())
        {
            return null;
        }

        // Whoever stands on a tile has his middle at its corner.
        game.Ground.m_pblockMap!.getTileByPos(entity.BodyPosition() + new Vector3(0.5f, 0, 0.5f), out var column, out var row);
        return (column, row);
    }

    /// <summary>Nobody pushes buildings about.</summary>
    public bool IsRooted(IEntity entity) => game.HasCards && entity.getProperty(PROP_ENTITY_NPC_TYPE, 0) is var type
        && (game.IsFixBuilding(type) || type == (int)enNPCType.emNPCBattleBuilding);

    /// <summary>Whether a robot of a lesson still waits for the player, and saves nothing up for then.</summary>
    public bool IsWaiting(IEntity player) =>
        game.m_bGuideBattle && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 && !game.Minds.m_tankAIMap.ContainsKey(player.getHandle());

    /// <summary>Lets robots play their hands.</summary>
    public void LetRobotsPlay()
    {
        foreach (var robot in game.HasCards ? game.LivingPlayers.ToList() : [])
        {
            if (robot.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 && !game.Minds.m_tankAIMap.ContainsKey(robot.getHandle()))
            {
                game.Minds.doUseAIByCreate(robot.getHandle(), 1, "CommanderAIPlayer");
            }
        }
    }
}

using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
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

    /// <summary>Whether a side may put a hero or a building there: at home or right in front of it, where nothing is in the way.</summary>
    public bool MayGo(int side, Vector3 place)
    {
        if (!game.HasCards || game.Ground.m_pblockMap is not { } map)
        {
            return !game.HasCards;
        }

        map.getTileByPos(place, out var column, out var row);
        var reach = game.Ground.m_nRowBlue + RowsInFront;
        return map.isInTile(column, row) && (side == 1 ? row < reach : row >= map.m_MapHeight - reach)
            && game.Queries.isPositionValid(place, RoomOfUnit, 1, Walls);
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

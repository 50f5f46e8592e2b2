using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Where the players of each side begin, and begin anew.</summary>
internal sealed class TeamStarts(TeamTankGame game)
{
    private static readonly int Obstacles = Layers.Mask(Layers.ColBrick, Layers.ColPlayer);
    private static readonly int Walls = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick);

    private readonly Dictionary<int, List<SceneItem>> m_playerStartMap = [];

    /// <summary>Whether a start is taken, in the same order.</summary>
    private readonly Dictionary<int, List<bool>> m_playerStartMapUsed = [];

    public void Add(SceneItem item)
    {
        if (!m_playerStartMap.TryGetValue(item.iScneID, out var starts))
        {
            m_playerStartMap[item.iScneID] = starts = [];
            m_playerStartMapUsed[item.iScneID] = [];
        }

        starts.Add(item);
        m_playerStartMapUsed[item.iScneID].Add(false);
    }

    /// <summary>
    /// The start that gives the tanks of a side their shape. A side without one borrows another's; null when the map has none.
    /// </summary>
    public SceneItem? First(int side) => (m_playerStartMap.GetValueOrDefault(side) ?? m_playerStartMap.Values.FirstOrDefault())?[0];

    /// <summary>Puts a new player on the first free start of its side, if there is one.</summary>
    public void selectBornPos(IEntity player)
    {
        var side = player.getProperty(PROP_ENTITY_SIDE, -1);
        if (m_playerStartMapUsed.TryGetValue(side, out var used) && used.IndexOf(false) is >= 0 and var free)
        {
            used[free] = true;
            Put(player, m_playerStartMap[side][free]);
        }
    }

    /// <summary>Puts a player back to the first start of its side, or to another one if somebody stands there.</summary>
    public void PutBack(IEntity player)
    {
        if (player.Body() is { } body && body.Exists() && First(player.getProperty(PROP_ENTITY_SIDE, -1)) is { } start)
        {
            body.JumpTo(PlaceOf(start));
            game.selectEmptyPos(player.getHandle(), body);
        }
    }

    /// <summary>Moves an object to the first start of the tank's side where nothing is in the tank's way, if there is one.</summary>
    public void selectEmptyPos(HEntity hEntity, SceneObject place)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player || player.Body() is not { } body || !body.Exists())
        {
            return;
        }

        foreach (var start in m_playerStartMap.GetValueOrDefault(player.getProperty(PROP_ENTITY_SIDE, -1), []))
        {
            // The tank itself may stand there.
            if (game.Queries.HasRoom(body, PlaceOf(start), Obstacles))
            {
                place.JumpTo(PlaceOf(start));
                return;
            }
        }
    }

    private void Put(IEntity player, SceneItem start)
    {
        if (player.Body() is { } body && body.Exists())
        {
            body.JumpTo(PlaceOf(start));
        }
    }

    /// <summary>Players also draw walls where tanks begin. Behind them, at home, there is always room.</summary>
    private Vector3 PlaceOf(SceneItem start)
    {
        const int RowsAtHome = 2;
        var place = start.pos.ToVector3();
        var back = new Vector3(0, 0, MathF.Sign(place.Z - game.Ground.m_MapCenterPos.Z));
        for (var row = 0; row < RowsAtHome && game.Kind is { IsDrawn: true } && !RoomQueries.isPositionValidEx(place, 0.4f, 1, Walls); row++)
        {
            place += back;
        }

        return place;
    }
}

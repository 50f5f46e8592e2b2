using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Lets the heroes of commanders make way for each other: those on the ground, and those above it.</summary>
internal sealed class RoomCrowds(TankGame game)
{
    private static readonly int Walls = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick);

    private readonly Crowd m_crowd = new();
    private readonly Crowd m_crowd2 = new();

    /// <summary>Whether anybody makes way at all.</summary>
    public bool m_bEnableCollision { get; set; }

    /// <summary>From now on others make way for an entity, and it for them.</summary>
    public void CreateAgent(IEntity entity, bool bAirUnits)
    {
        if (m_bEnableCollision && entity.Body() is { } body && body.Exists())
        {
            entity.setObjectProperty(PROP_ENTITY_CROWDAGENT, (bAirUnits ? m_crowd2 : m_crowd).Add(body));
        }
    }

    public void Forget(IEntity entity)
    {
        if (entity.getObjectProperty(PROP_ENTITY_CROWDAGENT) is CrowdAgent agent)
        {
            m_crowd.Remove(agent);
            m_crowd2.Remove(agent);
            entity.setObjectProperty(PROP_ENTITY_CROWDAGENT, null);
        }
    }

    /// <summary>An entity has moved by itself.</summary>
    public void Follow(IEntity entity, Vector3 place, Vector3 way)
    {
        if (m_bEnableCollision && entity.getObjectProperty(PROP_ENTITY_CROWDAGENT) is CrowdAgent agent)
        {
            agent.Position = place;
            agent.Way = way == Vector3.Zero ? agent.Way : Vector3.Normalize(way);
        }
    }

    public void UpdateCrowd()
    {
        if (m_bEnableCollision)
        {
            UpdateCrowdImpl(m_crowd);
            UpdateCrowdImpl(m_crowd2);
        }
    }

    private void UpdateCrowdImpl(Crowd crowd)
    {
        crowd.Separate();
        foreach (var agent in crowd.Agents)
        {
            if (agent is null || !agent.Body.Exists() || agent.Position == agent.Body.Position with { Y = 0 })
            {
                continue;
            }

            var entity = agent.Body.Get<UserData>()?.m_data;
            if ((entity is not null && (TankGame.StandsStill(entity) || game.CardField.IsRooted(entity)))
                || !game.Queries.isPositionValid(agent.Position, 0.5f, 1, Walls))
            {
                agent.Position = agent.Body.Position with { Y = 0 };
                continue;
            }

            agent.Body.Position = agent.Position;
            if (entity is not null)
            {
                game.Sight.replicateMove(entity, RoomMoves.StepTime);
                game.Sight.updatePlayerGrid(entity.getHandle(), true);
            }
        }
    }
}

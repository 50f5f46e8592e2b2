using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Moves tanks, and tells the players who can see it.</summary>
internal sealed class RoomMoves(TankGame game)
{
    public void tickGunRotation()
    {
    }

    public void processAllMoveAck()
    {
    }

    public void sendReplicateMove()
    {
    }

    public void updatePlayerGrid(HEntity? hEntity, bool bNotify)
    {
    }

    /// <summary>From now on others make way for an entity, and it for them.</summary>
    public void JoinCrowd(IEntity entity, bool air)
    {
    }

    /// <summary>An entity has gone: nobody is to hear of its moves.</summary>
    public void Forget(IEntity entity)
    {
    }

    public int performEntityMove(HEntity? hEntity, IReadOnlyList<MoveSave> moves, float maxFrameTime)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } tank || tank.Body() is not { } body || !body.Exists())
        {
            return 0;
        }

        foreach (var move in moves)
        {
            var time = move.timeStamp - tank.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f);
            var turn = Angles3.FromHeading(float.DegreesToRadians(move.rotation));
            var way = Vector3.Transform(Vector3.UnitX, turn) * Math.Clamp(move.speed, 0, tank.getProperty(PROP_ENTITY_MAXSPEED, 0f)) * time;
            if (game.Bodies.isPositionValid(body.Position + way, 0.4f, 1, Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick)))
            {
                body.Position += way;
            }

            body.Rotation = turn;
            tank.setProperty(PROP_ENTITY_LAST_TIMESTAMP, move.timeStamp);
        }

        return 0;
    }
}

using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// Moves entities as clients and minds say they have moved, and is the judge of it: nobody is faster than allowed or drives
/// through walls. A client that ended elsewhere hears where its tank stands.
/// </summary>
internal sealed class RoomMoves(TankGame game)
{
    /// <summary>Seconds of a tick.</summary>
    public const float StepTime = 0.04f;

    /// <summary>A sample may last so many frames.</summary>
    public const float m_maxSingleMoveParam = 2.5f;

    /// <summary>Half the width of what of a tank is never in a wall.</summary>
    public const float Core = 0.2f;

    // From so many frames on a tank could jump over a wall.
    private const float LongSample = 1.5f;
    private const float Tolerance = 0.1f;

    /// <summary>How far a robot slides along a wall, so that it doesn't get stuck.</summary>
    private const float Slide = 0.05f;

    private const int SecondsBetweenAcks = 2;

    private static readonly int Ground = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick);
    private static readonly int Air = Layers.Mask(Layers.ColBrick, Layers.ColPlayer);
    private static readonly int Walls = Layers.Mask(Layers.ColBrick, Layers.ColPlayer, Layers.ColRiverBrick);

    private readonly List<Collider> _touched = [];
    private readonly List<Hit> _hits = [];

    /// <summary>Layers that stop a tank.</summary>
    public int m_iSingleMoveFilter { get; set; } = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick, Layers.ColGrass);

    /// <summary>Applies the samples of a client or a mind, in their order, and answers the client if one of them failed.</summary>
    /// <param name="maxFrameTime">Milliseconds.</param>
    /// <param name="maxSpeed">For moves that somebody else forces on the entity; its own are as fast as it can go.</param>
    public int performEntityMove(HEntity? hEntity, IReadOnlyList<MoveSave> moves, float maxFrameTime, float? maxSpeed = null)
    {
        if (moves.Count == 0 || Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return 0;
        }

        var good = entity.getProperty(PROP_ENTITY_HP, 0) > 0;
        if (good)
        {
            for (var i = 0; i < moves.Count; i++)
            {
                good &= performSingleMove(entity, moves[i], maxFrameTime, maxSpeed ?? entity.getProperty(PROP_ENTITY_MAXSPEED, 0f));
            }
        }
        else if (float.IsFinite(moves[^1].timeStamp))
        {
            entity.setProperty(PROP_ENTITY_LAST_TIMESTAMP, moves[^1].timeStamp);
        }

        game.Bites.EatAround(entity);
        if (!game.IsCommander && entity.Exists())
        {
            SetFlag(entity, PROP_ENTITY_NEED_ACKMOVE, true);
            if (!good)
            {
                entity.setProperty(PROP_ENTITY_MOVE_ACKFAIL, 1);
                processMoveAck(entity, true);
            }
        }

        return 0;
    }

    /// <summary>Answers what clients have moved since the last time, now and then.</summary>
    public void processAllMoveAck()
    {
        if (game.IsCommander)
        {
            return;
        }

        foreach (var player in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(player) is { } entity)
            {
                processMoveAck(entity, false);
            }
        }
    }

    public void processMoveAck(IEntity entity, bool bForce)
    {
        if (entity.getProperty(PROP_ENTITY_NEED_ACKMOVE, 0) == 0)
        {
            return;
        }

        var failed = entity.getProperty(PROP_ENTITY_MOVE_ACKFAIL, 0) != 0;
        if (!failed && !bForce && Global.TimeNowS() <= entity.getProperty(PROP_ENTITY_LASTMOVE_ACKTIME, 0) + SecondsBetweenAcks)
        {
            return;
        }

        if (entity.HasClient)
        {
            var answer = new CMD_MOVE_SC { bAckGood = !failed, timeStamp = entity.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f) };
            if ((failed || bForce) && entity.Body() is { } body && body.Exists())
            {
                (answer.serverPos, answer.serverRotation) = (body.Position.ToProtocol(), Geometry.quaternion2ClientAngle(body.Rotation));
            }

            entity.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_MOVE, scMove = answer });
        }

        entity.setProperty(PROP_ENTITY_NEED_ACKMOVE, 0);
        entity.setProperty(PROP_ENTITY_LASTMOVE_ACKTIME, Global.TimeNowS());
        entity.setProperty(PROP_ENTITY_MOVE_ACKFAIL, 0);
    }

    /// <summary>A step of what moves by itself: a ball. False when something is in the way.</summary>
    public static bool performEntityMoveEx(IEntity entity, Vector3 moveDir, float deltaTime, float speed, List<Collider> touched)
    {
        if (entity.getProperty(PROP_ENTITY_BAN_MOVE, 0) != 0 || entity.Body() is not { } body || body.Get<Collider>() is not { } own)
        {
            return false;
        }

        body.Rotation = Geometry.Towards(moveDir);
        var end = body.Position + moveDir * deltaTime * speed;
        RoomQueries.OverlapAnyMultiple(own, end, Ground, touched);
        if (touched.Count > 0)
        {
            return false;
        }

        body.Position = end with { Y = 0 };
        entity.SetEvent<EventArgs_Move>(EntityEventDef.EVENT_ENTITY_MOVE);
        return true;
    }

    /// <summary>A sample that nothing can stop.</summary>
    public void MoveFreely(IEntity entity, MoveSave move, float maxFrameTime)
    {
        if (entity.getProperty(PROP_ENTITY_BAN_MOVE, 0) != 0 || entity.Body() is not { } body || !body.Exists())
        {
            return;
        }

        var (seconds, way) = Measure(entity, move, Geometry.Ahead(-move.rotation), maxFrameTime, entity.getProperty(PROP_ENTITY_MAXSPEED, 0f));
        body.Rotation = Geometry.FromYaw(-move.rotation);
        body.Position += way;
        Finish(entity, move, seconds);
    }

    /// <returns>False when the client ended somewhere else.</returns>
    private bool performSingleMove(IEntity entity, MoveSave move, float maxFrameTime, float maxSpeed)
    {
        if (entity.getProperty(PROP_ENTITY_BAN_MOVE, 0) != 0 || entity.Body() is not { } body || !body.Exists() || !IsSound(move))
        {
            return false;
        }

        var ahead = Geometry.Ahead(-move.rotation);
        var (seconds, way) = Measure(entity, move, ahead, maxFrameTime, maxSpeed);
        body.Rotation = Geometry.FromYaw(-move.rotation);
        var start = body.Position;
        var end = start + way;
        if (body.Get<Collider>() is { } own)
        {
            var isAirborne = entity.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCAirArmy;
            RoomQueries.OverlapAnyMultiple(own, end, isAirborne ? Air : m_iSingleMoveFilter, _touched);
            end = PushOut(entity, own, end, ahead, out var inGrass);
            if ((seconds > LongSample * maxFrameTime / 1000 && _touched.Count > 0 && IsWallBetween(own, start, end))
                || (!isAirborne && _touched.Count > 0 && IsInWall(end) && !IsInWall(start)))
            {
                end = start;
            }

            if (!game.IsCommander && entity.getProperty(PROP_ENTITY_ISBOSS, 0) == 0)
            {
                SetFlag(entity, PROP_ENTITY_IN_GRASS, inGrass);
            }
        }

        end.Y = 0;
        body.Position = end;
        game.Crowds.Follow(entity, end, way);
        Finish(entity, move, seconds);
        return move.resultPos is { } result && Vector3.DistanceSquared(end, new Vector3(result.x, result.y, result.z)) <= Tolerance * Tolerance;
    }

    private static bool IsSound(MoveSave move) =>
        float.IsFinite(move.timeStamp) && float.IsFinite(move.speed) && float.IsFinite(move.rotation) && float.IsFinite(move.shootRotation);

    private static (float Seconds, Vector3 Way) Measure(IEntity entity, MoveSave move, Vector3 ahead, float maxFrameTime, float maxSpeed)
    {
        var seconds = Math.Clamp(move.timeStamp - entity.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f), 0, maxFrameTime / 1000 * m_maxSingleMoveParam);
        var speed = Math.Clamp(move.speed, 0, Math.Max(maxSpeed, 0));
        return (seconds, ahead * seconds * speed);
    }

    private void Finish(IEntity entity, MoveSave move, float seconds)
    {
        entity.setProperty(PROP_ENTITY_GUN_ROTATION, YawOf(move.shootRotation));
        entity.setProperty(PROP_ENTITY_LAST_TIMESTAMP, move.timeStamp);
        game.Sight.replicateMove(entity, seconds);
        entity.SetEvent<EventArgs_Move>(EntityEventDef.EVENT_ENTITY_MOVE);
    }

    /// <summary>Writing an int tells everybody, also when it stays the same.</summary>
    private static void SetFlag(IEntity entity, int key, bool value)
    {
        if (entity.getProperty(key, 0) != 0 != value)
        {
            entity.setProperty(key, value ? 1 : 0);
        }
    }

    /// <summary>The yaw of a heading, from -180 to 180.</summary>
    private static float YawOf(float heading) => -MathF.IEEERemainder(heading, 360);

    /// <summary>Where a tank ends that everything it touches pushes away.</summary>
    private Vector3 PushOut(IEntity entity, Collider own, Vector3 end, Vector3 ahead, out bool inGrass)
    {
        inGrass = false;
        var (radius, push) = (own is CapsuleCollider capsule ? capsule.Radius : 1, Vector3.Zero);
        foreach (var other in _touched)
        {
            if (other.Object.Layer == Layers.ColGrass)
            {
                inGrass = true;
                continue;
            }

            if (other == own || (game.Bites.IsOn && !game.Bites.PushesAside(own, other)))
            {
                continue;
            }

            var nearest = other.NearestPoint(end);
            var away = (end - nearest) with { Y = 0 };
            var distance = away.Length();
            var depth = Math.Clamp(radius - distance, 0, radius);
            if (distance > depth)
            {
                push += away / distance * depth;
                if (entity.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) != 0)
                {
                    push += Aside(ahead, away) * Slide;
                }
            }
            else
            {
                push += away;
            }
        }

        return end + push;
    }

    /// <summary>To that side of a way which leads around a wall.</summary>
    private static Vector3 Aside(Vector3 ahead, Vector3 awayFromWall)
    {
        var left = new Vector3(-ahead.Z, 0, ahead.X);
        return Vector3.Cross(ahead, -awayFromWall).Y > 0 ? left : -left;
    }

    /// <summary>
    /// Whether more of a tank than its edge would be in a wall. What pushes it away in a corner isn't always enough, and in a wall
    /// nobody could hit it.
    /// </summary>
    public static bool IsInWall(Vector3 place) => !RoomQueries.isPositionValidEx(place, Core, 1, Ground);

    private bool IsWallBetween(Collider own, Vector3 start, Vector3 end)
    {
        own.Object.Space.CastAll(own.SolidAt(start), end - start, _hits, Vector3.Distance(start, end), Walls);
        foreach (var hit in _hits)
        {
            if (hit.Collider.Object != own.Object)
            {
                return true;
            }
        }

        return false;
    }
}

using Pimm.Core.Events;
using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>What a tank is in the middle of: a fight, or a run with the ball. And how angry it is.</summary>
internal sealed class FightStates(TankGame game)
{
    /// <summary>A kick needs room in front of the gun: so far ahead, and so wide.</summary>
    private const float KickAhead = 1.8f;

    private const float KickWidth = 1;

    // How a ball rolls.
    private const float KickSpeed = 10;
    private const float KickDistance = 6;

    private const float BallRadius = 0.4f;

    /// <summary>Nearer to a tank the ball would still be at its feet.</summary>
    private const float OutOfTouch = 1;

    /// <summary>The ways that a ball can take, in degrees beside the gun: the straight one wherever there is room.</summary>
    private static readonly float[] Turns = [0, 45, -45, 90, -90, 135, -135, 180];

    /// <summary>Whoever fights doesn't heal by itself.</summary>
    public void EnterOrLeaveFightingState(HEntity? hEntity, bool bEnterOrLeave)
    {
        if (!game.m_csvGameRule.m_csvbIsAutoCure || Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return;
        }

        if (!bEnterOrLeave)
        {
            entity.setProperty(PROP_ENTITY_FIGHTING_STATE, 0);
            entity.SetEvent<EventArgs_fighting>(EntityEventDef.EVENT_LEAVE_FIGHTING_STATE);
            return;
        }

        entity.setProperty(PROP_ENTITY_LAST_FIGHTING_TIME, Global.TimeNowS());
        if (entity.getProperty(PROP_ENTITY_FIGHTING_STATE, 0) == 0)
        {
            entity.setProperty(PROP_ENTITY_FIGHTING_STATE, 1);
            entity.SetEvent<EventArgs_fighting>(EntityEventDef.EVENT_ENTER_FIGHTING_STATE);
        }
    }

    public static void EnterOrLeaveHoldSoccerState(HEntity? hEntity, bool bEnterOrLeave)
    {
        if (Global.getEntityFromHandle(hEntity) is { } entity && !(bEnterOrLeave && entity.getProperty(EVENT_HOLDSOCCER_STATE, 0) != 0))
        {
            entity.setProperty(EVENT_HOLDSOCCER_STATE, bEnterOrLeave ? 1 : 0);
            entity.SetEvent<EventArgs_Hold>(bEnterOrLeave ? EntityEventDef.EVENT_ENTER_HOLDSOCCER_STATE : EntityEventDef.EVENT_LEAVE_HOLDSOCCER_STATE);
        }
    }

    /// <returns>True when a wall is in the way of a kick.</returns>
    public static bool isCanPlayOutSoccer(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return false;
        }

        var place = entity.BodyPosition() + Geometry.Ahead(entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f)) * KickAhead;
        return !RoomQueries.isPositionValidEx(place, KickWidth, 0.5f, Layers.Mask(Layers.ColBrick));
    }

    /// <summary>
    /// Whoever has carried the ball has it no longer: it rolls on the way that the gun points, or lies where he has fallen.
    /// Nobody could fetch it out of a wall.
    /// </summary>
    public void dropSoccer(HEntity? hEntity)
    {
        if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Soccer || Global.getEntityFromHandle(hEntity) is not { } player
            || game.Things.m_sceneEntityList.Exists(thing =>
                Global.getEntityFromHandle(thing)?.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID))
        {
            return;
        }

        var (gun, isAlive) = (player.getProperty(PROP_ENTITY_GUN_ROTATION, 0f), player.getProperty(PROP_ENTITY_HP, 0) > 0);
        var (yaw, ahead) = isAlive ? FindRoom(player.BodyPosition(), gun) : (gun, 0);
        var place = player.BodyPosition() + Geometry.Ahead(yaw) * ahead;
        var ball = new FastPropset2();
        ball.setFloat(PROP_EFFECT_XPOS, place.X);
        ball.setFloat(PROP_EFFECT_ZPOS, place.Z);
        ball.setFloat(PROP_EFFECT_ROTATION, yaw);
        ball.setInt(PROP_EFFECT_MOVEABLE, isAlive ? 1 : 0);
        ball.setFloat(PROP_EFFECT_SPEED, KickSpeed);
        ball.setFloat(PROP_EFFECT_MAXDISTANCE, KickDistance);
        game.createSceneEntity(TankGame.D_SOCCER_ENTITY_ID, ball);
    }

    /// <summary>Anger for a big skill. It is full at 100; how far it goes beyond that is chance.</summary>
    public void addAnger(HEntity? hEntity, int iAdd)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return;
        }

        var old = entity.getProperty(PROP_ENTITY_ANGER, 0);
        var anger = Math.Clamp(old + iAdd, 0, Actor.D_ANGER_MAX);
        entity.setProperty(PROP_ENTITY_ANGER, Overflow(anger));
        if (anger < Actor.D_ANGER_MAX || old < Actor.D_ANGER_MAX)
        {
            game.broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_REQ_BIGSKILLSTATE,
                scReqBigSkillState = new CMD_REQ_BIGSKILLSTATE_SC
                {
                    entityHandle = Global.HEntityToInt(hEntity),
                    iBigSkillState = anger >= Actor.D_ANGER_MAX ? enBigSkillState.enBigSkillState_Full : enBigSkillState.enBigSkillState_NotFull,
                },
            });
        }
    }

    public static int Overflow(int anger) => anger < Actor.D_ANGER_MAX ? anger : Actor.D_ANGER_MAX + Global.Chance.Range(0, 10);

    /// <summary>The way on which a ball leaves a tank, and how far ahead it begins.</summary>
    private static (float Yaw, float Ahead) FindRoom(Vector3 tank, float gun)
    {
        const float Step = 0.2f;
        foreach (var turn in Turns)
        {
            for (var ahead = KickAhead; ahead >= OutOfTouch; ahead -= Step)
            {
                if (RoomQueries.isPositionValidEx(tank + Geometry.Ahead(gun + turn) * ahead, BallRadius, 1, Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick)))
                {
                    return (gun + turn, ahead);
                }
            }
        }

        return (gun, 0);
    }
}

using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// The circle in which players survive. It shrinks in stages: a warning, the shrinking itself, and a while to breathe. The
/// circle is an NPC whose trigger is as wide as it. Whoever is outside stands in smoke, which is a buff.
/// </summary>
internal sealed class ShrinkCircle(TankGame game)
{
    /// <summary>The kind of poison cloud that is this circle. Others are walls of gas.</summary>
    public const int Cloud = 2;

    /// <summary>Seconds between two steps of the shrinking.</summary>
    private const int m_tTimeTickInterval = 2;

    private const int SecondsAfterTheLast = 120;
    private const float SmallestRadius = 0.5f;

    /// <summary>Tiles that one should keep between oneself and the smoke.</summary>
    private const float Margin = 1.5f;

    private readonly List<stShringkSetting> m_vecShrinkSetting = [];
    private readonly MoveSave _step = new();
    private stShringkSetting m_curSetting;
    private enShinkCircleState m_iState;
    private enShinkCircleState m_notifiedState;
    private int m_iShrinkID = -1;
    private int m_tBeginTimeMove;
    private int m_iReduceTimePassed;
    private Vector3 mapFromPos;
    private Vector3 mapToPos;
    private float mapFromRadius;
    private float mapToRadius;
    private float m_fTimeTickRadius;
    private HEntity? m_hEntity;

    private int _lastLook;

    /// <summary>No stage has begun yet.</summary>
    public bool IsIdle => m_iState == enShinkCircleState.enReduceShinkState_Init;

    /// <summary>Reads the stages, in games that have a circle.</summary>
    public void ReadStages()
    {
        m_vecShrinkSetting.Clear();
        if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Survive || game.m_csvGameRule.m_csvPoisonCloud != Cloud)
        {
            return;
        }

        foreach (var row in TableRow.All("ShrinkSetting"))
        {
            var (appears, warning, reduce) = (row.Int("AppearTime"), row.Int("WarningTime"), row.Int("ReduceTime"));
            if (m_vecShrinkSetting.Count > 0)
            {
                m_vecShrinkSetting[^1] = m_vecShrinkSetting[^1] with { tEnd = appears };
            }

            m_vecShrinkSetting.Add(
                new stShringkSetting(appears, warning, Math.Max(reduce, 1), appears + reduce + warning + SecondsAfterTheLast, row.Float("Radius")));
        }
    }

    /// <summary>The NPC that stands for the circle has come.</summary>
    public void Bind(IEntity circle, float radius)
    {
        m_hEntity = circle.getHandle();

        // It has come with the body of a tank, which shots would push about.
        game.Bodies.detachShape(m_hEntity, Layers.Mask(Layers.ColPlayer));
        mapFromPos = mapToPos = circle.BodyPosition() with { Y = 0 };
        mapFromRadius = mapToRadius = radius;
    }

    public void tickShrinkCircle()
    {
        if (m_vecShrinkSetting.Count == 0)
        {
            return;
        }

        var now = Global.TimeNowS();
        m_iReduceTimePassed = now - game.m_gameBeginTime;
        FindStage();
        if (m_notifiedState != m_iState)
        {
            m_notifiedState = m_iState;
            Begin(now);
        }

        if (now - m_tBeginTimeMove >= m_tTimeTickInterval)
        {
            moveShrinkCircle();
            m_tBeginTimeMove = now;
        }

        if (now != _lastLook && Global.getEntityFromHandle(m_hEntity) is { } circle)
        {
            _lastLook = now;
            Choke(circle);
        }
    }

    /// <summary>How deep a place lies in the smoke, as it will be when it next stands still; 0 inside, and where there is none.</summary>
    public float DepthOf(Vector3 place) =>
        IsIdle || m_hEntity is null ? 0 : MathF.Max(Distance(place, mapToPos) - mapToRadius, 0);

    /// <summary>The nearest place to another one that is well out of the smoke.</summary>
    public Vector3 NearestOutside(Vector3 place)
    {
        var reach = MathF.Max(mapToRadius - Margin, 0);
        return Distance(place, mapToPos) <= reach ? place : mapToPos + Geometry.OnGround(place - mapToPos) * reach;
    }

    /// <summary>What clients draw; null while there is no circle.</summary>
    public CMD_RECEIVE_SHRINK_CIRCLE_SC? Describe() => m_vecShrinkSetting.Count == 0 ? null : new CMD_RECEIVE_SHRINK_CIRCLE_SC
    {
        iState = m_iState,
        posSrc = mapFromPos.ToProtocol(),
        fRadiusSrc = mapFromRadius,
        posDst = mapToPos.ToProtocol(),
        fRadiusDst = mapToRadius,
        iReduceTime = m_curSetting.ReduceTime,
        iReduceTimePassed = m_iReduceTimePassed,
    };

    /// <summary>For somebody who comes in the middle of it: how large it is now, and how long it still shrinks.</summary>
    public void TellNews(IEntity player)
    {
        if (Global.getEntityFromHandle(m_hEntity) is null || Describe() is not { } now)
        {
            return;
        }

        if (m_iState == enShinkCircleState.enReduceShinkState_Begin)
        {
            now.iReduceTime = Math.Max(m_curSetting.AppearTime + m_curSetting.WarningTime + m_curSetting.ReduceTime - m_iReduceTimePassed, 0);
            now.fRadiusSrc = float.Lerp(mapToRadius, mapFromRadius, now.iReduceTime / (float)m_curSetting.ReduceTime);
        }

        player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_RECEIVE_SHRINK_CIRCLE, scReceiveShrinkCircle = now });
    }

    private static float Distance(Vector3 place, Vector3 other) => ((place - other) with { Y = 0 }).Length();

    /// <summary>Smoke takes the breath of those who are in it, and of nobody else.</summary>
    private void Choke(IEntity circle)
    {
        var radius = m_iState == enShinkCircleState.enReduceShinkState_Begin ? circle.getProperty(PROP_ENTITY_RADIUS, 0f) : mapFromRadius;
        foreach (var player in game.LivingPlayers)
        {
            var isChoking = player.Buffs?.getBuffFromBaseID(RoomBuffs.Smoke) is not null;
            if (player.getProperty(PROP_ENTITY_HP, 0) < 1 || isChoking == Distance(player.BodyPosition(), circle.BodyPosition()) > radius)
            {
                continue;
            }

            if (isChoking)
            {
                player.Buffs?.delBuffByID(RoomBuffs.Smoke);
            }
            else
            {
                player.Buffs?.addBuff(RoomBuffs.Smoke, circle.getHandle(), FastPropset2.Empty, 1);
            }
        }
    }

    private void FindStage()
    {
        // The first row only says how large the circle is before it shrinks.
        for (var i = 1; i < m_vecShrinkSetting.Count; i++)
        {
            var stage = m_vecShrinkSetting[i];
            var shrinks = stage.AppearTime + stage.WarningTime;
            if (m_iReduceTimePassed <= stage.AppearTime || m_iReduceTimePassed > stage.tEnd)
            {
                continue;
            }

            m_curSetting = stage;
            m_iState = m_iReduceTimePassed <= shrinks ? enShinkCircleState.enReduceShinkState_Ready
                : m_iReduceTimePassed <= shrinks + stage.ReduceTime ? enShinkCircleState.enReduceShinkState_Begin
                : enShinkCircleState.enReduceShinkState_End;
            if (m_iShrinkID != i + 1)
            {
                (m_iShrinkID, m_notifiedState) = (i + 1, enShinkCircleState.enReduceShinkState_Init);
            }

            return;
        }
    }

    private void Begin(int now)
    {
        switch (m_iState)
        {
            case enShinkCircleState.enReduceShinkState_Ready:
                (mapToPos, mapToRadius) = (mapFromPos, m_curSetting.Radius);
                game.broadcastMsgForShrinkCircle();
                break;

            case enShinkCircleState.enReduceShinkState_Begin:
                m_tBeginTimeMove = now;
                m_fTimeTickRadius = (mapFromRadius - mapToRadius) / m_curSetting.ReduceTime * m_tTimeTickInterval;
                if (Global.getEntityFromHandle(m_hEntity) is { } circle)
                {
                    circle.setProperty(
                        PROP_ENTITY_MAXSPEED, Vector3.Distance(mapFromPos, mapToPos) / (m_curSetting.ReduceTime * RoomMoves.m_maxSingleMoveParam));
                    circle.setProperty(PROP_ENTITY_RADIUS, mapFromRadius);
                }

                game.broadcastMsgForShrinkCircle();
                moveShrinkCircle();
                break;

            case enShinkCircleState.enReduceShinkState_End:
                game.broadcastMsgForShrinkCircle();
                (mapFromPos, mapFromRadius) = (mapToPos, mapToRadius);
                break;
        }
    }

    /// <summary>Makes the circle a step smaller, and moves it a step to where it will end.</summary>
    private void moveShrinkCircle()
    {
        if (m_iState != enShinkCircleState.enReduceShinkState_Begin || Global.getEntityFromHandle(m_hEntity) is not { } circle)
        {
            return;
        }

        var radius = circle.getProperty(PROP_ENTITY_RADIUS, 0f) - m_fTimeTickRadius;
        radius = radius < 0 ? SmallestRadius : radius;
        circle.setProperty(PROP_ENTITY_RADIUS, radius);
        game.Bodies.detachShape(m_hEntity, Layers.Mask(Layers.ColMoveableTrigger));
        game.Bodies.attachCapsuleShape(m_hEntity, radius, Layers.ColMoveableTrigger);

        var way = Geometry.OnGround(mapToPos - mapFromPos);
        if (way != Vector3.Zero && circle.getProperty(PROP_ENTITY_HP, 0) > 0)
        {
            const float FrameTime = m_tTimeTickInterval * 1000;
            _step.speed = circle.getProperty(PROP_ENTITY_MAXSPEED, 0f);
            _step.rotation = -Geometry.YawOf(way);
            _step.shootRotation = -circle.getProperty(PROP_ENTITY_GUN_ROTATION, 0f);
            _step.timeStamp = circle.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f) + FrameTime;
            game.Moves.MoveFreely(circle, _step, FrameTime);
        }
    }

    /// <param name="AppearTime">Seconds from the beginning of the game to the warning.</param>
    private readonly record struct stShringkSetting(int AppearTime, int WarningTime, int ReduceTime, int tEnd, float Radius);
}

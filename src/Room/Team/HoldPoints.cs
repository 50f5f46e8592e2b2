using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>
/// Places that a side takes by keeping a tank on them alone, and that then score for it. Each may have a guard, which grows
/// stronger with time.
/// </summary>
internal sealed class HoldPoints(TeamTankGame game)
{
    private static readonly int Tanks = Layers.Mask(Layers.ColPlayer);

    /// <summary>The guards as the scene has them, by the numbers of their points.</summary>
    private readonly Dictionary<int, PreCreateNpc> _posts = [];

    /// <summary>The points whose guards were beaten, and when they come back, in seconds.</summary>
    private readonly Queue<(int Point, int Time)> _returns = [];

    /// <summary>The bodies of the points, by number.</summary>
    public SortedDictionary<int, SceneObject> m_fortressMap { get; } = [];

    /// <summary>The guards of the points.</summary>
    public SortedDictionary<int, HEntity> m_fortressMonsterMap { get; } = [];

    public SortedDictionary<int, FortressHold> m_fortressHold { get; } = [];

    /// <summary>Seconds that a tank must stay to take a point.</summary>
    public int m_holdFortressTime { get; set; } = 3;

    public int m_holdParam { get; set; }

    /// <summary>Seconds until a beaten guard revives.</summary>
    public int m_fortressMonsterReliveNeed { get; set; } = 30;

    /// <summary>Seconds for a level of the guards.</summary>
    public int m_fortressLevelInterval { get; set; } = 60;

    /// <summary>Experience for taking a point.</summary>
    public int m_iHoldExp { get; set; }

    /// <summary>Under rules in which points score, all are free at the beginning.</summary>
    public void Open()
    {
        if (game.Score.m_iScoreTakePoint > 0)
        {
            m_fortressMap.Keys.ToList().ForEach(id => m_fortressHold.TryAdd(id, new FortressHold { iOwnSide = -1 }));
        }
    }

    /// <summary>The point that has a place on it; -1 for none.</summary>
    public int NumberAt(Vector3 place)
    {
        foreach (var (id, body) in m_fortressMap)
        {
            if (body.Get<Collider>()?.Bounds is { } bounds && bounds.Contains(place with { Y = bounds.Center.Y }))
            {
                return id;
            }
        }

        return -1;
    }

    /// <summary>Somebody guards a point from now on.</summary>
    public void Post(int point, HEntity guard, PreCreateNpc npc) => (m_fortressMonsterMap[point], _posts[point]) = (guard, npc);

    /// <summary>Lets beaten guards come back, and all grow with the time.</summary>
    public void tickFortressLevel()
    {
        while (_returns.TryPeek(out var next) && Global.TimeNowS() >= next.Time)
        {
            game.Map.Create(_posts[_returns.Dequeue().Point]);
        }

        if (m_fortressMonsterMap.Count == 0)
        {
            return;
        }

        var level = (Global.TimeNowS() - game.m_gameBeginTime) / m_fortressLevelInterval + 1;
        foreach (var guard in m_fortressMonsterMap.Values)
        {
            if (Global.getEntityFromHandle(guard) is { } entity && entity.getProperty(PROP_ENTITY_LEVEL, 0) != level)
            {
                entity.setProperty(PROP_ENTITY_LEVEL, level);
            }
        }
    }

    public void updateFortress()
    {
        if (m_fortressMap.Count == 0)
        {
            return;
        }

        foreach (var (id, body) in m_fortressMap)
        {
            if (m_fortressHold.TryGetValue(id, out var hold))
            {
                Watch(id, hold, body);
            }
        }

        foreach (var (id, hold) in m_fortressHold)
        {
            if (!PayOrTake(id, hold))
            {
                return;
            }
        }
    }

    /// <summary>Every entity's death is told, so that clients can count down to the return of guards.</summary>
    public void onFortressMonsterDead(int iEventID, object? args)
    {
        if (args is not EventArgs_Death { hEntity: var dead } || Global.getEntityFromHandle(dead) is not { } entity)
        {
            return;
        }

        entity.setProperty(PROP_ENTITY_DEATHTIME, Global.TimeNowS());
        game.broadcastMsg(ReturnOf(Global.HEntityToInt(dead), entity.getProperty(PROP_ENTITY_FORTRESSID, -1), m_fortressMonsterReliveNeed));
        if (entity.getProperty(PROP_ENTITY_FORTRESSID, -1) is >= 0 and var point && m_fortressMonsterMap.Remove(point))
        {
            _returns.Enqueue((point, Global.TimeNowS() + m_fortressMonsterReliveNeed));
        }
    }

    /// <summary>Whoever comes back into a battle hears, too, when beaten guards return.</summary>
    public void TellNews(IEntity player)
    {
        foreach (var (point, time) in _returns)
        {
            player.sendMessage(ReturnOf(0, point, Math.Max(time - Global.TimeNowS(), 0)));
        }
    }

    /// <summary>The point that a tank should go for: the one it is at as long as it isn't its own, then one in its reach, then any.</summary>
    public int selectPoint(HEntity? hEntity, int iCurrent)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return -1;
        }

        var side = entity.getProperty(PROP_ENTITY_SIDE, -1);
        int[] others = [.. m_fortressMonsterMap.Keys.Union(m_fortressHold.Keys).Where(id => OwnerOf(id) is { } owner && owner != side)];
        if (others.Length == 0 || others.Contains(iCurrent))
        {
            return others.Length == 0 ? -1 : iCurrent;
        }

        var (place, reach) = (entity.BodyPosition(), entity.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f));
        var near = Array.FindLastIndex(others, id => Vector3.Distance(getPointPosition(id), place) < reach);
        return others[near >= 0 ? near : game.Random(0, others.Length)];
    }

    public Vector3 getPointPosition(int iPoint) => GuardOf(iPoint) is { } guard ? guard.BodyPosition()
        : m_fortressMap.GetValueOrDefault(iPoint) is { } point && point.Exists() ? point.Position : Vector3.Zero;

    public void Fill(List<FortressState> states) => states.AddRange(m_fortressHold.Select(point => new FortressState
    {
        iFortressID = point.Key,
        bHolded = point.Value.iOwnSide >= 0,
        iHoldSide = (RoomSide)point.Value.iOwnSide,
    }));

    private static SCMessage ReturnOf(int dead, int point, int seconds) => new()
    {
        iCmd = GAMECMD.CMD_FORTRESS_NPC_RELIVETIME,
        scFortressNpcReliveTime = new() { entityHandle = dead, fortressId = point, iReliveTime = seconds },
    };

    private IEntity? GuardOf(int id) => Global.getEntityFromHandle(m_fortressMonsterMap.GetValueOrDefault(id));

    /// <summary>The side of the guard, else of whoever has taken the point; null for a point that nobody can take.</summary>
    private int? OwnerOf(int id) => GuardOf(id)?.getProperty(PROP_ENTITY_SIDE, -1)
        ?? (m_fortressMap.ContainsKey(id) ? m_fortressHold.GetValueOrDefault(id)?.iOwnSide : null);

    /// <summary>Sees who comes to a point and who leaves it.</summary>
    private void Watch(int id, FortressHold hold, SceneObject body)
    {
        var tanks = game.Queries.Touching(body, Tanks).FindAll(static tank =>
            tank.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank && tank.getProperty(PROP_ENTITY_HP, 0) > 0);
        if (hold.hOperator is { } busy)
        {
            if (tanks.Find(tank => tank.getHandle() == busy) is { } keeper)
            {
                keeper.SetEvent<EventArgs_KeepHold>(EntityEventDef.EVENT_ENTITY_KEEP_HOLD_FORTRESS);
            }
            else
            {
                hold.ClearOperator();
                notifyCancelHold(id);
            }

            return;
        }

        // Only a side that is there alone can begin.
        var sides = tanks.Select(tank => tank.getProperty(PROP_ENTITY_SIDE, -1)).Where(side => side is 0 or 1).Distinct().ToArray();
        if (sides is [var side] && hold.iOwnSide != side)
        {
            hold.hOperator = tanks.Find(tank => tank.getProperty(PROP_ENTITY_SIDE, -1) == side)!.getHandle();
            hold.operateTime = Global.TimeNowS();
            notifyBeginHold(id);
        }
    }

    /// <returns>False when the game is won.</returns>
    private bool PayOrTake(int id, FortressHold hold)
    {
        var now = Global.TimeNowS();
        if (hold.iOwnSide >= 0 && now >= hold.iLastScoreTime + game.Score.m_iScoreTakePointInterval)
        {
            hold.iLastScoreTime = now;
            game.updateTeamScore(hold.iOwnSide, game.Score.m_iScoreTakePoint);
            game.m_bGameFinish |= game.Score.m_iWinScoreValue > 0 && game.getTeamScore(hold.iOwnSide) >= game.Score.m_iWinScoreValue;
            return !game.m_bGameFinish;
        }

        if (hold.hOperator is not { } taker || now < hold.operateTime + m_holdFortressTime)
        {
            return true;
        }

        hold.ClearOperator();
        if (Global.getEntityFromHandle(taker) is not { } tank)
        {
            notifyCancelHold(id);
            return true;
        }

        (hold.iOwnSide, hold.iLastScoreTime) = (tank.getProperty(PROP_ENTITY_SIDE, -1), now);
        tank.changeProperty(PROP_ENTITY_FORTRESS_COUNT, 1);
        tank.setInt64Property(PROP_ENTITY_LAST_FORTRESSTIME, game.getMillonSecond());
        notifyFinishHold(id, taker);
        tank.addExp(m_iHoldExp);
        return true;
    }

    private void notifyBeginHold(int id)
    {
        if (m_fortressHold[id].hOperator is { } busy)
        {
            Global.getEntityFromHandle(busy)?.SetEvent<EventArgs_BeginHold>(EntityEventDef.EVENT_ENTITY_BEGINHOLD);
            game.broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_BEGIN_HOLD,
                scBeginHold = new CMD_BEGIN_HOLD_SC { iFortressID = id, entityHandle = Global.HEntityToInt(busy) },
            });
        }
    }

    private void notifyFinishHold(int id, HEntity owner) => game.broadcastMsg(new SCMessage
    {
        iCmd = GAMECMD.CMD_FINISH_HOLD,
        scFinishHold = new CMD_FINISH_HOLD_SC
        {
            iFortressID = id, entityHandle = Global.HEntityToInt(owner), iSide = (RoomSide)m_fortressHold[id].iOwnSide,
        },
    });

    private void notifyCancelHold(int id) => game.broadcastMsg(new SCMessage
    {
        iCmd = GAMECMD.CMD_CANCEL_HOLD,
        scCancelHold = new CMD_CANCEL_HOLD_SC { iFortressID = id },
    });
}

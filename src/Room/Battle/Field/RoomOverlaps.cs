using Pimm.Core.Events;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// Tells entities whom they touch: when it begins, while it lasts and when it ends. What comes of it is for those who listen.
/// </summary>
internal sealed class RoomOverlaps(TankGame game)
{
    private const int m_cfgOverlapInterval = 3;
    internal const int Goal65 = 65;
    internal const int Goal66 = 66;
    private const int Circle = 67;

    private static readonly int Tanks = Layers.Mask(Layers.ColPlayer);
    private static readonly int TanksAndThings = Layers.Mask(Layers.ColPlayer, Layers.ColCommEntity);

    private readonly List<Collider> _hits = [];
    private readonly TimedPickups _pickups = new(game);
    private readonly Dictionary<HEntity, List<HEntity>> m_sceneEntityOverlapDic = [];
    private readonly Dictionary<HEntity, int> m_moveableOverlapEntity = [];
    private int m_overlapInterval;

    private bool IsSoccer => game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Soccer;

    /// <summary>The ball that last went into a goal, and who carried it.</summary>
    public HEntity? m_hEntitySoccer { get; set; }

    public HEntity? m_hEntityPlayerGoal { get; set; }

    public void tickOptmizeOverlap()
    {
        if (--m_overlapInterval <= 0)
        {
            updateCommOverlap();
            m_overlapInterval = m_cfgOverlapInterval;
        }

        tickMoveableOverlap();
    }

    /// <summary>From now on an entity is asked each tick what its shapes on some layers touch.</summary>
    public void setMoveableOverlap(HEntity hEntity, int iMask) => m_moveableOverlapEntity[hEntity] = iMask;

    /// <summary>Nobody drives its dash any farther, either: see <see cref="ForcedMoves.EndDash"/>.</summary>
    public void removeMoveableOverlap(HEntity hEntity) => m_moveableOverlapEntity.Remove(hEntity);

    /// <summary>An entity has gone.</summary>
    public void Forget(HEntity hEntity)
    {
        removeMoveableOverlap(hEntity);
        m_sceneEntityOverlapDic.Remove(hEntity);
        _pickups.Forget(hEntity);
    }

    /// <summary>What touches the things on the field.</summary>
    public void updateCommOverlap()
    {
        if (game.Things.m_sceneEntityList.Count == 0)
        {
            return;
        }

        // Whoever picks something up may bring the end of it, or of other things.
        var (things, touching) = (Spare<List<HEntity>>.Take(), Spare<List<HEntity>>.Take());
        things.AddRange(game.Things.m_sceneEntityList);
        foreach (var handle in things)
        {
            if (Global.getEntityFromHandle(handle) is { } thing && thing.Body() is { } body && body.Exists() && body.Get<Collider>() is { } own)
            {
                FindTouching(own, Tanks);
                LeaveOutGuards(thing);
                touching.Clear();
                if (thing.getProperty(PROP_ENTITY_PICK_TIME, 0) > 0)
                {
                    _pickups.Check(thing, _hits, touching);
                }
                else
                {
                    AddTanks(touching);
                }

                triggerOverlapEvent(handle, touching, Tanks);
            }
        }

        GiveBack(things);
        GiveBack(touching);
    }

    /// <summary>What touches shields, balls, goals, the circle and whoever dashes.</summary>
    public void tickMoveableOverlap()
    {
        if (m_moveableOverlapEntity.Count == 0)
        {
            return;
        }

        var (triggers, touching) = (Spare<List<HEntity>>.Take(), Spare<List<HEntity>>.Take());
        triggers.AddRange(m_moveableOverlapEntity.Keys);
        foreach (var handle in triggers)
        {
            if (!m_moveableOverlapEntity.TryGetValue(handle, out var mask) || Global.getEntityFromHandle(handle) is not { } entity || !Moves(entity)
                || TriggerOf(entity, mask) is not { } trigger)
            {
                continue;
            }

            var id = entity.getProperty(PROP_ENTITY_BASEID, 0);
            var isGoal = IsSoccer && id is Goal65 or Goal66;
            FindTouching(trigger, isGoal ? TanksAndThings : Tanks);
            touching.Clear();
            if (isGoal && IsBallIn(entity))
            {
                break;
            }

            AddTouching(entity, id, touching);
            triggerOverlapEvent(handle, touching, mask);
        }

        GiveBack(triggers);
        GiveBack(touching);
    }

    /// <summary>Compares whom an entity touches with the last time, and tells both of each pair. Nobody says nothing.</summary>
    public void triggerOverlapEvent(HEntity hEntity, List<HEntity> now, int iColMask)
    {
        if (now.Count == 0 || !Global.getEntityFromHandle(hEntity).Exists())
        {
            return;
        }

        // Listeners can come here again.
        var (old, current) = (Spare<List<HEntity>>.Take(), Spare<List<HEntity>>.Take());
        if (m_sceneEntityOverlapDic.TryGetValue(hEntity, out var known))
        {
            old.AddRange(known);
            known.Clear();
        }
        else
        {
            m_sceneEntityOverlapDic.Add(hEntity, known = []);
        }

        foreach (var other in now)
        {
            current.Add(other);
            known.Add(other);
        }

        for (var i = 0; i < current.Count; i++)
        {
            if (!old.Contains(current[i]) && current.IndexOf(current[i]) == i)
            {
                Enter(EntityEventDef.EVENT_ENTER_OVERLAPPED, current[i], hEntity, iColMask);
            }
        }

        foreach (var other in current)
        {
            if (old.Contains(other))
            {
                Enter(EntityEventDef.EVENT_KEEP_OVERLAPPED, other, hEntity, iColMask);
            }
        }

        for (var i = 0; i < old.Count; i++)
        {
            if (!current.Contains(old[i]) && old.IndexOf(old[i]) == i)
            {
                Leave(hEntity, old[i], iColMask);
            }
        }

        GiveBack(old);
        GiveBack(current);
    }

    private static void GiveBack(List<HEntity> list)
    {
        list.Clear();
        Spare<List<HEntity>>.Return(list);
    }

    private static void Enter(EntityEventDef what, HEntity who, HEntity whom, int mask)
    {
        Tell(who, whom);
        Tell(whom, who);

        void Tell(HEntity to, HEntity about)
        {
            if (Global.getEntityFromHandle(to) is { } entity && Global.getEntityFromHandle(about).Exists())
            {
                var args = Spare<EventArgs_EnterOverlapped>.Take();
                (args.hEnterOverlapped, args.iColMask) = (about, mask);
                entity.SetEvent(what, args);
                Spare<EventArgs_EnterOverlapped>.Return(args);
            }
        }
    }

    private static void Leave(HEntity who, HEntity whom, int mask)
    {
        Tell(who, whom);
        Tell(whom, who);

        void Tell(HEntity to, HEntity about)
        {
            if (Global.getEntityFromHandle(to) is { } entity && Global.getEntityFromHandle(about).Exists())
            {
                var args = Spare<EventArgs_LeaveOverlapped>.Take();
                (args.hLeaveOverlapped, args.iColMask) = (about, mask);
                entity.SetEvent(EntityEventDef.EVENT_LEAVE_OVERLAPPED, args);
                Spare<EventArgs_LeaveOverlapped>.Return(args);
            }
        }
    }

    /// <summary>The shape with which an entity touches others: of its body, of its gun, or one that was added.</summary>
    private static Collider? TriggerOf(IEntity entity, int mask)
    {
        if (entity.Body() is not { } body || !body.Exists())
        {
            return null;
        }

        if (Layers.Contains(mask, body.Layer) && body.Get<Collider>() is { } own)
        {
            return own;
        }

        return ShapeOn(body, mask) ?? (RoomBodies.GunOf(entity) is { } gun ? ShapeOn(gun, mask) : null);
    }

    private static Collider? ShapeOn(SceneObject carrier, int mask)
    {
        foreach (var child in carrier.Children)
        {
            if (Layers.Contains(mask, child.Layer) && child.Get<Collider>() is { } added)
            {
                return added;
            }
        }

        return null;
    }

    /// <summary>Moves whoever dashes. False when the entity is left out in this tick.</summary>
    private bool Moves(IEntity entity)
    {
        if (entity.getProperty(PROP_ENTITY_BASEID, 0) == Circle)
        {
            return !game.Circle.IsIdle;
        }

        if (entity.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0) != ForcedMoves.Dash || TankGame.StandsStill(entity) || game.Forced.performPlayerAutoMove(
            entity, entity.getProperty(PROP_ENTITY_TRANSLOCATION_ROTATION, 0f), entity.getProperty(PROP_ENTITY_MAXSPEED, 0f)))
        {
            return true;
        }

        if (entity.getProperty(PROP_ENTITY_BAN_MOVE, 0) == 0)
        {
            entity.SetEvent<EventArgs_HitBrick>(EntityEventDef.EVENT_ENTITY_HITBRICK);
        }

        return false;
    }

    /// <summary>The dead pick nothing up, least of all what they have just dropped.</summary>
    private void FindTouching(Collider trigger, int mask)
    {
        RoomQueries.OverlapAnyMultiple(trigger, trigger.Object.Position, mask, _hits);
        _hits.RemoveAll(static hit => hit.Object.Layer == Layers.ColPlayer && RoomQueries.EntityOf(hit)?.getProperty(PROP_ENTITY_HP, 0) < 1);
    }

    /// <summary>Who only stands guard picks nothing up, however long he stands there: it would be gone for nothing.</summary>
    private void LeaveOutGuards(IEntity thing)
    {
        if (thing.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_SceneEntity && thing.getProperty(PROP_ENTITY_ISOVERLAP_SHOUWEI, 0) == 0)
        {
            _hits.RemoveAll(static hit => (enNPCType)(RoomQueries.EntityOf(hit)?.getProperty(PROP_ENTITY_NPC_TYPE, 0) ?? 0)
                is enNPCType.emNPCTypeGuard or enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCreepsNOTMOVE or enNPCType.emNPCTypeCrystal);
        }
    }

    private void AddTanks(List<HEntity> touching)
    {
        foreach (var hit in _hits)
        {
            if (RoomQueries.EntityOf(hit) is { } tank)
            {
                touching.Add(tank.getHandle());
            }
        }
    }

    /// <summary>Scores when the ball, or whoever holds it, is in a goal.</summary>
    private bool IsBallIn(IEntity goal)
    {
        foreach (var hit in _hits)
        {
            if (RoomQueries.EntityOf(hit) is not { } found || found == goal)
            {
                continue;
            }

            if (hit.Object.Layer == Layers.ColCommEntity)
            {
                if (found.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID)
                {
                    m_hEntitySoccer = found.getHandle();
                    game.SoccerGoal(goal.getHandle(), found.getHandle(), TankGame.D_SOCCER_ENTITY_ID, found.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);
                    return true;
                }
            }
            else if (found.getProperty(EVENT_HOLDSOCCER_STATE, 0) == 1)
            {
                found.Buffs?.delBuffByID(RoomBuffs.HasTheBall);
                game.SoccerGoal(goal.getHandle(), null, TankGame.D_SOCCER_ENTITY_ID, found.getHandle());
                game.EnterOrLeaveHoldSoccerState(found.getHandle(), false);
                return true;
            }
        }

        return false;
    }

    private void AddTouching(IEntity entity, int id, List<HEntity> touching)
    {
        foreach (var hit in _hits)
        {
            // What is for friends only is for the tank itself where it has none.
            if (RoomQueries.EntityOf(hit) is not { } found || (found == entity && !game.IsEachAlone) || hit.Object.Layer == Layers.ColCommEntity
                || (IsSoccer && found.getProperty(PROP_ENTITY_NPC_TYPE, 0) != 0))
            {
                continue;
            }

            touching.Add(found.getHandle());
        }

        if (id == Circle)
        {
            // Only players can be inside, told in the order in which they came.
            var inside = Spare<List<HEntity>>.Take();
            inside.AddRange(touching);
            touching.Clear();
            foreach (var player in game.Players.m_playerList.Values)
            {
                if (inside.Contains(player))
                {
                    touching.Add(player);
                }
            }

            GiveBack(inside);
        }
        else if (game.m_csvGameRule.m_csvbIsAutoCure)
        {
            foreach (var found in touching)
            {
                if (game.getPKRelation(entity.getHandle(), found) == TankGame.Enemy
                    && Global.getEntityFromHandle(found)?.getProperty(PROP_ENTITY_FIGHTING_STATE, 0) == 0)
                {
                    game.EnterOrLeaveFightingState(found, true);
                }
            }
        }
    }
}

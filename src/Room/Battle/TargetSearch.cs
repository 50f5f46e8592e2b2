using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Finds enemies, friends and things for the minds. Of two that are as good as each other the first one counts.</summary>
internal sealed class TargetSearch(TankGame game)
{
    private readonly List<HEntity> _candidates = [];

    /// <summary>Things that minds look for, by their ids.</summary>
    private readonly Dictionary<int, bool> _wanted = [];

    public HEntity? findMostNearTarget(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is null)
        {
            return null;
        }

        var lists = game.Npcs.m_npcListBySide;
        _candidates.Clear();
        if (game.IsCommander)
        {
            var side = game.getSide(hEntity);
            if (side != 1)
            {
                _candidates.AddRange(lists[1]);
            }

            if (side != 0)
            {
                _candidates.AddRange(lists[0]);
            }

            _candidates.AddRange(lists[2]);
        }
        else
        {
            AddAll();
        }

        return Nearest(hEntity!, out _);
    }

    /// <summary>The nearest enemy, where players and NPCs can be made to seem farther away.</summary>
    public HEntity? findMiscMostNearTarget(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is null)
        {
            return null;
        }

        _candidates.Clear();
        if (!game.IsCommander)
        {
            _candidates.AddRange(game.Players.m_playerList.Values);
        }

        var player = Nearest(hEntity!, out var toPlayer);
        _candidates.Clear();
        _candidates.AddRange(game.Npcs.m_npcList);
        var npc = Nearest(hEntity!, out var toNpc);
        return player is not null && toPlayer + (TankGame.Cfg?.getInt("坦克距离系数", 0) ?? 0) <= toNpc + (TankGame.Cfg?.getInt("NPC距离系数", 0) ?? 0)
            ? player
            : npc;
    }

    public HEntity? findMostFarFriend(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        _candidates.Clear();
        if (!game.IsCommander)
        {
            AddAll();
        }
        else if (game.getSide(hEntity) is (0 or 1) and var side)
        {
            _candidates.AddRange(game.Npcs.m_npcListBySide[side]);
        }

        var (best, distance, place) = ((HEntity?)null, float.MinValue, entity.BodyPosition());
        foreach (var candidate in _candidates)
        {
            game.findMostFarFriendImp(hEntity!, place, candidate, ref distance, ref best);
        }

        return best;
    }

    /// <summary>The weakest enemy within reach of the gun and in sight; of equals the nearest, or whoever came first would be everybody's target.</summary>
    public HEntity? findMinHPTargetRange(HEntity? hEntity, float distance)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        _candidates.Clear();
        AddAll();
        var reach = Math.Min(distance, entity.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f));
        var (best, least, nearest) = ((HEntity?)null, int.MaxValue, float.MaxValue);
        foreach (var candidate in _candidates)
        {
            if (candidate != hEntity && Global.getEntityFromHandle(candidate) is { } target && target.getProperty(PROP_ENTITY_HP, 0) is var hp && hp <= least
                && Vector3.Distance(target.BodyPosition(), entity.BodyPosition()) is var away && away <= reach && (hp < least || away < nearest)
                && game.getPKRelation(hEntity, candidate) == TankGame.Enemy && game.targetFilter(candidate) && game.checkTarget(entity, target)
                && game.checkRaycastReach(hEntity, candidate))
            {
                (best, least, nearest) = (candidate, hp, away);
            }
        }

        return best;
    }

    /// <summary>The thing that is most worth going for. Some are worth less to a mind of some level.</summary>
    /// <param name="distance">Its squared distance, with what its kind adds.</param>
    public HEntity? findMostNearItemTarget(HEntity? hEntity, ref float distance, int iAILevel)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        var (best, place) = ((HEntity?)null, entity.BodyPosition());
        distance = float.MaxValue;
        foreach (var handle in game.Things.m_sceneEntityList)
        {
            if (handle != hEntity && Global.getEntityFromHandle(handle) is { } thing && thing.getProperty(PROP_ENTITY_BASEID, 0) is var id && IsWanted(id)
                && Vector3.DistanceSquared(thing.BodyPosition(), place) + BiasOf(id, iAILevel) is var value && value < distance)
            {
                (best, distance) = (handle, value);
            }
        }

        return best;
    }

    public HEntity? findEnemyCrystal(HEntity? hEntity) =>
        Global.getTopMasterIEntity(hEntity)?.getProperty(PROP_ENTITY_SIDE, -1) == 0 ? game.Npcs.m_hEntiryCrystalBlue : game.Npcs.m_hEntiryCrystalRed;

    /// <summary>Whether a thinking enemy stands in the home of a side.</summary>
    public bool IsEnemyInMySide(int iSide)
    {
        if (game.Ground.m_pblockMap is not { } map)
        {
            return false;
        }

        foreach (var handle in game.Minds.m_tankAIMap.Keys)
        {
            if (Global.getEntityFromHandle(handle) is { } entity
                && entity.getProperty(PROP_ENTITY_SIDE, -1) != iSide && map.isInTileByPos(entity.BodyPosition()))
            {
                map.getTileByPos(entity.BodyPosition(), out _, out var row);
                if (iSide == 1 ? row < game.Ground.m_nRowBlue : row > map.m_MapHeight - game.Ground.m_nRowBlue)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>Whether one may attack the other.</summary>
    public bool checkTarget(IEntity pEntity, IEntity pTarget)
    {
        if (game.Players.m_iPlayerLevelMin <= 1 && pEntity.getProperty(PROP_ENTITY_SIDE, -1) == 0 && pTarget.getHandle() == game.Npcs.m_hEntiryCrystalBlue)
        {
            return false;
        }

        if (!CanBeHurt(pTarget) || (pTarget.getProperty(PROP_ENTITY_IN_GRASS, 0) != 0 && pEntity.getProperty(PROP_ENTITY_IN_GRASS, 0) == 0))
        {
            return false;
        }

        var (own, other) = ((enNPCType)pEntity.getProperty(PROP_ENTITY_NPC_TYPE, 0), pTarget.getProperty(PROP_ENTITY_NPC_TYPE, 0));
        var mask = pEntity.getProperty(PROP_ENTITY_ATTACKNPC_VALUE, 0);
        return !(own == enNPCType.emNPCTypeTurret && other == (int)enNPCType.emNPCTypeCreeps) && (mask <= 0 || (mask & 1 << (other & 31)) != 0);
    }

    /// <summary>Whether anybody can aim at it: alive, to be seen and to be hurt.</summary>
    public static bool CanBeHurt(IEntity entity) => entity.getProperty(PROP_ENTITY_HP, 0) > 0
        && entity.getProperty(PROP_ENTITY_INVINCIBLE, 0) == 0 && entity.getProperty(PROP_ENTITY_INVISIBLE, 0) == 0;

    /// <summary>Two heroes never look for friends.</summary>
    public static bool HelpsNobody(IEntity entity) => entity.getProperty(PROP_ENTITY_BASEID, 0) is 46 or 2013;

    public void findMostNearTargetImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float minDistance, ref HEntity? hMinDistance)
    {
        if (hTmp != hEntity && game.getPKRelation(hEntity, hTmp) == TankGame.Enemy
            && Global.getEntityFromHandle(hEntity) is { } entity && Global.getEntityFromHandle(hTmp) is { } target && game.checkTarget(entity, target)
            && Vector3.DistanceSquared(target.BodyPosition(), entityPos) is var distance && distance < minDistance)
        {
            (minDistance, hMinDistance) = (distance, hTmp);
        }
    }

    public void findMostFarFriendImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float maxDistance, ref HEntity? hMaxDistance)
    {
        if (hTmp != hEntity && game.getPKRelation(hEntity, hTmp) == TankGame.Friend
            && Global.getEntityFromHandle(hEntity) is { } entity && !HelpsNobody(entity)
            && Global.getEntityFromHandle(hTmp) is { } friend
            && Vector3.DistanceSquared(friend.BodyPosition(), entityPos) is var distance && distance > maxDistance)
        {
            (maxDistance, hMaxDistance) = (distance, hTmp);
        }
    }

    private static int BiasOf(int thing, int level) =>
        level > 0
        && Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.getSceneEntityDesc(thing)?.vecAIDistanceParam is { Count: > 0 } bias
            ? bias[Math.Min(level, bias.Count) - 1]
            : 0;

    private void AddAll()
    {
        _candidates.AddRange(game.Players.m_playerList.Values);
        _candidates.AddRange(game.Npcs.m_npcList);
    }

    private HEntity? Nearest(HEntity asking, out float distance)
    {
        distance = float.MaxValue;
        var (best, place) = ((HEntity?)null, Global.getEntityFromHandle(asking)!.BodyPosition());
        foreach (var candidate in _candidates)
        {
            game.findMostNearTargetImp(asking, place, candidate, ref distance, ref best);
        }

        return best;
    }

    /// <summary>Whether it is a thing to pick up.</summary>
    public bool IsWanted(int thing)
    {
        if (!_wanted.TryGetValue(thing, out var isWanted))
        {
            _wanted.Add(thing, isWanted = TableRow.Find("SceneEntity", thing)?.Int("AI是否会寻找") is > 0 or < 0);
        }

        return isWanted;
    }
}

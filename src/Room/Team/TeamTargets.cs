using Pimm.Room.Ai;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Whom a tank may attack, who is next to it, and which tile is worth a strike.</summary>
internal sealed class TeamTargets(TeamTankGame game)
{
    private const float StrikeReach = 2.5f;
    private const float TankWeight = 1.2f;
    private const float BuildingReach = 1;
    private const float BuildingWeight = 1;

    public bool checkTarget(IEntity attacker, IEntity target)
    {
        var isSpared = game.HasCards ? game.m_bGuideBattle : game.Players.m_iPlayerLevelMin <= 1;
        if (isSpared && attacker.getProperty(PROP_ENTITY_SIDE, -1) == 0 && target.getHandle() == game.Npcs.m_hEntiryCrystalBlue)
        {
            return false;
        }

        var type = target.getProperty(PROP_ENTITY_NPC_TYPE, 0);
        if (type == (int)enNPCType.emNPCTypeCreeps && attacker.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCTypeTurret)
        {
            return false;
        }

        var mask = attacker.getProperty(PROP_ENTITY_ATTACKNPC_VALUE, 0);
        return mask < 1 || (mask & (1 << type)) != 0;
    }

    public void findMostNearTargetImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float minDistance, ref HEntity? hMinDistance)
    {
        if (hTmp == hEntity || Global.getEntityFromHandle(hEntity) is not { } entity || Global.getEntityFromHandle(hTmp) is not { } candidate
            || game.getPKRelation(hEntity, hTmp) != TankGame.Enemy || !game.targetFilter(hTmp) || !checkTarget(entity, candidate))
        {
            return;
        }

        var distance = Vector3.DistanceSquared(entityPos, candidate.BodyPosition());
        if (distance < minDistance)
        {
            (minDistance, hMinDistance) = (distance, hTmp);
        }
    }

    public void findMostFarFriendImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float maxDistance, ref HEntity? hMaxDistance)
    {
        if (hTmp == hEntity || Global.getEntityFromHandle(hEntity) is not { } entity || Global.getEntityFromHandle(hTmp) is not { } candidate
            || game.getPKRelation(hEntity, hTmp) != TankGame.Friend || TargetSearch.HelpsNobody(entity))
        {
            return;
        }

        var distance = Vector3.DistanceSquared(entityPos, candidate.BodyPosition());
        if (distance > maxDistance)
        {
            (maxDistance, hMaxDistance) = (distance, hTmp);
        }
    }

    public float GetAttackWeight(int iSide, int iTileX, int iTileY) =>
        game.Ground.m_pblockMap is { } map ? Weigh(map.getTilePos(iTileX, iTileY), EnemiesOf(iSide), BuildingsOf(map, iSide)) : 0;

    /// <summary>The best tile for a strike that covers a place; the tiles at the edge don't count.</summary>
    public float FindSkillAttackTarget(HEntity? hEntity, out Vector3 pos)
    {
        pos = Vector3.Zero;
        if (Global.getEntityFromHandle(hEntity) is not { } entity || game.Ground.m_pblockMap is not { } map)
        {
            return 0;
        }

        var side = entity.getProperty(PROP_ENTITY_SIDE, -1);
        var (enemies, buildings) = (EnemiesOf(side), BuildingsOf(map, side));
        var best = 0f;
        pos = map.getTilePos(0, 0);
        for (var column = 1; column < map.m_MapWith - 1; column++)
        {
            for (var row = 1; row < map.m_MapHeight - 1; row++)
            {
                var tile = map.getTilePos(column, row);
                if (Weigh(tile, enemies, buildings) is var weight && weight > best)
                {
                    (best, pos) = (weight, tile);
                }
            }
        }

        return best;
    }

    private static float Weigh(Vector3 tile, List<Vector3> enemies, List<Vector3> buildings) =>
        TankWeight * enemies.Count(enemy => Vector3.Distance(tile, enemy) < StrikeReach)
        + BuildingWeight * buildings.Count(building => Vector3.Distance(tile, building) <= BuildingReach);

    private List<Vector3> EnemiesOf(int side) =>
        [.. game.Thinking.Where(tank => tank.getProperty(PROP_ENTITY_SIDE, -1) != side).Select(static tank => tank.Centre())];

    /// <summary>What stands in the enemy's home.</summary>
    private List<Vector3> BuildingsOf(BlockMapInfo map, int side) => [.. game.Bodies.m_staticList.Select(body => body.Position).Where(place =>
    {
        map.getTileByPos(place, out var column, out var row);
        return map.isInTile(column, row) && (side == 1 ? row >= map.m_MapHeight - game.Ground.m_nRowBlue : row < game.Ground.m_nRowBlue);
    })];
}

using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Finds enemies, friends and things for the minds.</summary>
internal sealed class TargetSearch(TankGame game)
{
    public HEntity? findMostNearTarget(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        var (best, distance, place) = ((HEntity?)null, float.MaxValue, entity.BodyPosition());
        foreach (var candidate in Enemies(hEntity!))
        {
            game.findMostNearTargetImp(hEntity!, place, candidate, ref distance, ref best);
        }

        return best;
    }

    public HEntity? findMostFarFriend(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        var (best, distance, place) = ((HEntity?)null, float.MinValue, entity.BodyPosition());
        var friends = !IsCommander ? All : game.getSide(hEntity) is (0 or 1) and var side ? game.m_npcListBySide[side] : [];
        foreach (var candidate in friends)
        {
            game.findMostFarFriendImp(hEntity!, place, candidate, ref distance, ref best);
        }

        return best;
    }

    /// <summary>The weakest enemy within reach of the gun and in sight.</summary>
    public HEntity? findMinHPTargetRange(HEntity? hEntity, float distance)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return null;
        }

        var reach = Math.Min(distance, entity.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f));
        var (best, least) = ((HEntity?)null, int.MaxValue);
        foreach (var candidate in All)
        {
            if (candidate != hEntity && Global.getEntityFromHandle(candidate) is { } target && target.getProperty(PROP_ENTITY_HP, 0) is var hp && hp < least
                && Vector3.Distance(target.BodyPosition(), entity.BodyPosition()) <= reach
                && game.getPKRelation(hEntity, candidate) == TankGame.Enemy && game.targetFilter(candidate) && game.checkTarget(entity, target)
                && game.checkRaycastReach(hEntity, candidate))
            {
                (best, least) = (candidate, hp);
            }
        }

        return best;
    }

    public HEntity? findEnemyCrystal(HEntity? hEntity) =>
        Global.getTopMasterIEntity(hEntity)?.getProperty(PROP_ENTITY_SIDE, -1) == 0 ? game.m_hEntiryCrystalBlue : game.m_hEntiryCrystalRed;

    private bool IsCommander => game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander;

    private IEnumerable<HEntity> All => game.m_playerList.Values.Concat(game.m_npcList);

    private IEnumerable<HEntity> Enemies(HEntity asking)
    {
        var lists = game.m_npcListBySide;
        return !IsCommander ? All : game.getSide(asking) switch
        {
            1 => lists[0].Concat(lists[2]),
            0 => lists[1].Concat(lists[2]),
            _ => lists[1].Concat(lists[0]).Concat(lists[2]),
        };
    }
}

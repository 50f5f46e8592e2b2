using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <content>What skills tell the room, and ask of it.</content>
public partial class TankGame
{
    /// <summary>A tank attacks with another skill from now on, and fires as that says.</summary>
    public virtual void OnPlayerSkillChanged(HEntity? hEntity, int iNewSkillId)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity || entity.Skills?.getSkillPtr(iNewSkillId) is not { } skill)
        {
            return;
        }

        broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_COMMONSKILL_CHG,
            scCommonSkillChg = new CMD_COMMONSKILL_CHG_SC { iSkillID = iNewSkillId, entityHandle = Global.HEntityToInt(hEntity) },
        });
        entity.setProperty(skill.isBigSkill() ? PROP_ENTITY_CUR_BIG_SKILLID : PROP_ENTITY_CUR_COMMON_SKILLID, iNewSkillId);
        entity.setProperty(PROP_ENTITY_INIT_BULLET, skill.getInitBullet());
        entity.setProperty(PROP_ENTITY_BULLETCOUNT, skill.getInitBullet());
        entity.setProperty(PROP_ENTITY_BULLET_BASEDAMAGE, skill.getBulletDamage());
        entity.setProperty(PROP_ENTITY_BULLET_DISTANCE_BASE, skill.getBulletDisLimit());
        entity.setProperty(PROP_ENTITY_BULLET_BASESPEED, skill.getBulletBaseSpeed());
    }

    /// <summary>Shows clients a further missile of a cast.</summary>
    public virtual bool userSkillExt(FastPropset2 ctx, ISkill skill)
    {
        if (ctx.getInt(PROP_EFFECT_HASPOS, 0) != 0 && Global.getEntityFromHandle(skill.getMaster()) is { } master)
        {
            broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_USE_SKILL, scUseSkill = SkillSystem.Describe(master, skill, ctx) });
            master.Skills?.notifySkillCountChg();
        }

        return true;
    }

    /// <summary>Whether a wall right before the gun stops a kick.</summary>
    public virtual bool isCanPlayOutSoccer(HEntity? hEntity)
    {
        const float Ahead = 1.8f;
        return Global.getEntityFromHandle(hEntity) is { } entity && !isPositionValidEx(
            entity.BodyPosition() + Geometry.Ahead(entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f)) * Ahead, radius: 1, halfHeight: 0.5f, Layers.Mask(Layers.ColBrick));
    }

    /// <summary>The ball rolls on by itself.</summary>
    public virtual void dropSoccer(HEntity? hEntity)
    {
    }

    /// <summary>A player has picked something up, which can be worth points.</summary>
    public virtual void recordLoot(HEntity? hEntity, int iBaseID)
    {
        if (Global.getEntityFromHandle(hEntity) is { } player && player.getProperty(PROP_ENTITY_NPC_TYPE, 0) == 0
            && (RoomGameRule)m_iGameRule is RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_Championship
                or RoomGameRule.enRoomGameRule_DIYChampionship or RoomGameRule.enRoomGameRule_Commander or RoomGameRule.enRoomGameRule_Survive
            && m_mapScoreGrabItems.TryGetValue(iBaseID, out var points))
        {
            updateTeamScore(getSide(hEntity), points);
        }
    }

    /// <summary>An achievement.</summary>
    public virtual void notifyBeKilled(string strUserUUID, int iArchiveType)
    {
        if (!m_bCustomRoom)
        {
            Messages?.playerArchiveAdd(strUserUUID, (ArchiveType)iArchiveType, 1);
        }
    }
}

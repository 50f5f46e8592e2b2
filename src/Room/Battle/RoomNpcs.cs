using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Whatever fights without a player: how it comes, how it goes, and who of it can be aimed at.</summary>
internal sealed class RoomNpcs(TankGame game)
{
    /// <summary>Seconds for which the wreck of a commander's hero can still be seen.</summary>
    private const float WreckTime = 3.5f;

    /// <summary>A hero or building on a side, with a mind of its own. The context holds its place.</summary>
    public HEntity? createNPCEx(int iNpcId, FastPropset2 ctx, int iSide, string strUUID, string strBehavior, SceneObject? body)
    {
        ctx.setInt(PROP_EFFECT_HAS_SIDE, 1);
        ctx.setInt(PROP_EFFECT_SIDE, iSide);
        var handle = game.createNpcActor(iNpcId, strUUID, ctx, body, iSide);
        if (Global.getEntityFromHandle(handle) is not { } npc)
        {
            return null;
        }

        if (iSide is 0 or 1)
        {
            npc.setProperty(PROP_ENTITY_GUN_ROTATION, iSide == 1 ? 90f : -90f);
        }

        game.doUseAI(handle, strBehavior);
        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander)
        {
            game.m_lstCommanderNPC.Add(handle!);
        }

        return handle;
    }

    /// <summary>When an owner has as many of a kind as it may, the oldest goes.</summary>
    public void removeNpcByLimit(HEntity master, int iBaseID, int iLimitCnt)
    {
        var owned = Owned(master, iBaseID);
        foreach (var oldest in owned.Take(owned.Count - iLimitCnt + 1))
        {
            game.removeNpcInternal(oldest, null);
        }
    }

    public void removeNpcByID(HEntity hMaster, int iBaseID) => Owned(hMaster, iBaseID).ForEach(npc => game.removeNpcInternal(npc, null));

    public void removeNpcInternal(HEntity hNpc, HEntity? hKiller)
    {
        if (Global.getEntityFromHandle(hNpc) is not { } npc || npc.getProperty(PROP_ENTITY_NPC_NODESTROY, 0) != 0)
        {
            return;
        }

        game.LeaveField(npc);
        notifyNpcDisApp(hNpc, hKiller);
        if (Global.getComponent<IGlobalCfg>(ComponentConstDef.COMPNAME_GlobalCfg)?.getInt("战斗中击杀能量奖励", 0) is > 0 and var anger)
        {
            game.addAnger(hKiller, anger);
        }

        game.m_tankAIMap.Remove(hNpc);
        npc.Buffs?.remove();
        if (npc.Body() is { } body && body.Exists())
        {
            RoomBodies.Park(body);
            body.DestroyAfter(WreckTime);
        }

        npc.setObjectProperty(PROP_ENTITY_RIGIDBODY, null);
        game.m_lstCommanderNPC.Remove(hNpc);
        game.m_npcList.Remove(hNpc);
        foreach (var side in game.m_npcListBySide.Values)
        {
            side.Remove(hNpc);
        }
    }

    public void notifyNpcAppear(HEntity hNpc)
    {
        var record = new SceneNpcBase();
        game.fillScNpc(hNpc, record);
        var appear = new CMD_NPC_APPEAR_SC();
        appear.szNpcList.Add(record);
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_NPC_APPEAR, scNpcAppear = appear });
    }

    public void refreshNPCList()
    {
        foreach (var side in game.m_npcListBySide.Values)
        {
            side.Clear();
        }

        foreach (var npc in game.m_npcList)
        {
            if (game.targetFilter(npc))
            {
                game.m_npcListBySide[game.getSide(npc) is (0 or 1) and var side ? side : 2].Add(npc);
            }
        }
    }

    public void tickRefreshNPC()
    {
    }

    public void fillScNpc(HEntity hNpc, SceneNpcBase pScNpc)
    {
        if (Global.getEntityFromHandle(hNpc) is not { } npc)
        {
            return;
        }

        pScNpc.iBaseID = npc.getProperty(PROP_ENTITY_BASEID, 0);
        pScNpc.iHandle = Global.HEntityToInt(hNpc);
        pScNpc.pos = npc.BodyPosition().ToProtocol();
        pScNpc.rotation = npc.Body() is { } body && body.Exists() ? float.DegreesToRadians(Geometry.quaternion2ClientAngle(body.Rotation)) : 0;
        pScNpc.iMasterHandle = Global.HEntityToInt(npc.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);
        pScNpc.shootRotation = npc.getProperty(PROP_ENTITY_GUN_ROTATION, 0f);
        (pScNpc.iHP, pScNpc.iMaxHP) = (npc.getProperty(PROP_ENTITY_HP, 0), npc.getProperty(PROP_ENTITY_MAXHP, 0));
        pScNpc.iTankPropLevel = npc.getProperty(PROP_ENTITY_TANKPROPLEVEL, 0);
        pScNpc.iGroupID = npc.getProperty(PROP_ENTITY_GROUPID, 0);
        pScNpc.bCanMoveInClient = true;
        var side = (Global.getTopMasterIEntity(hNpc) ?? npc).getProperty(PROP_ENTITY_SIDE, -1);
        pScNpc.iSide = (RoomSide)side;
        if (game.getTankAssets(side)?.szTankList.ElementAtOrDefault(Global.HIG_WORD(npc.getProperty(PROP_ENTITY_BASEUUID, 0))) is { } hero)
        {
            pScNpc.lstSpriteProp.AddRange(hero.lstSpriteProp);
        }
    }

    /// <summary>For an NPC that stands for one of a player's heroes.</summary>
    public void fillNpcRecordFromPlayer(GamePlayerRecord actorInfo, int iTankUUID)
    {
        var level = 0;
        var id = Global.LOW_WORD(iTankUUID);
        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander
            && game.m_playerMapAccountAssets.TryGetValue(actorInfo.strUUID, out var assets)
            && assets.szTankList.ElementAtOrDefault(Global.HIG_WORD(iTankUUID)) is { } hero)
        {
            (id, level) = (hero.iTankID, hero.iCommonAttackLv);
        }

        actorInfo.bLocalRobot = true;
        actorInfo.useTank = new GameTankData
        {
            iTankID = id, iLevel = level, iHealthLv = level, iCommonAttackLv = level, iSuperSkillLv = level, iBulletCount = 100, iSkillCount = 100,
        };
    }

    public void useSkillBorn(IEntity npc)
    {
        if (npc.getProperty(PROP_ENTITY_BORN_SKILLID, 0) is > 0 and var skill)
        {
            (npc.querySubsystem(ComponentIdDef.IID_ISkillSystem) as ISkillSystem)?.useSkill(skill, new FastPropset2());
        }
    }

    private List<HEntity> Owned(HEntity master, int iBaseID) => game.m_npcList.FindAll(handle =>
        Global.getEntityFromHandle(handle) is { } npc && npc.getProperty(PROP_ENTITY_BASEID, 0) == iBaseID
        && npc.getObjectProperty(PROP_ENTITY_MASTER) as HEntity == master);

    private void notifyNpcDisApp(HEntity hNpc, HEntity? hKiller)
    {
        var gone = new CMD_NPC_DISAPPEAR_SC { entityKiller = Global.HEntityToInt(hKiller) };
        gone.szNpcDelList.Add(Global.HEntityToInt(hNpc));
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = gone });
    }
}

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

    private const int AllLayers = -1;

    /// <summary>All NPCs in the order in which they came.</summary>
    public List<HEntity> m_npcList { get; } = [];

    /// <summary>Those who can be aimed at, by side; 2 stands for all without one.</summary>
    public Dictionary<int, List<HEntity>> m_npcListBySide { get; } = new() { [0] = [], [1] = [], [2] = [] };

    /// <summary>The heroes of commanders.</summary>
    public List<HEntity> m_lstCommanderNPC { get; } = [];

    /// <summary>Fixed buildings that each side has had.</summary>
    public Dictionary<int, int> m_mapFixBuild { get; } = [];

    public HEntity? m_hEntiryCrystalRed { get; set; }

    public HEntity? m_hEntiryCrystalBlue { get; set; }

    public static void useSkillBorn(IEntity npc)
    {
        if (npc.getProperty(PROP_ENTITY_BORN_SKILLID, 0) is > 0 and var skill)
        {
            var context = new FastPropset2();
            context.setInt(PROP_EFFECT_SKILLID, skill);
            npc.Skills?.useSkill(skill, context);
        }
    }

    /// <summary>Makes an NPC that belongs to somebody, or to nobody.</summary>
    public HEntity? createNpc(int iBaseID, FastPropset2 ctx, SceneObject? body)
    {
        var master = Global.getEntityFromHandle(ctx.getObject(PROP_EFFECT_ENTITY) as HEntity);
        if (master is not null && ctx.getInt(PROP_EFFECT_LIMITCNT, 0) is > 0 and var limit)
        {
            removeNpcByLimit(master.getHandle(), iBaseID, limit);
        }

        if (Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)?.createObject(ComponentConstDef.CLASSNAME_Npc) is not { } npc)
        {
            return null;
        }

        var creation = new ActorCreateCtx { iGameRule = game.m_iGameRule, strGameUUID = game.m_strGameUUID, playerRecord = fillNpcRecord(iBaseID) };
        npc.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        RoomBodies.Link(npc, body ?? MakeBody(npc, ctx, game.Ground.m_playerStartList[0]));
        if (master is not null)
        {
            creation.intPropList[PROP_ENTITY_LEVEL] = master.getProperty(PROP_ENTITY_LEVEL, 0);
        }

        CreateFor(npc, creation, master, isGuard: ctx.getInt(PROP_EFFECT_IS_SHOUWEI_NPC, 0) == 1);
        game.Players.SetFragile(npc);
        if (RoomQueries.isInGrass(npc))
        {
            npc.setProperty(PROP_ENTITY_IN_GRASS, 1);
        }

        if (ctx.getInt(PROP_EFFECT_HAS_SIDE, 0) == 1)
        {
            npc.setProperty(PROP_ENTITY_SIDE, ctx.getInt(PROP_EFFECT_SIDE, 0));
        }

        m_npcList.Add(npc.getHandle());
        notifyNpcAppear(npc.getHandle());
        useSkillBorn(npc);
        return npc.getHandle();
    }

    /// <summary>Lets an NPC come to life. A helper is as strong as its master, and a guard reaches farther by what the master gives it.</summary>
    public static void CreateFor(IEntity npc, ActorCreateCtx creation, IEntity? master, bool isGuard)
    {
        if (master is null)
        {
            npc.createEntity(creation);
            return;
        }

        creation.objectPropList[PROP_ENTITY_MASTER] = master.getHandle();
        var (tank, missing) = (creation.playerRecord.useTank, isGuard ? 0 : 1);
        tank.iHealthLv = master.getProperty(PROP_ENTITY_HEALTHLV, missing);
        tank.iCommonAttackLv = master.getProperty(PROP_ENTITY_COMMONATTLV, missing);
        tank.iSuperSkillLv = master.getProperty(PROP_ENTITY_SUPERSKILLLV, missing);
        npc.setProperty(PROP_ENTITY_IS_SHOUWEI, isGuard ? 1 : 0);
        npc.createEntity(creation);
        if (isGuard)
        {
            npc.changeProperty(PROP_ENTITY_BULLET_DISTANCE_BASE, (int)master.getProperty(PROP_ENTITY_SHOUWEI_ATTACK_RANGE, 0f));
        }
    }

    /// <summary>All NPCs have the shape of a player's tank.</summary>
    public SceneObject MakeBody(IEntity npc, FastPropset2 ctx, SceneItem shape)
    {
        var place = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), ctx.getFloat(PROP_EFFECT_YPOS, 0), ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        var item = BattleMaps.CopyAt(shape, place);
        item.qua = Geometry.FromYaw(ctx.getFloat(PROP_EFFECT_ROTATION, 0)).ToProtocol();
        item.rotation = 0;
        return game.Bodies.createRigidBody(item, npc.Object, -1);
    }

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
        if (game.IsCommander)
        {
            m_lstCommanderNPC.Add(handle!);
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
        if (TankGame.Cfg?.getInt("战斗中击杀能量奖励", 0) is > 0 and var anger)
        {
            game.addAnger(hKiller, anger);
        }

        game.Minds.m_tankAIMap.Remove(hNpc);
        npc.Buffs?.remove();
        RemoveBody(npc);
        m_lstCommanderNPC.Remove(hNpc);
        m_npcList.Remove(hNpc);
        foreach (var side in m_npcListBySide.Values)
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
        foreach (var side in m_npcListBySide.Values)
        {
            side.Clear();
        }

        foreach (var npc in m_npcList)
        {
            if (game.targetFilter(npc))
            {
                m_npcListBySide[game.getSide(npc) is (0 or 1) and var side ? side : 2].Add(npc);
            }
        }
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
        pScNpc.rotation = float.DegreesToRadians(npc.BodyYaw());
        pScNpc.iMasterHandle = Global.HEntityToInt(npc.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);
        pScNpc.shootRotation = npc.getProperty(PROP_ENTITY_GUN_ROTATION, 0f);
        (pScNpc.iHP, pScNpc.iMaxHP) = (npc.getProperty(PROP_ENTITY_HP, 0), npc.getProperty(PROP_ENTITY_MAXHP, 0));
        pScNpc.iAnger = npc.getProperty(PROP_ENTITY_ANGER, 0);
        pScNpc.iTankPropLevel = npc.getProperty(PROP_ENTITY_TANKPROPLEVEL, 0);
        pScNpc.iGroupID = npc.getProperty(PROP_ENTITY_GROUPID, 0);
        pScNpc.bCanMoveInClient = true;
        var side = (Global.getTopMasterIEntity(hNpc) ?? npc).getProperty(PROP_ENTITY_SIDE, -1);
        pScNpc.iSide = (RoomSide)side;
        if (npc.getProperty(PROP_ENTITY_BASEUUID, 0) is not 0 and var uuid
            && game.getTankAssets(side)?.szTankList.ElementAtOrDefault(Global.HIG_WORD(uuid)) is { } hero)
        {
            pScNpc.lstSpriteProp.AddRange(hero.lstSpriteProp);
        }
    }

    /// <summary>For an NPC that stands for one of a player's heroes.</summary>
    public void fillNpcRecordFromPlayer(GamePlayerRecord actorInfo, int iTankUUID)
    {
        var level = 0;
        var id = Global.LOW_WORD(iTankUUID);
        if (game.IsCommander && game.Players.m_playerMapAccountAssets.TryGetValue(actorInfo.strUUID, out var assets)
            && assets.szTankList.ElementAtOrDefault(Global.HIG_WORD(iTankUUID)) is { } hero)
        {
            (id, level) = (hero.iTankID, hero.iCommonAttackLv);
        }

        actorInfo.bLocalRobot = true;
        actorInfo.useTank = TankOf(id, level);
    }

    private static GamePlayerRecord fillNpcRecord(int iTankId) => new() { bLocalRobot = true, useTank = TankOf(iTankId, 1) };

    private static GameTankData TankOf(int id, int level) => new()
    {
        iTankID = id, iLevel = level, iHealthLv = level, iCommonAttackLv = level, iSuperSkillLv = level, iBulletCount = 100, iSkillCount = 100,
    };

    private List<HEntity> Owned(HEntity master, int iBaseID) => m_npcList.FindAll(handle =>
        Global.getEntityFromHandle(handle) is { } npc && npc.getProperty(PROP_ENTITY_BASEID, 0) == iBaseID
        && npc.getObjectProperty(PROP_ENTITY_MASTER) as HEntity == master);

    /// <summary>Nobody is to run into what is no longer there. A commander's hero leaves a wreck for a while.</summary>
    private void RemoveBody(IEntity npc)
    {
        if (game.IsCommander && npc.Body() is { } body && body.Exists())
        {
            RoomBodies.Park(body);

            // Until then he can still be the giver of what burns.
            game.Timers.After(WreckTime, body.Destroy);
        }
        else
        {
            game.Bodies.detachShape(npc.getHandle(), AllLayers);
            RoomBodies.GunOf(npc)?.DestroyNow();
        }

        npc.SetBody(null);
    }

    private void notifyNpcDisApp(HEntity hNpc, HEntity? hKiller)
    {
        var gone = new CMD_NPC_DISAPPEAR_SC { entityKiller = Global.HEntityToInt(hKiller) };
        gone.szNpcDelList.Add(Global.HEntityToInt(hNpc));
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = gone });
    }
}

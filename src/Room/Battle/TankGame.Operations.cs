using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <content>What the parts, skills and minds ask of a room. Team games replace what is virtual.</content>
public partial class TankGame
{
    /// <summary>Answers of <see cref="getPKRelation"/>.</summary>
    public const int Friend = 1;

    public const int Enemy = 2;

    // The game.

    public virtual void createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
    }

    public virtual void createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam) =>
        Setup.createRoomGame(playerList, ruleCtx, clientParam);

    /// <returns>False when the room is full.</returns>
    public virtual bool joinGame(GamePlayerRecord playerInfo, IReadOnlyDictionary<string, string> clientParam) => false;

    protected virtual void tickCheckGameFinish()
    {
    }

    /// <summary>The time is over: decides what that is worth.</summary>
    public virtual void OnFinishGameBefore()
    {
    }

    /// <summary>Ends the game, once.</summary>
    public virtual void finishGame()
    {
        if (m_bFinish)
        {
            return;
        }

        m_bFinish = true;
        if (!isGuideGame())
        {
            notifyGameResult(null);
        }

        Global.getComponent<IBehaviourTreeFactory>(ComponentConstDef.COMPNAME_BehaviourTreeFactory)?.destroyNavResource(m_strGameUUID);
        Timers.Clear();
        m_playerList.Clear();
        m_bulletEntityList.Clear();
        m_tankAIMap.Clear();
        StopSkillPause();
        SetGameSpeed(1);
    }

    public virtual void notifyGameResult(HEntity? hEntityPlayer)
    {
    }

    /// <summary>A client gives up.</summary>
    public virtual void processCsFinishGame(string strUserUUID, CSMessage msg)
    {
    }

    public void SetGameSpeed(int timeScale) => Clock.Scale = timeScale;

    /// <summary>Everything stands still but this one.</summary>
    public virtual void StartSkillPause(HEntity? hEntity, float time)
    {
    }

    public virtual void StopSkillPause()
    {
    }

    public virtual void SaveReplayMsg(SCMessage msg)
    {
    }

    public virtual void SaveCustomReplayMsg(byte[] pBuff, int iLen)
    {
    }

    /// <summary>To all players.</summary>
    public void broadcastMsg(SCMessage msg) => broadcastMsg(null, msg);

    /// <param name="exclude">Who doesn't hear it.</param>
    public virtual void broadcastMsg(IReadOnlySet<HEntity>? exclude, SCMessage msg)
    {
        SaveReplayMsg(msg);
        Global.getComponent<IMessageLayer>(ComponentConstDef.COMPNAME_MessageLayer)?.broadcastMsg(
            [.. m_playerList.Values.Where(player => exclude?.Contains(player) != true)], msg);
    }

    /// <summary>The same for a binary record.</summary>
    public void broadcastCustomMsg(IReadOnlySet<HEntity> exclude, byte[] pBuff, int iLen)
    {
        foreach (var player in m_playerList.Values)
        {
            if (!exclude.Contains(player))
            {
                Global.getEntityFromHandle(player)?.sendCustomMessae(pBuff, iLen);
            }
        }
    }

    // Fights.

    /// <summary>What a hit is worth beyond its damage, by the grades of both. It may miss, or knock.</summary>
    /// <param name="iDamageType">0 plain, 1 physical, 2 magic.</param>
    public virtual int getCritDamage(HEntity? hTarget, HEntity? hGiver, int iDamageType, ref int iDamage, out enDamageType reason)
    {
        reason = enDamageType.enDamageType_Normal;
        return 0;
    }

    /// <summary>Whoever fights doesn't heal by itself.</summary>
    public virtual void EnterOrLeaveFightingState(HEntity? hEntity, bool bEnterOrLeave)
    {
    }

    public virtual void EnterOrLeaveHoldSoccerState(HEntity? hEntity, bool bEnterOrLeave)
    {
    }

    public virtual void boradCastEntityDeath(HEntity? hEntity, HEntity? hKiller)
    {
    }

    /// <summary>The game is over for one player.</summary>
    public virtual void finishGameForPlayer(HEntity? hEntityPlayer)
    {
    }

    /// <summary>A player's shield has stopped a shell.</summary>
    public void notifyPlayerDefendBullet(string strUUID)
    {
    }

    // Sides and scores.

    public virtual int getPKRelation(HEntity? hAttacker, HEntity? hTarget) =>
        hAttacker is not null && (hAttacker == hTarget || Global.getTopMaster(hAttacker) == Global.getTopMaster(hTarget)) ? Friend : Enemy;

    /// <summary>The side of an entity or of whoever stands behind it; -1 for none.</summary>
    public virtual int getSide(HEntity? hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return -1;
        }

        if (entity.m_side == IEntity.UnknownSide)
        {
            var side = entity.getProperty(PROP_ENTITY_SIDE, -1);
            if (side == -1)
            {
                side = Global.getTopMasterIEntity(hEntity)?.getProperty(PROP_ENTITY_SIDE, -1) ?? -1;
                entity.setProperty(PROP_ENTITY_SIDE, side);
            }

            if (side == -1)
            {
                return -1;
            }

            entity.m_side = side;
        }

        return entity.m_side;
    }

    public virtual void updateTeamScore(int iSide, int iScore)
    {
    }

    // Players.

    public virtual IEntity? createActor(GamePlayerRecord actorInfo, int iSide) => null;

    public virtual void processLoadFinishMsg(string strUserUUID, CSMessage msg)
    {
        if (m_playerList.TryGetValue(strUserUUID, out var player) && m_waitLoadList.ContainsKey(player))
        {
            processLoadFinish(player);
            Players.notifyCountDownMsg(player);
        }
    }

    public virtual void processLoadFinish(HEntity hEntity) => Players.processLoadFinish(hEntity);

    /// <summary>Tells a player all that he has to know of the battle.</summary>
    public virtual void sendJoinGameSC(HEntity hNewActor)
    {
        var msg = new SCMessage();
        fillJoinGameSC(hNewActor, msg);
        Global.getEntityFromHandle(hNewActor)?.sendMessage(msg);
    }

    protected virtual void fillJoinGameSC(HEntity hNewActor, SCMessage scMsg) => Players.fillJoinGameSC(hNewActor, scMsg);

    public virtual void fillScPlayerInfo(HEntity hEntity, PlayerBase pScPlayerInfo) => Players.fillScPlayerInfo(hEntity, pScPlayerInfo);

    public virtual void fillScAppearInfo(HEntity hEntity, PlayerAppear pScAppearInfo) => Players.fillScAppearInfo(hEntity, pScAppearInfo);

    /// <summary>Seconds until a beaten player may come back.</summary>
    public virtual int getReliveLeftSecond(HEntity hEntity) => Global.getEntityFromHandle(hEntity) is not { } player || player.getProperty(PROP_ENTITY_HP, 0) > 0
        ? 0
        : Math.Max(player.getProperty(PROP_ENTITY_DEATHTIME, 0) + m_iReliveNeedTime - Global.TimeNowS(), 0);

    public virtual void doReliveImp(HEntity hEntity)
    {
    }

    public virtual void SetPlayerAutoFight(bool bEnable)
    {
    }

    public IEntity? getPlayerEntityBySide(int iSide) => Players.OfSide(iSide);

    public AccountAssets? getTankAssets(int iSide) => Players.OfSide(iSide) is { } player
        ? m_playerMapAccountAssets.GetValueOrDefault(player.getProperty(PROP_ENTITY_USERUUID, ""))
        : null;

    public bool isRobotPlayer(int iSide) => Players.OfSide(iSide)?.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) > 0;

    public virtual int getTankResonateLevel(int iSide, int iBaseQuality, int iQuality) => 0;

    /// <summary>The season level of a player's points.</summary>
    public int getValiantLevel(int iValiant) => 1;

    /// <summary>Milliseconds for which nobody can hurt an entity.</summary>
    public int getInvincibleLeftTime(HEntity? hEntity) =>
        Global.getEntityFromHandle(hEntity)?.Buffs?.getBuffFromBaseID(m_iInvincibleBuff)?.getLeftTime() ?? 0;

    /// <summary>Anger for a big skill, up to 100.</summary>
    public virtual void addAnger(HEntity? hEntity, int iAdd)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return;
        }

        var old = entity.getProperty(PROP_ENTITY_ANGER, 0);
        var anger = Math.Clamp(old + iAdd, 0, Actor.D_ANGER_MAX);
        entity.setProperty(PROP_ENTITY_ANGER, anger < Actor.D_ANGER_MAX ? anger : anger + Random(0, 10));
        if (old < Actor.D_ANGER_MAX)
        {
            broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_REQ_BIGSKILLSTATE,
                scReqBigSkillState = new CMD_REQ_BIGSKILLSTATE_SC
                {
                    entityHandle = Global.HEntityToInt(hEntity), iBigSkillState = anger >= Actor.D_ANGER_MAX ? enBigSkillState.enBigSkillState_Full : enBigSkillState.enBigSkillState_NotFull,
                },
            });
        }
    }

    public virtual void addEnergy(HEntity hEntity, int iAdd)
    {
    }

    // NPCs.

    public virtual HEntity? createNpc(int iBaseID, FastPropset2 ctx, SceneObject? body) => null;

    /// <summary>Several at once, near each other.</summary>
    public virtual bool createNpcMultiple(int iBaseID, FastPropset2 ctx, int iCount, HEntity? master) => true;

    public virtual HEntity? createNpcActor(int iBaseID, string strMasterUUID, FastPropset2 ctx, SceneObject? body, int iSide) => null;

    public HEntity? createNPCEx(int iNpcId, FastPropset2 ctx, int iSide, string strUUID, string strBehavior, SceneObject? body) =>
        Npcs.createNPCEx(iNpcId, ctx, iSide, strUUID, strBehavior, body);

    public HEntity? createNPC(int iNpcId, float xPos, float zPos, int iSide, string strUUID, string strBehavior, SceneObject? body)
    {
        var ctx = new FastPropset2();
        ctx.setFloat(EffectPropDef.PROP_EFFECT_XPOS, xPos);
        ctx.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, zPos);
        return createNPCEx(iNpcId, ctx, iSide, strUUID, strBehavior, body);
    }

    public void removeNpc(HEntity hNpc) => removeNpcInternal(hNpc, null);

    public virtual void removeNpcInternal(HEntity hNpc, HEntity? hKiller) => Npcs.removeNpcInternal(hNpc, hKiller);

    public virtual void fillScNpc(HEntity hNpc, SceneNpcBase pScNpc) => Npcs.fillScNpc(hNpc, pScNpc);

    protected virtual void onEventNpcDeath(int iEventID, object? args)
    {
        if (args is EventArgs_Death death && Global.getEntityFromHandle(death.hEntity) is { } dead && dead.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Npc)
        {
            onEventNpcDeathTag(iEventID, death);
            removeNpcInternal(death.hEntity!, Global.getTopMaster(death.hKiller));
        }
    }

    /// <summary>Scores a death.</summary>
    protected virtual void onEventNpcDeathTag(int iEventID, EventArgs_Death args)
    {
    }

    // Minds, and whom they look for.

    public virtual void doUseAI(HEntity? hEntity, string strAI) => Minds.doUseAI(hEntity, strAI);

    public virtual void doRemoveAI(HEntity hEntity) => Minds.doRemoveAI(hEntity);

    public HEntity? getCurTarget(HEntity hEntity) => m_tankAIMap.GetValueOrDefault(hEntity)?.m_hTarget;

    protected virtual void refreshNPCList() => Npcs.refreshNPCList();

    /// <summary>Whether anybody can aim at it: alive, to be seen and to be hurt.</summary>
    public virtual bool targetFilter(HEntity hEntity) => Global.getEntityFromHandle(hEntity) is { } entity
        && entity.getProperty(PROP_ENTITY_HP, 0) > 0 && entity.getProperty(PROP_ENTITY_INVINCIBLE, 0) == 0 && entity.getProperty(PROP_ENTITY_INVISIBLE, 0) == 0;

    /// <summary>Whether one may attack the other.</summary>
    public virtual bool checkTarget(IEntity pEntity, IEntity pTarget) => true;

    public virtual void findMostNearTargetImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float minDistance, ref HEntity? hMinDistance)
    {
    }

    public virtual void findMostFarFriendImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float maxDistance, ref HEntity? hMaxDistance)
    {
    }

    /// <summary>The best place for a strike, and what it is worth.</summary>
    public virtual float FindSkillAttackTarget(HEntity? hEntity, out Vector3 pos)
    {
        pos = Vector3.Zero;
        return 0;
    }

    public virtual float GetAttackWeight(int iSide, int iTileX, int iTileY) => 0;

    /// <summary>Where a mind puts a card.</summary>
    public virtual Vector3 getCommanderPlace(int iNpcSide, HEntity? hFriend) => Vector3.Zero;

    public HEntity? findMostNearTarget(HEntity? hEntity) => Targets.findMostNearTarget(hEntity);

    public HEntity? findMinHPTargetRange(HEntity? hEntity, float distance) => Targets.findMinHPTargetRange(hEntity, distance);

    public HEntity? findMiscMostNearTarget(HEntity? hEntity, float distance) => Targets.findMostNearTarget(hEntity);

    public HEntity? findMostNearItemTarget(HEntity? hEntity, ref float distance, int iAILevel) => null;

    public HEntity? findMostFarFriend(HEntity? hEntity) => Targets.findMostFarFriend(hEntity);

    public HEntity? findEnemyCrystal(HEntity? hEntity) => Targets.findEnemyCrystal(hEntity);

    public bool IsEnemyInMySide(int iSide) => false;

    public bool isInDanger(HEntity? hEntity) => false;

    // Cards.

    public stCommanderObj? GetUsableCommandCard(HEntity? hEntity, List<TankInfoCommander> lstCommander) => Cards.GetUsableCommandCard(hEntity, lstCommander);

    public bool doNewCommander(TankInfoCommander card, float x, float z, stCommanderObj hand, HEntity? hEntity) => Cards.doNewCommander(card, x, z, hand, hEntity);

    public bool getGameProgressForCommander(int iSide, out int iBuildingKilled, out int iBuildingTotal) =>
        Cards.getGameProgressForCommander(iSide, out iBuildingKilled, out iBuildingTotal);

    /// <summary>A whole number below the upper end, from the room's one source of chance.</summary>
    public int Random(int from, int below) => Global.Chance.Range(from, below);
}

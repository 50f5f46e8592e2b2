using Pimm.Core.Net;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <content>What clients, skills and minds ask of a room. Team games replace what is virtual.</content>
public partial class TankGame
{
    /// <summary>Answers of <see cref="getPKRelation"/>.</summary>
    public const int Friend = 1;

    public const int Enemy = 2;

    // The game.

    public virtual bool createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam) =>
        Setup.createGame(creator, ruleCtx, clientParam);

    public virtual bool createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam) =>
        Setup.createRoomGame(playerList, ruleCtx, clientParam);

    /// <returns>False when the room is full.</returns>
    public virtual bool joinGame(GamePlayerRecord playerInfo, IReadOnlyDictionary<string, string> clientParam) => Players.joinGame(playerInfo);

    /// <summary>Looks whether the rule has been fulfilled. Plain games go on until the time is over, or nobody is left.</summary>
    protected virtual void tickCheckGameFinish()
    {
    }

    /// <summary>The time is over: decides what that is worth.</summary>
    public virtual void OnFinishGameBefore()
    {
    }

    /// <summary>Ends the game, once.</summary>
    public virtual void finishGame() => Results.finishGame();

    /// <summary>The game is over for one player.</summary>
    public virtual void finishGameForPlayer(HEntity? hEntityPlayer) => Results.finishGameForPlayer(hEntityPlayer);

    /// <param name="hEntityPlayer">For whom it has ended; null for all.</param>
    public virtual void notifyGameResult(HEntity? hEntityPlayer) => Results.notifyGameResult(hEntityPlayer);

    public void SetGameSpeed(int timeScale) => Clock.Scale = timeScale;

    /// <summary>Everything stands still but this one.</summary>
    public virtual void StartSkillPause(HEntity? hEntity, float time)
    {
    }

    public virtual void StopSkillPause()
    {
    }

    // Requests and messages.

    /// <summary>A request of a client. It is answered within the call.</summary>
    public void onMessage(OrvMessage pMessage) => Requests.onMessage(pMessage);

    /// <summary>The moves of a player as a binary record.</summary>
    public void onCustomMessage(string strAccount, byte[] pBuff, int iSize) => Requests.onCustomMessage(strAccount, pBuff, iSize);

    /// <summary>A client has loaded the battle.</summary>
    public virtual void processLoadFinishMsg(string strUserUUID, CSMessage msg) => Loading.processLoadFinishMsg(strUserUUID);

    /// <summary>A client gives up.</summary>
    public virtual void processCsFinishGame(string strUserUUID, CSMessage msg) => Results.processCsFinishGame(strUserUUID);

    /// <summary>Hears all that players are told; null for what goes to all.</summary>
    public virtual void SaveReplayMsg(SCMessage msg)
    {
    }

    public virtual void SaveCustomReplayMsg(byte[] pBuff, int iLen)
    {
    }

    /// <summary>To all players.</summary>
    public void broadcastMsg(SCMessage msg) => broadcastMsg(null, msg);

    /// <param name="exclude">Who doesn't hear it.</param>
    public virtual void broadcastMsg(IReadOnlySet<HEntity>? exclude, SCMessage msg) => Broadcast.Send(exclude, msg, alsoWatchers: true);

    /// <summary>To all players, but not to those who watch.</summary>
    public void broadcastNoSpectator(IReadOnlySet<HEntity> exclude, SCMessage msg) => Broadcast.Send(exclude, msg, alsoWatchers: false);

    /// <summary>A binary record, to all players.</summary>
    public void broadcastCustomMsg(IReadOnlySet<HEntity> exclude, byte[] pBuff, int iLen) => Broadcast.Send(exclude, pBuff, iLen);

    /// <summary>Tells the server of something that counts for a player's achievements.</summary>
    public virtual void notifyBeKilled(string strUserUUID, ArchiveType achievement) => Notices.Add(strUserUUID, achievement);

    // Fights.

    /// <summary>What a hit is worth beyond its damage, by the grades of both. It may miss, or knock.</summary>
    /// <param name="iDamageType">0 plain, 1 physical, 2 magic.</param>
    public virtual int getCritDamage(HEntity? hTarget, HEntity? hGiver, int iDamageType, ref int iDamage, out enDamageType reason) =>
        Damage.getCritDamage(hTarget, hGiver, iDamageType, ref iDamage, out reason);

    public virtual bool IsReduceAIDamage() => Minds.m_bReduceAIDamage || m_bGuideBattle;

    /// <summary>Whoever fights doesn't heal by itself.</summary>
    public virtual void EnterOrLeaveFightingState(HEntity? hEntity, bool bEnterOrLeave) => States.EnterOrLeaveFightingState(hEntity, bEnterOrLeave);

    public virtual void EnterOrLeaveHoldSoccerState(HEntity? hEntity, bool bEnterOrLeave) => FightStates.EnterOrLeaveHoldSoccerState(hEntity, bEnterOrLeave);

    /// <returns>True when a wall is in the way of a kick.</returns>
    public virtual bool isCanPlayOutSoccer(HEntity? hEntity) => FightStates.isCanPlayOutSoccer(hEntity);

    /// <summary>A tank has the ball no longer.</summary>
    public virtual void dropSoccer(HEntity? hEntity) => States.dropSoccer(hEntity);

    public virtual void boradCastEntityDeath(HEntity? hEntity, HEntity? hKiller) => Deaths.boradCastEntityDeath(hEntity, hKiller);

    /// <summary>What is special about a kill: a value of KillFlag.</summary>
    public virtual int getKillFlag(HEntity? hEntity, HEntity? hKiller) => Deaths.getKillFlag(hEntity, hKiller);

    /// <summary>Anger for a big skill, up to 100.</summary>
    public virtual void addAnger(HEntity? hEntity, int iAdd) => States.addAnger(hEntity, iAdd);

    /// <summary>Energy for cards.</summary>
    public virtual void addEnergy(HEntity hEntity, int iAdd)
    {
    }

    /// <summary>A tank shoots with another skill from now on.</summary>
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

    /// <summary>Tells clients of a further cast of a skill that repeats itself.</summary>
    public virtual bool userSkillExt(FastPropset2 ctx, ISkill skill)
    {
        if (ctx.getInt(PROP_EFFECT_HASPOS, 0) != 0 && Global.getEntityFromHandle(skill.getMaster()) is { } master)
        {
            broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_USE_SKILL, scUseSkill = SkillSystem.Describe(master, skill, ctx) });
            master.Skills?.notifySkillCountChg();
        }

        return true;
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

    /// <summary>A player has picked something up that scores.</summary>
    public virtual void recordLoot(HEntity? hEntity, int iBaseID)
    {
        if (IsTeamRule && m_iGameRule is not ((int)RoomGameRule.enRoomGameRule_Championship or (int)RoomGameRule.enRoomGameRule_Soccer)
            && Global.getEntityFromHandle(hEntity) is { } finder && finder.getProperty(PROP_ENTITY_NPC_TYPE, 0) == 0)
        {
            var points = Score.m_mapScoreGrabItems.GetValueOrDefault(iBaseID);
            finder.changeProperty(PROP_ENTITY_NUMBERICALRANK_ENGRABITEMCOUNT, points > 0 ? 1 : 0);
            updateTeamScore(finder.getProperty(PROP_ENTITY_SIDE, -1), points);
        }
    }

    // Players.

    /// <returns>Null when there is no place for it.</returns>
    public virtual IEntity? createActor(GamePlayerRecord actorInfo, int iSide) => Players.createActor(actorInfo);

    public virtual void processLoadFinish(HEntity hEntity) => Loading.processLoadFinish(hEntity);

    /// <summary>Tells a player all that he has to know of the battle.</summary>
    public virtual void sendJoinGameSC(HEntity hNewActor)
    {
        var msg = new SCMessage();
        fillJoinGameSC(hNewActor, msg);
        Global.getEntityFromHandle(hNewActor)?.sendMessage(msg);
    }

    /// <summary>What somebody has missed who comes in the middle of the battle. His client has loaded the field.</summary>
    internal virtual void TellNews(IEntity player)
    {
        Circle.TellNews(player);
        Relive.TellNews(player);
    }

    protected virtual void fillJoinGameSC(HEntity hNewActor, SCMessage scMsg) => Profiles.fillJoinGameSC(hNewActor, scMsg);

    public virtual void fillScPlayerInfo(HEntity hEntity, PlayerBase pScPlayerInfo) => Profiles.fillScPlayerInfo(hEntity, pScPlayerInfo);

    public virtual void fillScAppearInfo(HEntity hEntity, PlayerAppear pScAppearInfo) => Profiles.fillScAppearInfo(hEntity, pScAppearInfo);

    /// <summary>Seconds until a beaten player may come back.</summary>
    public virtual int getReliveLeftSecond(HEntity hEntity) => Relive.getReliveLeftSecond(hEntity);

    /// <summary>Brings a beaten player back.</summary>
    public virtual void doReliveImp(HEntity hEntity) => Relive.doReliveImp(hEntity);

    public virtual void SetPlayerAutoFight(bool bEnable)
    {
    }

    public IEntity? getPlayerEntityBySide(int iSide) => Players.OfSide(iSide);

    public AccountAssets? getTankAssets(int iSide) => Players.OfSide(iSide) is { } player
        ? Players.m_playerMapAccountAssets.GetValueOrDefault(player.getProperty(PROP_ENTITY_USERUUID, ""))
        : null;

    public bool isRobotPlayer(int iSide) => Players.OfSide(iSide)?.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) > 0;

    /// <summary>The level to which harmony lifts a hero; -1 for none.</summary>
    public virtual int getTankResonateLevel(int iSide, int idefQuality, int iQuality) => Cards.getTankResonateLevel(iSide, idefQuality, iQuality);

    /// <summary>Milliseconds for which nobody can hurt an entity.</summary>
    public int getInvincibleLeftTime(HEntity? hEntity) =>
        Global.getEntityFromHandle(hEntity)?.Buffs?.getBuffFromBaseID(RoomBuffs.m_iInvincibleBuff)?.getLeftTime() ?? 0;

    /// <summary>A player shows what he feels.</summary>
    /// <param name="iMotionID">1 to 6.</param>
    internal void ShowEmotion(IEntity player, int iMotionID)
    {
        player.setProperty(PROP_ENTITY_LAST_EMOTIONTIME, Global.TimeNowS());
        broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_EMOTION, scEmotion = new CMD_EMOTION_SC { entityHandle = Global.HEntityToInt(player.getHandle()), iMotionID = iMotionID },
        });
    }

    // NPCs.

    public virtual HEntity? createNpc(int iBaseID, FastPropset2 ctx, SceneObject? body) => Npcs.createNpc(iBaseID, ctx, body);

    /// <summary>Several at once, near each other.</summary>
    public virtual bool createNpcMultiple(int iBaseID, FastPropset2 ctx, int iCount, HEntity? master) => true;

    /// <summary>A hero or building on a side. Only team games have them.</summary>
    public virtual HEntity? createNpcActor(int iBaseID, string strMasterUUID, FastPropset2 ctx, SceneObject? body, int iSide) => null;

    /// <summary>A hero or building on a side, with a mind of its own. The context holds its place.</summary>
    public HEntity? createNPCEx(int iNpcId, FastPropset2 ctx, int iSide, string strUUID, string strBehavior, SceneObject? body) =>
        Npcs.createNPCEx(iNpcId, ctx, iSide, strUUID, strBehavior, body);

    public HEntity? createNPC(int iNpcId, float xPos, float zPos, int iSide, string strUUID, string strBehavior, SceneObject? body)
    {
        var ctx = new FastPropset2();
        ctx.setFloat(PROP_EFFECT_XPOS, xPos);
        ctx.setFloat(PROP_EFFECT_ZPOS, zPos);
        return createNPCEx(iNpcId, ctx, iSide, strUUID, strBehavior, body);
    }

    public void removeNpc(HEntity hNpc) => removeNpcInternal(hNpc, null);

    public virtual void removeNpcInternal(HEntity hNpc, HEntity? hKiller) => Npcs.removeNpcInternal(hNpc, hKiller);

    public virtual void fillScNpc(HEntity hNpc, SceneNpcBase pScNpc) => Npcs.fillScNpc(hNpc, pScNpc);

    /// <summary>Hears of every death. Players stay where they are: they may come back.</summary>
    protected virtual void onEventNpcDeath(EventArgs_Death death, IEntity dead)
    {
        NpcDeaths.OnDeath(dead, death.hKiller);
        onEventNpcDeathTag(death);
        if (dead.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Npc)
        {
            Refresh.OnDeath(dead, death.hKiller);
            removeNpcInternal(death.hEntity!, Global.getTopMaster(death.hKiller));
        }
    }

    /// <summary>Scores a death.</summary>
    protected virtual void onEventNpcDeathTag(EventArgs_Death args)
    {
    }

    // Minds, and whom they look for.

    /// <summary>Gives an entity a mind that follows a behaviour tree, unless a player drives it.</summary>
    public virtual void doUseAI(HEntity? hEntity, string strAI) => Minds.doUseAI(hEntity, strAI);

    public virtual void doRemoveAI(HEntity hEntity) => Minds.doRemoveAI(hEntity);

    public HEntity? getCurTarget(HEntity hEntity) => Minds.m_tankAIMap.GetValueOrDefault(hEntity)?.m_hTarget;

    protected virtual void refreshNPCList() => Npcs.refreshNPCList();

    /// <summary>Whether anybody can aim at it.</summary>
    public virtual bool targetFilter(HEntity hEntity) => Global.getEntityFromHandle(hEntity) is { } entity && TargetSearch.CanBeHurt(entity);

    /// <summary>Whether one may attack the other.</summary>
    public virtual bool checkTarget(IEntity pEntity, IEntity pTarget) => Targets.checkTarget(pEntity, pTarget);

    /// <summary>Takes a candidate if it is an enemy and nearer than the best so far.</summary>
    public virtual void findMostNearTargetImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float minDistance, ref HEntity? hMinDistance) =>
        Targets.findMostNearTargetImp(hEntity, entityPos, hTmp, ref minDistance, ref hMinDistance);

    /// <summary>Takes a candidate if it is a friend and farther away than the best so far.</summary>
    public virtual void findMostFarFriendImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float maxDistance, ref HEntity? hMaxDistance) =>
        Targets.findMostFarFriendImp(hEntity, entityPos, hTmp, ref maxDistance, ref hMaxDistance);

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

    public HEntity? findMiscMostNearTarget(HEntity? hEntity, float distance) => Targets.findMiscMostNearTarget(hEntity);

    public HEntity? findMostNearItemTarget(HEntity? hEntity, ref float distance, int iAILevel) =>
        Targets.findMostNearItemTarget(hEntity, ref distance, iAILevel);

    public HEntity? findMostFarFriend(HEntity? hEntity) => Targets.findMostFarFriend(hEntity);

    public HEntity? findEnemyCrystal(HEntity? hEntity) => Targets.findEnemyCrystal(hEntity);

    public bool IsEnemyInMySide(int iSide) => Targets.IsEnemyInMySide(iSide);

    public bool isInDanger(HEntity? hEntity) => Danger.isInDanger(hEntity);

    // Cards.

    public stCommanderObj? GetUsableCommandCard(HEntity? hEntity, List<TankInfoCommander> lstCommander) => Cards.GetUsableCommandCard(hEntity, lstCommander);

    public bool doNewCommander(TankInfoCommander card, float x, float z, stCommanderObj hand, HEntity? hEntity) =>
        Cards.doNewCommander(card, x, z, hand, hEntity);

    public bool getGameProgressForCommander(int iSide, out int iBuildingKilled, out int iBuildingTotal) =>
        Cards.getGameProgressForCommander(iSide, out iBuildingKilled, out iBuildingTotal);

    /// <summary>A whole number below the upper end, from the room's one source of chance.</summary>
    public int Random(int from, int below) => Global.Chance.Range(from, below);
}

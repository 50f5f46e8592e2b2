using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>
/// The room of games in which two sides fight: 0, red, and 1, blue. It replaces operations of the plain room, and its parts
/// own what only team games have. <see cref="tickGame"/> shows their order.
/// </summary>
public sealed class TeamTankGame : TankGame
{
    private readonly TeamSetup _setup;
    private readonly TeamJoin _join;
    private readonly TeamNpcs _npcs;
    private readonly NpcGroups _groups;
    private readonly TeamRelive _relive;
    private readonly TeamScores _scores;
    private readonly TeamResults _results;
    private readonly TeamTargets _targets;
    private readonly SkillPause _pause;
    private readonly UnitPlaces _places;

    public TeamTankGame()
    {
        (Starts, Points, LineUps) = (new TeamStarts(this), new HoldPoints(this), new LineUps(this));
        (Map, _setup, _join) = (new TeamMap(this), new TeamSetup(this), new TeamJoin(this));
        (_npcs, _groups, _relive) = (new TeamNpcs(this), new NpcGroups(this), new TeamRelive(this));
        (_scores, _results, _targets) = (new TeamScores(this), new TeamResults(this), new TeamTargets(this));
        (Pitch, _pause, _places) = (new Soccer(this), new SkillPause(this), new UnitPlaces(this));
    }

    /// <summary>The score of each side.</summary>
    public SortedDictionary<int, int> m_teamScoreMap { get; } = new() { [0] = 0, [1] = 0 };

    internal TeamStarts Starts { get; }

    internal TeamSetup Members => _setup;

    internal TeamMap Map { get; }

    internal HoldPoints Points { get; }

    internal LineUps LineUps { get; }

    internal Soccer Pitch { get; }

    // The game.

    public override bool createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam) =>
        _setup.createRoomGame(playerList, ruleCtx, clientParam);

    public override bool createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam) =>
        _setup.createGame(creator, ruleCtx, clientParam);

    public override bool joinGame(GamePlayerRecord playerInfo, IReadOnlyDictionary<string, string> clientParam) => _setup.joinGame(playerInfo, clientParam);

    public override IEntity? createActor(GamePlayerRecord actorInfo, int iSide) => _setup.createActorInternel(actorInfo, iSide, true);

    protected override void Created()
    {
        base.Created();
        this.Listen(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY, (_, args) => SetPlayerAutoFight(args is true));
        GlobalEventManager.GetInstance().SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_DEATH, Points.onFortressMonsterDead, this);
    }

    /// <summary>A tick of a team game. Real time ends a skill pause, since game time stands still in it.</summary>
    protected override void tickGame()
    {
        Loading.checkCoundownFinish();
        if (m_iGameRule == (int)RoomGameRule.enRoomGameRule_Soccer)
        {
            Pitch.tickSoccerGoalRestart();
        }

        Harvest.Tick();
        _groups.Tick();
        refreshNPCList();
        Minds.tickAI();
        Bodies.tickGunRotation();
        Things.tickMoveSceneEntity();
        Moves.processAllMoveAck();
        Crowds.UpdateCrowd();
        Sight.sendReplicateMove();
        Upkeep.resumeBullet();
        Bullets.performBulletMove2();
        Points.tickFortressLevel();
        Points.updateFortress();
        _scores.refreshScore(false);
        Overlaps.updateCommOverlap();
        Overlaps.tickMoveableOverlap();
        Loading.tickWaitLoad();
        Upkeep.tickPlayerRecoverHp();
        Energy.tickEnergy();
        tickCheckGameFinish();
        if (m_bGameFinish)
        {
            finishGame();
        }

        _pause.UpdateSkillPauseTime();
    }

    protected override void tickCheckGameFinish() => _scores.tickCheckGameFinish();

    public override void OnFinishGameBefore() => _scores.OnFinishGameBefore();

    internal override void TellNews(IEntity player)
    {
        _scores.TellNews(player);
        Points.TellNews(player);
        _relive.TellNews(player);
        TellStates(player);
    }

    /// <summary>The records of heroes say nothing of their buffs, nor whether they are hidden, as those of players do.</summary>
    private void TellStates(IEntity player)
    {
        foreach (var npc in LivingNpcs)
        {
            var buffs = new List<BuffInfo>();
            npc.Buffs?.fillScBuffInfo(buffs);
            foreach (var buff in buffs)
            {
                player.sendMessage(new SCMessage
                {
                    iCmd = GAMECMD.CMD_ADD_BUFF, scAddBuff = new CMD_ADD_BUFF_SC { iEntityHandle = Global.HEntityToInt(npc.getHandle()), buffInfo = buff },
                });
            }

            if (npc.getProperty(PROP_ENTITY_ISHERO, 0) == 1 && npc.getProperty(PROP_ENTITY_INVISIBLE, 0) is not 0 and var hidden)
            {
                player.sendMessage(PropertyNotices.Notice(npc, enClientAtt.enClientAtt_InVisible, hidden));
            }
        }
    }

    public override void notifyGameResult(HEntity? hEntityPlayer)
    {
        _scores.refreshScore(true);
        _results.notifyGameResult();
    }

    public override void processCsFinishGame(string strUserUUID, CSMessage msg) => _results.processCsFinishGame(strUserUUID);

    public override void StartSkillPause(HEntity? hEntity, float time) => _pause.StartSkillPause(hEntity, time);

    public override void StopSkillPause() => _pause.StopSkillPause();

    // Sides and scores.

    /// <summary>The side on which the server has put a player; -1 for none.</summary>
    public int SideOf(string strUUID) => m_ruleCtx.redSideList.Contains(strUUID) ? 0 : m_ruleCtx.blueSideList.Contains(strUUID) ? 1 : -1;

    /// <summary>Whoever guards a flag is on no side, and stands by the other guards.</summary>
    public override int getPKRelation(HEntity? hAttacker, HEntity? hTarget) =>
        getSide(hAttacker) is var side && side == getSide(hTarget) && (side != -1 || (IsNpc(hAttacker) && IsNpc(hTarget))) ? Friend : Enemy;

    public int getTeamScore(int iSide) => _scores.getTeamScore(iSide);

    public override void updateTeamScore(int iSide, int iScore) => _scores.updateTeamScore(iSide, iScore);

    public override void SoccerGoal(HEntity hEntityDoor, HEntity? hEntitySoccer, int iSoccerBaseID, HEntity? hEntityPlayerGoal) =>
        Pitch.SoccerGoal(hEntityDoor, hEntitySoccer, iSoccerBaseID);

    public override void pickItem(HEntity hEntity, int iBaseID)
    {
        base.pickItem(hEntity, iBaseID);
        if (iBaseID == D_SOCCER_ENTITY_ID)
        {
            Overlaps.m_hEntityPlayerGoal = hEntity;
        }
    }

    // Players.

    public override void processLoadFinishMsg(string strUserUUID, CSMessage msg) => _join.processLoadFinishMsg(strUserUUID);

    protected override void fillJoinGameSC(HEntity hNewActor, SCMessage scMsg)
    {
        base.fillJoinGameSC(hNewActor, scMsg);
        _join.fillJoinGameSC(hNewActor, scMsg.scFastJoinGame!);
    }

    public override void fillScPlayerInfo(HEntity hEntity, PlayerBase pScPlayerInfo)
    {
        base.fillScPlayerInfo(hEntity, pScPlayerInfo);
        if (Global.getEntityFromHandle(hEntity) is { } player)
        {
            (pScPlayerInfo.iSide, pScPlayerInfo.iHoldCount) = TeamJoin.SideAndPoints(player);
        }
    }

    public override void fillScAppearInfo(HEntity hEntity, PlayerAppear pScAppearInfo)
    {
        base.fillScAppearInfo(hEntity, pScAppearInfo);
        if (Global.getEntityFromHandle(hEntity) is { } player)
        {
            (pScAppearInfo.iSide, pScAppearInfo.iHoldCount) = TeamJoin.SideAndPoints(player);
        }
    }

    public override int getReliveLeftSecond(HEntity hEntity) => _relive.getReliveLeftSecond(hEntity);

    public override void doReliveImp(HEntity hEntity) => _relive.doReliveImp(hEntity);

    public override void selectEmptyPos(HEntity hEntity, SceneObject transform) => Starts.selectEmptyPos(hEntity, transform);

    /// <summary>Each call is worth one point for everybody on the giver's side.</summary>
    public override void addEnergy(HEntity hEntity, int iAdd)
    {
        var side = getSide(hEntity);
        foreach (var player in LivingPlayers.Where(player => player.getProperty(PROP_ENTITY_SIDE, -1) == side))
        {
            player.setProperty(PROP_ENTITY_ENERGY, Math.Min(player.getProperty(PROP_ENTITY_ENERGY, 0) + 1, Energy.m_iMaxEnergy));
        }
    }

    /// <summary>Commanders may let a mind play their cards.</summary>
    public override void SetPlayerAutoFight(bool bEnable)
    {
        foreach (var player in IsCommander ? LivingPlayers : [])
        {
            if (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) != 0)
            {
                continue;
            }

            if (bEnable)
            {
                doUseAI(player.getHandle(), "CommanderAIPlayer");
            }
            else
            {
                doRemoveAI(player.getHandle());
            }
        }
    }

    /// <summary>Robots play for their side, as the rule says, and don't only look after themselves. In teams, players' tanks do, too.</summary>
    public override void doUseAI(HEntity? hEntity, string strAI)
    {
        if (strAI == "MiscPlay" && Global.getEntityFromHandle(hEntity) is { } tank
            && tank.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank)
        {
            var playsForSide = Kind is { DrivesForSide: true } || tank.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1;
            strAI = playsForSide ? m_csvGameRule.m_strDefaultAI ?? strAI : strAI;
        }

        base.doUseAI(hEntity, strAI);
    }

    // The field, and who lives there.

    public override void createScenItem(SceneItem item) => Map.createScenItem(item);

    public override void createScenItemTile(SceneItem item, int iColumn, int iRow) => Map.createScenItemTile(item, iRow);

    public override void createFixNPC(GameRuleContext ruleCtx) => Map.createFixNPC(ruleCtx);

    public override HEntity? createNpc(int iBaseID, FastPropset2 ctx, SceneObject? body) => createNpcActor(iBaseID, "", ctx, body, -2);

    public override bool createNpcMultiple(int iBaseID, FastPropset2 ctx, int iCount, HEntity? master) =>
        _groups.createNpcMultiple(iBaseID, ctx, iCount, master);

    public override HEntity? createNpcActor(int iBaseID, string strMasterUUID, FastPropset2 ctx, SceneObject? body, int iSide) =>
        _npcs.createNpcActor(iBaseID, strMasterUUID, ctx, body, iSide);

    public override void fillScNpc(HEntity hNpc, SceneNpcBase pScNpc)
    {
        base.fillScNpc(hNpc, pScNpc);
        _npcs.fillScNpc(hNpc, pScNpc);
    }

    protected override void onEventNpcDeathTag(EventArgs_Death args)
    {
        LineUps.OnDeath(args.hEntity!);
        _npcs.onEventNpcDeathTag(args);
    }

    // Targets and places.

    public override bool checkTarget(IEntity pEntity, IEntity pTarget) => _targets.checkTarget(pEntity, pTarget);

    public override void findMostNearTargetImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float minDistance, ref HEntity? hMinDistance) =>
        _targets.findMostNearTargetImp(hEntity, entityPos, hTmp, ref minDistance, ref hMinDistance);

    public override void findMostFarFriendImp(HEntity hEntity, Vector3 entityPos, HEntity hTmp, ref float maxDistance, ref HEntity? hMaxDistance) =>
        _targets.findMostFarFriendImp(hEntity, entityPos, hTmp, ref maxDistance, ref hMaxDistance);

    public override float FindSkillAttackTarget(HEntity? hEntity, out Vector3 pos) =>
        _targets.FindSkillAttackTarget(hEntity, out pos);

    public override float GetAttackWeight(int iSide, int iTileX, int iTileY) => _targets.GetAttackWeight(iSide, iTileX, iTileY);

    public override Vector3 getCommanderPlace(int iNpcSide, HEntity? hFriend) => _places.getCommanderPlace(iNpcSide, hFriend);

    /// <summary>The hold point that a tank should go for; -1 for none.</summary>
    public int selectPoint(HEntity? hEntity, int iCurrent) => Points.selectPoint(hEntity, iCurrent);

    public Vector3 getPointPosition(int iPoint) => Points.getPointPosition(iPoint);

    private static bool IsNpc(HEntity? entity) =>
        Global.getEntityFromHandle(entity)?.getProperty(EntityPropDef.PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Npc;
}

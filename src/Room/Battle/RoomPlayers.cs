using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Lets players in, waits until they have loaded, and tells them how the game stands.</summary>
internal sealed class RoomPlayers(TankGame game)
{
    /// <summary>Seconds that a client may load; then its player is in without it.</summary>
    private const int m_iMaxLoadTime = 5;

    /// <summary>Seconds from the first loaded player to the start.</summary>
    private const int m_iCountdownNeedTime = 3;

    private int m_iCountDownBegin;
    private bool m_bCountdownFinish;

    /// <summary>Makes a player's tank on a start point.</summary>
    public IEntity? Create(GamePlayerRecord record, SceneItem start, Action<ActorCreateCtx>? prepare = null)
    {
        if (record.strRs.Length == 0 && record.conid == 0)
        {
            (record.useTank.iBulletCount, record.useTank.iSkillCount) = (100, 100);
        }

        var ctx = new ActorCreateCtx
        {
            strRs = record.strRs,
            conn = record.conid,
            strUserUUID = record.strUUID,
            strNickName = record.strNickName,
            strCountry = record.strCountry,
            strRegion = record.strRegion,
            playerRecord = record,
            iGameRule = game.m_iGameRule,
        };
        ctx.intPropList[PROP_ENTITY_VERSION] = record.iVersion;
        ctx.intPropList[PROP_ENTITY_COLORID] = game.m_playerList.Count + 1;
        ctx.intPropList[PROP_EMNTITY_LASTACTIVE_TIME] = ctx.intPropList[PROP_ENTITY_LASTBORN_TIME] = Global.TimeNowS();
        if (record.bLocalRobot)
        {
            ctx.intPropList[PROP_ENTITY_LOCAL_ROBOT] = 1;
        }

        ctx.int64PropList[PROP_ENTITY_JOINTIME] = ctx.int64PropList[PROP_ENTITY_BULLET_RESUMETIME] = game.getMillonSecond();
        prepare?.Invoke(ctx);
        if (Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)?.createActor(ctx) is not { } player)
        {
            return null;
        }

        player.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        RoomBodies.Link(player, game.Bodies.createRigidBody(start, player.Object, -1));
        player.setProperty(PROP_ENTITY_RADIUS, start.capsuleShape?.radius ?? 0.5f);
        return player;
    }

    /// <summary>A player whose connection was lost takes the tank back.</summary>
    public void ComeBack(IEntity player, GamePlayerRecord record)
    {
        player.setProperty(PROP_ENTITY_VERSION, record.iVersion);
        player.setProperty(PROP_ENTITY_RS, record.strRs);
        player.setInt64Property(PROP_ENTITY_CONNID, record.conid);
        player.setProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f);
        game.sendJoinGameSC(player.getHandle());
        if (game.m_tankAIMap.ContainsKey(player.getHandle()))
        {
            game.doRemoveAI(player.getHandle());
            player.setProperty(PROP_ENTITY_LOCAL_ROBOT, 0);
            player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, Global.TimeNowS());
        }
    }

    /// <summary>Nobody can hurt a player who is still loading.</summary>
    public void Protect(IEntity player)
    {
        player.changeProperty(PROP_ENTITY_INVINCIBLE, 1);
        game.m_waitLoadList[player.getHandle()] = Global.TimeNowS();
    }

    /// <summary>The client has loaded, or we have waited long enough: the player comes onto the field.</summary>
    public void processLoadFinish(HEntity hEntity)
    {
        if (!game.m_waitLoadList.Remove(hEntity) || Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return;
        }

        if (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0 || !game.isGuideGame())
        {
            if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander)
            {
                player.setProperty(PROP_ENTITY_INVINCIBLE, 2);
            }
            else
            {
                player.AddBuff(game.m_iInvincibleBuff);
            }

            if (game.m_iEnableAutoCure != 0)
            {
                player.AddBuff(game.m_iAutoCureBuff);
            }
        }

        player.changeProperty(PROP_ENTITY_INVINCIBLE, -1);
        player.setProperty(PROP_ENTITY_LOADFINISH, 1);
        notifyNewPlayerJoin(hEntity);
        game.updatePlayerGrid(hEntity, true);
        if (m_iCountDownBegin == 0)
        {
            m_iCountDownBegin = Global.TimeNowS();
        }
    }

    /// <summary>Who loads too long is let in without its client.</summary>
    public void tickWaitLoad()
    {
        if (game.m_waitLoadList.Count == 0)
        {
            return;
        }

        var now = Global.TimeNowS();
        foreach (var (player, since) in game.m_waitLoadList.ToArray())
        {
            if (since + m_iMaxLoadTime < now)
            {
                game.processLoadFinish(player);
            }
        }
    }

    /// <summary>Opens the field when the start countdown is over.</summary>
    public void checkCoundownFinish()
    {
        if (m_iCountDownBegin == 0 || m_bCountdownFinish || Global.TimeNowS() < m_iCountDownBegin + m_iCountdownNeedTime)
        {
            return;
        }

        m_bCountdownFinish = true;
        game.m_beginBlockingList.Clear();
        foreach (var player in game.m_playerList.Values.ToArray())
        {
            if (!game.m_waitLoadList.ContainsKey(player))
            {
                notifyCountDownMsg(player);
            }
        }
    }

    public void notifyCountDownMsg(HEntity hEntity) => Global.getEntityFromHandle(hEntity)?.sendMessage(new SCMessage
    {
        iCmd = GAMECMD.CMD_TEAMGAME_COUNTDOWN,
        scTeamGameCountDown = new CMD_TEAMGAME_COUNTDOWN_SC
        {
            iLeftSecond = Math.Max(m_iCountDownBegin + m_iCountdownNeedTime - Global.TimeNowS(), 0),
        },
    });

    /// <summary>The last countdown of a game begins, or is called off.</summary>
    public void notifyGameCountDown(bool bEnterOrLeave, int iSide) => game.broadcastMsg(new SCMessage
    {
        iCmd = GAMECMD.CMD_NOTIFY_GAMESTATE,
        scNotifyGameState = new CMD_NOTIFY_GAMESTATE_SC { bEnterOrLeave = bEnterOrLeave, iRoomSide = (RoomSide)iSide, iSecondsGameOver = 15 },
    });

    /// <summary>Shows a loaded player to the others.</summary>
    public void notifyNewPlayerJoin(HEntity hNewActor)
    {
        if (game.m_waitLoadList.ContainsKey(hNewActor))
        {
            return;
        }

        var looks = new PlayerAppear();
        game.fillScAppearInfo(hNewActor, looks);
        var appear = new CMD_PLAYER_APPEAR_SC();
        appear.szPlayerList.Add(looks);
        game.broadcastMsg(new HashSet<HEntity> { hNewActor }, new SCMessage { iCmd = GAMECMD.CMD_PLAYER_APPEAR, scAppear = appear });
    }

    public void fillSegment(GamePlayerRecord record)
    {
        var segment = record.strSegmengInfo ?? new AccountSegment();
        if (!record.bLocalRobot)
        {
            game.m_iPlayerLevelMin = Math.Min(game.m_iPlayerLevelMin, segment.iPlayerLevel);
        }

        game.m_playerSegmentData[record.strUUID] = segment;
    }

    /// <summary>The first player of a side.</summary>
    public IEntity? OfSide(int side) =>
        game.m_playerList.Values.Select(Global.getEntityFromHandle).FirstOrDefault(player => player?.getProperty(PROP_ENTITY_SIDE, -1) == side);

    /// <summary>Tells a new player all that is there.</summary>
    public void fillJoinGameSC(HEntity hNewActor, SCMessage scMsg)
    {
        var join = new CMD_FAST_JOINGAME_SC
        {
            iResult = 0,
            bGuideBattle = game.m_bGuideBattle,
            playerInfo = new PlayerBase(),
            iRule = (RoomGameRule)game.m_iGameRule,
            iSceneID = game.m_iSceneID,
            bGuide = game.m_bGuide,
            bGuideFinish = game.m_bGuideFinish,
            iSecondRule = (GameSecondType)game.m_iGameSecondType,
        };
        game.fillScPlayerInfo(hNewActor, join.playerInfo);
        foreach (var npc in game.m_npcList)
        {
            var record = new SceneNpcBase();
            game.fillScNpc(npc, record);
            join.szNpcList.Add(record);
        }

        fillCommonJoinMessage(join, hNewActor);
        (scMsg.iCmd, scMsg.scFastJoinGame) = (GAMECMD.CMD_FAST_JOINGAME, join);
    }

    /// <summary>Cards, energy and buildings.</summary>
    public void fillCommonJoinMessage(CMD_FAST_JOINGAME_SC pJoinSc, HEntity hNewActor)
    {
        if (Global.getEntityFromHandle(hNewActor) is not { } player)
        {
            return;
        }

        if (game.m_mapCommander.TryGetValue(hNewActor, out var hand))
        {
            hand.getReadyCommanderTank(pJoinSc);
            if (hand.getNextCommanderTank(out var next))
            {
                pJoinSc.nextTankCommander = new TankInfoCommander { iTankID = next.iTankID };
            }
        }

        pJoinSc.iEnergy = player.getProperty(PROP_ENTITY_ENERGY, 0);
        pJoinSc.lstFixbuilding.AddRange(game.m_mapFixBuild.Select(side => new Fixbuilding { iSide = (RoomSide)side.Key, iCount = side.Value }));
    }

    public void fillScPlayerInfo(HEntity hEntity, PlayerBase info)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return;
        }

        int Int(int key) => player.getProperty(key, 0);

        info.strUserUUID = player.getProperty(PROP_ENTITY_USERUUID, "");
        info.strNickName = player.getProperty(PROP_ENTITY_NICKNAME, "");
        info.strCountry = player.getProperty(PROP_ENTITY_COUNTRY_CODE, "");
        info.strRegion = player.getProperty(PROP_ENTITY_REGION_CODE, "");
        info.entityHandle = Global.HEntityToInt(hEntity);
        info.pos = player.BodyPosition().ToProtocol();
        info.rotation = info.shootRotation = Heading(player);
        (info.iHP, info.iMaxHP, info.speed) = (Int(PROP_ENTITY_HP), Int(PROP_ENTITY_MAXHP), player.getProperty(PROP_ENTITY_MAXSPEED, 0f));
        (info.killCount, info.deathCount, info.iAssistantCnt) = (Int(PROP_ENTITY_KILLCOUNT), Int(PROP_ENTITY_DEATHCOUNT), Int(PROP_ENTITY_ASSISTANTCNT));
        info.reliveTime = game.getReliveLeftSecond(hEntity);
        (info.gameLeftTime, info.iGamePassTime) = (game.getGameLeftTime(), Global.TimeNowS() - game.m_gameBeginTime);
        info.colorID = Int(PROP_ENTITY_COLORID);
        (info.bulletCount, info.maxBulletCount) = (Int(PROP_ENTITY_BULLETCOUNT), Int(PROP_ENTITY_BULLET_LIMIT));
        info.invincibleTime = game.getInvincibleLeftTime(hEntity);
        player.Buffs?.fillScBuffInfo(info.szBuffList);
        info.iTankID = Int(PROP_ENTITY_BASEID);
        (info.iSkinId, info.iBulletId) = (Int(PROP_ENTITY_SKIN_BASEID), Int(PROP_ENTITY_BULLET_BASEID));
        info.iLiveState = Int(PROP_ENTITY_LIVE_STATE);
        info.bInVisible = Int(PROP_ENTITY_INVISIBLE) != 0;
        (info.iLevel, info.iCurExp, info.iTankPropLevel) = (Int(PROP_ENTITY_LEVEL), Int(PROP_ENTITY_CUREXP), Int(PROP_ENTITY_TANKPROPLEVEL));
        (info.fBulletMaxDistance, info.iBulletDamage) = (player.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f), Int(PROP_ENTITY_BULLET_DAMAGE));
        info.iValiantPoint = game.m_playerSegmentData.GetValueOrDefault(info.strUserUUID)?.iValiantPoint ?? 0;
        info.bOverTimeGame = game.m_bOverTimeGame;
        info.iCommanderListIndex = game.m_mapPlayerListRecord.GetValueOrDefault(hEntity)?.iCommanderListIndex ?? 0;
    }

    public void fillScAppearInfo(HEntity hEntity, PlayerAppear info)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return;
        }

        int Int(int key) => player.getProperty(key, 0);

        info.strUUID = player.getProperty(PROP_ENTITY_USERUUID, "");
        info.strNickName = player.getProperty(PROP_ENTITY_NICKNAME, "");
        info.strCountry = player.getProperty(PROP_ENTITY_COUNTRY_CODE, "");
        info.objectHandle = Global.HEntityToInt(hEntity);
        info.pos = player.BodyPosition().ToProtocol();
        info.rotation = info.shootRotation = Heading(player);
        (info.iHP, info.iMaxHP) = (Int(PROP_ENTITY_HP), Int(PROP_ENTITY_MAXHP));
        info.colorID = Int(PROP_ENTITY_COLORID);
        player.Buffs?.fillScBuffInfo(info.szBuffList);
        (info.iTankID, info.iSkinId, info.iBulletId) = (Int(PROP_ENTITY_BASEID), Int(PROP_ENTITY_SKIN_BASEID), Int(PROP_ENTITY_BULLET_BASEID));
        info.iLevel = Int(PROP_ENTITY_LEVEL);
    }

    private static float Heading(IEntity entity) =>
        entity.Body() is { } body && body.Exists() ? Geometry.quaternion2ClientAngle(body.Rotation) : 0;
}

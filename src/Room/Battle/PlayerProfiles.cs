using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>What clients are told of players: of their own, of others, and of all that is there when they come.</summary>
internal sealed class PlayerProfiles(TankGame game)
{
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
        Fill(join.szBulletList, game.Bullets.m_bulletEntityList, game.Bullets.fillBulletBaseInfo);
        Fill(join.szSceneEntityList, game.Things.m_sceneEntityList, game.Things.fillScSceneEntity);
        Fill(join.szNpcList, game.Npcs.m_npcList, game.fillScNpc);
        if (Global.getEntityFromHandle(hNewActor) is { } player)
        {
            fillCommonJoinMessage(join, player);
        }

        (scMsg.iCmd, scMsg.scFastJoinGame) = (GAMECMD.CMD_FAST_JOINGAME, join);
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
        (info.strCountry, info.strRegion) = (player.getProperty(PROP_ENTITY_COUNTRY_CODE, ""), player.getProperty(PROP_ENTITY_REGION_CODE, ""));
        info.entityHandle = Global.HEntityToInt(hEntity);
        info.pos = player.BodyPosition().ToProtocol();
        info.rotation = info.shootRotation = float.DegreesToRadians(player.BodyYaw());
        (info.iHP, info.iMaxHP, info.speed) = (Int(PROP_ENTITY_HP), Int(PROP_ENTITY_MAXHP), player.getProperty(PROP_ENTITY_MAXSPEED, 0f));
        info.iAnger = Int(PROP_ENTITY_ANGER);
        (info.killCount, info.deathCount, info.iAssistantCnt) = (Int(PROP_ENTITY_KILLCOUNT), Int(PROP_ENTITY_DEATHCOUNT), Int(PROP_ENTITY_ASSISTANTCNT));
        info.reliveTime = game.getReliveLeftSecond(hEntity);
        (info.gameLeftTime, info.iGamePassTime) = (game.getGameLeftTime(), Global.TimeNowS() - game.m_gameBeginTime);
        info.colorID = Int(PROP_ENTITY_COLORID);
        (info.bulletCount, info.maxBulletCount) = (Int(PROP_ENTITY_BULLETCOUNT), Int(PROP_ENTITY_BULLET_LIMIT));
        info.invincibleTime = game.getInvincibleLeftTime(hEntity);
        player.Buffs?.fillScBuffInfo(info.szBuffList);
        (info.iTankID, info.iSkinId, info.iBulletId) = (Int(PROP_ENTITY_BASEID), Int(PROP_ENTITY_SKIN_BASEID), Int(PROP_ENTITY_BULLET_BASEID));
        (info.iSelfSpectatorCnt, info.iGameSpectatorCnt) = (Int(PROP_ENTITY_SPECTATOR_CNT), game.Players.getGameSpectatorCount());
        (info.iLiveState, info.bInVisible) = (Int(PROP_ENTITY_LIVE_STATE), Int(PROP_ENTITY_INVISIBLE) != 0);
        (info.iLevel, info.iCurExp, info.iTankPropLevel) = (Int(PROP_ENTITY_LEVEL), Int(PROP_ENTITY_CUREXP), Int(PROP_ENTITY_TANKPROPLEVEL));
        (info.fBulletMaxDistance, info.iBulletDamage) = (player.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f), Int(PROP_ENTITY_BULLET_DAMAGE));
        info.szTmpSkillList.AddRange(player.Skills?.getTmpSkillList() ?? []);
        info.iValiantPoint = SegmentOf(player)?.iValiantPoint ?? 0;
        info.bOverTimeGame = game.m_bOverTimeGame;
        info.iCommanderListIndex = game.Players.m_mapPlayerListRecord.GetValueOrDefault(hEntity)?.iCommanderListIndex ?? 0;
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
        (info.strCountry, info.strRegion) = (player.getProperty(PROP_ENTITY_COUNTRY_CODE, ""), player.getProperty(PROP_ENTITY_REGION_CODE, ""));
        info.objectHandle = Global.HEntityToInt(hEntity);
        info.pos = player.BodyPosition().ToProtocol();
        info.rotation = info.shootRotation = float.DegreesToRadians(player.BodyYaw());
        (info.iHP, info.iMaxHP, info.iAnger) = (Int(PROP_ENTITY_HP), Int(PROP_ENTITY_MAXHP), Int(PROP_ENTITY_ANGER));
        (info.killCount, info.deathCount, info.iAssistantCnt) = (Int(PROP_ENTITY_KILLCOUNT), Int(PROP_ENTITY_DEATHCOUNT), Int(PROP_ENTITY_ASSISTANTCNT));
        info.colorID = Int(PROP_ENTITY_COLORID);
        info.invincibleTime = game.getInvincibleLeftTime(hEntity);
        player.Buffs?.fillScBuffInfo(info.szBuffList);
        (info.iTankID, info.iSkinId, info.iBulletId) = (Int(PROP_ENTITY_BASEID), Int(PROP_ENTITY_SKIN_BASEID), Int(PROP_ENTITY_BULLET_BASEID));
        (info.iLiveState, info.bInVisible) = (Int(PROP_ENTITY_LIVE_STATE), Int(PROP_ENTITY_INVISIBLE) != 0);
        (info.iLevel, info.iCurExp, info.iTankPropLevel) = (Int(PROP_ENTITY_LEVEL), Int(PROP_ENTITY_CUREXP), Int(PROP_ENTITY_TANKPROPLEVEL));
        info.szTmpSkillList.AddRange(player.Skills?.getTmpSkillList() ?? []);
        info.iValiantPoint = SegmentOf(player)?.iValiantPoint ?? 0;
        info.bTokenChest = game.Players.m_playerMapAccountAssets.GetValueOrDefault(info.strUUID)?.bTokenChestEnable ?? false;
    }

    private static void Fill<T>(List<T> records, List<HEntity> handles, Action<HEntity, T> fill)
        where T : new()
    {
        foreach (var handle in handles)
        {
            var record = new T();
            fill(handle, record);
            records.Add(record);
        }
    }

    private AccountSegment? SegmentOf(IEntity player) => game.Players.m_playerSegmentData.GetValueOrDefault(player.getProperty(PROP_ENTITY_USERUUID, ""));

    /// <summary>Broken tiles, the circle, maps that players have built, cards, energy and buildings.</summary>
    private void fillCommonJoinMessage(CMD_FAST_JOINGAME_SC pJoinSc, IEntity player)
    {
        pJoinSc.tilePosList.AddRange(game.Tiles.Destroyed);
        pJoinSc.scReceiveShrinkCircle = game.Circle.Describe();
        pJoinSc.strDIYMap = game.Ground.m_strDIYMap;
        pJoinSc.strDIYMapPlayerUUID = player.getProperty(PROP_ENTITY_SIDE, -1) switch
        {
            0 => game.m_ruleCtx.redSidePlayer,
            1 => game.m_ruleCtx.blueSidePlayer,
            _ => "",
        };
        if (game.Cards.m_mapCommander.TryGetValue(player.getHandle(), out var hand))
        {
            hand.getReadyCommanderTank(pJoinSc);
            if (hand.getNextCommanderTank(out var next))
            {
                pJoinSc.nextTankCommander = new TankInfoCommander { iTankID = next.iTankID };
            }
        }

        pJoinSc.iEnergy = player.getProperty(PROP_ENTITY_ENERGY, 0);
        pJoinSc.lstFixbuilding.AddRange(game.Npcs.m_mapFixBuild.Select(side => new Fixbuilding { iSide = (RoomSide)side.Key, iCount = side.Value }));
    }
}

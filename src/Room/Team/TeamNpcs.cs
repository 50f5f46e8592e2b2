using System.Globalization;
using Pimm.Core;
using Pimm.Room.Battle.Field;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Makes whatever fights without a player, and counts what its end means for the sides.</summary>
internal sealed class TeamNpcs(TeamTankGame game)
{
    /// <summary>A buff that helpers take over from whoever called them.</summary>
    private const int D_BUFF_INHERIT = 28;

    /// <summary>The first fight would be over before anybody is angry enough.</summary>
    private const int AngerOfLesson = 90;

    /// <summary>In percent: a third of the buildings is worth the first star.</summary>
    private const int OneOfThree = 33;

    /// <summary>The great beasts, and the tasks of the day that ask for them.</summary>
    private static readonly IReadOnlyDictionary<int, DayTaskType> Beasts = new Dictionary<int, DayTaskType>
    {
        [401] = DayTaskType.en_DayTaskType_JoinSenior_KillBoss_chimera,
        [403] = DayTaskType.en_DayTaskType_JoinSenior_KillBoss_IceDragon,
        [406] = DayTaskType.en_DayTaskType_JoinSenior_KillBoss_GreenDragon,
        [407] = DayTaskType.en_DayTaskType_JoinSenior_KillBoss_BlackDragon,
    };

    public HEntity? createNpcActor(int iBaseID, string strMasterUUID, FastPropset2 ctx, SceneObject? body, int iSide)
    {
        var master = Global.getEntityFromHandle(ctx.getObject(PROP_EFFECT_ENTITY) as HEntity);
        if (master is not null && ctx.getInt(PROP_EFFECT_LIMITCNT, 0) is > 0 and var limit)
        {
            game.Npcs.removeNpcByLimit(master.getHandle(), iBaseID, limit);
        }

        var record = new GamePlayerRecord { strUUID = strMasterUUID };
        var uuid = ctx.getInt(PROP_EFFECT_ENTITY_BASEUUID, 0);
        game.Npcs.fillNpcRecordFromPlayer(record, uuid);
        if (uuid == 0)
        {
            // Nobody's hero: a crystal, a creep, whatever a skill has called.
            (record.useTank.iTankID, record.useTank.iHealthLv, record.useTank.iCommonAttackLv, record.useTank.iSuperSkillLv) = (iBaseID, 1, 1, 1);
        }

        if (TableRow.Find("Tank", record.useTank.iTankID) is null)
        {
            Log.WarnOnce($"There is no tank {record.useTank.iTankID}: it doesn't come into the battle");
            return null;
        }

        // Crystals come before the tiles of the map, so they need a start in the scene itself.
        if ((body is null && game.Starts.First(0) is null)
            || Global.getCompomentObjectManager().createObject(ComponentConstDef.CLASSNAME_Npc) is not { } npc)
        {
            return null;
        }

        var creation = new ActorCreateCtx { strGameUUID = game.m_strGameUUID, iGameRule = game.m_iGameRule, playerRecord = record };
        creation.int64PropList[PROP_ENTITY_BULLET_RESUMETIME] = creation.int64PropList[PROP_ENTITY_JOINTIME] = game.getMillonSecond();
        creation.intPropList[PROP_ENTITY_BASEUUID] = uuid;
        creation.intPropList[PROP_ENTITY_SIDE] = ctx.getInt(PROP_EFFECT_SIDE, -1);
        creation.intPropList[PROP_ENTITY_LEVEL] = master?.getProperty(PROP_ENTITY_LEVEL, 0) ?? 1;
        npc.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        RoomBodies.Link(npc, body ?? game.Npcs.MakeBody(npc, ctx, game.Starts.First(0)!));
        RoomNpcs.CreateFor(npc, creation, master, isGuard: ctx.getInt(PROP_EFFECT_IS_SHOUWEI_NPC, 0) == 1);
        game.Players.SetFragile(npc);
        GiveSide(npc, ctx, iSide);
        game.Npcs.m_npcList.Add(npc.getHandle());
        Announce(npc, master);
        if (uuid != 0 && npc.getProperty(PROP_ENTITY_SIDE, -1) == (int)RoomSide.enRoomSide_Blue && CurrentGame.Now.IsSkillLesson())
        {
            game.addAnger(npc.getHandle(), AngerOfLesson);
        }

        return npc.getHandle();
    }

    /// <summary>Adds how long a beaten guard of a hold point stays away.</summary>
    public void fillScNpc(HEntity hNpc, SceneNpcBase pScNpc)
    {
        if (Global.getEntityFromHandle(hNpc) is { } npc && npc.getProperty(PROP_ENTITY_FORTRESSID, -1) is >= 0 and var point)
        {
            pScNpc.iFortressID = point;
            if (npc.getProperty(PROP_ENTITY_HP, 0) < 1)
            {
                var back = npc.getProperty(PROP_ENTITY_DEATHTIME, 0) + game.Points.m_fortressMonsterReliveNeed;
                pScNpc.iReliveTime = Math.Max(back - Global.TimeNowS(), 0);
            }
        }
    }

    /// <summary>What a death scores under rules in which a target is to be destroyed.</summary>
    public void onEventNpcDeathTag(EventArgs_Death args)
    {
        if (game.Score.m_iScoreDestroyTarget < 1 || game.Score.m_iWinScoreValue < 1)
        {
            return;
        }

        if (game.IsCommander)
        {
            CountBuilding(args);
        }

        var loser = args.hEntity == game.Npcs.m_hEntiryCrystalRed ? 0 : args.hEntity == game.Npcs.m_hEntiryCrystalBlue ? 1 : -1;
        if (loser >= 0)
        {
            game.m_teamScoreMap[1 - loser] = game.Score.m_iScoreDestroyTarget;
            game.m_bGameFinish = true;
        }
    }

    private void GiveSide(IEntity npc, FastPropset2 ctx, int iSide)
    {
        if (iSide >= 0)
        {
            npc.setProperty(PROP_ENTITY_SIDE, iSide);
        }

        if (ctx.getInt(PROP_EFFECT_HAS_SIDE, 0) == 1)
        {
            npc.setProperty(PROP_ENTITY_SIDE, ctx.getInt(PROP_EFFECT_SIDE, 0));
        }

        if (ctx.getInt(PROP_EFFECT_FORTRESSID, -1) is >= 0 and var point)
        {
            npc.setProperty(PROP_ENTITY_FORTRESSID, point);
        }

        npc.setProperty(PROP_ENTITY_GROUPID, ctx.getInt(PROP_EFFECT_GROUP_ID, 0));
        var side = npc.getProperty(PROP_ENTITY_SIDE, -1);
        if (game.getPlayerEntityBySide(side) is { } player && game.Cards.m_mapCommander.TryGetValue(player.getHandle(), out var hand)
            && hand.m_mapRunePage.TryGetValue(npc.getProperty(PROP_ENTITY_RUNEPAGE_TYPE, -1) + 1, out var runes))
        {
            npc.addRuneProperty(runes);
        }

        if (IsTower(npc))
        {
            game.Npcs.m_mapFixBuild[side] = game.Npcs.m_mapFixBuild.GetValueOrDefault(side) + 1;
        }
    }

    private void Announce(IEntity npc, IEntity? master)
    {
        var type = (enNPCType)npc.getProperty(PROP_ENTITY_NPC_TYPE, 0);
        if (game.Crowds.m_bEnableCollision && type != enNPCType.emNPCSkillCard)
        {
            game.Crowds.CreateAgent(npc, type == enNPCType.emNPCAirArmy);
            if (type is not (enNPCType.emNPCTypeCrystal or enNPCType.emNPCResourceBuilding
                or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding))
            {
                game.Bodies.SetInitRotation(npc, 0);
            }
        }

        game.Npcs.notifyNpcAppear(npc.getHandle());
        RoomNpcs.useSkillBorn(npc);
        if (master?.Buffs?.getBuffFromBaseID(D_BUFF_INHERIT) is { } inherited)
        {
            for (var i = 0; i < inherited.getOverlapCount(); i++)
            {
                npc.AddBuff(inherited.getBuffID());
            }
        }

        if (RoomQueries.isInGrass(npc))
        {
            npc.setProperty(PROP_ENTITY_IN_GRASS, 1);
        }

        npc.setProperty(PROP_ENTITY_NICKNAME, npc.getProperty(PROP_ENTITY_BASEID, 0).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Beasts and crystals count for the tasks of the day, and a side scores with its share of beaten buildings.</summary>
    private void CountBuilding(EventArgs_Death args)
    {
        if (Global.getEntityFromHandle(args.hEntity) is not { } dead)
        {
            return;
        }

        // Whoever shot it may have fallen meanwhile. Then it counts for the other side.
        var side = Global.getEntityFromHandle(Global.getTopMaster(args.hKiller))?.getProperty(PROP_ENTITY_SIDE, -1)
            ?? 1 - dead.getProperty(PROP_ENTITY_SIDE, -1);
        if (game.getPlayerEntityBySide(side) is not { } player)
        {
            return;
        }

        var type = dead.getProperty(PROP_ENTITY_NPC_TYPE, 0);
        if (Beasts.TryGetValue(dead.getProperty(PROP_ENTITY_BASEID, 0), out var task))
        {
            Count(player, task);
        }

        if (type == (int)enNPCType.emNPCTypeCrystal && !game.isPVEMode())
        {
            Count(player, DayTaskType.en_DayTaskType_JoinSenior_PVP_KillCrystal);
        }

        if (!game.HasCards && !game.isPVEMode() && dead.getProperty(PROP_ENTITY_ISHERO, 0) == 1 && dead.getObjectProperty(PROP_ENTITY_MASTER) is null)
        {
            // In a duel of line-ups each hero is one who was beaten. Whom they have called isn't.
            player.changeProperty(PROP_ENTITY_KILLCOUNT, 1);
            game.getPlayerEntityBySide(1 - side)?.changeProperty(PROP_ENTITY_DEATHCOUNT, 1);
        }

        // Among line-ups only heroes count.
        if (game.HasCards && IsTower(dead) && game.Npcs.m_mapFixBuild.GetValueOrDefault(dead.getProperty(PROP_ENTITY_SIDE, -1)) is > 0 and var all)
        {
            player.AddBuff(RoomBuffs.D_BUFF_BUILDINGDEATH);
            var beaten = player.Buffs?.getBuffFromBaseID(RoomBuffs.D_BUFF_BUILDINGDEATH)?.getOverlapCount() ?? 0;
            if (beaten * 100 / all is >= OneOfThree and var share)
            {
                game.m_teamScoreMap[side] = share > 65 ? 2 : 1;
            }
        }
    }

    /// <summary>Whether it stands there from the beginning: the little turrets that a hero builds are nobody's home.</summary>
    private bool IsTower(IEntity npc) =>
        game.IsFixBuilding(npc.getProperty(PROP_ENTITY_NPC_TYPE, 0)) && npc.getObjectProperty(PROP_ENTITY_MASTER) is null;

    private static void Count(IEntity player, DayTaskType task) =>
        TankGame.Messages?.playerDayTaskAdd(player.getProperty(PROP_ENTITY_USERUUID, ""), task, 1);
}

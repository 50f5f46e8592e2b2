using System.Globalization;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Makes a team game: the field, then the players, each on a side.</summary>
internal sealed class TeamSetup(TeamTankGame game)
{
    /// <summary>Whoever is no better gets easier opponents.</summary>
    private const int Beginner = 5;

    /// <summary>What their opponents get of the energy for cards, in percent.</summary>
    private const int EnergyAgainstBeginners = 80, EnergyInLesson = 60;

    private const int FirstEnergyInLesson = 2;

    private const float WideField = 60;

    // What a result is worth for each side, as the server said when it asked for the room.
    public SideResultScore m_stRedScore;
    public SideResultScore m_stBlueScore;

    /// <returns>False when there can be no battle; the log says why.</returns>
    public bool createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        game.Setup.Begin(ruleCtx, clientParam);
        game.m_bGuideBattle = ruleCtx.bGuideBattle;
        FillMaps(ruleCtx);
        processClientParam(clientParam);
        foreach (var record in playerList)
        {
            if (record.accAssets is { } assets)
            {
                game.Players.m_playerMapAccountAssets[record.strUUID] = assets;
            }
        }

        if (!BuildField(ruleCtx, Cells.Ints(game.m_csvGameRule.m_csvstrRulemap)))
        {
            return false;
        }

        foreach (var record in playerList)
        {
            Admit(record, game.SideOf(record.strUUID));
        }

        SetDifficulty();
        game.Setup.BeginTimers();
        return true;
    }

    /// <summary>A room for one player without a side, whom others may join.</summary>
    /// <inheritdoc cref="createRoomGame"/>
    public bool createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        game.Setup.Begin(ruleCtx, clientParam);
        (game.m_bGuide, game.m_bGuideBattle) = (ruleCtx.bGuide, ruleCtx.bGuideBattle);
        if (!BuildField(ruleCtx, game.Setup.ScenesOfRule))
        {
            return false;
        }

        Admit(creator, -1);
        game.Points.m_fortressHold[0] = new FortressHold();
        game.Setup.BeginTimers();
        return true;
    }

    /// <returns>False when the room is full, or has no such side.</returns>
    public bool joinGame(GamePlayerRecord playerInfo, IReadOnlyDictionary<string, string> clientParam)
    {
        if (game.Players.m_playerList.TryGetValue(playerInfo.strUUID, out var known) && Global.getEntityFromHandle(known) is { } player)
        {
            game.Players.ComeBack(player, playerInfo);
            return true;
        }

        if (game.Players.m_playerList.Count >= game.Players.m_maxPlayerLimit || playerInfo.iRedBlutSide is not (0 or 1))
        {
            return false;
        }

        processClientParam(clientParam);
        if (Admit(playerInfo, playerInfo.iRedBlutSide) is not { } joined)
        {
            return false;
        }

        game.Setup.ReportGame();
        if (playerInfo is { strRs.Length: 0, conid: 0 })
        {
            game.processLoadFinish(joined.getHandle());
        }

        return true;
    }

    /// <param name="bInvincible">The client has still to load.</param>
    public IEntity? createActorInternel(GamePlayerRecord actorInfo, int iSide, bool bInvincible)
    {
        if (game.Starts.First(iSide) is not { } start || game.Players.Create(actorInfo, start, Prepare) is not { } player)
        {
            return null;
        }

        player.setProperty(PROP_ENTITY_SIDE, iSide);
        if (actorInfo.bBoss)
        {
            changePlayerToBoss(player);
        }

        game.Starts.selectBornPos(player);
        if (bInvincible)
        {
            game.Loading.Await(player);
        }

        player.setProperty(PROP_ENTITY_GUN_ROTATION, iSide == 0 ? -90f : 90f);
        return player;

        void Prepare(ActorCreateCtx ctx)
        {
            ctx.intPropList[PROP_ENTITY_SIDE] = iSide;
            ctx.intPropList[PROP_ENTITY_ENERGY] = 5;
            if (game.IsCommander)
            {
                ctx.intPropList[PROP_ENTITY_INVINCIBLE] = 1;
            }
        }
    }

    /// <summary>Reads as far as there are numbers.</summary>
    public void processClientParam(IReadOnlyDictionary<string, string> clientParam)
    {
        (m_stRedScore, m_stBlueScore) = (default, default);
        _ = Read("RedWinGetScore", ref m_stRedScore.m_iWinGetScore)
            && Read("RedDrawGetScore", ref m_stRedScore.m_iDrawGetScore)
            && Read("RedLoseGetScore", ref m_stRedScore.m_iLostGetScore)
            && Read("BlueWinGetScore", ref m_stBlueScore.m_iWinGetScore)
            && Read("BlueDrawGetScore", ref m_stBlueScore.m_iDrawGetScore)
            && Read("BlueLoseGetScore", ref m_stBlueScore.m_iLostGetScore);

        bool Read(string key, ref int score) =>
            !clientParam.TryGetValue(key, out var text) || int.TryParse(text, CultureInfo.InvariantCulture, out score);
    }

    /// <summary>Who has no map of his own gets an empty one.</summary>
    private void FillMaps(GameRuleContext ruleCtx)
    {
        if (ruleCtx.bGuideBattle && game.IsCommander)
        {
            ruleCtx.iRedCrystalID = ruleCtx.iBlueCrystalID = Global.D_HCB_1;
        }

        var empty = (RoomGameRule)game.m_iGameRule switch
        {
            RoomGameRule.enRoomGameRule_Commander => Global.D_COMMANDER_DEFAULTMAP,
            RoomGameRule.enRoomGameRule_DIYChampionship => Global.D_DIYCHAMPIONSHIP_DEFAULTMAP,
            _ => "",
        };
        ruleCtx.redSideMap = ruleCtx.redSideMap.Length > 0 ? ruleCtx.redSideMap : empty;
        ruleCtx.blueSideMap = ruleCtx.blueSideMap.Length > 0 ? ruleCtx.blueSideMap : empty;
    }

    private bool BuildField(GameRuleContext ruleCtx, IReadOnlyList<int> scenes)
    {
        if (!game.Setup.ChooseScene(scenes))
        {
            return false;
        }

        if (game.IsCommander)
        {
            game.Sight.m_fGridWidth = game.Sight.m_fGridHeight = WideField;
            game.Crowds.m_bEnableCollision = true;
        }

        game.initPhysics(game.m_strPhysicScene, ruleCtx);
        if (game.Starts.First(0) is null)
        {
            Log.Error($"Scene {game.m_iSceneID} has no start for players: there can be no battle");
            return false;
        }

        if (game.Setup.Scene is { } scene)
        {
            game.Map.createPreSceneEntity(scene);
            game.Map.createPreCreateNpc(scene);
        }

        game.Points.Open();

        return true;
    }

    private IEntity? Admit(GamePlayerRecord record, int side)
    {
        if (game.createActor(record, side) is not { } player)
        {
            return null;
        }

        game.Players.List(player, record);
        game.Cards.setCommander(record.accAssets, player.getHandle(), record);
        game.Players.Welcome(player);
        return player;
    }

    /// <summary>A boss is as hard to miss as it looks.</summary>
    private static void changePlayerToBoss(IEntity player)
    {
        if (player.Body()?.Get<CapsuleCollider>() is { } shape)
        {
            shape.Radius = player.getProperty(PROP_ENTITY_RADIUS, 0.5f) * (TankGame.Cfg?.getFloat("BOSS玩家体型增幅", 2) ?? 2);
        }
    }

    private void SetDifficulty()
    {
        if (game.IsCommander)
        {
            game.Minds.m_bReduceAIDamage |= game.Players.m_iPlayerLevelMin <= Beginner;
            adjustRobotAdvancedByMatchPoint();
        }
    }

    /// <summary>Against beginners a robot gains its energy in fits; against winners it hits harder.</summary>
    private void adjustRobotAdvancedByMatchPoint()
    {
        var human = game.Players.m_mapPlayerListRecord.Values.LastOrDefault(record => !record.bLocalRobot)?.strSegmengInfo;
        var robot = game.LivingPlayers.LastOrDefault(player => player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1);
        if (human is null || robot is null)
        {
            return;
        }

        if (game.m_bGuideBattle)
        {
            // Enough for one cheap card, so that the player's first ones don't meet a crowd.
            robot.setProperty(PROP_ENTITY_ENERGY, FirstEnergyInLesson);
        }

        if (game.m_bGuideBattle || RankAwards.getValiantLevel(human.iValiantPoint) <= Beginner)
        {
            robot.setObjectProperty(PROP_ENTITY_MATCHCTRL, new stMatchCtrl { m_iEnergyResume = game.m_bGuideBattle ? EnergyInLesson : EnergyAgainstBeginners });
        }
        else if (Global.g_getWinCount(human.iMatchPoint) > 0)
        {
            game.Minds.m_bForceAddDamage = true;
        }
    }
}

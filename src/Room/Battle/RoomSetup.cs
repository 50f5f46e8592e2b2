using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>Sets a room up: its rule, its scene, its players and its clocks.</summary>
internal sealed class RoomSetup(TankGame game)
{
    private const int WidePanorama = 60;

    /// <summary>Seconds of a game whose rule names none.</summary>
    private const int DefaultTime = 300;

    public SceneConfig? Scene => Factory?.getSceneConfig(game.m_iSceneID);

    public IReadOnlyList<int> ScenesOfRule => Factory?.getSceneList(game.m_iGameRule) ?? [];

    private static IGameFactory? Factory => Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory);

    /// <returns>False when there can be no battle; the log says why.</returns>
    public bool createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        Begin(ruleCtx, clientParam);
        if (!ChooseScene(Cells.Ints(game.m_csvGameRule.m_csvstrRulemap)) || !BuildField(playerList.Count))
        {
            return false;
        }

        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_MoveEat)
        {
            game.Moves.m_iSingleMoveFilter |= Layers.Mask(Layers.ColPlayer);
        }

        foreach (var record in playerList)
        {
            Admit(record);
        }

        BeginTimers();
        BeginGas(5);
        return true;
    }

    /// <summary>A room for one player, where others may join. Lessons and training begin here.</summary>
    /// <inheritdoc cref="createRoomGame"/>
    public bool createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        (game.m_bGuide, game.m_bNewPlayerGame) = (ruleCtx.bGuide, ruleCtx.bNewPlayerGame);
        Begin(ruleCtx, clientParam);
        if (!ChooseScene(game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_OnePKOne ? ScenesOfRule : getRightScene(ScenesOfRule, game.m_iGameSecondType))
            || !BuildField(game.Players.m_maxPlayerLimit))
        {
            return false;
        }

        Admit(creator);
        BeginTimers();
        BeginGas(10);
        game.Robots.FillUp(creator);
        return true;
    }

    /// <summary>Takes over what the room is to be.</summary>
    public void Begin(GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        game.m_gameBeginTime = Global.TimeNowS();
        (game.m_ruleCtx, game.m_iGameRule, game.m_bCustomRoom) = (ruleCtx, ruleCtx.iRuleID, ruleCtx.bCustomRoom);
        loadConfig();
        game.m_iGameSecondType = Read("iGameSecondType");
        game.m_iWeightValue = Read("PlayerWeightValue");
        game.m_bLearnGame = Read("learn") != 0;

        int Read(string key) => clientParam.TryGetValue(key, out var text) ? Cells.Int(text) : 0;
    }

    /// <summary>Takes the scene that was asked for, or draws one of these.</summary>
    /// <returns>False when there is none.</returns>
    public bool ChooseScene(IReadOnlyList<int> scenes)
    {
        game.m_iSceneID = game.m_ruleCtx.iMapID != 0 || scenes.Count == 0 ? game.m_ruleCtx.iMapID : scenes[game.Random(0, scenes.Count)];
        if (Scene is not { } scene)
        {
            Log.Error($"Rule {game.m_iGameRule} has no scene {game.m_iSceneID}: there can be no battle");
            return false;
        }

        game.m_strPhysicScene = scene.strScenePath;
        if (scene.iKillingDown != 0)
        {
            game.m_iGameSecondType = (int)GameSecondType.GameSecondType_KillingDown;
        }

        return true;
    }

    /// <summary>The end of the time, and who may come back.</summary>
    public void BeginTimers()
    {
        if (!game.m_bGuide)
        {
            BeginTime();
        }

        game.Timers.Every(1, game.Relive.checkRelive);
        game.Timers.Every(20, ReportGame);
        ReportGame();
    }

    /// <summary>The game's time begins, or begins anew.</summary>
    public void BeginTime()
    {
        game.m_gameBeginTime = Global.TimeNowS();
        game.Upgrades.Begin();
        game.Timers.Every(game.m_gameTimeLimit + (game.HasCards ? TankGame.D_GAME_OVERTIMEDURATION : 0), OnTimeOver);
    }

    /// <summary>Tells those who list running games.</summary>
    public void ReportGame()
    {
        var info = new GameInfo();
        fillGameInfo(info);
        TankGame.Messages?.updateGameInfo(info);
    }

    /// <summary>The scenes that suit a second type: plain games, those where one hit ends a tank, and training.</summary>
    private static List<int> getRightScene(IReadOnlyList<int> scenes, int iSecondType) =>
    [
        .. scenes.Where(id => Factory?.getSceneConfig(id) is { } scene && (GameSecondType)iSecondType switch
        {
            GameSecondType.GameSecondType_Normal => scene is { iKillingDown: 0, iTraing: 0 },
            GameSecondType.GameSecondType_KillingDown => scene.iKillingDown != 0,
            GameSecondType.GameSecondType_Training => scene.iTraing != 0,
            _ => false,
        }),
    ];

    private void loadConfig()
    {
        var rule = game.m_csvGameRule;
        game.m_gameTimeLimit = rule.m_csviMaxTimePerRound > 0 ? rule.m_csviMaxTimePerRound : DefaultTime;
        game.Players.m_maxPlayerLimit = rule.m_csviMaxPlayer;
        game.Score.Read(rule);
        game.Damage.ReadGrades(rule);
        game.Circle.ReadStages();
        if (TankGame.Cfg is { } cfg)
        {
            game.Tiles.m_iReliveTileTime = cfg.getInt("障碍摧毁后重置时间", 60);
            Global.g_iCommanderTankMax = cfg.getInt("指挥官出战卡牌最大数量", 4);
            game.Energy.ReadSettings(cfg);
            game.Robots.ReadSettings(cfg);
            if (cfg.getInt("全景模式", 0) == 1)
            {
                game.Sight.m_fGridWidth = game.Sight.m_fGridHeight = WidePanorama;
            }
        }

        game.m_iPVEType = TableRow.Find("PvELevel", game.m_ruleCtx.iGamePVENodeID)?.Int("关卡类型") ?? 0;
    }

    private bool BuildField(int players)
    {
        game.initPhysics(game.m_strPhysicScene, game.m_ruleCtx);
        if (game.Ground.m_playerStartList.Count == 0)
        {
            Log.Error($"Scene {game.m_iSceneID} has no start for players: there can be no battle");
            return false;
        }

        game.Ground.DealStarts(players);
        return true;
    }

    private void Admit(GamePlayerRecord record)
    {
        if (game.createActor(record, 0) is { } player)
        {
            game.Players.List(player, record);
            game.Players.Welcome(player);
        }
    }

    private void BeginGas(int seconds)
    {
        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Survive && game.m_csvGameRule.m_csvPoisonCloud != Field.ShrinkCircle.Cloud)
        {
            game.Timers.Every(seconds, game.Gas.moveGasNPC);
        }
    }

    private void fillGameInfo(GameInfo info)
    {
        (info.strGameUUID, info.iRuleID, info.iGameSecondType) = (game.m_strGameUUID, game.m_iGameRule, game.m_iGameSecondType);
        (info.bLearnGame, info.bCustomGame, info.bNewPlayer) = (game.m_bLearnGame, game.m_bCustomRoom, game.m_bNewPlayerGame);
        (info.iLeftSecond, info.iWeightValue) = (game.getGameLeftTime(), game.m_iWeightValue);
        info.userList.AddRange(game.Players.m_playerList.Keys);
    }

    private void OnTimeOver()
    {
        if (game.Score.AreSettledAtTheEnd)
        {
            game.OnFinishGameBefore();
        }

        game.finishGame();
    }
}

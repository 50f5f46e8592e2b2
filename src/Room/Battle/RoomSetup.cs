using System.Globalization;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Sets a room up: its rule, its scene and its clocks, then the players.</summary>
internal sealed class RoomSetup(TankGame game)
{
    private const int BulletsHitBullets = (int)RoomGameRule.enRoomGameRule_StarFight;
    private const int TanksStopTanks = (int)RoomGameRule.enRoomGameRule_MoveEat;

    public void createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        Begin(ruleCtx, clientParam);
        if (!ChooseScene())
        {
            return;
        }

        game.initPhysics(game.m_strPhysicScene, ruleCtx);
        foreach (var record in playerList)
        {
            if (game.createActor(record, 0) is { } player)
            {
                List(player, record);
                game.sendJoinGameSC(player.getHandle());
                game.Players.notifyNewPlayerJoin(player.getHandle());
            }
        }

        BeginTimers();
        game.m_iSingleMoveFilter |= game.m_iGameRule == TanksStopTanks ? Layers.Mask(Layers.ColPlayer) : 0;
        game.m_iBulletMoveFilter |= game.m_iGameRule == BulletsHitBullets ? Layers.Mask(Layers.ColBullet) : 0;
    }

    /// <summary>Takes over what the room is to be.</summary>
    public void Begin(GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        game.m_gameBeginTime = Global.TimeNowS();
        (game.m_ruleCtx, game.m_iGameRule, game.m_bCustomRoom) = (ruleCtx, ruleCtx.iRuleID, ruleCtx.bCustomRoom);
        game.loadConfig();
        game.m_iGameSecondType = Read("iGameSecondType");
        game.m_iWeightValue = Read("PlayerWeightValue");
        game.m_bLearnGame = Read("learn") != 0;

        int Read(string key) => clientParam.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>Takes the scene that was asked for, or draws one of the rule's. False when there is none.</summary>
    public bool ChooseScene()
    {
        var scenes = Cells.Ints(game.m_csvGameRule.m_csvstrRulemap);
        game.m_iSceneID = game.m_ruleCtx.iMapID != 0 || scenes.Length == 0 ? game.m_ruleCtx.iMapID : scenes[game.Random(0, scenes.Length)];
        if (Scene is not { } scene)
        {
            Log.Error($"Rule {game.m_iGameRule} has no scene {game.m_iSceneID}: there can be no battle");
            return false;
        }

        game.m_strPhysicScene = scene.strScenePath;
        return true;
    }

    public SceneConfig? Scene =>
        Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.getSceneConfig(game.m_iSceneID);

    /// <summary>The end of the time, and who may come back.</summary>
    public void BeginTimers()
    {
        game.Timers.Every(game.m_gameTimeLimit, OnTimeOver);
        game.Timers.Every(1, game.Deaths.checkRelive);
    }

    /// <summary>The game begins when the first player can see it.</summary>
    public void BeginTime()
    {
        game.m_gameBeginTime = Global.TimeNowS();
        game.Timers.Every(game.m_gameTimeLimit, OnTimeOver);
    }

    public void List(IEntity player, GamePlayerRecord record)
    {
        game.m_playerList[record.strUUID] = player.getHandle();
        game.m_mapPlayerListRecord[player.getHandle()] = record;
        player.setProperty(PROP_ENTITY_VERSION, record.iVersion);
        game.Players.fillSegment(record);
        game.updatePlayerGrid(player.getHandle(), false);
    }

    private void OnTimeOver()
    {
        if (game.m_iScoreDestroyTarget > 0 || game.m_iScoreBossKill > 0 || game.m_iScoreWarOfDeath > 0)
        {
            game.OnFinishGameBefore();
        }

        game.finishGame();
    }
}

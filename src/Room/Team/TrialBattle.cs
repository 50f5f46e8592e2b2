using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.Room.Team;

/// <summary>A hero of a trial battle. Without a tank its place stays empty.</summary>
public readonly record struct TrialHero(int Tank, int Quality = 1, int Level = 1);

/// <summary>
/// Battles that nobody owns, for tests, tournaments and the gallery. The scene "Physic" has to be loaded.
/// </summary>
public static class TrialBattle
{
    /// <summary>The player of side 1, who hears everything.</summary>
    public const string Blue = "BLUE";

    private const string Red = "RED";
    private const int PveRoom = (int)GameSecondType.GameSecondType_PVE;

    /// <summary>Lets the heroes march in. Null when there can be no battle; the log says why.</summary>
    /// <param name="level">The level that is played, or 0.</param>
    /// <param name="isHeard">Whether the messages for side 1 go out. A client that hears them takes the player into the battle.</param>
    /// <param name="robot">The account of the robot on side 0, whose heroes carry what the table PvERobot gives them.</param>
    /// <param name="bonuses">What science and runes add to the heroes of side 1.</param>
    public static TeamTankGame? Start(
        IReadOnlyList<TrialHero> blue,
        IReadOnlyList<TrialHero> red,
        int level = 0,
        int? seed = null,
        RoomClock? clock = null,
        bool isHeard = true,
        string robot = Red,
        IReadOnlyList<stRuneList>? bonuses = null)
    {
        var context = new GameRuleContext
        {
            iRuleID = (int)RoomGameRule.enRoomGameRule_Commander,
            iGamePVENodeID = level,
            redSideList = [robot],
            blueSideList = [Blue],
            iRedCrystalID = Global.D_HCB_1,
            iBlueCrystalID = Global.D_HCB_2,
        };
        GamePlayerRecord[] players = [Player(robot, red, isRobot: true), Player(Blue, blue, isRobot: false, isHeard, bonuses)];
        var parameters = new Dictionary<string, string> { ["iGameSecondType"] = level > 0 ? $"{PveRoom}" : "0" };
        if (Create(players, context, parameters, seed, clock) is not TeamTankGame game)
        {
            return null;
        }

        game.onMessage(new OrvMessage { strAccount = Blue, pMsgDataBuff = new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH } });
        return game;
    }

    /// <summary>Lets robots play by any rule but that of line-ups, each with a tank of its own. In team games they stand on both sides in turn.</summary>
    /// <param name="isHeard">Whether the messages for the first of them go out.</param>
    /// <param name="areFriends">They are players who have opened a room of their own, and let their tanks fight.</param>
    /// <param name="drawing">The field, where players draw that.</param>
    /// <param name="outlet">Hears how the battle ends; the client, unless told otherwise.</param>
    /// <param name="map">The row of Scene; 0 for one of those that the rule names.</param>
    public static TankGame? Start(
        RoomGameRule rule,
        IReadOnlyList<TrialHero> robots,
        int? seed = null,
        RoomClock? clock = null,
        bool isHeard = true,
        bool areFriends = false,
        string drawing = "",
        IRoomOutlet? outlet = null,
        int map = 0)
    {
        var players = robots.Select((robot, i) => Player($"ROBOT {i + 1}", [robot], isRobot: !areFriends, isHeard && i == 0)).ToArray();
        var context = new GameRuleContext
        {
            iRuleID = (int)rule,
            iMapID = map,
            bCustomRoom = areFriends,
            iRedCrystalID = Global.D_HCB_1,
            iBlueCrystalID = Global.D_HCB_2,
            bPlayerDIYMap = drawing.Length > 0,
            blueSideMap = drawing,
        };
        foreach (var (i, player) in players.Index())
        {
            player.iRedBlutSide = i % 2;
            (player.iRedBlutSide == 0 ? context.redSideList : context.blueSideList).Add(player.strUUID);
            if (areFriends)
            {
                var level = robots[i].Level;
                (player.useTank.iLevel, player.useTank.iHealthLv, player.useTank.iCommonAttackLv, player.useTank.iSuperSkillLv) = (level, level, level, level);
            }

            player.bBoss = areFriends && rule == RoomGameRule.enRoomGameRule_BossFight && i == 1;
        }

        var game = Create(players, context, new Dictionary<string, string>(), seed, clock, outlet);
        Load(game, players);
        return game;
    }

    /// <summary>Two robots play these cards against each other.</summary>
    /// <param name="hasPlayer">Side 1 is a player, who hears everything and plays nothing by himself.</param>
    /// <param name="isLesson">The robot gives way.</param>
    public static TeamTankGame? StartCards(
        IReadOnlyList<TrialHero> blue, IReadOnlyList<TrialHero> red, int? seed = null, RoomClock? clock = null, bool hasPlayer = false, bool isLesson = false)
    {
        var context = new GameRuleContext
        {
            iRuleID = (int)RoomGameRule.enRoomGameRule_Commander, iMapID = BattleKinds.CardMap, redSideList = [Red], blueSideList = [Blue],
            bGuideBattle = isLesson,
        };
        GamePlayerRecord[] players = [Player(Red, red, isRobot: true), Player(Blue, blue, isRobot: !hasPlayer, isHeard: hasPlayer)];
        foreach (var player in players)
        {
            player.iCommanderListIndex = 0;
        }

        var game = Create(players, context, [], seed, clock) as TeamTankGame;
        Load(game, players);
        return game;
    }

    /// <summary>All clients have loaded at once.</summary>
    private static void Load(TankGame? game, IEnumerable<GamePlayerRecord> players)
    {
        foreach (var player in players)
        {
            game?.onMessage(new OrvMessage { strAccount = player.strUUID, pMsgDataBuff = new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH } });
        }
    }

    private static TankGame? Create(
        IReadOnlyList<GamePlayerRecord> players, GameRuleContext context,
        Dictionary<string, string> parameters, int? seed, RoomClock? clock, IRoomOutlet? outlet = null) =>
        Global.InitGameServer(seed, clock, outlet)
            ? Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.createRoomGame(players, context, parameters) as TankGame
            : null;

    private static GamePlayerRecord Player(
        string uuid, IReadOnlyList<TrialHero> heroes, bool isRobot, bool isHeard = false, IReadOnlyList<stRuneList>? bonuses = null)
    {
        var assets = new AccountAssets();
        foreach (var (place, hero) in heroes.Index())
        {
            var (tank, quality, level) = hero;
            assets.szTankList.Add(new TankInfo
            {
                iTankID = tank, iQuality = quality, iLevel = level, iHealthLv = level, iCommonAttackLv = level, iSuperSkillLv = level,
            });
            assets.lstTankListCommander.Add(new TankInfoCommander { iTankID = tank, iTankUUID = tank > 0 ? Global.GENERATE_TANKUUID(tank, place) : 0 });
        }

        // Levels with a line-up of their own are tried with the same one.
        assets.lstBossTankListCommander.AddRange(assets.lstTankListCommander);

        return new GamePlayerRecord
        {
            strUUID = uuid,
            strNickName = uuid,
            strRs = isHeard ? "local" : "",
            conid = isHeard ? 1 : 0,
            bLocalRobot = isRobot,
            iVersion = 100000,
            iCommanderListIndex = 1,
            strSegmengInfo = new AccountSegment { iSegment = 1, iPlayerLevel = 10 },
            useTank = new GameTankData { iTankID = heroes[0].Tank, iLevel = 1, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1 },
            accAssets = assets,
            lstRuneList = bonuses ?? [],
        };
    }
}

using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Framework;

namespace Pimm.Room.Tests.Battle;

/// <summary>A test with games in which everybody fights for himself.</summary>
public abstract class PlainGameTest : BattleTest
{
    private const string Human = "HUMAN";

    protected TankGame Room => Game;

    /// <summary>What that player owns. Put his heroes in before the game starts.</summary>
    protected AccountAssets Owned { get; } = new();

    /// <summary>What all players bring beside their tanks, by the numbers of the things.</summary>
    protected Dictionary<int, int> Packed { get; } = [];

    /// <summary>The tank of the player who hears everything; he is there when nobody thinks for him.</summary>
    protected IEntity Player => PlayerOf(Human);

    /// <summary>
    /// Starts a game of a rule with robots, and with a player if he is wanted. All have loaded. Where there are sides, the
    /// second half of them is blue.
    /// </summary>
    /// <param name="hero">Whom the robots drive.</param>
    protected void StartPlain(
        RoomGameRule rule, int robots, bool withPlayer = false, GameSecondType second = GameSecondType.GameSecondType_Normal, int seed = 1, int hero = 1)
    {
        OpenField();
        Assert.True(Global.InitGameServer(seed, new RoomClock(0)));
        var players = Enumerable.Range(1, robots).Select(number => Record($"ROBOT{number}", isRobot: true)).ToList();
        players.ForEach(robot => robot.useTank.iTankID = hero);
        if (withPlayer)
        {
            var human = Record(Human, isRobot: false);
            human.accAssets = Owned;
            players.Add(human);
        }

        players.ForEach(player => player.useTank.equipMap = Packed);
        var names = players.ConvertAll(player => player.strUUID);
        var context = new GameRuleContext
        {
            iRuleID = (int)rule,
            redSideList = names[..(names.Count / 2)],
            blueSideList = names[(names.Count / 2)..],
            iRedCrystalID = Global.D_HCB_1,
            iBlueCrystalID = Global.D_HCB_2,
        };
        var parameters = new Dictionary<string, string> { ["iGameSecondType"] = $"{(int)second}" };
        Game = (TankGame)Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)!.createRoomGame(
            players, context, parameters)!;
        foreach (var player in Game.Players.m_playerList.Values)
        {
            Game.processLoadFinish(player);
        }
    }

    protected IEntity PlayerOf(string uuid) => Game.Players.getPlayerEntityByUUID(uuid)!;

    protected void Ask(CSMessage request) => Game.onMessage(new OrvMessage { strAccount = Human, pMsgDataBuff = request });

    /// <summary>Lets time pass.</summary>
    protected void Pass(float seconds) => Host.Frames((int)(seconds * Engine.Clock.FramesPerSecond));

    /// <summary>From now on nobody does anything by himself.</summary>
    protected void StopMinds()
    {
        foreach (var player in Room.LivingPlayers.ToList())
        {
            // So that no mind takes over.
            player.setProperty(EntityPropDef.PROP_ENTITY_RS, "somewhere");
            player.setProperty(EntityPropDef.PROP_EMNTITY_LASTACTIVE_TIME, int.MaxValue / 2);
            Room.doRemoveAI(player.getHandle());
        }
    }

    /// <summary>Puts a tank somewhere, and lets time pass.</summary>
    protected void Put(IEntity tank, Vector3 place, float seconds = 0.2f)
    {
        tank.Body()!.JumpTo(place, tank.Body()!.Rotation);
        Pass(seconds);
    }

    protected static GamePlayerRecord Record(string uuid, bool isRobot) => new()
    {
        strUUID = uuid,
        strNickName = uuid,
        strRs = isRobot ? "" : "local",
        conid = isRobot ? 0 : 1,
        bLocalRobot = isRobot,
        strSegmengInfo = new AccountSegment { iSegment = 1, iPlayerLevel = 10 },
        useTank = new GameTankData { iTankID = 1, iLevel = 1, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1 },
    };
}

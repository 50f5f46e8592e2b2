using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public sealed class LessonTests : PlainGameTest
{
    public LessonTests()
    {
        OpenField();
        Assert.True(Global.InitGameServer(seed: 1, new RoomClock(0)));
        Game = (TankGame)Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)!.createGame(
            Record("HUMAN", isRobot: false), new GameRuleContext { bGuide = true }, new Dictionary<string, string>())!;
        Ask(new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
    }

    [Fact]
    public void The_client_leads_through_a_lesson_and_ends_it()
    {
        var step = new CMD_GUIDE_STEP_CS { iStep = 2 };
        step.pointList.Add(new PBVector3 { x = 8, z = 12 });
        Ask(new CSMessage { iCmd = GAMECMD.CMD_GUIDE_STEP, csGuideStep = step });
        Assert.Equal(27, Assert.Single(Game.LivingNpcs).getProperty(PROP_ENTITY_BASEID, 0));
        Assert.Single(Game.Things.m_sceneEntityList);

        Ask(new CSMessage { iCmd = GAMECMD.CMD_FINISH_NEW_GUIDE });
        Assert.True(Game.m_bFinish);
        Assert.Equal(Game.m_gameTimeLimit, Heard.Single(message => message.iCmd == GAMECMD.CMD_FINISH_NEW_GUIDE).scFinishGuide!.iGameLeftTime);
        Assert.Empty(Faults);
    }

    [Fact]
    public void Nobody_else_comes_and_without_a_sign_of_the_client_it_ends()
    {
        Pass(15);
        Assert.Single(Game.Players.m_playerList);
        Ask(new CSMessage { iCmd = GAMECMD.CMD_PING });
        Pass(15);
        Assert.False(Game.m_bFinish);
        Pass(8);
        Assert.True(Game.m_bFinish);
    }
}

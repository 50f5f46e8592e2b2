using Pimm.Game.Player;
using Pimm.Game.Screens.Stages;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class WorldMapTests : JourneyTest
{
    private const int Stages = 80;

    public WorldMapTests()
    {
        Launch.Account = "Rusty";
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            """);
    }

    [Fact]
    public void Who_has_won_everything_sees_it_without_a_fight()
    {
        Open(Stages + 1);
        Play("""
            expect Stage "whole map"
            wait no BtnFight
            expect WorldMap "Ember Gate"
            """);
    }

    [Fact]
    public void Seen_areas_can_be_visited_and_others_say_what_is_in_the_way()
    {
        Open(15);
        Play("""
            expect Stage "Stage 2-5"
            click Area1
            expect WorldMap "Home Meadow"
            wait BtnFight
            click Area4
            expect AreaLockPanel "3-10"
            """);
    }

    private static void Open(int next)
    {
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPVENodeID = next;
        WorldMapSgl.GetInstance().Open();
    }
}

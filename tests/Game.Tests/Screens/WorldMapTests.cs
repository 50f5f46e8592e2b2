using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class WorldMapTests : JourneyTest
{
    private const int Stages = 80;

    public WorldMapTests()
    {
        EnterHall();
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

    [Fact]
    public void After_the_last_stage_of_an_area_the_way_ends_at_the_first_one_of_the_next()
    {
        Open(11, last: 10);
        Play("wait no BtnFight");
        Play("wait BtnFight");
        Host.Frames(3);
        var map = World.First<WorldMapScript>()!.mAreaMap!;
        Assert.Equal(2, map.mAreaID);
        Assert.InRange(Vector2.Distance(World.First<WMCameraHandlerScript>()!.Middle, map.PlaceOf(1)), 0, 8);
    }

    [Fact]
    public void Who_fights_an_old_stage_again_stays_there()
    {
        Open(15, last: 3);
        Play("""
            expect WorldMap "Home Meadow"
            expect Stage "Stage 1-3"
            click BtnFight
            wait PVEStagePanel
            key Escape
            click Area2
            expect Stage "Stage 2-5"
            """);
    }

    [Fact]
    public void Every_stage_and_boss_says_what_to_expect()
    {
        for (var next = 1; next <= Stages; next++)
        {
            Open(next);
            Assert.True(World.First<WorldMapScript>()!.mHint!.Text != "", $"Stage {next} says nothing");
        }
    }

    private static void Open(int next, int last = 0)
    {
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPVENodeID = next;
        WorldMapSgl.GetInstance().Open(last);
    }
}

using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Base;

/// <summary>What creatures do on the island, and what the player does with them.</summary>
public sealed class CreatureTests : Maps.IslandTest
{
    private const int Pim = 2010, Nap = 2020;

    private FreeLayer Layer => Island.m_freeLayer;

    [Theory]
    [InlineData(0, 3, 1)]
    [InlineData(0, 4, 2)]
    [InlineData(1, 3, 3)] // A hero carries one of them.
    public void Three_free_creatures_become_a_wiser_one(int carried, int count, int left)
    {
        var creatures = Creatures(Pim, count);
        creatures.Take(carried).ToList().ForEach(creature => creature.Equip(7));
        Layer.CombinePimm(Pim);
        Assert.Equal(left, Layer.m_Pimms.Count);
        Assert.Equal(carried == 0, Layer.m_Pimms.Values.Any(creature => creature.m_BlockId == Pim + 1));
    }

    [Theory]
    [InlineData('#', 0)]
    [InlineData('0', IslandRules.FirstCloud + 99)]
    public void Three_around_a_bay_or_a_cloud_merge_where_they_are_seen(char ground, int cloud)
    {
        Land("0???0/0???0/0???0".Replace('?', ground));
        Array.Fill(Island.Ground.m_UnlockInfo[0], cloud, 1, 3);
        var creatures = Creatures(Pim, 3);
        creatures[1].Object.LocalPosition = creatures[2].Object.LocalPosition = Map.getTilePos(4, 0);
        Assert.True(Layer.CombinePimm(Pim));
        Map.getTileByPos(Layer.m_Pimms.Values.Single().Object.LocalPosition, out var x, out var y);
        Assert.False(Island.Ground.IsUnusabeTile(x, y));
        Assert.True(Map.IsBlockUnlocked(x, y));
    }

    [Fact]
    public void What_has_no_next_level_is_never_merged_away()
    {
        Creatures(Nap, 3);
        Layer.CombinePimm(Nap);
        Assert.Equal(3, Layer.m_Pimms.Count);
    }

    [Theory]
    [InlineData(30, 3, 200.5)]
    [InlineData(31, 2, 200)]
    [InlineData(130, 2, 101)]
    [InlineData(131, 1, 100)]
    [InlineData(long.MaxValue, 0, 0)]
    public void One_sleeps_after_the_other_while_the_player_is_away(long seconds, int asleep, float left)
    {
        Draw("h");
        var sleepers = Creatures(Pim, 3);
        sleepers.ForEach(LieDown);
        sleepers[0].m_SleepingLeftTime = 30.5f;
        Layer.TickTimeLapses(seconds);
        Assert.Equal(asleep, sleepers.Count(sleeper => sleeper.IsSleeping()));
        Assert.Equal(left, Layer.GetTotalSleepTime(Block('h')));
    }

    [Fact]
    public void An_advert_wakes_the_strongest_and_diamonds_wake_all()
    {
        Draw("h");
        var sleepers = Creatures(Pim, 3);
        sleepers.ForEach(LieDown);
        sleepers[1].m_maxEnergy = 90;
        sleepers[0].m_SleepingLeftTime = 20;
        Layer.FinishOneSleep(Block('h'));
        Assert.Equal([true, false, true], sleepers.Select(sleeper => sleeper.IsSleeping()));
        Assert.Equal((90, 120f), (sleepers[1].GetCurEnergy(), Layer.GetTotalSleepTime(Block('h'))));
        Layer.FinishAllSleep(Block('h'));
        Assert.All(sleepers, sleeper => Assert.Equal((false, sleeper.m_maxEnergy), (sleeper.IsSleeping(), sleeper.GetCurEnergy())));
    }

    [Fact]
    public void Two_build_a_house_and_the_third_finds_something_else()
    {
        Draw("w");
        var builders = Creatures(Pim, 3);
        builders.ForEach(builder => (builder.m_ActionTarget, builder.m_curEnergy) = (Block('w'), 5));
        Assert.Equal([true, true, false], builders.ConvertAll(builder => builder.StartBuilding()));
        Assert.Null(Layer.FindBuildBlock(builders[2]));
        Host.Frames(60 * 6);
        Assert.Equal("h", Cells());
        Assert.Equal([4, 4, 5], builders.ConvertAll(builder => builder.GetCurEnergy()));
    }

    [Fact]
    public void A_house_grows_on_where_its_builders_stopped_when_the_player_left()
    {
        foreach (var seconds in (int[])[7, 4])
        {
            Load("w");
            var builder = Creatures(Pim, 1)[0];
            builder.m_ActionTarget = Block('w');
            Assert.True(builder.StartBuilding());
            Host.Frames(30 * seconds);
        }

        Assert.Equal("h", Cells());
    }

    [Theory]
    [InlineData("mtttttttttttt", false)]
    [InlineData("mttttttttttt", true)]
    public void Nobody_fetches_what_lies_about_in_heaps(string blocks, bool isWanted)
    {
        Profile.mGuideStep = GuideManager.AllGuides;
        Draw(blocks);
        Assert.Equal(isWanted, Layer.FindCollectBlock(Creatures(Pim, 1)[0]).Exists());
    }

    [Theory]
    [InlineData(99, true)]
    [InlineData(100, false)]
    public void When_no_more_wood_fits_into_the_stores_the_last_tiles_stay_free(int wood, bool isWanted)
    {
        Profile.mGuideStep = GuideManager.AllGuides;
        (Profile.mIron, Profile.mIronMax) = (wood, 100);
        Land("0000000000/0000000000", '#');
        Draw("m");
        Assert.Equal(isWanted, Creatures(Pim, 1)[0].FindCollectTarget());
    }

    [Fact]
    public void What_a_creature_carries_stays_where_it_was_brought_whatever_has_changed_since()
    {
        var creature = Creatures(Pim, 1)[0];
        creature.m_CollectedItemID = 300;
        Assert.True(creature.FindEmptyPlaceToDropItem());
        creature.Object.LocalPosition = creature.m_moveTargetPos;
        Map.getTileByPos(creature.m_moveTargetPos, out var x, out var y);

        // Another one of its kind would draw it there.
        Map.CreateBlockAt(x + 9, y + 9, 300);
        Assert.True(creature.DropItem());
        Assert.Equal((300, false), (TileMapEdit.GetBlockId(At(x, y)), creature.HasCollectedItem()));
    }

    [Theory]
    [InlineData(4, "")]
    [InlineData(10, "2 2 2")]
    [InlineData(11, "2 2 3")]
    [InlineData(5, "1")]
    public void Health_that_ground_does_not_need_flies_on_in_parts(int health, string parts)
    {
        Land("4");
        Island.CreateTreatBubble(Map.getTilePos(0, 0), health);
        var bubble = Bubbles().Single();
        bubble.TreatBlock();
        Assert.Equal(parts, string.Join(' ', Bubbles().Where(other => other != bubble).Select(other => other.m_HealthPoint)));
    }

    [Fact]
    public void Ways_lead_round_what_stands_there()
    {
        Land("00000/0###0/00000", around: '#');
        Draw(".a");
        var corners = new List<Vector3>();
        Layer.FindWay(Map.getTilePos(0, 1), Map.getTilePos(4, 1), corners);
        Assert.All(corners, corner =>
        {
            Map.getTileByPos(corner, out var x, out var y);
            Assert.True(Map.IsUsable(x, y));
        });
        Assert.Contains(corners, corner => corner.Z < Map.getTilePos(0, 1).Z - 0.5f);
    }

    [Fact]
    public void Nobody_stands_in_somebody_else()
    {
        var crowd = Creatures(Pim, 5, tile: 10);
        crowd.ForEach(creature => creature.Enabled = false);
        Host.Frames(180);
        Assert.All(crowd, one => Assert.All(crowd.Where(other => other != one), other =>
            Assert.True(Vector3.Distance(one.Object.LocalPosition, other.Object.LocalPosition) > 0.6f)));
    }

    [Fact]
    public void What_floats_where_a_building_comes_drifts_out_of_it()
    {
        Load("");
        var bubble = Island.AddBubble(IdOf('a'), 7, Map.getTilePos(1, 1));
        Map.CreateBlockAt(0, 0, IdOf('A'));
        Host.Frames(60);
        Map.getTileByPos(bubble.Object.LocalPosition, out var x, out var y);
        Assert.Equal((0, 2), (x, y));
    }

    private List<ActorAI> Creatures(int kind, int count, int tile = 0)
    {
        var place = Map.getTilePos(tile, tile);
        var creatures = Enumerable.Range(0, count).Select(_ => Island.CreateElementPimm(kind, default)!).ToList();
        creatures.ForEach(creature => creature.Object.LocalPosition = place);
        return creatures;
    }

    [Fact]
    public void A_well_keeps_its_health_until_some_ground_needs_it()
    {
        const int HealTask = 121;
        Draw("t");
        var well = Block('t').Add<TimerOutputClickable>();
        (well.m_Block, well.m_MapEdit) = (Block('t'), Map);
        well.Init("12#1", 1000, 4, "1#1");
        Host.Frames(40);
        Tap();
        Assert.Equal((1, 0), (well.Stored, Bubbles().Count()));

        // A task counts the taps on bushes, and can be done on healthy land.
        var row = ElementFactory.GetInstance().ElementItem(IdOf('t'))!;
        row.mClickGetDayTaskType = HealTask;
        Tap();
        Assert.Equal((0, 1), (well.Stored, Bubbles().Count()));
        row.mClickGetDayTaskType = 0;
        Host.Frames(40);

        Land("004");
        Tap();
        Assert.Equal((0, 2), (well.Stored, Bubbles().Count()));

        void Tap() => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, Block('t'));
    }

    private IEnumerable<ActorAI> Bubbles() => Layer.Object.GetAllBelow<ActorAI>().Where(static actor => actor.Type == ActorType.eHealthBubble);

    private void LieDown(ActorAI creature)
    {
        creature.m_SleepingTarget = Block('h');
        Assert.True(Layer.DoSleep(creature));
    }
}

using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens;
using Pimm.Game.Tests.Base;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Screens;

/// <summary>Five heroes leave, are away for as long as it says, and bring things for the island.</summary>
public sealed class ExpeditionTests : IslandJourney
{
    [Fact]
    public void Heroes_bring_home_what_the_map_promises()
    {
        const int Wood = 302, Gold = 312;
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        for (var gem = 588; gem < 593; gem++)
        {
            var heroes = Team().Count;
            Assert.True(Island.UICombine(gem, 3));
            Until(() => Team().Count > heroes);
        }

        UIRootCacheManager.DoClear();
        ExpeditionSgl.GetInstance().Open();
        Play("click Place1");
        var screen = World.First<ExpeditionScript>()!;
        Choose(0, 4);

        // Four are too few.
        Play("""
            click BtnStart
            wait 1
            wait BtnStart
            """);
        Choose(4, 1);
        Play("""
            click BtnStart
            wait Away
            click BtnClose
            """);

        clock.Ahead = TimeSpan.FromHours(2);
        var before = (CountOf(Wood), CountOf(Gold));
        ExpeditionScript.Query();
        Until(() => screen.mExpeditionItems[0]!.ExpeditionInfo!.mStateType == ExpeditionStateType.ExpeditionStateType_Reward);
        Play("click Place1");
        Until(() => !ExpeditionSgl.HasInstance());
        Until(() => CountOf(Wood) == before.Item1 + 2 && CountOf(Gold) == before.Item2 + 2);

        // Whoever waits until they are back needn't ask for it.
        UIRootCacheManager.DoClear();
        ExpeditionSgl.GetInstance().Open();
        Play("click Place2");
        screen = World.First<ExpeditionScript>()!;
        Choose(0, 5);
        Play("""
            click BtnStart
            wait Away
            """);
        clock.Ahead += TimeSpan.FromHours(4);
        ExpeditionScript.Query();
        Until(() => !ExpeditionSgl.HasInstance());

        void Choose(int first, int count)
        {
            for (var hero = first; hero < first + count; hero++)
            {
                screen.mHeroGrid!.GetData(hero)!.OnClick();
            }
        }

        int CountOf(int element) => Island.AllBlocks.Values.Count(block => block.BlockId == element);
    }

    private static List<TankItemInfo> Team() => GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes();

    private sealed class ServerClock : TimeProvider
    {
        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + Ahead;
    }
}

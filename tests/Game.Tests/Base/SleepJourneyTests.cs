using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Tests.Base;

/// <summary>Creatures of a new player, in the real game with a server of its own.</summary>
public sealed class SleepJourneyTests : IslandJourney
{
    private static int Diamonds => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mDiamond;

    [Fact]
    public void Diamonds_wake_the_house_that_they_were_paid_for()
    {
        const int Price = 30;
        Arrive();
        var sleepers = SendToBed();

        // What is bought elsewhere wakes nobody.
        Play("click WakeAll");
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, new EventArgs_Buy_ShopItem_Finish { command = enExchangeCommand.enExchange_DiamondConsume });
        Assert.All(sleepers, static sleeper => Assert.True(sleeper.IsSleeping()));

        var diamonds = Diamonds;
        Play("click \"All right\"");
        Until(() => sleepers.All(static sleeper => !sleeper.IsSleeping() && sleeper.GetCurEnergy() == sleeper.m_maxEnergy));
        Assert.Equal(diamonds - Price, Diamonds);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void Nobody_sleeps_on_when_the_line_breaks_after_the_payment(int frames)
    {
        Arrive();
        SendToBed();
        Until(IsSaved);
        var (diamonds, loads) = (Diamonds, Island.Loads);
        Play("click WakeAll");
        World.First<UIMessageBoxScript>()!.OnRightBtnEvent();
        Host.Frames(frames);
        StopServer();
        Host.Frames(10);
        StartServer();
        Until(() => Island.Loads > loads && Island.IsOpen);
        Until(IsSaved);
        Assert.Equal(Diamonds < diamonds, Island.GetAllPimms().Values.All(static creature => !creature.IsSleeping()));
    }

    private static ActorAI[] SendToBed()
    {
        var house = Island.m_tileMapEdit.FindBlockInMap(1301)!;
        var sleepers = Island.GetAllPimms().Values.ToArray();
        foreach (var sleeper in sleepers)
        {
            (sleeper.Object.LocalPosition, sleeper.m_SleepingTarget, sleeper.m_curEnergy) = (house.LocalPosition, house, 0);
            Assert.True(sleeper.StartSleep());
        }

        return sleepers;
    }
}

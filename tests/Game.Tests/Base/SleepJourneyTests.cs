using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Tests.Base;

/// <summary>Creatures of a new player, in the real game with a server of its own.</summary>
public sealed class SleepJourneyTests : IslandJourney
{
    private static int Diamonds => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mDiamond;

    [Fact]
    public void Diamonds_wake_the_house_that_they_were_paid_for()
    {
        const int House = 1301, Price = 30;
        Arrive();
        var house = Island.m_tileMapEdit.FindBlockInMap(House)!;
        var sleepers = Island.GetAllPimms().Values.ToArray();
        foreach (var sleeper in sleepers)
        {
            (sleeper.Object.LocalPosition, sleeper.m_SleepingTarget, sleeper.m_curEnergy) = (house.LocalPosition, house, 0);
            Assert.True(sleeper.StartSleep());
        }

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
}

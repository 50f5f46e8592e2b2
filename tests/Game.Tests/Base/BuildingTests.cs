using Pimm.Game.Player;

namespace Pimm.Game.Tests.Base;

/// <summary>What the player does with the things to build.</summary>
public sealed class BuildingTests : IslandJourney
{
    private const int Seeds = 201, PriceOfSeeds = 30;

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void What_was_bought_stands_on_the_island_until_it_is_sold()
    {
        Arrive();
        var (seeds, wood) = (CountOf(Seeds), Profile.mIron);

        // The panel may close before the answer is there.
        Play("""
            click BtnEdit
            click Garden
            click "Seeds"
            click BtnClose
            """);
        Until(() => CountOf(Seeds) > seeds);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((seeds + 1, wood - PriceOfSeeds), (CountOf(Seeds), Profile.mIron));

        var gold = Profile.mGold;
        Island.CurBlock = Island.m_tileMapEdit.FindBlockInMap(Seeds);
        Play("click BtnSell");
        Until(() => Profile.mGold > gold);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal(seeds, CountOf(Seeds));
    }

    /// <summary>Everybody hears of every purchase.</summary>
    [Fact]
    public void What_others_buy_builds_nothing()
    {
        const int Seedlings = 517;
        Arrive();
        Play("click BtnEdit");
        var things = Things();
        var isBought = false;
        GameManager.GetInstance().GetActor()!.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(Seedlings, 0, 0, "", purchase => isBought = purchase is not null);
        Until(() => isBought);
        Host.Frames(30);
        Assert.Equal(things, Things());
    }
}

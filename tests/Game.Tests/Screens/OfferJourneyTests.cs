using Pimm.Core.Events;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Tests.Base;
using Pimm.Game.Tests.Restless;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens;

public sealed class OfferJourneyTests : IslandJourney
{
    [Fact]
    public void Pieces_of_the_day_are_bought_once()
    {
        StartRich();
        Play("""
            wait BtnBattle
            wait no NetTips
            click TabShop
            click TabHeroes
            wait 1
            """);
        var offer = World.First<DraskShopScript>()!.mBuyHeroItems[0];
        Until(() => offer.mID > 0);
        offer.OnBuyClick();
        Play("""
            click BtnBuyPieces
            wait no BuyHeroChipMessageBox
            """);
        Until(() => offer.mLabelAlreadyBuy!.Object.Active);
    }

    [Fact]
    public void Another_soul_gem_of_a_day_is_bought_only_by_who_has_read_its_price()
    {
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DAY_SHOPELEMENT)!.mValue1 = "695";
            options = options with { KnownGuides = GuideManager.AllGuides };
            Riches.Create(options);
            return options;
        });
        StartGame();
        Play("wait BtnBattle");
        Until(() => Island.IsOpen);
        Play("""
            wait no NetTips
            click BtnEdit
            click Offers
            """);
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var wood = profile.mIron;
        Play("""
            click "15,000"
            wait "75,000"
            click "75,000"
            expect MessageBox "75,000"
            click "Not now"
            wait no MessageBox
            """);
        Assert.Equal(wood - 15000, profile.mIron);
        Play("""
            click "75,000"
            click BtnYes
            wait "135,000"
            """);
        Assert.Equal(wood - 90000, profile.mIron);
    }

    [Fact]
    public void A_new_player_finds_two_gifts_and_sees_the_pieces_fly()
    {
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += "#1#2#400";
            return options with { KnownGuides = GuideManager.AllGuides, Time = new Day(12, 20) };
        });
        Arrive();
        Play("""
            wait BtnBattle
            wait no NetTips
            click TabShop
            click TabGoods
            click "A hand from the Harbour"
            expect MessageBox "Buy this for 42 diamonds?"
            click "Buy"
            wait RewardsShow
            wait 1
            click RewardsShow
            wait no NewPlayer
            click PurpleGift
            click BtnBuyGift
            wait RewardsShow
            wait 1
            click RewardsShow
            expect BuyHeroChipMessageBox "Your reward"
            expect BuyHeroChipMessageBox "x 60"
            expect BuyHeroChipMessageBox "60"
            """);
    }

    [Fact]
    public void In_summer_nobody_is_offered_what_only_the_feast_sells()
    {
        StartServer(options => options with { KnownGuides = GuideManager.AllGuides, Time = new Day(6, 10) });
        Arrive();
        Play("""
            wait BtnBattle
            wait no NetTips
            click TabShop
            click TabGoods
            wait "A hand from the Harbour"
            """);
        Assert.Null(World.Find("PurpleGift"));
    }

    [Fact]
    public void A_hero_of_the_first_days_can_be_looked_at_before()
    {
        StartServer(options => options with { KnownGuides = GuideManager.AllGuides });
        Arrive();
        SevenRewardSgl.GetInstance().Open();
        Play("""
            wait 1
            click "Beacon"
            expect SelectTank "Beacon"
            click SelectTank/BtnBack
            wait no SelectTank
            """);
    }

    [Fact]
    public void A_full_store_says_so_below_its_counter_and_the_free_chest_comes_back_later()
    {
        const int Coins = 311;
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += $"#{(int)enAwardType.enAwardType_Element}#{Coins}#1";
            return options with { KnownGuides = GuideManager.AllGuides };
        });
        Arrive();
        Until(() => Island.m_freeLayer.m_Bubbles.Values.Any(bubble => bubble.m_BlockId == Coins));
        Island.m_freeLayer.m_Bubbles.Values.First(bubble => bubble.m_BlockId == Coins).ReleaseBubble();
        Until(IsSaved);
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var coins = Island.AllBlocks.First(block => block.Value.BlockId == Coins).Key;
        profile.mGold = profile.mGoldMax;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, coins);
        Play("""
            wait GoldFull
            wait 3.2
            wait no GoldFull
            """);

        // Part of it still fits.
        profile.mGold--;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, coins);
        Play("""
            wait GoldFull
            wait 3.2
            wait no GoldFull
            wait FreeChestRed
            click BtnFreeChest
            """);
        SeeChest();
        Play("""
            wait no FreeChestRed
            expect BtnFreeChest "3:59:"
            click BtnFreeChest
            expect MessageBox_new "Here again in a few hours."
            """);
    }

    [Fact]
    public void A_box_that_does_not_stay_opens_for_diamonds()
    {
        const int DriftingChest = 605, Gold = 450001500;
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += $"#1#2#10#{(int)enAwardType.enAwardType_Element}#{DriftingChest}#1";
            return options;
        });
        Arrive();
        Until(() => CountOf(DriftingChest) == 1);
        Island.m_freeLayer.m_Bubbles.Values.First(bubble => bubble.m_BlockId == DriftingChest).ReleaseBubble();
        Until(IsSaved);
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_MAP_CLICK_BLOCK, Island.AllBlocks.First(block => block.Value.BlockId == DriftingChest).Key);
        Play("""
            click BtnPayBox
            wait no BoxShopPanel
            """);
        Until(() => (CountOf(DriftingChest), CountOf(Gold)) == (0, 1));
    }
}

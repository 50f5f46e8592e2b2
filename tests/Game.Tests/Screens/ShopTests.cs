using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Tests.Base;
using Pimm.Game.Ui;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens;

public sealed class ShopTests : IslandJourney
{
    [Fact]
    public void What_was_bought_is_paid_for_and_sold()
    {
        EnterHall();
        PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Main);
        Play("""
            wait PimmShopItem
            wait 1
            """);
        var (gold, diamonds) = Owned();
        var good = World.FindAll<PimmShopItemScript>().First(cell => cell.mPrice!.Price is { } price
            && price.Count <= (price.Currency.mID == 1007 ? gold : price.Currency.mID == 1008 ? diamonds : 0));
        good.OnShopDesClick();
        Play("""
            click "Buy"
            wait RewardsShow
            """);
        Assert.NotEqual((gold, diamonds), Owned());
        Assert.False(good.Object.Get<Pimm.Engine.Ui.Button>()!.Usable);

        static (int, int) Owned() => (GameManager.GetInstance().GetActor()!.GetGold(), GameManager.GetInstance().GetActor()!.GetDiamond());
    }

    [Fact]
    public void A_new_week_reduces_other_looks_though_the_shop_stays_open()
    {
        var clock = new ServerClock();
        StartRich(clock);
        Play("""
            wait BtnBattle
            wait no NetTips
            """);
        foreach (var open in new Action[]
        {
            static () => DraskShopSgl.GetInstance().Open(enMessageGetMoreType.enType_Null),
            static () => UIBuyTankSgl.GetInstance().Open(1),
        })
        {
            open();
            Until(() => Reduced().Length > 0);
            Host.Frames(30);
            var before = Reduced();
            clock.Ahead += TimeSpan.FromDays(7);
            Own.Heroes!.SendQueryAssetsRequest();
            Until(() => !Reduced().SequenceEqual(before));
            UIRootCacheManager.GetInstance().Initlize();
        }

        static int[] Reduced() =>
            [.. Own.Shop!.GetGoods(enShopItemType.enShopItemType_Skin).Where(static look => look.mReductionNum > 0).Select(static look => look.mShopID)];
    }

    [Fact]
    public void The_shop_opens_chests_and_sells_the_season_token_whose_gift_waits_in_the_store()
    {
        StartRich();
        Play("""
            wait BtnBattle
            wait no NetTips
            click TabShop
            click Chest2
            click BtnBuyChest
            """);
        SeeChest();
        Play("""
            click TabHeroes
            wait 1
            click TabDiamonds
            wait FunctionItem
            click TabGold
            click "Bag of gold"
            wait 0.4
            key Enter
            wait no BagMessageBox
            wait 1
            """);

        // Who taps on there opens the next box, and hasn't seen that it costs four times as much.
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var diamonds = profile.mDiamond;
        Play("""
            click at 667,374
            wait 0.5
            click at 667,374
            wait 0.5
            click at 667,374
            wait 0.5
            click "Cancel"
            """);
        Assert.Equal(diamonds, profile.mDiamond);
        Play("""
            click TabGoods
            click Token
            expect MessageBox "Days left in the season: 21."
            click "Buy"
            """);
        Until(() => profile.mTokenChestEnable);
        Play("""
            wait no Token
            click DraskShop/BtnBack
            wait no DraskShop
            wait TokenRed
            click BtnDiamonds
            click BtnCollect
            wait RewardsShow
            wait 1
            click RewardsShow
            wait no RewardsShow
            """);
        SeeChest();
        Play("""
            wait no BtnCollect
            click TabDiamonds
            wait FunctionItem
            click BtnClose
            wait no PimmStore
            wait no TokenRed
            """);
    }

    [Fact]
    public void A_bought_egg_stands_on_the_island_once()
    {
        const int Egg = 561;
        ArriveAs("Rosie");
        Until(IsSaved);
        var before = CountOf(Egg);
        Play("""
            wait no NetTips
            click TabShop
            click TabGoods
            click "An egg"
            wait 0.5
            click "Buy"
            wait RewardsShow
            wait 1
            click RewardsShow
            wait no RewardsShow
            click DraskShop/BtnBack
            wait no DraskShop
            wait 1
            """);
        Until(IsSaved);
        Assert.Equal(before + 1, CountOf(Egg));

        RestartGame(isKilled: true);
        ArriveAs("Rosie");
        Assert.Equal(before + 1, CountOf(Egg));
    }

    [Fact]
    public void A_skin_is_bought_put_on_and_seen_on_its_hero()
    {
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += "#1#2#400";
            return options with { KnownGuides = GuideManager.AllGuides };
        });
        StartNew();
        Play("""
            click TabRole
            click BtnSkins
            click TankShopItem/BtnBuy
            click BtnBuyLook
            expect New "A new skin!"
            click BtnGoOn
            expect BtnState "Use"
            click BtnState
            expect BtnState "In use"
            click "Shells"
            wait 1
            click "Firework shells"
            wait 1
            click BtnState
            click BtnBuyLook
            wait no TankAttachmentBuyBox
            expect BtnState "Use"
            click SelectTank/BtnBack
            wait no SelectTank
            expect TankShopItem/BtnBuy "Owned"
            click TankShop/BtnBack
            wait no TankShop
            """);
        Assert.Equal(101, Own.Heroes!.GetOwnedHeroes().Find(hero => hero.mTankID == 1)!.iCurSkin);
    }
}

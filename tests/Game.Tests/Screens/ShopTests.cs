using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class ShopTests : JourneyTest
{
    [Fact]
    public void What_was_bought_is_paid_for_and_sold()
    {
        Launch.Account = "Rusty";
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            """);
        PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Main);
        Play("""
            wait PimmShopItem
            wait 1
            """);
        var (gold, diamonds) = Owned();
        var good = World.FindAll<PimmShopItemScript>().First(cell => PimmShopItemScript.PriceOf(cell.mShopID) is { } price
            && price.Count <= (price.Currency.mID == 1007 ? gold : price.Currency.mID == 1008 ? diamonds : 0));
        good.OnShopDesClick();
        Play("""
            click BtnDeal
            wait RewardsShow
            """);
        Assert.NotEqual((gold, diamonds), Owned());
        Assert.False(good.Object.Get<Pimm.Engine.Ui.Button>()!.Usable);

        static (int, int) Owned() => (GameManager.GetInstance().GetActor()!.GetGold(), GameManager.GetInstance().GetActor()!.GetDiamond());
    }
}

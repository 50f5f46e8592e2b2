using Pimm.Gallery;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Social;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;
using static Pimm.Game.Ui.enFuncName;

namespace Pimm.Game.Tests.Screens;

/// <summary>Players go round: from a card to its heroes, from there to the rankings, and to the next card.</summary>
public sealed class RoundTripTests : ContentTest
{
    [Fact]
    public void A_screen_where_the_player_was_before_comes_to_the_top_again()
    {
        GalleryList.Open(Host, "Hero");
        Walk(
            (enFuncName_DraskActor, () => DraskActorSgl.GetInstance().Open("somebody")),
            (enFuncName_DraskRole, () => DraskRoleSgl.GetInstance().Open()),
            (enFuncName_DraskRankList, () => DraskRankingListSgl.GetInstance().Open()));
        Walk(
            (enFuncName_TankShop, () => UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Tank)),
            (enFuncName_BuyTank, () => UIBuyTankSgl.GetInstance().Open(1)));
        Walk(
            (enFuncName_PlayerInfo, () => RichLink.Show("player", "somebody")),
            (enFuncName_DraskSocialChat, () => DraskChatSgl.Open("Bo", "bo")),
            (enFuncName_Pimm_PlayerSampleInfo, () => RichLink.Show("card", "bo", Root)));
    }

    [Fact]
    public void Whoever_comes_for_no_hero_in_particular_sees_one_and_finds_back()
    {
        GalleryList.Open(Host, "TankShop");
        UIRootCacheManager.DoClear();
        UIShowRoleSgl.GetInstance().Open();
        Host.Frames(2);
        var page = World.First<UIBuyTankScript>()!;
        Assert.NotEmpty(page.mTankName!.Text!);
        page.OnCloseClick();
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    private void Walk(params (enFuncName Screen, Action Enter)[] round)
    {
        UIRootCacheManager.DoClear();
        foreach (var (screen, enter) in round.Concat(round))
        {
            enter();
            Host.Frame();
            Assert.Equal(screen, UIRootCacheManager.GetInstance().Peek()?.mFunc);
        }
    }
}

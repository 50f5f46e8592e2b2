using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class SeasonRewardViewEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        (profile.mSeasonPoints, profile.mSeasonFinishLeftTime) = (1210, 700000);
        shown.Get<DraskSeasonRewardView>()!.Open();
    }
}

internal sealed class DraskActivityEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskActivityScript>()!.Open();
        var reply = new CMD_QUERY_RANKNUMBERICAL_SC();
        reply.lstRankType.Add(new() { iRankType = RankType.enHeroKillCount, iHeroID = 5 });
        reply.lstRankType.Add(new() { iRankType = RankType.enGoalCount });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_QUERY_RANKNUMBERICAL, new EventArgs_Query_RankNumberIcal_Rewaed(reply));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE);
        UINetTipsSgl.Hidden();
    }
}

internal sealed class PimmDailyRewardEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        profile.mTokenChestEnable = true;
        profile.mEveryDayGiftShop = [.. new[] { 651, 652, 653, 654 }.Select(gift => new ShopItem { iProductID = gift })];
        profile.mShopItemList = [new() { iProductID = 652, iAlreadyBuyCount = 1 }];
        shown.Get<PimmDailyRewardScript>()!.Open();
    }
}

internal sealed class FirstRewardEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20).mCostMoneyCount = 1;
        shown.Get<FirstRewardScript>()!.SetDisplay();
    }
}

internal sealed class SignInEntry : GalleryEntry
{
    public override string Template => "SignIn";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<SignInScript>()!.RefreshUI(new() { iCurMonth = 12, iAccSignIn = 9, bCanGetAward = true });
    }
}

internal sealed class WelfareEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        GameManager.GetInstance().GetActor()!.GetSubSystem<WelfareSystem>()!.GetLoginList().AddRange(
            Enumerable.Range(1, 3).Select(gift => new WelfareItemInfo(new() { iID = gift, iState = gift == 2 ? 1 : 0 }, 0)));
        shown.Get<UIWelfare>()!.SetDisplay();
    }
}

internal sealed class PimmChristmasMainEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<Pimm_ChristmasMainScript>()!.Open();
}

internal class PimmChristmasEntry : GalleryEntry
{
    protected virtual int Page => 0;

    public override string Template => "PimmChristmas";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20).mShopItemList = [new() { iProductID = 1113, iAlreadyBuyCount = 3 }, new() { iProductID = 1112, iAlreadyBuyCount = 1 }];
        TimeManager.GetInstance().AddTimeDic(4, 900000);
        shown.Get<Pimm_ChristmasScript>()!.SetDisplay(Page);
    }
}

internal sealed class PimmChristmasPresentsEntry : PimmChristmasEntry
{
    protected override int Page => 1;
}

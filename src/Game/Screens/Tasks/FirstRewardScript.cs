using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A present for who has spent diamonds for the first time.</summary>
public sealed class FirstRewardScript : Component
{
    private const int Collect = 1997, ToTheShop = 1043, ItsYours = 2595;

    public Label? mBuyBtn;
    public RewardRow? mRewards;

    private bool isGet;

    public void SetDisplay()
    {
        if (Own.Info is { } profile)
        {
            isGet = profile.mCostMoneyCount > 0 && !profile.HasBought(KnownNumbers.FirstReward);
        }

        mBuyBtn.IfExists()?.Text = LocManager.GetInstance().GetText(isGet ? Collect : ToTheShop);
        mRewards.IfExists()?.SetDisPlay(ShopFactory.GetInstance().GetShopItem(KnownNumbers.FirstReward)?.mGiftDisplay ?? "");
    }

    public void OnBuyClick()
    {
        FirstRewardSgl.PopHidden();
        if (isGet)
        {
            Own.Shop?.SendBuyShopItemRequest(KnownNumbers.FirstReward, onEnd: HandleTaken);
        }
        else
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_MAINTAP_SHOPTOBOTTOM,
                new EventArgs_MainTap_ChangeEnType(enType_HomeTap.enType_HomeTap_Shop, enMessageGetMoreType.enType_Chest));
        }
    }

    public void Close() => FirstRewardSgl.PopHidden();

    private static void HandleTaken(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase?.awardUnit is { Count: > 0 } awards)
        {
            Gains.Bring(awards);

            // Any sooner, the line would cover their title.
            UIRewardsShowSgl.GetInstance().Open(awards, e: static _ => Feedback.GoodNews(ItsYours));

            // The hall needs no button for it any more.
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_RIRSTREWARD_BTN);
        }
    }
}

[Screen("FirstReward", enFuncName.enFuncName_Pimm_FirstReward)]
public sealed class FirstRewardSgl : ScreenSgl<FirstRewardSgl, FirstRewardScript>
{
    public void Open() => Show()?.SetDisplay();

    [Door(enFunctionOpen.KEY_PLACE_FIRST_REWARD)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The gifts of the day for the island, of which the player takes one, or two with the season token.</summary>
public sealed class PimmDailyRewardScript : Component
{
    private const int OneOfThem = 1104, TwoOfThem = 1105;

    public Label? mRichText;
    public PimmDailyRewardItemCript[] mPimmDailyRewardItems = [];

    /// <summary>For players without the token: the way to it.</summary>
    public SceneObject? mTokenBtnObj;

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideDailyGift, 2);
        SetDisplay();
    }

    public void OnCloseClick() => PimmDailyRewardSgl.PopHidden();

    public void OnBuyTokenClick() => CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_YUESHENENCI);

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => SetDisplay());

    private void SetDisplay()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        if (!profile.IsGiftWaiting)
        {
            PimmDailyRewardSgl.PopHidden();
            return;
        }

        mTokenBtnObj.IfExists()?.Active = !profile.mTokenChestEnable;
        mRichText.IfExists()?.Text = LocManager.GetInstance().GetText(profile.mTokenChestEnable ? TwoOfThem : OneOfThem);
        foreach (var (place, cell) in mPimmDailyRewardItems.Index())
        {
            var gift = profile.mEveryDayGiftShop.ElementAtOrDefault(place);
            cell.Object.Active = gift is not null;
            if (gift is not null)
            {
                cell.SetDisplay(gift.iProductID, profile.HasBought(gift.iProductID));
                cell.Taken = HandleTaken;
            }
        }
    }

    private void HandleTaken(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        Gains.Bring(purchase?.awardUnit ?? []);

        // For the box that stands before the building.
        Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Conquer);
        if (this.Exists())
        {
            SetDisplay();
        }
    }
}

[Screen("PimmDailyReward", enFuncName.enFuncName_Pimm_DailyReward)]
public sealed class PimmDailyRewardSgl : ScreenSgl<PimmDailyRewardSgl, PimmDailyRewardScript>
{
    private const int TomorrowAgain = 93307;

    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_DAILYGIFT)]
    private static void Enter(enFunctionOpen function)
    {
        if (Own.Info?.IsGiftWaiting == true)
        {
            GetInstance().Open();
        }
        else
        {
            GuideManager.GuideStepFinish(enGuide.GuideDailyGift, 2);
            Feedback.GoodNews(TomorrowAgain);
        }
    }
}

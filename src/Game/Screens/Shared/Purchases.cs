using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>How all shops sell.</summary>
internal static class Purchases
{
    private const int ItsYours = 1125, AskToBuy = 93414, BuyIt = 738;

    /// <summary>What a row of the shop costs the player now: some get dearer with each purchase, and looks cost less for a week.</summary>
    public static (Rows.ItemItem Currency, int Count)? PriceOf(int shop) =>
        ShopFactory.GetInstance().PriceOf(shop, Own.Info?.CountBought(shop) ?? 0) is { } price
            ? price with { Count = Own.Shop?.ReducedPriceOf(shop) ?? price.Count }
            : null;

    /// <summary>Asks before diamonds are paid for something that has no box of its own.</summary>
    /// <param name="title">What it is.</param>
    public static void Ask(string? title, int diamonds, Action pay) => UIMessageBoxSgl.PayWithDiamonds(
        new MessageBoxData
        {
            mTitle = title,
            mContent = LocManager.GetInstance().Format(AskToBuy, GameTool.Grouped(diamonds)),
            mRightBtnDes = LocManager.GetInstance().GetText(BuyIt),
            mCost = diamonds,
        },
        pay);

    /// <summary>Buys a row of the shop, or leads to more of what it costs.</summary>
    /// <param name="onEnd">Shows what it brought. By default <see cref="Welcome"/> does.</param>
    public static void Buy(int shop, PurchaseEnd? onEnd = null)
    {
        if (PriceOf(shop) is not { } price)
        {
            return;
        }

        var isCocoa = Currencies.OfItem(price.Currency.mID) == enPropId.enPropId_CocoaBeans;
        if (!CoinInfoPanelSgl.isEnoughItem(price.Currency, price.Count, isShowCoinInfo: !isCocoa))
        {
            if (isCocoa)
            {
                AskToShare();
            }
        }
        else
        {
            Own.Shop?.SendBuyShopItemRequest(shop, onEnd: onEnd ?? Welcome);
        }
    }

    /// <summary>Cocoa beans come from telling others of the game.</summary>
    public static void AskToShare() => AskForWay(
        enLanguage.KEY_MESSAGEBOX_NOCOCOABEANS, enLanguage.KEY_MESSAGEBOX_GETMORECOCOABEANS, static () => Doors.Open(enFunctionOpen.KEY_PLACE_SHARING));

    /// <summary>Says what is missing, and asks whether the player wants to go where there is more.</summary>
    public static void AskForWay(enLanguage title, enLanguage question, Action onYes) => UIMessageBoxSgl.GetInstance().Open(
        new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = LocManager.GetInstance().GetText(title),
            mContent = LocManager.GetInstance().GetText(question),
            mMidBtnDes = LocManager.GetInstance().GetText(enLanguage.KEY_MESSAGEBOX_OK),
        },
        answer =>
        {
            UIMessageBoxSgl.PopHidden();
            if (answer == enClickType.enType_YES)
            {
                onYes();
            }
        });

    /// <summary>Shows what a purchase has brought, and puts it where it belongs. A refusal has been told already, and a chest opens by itself.</summary>
    public static void Welcome(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is not { } bought)
        {
            return;
        }

        if (bought.awardUnit is not { Count: > 0 } awards)
        {
            Feedback.GoodNews(ItsYours);
        }
        else if (ShopFactory.GetInstance().GetShopItem(bought.mShopID) is { mChestDetail: "" } row)
        {
            Gains.Bring(awards);
            Gains.Show(awards, row.mShopCost.Length > 0 ? "txt_purchase" : "");
        }
    }
}

using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Arena;

/// <content>Who has used up the free fights of the day can buy some more. Players with the season's token get them cheaper.</content>
public sealed partial class Pimm_ArenaScript
{
    private const int BoxTitle = 1539, Question = 1538, LeftToday = 1914, Buy = 724, TokenQuestion = 93000, NoMoreToday = 1541, Bought = 1125;

    private int mCost;

    private static bool bToken => Own.Info?.mTokenChestEnable == true;

    private static int Product => bToken ? KnownNumbers.ArenaFightWithToken : KnownNumbers.ArenaFight;

    public void OnBuyArenaCount()
    {
        if (ShopFactory.GetInstance().GetShopItem(Product) is not { } row)
        {
            return;
        }

        var bought = Own.Info?.CountBought(Product) ?? 0;
        if (bought < row.mBuyCount)
        {
            mCost = ShopFactory.GetInstance().PriceOf(Product, bought) is { Currency.mID: Currencies.Diamonds, Count: var price } ? price : 0;
            var texts = LocManager.GetInstance();
            Ask(texts.Format(Question, mCost), HandleConfirmBuyShopItem, texts.Format(LeftToday, row.mBuyCount - bought));
        }
        else if (!bToken && CoinInfoPanel.IsWayOpen((int)enFunctionOpen.KEY_PLACE_STORE))
        {
            Ask(LocManager.GetInstance().GetText(TokenQuestion), HandleConfirmBuyToken);
        }
        else
        {
            Feedback.Warn(NoMoreToday);
        }
    }

    /// <param name="left">With it the box also shows the price.</param>
    private void Ask(string? content, OnEventCallBack answer, string? left = null)
    {
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.GetInstance().Open(
            new()
            {
                mMessageBoxType = enMessageBoxType.enType_OK,
                mMessageBoxShowType = left is null ? enMessageBoxShowType.enType_Common : enMessageBoxShowType.enType_Arena,
                mTitle = texts.GetText(BoxTitle),
                mContent = content,
                mMidBtnDes = texts.GetText(Buy),
                mCost = mCost,
                strCostXml = $"1#2#{mCost}",
                mArenaContent = left,
            },
            answer);
    }

    private void HandleConfirmBuyShopItem(enClickType click)
    {
        UIMessageBoxSgl.PopHidden();
        if (click == enClickType.enType_YES
            && CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), mCost, isShowCoinInfo: true))
        {
            Own.Shop?.SendBuyShopItemRequest(Product, onEnd: static purchase =>
            {
                if (purchase is not null)
                {
                    Feedback.GoodNews(Bought);
                }
            });
        }
    }

    private static void HandleConfirmBuyToken(enClickType click)
    {
        UIMessageBoxSgl.PopHidden();
        if (click == enClickType.enType_YES)
        {
            CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_PLACE_STORE);
        }
    }

    /// <summary>Whatever was bought may be a fight.</summary>
    private void ShowTickets()
    {
        mLabelCoin.IfExists()?.Text = GameTool.Grouped(ArenaFights.Tickets);
        foreach (var cell in mGrid.IfExists()?.GetListData().OfType<Pimm_ArenaItem>() ?? [])
        {
            cell.ShowPrice();
        }

        mArenaRecordObj.IfExists()?.ShowPrices();
    }
}

using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>More room for heroes or creatures, for diamonds. Each time costs more, until there is no more.</summary>
internal static class MorePlaces
{
    private const int Title = 2042, Question = 2040, NoMore = 2041, Bought = 1125, AllRight = 724;

    /// <param name="place"><see cref="KnownNumbers.HeroPlace"/> or <see cref="KnownNumbers.CreaturePlace"/>.</param>
    public static void Offer(int place)
    {
        if (Own.Info is not { } player || ShopFactory.GetInstance().GetShopItem(place) is not { } row)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var bought = player.CountBought(place);
        var box = new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = texts.GetText(Title),
            mMidBtnDes = texts.GetText(AllRight),
        };
        if (bought >= row.mBuyCount)
        {
            box.mContent = texts.GetText(NoMore);
            UIMessageBoxSgl.GetInstance().Open(box);
            return;
        }

        var price = ShopFactory.GetInstance().PriceOf(place, bought)?.Count ?? 0;
        box.mMessageBoxShowType = enMessageBoxShowType.enType_Cost;
        box.mContent = texts.Format(Question, price);
        box.strCostXml = string.Create(CultureInfo.InvariantCulture, $"1#2#{price}");
        box.mCost = price;
        UIMessageBoxSgl.GetInstance().Open(box, answer =>
        {
            UIMessageBoxSgl.PopHidden();
            if (answer == enClickType.enType_YES)
            {
                Buy(place, price);
            }
        });
    }

    private static void Buy(int place, int price)
    {
        if (!CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), price, isShowCoinInfo: true))
        {
            return;
        }

        Own.Shop?.SendBuyShopItemRequest(place, onEnd: purchase =>
        {
            if (purchase is not null)
            {
                Feedback.GoodNews(Bought);
            }
        });
    }
}

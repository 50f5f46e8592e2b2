using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>The season token, which two places sell, and the gift that it brings every day.</summary>
internal static class SeasonToken
{
    private const int SecondsOfDay = 24 * 3600;
    private const int Question = 93402, Buy = 738;

    public static bool IsOwned => Own.Info?.mTokenChestEnable == true;

    /// <summary>The player has the token, and hasn't taken today's gift.</summary>
    public static bool HasGift => IsOwned && Own.Info?.HasBought(KnownNumbers.TokenGift) == false;

    /// <summary>Asks whether the player wants it: it ends with the season, but opens at once what was reached before.</summary>
    public static void Offer()
    {
        if (IsOwned || Purchases.PriceOf(KnownNumbers.SeasonToken) is not { } price)
        {
            return;
        }

        var days = ((Own.Info?.mSeasonFinishLeftTime ?? 0) + SecondsOfDay - 1) / SecondsOfDay;
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mTitle = texts.GetText(ShopFactory.GetInstance().GetShopItem(KnownNumbers.SeasonToken)?.mNameLocID ?? 0),
                mContent = texts.Format(Question, days, Own.Info?.mTokenChestLevel ?? 0),
                mRightBtnDes = texts.GetText(Buy),
                mCost = price.Count,
            },
            static () => Purchases.Buy(KnownNumbers.SeasonToken));
    }
}

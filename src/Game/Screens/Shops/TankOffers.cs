using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>How the plain shop sells, wherever its offers are shown.</summary>
internal static class TankOffers
{
    private const int ItsYours = 1125, NewRune = 93422;

    /// <summary>Null for what isn't sold.</summary>
    public static (Rows.ItemItem Currency, int Count)? PriceOf(ShopItemInfo offer) =>
        offer.mMoney.Length > 0 && ItemFactory.GetInstance().GetItem((int)offer.mEnMonetaryUnit, enAwardType.enAwardType_Prop, 0) is { } currency
            ? (currency, Cells.Int(offer.mMoney))
            : null;

    /// <summary>The text that says where goods come from which the shop only shows; 0 for what it sells.</summary>
    public static int SourceOf(ShopItemInfo offer) => ShopFactory.GetInstance().GetShopItem(offer.mShopID)?.mSrcDes ?? 0;

    /// <summary>Asks whether the player wants it, or says what is missing.</summary>
    public static void Offer(ShopItemInfo offer)
    {
        if (SourceOf(offer) != 0)
        {
            UIItemSrcBoxSgl.GetInstance().Open(offer.mShopID);
        }
        else if (PriceOf(offer) is { } price && CanPay(price))
        {
            var question = new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_OK,
                mTankTexture = offer.mTextureIcon,
                mContent = offer.mName,
                mCost = price.Count,
                mEnMonetaryUnitType = offer.mEnMonetaryUnit,
            };
            if (offer.mEnShopType == enShopItemType.enShopItemType_Tank)
            {
                question.mTitle = Text((int)enLanguage.KEY_BUYTANKMESSAGE_TITLE);
                question.mMidBtnDes = Text((int)enLanguage.KEY_BUYTANKMESSAGE_OK);
                UIBuyTankMessageBoxSgl.GetInstance().Open(question, Answer);
            }
            else
            {
                (question.mTitle, question.mDes) = Describe(offer);
                UITankAttachmentBuyBoxSgl.GetInstance().Open(question, Answer);
            }
        }

        void Answer(enClickType answer)
        {
            if (offer.mEnShopType == enShopItemType.enShopItemType_Tank)
            {
                UIBuyTankMessageBoxSgl.PopHidden();
            }
            else
            {
                UITankAttachmentBuyBoxSgl.PopHidden();
            }

            if (answer == enClickType.enType_YES)
            {
                Own.Shop?.SendBuyShopItemRequest(offer.mShopID, onEnd: Welcome);
            }
        }
    }

    /// <summary>Whether the player has enough. If not, says so and where there is more.</summary>
    public static bool CanPay((Rows.ItemItem Currency, int Count) price)
    {
        var currency = Currencies.OfItem(price.Currency.mID) ?? default;
        if (GameManager.GetInstance().CheckMoney(currency, price.Count))
        {
            return true;
        }

        switch (currency)
        {
            case enPropId.enPropId_Gold:
                Feedback.Warn(enLanguage.KEY_BUY_NOGOLDTIP);
                break;

            case enPropId.enPropId_Diamond:
                Purchases.AskForWay(enLanguage.KEY_MESSAGEBOX_NODIAMIND, enLanguage.KEY_MESSAGEBOX_GETMOREDIAMIND, static () =>
                    UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Topup));
                break;

            case enPropId.enPropId_CocoaBeans:
                Purchases.AskToShare();
                break;
        }

        return false;
    }

    /// <summary>Shows what was bought, a skin on its hero. A refusal has been told already.</summary>
    public static void Welcome(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is not { } bought)
        {
            return;
        }

        Feedback.GoodNews(ItsYours);
        Gains.Bring(bought.awardUnit ?? []);
        if (ShopFactory.GetInstance().GetShopItem(bought.mShopID) is { mItemType: (int)enShopItemType.enShopItemType_Skin } row
            && TankFactory.GetInstance().GetTankSkinItemByID(row.mItemID) is { } skin)
        {
            UIBuyTankSgl.GetInstance().Open(skin.mTankID, enSrcShop.enSrcShop_MainHall, isGetSkin: true, new(enShopItemType.enShopItemType_Skin, skin.mID));
        }
    }

    private static (string? Title, string Text) Describe(ShopItemInfo offer)
    {
        var tanks = TankFactory.GetInstance();
        var (title, properties, text) = offer.mEnShopType switch
        {
            enShopItemType.enShopItemType_Skin when tanks.GetTankSkinItemByID(offer.mID) is { } skin =>
                ((int)enLanguage.KEY_SHOPBUYITEM_SKIN_TITLE, skin.mTankProperty, skin.mDesLocID),
            enShopItemType.enShopItemType_Shell when tanks.GetTankShellItemByID(offer.mID) is { } shell =>
                ((int)enLanguage.KEY_SHOPBUYITEM_SHELL_TITLE, shell.mTankProperty, shell.mDesLocID),
            _ => (NewRune, RuneFactory.GetInstance().GetRuneItemByID(offer.mID)?.mProperty ?? "", 0),
        };
        return (Text(title), UITankShopTankItemScript.GetPropertyDes(properties) + Text(text));
    }

    private static string? Text(int id) => id > 0 ? LocManager.GetInstance().GetText(id) : null;
}

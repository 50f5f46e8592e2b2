using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>An offer of the plain shop. A touch of its picture shows it on its hero.</summary>
public sealed class UITankShopTankItemScript : ZqBaseCellScript
{
    private const int Tenths = 10;

    public Label? mLabelName;

    /// <summary>Whose shells these are, or how many of the runes the player has.</summary>
    public Label? mLabelOtherName;
    public UITextureInfo? mTextureInfo;
    public Sprite? mShopTagBg;
    public Label? mLabelShopTag;
    public PriceTag? mLabelMoneyLabel;
    public Button? mBuySpriteBtn;
    public Label? mBuyLabelBtn;

    /// <summary>Where goods come from that aren't sold.</summary>
    public Label? mLabelSrcDes;

    [NotAValue]
    public ShopItemInfo? mShopItemInfo { get; private set; }

    /// <summary>What properties bring, a line each.</summary>
    public static string GetPropertyDes(string strPropertys)
    {
        var lines =
            from property in RuneFactory.CSVStringToPropDataList(strPropertys)
            where RuneFactory.GetInstance().GetPropertyItemByID(property.id) is not null
            select $"{RuneZonePropTextScript.NameOf(property)} +{RuneZonePropTextScript.TextOf(property)}\n";
        return string.Concat(lines);
    }

    public void SetDisPlay(ShopItemInfo info)
    {
        mShopItemInfo = info;
        mLabelName.IfExists()?.Text = info.mName;
        mTextureInfo.IfExists()?.SetDisplay(info.mTextureIcon);
        mTextureInfo.IfExists()?.Object.LocalScale = new Vector3(
            info.mEnShopType == enShopItemType.enShopItemType_Equip
                ? Cells.Float(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_SHOP_ICON_SCALE5), 1)
                : 1);
        ShowTag(info);
        mLabelOtherName.IfExists()?.Text = info.mEnShopType switch
        {
            enShopItemType.enShopItemType_Shell => HeroOf(info),

            // The number alone would look like that of the runes for this price.
            enShopItemType.enShopItemType_Equip => LocManager.GetInstance().GetText(enLanguage.KEY_MYTANK_HAS_ONOWN_TANK) + ' '
                + LocManager.GetInstance().Format(enLanguage.KEY_RUNETIPS_COUNT, Own.Runes?.RuneCountByID(info.mID) ?? 0),
            _ => "",
        };

        var (isOwned, isHeroMissing) = StateOf(info);
        var source = TankOffers.SourceOf(info);
        mLabelSrcDes.IfExists()?.Text = LocManager.GetInstance().GetText(source);
        mLabelSrcDes.IfExists()?.Object.Active = source != 0;
        mLabelMoneyLabel.IfExists()?.SetDisplay(source == 0 ? TankOffers.PriceOf(info) : null);
        mBuySpriteBtn.IfExists()?.Usable = !isOwned && (source != 0 || !isHeroMissing);
        mBuyLabelBtn.IfExists()?.Text = LocManager.GetInstance().GetText(
            isOwned ? enLanguage.KEY_MYTANK_HAS_ONOWN_TANK
            : source != 0 ? enLanguage.KEY_SHOP_GETDES
            : isHeroMissing ? enLanguage.KEY_SHOPSKIN_NEEDGETTANK
            : enLanguage.KEY_SHOP_BUY_BTN);
    }

    public void OnBuyClick()
    {
        if (mShopItemInfo is { } offer)
        {
            TankOffers.Offer(offer);
        }
    }

    /// <summary>Runes are seen on no hero, so it is as if the button were touched.</summary>
    public void OnShopItemDetail()
    {
        var tanks = TankFactory.GetInstance();
        var hero = mShopItemInfo switch
        {
            { mEnShopType: enShopItemType.enShopItemType_Tank } offer => offer.mID,
            { mEnShopType: enShopItemType.enShopItemType_Skin } offer => tanks.GetTankSkinItemByID(offer.mID)?.mTankID,
            { mEnShopType: enShopItemType.enShopItemType_Shell } offer => tanks.GetTankShellItemByID(offer.mID)?.mTankID,
            _ => null,
        };
        if (hero is { } id)
        {
            var isHero = mShopItemInfo!.mEnShopType == enShopItemType.enShopItemType_Tank;
            UIBuyTankSgl.GetInstance().Open(id, enSrcShop.enSrcShop_Shop, isGetSkin: false, isHero ? null : new(mShopItemInfo.mEnShopType, mShopItemInfo.mID));
        }
        else
        {
            OnBuyClick();
        }
    }

    private static string HeroOf(ShopItemInfo shells)
    {
        var tanks = TankFactory.GetInstance();
        var hero = tanks.GetTankItem(tanks.GetTankShellItemByID(shells.mID)?.mTankID ?? 0);
        return LocManager.GetInstance().GetText(tanks.GetTankSkinItemByID(hero?.mTankDefaultSkinID ?? 0)?.mNameLocID ?? 0) ?? "";
    }

    /// <summary>Runes can be bought again and again.</summary>
    private static (bool IsOwned, bool IsHeroMissing) StateOf(ShopItemInfo info) => info.mEnShopType switch
    {
        enShopItemType.enShopItemType_Tank => (info.mOwnCount > 0, false),
        enShopItemType.enShopItemType_Skin => Describe(Own.Heroes?.GetTankSkinState(info.mID)),
        enShopItemType.enShopItemType_Shell => Describe(Own.Heroes?.GetTankShellState(info.mID)),
        _ => default,
    };

    private static (bool IsOwned, bool IsHeroMissing) Describe(enTankAttachmentState? state) =>
        (state is enTankAttachmentState.enTankAttachmentState_Get or enTankAttachmentState.enTankAttachmentState_Wear,
            state is enTankAttachmentState.enTankAttachmentState_NoTank);

    private void ShowTag(ShopItemInfo info)
    {
        mShopTagBg.IfExists()?.Object.Active = info.mShopTagType != enShopTagType.enShopTagType_Default;
        mShopTagBg.IfExists()?.Image = info.mShopTagType == enShopTagType.enShopTagType_New ? "diban_sc1" : "diban_sc2";
        var texts = LocManager.GetInstance();
        mLabelShopTag.IfExists()?.Text = info.mShopTagType switch
        {
            enShopTagType.enShopTagType_New => texts.GetText(enLanguage.KEY_SHOPITEM_TAG_NEW),
            enShopTagType.enShopTagType_TimeLimit => texts.Format(enLanguage.KEY_SHOPITEM_TAG_DAY, info.mTimeLimitDay),
            enShopTagType.enShopTagType_Reduction => texts.Format(enLanguage.KEY_SHOPITEM_TAG_PREFERENTIAL, (Tenths - info.mReductionNum) * Tenths),
            _ => "",
        };
    }
}

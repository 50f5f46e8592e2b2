using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>One offer of the shop: pieces of a hero, a thing or a chest, the gold doubler, the season token, or gold for diamonds.</summary>
public sealed class DraskShopItemScript : Component
{
    public Label? mLabelName;

    /// <summary>How many one gets.</summary>
    public Label? mLabelDiamondNum;
    public UITextureInfo? mTextureIcon;
    public Sprite? mSpriteBg;

    /// <summary>Things that have a cell of their own stand here instead of the icon.</summary>
    public SceneObject? mGoodObj;
    public Template? mBagItemPrefab;
    public PriceTag? mPrice;
    public Label? mLabelAlreadyBuy;
    public Label? mLabelDes;

    /// <summary>Of a hero: the frame and picture of a piece in the colour of the quality, and how many of those that it takes are there.</summary>
    public Sprite? mSpriteRace;
    public Sprite? mSpriteChip;
    public ProgressBar? mHeroChipProgress;
    public Label? mLabelHeroChip;

    /// <summary>How much of the doubler is used up.</summary>
    public ProgressBar? mProgress;
    public Label? mLabelDoubleProgress;

    private bool _isSold;

    public int mID { get; private set; }

    public enDraskShopItemType mEnType { get; private set; }

    /// <param name="id">A row of the table DiamondToGold for gold, otherwise one of the table Shop.</param>
    public void SetDisplay(int id, enDraskShopItemType type, bool bAlreadyBuy = false)
    {
        (mID, mEnType) = (id, type);
        var price = PriceOf();
        Object.Active = price is not null;
        if (price is null)
        {
            Log.Warning($"Offer {id} of kind {type} has no row or no price");
            return;
        }

        _isSold = bAlreadyBuy || (type != enDraskShopItemType.enDraskShopItemType_VAULT && IsUsedUp(id));
        mPrice.IfExists()?.SetDisplay(_isSold ? null : price);
        mLabelAlreadyBuy.IfExists()?.Object.Active = _isSold;
        if (type == enDraskShopItemType.enDraskShopItemType_VAULT)
        {
            var gold = ShopFactory.GetInstance().GetStoreItem(id)!;
            ShowFace(gold.mNameLocID, gold.mGoldIcon, GameTool.Grouped(gold.mGold));
        }
        else
        {
            ShowGood(ShopFactory.GetInstance().GetShopItem(id)!);
        }

        ShowDoubler();
    }

    public void OnBuyClick()
    {
        if (_isSold || PriceOf() is not { } price)
        {
            return;
        }

        switch (mEnType)
        {
            case enDraskShopItemType.enDraskShopItemType_VAULT:
                Purchases.Ask(mLabelName.IfExists()?.Text, price.Count, () => Own.Shop?.SendElementChangeItemRequest(
                    mID, enExchangeCommand.enExchange_DiamondToGold, 0, Purchases.Welcome));
                break;

            case enDraskShopItemType.enDraskShopItemType_TopUp:
                SeasonToken.Offer();
                break;

            case enDraskShopItemType.enDraskShopItemType_DoubleGold:
                Purchases.Ask(mLabelName.IfExists()?.Text, price.Count, () => Purchases.Buy(mID));
                break;

            case enDraskShopItemType.enDraskShopItemType_Hero when ShopFactory.GetInstance().GetShopItem(mID) is { } pieces:
                if (CoinInfoPanelSgl.isEnoughItem(price.Currency, price.Count, isShowCoinInfo: true))
                {
                    DraskBuyChipMessageSgl.GetInstance().Open(
                        pieces.mItemID, 0, mID, LocManager.GetInstance().GetText(enLanguage.KEY_HERO_SHOP_BUYMESSAGE_TITLE), BoxType.TankBox);
                }

                break;

            case var _ when ShopFactory.GetInstance().GetShopItem(mID) is { mChestDetail.Length: > 0 }:
                DraskShopPreviewBoxSgl.GetInstance().Open(mID);
                break;

            default:
                BagMessageBoxSgl.GetInstance().Offer(mID);
                break;
        }
    }

    /// <summary>Some things can be bought only so often, and a look only once.</summary>
    private static bool IsUsedUp(int shop) => ShopFactory.GetInstance().GetShopItem(shop) is { } row
        && (row.mBuyCount > 0 && Own.Info?.CountBought(shop) >= row.mBuyCount
            || StateOf(row) is enTankAttachmentState.enTankAttachmentState_Get or enTankAttachmentState.enTankAttachmentState_Wear);

    private static enTankAttachmentState? StateOf(Rows.ShopItem row) => (enShopItemType)row.mItemType switch
    {
        enShopItemType.enShopItemType_Skin => Own.Heroes?.GetTankSkinState(row.mItemID),
        enShopItemType.enShopItemType_Shell => Own.Heroes?.GetTankShellState(row.mItemID),
        _ => null,
    };

    private (Rows.ItemItem Currency, int Count)? PriceOf() => mEnType != enDraskShopItemType.enDraskShopItemType_VAULT
        ? Purchases.PriceOf(mID)
        : ShopFactory.GetInstance().GetStoreItem(mID) is { } gold && ItemFactory.GetInstance().GetItem(Currencies.Diamonds) is { } diamonds
            ? (diamonds, gold.mDiamond)
            : null;

    private void ShowGood(Rows.ShopItem row)
    {
        var count = row.mCount > 1 ? $"x{GameTool.Grouped(row.mCount)}" : "";
        if (mEnType == enDraskShopItemType.enDraskShopItemType_Hero && TankFactory.GetInstance().GetTankItem(row.mItemID) is { } hero)
        {
            ShowFace(hero.mNameLocID, hero.mUIArtName, count);
            ShowPiecesOf(hero);
            return;
        }

        ShowFace(row.mNameLocID, row.mIcon, count);
        mLabelDes.IfExists()?.Text = LocManager.GetInstance().GetText(row.mDesLocID);
        if (mGoodObj.Exists() && (enShopItemType)row.mItemType is enShopItemType.enShopItemType_Element)
        {
            PimmShopItemScript.Put(PimmShopItemScript.GoodOf(mID), mBagItemPrefab, mGoodObj);
            mTextureIcon.IfExists()?.Object.Active = false;
        }
    }

    /// <summary>Who is there already needs no more to come: then only the number of pieces counts.</summary>
    private void ShowPiecesOf(Rows.TankItem hero)
    {
        var (tool, quality) = (GameTool.GetInstance(), (enTypeHeroCardQuality)hero.mQuilty);
        mSpriteBg.IfExists()?.Image = tool.GetCardQualityBG(quality);
        mSpriteRace.IfExists()?.Image = tool.GetCardQualityBG2(quality);
        mSpriteChip.IfExists()?.Image = tool.GetChipIcon(quality);
        var pieces = Own.Bag?.GetSameItemCount(hero.mItemID) ?? 0;
        var isThere = Own.Heroes?.GetTankItemInfo(hero.mID) is { mIsGet: true };
        mHeroChipProgress.IfExists()?.Object.Active = !isThere;
        mHeroChipProgress.IfExists()?.Value = Math.Min((float)pieces / Math.Max(hero.mBuyChips, 1), 1);
        mLabelHeroChip.IfExists()?.Text = isThere ? GameTool.Grouped(pieces) : $"{GameTool.Grouped(pieces)}/{hero.mBuyChips}";
    }

    private void ShowFace(int name, string? icon, string count)
    {
        mGoodObj.IfExists()?.DestroyChildren();
        mTextureIcon.IfExists()?.Object.Active = true;
        mTextureIcon.IfExists()?.SetDisplay(icon);
        mLabelName.IfExists()?.Text = LocManager.GetInstance().GetText(name);
        mLabelDiamondNum.IfExists()?.Text = count;
    }

    private void ShowDoubler()
    {
        if (!mProgress.Exists())
        {
            return;
        }

        var (used, all) = (Own.Info?.mDoublerGoldTotal ?? 0, Own.Info?.mDoublerGoldMax ?? 0);
        mProgress.Object.Active = all > 0;
        mProgress.Value = all > 0 ? (float)used / all : 0;
        mLabelDoubleProgress.IfExists()?.Text = $"{GameTool.Grouped(used)}/{GameTool.Grouped(all)}";
    }
}

using System.Globalization;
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
    /// <summary>Rows of the table Shop.</summary>
    public const int GoldDoubler = 44, SeasonToken = 1008;
    private const int GiftOfToken = 1004;

    private const int Diamonds = 1008, SecondsOfDay = 24 * 3600;
    private const int BuyToken = 93402, Refused = 93407, AskToBuy = 93414, Buy = 738, Thanks = 1125;

    public Label? mLabelName;

    /// <summary>How many one gets.</summary>
    public Label? mLabelDiamondNum;
    public UITextureInfo? mTextureIcon;
    public Sprite? mSpriteBg;

    /// <summary>Things that have a cell of their own stand here instead of the icon.</summary>
    public SceneObject? mGoodObj;
    public Template? mBagItemPrefab;
    public SceneObject? mCostObj;
    public Sprite? mSpriteCostIcon;
    public Label? mLabelCost;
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

    private (Rows.ItemItem Currency, int Count)? _price;
    private bool _isSold;

    public int mID { get; private set; }

    public enDraskShopItemType mEnType { get; private set; }

    private static PlayInfoData? Profile => GameManager.GetInstance().GetActor()?.GetPlayInfoData();

    private static ShopSystem? Server => GameManager.GetInstance().GetActor()?.GetSubSystem<ShopSystem>();

    /// <summary>Who has the season token gets something each day.</summary>
    private bool HasGift => mID == SeasonToken && Profile is { mTokenChestEnable: true } profile && !profile.HasBought(GiftOfToken);

    /// <param name="id">A row of the table DiamondToGold for gold, otherwise one of the table Shop.</param>
    public void SetDisplay(int id, enDraskShopItemType type, bool bAlreadyBuy = false)
    {
        (mID, mEnType) = (id, type);
        _price = PriceOf();
        Object.Active = _price is not null;
        if (_price is not { } price)
        {
            Log.Warning($"Offer {id} of kind {type} has no row or no price");
            return;
        }

        _isSold = bAlreadyBuy || (type != enDraskShopItemType.enDraskShopItemType_VAULT && IsUsedUp(id));
        mSpriteCostIcon.IfExists()?.Image = price.Currency.mSmallArtID;
        mLabelCost.IfExists()?.Text = GameTool.Grouped(price.Count);
        mCostObj.IfExists()?.Active = !_isSold;
        mLabelAlreadyBuy.IfExists()?.Object.Active = _isSold;
        mLabelAlreadyBuy.IfExists()?.Text = LocManager.GetInstance().GetText(HasGift ? enLanguage.KEY_SEASON_COLLECT : enLanguage.KEY_SHOP_PURCHASED);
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
        if (HasGift)
        {
            Server?.SendBuyShopItemRequest(GiftOfToken, 0, 0, "", Thank);
            return;
        }

        if (_isSold || _price is not { } price)
        {
            return;
        }

        switch (mEnType)
        {
            case enDraskShopItemType.enDraskShopItemType_VAULT:
                Ask(price.Count, LocManager.GetInstance().Format(AskToBuy, price.Count), () => Server?.SendElementChangeItemRequest(
                    mID, enExchangeCommand.enExchange_DiamondToGold, 0, static purchase => Thank(purchase)));
                break;

            case enDraskShopItemType.enDraskShopItemType_TopUp:
                Ask(price.Count, QuestionOfToken(), Send);
                break;

            case enDraskShopItemType.enDraskShopItemType_DoubleGold:
                Ask(price.Count, LocManager.GetInstance().Format(AskToBuy, price.Count), Send);
                break;

            case var _ when ShopFactory.GetInstance().GetShopItem(mID) is { mChestDetail.Length: > 0 }:
                DraskShopPreviewBoxSgl.GetInstance().Open(mID);
                break;

            default:
                BagMessageBoxSgl.GetInstance().Open(PimmShopItemScript.GoodOf(mID), _ => SendIfEnough(mID, price), isBuy: true);
                break;
        }
    }

    /// <summary>Buys a row of the shop, or leads to more of what it costs.</summary>
    internal static void SendIfEnough(int shop, (Rows.ItemItem Currency, int Count) price)
    {
        if (CoinInfoPanelSgl.isEnoughItem(price.Currency, price.Count, isShowCoinInfo: true))
        {
            Server?.SendBuyShopItemRequest(shop, 0, 0, "", Thank);
        }
    }

    private static void Thank(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is not { } bought)
        {
            Feedback.Warn(Refused);
            return;
        }

        // A chest opens by itself.
        Feedback.GoodNews(Thanks);
        if (bought.awardUnit is { Count: > 0 } awards && ShopFactory.GetInstance().GetShopItem(bought.mShopID) is { mChestDetail.Length: 0 })
        {
            Gains.Bring(awards);
            UIRewardsShowSgl.GetInstance().Open(awards);
        }
    }

    private void Ask(int cost, string question, Action send) => UIMessageBoxSgl.PayWithDiamonds(
        new MessageBoxData { mTitle = mLabelName.IfExists()?.Text, mContent = question, mRightBtnDes = LocManager.GetInstance().GetText(Buy), mCost = cost },
        send);

    /// <summary>The token ends with the season, but opens at once what was reached before.</summary>
    private static string QuestionOfToken()
    {
        var days = ((Profile?.mSeasonFinishLeftTime ?? 0) + SecondsOfDay - 1) / SecondsOfDay;
        return LocManager.GetInstance().Format(BuyToken, days, Profile?.mTokenChestLevel ?? 0);
    }

    private static bool IsUsedUp(int shop) => shop == SeasonToken
        ? Profile?.mTokenChestEnable == true
        : ShopFactory.GetInstance().GetShopItem(shop) is { mBuyCount: > 0 and var most } && Profile?.CountBought(shop) >= most;

    private void Send() => Server?.SendBuyShopItemRequest(mID, 0, 0, "", Thank);

    private (Rows.ItemItem Currency, int Count)? PriceOf() => mEnType != enDraskShopItemType.enDraskShopItemType_VAULT
        ? ShopFactory.GetInstance().PriceOf(mID, Profile?.CountBought(mID) ?? 0)
        : ShopFactory.GetInstance().GetStoreItem(mID) is { } gold && ItemFactory.GetInstance().GetItem(Diamonds) is { } diamonds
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
        var (tool, quality, actor) = (GameTool.GetInstance(), (enTypeHeroCardQuality)hero.mQuilty, GameManager.GetInstance().GetActor());
        mSpriteBg.IfExists()?.Image = tool.GetCardQualityBG(quality);
        mSpriteRace.IfExists()?.Image = tool.GetCardQualityBG2(quality);
        mSpriteChip.IfExists()?.Image = tool.GetChipIcon(quality);
        var pieces = actor?.GetSubSystem<BagSystem>()?.GetSameItemCount(hero.mItemID) ?? 0;
        var isThere = actor?.GetSubSystem<TankSystem>()?.GetTankItemInfo(hero.mID) is { mIsGet: true };
        mHeroChipProgress.IfExists()?.Object.Active = !isThere;
        mHeroChipProgress.IfExists()?.Value = Math.Min((float)pieces / Math.Max(hero.mBuyChips, 1), 1);
        mLabelHeroChip.IfExists()?.Text = isThere ? GameTool.Grouped(pieces) : string.Create(CultureInfo.InvariantCulture, $"{pieces}/{hero.mBuyChips}");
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

        var (used, all) = (Profile?.mDoublerGoldTotal ?? 0, Profile?.mDoublerGoldMax ?? 0);
        mProgress.Object.Active = all > 0;
        mProgress.Value = all > 0 ? (float)used / all : 0;
        mLabelDoubleProgress.IfExists()?.Text = $"{GameTool.Grouped(used)}/{GameTool.Grouped(all)}";
    }
}

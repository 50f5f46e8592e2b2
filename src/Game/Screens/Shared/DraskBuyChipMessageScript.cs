using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public enum BoxType
{
    Null,

    /// <summary>Pieces of a hero.</summary>
    TankBox,

    /// <summary>A gift with pieces and more.</summary>
    PurpleBox,
}

/// <summary>Sells pieces of a hero, which then fly to the others, or shows some that were a present.</summary>
public sealed class DraskBuyChipMessageScript : Component
{
    private const int Icons = 10;

    public Label? mLabeltitle;
    public Label? mLabelName;

    /// <summary>How many pieces come, and how many are there.</summary>
    public Label? mLabelCount;
    public Label? mLabelHeroChipValue;

    /// <summary>The hero, from where the pieces fly, and where they fly to.</summary>
    public SceneObject? mTankItem;
    public UITextureInfo? mBuyHeroMessageTextureInfo;
    public SceneObject? mChipTransform;
    public Sprite? mSpritebg;
    public Sprite? mSpriteRacebg;
    public Sprite? mSpriteChip;

    /// <summary>What a gift looks like, and what is in it.</summary>
    public SceneObject? mGiftObj;
    public UITextureInfo? mTextureInfo;
    public RewardRow? mGoods;

    /// <summary>Buys pieces; ends the look at a present; buys a gift.</summary>
    public Button[] mbtn = [];
    public PriceTag[] mPrices = [];

    private int mShopID;
    private int mChipValue;
    private int mAdd;
    private string _chip = "";

    /// <summary>Bought, but the server hasn't answered yet.</summary>
    private bool bIsColse;

    /// <param name="iHeroID">For a gift, the item that stands for it.</param>
    /// <param name="iCount">How many pieces were a present; the shop knows how many it sells.</param>
    /// <param name="iShopID">Below 1 for a present.</param>
    public void Open(int iHeroID, int iCount, int iShopID, string? title, BoxType type)
    {
        (mShopID, bIsColse) = (iShopID, false);
        mLabeltitle.IfExists()?.Text = title;
        var row = ShopFactory.GetInstance().GetShopItem(iShopID);
        mAdd = row?.mCount ?? iCount;
        mTankItem.IfExists()?.Active = type != BoxType.PurpleBox;
        mGiftObj.IfExists()?.Active = type == BoxType.PurpleBox;
        mLabelCount.IfExists()?.Text = type == BoxType.PurpleBox ? "" : string.Create(CultureInfo.InvariantCulture, $"x {mAdd}");
        if (type == BoxType.PurpleBox)
        {
            var item = ItemFactory.GetInstance().GetItem(iHeroID);
            mLabelName.IfExists()?.Text = ItemFactory.NameOf(item);
            mTextureInfo.IfExists()?.SetDisplay(item?.mUIArtID);
            mGoods.IfExists()?.SetDisPlay(row?.mGiftDisplay ?? "");
        }
        else
        {
            ShowHero(iHeroID);
        }

        var shown = row is null ? 1 : type == BoxType.PurpleBox ? 2 : 0;
        for (var place = 0; place < mbtn.Length; place++)
        {
            mbtn[place].Object.Active = place == shown;
        }

        Array.ForEach(mPrices, tag => tag.SetDisplay(row is null ? null : Purchases.PriceOf(iShopID)));
        if (row is null)
        {
            FlyIn(enSound.KEY_CHIP, onFinish: null);
        }
    }

    public void ConfirmBuy() => Buy(HandleBought);

    public void PurpleBoxConfirmBuy() => Buy(purchase =>
    {
        HandleAnswer(purchase, () => DraskBuyChipMessageSgl.Hidden());
        Purchases.Welcome(purchase);
    });

    public void OnCloseClick() => DraskBuyChipMessageSgl.Hidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_HEROCHIP_UI_CLOSE, (_, _) => OnCloseClick());

    private void ShowHero(int id)
    {
        if (TankFactory.GetInstance().GetTankItem(id) is not { } hero)
        {
            return;
        }

        var (tool, quality) = (GameTool.GetInstance(), (enTypeHeroCardQuality)hero.mQuilty);
        _chip = tool.GetChipIcon(quality);
        mSpritebg.IfExists()?.Image = tool.GetCardQualityBG(quality);
        mSpriteRacebg.IfExists()?.Image = tool.GetCardQualityBG2(quality);
        mSpriteChip.IfExists()?.Image = _chip;
        mBuyHeroMessageTextureInfo.IfExists()?.SetDisplay(hero.mUIArtName);
        mLabelName.IfExists()?.Text = LocManager.GetInstance().GetText(hero.mNameLocID);
        // A present lies in the bag already.
        mChipValue = Math.Max((Own.Bag?.GetSameItemCount(hero.mItemID) ?? 0) - (mShopID < 1 ? mAdd : 0), 0);
        DraskNumAnimationScript.ShowAmount(mLabelHeroChipValue, mChipValue, enSound.KEY_CHIP, isCounted: false);
    }

    /// <summary>Only once until the server has answered.</summary>
    private void Buy(PurchaseEnd onEnd)
    {
        if (!bIsColse)
        {
            bIsColse = true;
            Own.Shop?.SendBuyShopItemRequest(mShopID, onEnd: onEnd);
        }
    }

    /// <summary>Who has closed the box meanwhile hears of it in the usual way.</summary>
    private void HandleBought(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (this.Exists())
        {
            HandleAnswer(purchase, () => FlyIn(enSound.KEY_COIN, CloseOnceThere));
        }
        else
        {
            Purchases.Welcome(purchase);
        }
    }

    /// <summary>The player may have closed this box meanwhile, and opened the next one.</summary>
    private void CloseOnceThere()
    {
        if (this.Exists())
        {
            DraskBuyChipMessageSgl.Hidden();
        }
    }

    /// <summary>After a refusal the player can try again.</summary>
    private void HandleAnswer(EventArgs_Buy_ShopItem_Finish? purchase, Action onBought)
    {
        bIsColse = purchase is not null;
        if (bIsColse && this.Exists())
        {
            onBought();
        }
    }

    private void FlyIn(enSound sound, OnCommonGoldFinish? onFinish)
    {
        if (mTankItem.Exists() && mChipTransform.Exists())
        {
            UICommonGoldAnimationSgl.GetInstance().Open(
                enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Item, Icons, mTankItem.Position, mChipTransform.Position, onFinish, artName: _chip);
        }

        DraskNumAnimationScript.ShowAmount(mLabelHeroChipValue, mChipValue + mAdd, sound, isCounted: true);
    }
}

[Screen("BuyHeroChipMessageBox", goesWithScreens: true)]
public sealed class DraskBuyChipMessageSgl : OpenerSgl<DraskBuyChipMessageSgl, DraskBuyChipMessageScript>
{
    /// <inheritdoc cref="DraskBuyChipMessageScript.Open"/>
    public void Open(int iHeroID, int iCount, int iShopID, string? title, BoxType type) => Show()?.Open(iHeroID, iCount, iShopID, title, type);
}

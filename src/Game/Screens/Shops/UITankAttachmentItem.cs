using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>A skin or shells of a hero: to be worn, or to be bought first.</summary>
public sealed class UITankAttachmentItem : Component
{
    public Label? mLabelTankName;
    public PriceTag? mLabelTankCost;
    public UITextureInfo? mTextureTank;
    public Button? mBuyCollider;
    public Label? mLabelBuyDes;

    /// <summary>Told when the player wants to look at it.</summary>
    [NotAValue]
    public Action<UITankAttachmentItem>? mOnTankAttachMentItemClick { get; set; }

    [NotAValue]
    public ShopItemInfo? mShopItemInfo { get; private set; }

    private bool IsSkin => mShopItemInfo?.mEnShopType == enShopItemType.enShopItemType_Skin;

    private enTankAttachmentState? State => mShopItemInfo is not { } thing ? null
        : IsSkin ? Own.Heroes?.GetTankSkinState(thing.mID)
        : Own.Heroes?.GetTankShellState(thing.mID);

    /// <param name="center">The nearer it is, the larger this is shown.</param>
    public void SetDisplay(ShopItemInfo shopItemInfo, SceneObject? center, Action<UITankAttachmentItem> onClick)
    {
        (mShopItemInfo, mOnTankAttachMentItemClick) = (shopItemInfo, onClick);
        Object.GetBelow<CenterOnScaleScript>(hidden: true)?.mCenterPosition = center;
        mLabelTankName.IfExists()?.Text = shopItemInfo.mName;
        mTextureTank.IfExists()?.SetDisplay(shopItemInfo.mTextureIcon);
        var state = State;
        var isForSale = state == enTankAttachmentState.enTankAttachmentState_NoGet && shopItemInfo.mShopID != 0;
        mLabelTankCost.IfExists()?.SetDisplay(isForSale ? TankOffers.PriceOf(shopItemInfo) : null);
        mBuyCollider.IfExists()?.Usable = isForSale || state == enTankAttachmentState.enTankAttachmentState_Get;
        mLabelBuyDes.IfExists()?.Text = LocManager.GetInstance().GetText(state switch
        {
            enTankAttachmentState.enTankAttachmentState_Get => enLanguage.KEY_MYTANK_HAS_NOWEAR_TANK,
            enTankAttachmentState.enTankAttachmentState_Wear => enLanguage.KEY_MYTANK_HAS_WEAR_TANK,
            enTankAttachmentState.enTankAttachmentState_NoGet when isForSale => enLanguage.KEY_SHOP_BUY_BTN,
            enTankAttachmentState.enTankAttachmentState_NoGet => enLanguage.KEY_SHOP_ITEM_OUTOFPRINT,
            _ => enLanguage.KEY_SHOPSKIN_NEEDGETTANK,
        });
    }

    /// <summary>Only what stands in the middle can be worn and bought.</summary>
    public void SetCentered(bool isCentered) => mBuyCollider.IfExists()?.Object.Active = isCentered;

    public void OnTextureClick() => mOnTankAttachMentItemClick?.Invoke(this);

    public void OnBtnClick()
    {
        if (mShopItemInfo is not { } thing)
        {
            return;
        }

        switch (State)
        {
            case enTankAttachmentState.enTankAttachmentState_Get:
                Wear(thing.mID);
                break;

            case enTankAttachmentState.enTankAttachmentState_NoGet:
                TankOffers.Offer(thing);
                break;
        }
    }

    /// <summary>The server wants to know both, so what isn't changed stays.</summary>
    private void Wear(int id)
    {
        var tanks = TankFactory.GetInstance();
        var hero = Own.Heroes?.GetOwnedHeroes().Find(hero =>
            hero.mTankID == (IsSkin ? tanks.GetTankSkinItemByID(id)?.mTankID : tanks.GetTankShellItemByID(id)?.mTankID));
        if (hero is not null)
        {
            Own.Heroes!.SendSelectTankSkinAndShellRequest(hero.mTankID, IsSkin ? id : hero.iCurSkin, IsSkin ? hero.iCurShell : id);
        }
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

public sealed class UIItemSrcBoxScript : Component
{
    /// <summary>What it is about.</summary>
    public Label? mLabelTitle;
    public Label? mLabelSrcDes;
    public Motion? mAnimator;

    public void Open(int iShopID)
    {
        SetDisplay(iShopID);
        mAnimator.IfExists()?.Play("OpenWindow");
    }

    public void SetDisplay(int iShopID)
    {
        if (ShopFactory.GetInstance().GetShopItem(iShopID) is { } goods)
        {
            mLabelSrcDes.IfExists()?.Text = LocManager.GetInstance().GetText(goods.mSrcDetailDes);
            mLabelTitle.IfExists()?.Text = ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(goods.mItemID));
        }
    }

    public void OnCloseClick() => UIItemSrcBoxSgl.PopHidden();
}

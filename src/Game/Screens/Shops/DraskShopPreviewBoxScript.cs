using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>Shows what a chest holds before it is bought.</summary>
public sealed class DraskShopPreviewBoxScript : Component
{
    public UITextureInfo? mTextureChest;
    public Label? mLabelChestName;
    public ChestContentsScript? mContents;
    public PriceTag? mPrice;

    /// <summary>Below the button lies another chest. Whoever taps on through the cards of the first one would buy that, too.</summary>
    private readonly NewPrice _price = new();
    private int mID;

    public void Open(int iShopID)
    {
        if (ShopFactory.GetInstance().GetShopItem(iShopID) is not { } row)
        {
            return;
        }

        mID = iShopID;
        _price.BeginBox();
        mContents.IfExists()?.SetDisplay(row.mChestDetail);
        mLabelChestName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        mTextureChest.IfExists()?.SetDisplay(row.mIcon + "_on");
        mPrice.IfExists()?.SetDisplay(Purchases.PriceOf(iShopID));
    }

    public void OnBuyClick()
    {
        if (_price.IsSeen())
        {
            DraskShopPreviewBoxSgl.Hidden();
            Purchases.Buy(mID);
        }
    }

    public void OnCloseClick() => DraskShopPreviewBoxSgl.Hidden();
}

[Screen("ShopPreviewBox", goesWithScreens: true)]
public sealed class DraskShopPreviewBoxSgl : OpenerSgl<DraskShopPreviewBoxSgl, DraskShopPreviewBoxScript>
{
    public void Open(int iShopID) => Show()?.Open(iShopID);
}

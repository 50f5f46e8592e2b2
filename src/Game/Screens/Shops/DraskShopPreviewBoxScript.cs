using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>What a chest holds: gold, and how many pieces of heroes of each quality.</summary>
public sealed class DraskShopPreviewBoxScript : Component
{
    public Label? mLabelGoldNum;
    public UITextureInfo? mTextureChest;
    public Label? mLabelChestName;

    /// <summary>From the most common quality to the rarest. Qualities that the chest lacks hide theirs.</summary>
    public Label[] mLabelCardNums = [];
    public Label? mLabelCost;
    public Sprite? mSpriteCostIcon;

    private int mID;
    private (Rows.ItemItem Currency, int Count)? _price;

    public void Open(int iShopID)
    {
        if (ShopFactory.GetInstance().GetShopItem(iShopID) is not { } row)
        {
            return;
        }

        mID = iShopID;
        var counts = Cells.Ints(row.mChestDetail.Split('|')[0]);
        mLabelGoldNum.IfExists()?.Text = GameTool.Grouped(counts.ElementAtOrDefault(0));
        for (var quality = 0; quality < mLabelCardNums.Length; quality++)
        {
            var count = counts.ElementAtOrDefault(quality + 1);
            mLabelCardNums[quality].Text = $"x{count}";
            mLabelCardNums[quality].Object.Parent.IfExists()?.Active = count > 0;
        }

        var bought = GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.CountBought(iShopID) ?? 0;
        _price = ShopFactory.GetInstance().PriceOf(iShopID, bought);
        mLabelChestName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        mTextureChest.IfExists()?.SetDisplay(row.mIcon + "_on");
        if (_price is { } price)
        {
            mSpriteCostIcon.IfExists()?.Image = price.Currency.mSmallArtID;
            mLabelCost.IfExists()?.Text = GameTool.Grouped(price.Count);
            mLabelCost.IfExists()?.Color = Holdings.Of(price.Currency.mID) < price.Count ? new Color(1, 0.42f, 0.35f) : Color.White;
        }
    }

    public void OnBuyClick()
    {
        DraskShopPreviewBoxSgl.Hidden();
        if (_price is { } price)
        {
            DraskShopItemScript.SendIfEnough(mID, price);
        }
    }

    public void OnCloseClick() => DraskShopPreviewBoxSgl.Hidden();
}

[Screen("ShopPreviewBox")]
public sealed class DraskShopPreviewBoxSgl : OpenerSgl<DraskShopPreviewBoxSgl, DraskShopPreviewBoxScript>
{
    public void Open(int iShopID) => Show()?.Open(iShopID);
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>How much the player has of one currency or item. A touch shows where more comes from.</summary>
public sealed class PimmCurrencyPropertyItemScript : Component
{
    public Sprite? mIcon;

    /// <summary>Where there is no sprite.</summary>
    public UITextureInfo? mTextureInfo;
    public Label? mLable;

    /// <summary>How full the store is.</summary>
    public ProgressBar? mProgressBar;

    [NotAValue]
    public int mItemID { get; private set; }

    public void SetDisplay(int itemID)
    {
        mItemID = itemID;
        UpdateData();
    }

    public void UpdateData()
    {
        var items = ItemFactory.GetInstance();
        var art = items.GetItem(mItemID)?.mSmallArtID ?? items.GetEquipItemByID(mItemID)?.mUIArtID ?? "";
        if (mIcon.Exists())
        {
            mIcon.Image = art;
        }
        else
        {
            mTextureInfo.IfExists()?.SetDisplay(art);
        }

        var count = Holdings.Of(mItemID);
        mLable.IfExists()?.Text = GameTool.Grouped(count);
        if (mProgressBar.Exists())
        {
            mProgressBar.Value = Holdings.ShareOf(mItemID, count);
            mProgressBar.Object.Active = Holdings.MostOf(mItemID) is not null;
        }
    }

    public void OnBtnClick()
    {
        if (mItemID > 0)
        {
            CoinInfoPanelSgl.GetInstance().Open(mItemID);
        }
    }
}

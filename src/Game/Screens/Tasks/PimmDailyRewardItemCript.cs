using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A gift of the day, as it will stand on the island.</summary>
public sealed class PimmDailyRewardItemCript : Component
{
    public Label? mLabelTitle;
    public Label? mLabelDes;
    public SceneObject? mTextureInfo;
    public SceneObject? mGetObj;
    public SceneObject? mBtnObj;

    private int mShopID;

    [NotAValue]
    public PurchaseEnd? Taken { get; set; }

    public void SetDisplay(int gift, bool taken)
    {
        if (ShopFactory.GetInstance().GetShopItem(gift) is not { } row)
        {
            Object.Active = false;
            return;
        }

        var element = ElementFactory.GetInstance().ElementItem(row.mItemID);
        mLabelTitle.IfExists()?.Text = ElementFactory.NameOf(element);
        mLabelDes.IfExists()?.Text = ElementFactory.UseOf(element);
        if (mShopID != row.mID && mTextureInfo.Exists())
        {
            ElementDisplay.ShowModel(row.mItemID, mTextureInfo);
        }

        mShopID = row.mID;
        mGetObj.IfExists()?.Active = taken;
        mBtnObj.IfExists()?.Active = !taken;
    }

    public void OnReceiveReward() => Own.Shop?.SendBuyShopItemRequest(mShopID, onEnd: Taken);
}

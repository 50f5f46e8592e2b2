using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shops;

/// <summary>One gift at large, for those who are new here.</summary>
public sealed class DraskNewPlayerGiftScript : Component
{
    /// <summary>Title, content, price and time.</summary>
    public StoreTimeGiftItemScript? mGift;
    public SceneObject? mOnlyOnce;

    /// <param name="shop">A row of the table Shop.</param>
    /// <param name="isOnlyOnce">Says that nobody gets it twice.</param>
    public void SetDisplay(int shop, bool isOnlyOnce = true)
    {
        mGift.IfExists()?.SetDisPlay(shop);
        mGift.IfExists()?.SetLeftTime(0);
        mOnlyOnce.IfExists()?.Active = isOnlyOnce;
    }

    /// <summary>Without time left there is nothing to show.</summary>
    public void SetDisplayLimitTime(int shop, int iRemaindSec)
    {
        Object.Active = iRemaindSec > 0;
        if (iRemaindSec > 0)
        {
            SetDisplay(shop);
            mGift.IfExists()?.SetLeftTime(iRemaindSec);
            mGift.IfExists()?.Ended = () =>
            {
                Object.Active = false;
                Own.Shop?.SendQueryStoreListRequest();
            };
        }
    }
}

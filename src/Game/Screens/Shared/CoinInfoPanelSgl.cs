using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Shows where more of something comes from, and answers whether the player has enough of it.</summary>
/// <example><code>
/// if (CoinInfoPanelSgl.isEnoughItem(potion, 3, isShowCoinInfo: true))
/// {
///     Send();     // else the player reads what is missing and how to get it
/// }
/// </code></example>
[Screen("CoinInfoPanel", enFuncName.enFuncName_Pimm_CoinInfoPanel)]
public sealed class CoinInfoPanelSgl : ScreenSgl<CoinInfoPanelSgl, CoinInfoPanel>
{
    /// <param name="iItemID">An item, or a piece of equipment.</param>
    /// <param name="isMoreTips">The player wanted more of it than there is.</param>
    /// <param name="iNeedNum">How many the player needs.</param>
    /// <param name="curNum">Shown in place of what the player has, if not 0.</param>
    public void Open(int iItemID, bool isMoreTips = false, int iNeedNum = 0, int curNum = 0) =>
        Show()?.Open(iItemID, isMoreTips, iNeedNum, curNum);

    /// <param name="isShowCoinInfo">Shows how to get more when there isn't enough.</param>
    public static bool isEnoughItem(Rows.ItemItem? itemItem, int iCount, bool isShowCoinInfo) =>
        itemItem is not null && IsEnough(itemItem.mID, iCount, isShowCoinInfo);

    /// <inheritdoc cref="isEnoughItem(Rows.ItemItem?, int, bool)"/>
    public static bool isEnoughItem(Rows.EquipItem? equipItem, int iCount, bool isShowCoinInfo) =>
        equipItem is not null && IsEnough(equipItem.mID, iCount, isShowCoinInfo);

    /// <param name="cost">Its mID is the item, its mOwnCount how many are asked for.</param>
    /// <inheritdoc cref="isEnoughItem(Rows.ItemItem?, int, bool)"/>
    public static bool isEnoughShopItem(ShopItemInfo cost, bool isShowCoinInfo) =>
        isEnoughItem(ItemFactory.GetInstance().GetItem(cost.mID), cost.mOwnCount, isShowCoinInfo);

    private static bool IsEnough(int id, int count, bool isShowCoinInfo)
    {
        if (GameManager.GetInstance().GetActor() is null)
        {
            return false;
        }

        var isEnough = Holdings.Of(id) >= count;
        if (!isEnough && isShowCoinInfo)
        {
            GetInstance().Open(id, isMoreTips: true, count);
        }

        return isEnough;
    }
}

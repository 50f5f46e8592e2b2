using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Shows a chest that isn't ready yet, and opens it for the price that the player sees.</summary>
internal static class ChestOffer
{
    /// <param name="chest">A row of the shop.</param>
    /// <param name="price">Diamonds at this moment; none once the chest is ready.</param>
    public static void Open(int chest, MessageBoxData data, Func<int> price)
    {
        var texts = LocManager.GetInstance();
        data.mTitle = texts.GetText(ShopFactory.GetInstance().GetShopItem(chest)?.mNameLocID ?? 0);
        data.mRightBtnDes = texts.GetText(enLanguage.KEY_BATTLE_CHEST_CLICK_RIGHTBTN_DES2);
        (data.mShopId, data.mCost) = (chest, price());
        UIMessageBoxSgl_New.GetInstance().Open(data, answer =>
        {
            UIMessageBoxSgl_New.PopHidden();
            if (answer != enClickType.enType_YES)
            {
                return;
            }

            var cost = Math.Max(price(), 0);
            if (GameManager.GetInstance().GetActor()?.GetDiamond() < cost)
            {
                UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Diamond);
            }
            else
            {
                Own.Shop?.SendBuyShopItemRequest(chest, 0, 0, cost.ToString(CultureInfo.InvariantCulture));
            }
        });
    }
}

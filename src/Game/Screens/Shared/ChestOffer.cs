using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Shows a chest that isn't ready yet, and opens it for the price that the player sees.</summary>
internal static class ChestOffer
{
    /// <param name="chest">A row of the shop.</param>
    /// <param name="data">What it costs and why. With a time to wait, the price falls while the player looks.</param>
    public static void Open(int chest, MessageBoxData data)
    {
        var texts = LocManager.GetInstance();
        data.mTitle = texts.GetText(ShopFactory.GetInstance().GetShopItem(chest)?.mNameLocID ?? 0);
        data.mRightBtnDes = texts.GetText(enLanguage.KEY_BATTLE_CHEST_CLICK_RIGHTBTN_DES2);
        data.mShopId = chest;
        UIMessageBoxSgl_New.GetInstance().Open(data, answer =>
        {
            UIMessageBoxSgl_New.PopHidden();
            if (answer != enClickType.enType_YES)
            {
                return;
            }

            var price = data.mTimeToOpen > 0 ? ShopFactory.GetInstance().GetNeedDiamondValue(data.mstrTime) : data.mCost;
            if (GameManager.GetInstance().GetActor()?.GetDiamond() < price)
            {
                UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Diamond);
            }
            else
            {
                Own.Shop?.SendBuyShopItemRequest(chest, strCost: $"{(int)enAwardType.enAwardType_Prop}#{(int)enPropId.enPropId_Diamond}#{price}");
            }
        });
    }
}

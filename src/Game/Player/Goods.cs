using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Items as goods to be shown.</summary>
public static class Goods
{
    extension(ItemFactory)
    {
        /// <summary>How goods are shown. Equipment also gets its description.</summary>
        public static int GetItemShowType(ShopItemInfo? shopItemInfo)
        {
            if (shopItemInfo is not { mEnShopType: enShopItemType.enShopItemType_Equip })
            {
                return shopItemInfo is null ? 0 : ItemFactory.GetInstance().GetItem(shopItemInfo.mID)?.mItemShowType ?? 0;
            }

            if (ItemFactory.GetInstance().GetEquipItemByID(shopItemInfo.mID) is not { } equip)
            {
                return 0;
            }

            shopItemInfo.mDes = LocManager.GetInstance().GetText(equip.mEquipDesLoc) ?? "";
            return equip.mItemShowType;
        }
    }

    extension(ItemFactory items)
    {
        /// <summary>What an award string gives or costs, as goods to be shown.</summary>
        public List<ShopItemInfo> CSVStringToShopItemList(string s) => Cells.Awards(s).ConvertAll(award =>
        {
            var (kind, id) = (enAwardType)award.Type switch
            {
                enAwardType.enAwardType_Tank => (enShopItemType.enShopItemType_Tank, award.Id),
                enAwardType.enAwardType_Item when award.Id >= KnownNumbers.FirstEquip => (enShopItemType.enShopItemType_Equip, award.Id),
                enAwardType.enAwardType_Element => (enShopItemType.enShopItemType_Element, award.Id),
                enAwardType.enAwardType_Prop and var prop => (enShopItemType.enShopItemType_Item, items.GetItem(award.Id, prop, 0)?.mID ?? 0),
                _ => (enShopItemType.enShopItemType_Item, award.Id),
            };
            return GameTool.GetShopItemInfo(kind, id, award.Count, 0);
        });
    }
}

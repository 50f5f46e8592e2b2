namespace Pimm.Game.Player;

/// <summary>What a row of the shop table sells. Up to 11 the same as enShopItemType, from 12 on not.</summary>
public enum enDraskShopItemType
{
    enDraskShopItemType_Hero = 0,
    enDraskShopItemType_Item = 1,
    enDraskShopItemType_Skin = 2,
    enDraskShopItemType_Shell = 3,
    enDraskShopItemType_Equip = 4,
    enDraskShopItemType_Chest = 5,
    enDraskShopItemType_OnLineChest = 6,
    enDraskShopItemType_FightChest = 7,
    enDraskShopItemType_TeamChest = 8,
    enDraskShopItemType_DoubleGold = 9,
    enDraskShopItemType_SequenceChest = 10,
    enDraskShopItemType_FristWinChest = 11,
    enDraskShopItemType_TopUp = 12,
    enDraskShopItemType_Buy = 13,

    /// <summary>An exchange of one currency for another.</summary>
    enDraskShopItemType_VAULT = 14,
}

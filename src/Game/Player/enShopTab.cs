namespace Pimm.Game.Player;

/// <summary>The tabs of the plain shop.</summary>
public enum enShopTab
{
    enShopTab_NULL = -1,
    enShopTab_Tank = 0,
    enShopTab_Skin = 1,
    enShopTab_Shell = 2,
    enShopTab_Equip = 3,
    enShopTab_Topup = 4,
}

namespace Pimm.Game.Player;

/// <summary>Hears how one purchase, exchange or refill ended; null says that it failed or got no answer.</summary>
public delegate void PurchaseEnd(EventArgs_Buy_ShopItem_Finish? purchase);

namespace Pimm.Game.Player;

/// <summary>What the player buys.</summary>
public sealed class ShopSystem : EntitySubSystem;

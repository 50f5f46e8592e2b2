namespace Pimm.Game.Player;

/// <summary>Rewards for logging in.</summary>
public sealed class WelfareSystem : EntitySubSystem;

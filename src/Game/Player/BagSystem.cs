namespace Pimm.Game.Player;

/// <summary>What the player has.</summary>
public sealed class BagSystem : EntitySubSystem;

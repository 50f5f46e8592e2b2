namespace Pimm.Game.Player;

/// <summary>The player's runes.</summary>
public sealed class RuneSystem : EntitySubSystem;

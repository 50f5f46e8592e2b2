namespace Pimm.Game.Player;

/// <summary>The hand of cards in battles that the player commands.</summary>
public sealed class CommanderSystem : EntitySubSystem;

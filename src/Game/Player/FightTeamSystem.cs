namespace Pimm.Game.Player;

/// <summary>The player's fight team.</summary>
public sealed class FightTeamSystem : EntitySubSystem;

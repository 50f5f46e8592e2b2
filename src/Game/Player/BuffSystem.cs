namespace Pimm.Game.Player;

/// <summary>A hero's place for buffs; the battle keeps those itself.</summary>
public sealed class BuffSystem : EntitySubSystem;

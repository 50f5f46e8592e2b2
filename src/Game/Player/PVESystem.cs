namespace Pimm.Game.Player;

/// <summary>Rankings of the levels.</summary>
public sealed class PVESystem : EntitySubSystem;

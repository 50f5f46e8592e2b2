using Pimm.Game.Player;

namespace Pimm.Game.Runes;

/// <summary>The player's runes.</summary>
public sealed class RuneSystem : EntitySubSystem;

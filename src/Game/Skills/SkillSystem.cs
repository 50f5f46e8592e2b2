using Pimm.Game.Player;

namespace Pimm.Game.Skills;

/// <summary>A hero's skills.</summary>
public sealed class SkillSystem : EntitySubSystem;

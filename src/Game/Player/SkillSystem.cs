namespace Pimm.Game.Player;

/// <summary>A hero's skills.</summary>
public sealed class SkillSystem : EntitySubSystem;

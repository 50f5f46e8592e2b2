namespace Pimm.Game.Config;

/// <summary>A building that a level asks for, and whether the base has it.</summary>
public sealed record BuildingLevelNeed(int blockId, bool isEnough);

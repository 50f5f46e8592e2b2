namespace Pimm.Game.Actors;

/// <summary>A skill that was picked up in the battle, in one of the tank's slots.</summary>
/// <param name="iHandelID">The tank, or 0.</param>
/// <param name="iId">The skill, or 0 for an empty slot.</param>
public sealed record TmpSkill(int iHandelID, int iIndex, int iId);

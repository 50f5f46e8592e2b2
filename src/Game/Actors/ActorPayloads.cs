namespace Pimm.Game.Actors;

/// <summary>A side's base was hit or mended.</summary>
public readonly record struct EventArgs_Base_Attack(bool bIsFriend, int iMaxHp, int iCurrentHp);

/// <summary>A buff of a tank brings its side energy.</summary>
public readonly record struct EventArgs_AdditionalEnergy(int iEnergy);

/// <summary>A hero of the player's side has stepped in.</summary>
public readonly record struct EventArgs_NpcAppear(int iTankHandle);

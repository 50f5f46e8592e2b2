namespace Pimm.Game.Player;

/// <summary>A card that was played and waits for the server: where, and what it costs.</summary>
public readonly record struct UseCommanderInfo(Vector3 vPos, int iEnergy);

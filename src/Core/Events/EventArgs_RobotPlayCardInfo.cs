namespace Pimm.Core.Events;

/// <summary>A card that was played for a player who lets the game fight.</summary>
/// <param name="iIndex">Its place in the hand, from 0.</param>
public readonly record struct EventArgs_RobotPlayCardInfo(int iTankID, int iIndex, Vector3 vPos);

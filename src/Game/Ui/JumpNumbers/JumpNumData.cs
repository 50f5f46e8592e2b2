namespace Pimm.Game.Ui;

/// <summary>A number that waits for its turn to jump off something.</summary>
/// <param name="Place">Where it begins, in the interface.</param>
/// <param name="Delay">Seconds before it moves.</param>
/// <param name="Duration">Seconds that it is seen, for the kinds that may say so.</param>
public readonly record struct JumpNumData(JumpNumType Type, string Text, Vector3 Place, float Delay = 0, float Duration = 0);

namespace Pimm.Benchmarks.Tournaments;

/// <summary>How a battle ended.</summary>
/// <param name="Sides">The heroes of both line-ups.</param>
/// <param name="Winner">The side that has won, or -1.</param>
/// <param name="Seconds">How long it took in the game's time.</param>
/// <param name="Skills">How often each hero used each skill, as "hero skill".</param>
internal sealed record BattleOutcome(int[][] Sides, int Winner, double Seconds, Dictionary<string, int> Skills);

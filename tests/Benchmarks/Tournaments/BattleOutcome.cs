namespace Pimm.Benchmarks.Tournaments;

/// <summary>How a battle ended.</summary>
/// <param name="Sides">The heroes of both line-ups.</param>
/// <param name="Winner">The side that has won, or -1.</param>
/// <param name="Seconds">How long it took in the game's time.</param>
/// <param name="Skills">How often each hero used each skill, as "hero skill".</param>
internal sealed record BattleOutcome(int[][] Sides, int Winner, double Seconds, Dictionary<string, int> Skills)
{
    /// <summary>With it the same battle can be fought again.</summary>
    public int Seed { get; init; }

    /// <summary>The stage of the campaign that was played, or 0, and who tried it.</summary>
    public int Stage { get; init; }

    public Challenger Challenger { get; init; }

    /// <summary>The part of its HP that side 0 has lost.</summary>
    public double Damage { get; init; }

    /// <summary>What the HP of the stage's opponents differed by, as a part.</summary>
    public double Hp { get; init; }

    /// <summary>What side 1 had of science and runes, by its place in <see cref="Strengths.All"/>.</summary>
    public int Strength { get; init; }
}

internal enum Challenger
{
    /// <summary>Is worth the stage's fight value.</summary>
    Equal,

    /// <summary>Is worth two thirds of it.</summary>
    Weaker,

    /// <summary>Has what every player has by then, and never presses a big skill.</summary>
    Newcomer,
}

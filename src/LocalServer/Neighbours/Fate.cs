using System.Globalization;

namespace Pimm.LocalServer;

/// <summary>Chance that decides the same question always in the same way, also after a new start.</summary>
internal static class Fate
{
    /// <summary>A number from 0 to <paramref name="below"/> - 1.</summary>
    /// <param name="question">Who or what is decided about, and when.</param>
    public static int Choose(int below, params ReadOnlySpan<int> question)
    {
        var mixed = 0UL;
        foreach (var part in question)
        {
            // SplitMix64: numbers side by side have nothing in common afterwards.
            mixed = (mixed ^ (uint)part) + 0x9E3779B97F4A7C15;
            mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
            mixed ^= mixed >> 31;
        }

        return (int)(mixed % (uint)below);
    }

    /// <summary>Stands for a player in a question.</summary>
    public static int NumberOf(string player) =>
        player.Length >= 8 && uint.TryParse(player.AsSpan(0, 8), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number)
            ? (int)number
            : 0;
}

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Random numbers that depend only on seed and place: a recipe sounds the same every time.</summary>
internal static class Dice
{
    /// <summary>From -1 to 1.</summary>
    public static float Roll(uint seed, uint place)
    {
        var x = (seed * 0x9E3779B9u) ^ (place * 0x85EBCA6Bu + 0x165667B1u);
        x ^= x >> 16;
        x *= 0x7FEB352Du;
        x ^= x >> 15;
        x *= 0x846CA68Bu;
        x ^= x >> 16;
        return (int)x * (1f / 2147483648f);
    }
}

namespace Pimm.Engine;

/// <summary>Random numbers whose seed can be set, so that a battle can be repeated.</summary>
public static class Chance
{
    private static readonly Static<Random> Source = new(() => new Random());

    public static void Seed(int seed) => Source.Value = new Random(seed);

    /// <summary>An integer below the upper end; the lower end when there is nothing between them.</summary>
    public static int Range(int from, int below) => below <= from ? from : Source.Value.Next(from, below);

    /// <summary>A real number between both ends, which can both come up.</summary>
    public static float Range(float from, float to) => from + (to - from) * (Source.Value.Next((1 << 24) + 1) / (float)(1 << 24));
}

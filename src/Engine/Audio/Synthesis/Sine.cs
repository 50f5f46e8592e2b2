namespace Pimm.Engine.Audio.Synthesis;

/// <summary>The sine of a turn counted from 0 to 1. A table is several times faster than the exact function, and alike on every machine.</summary>
internal static class Sine
{
    private const int Size = 4096;

    private static readonly float[] Table = [.. Enumerable.Range(0, Size + 1).Select(i => (float)Math.Sin(i * Math.Tau / Size))];

    public static float At(double turns)
    {
        var place = (turns - Math.Floor(turns)) * Size;
        var index = (int)place;
        var from = Table[index];
        return from + (float)(place - index) * (Table[index + 1] - from);
    }
}

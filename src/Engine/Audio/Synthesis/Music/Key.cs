namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>The home note and the scale that the digits of a score count in.</summary>
internal sealed record Key(int Tonic, int[] Scale)
{
    public static readonly IReadOnlyDictionary<string, int[]> Scales = new Dictionary<string, int[]>
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["lydian"] = [0, 2, 4, 6, 7, 9, 11],
    };

    /// <summary>Semitones above C of a step of the scale, 1 to 7.</summary>
    public int Note(int degree) => Tonic + Scale[degree - 1];
}

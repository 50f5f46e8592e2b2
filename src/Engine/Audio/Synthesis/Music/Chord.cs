using System.Text.RegularExpressions;

namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>A chord on a step of the scale, as in I, vi7, IVmaj7, bVII, V/3.</summary>
/// <param name="Root">Semitones above C.</param>
/// <param name="Intervals">Of each tone above the root.</param>
/// <param name="Bass">Which tone lies lowest: an index into the intervals.</param>
internal sealed partial record Chord(int Root, int[] Intervals, int Bass)
{
    private static readonly string[] Numerals = ["i", "ii", "iii", "iv", "v", "vi", "vii"];

    private static readonly IReadOnlyDictionary<string, int[]> Kinds = new Dictionary<string, int[]>
    {
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
        ["5"] = [0, 7, 12],
    };

    // What is added to the plain triad.
    private static readonly IReadOnlyDictionary<string, int[]> Additions = new Dictionary<string, int[]>
    {
        [""] = [],
        ["6"] = [9],
        ["7"] = [10],
        ["maj7"] = [11],
        ["add9"] = [14],
        ["9"] = [10, 14],
        ["maj9"] = [11, 14],
    };

    public static Chord Parse(string text, Key key)
    {
        var match = Notation().Match(text);
        var degree = Array.IndexOf(Numerals, match.Groups["step"].Value.ToLowerInvariant()) + 1;
        if (!match.Success || degree == 0)
        {
            throw new FormatException($"'{text}' is no chord: write a step of the scale such as I, vi, V7 or IVmaj7");
        }

        var kind = match.Groups["kind"].Value;
        var isMinor = char.IsLower(match.Groups["step"].Value[0]);
        if (!Kinds.TryGetValue(kind, out var intervals))
        {
            intervals = Additions.TryGetValue(kind, out var added)
                ? [0, isMinor ? 3 : 4, 7, .. added]
                : throw new FormatException($"'{text}': there are {string.Join(", ", Additions.Keys.Skip(1).Concat(Kinds.Keys))}");
        }

        var accidental = match.Groups["accidental"].Value switch { "b" => -1, "#" => 1, _ => 0 };
        var bass = match.Groups["bass"].Value switch { "3" => 1, "5" => 2, "7" when intervals.Length > 3 => 3, _ => 0 };
        return new Chord(key.Note(degree) + accidental, intervals, bass);
    }

    /// <summary>
    /// The whole chord within an octave. Chords that follow each other so move by small steps. A major seventh takes the
    /// place of the root, against which it would rub; the bass has that anyway.
    /// </summary>
    public IEnumerable<int> Voicing(int octave) =>
        Intervals.Where(i => i != 0 || !Intervals.Contains(11)).Select(i => Near(Root + i, octave)).Distinct().Order();

    /// <summary>A single tone for basses and broken chords: 0 is the bass, 1 the third, 2 the fifth, 3 the seventh or else the octave.</summary>
    public int Tone(int index, int octave)
    {
        var root = Near(Root, octave);
        return index == 0 ? Near(Root + Intervals[Bass], octave) : root + (index < Intervals.Length ? Intervals[index] : 12);
    }

    private static int Near(int note, int octave) => 12 * (octave + 1) + (note % 12 + 12) % 12;

    [GeneratedRegex("^(?<accidental>[b#]?)(?<step>[IVX]+|[ivx]+)(?<kind>[a-z0-9]*)(/(?<bass>[357]))?$")]
    private static partial Regex Notation();
}

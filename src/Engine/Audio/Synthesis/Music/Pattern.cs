/*
 * Turns the written bars of one part into timed steps, each with its tones and strength. Add cuts
 * a line into bars; for each, AddBar lets ReadSigns and ReadTone take the signs apart, checks that
 * their number fits the beats and gives each sign an equal share of the time. Bars counts the bars
 * already added, so it decides where the next one starts and which bar an error names. Tones stay
 * relative here; Score turns them into pitches. Mistakes leave as FormatException, to which Score
 * adds file and line.
 */
namespace Pimm.Engine.Audio.Synthesis.Music;

internal enum ToneKind
{
    /// <summary>1 to 7: a step of the scale.</summary>
    Degree,

    /// <summary>r, t, f, s: bass, third, fifth, seventh (or octave) of the chord that sounds.</summary>
    ChordTone,

    /// <summary>x: the whole chord, or simply a hit of a drum.</summary>
    Chord,
}

/// <summary>
/// Value is 1 to 7 for a Degree, an index 0 to 3 for a ChordTone and 0 for a Chord. Octave counts
/// from the octave of the part.
/// </summary>
internal readonly record struct Tone(ToneKind Kind, int Value, int Accidental, int Octave);

/// <param name="Start">In beats from the start of the pattern.</param>
internal sealed record Step(double Start, double Length, Tone[] Tones, float Strength);

/// <summary>
/// What one part plays: bars between "|", each divided evenly by its signs.
/// "5" a note, "-" holds it, "." is silent; "'" and "," move it by octaves, "!" and "?" play it loud or soft.
/// </summary>
internal sealed class Pattern
{
    /// <summary>
    /// The place of a letter is the index that Chord.Tone expects, so the order matters: r is 0, s
    /// is 3.
    /// </summary>
    private const string ChordTones = "rtfs";
    private const float Loud = 1.3f;
    private const float Soft = 0.65f;

    private readonly List<Step> _steps = [];

    public IReadOnlyList<Step> Steps => _steps;

    public int Bars { get; private set; }

    /// <summary>Adds the bars of one more line.</summary>
    public void Add(string text, int beats)
    {
        foreach (var bar in SplitBars(text))
        {
            // Spaces within a bar are there for the eye and take no time.
            AddBar(bar.Replace(" ", ""), beats);
            Bars++;
        }
    }

    public static string[] SplitBars(string text)
    {
        text = text.Trim();
        if (text.Length < 2 || text[0] != '|' || text[^1] != '|')
        {
            throw new FormatException("bars stand between '|', with one at each end");
        }

        return text[1..^1].Split('|');
    }

    private void AddBar(string bar, int beats)
    {
        var signs = ReadSigns(bar);
        if (!IsEven(signs.Count, beats))
        {
            throw new FormatException(
                $"bar {Bars + 1} ({bar}) has {signs.Count} signs; {beats} beats can be divided into "
                + string.Join(", ", new[] { 1, beats, 2 * beats, 3 * beats, 4 * beats, 6 * beats, 8 * beats }));
        }

        // With 4 beats and 8 signs each lasts half a beat; the third sign of the second bar starts
        // at 1 * 4 + 2 * 0.5 = 5.
        var length = (double)beats / signs.Count;
        for (var i = 0; i < signs.Count; i++)
        {
            var start = Bars * beats + i * length;
            var (sign, tones, strength) = signs[i];
            if (sign == '-')
            {
                HoldUntil(start + length, start);
            }
            else if (sign != '.')
            {
                _steps.Add(new Step(start, length, tones, strength));
            }
        }
    }

    private void HoldUntil(double end, double start)
    {
        // The last step must end just where this sign starts, so a hold after '.' or at the very
        // beginning is refused. A hold may cross a bar line. The tolerance absorbs the rounding of
        // lengths such as a third of a beat.
        if (_steps.Count == 0 || Math.Abs(_steps[^1].Start + _steps[^1].Length - start) > 1e-6)
        {
            throw new FormatException($"bar {Bars + 1}: '-' holds a note, but none sounds there");
        }

        _steps[^1] = _steps[^1] with { Length = end - _steps[^1].Start };
    }

    /// <summary>
    /// An empty bar fails each of these tests, so AddBar doesn't divide by zero. With 4 beats, 1,
    /// 2, 4, 8, 12, 16, 24 and 32 signs pass.
    /// </summary>
    private static bool IsEven(int count, int beats)
        => count == 1 || count * 2 == beats || count % beats == 0 && count / beats is 1 or 2 or 3 or 4 or 6 or 8;

    /// <summary>
    /// A group in brackets is one sign with several tones; its '!' or '?' stands after the ']' and
    /// holds for all of them.
    /// </summary>
    private List<(char Sign, Tone[] Tones, float Strength)> ReadSigns(string bar)
    {
        var signs = new List<(char, Tone[], float)>();
        var i = 0;
        while (i < bar.Length)
        {
            var sign = bar[i];
            Tone[] tones = [];
            if (sign is '-' or '.')
            {
                i++;
            }
            else if (sign == '[')
            {
                i++;
                var several = new List<Tone>();
                while (i < bar.Length && bar[i] != ']')
                {
                    several.Add(ReadTone(bar, ref i));
                }

                if (i == bar.Length)
                {
                    throw new FormatException($"bar {Bars + 1}: a '[' without its ']'");
                }

                i++;
                tones = [.. several];
            }
            else
            {
                tones = [ReadTone(bar, ref i)];
            }

            var strength = 1f;
            if (i < bar.Length && bar[i] is '!' or '?')
            {
                strength = bar[i] == '!' ? Loud : Soft;
                i++;
            }

            signs.Add((sign, tones, strength));
        }

        return signs;
    }

    private Tone ReadTone(string bar, ref int i)
    {
        var accidental = 0;
        // A '#' or 'b' at the very end of the bar isn't taken as an accidental, as no sign would
        // be left to read; it is then reported as no note.
        if (bar[i] is '#' or 'b' && i + 1 < bar.Length)
        {
            accidental = bar[i] == '#' ? 1 : -1;
            i++;
        }

        var sign = bar[i++];
        var octave = 0;
        while (i < bar.Length && bar[i] is '\'' or ',')
        {
            octave += bar[i] == '\'' ? 1 : -1;
            i++;
        }

        if (sign is >= '1' and <= '7')
        {
            return new Tone(ToneKind.Degree, sign - '0', accidental, octave);
        }

        if (accidental == 0 && sign == 'x')
        {
            return new Tone(ToneKind.Chord, 0, 0, octave);
        }

        return accidental == 0 && ChordTones.Contains(sign)
            ? new Tone(ToneKind.ChordTone, ChordTones.IndexOf(sign), 0, octave)
            : throw new FormatException(
                $"bar {Bars + 1}: '{sign}' is no note; there are 1 to 7, r t f s of the chord, x for all of it, '-' to hold and '.' for silence");
    }
}

/*
 * Converts note names and numbers to hertz, by way of semitones counted as in MIDI. TryParseHertz
 * tries a number first and then a name with its octave, for which it uses TryParseClass; Score
 * uses the latter alone for its key.
 */
using System.Globalization;

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Pitches as people write them (440, 1.2k, A4, F#3, Bb2) and as the synthesiser needs them.</summary>
internal static class Pitch
{
    private const int A4 = 69;

    private static readonly int[] NaturalNotes = [9, 11, 0, 2, 4, 5, 7]; // A to G, in semitones above C

    /// <summary>
    /// Twelve semitones double the frequency: 69 gives 440, 81 gives 880. Fractions lie in between.
    /// </summary>
    public static float ToHertz(float semitone) => 440f * MathF.Pow(2f, (semitone - A4) / 12f);

    public static bool TryParseHertz(string text, out float hertz)
    {
        var factor = 1f;
        var number = text;
        if (text.EndsWith('k'))
        {
            factor = 1000f;
            number = text[..^1];
        }

        if (float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out hertz))
        {
            hertz *= factor;
            return true;
        }

        // The octave is a single digit at the end, so A10 is refused.
        if (text.Length < 2 || !TryParseClass(text[..^1], out var note) || !char.IsAsciiDigit(text[^1]))
        {
            return false;
        }

        // Cb4 is -1 + 12 * 5 = 59, the same as B3.
        hertz = ToHertz(note + 12 * (text[^1] - '0' + 1));
        return true;
    }

    /// <summary>C is 0, B is 11; accidentals may lead outside.</summary>
    public static bool TryParseClass(string text, out int note)
    {
        note = 0;
        if (text.Length is < 1 or > 2 || text[0] is < 'A' or > 'G')
        {
            return false;
        }

        note = NaturalNotes[text[0] - 'A'];
        switch (text[1..])
        {
            case "":
                return true;
            case "#":
                note++;
                return true;
            case "b":
                note--;
                return true;
            default:
                return false;
        }
    }
}

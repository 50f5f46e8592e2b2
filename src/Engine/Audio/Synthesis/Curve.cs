using System.Globalization;

namespace Pimm.Engine.Audio.Synthesis;

internal enum CurveUnit
{
    /// <summary>Plain numbers, decibels and semitones.</summary>
    Number,

    /// <summary>Hertz or note names; slides keep the same musical speed. "3x" means three times the layer's pitch.</summary>
    Frequency,
}

/// <summary>
/// A value that may change with time: "700", "700>420", "700>420@0.05>300@0.2".
/// ">" slides and "|" jumps to the next value, "@" names the second at which it is reached.
/// </summary>
internal sealed class Curve
{
    private readonly Point[] _points;
    private readonly bool _jumpsOnly;

    private Curve(Point[] points, bool isRelative)
    {
        _points = points;
        IsRelative = isRelative;
        _jumpsOnly = points.Skip(1).All(p => p.Jumps);
    }

    /// <summary>The values are multiples of a pitch that is known only when the layer sounds.</summary>
    public bool IsRelative { get; }

    public float Lowest => _points.Min(p => p.Value);

    public float Highest => _points.Max(p => p.Value);

    public static Curve Parse(string text, CurveUnit unit)
    {
        var points = new List<Point>();
        var relative = false;
        var start = 0;
        while (start <= text.Length)
        {
            var end = text.IndexOfAny(['>', '|'], start);
            end = end < 0 ? text.Length : end;
            var item = text[start..end];
            var at = item.IndexOf('@');
            var time = float.NaN;
            if (at >= 0)
            {
                time = ParseNumber(item[(at + 1)..]);
                item = item[..at];
            }
            else if (points.Count == 0)
            {
                time = 0f;
            }

            var isMultiple = unit == CurveUnit.Frequency && item.EndsWith('x');
            if (points.Count > 0 && isMultiple != relative)
            {
                throw new FormatException($"'{text}' mixes multiples of the pitch (3x) with plain values");
            }

            relative = isMultiple;
            var value = unit == CurveUnit.Number ? ParseNumber(item) : ParseFrequency(item);
            points.Add(new Point(time, value, start > 0 && text[start - 1] == '|'));
            start = end + 1;
        }

        if (points[0].Time != 0f)
        {
            throw new FormatException($"'{text}' must begin with the value at the start, without a time");
        }

        CheckTimes(text, points);
        return new Curve([.. points], relative);
    }

    /// <summary>The value after so many seconds of a layer that lasts <paramref name="length"/>; frequencies as octaves above 1 Hz.</summary>
    public float At(float time, float length)
    {
        if (_points.Length == 1)
        {
            return _points[0].Value;
        }

        var next = 1;
        while (next < _points.Length && TimeOf(next, length) <= time)
        {
            next++;
        }

        var before = _points[next - 1];
        if (next == _points.Length || _points[next].Jumps)
        {
            return before.Value;
        }

        var from = TimeOf(next - 1, length);
        var share = (time - from) / (TimeOf(next, length) - from);
        return before.Value + share * (_points[next].Value - before.Value);
    }

    // Values without a time share the layer's length evenly: each jump lasts as long as the others, the last slide ends with the layer.
    private float TimeOf(int index, float length)
    {
        var time = _points[index].Time;
        return float.IsNaN(time) ? length * index / (_jumpsOnly ? _points.Length : _points.Length - 1) : time;
    }

    private static void CheckTimes(string text, List<Point> points)
    {
        var anyTime = points.Skip(1).Any(p => !float.IsNaN(p.Time));
        for (var i = 1; i < points.Count; i++)
        {
            if (float.IsNaN(points[i].Time) && anyTime && (i < points.Count - 1 || points[i].Jumps))
            {
                throw new FormatException($"'{text}': give each value a time, as in 700>420@0.05, or none");
            }

            if (points[i].Time <= points[i - 1].Time)
            {
                throw new FormatException($"'{text}': the times must grow");
            }
        }
    }

    private static float ParseNumber(string text)
    {
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : throw new FormatException($"'{text}' is not a number");
    }

    private static float ParseFrequency(string text)
    {
        if (text.EndsWith('x'))
        {
            return MathF.Log2(Math.Clamp(ParseNumber(text[..^1]), 0.01f, 100f));
        }

        return Pitch.TryParseHertz(text, out var hertz) && hertz is >= 10f and <= 24000f
            ? MathF.Log2(hertz)
            : throw new FormatException($"'{text}' is not a pitch: write 10 to 24000 Hz, a note such as F#4, or a multiple of the pitch such as 3x");
    }

    private readonly record struct Point(float Time, float Value, bool Jumps);
}

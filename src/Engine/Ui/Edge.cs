using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Pimm.Engine.Ui;

/// <summary>
/// How far an edge of a widget lies inside the same edge of what is around it: a share of the room there and some units
/// more. Written "12", "50%" or "50% -8".
/// </summary>
public readonly record struct Edge(float Share, float Units) : IParsable<Edge>
{
    public static implicit operator Edge(float units) => new(0, units);

    public float Of(float room) => Share * room + Units;

    public static Edge Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var edge) ? edge : throw new FormatException($"\"{text}\" is no edge");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Edge result)
    {
        var (share, units) = (0f, 0f);
        var words = (text ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var understood = words switch
        {
            [var one] when one.EndsWith('%') => Read(one[..^1], out share),
            [var one] => Read(one, out units),
            [var first, var second] when first.EndsWith('%') => Read(first[..^1], out share) && Read(second, out units),
            _ => false,
        };
        result = new Edge(share / 100, units);
        return understood;

        static bool Read(string word, out float number) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }
}

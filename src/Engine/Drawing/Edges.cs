using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Pimm.Engine.Drawing;

/// <summary>
/// Four lengths inwards from the edges of a rectangle. Written as one number for all, two for left and right, bottom and
/// top, or four in the order left, bottom, right, top.
/// </summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top) : IParsable<Edges>
{
    public Vector2 Size => new(Left + Right, Bottom + Top);

    public static Edges Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var edges) ? edges : throw new FormatException($"\"{text}\" is no row of 1, 2 or 4 numbers");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Edges result)
    {
        result = default;
        var words = (text ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
            {
                return false;
            }
        }

        switch (numbers)
        {
            case [var all]:
                result = new Edges(all, all, all, all);
                return true;
            case [var x, var y]:
                result = new Edges(x, y, x, y);
                return true;
            case [var left, var bottom, var right, var top]:
                result = new Edges(left, bottom, right, top);
                return true;
            default:
                return false;
        }
    }
}

using System.Text;

namespace Pimm.Engine.Text;

/// <summary>
/// The letters of a text in lines. Lengths count for a text of size 1, x from the left. Tags colour and link:
/// [RRGGBB], [RRGGBBAA] and [-] for the colour before, [url=T] and [/url].
/// </summary>
internal sealed class TextLayout
{
    // Longer texts are read, not looked at.
    private const int MostBalanced = 5;
    private const float Precision = 0.25f;

    private readonly List<Sign> _signs = [];
    private readonly List<Line> _lines = [];
    private readonly List<string> _links = [];
    private readonly Stack<Color> _colors = [];
    private (float Width, bool Balanced) _brokenAt = (float.NaN, false);

    public IReadOnlyList<Sign> Signs => _signs;

    public List<Line> Lines => _lines;

    /// <summary>The width of the longest line.</summary>
    public float Width { get; private set; }

    /// <summary>A word stands in two lines, as there was no room for it in one.</summary>
    public bool BreaksWord => _lines.Skip(1).Any(line => line.First < _signs.Count && _signs[line.First - 1].Letter != '\n' && !MayBreakBefore(line.First));

    public string Link(int number) => _links[number - 1];

    public void Read(string text, bool tags, FontWeight weight)
    {
        _signs.Clear();
        _links.Clear();
        _colors.Clear();
        _brokenAt = (float.NaN, false);
        var link = 0;
        for (var i = 0; i < text.Length;)
        {
            if (tags && text[i] == '[' && ReadTag(text, ref i, ref link))
            {
                continue;
            }

            if (Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length) != System.Buffers.OperationStatus.Done)
            {
                rune = Rune.ReplacementChar;
            }

            Add(rune, i, link, weight);
            i += length;
        }
    }

    /// <summary>Breaks the text into lines no longer than a width: at blanks, between Chinese signs, and else wherever it must.</summary>
    /// <param name="balanced">Makes the lines about equally long, so that no last word stands alone. It takes no more lines.</param>
    public void Break(float width, bool balanced)
    {
        if (_brokenAt == (width, balanced))
        {
            return;
        }

        _brokenAt = (width, balanced);
        Break(width);
        if (!balanced || _lines.Count is < 2 or > MostBalanced)
        {
            return;
        }

        // Words are broken only where there is no room for them, never to make lines equal.
        var (count, tooShort, enough) = (_lines.Count, Math.Max(Width / 2, WidestWord()), Width);
        while (enough - tooShort > Precision)
        {
            var tried = (tooShort + enough) / 2;
            Break(tried);
            (tooShort, enough) = _lines.Count > count ? (tried, enough) : (tooShort, tried);
        }

        Break(enough);
    }

    private void Break(float width)
    {
        _lines.Clear();
        Width = 0;
        var (first, length, rest) = (0, 0f, -1);
        for (var i = 0; i < _signs.Count; i++)
        {
            var sign = _signs[i];
            if (sign.Letter == '\n')
            {
                EndLine(first, i);
                (first, length, rest) = (i + 1, 0, -1);
                continue;
            }

            if (i > first && MayBreakBefore(i))
            {
                rest = i;
            }

            // A hair more than fits must not break a line that was measured to be so wide.
            if (length + sign.Advance > width + 0.001f && sign.Letter != ' ' && i > first)
            {
                var next = rest > first ? rest : i;
                EndLine(first, next);
                (first, length, rest) = (next, 0, -1);
                for (var moved = next; moved < i; moved++)
                {
                    length += _signs[moved].Advance;
                }
            }

            length += sign.Advance;
        }

        EndLine(first, _signs.Count);
    }

    private float WidestWord()
    {
        var (widest, word) = (0f, 0f);
        for (var i = 0; i < _signs.Count; i++)
        {
            if (_signs[i].Letter is ' ' or '\n')
            {
                word = 0;
                continue;
            }

            word = (i > 0 && MayBreakBefore(i) ? 0 : word) + _signs[i].Advance;
            widest = Math.Max(widest, word);
        }

        return widest;
    }

    private void EndLine(int first, int end)
    {
        var (width, ink) = (0f, 0f);
        for (var i = first; i < end; i++)
        {
            width += _signs[i].Advance;
            ink = _signs[i].Letter == ' ' && end < _signs.Count ? ink : width;
        }

        _lines.Add(new Line(first, end, ink));
        Width = Math.Max(Width, ink);
    }

    private bool MayBreakBefore(int index)
    {
        var (before, after) = (_signs[index - 1].Letter, _signs[index].Letter);
        return (before == ' ' && after != ' ') || ((IsIdeograph(before) || IsIdeograph(after)) && after != ' ' && !IsClosing(after) && !IsOpening(before));
    }

    private static bool IsIdeograph(int letter) =>
        letter is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x40000;

    private static bool IsClosing(int letter) => letter < char.MaxValue && "，。、；：！？）》」』】”’,.;:!?)]}%".Contains((char)letter);

    private static bool IsOpening(int letter) => letter < char.MaxValue && "（《「『【“‘([{".Contains((char)letter);

    /// <summary>Joins emoji or varies the one before, and would be a box beside it, as letters are drawn one by one.</summary>
    private bool IsVariation(int letter) => letter switch
    {
        0x200C or 0x200D or 0x20E3 or >= 0xFE00 and <= 0xFE0F or >= 0xE0000 and < 0xE01F0 => true,
        >= 0x1F3FB and <= 0x1F3FF => _signs.Count > 0 && Rune.IsSymbol(new Rune(_signs[^1].Letter)),
        _ => false,
    };

    private void Add(Rune rune, int index, int link, FontWeight weight)
    {
        if ((rune.Value != '\n' && Rune.IsControl(rune) && rune.Value != '\t') || IsVariation(rune.Value))
        {
            return;
        }

        var letter = Letters.Find(rune.Value is '\t' or '\n' ? ' ' : rune.Value, weight);
        if (_signs.Count > 0 && _signs[^1] is { Advance: > 0 } before && before.Glyph.Face == letter.Face)
        {
            _signs[^1] = before with { Advance = before.Advance + letter.Face.Kerning(before.Letter, rune.Value) };
        }

        var color = _colors.TryPeek(out var top) ? top : (Color?)null;
        _signs.Add(new Sign(rune.Value == '\t' ? ' ' : rune.Value, letter, rune.Value == '\n' ? 0 : letter.Advance, color, link, index));
    }

    private bool ReadTag(string text, ref int index, ref int link)
    {
        const string Url = "url=";
        var end = text.IndexOf(']', index);
        if (end < 0)
        {
            return false;
        }

        var tag = text.AsSpan(index + 1, end - index - 1);
        if (tag is "-")
        {
            _colors.TryPop(out _);
        }
        else if (tag.Length is 6 or 8 && Color.TryParse(tag, out var color))
        {
            _colors.Push(color);
        }
        else if (tag.StartsWith(Url, StringComparison.OrdinalIgnoreCase))
        {
            _links.Add(tag[Url.Length..].ToString());
            link = _links.Count;
        }
        else if (tag.Equals("/url", StringComparison.OrdinalIgnoreCase))
        {
            link = 0;
        }
        else
        {
            return false;
        }

        index = end + 1;
        return true;
    }

    /// <param name="Letter">The letter's number in Unicode.</param>
    /// <param name="Color">From a tag; null for the text's own.</param>
    /// <param name="Link">Number of the link around it; 0 for none.</param>
    /// <param name="Index">Its place in the text.</param>
    public readonly record struct Sign(int Letter, Letter Glyph, float Advance, Color? Color, int Link, int Index);

    /// <summary>The signs from the first up to the end, without it.</summary>
    public readonly record struct Line(int First, int End, float Width);
}

using System.Globalization;
using System.Text;
using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>The text of an input field, and what keys and clicks do to it.</summary>
internal sealed class EditedLine
{
    private const char Bullet = '•';
    private const double DoubleClickSeconds = 0.4;

    /// <summary>The selection lies between here and the caret.</summary>
    private int _anchor;

    private (double At, int Place, int Count) _click;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    public (int From, int To) Selection => (Math.Min(Caret, _anchor), Math.Max(Caret, _anchor));

    public int Limit { get; set; }

    public bool CountsRoom { get; set; }

    public bool IsSecret { get; set; }

    /// <summary>What is to be seen. Words are looked for here, or a secret would tell where its own end.</summary>
    public string Shown => IsSecret ? new string(Bullet, Text.Length) : Text;

    private int Room => Limit > 0 ? Limit : int.MaxValue;

    public void Set(string text)
    {
        text = Cut(text, Room);
        if (text != Text)
        {
            Text = text;
            Select(text.Length, text.Length);
        }
    }

    public void Select(int from, int to) => (_anchor, Caret) = (from, to);

    /// <param name="selects">The selection grows or shrinks with the way of the caret, and else ends.</param>
    public void MoveTo(int place, bool selects) => Select(selects ? _anchor : place, place);

    /// <summary>The second click in a row takes the word, the third one all.</summary>
    public void Click(int place, bool selects)
    {
        var isNext = place == _click.Place && Clock.RealNow - _click.At < DoubleClickSeconds;
        _click = (Clock.RealNow, place, isNext ? _click.Count + 1 : 1);
        switch (_click.Count)
        {
            case 1:
                MoveTo(place, selects);
                break;
            case 2:
                var shown = Shown;
                Select(shown.LastIndexOf(' ', Math.Max(place - 1, 0)) + 1, shown.IndexOf(' ', place) is >= 0 and var end ? end : shown.Length);
                break;
            default:
                Select(0, Text.Length);
                break;
        }
    }

    /// <summary>Puts letters in place of the selection, as many as there is room for.</summary>
    public void Type(string text)
    {
        var (from, to) = Selection;
        var letters = string.Concat(text.EnumerateRunes().Where(static rune => !IsHidden(rune)));
        letters = Cut(letters, Room - Count(Text[..from] + Text[to..]));
        if (letters.Length > 0)
        {
            Replace(letters);
        }
    }

    public void Press(Key key, bool shift, bool control)
    {
        var (from, to) = Selection;
        switch (key)
        {
            case Key.Left:
                MoveTo(from < to && !shift ? from : Step(-1, control), shift);
                break;
            case Key.Right:
                MoveTo(from < to && !shift ? to : Step(1, control), shift);
                break;
            case Key.Home:
                MoveTo(0, shift);
                break;
            case Key.End:
                MoveTo(Text.Length, shift);
                break;
            case Key.Backspace or Key.Delete:
                if (from == to)
                {
                    _anchor = Step(key == Key.Delete ? 1 : -1, control);
                }

                Replace("");
                break;
            case Key.A when control:
                Select(0, Text.Length);
                break;
            case Key.C or Key.X when control && from < to && !IsSecret:
                Device.Clipboard = Text[from..to];
                if (key == Key.X)
                {
                    Replace("");
                }

                break;
            case Key.V when control:
                // Several lines come into one.
                Type(string.Join(' ', Device.Clipboard.Split([.. "\r\n\t\v\u2028\u2029"], StringSplitOptions.RemoveEmptyEntries)));
                break;
        }
    }

    private void Replace(string letters)
    {
        var (from, to) = Selection;
        Text = string.Concat(Text.AsSpan(0, from), letters, Text.AsSpan(to));
        MoveTo(from + letters.Length, selects: false);
    }

    /// <summary>The next place between two letters, or between two words. An emoji with its tone of skin is one letter.</summary>
    private int Step(int way, bool word)
    {
        var (place, shown, starts) = (Caret, Shown, StringInfo.ParseCombiningCharacters(Text));
        do
        {
            place = Math.Clamp(place + way, 0, Text.Length);
        }
        while (place > 0 && place < Text.Length
            && (!starts.Contains(place) || (word && (shown[place - 1] != ' ' || shown[place] == ' '))));

        return place;
    }

    /// <summary>Pasted texts bring along what nobody sees, and so couldn't take out when it is refused. Joiners are parts of letters.</summary>
    private static bool IsHidden(Rune letter) =>
        letter.Value is not (0x200C or 0x200D) && Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format;

    private int Count(string text) => text.EnumerateRunes().Sum(Count);

    private int Count(Rune letter) => CountsRoom && letter.Value is (>= 0x4E00 and <= 0x9FA5) or > char.MaxValue ? 2 : 1;

    /// <summary>A joiner joins nothing at the end.</summary>
    private string Cut(string text, int room) => Count(text) <= room ? text
        : string.Concat(text.EnumerateRunes().TakeWhile(letter => (room -= Count(letter)) >= 0)).TrimEnd('\u200C', '\u200D');
}

using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// A text with icons and links among its words: <c>3 &lt;gold&gt; for &lt;[url=player#U1]Rusty[/url]&gt;</c>. What players
/// wrote goes through <see cref="Plain"/> before it becomes a part of such a text.
/// </summary>
[Needs(typeof(Stack))]
public sealed class UIRichText : Component
{
    private const int LongText = 101;
    private const int SizeOfLongTexts = 20;

    /// <summary>Templates of the parts; those of the kit where none is given.</summary>
    public Template? lblPfb;
    public Template? sptPfb;
    public Template? urlPfb;

    /// <summary>How wide a line can be.</summary>
    public int MAXWIDTH = 300;

    /// <summary>Units between two lines.</summary>
    public int MARGIN = 20;

    public Align align = Align.Center;
    public BasePointType basePointType;
    public int mDepth = 1;

    private readonly List<WidgetLine> _lines = [];

    public enum Align
    {
        Left,
        Center,
    }

    /// <summary>Which point of the text stands where the object is.</summary>
    public enum BasePointType
    {
        Center,
        TopLeft,
    }

    /// <summary>The height of the last text.</summary>
    public int mHeight { get; private set; }

    /// <summary>Makes sure that what a player wrote can neither link nor paint: the signs of the markup become wide ones.</summary>
    public static string Plain(string? text) =>
        (text ?? "").Replace('<', '＜').Replace('>', '＞').Replace('[', '［').Replace(']', '］');

    /// <summary>Shows a text in place of the last one.</summary>
    /// <param name="color">For words; links and icons have their own.</param>
    /// <returns>Its width and height.</returns>
    public Vector2 Set(string? text, Color color)
    {
        foreach (var part in Object.Children.ToArray())
        {
            part.Destroy();
        }

        _lines.Clear();
        var size = Vector2.Zero;
        if (!string.IsNullOrEmpty(text))
        {
            Lay(text, color);
            size = Place();
            mHeight = (int)size.Y;
        }

        TakeRoom(size);
        return size;
    }

    private void Lay(string text, Color color)
    {
        var (number, runs) = (0, new LinkedList<RichRun>(RichRun.Split(text)));
        _lines.Add(new WidgetLine());
        while (runs.First is { Value: var run })
        {
            runs.RemoveFirst();
            if (run.Type == RunType.Str)
            {
                run = TakeLine(run, runs);
            }

            if (Make(run) is not { } widget)
            {
                continue;
            }

            if (run.Type == RunType.Str)
            {
                var label = (Label)widget;
                label.Color = color;
                label.Size = text.Length < LongText ? label.Size : SizeOfLongTexts;
                AddWords(label, run.Text, runs);
            }
            else
            {
                if (_lines[^1].Width + WidgetLine.WidthOf(widget) > MAXWIDTH)
                {
                    _lines.Add(new WidgetLine());
                }

                _lines[^1].Add(widget);
            }

            widget.Depth = mDepth;
            widget.Object.Name = number++ + widget.Object.Name;
        }
    }

    /// <summary>The words up to the next line feed. One at the beginning has them stand in a new line.</summary>
    private RichRun TakeLine(RichRun run, LinkedList<RichRun> runs)
    {
        if (run.Text.StartsWith('\n'))
        {
            run = run with { Text = run.Text[1..] };
            _lines.Add(new WidgetLine());
        }

        if (run.Text.IndexOf('\n') is >= 0 and var end)
        {
            runs.AddFirst(run with { Text = run.Text[end..] });
            run = run with { Text = run.Text[..end] };
        }

        return run;
    }

    /// <summary>Adds as many of the words to the line as there is room for. The others come next, in a new line.</summary>
    private void AddWords(Label label, string text, LinkedList<RichRun> runs)
    {
        var line = _lines[^1];
        var room = MAXWIDTH - line.Width;
        if (!Fits(text))
        {
            var (end, next) = FindBreak(text, Fits);
            if (end == 0 && line.Width == 0)
            {
                // Nothing in it breaks, and no line has more room.
                end = Cut(text, Fits);
                next = end < text.Length && text[end] == ' ' ? end + 1 : end;
            }

            label.Text = text[..end];
            if (next < text.Length)
            {
                runs.AddFirst(new RichRun(text[next..], RunType.Str));
                _lines.Add(new WidgetLine());
            }
        }

        line.Add(label);

        bool Fits(string words)
        {
            label.Text = words;
            return WidgetLine.WidthOf(label) <= room;
        }
    }

    /// <summary>Where the longest part that fits ends, and where the rest begins: at blanks, which vanish, and before Chinese and Japanese signs.</summary>
    private static (int End, int Next) FindBreak(string text, Func<string, bool> fits)
    {
        var found = (0, 0);
        for (var i = 1; i < text.Length; i++)
        {
            var isBlank = text[i] == ' ';
            if (isBlank || text[i] is (>= '\u4E00' and <= '\u9FA5') or (>= '\u30A0' and <= '\u312F'))
            {
                if (!fits(text[..i]))
                {
                    break;
                }

                found = (i, isBlank ? i + 1 : i);
            }
        }

        return found;
    }

    /// <summary>The length of the part that fits, one sign at least.</summary>
    private static int Cut(string text, Func<string, bool> fits)
    {
        var length = Next(0);
        while (length < text.Length && fits(text[..Next(length)]))
        {
            length = Next(length);
        }

        return length;

        // An emoji keeps its tone of skin.
        int Next(int place) => place + StringInfo.GetNextTextElementLength(text.AsSpan(place));
    }

    private Widget? Make(RichRun run)
    {
        var (template, usual) = run.Type switch
        {
            RunType.Str => (lblPfb, "RichWords"),
            RunType.Pic => (sptPfb, "RichIcon"),
            _ => (urlPfb, "RichLink"),
        };
        var widget = (template ?? Assets.Get<Template>(usual))?.Create(Object).Get<Widget>();
        if (widget is Label label)
        {
            label.Text = run.Text;
        }
        else if (widget is Sprite sprite)
        {
            sprite.Image = run.Text;
        }

        return widget;
    }

    /// <summary>Gives every part its place around the object's origin.</summary>
    private Vector2 Place()
    {
        var height = _lines.Sum(line => line.Height + MARGIN) - MARGIN;
        var width = _lines.Count == 1 ? _lines[0].Width : MAXWIDTH;
        var corner = basePointType == BasePointType.TopLeft ? Vector2.Zero : new Vector2(-width / 2, height / 2);
        foreach (var line in _lines)
        {
            var x = align == Align.Center ? (width - line.Width) / 2 : 0;
            foreach (var widget in line.Widgets)
            {
                // What stands in one line stands on one ground.
                var size = new Vector2(WidgetLine.WidthOf(widget), WidgetLine.HeightOf(widget));
                widget.Object.LocalPosition = new Vector3(corner.X + x + (size.X / 2), corner.Y - line.Height + (size.Y / 2), 0);
                x += (int)size.X;
            }

            corner.Y -= line.Height + MARGIN;
        }

        return new Vector2(width, height);
    }

    /// <summary>Has rows and columns around the text leave room for it.</summary>
    private void TakeRoom(Vector2 size)
    {
        var room = Object.Ensure<Stack>();
        (room.Padding, room.Pivot) = (null, basePointType == BasePointType.TopLeft ? Pivot.TopLeft : Pivot.Center);
        room.SetSize(size);
    }
}

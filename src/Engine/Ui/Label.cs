using Pimm.Engine.Text;

namespace Pimm.Engine.Ui;

public enum TextAlign
{
    Center,
    Left,
    Right,
}

/// <summary>What lies around or under the letters.</summary>
public enum TextEffect
{
    None,
    Shadow,
    Outline,

    /// <summary>A strong outline, heavier below: readable on any ground.</summary>
    Outline8,
}

/// <summary>
/// A text. Without a width it grows freely; with one it shrinks into it, or wraps. Its size is right as soon as the text is
/// set. Tags colour and link parts of it: [RRGGBB], [RRGGBBAA], [-], [url=T] and [/url].
/// </summary>
[Element]
public sealed class Label : Widget, IShowsTexts
{
    // Parts of the text's size.
    private const float UsualLineSpacing = 0.2f;
    private const float ShadowOffset = 0.07f;

    private readonly TextLayout _layout = new();
    private string _text = "";
    private int _textId;
    private bool _isRead;
    private bool _tags = true;
    private bool _wrap;
    private bool _italic;
    private float _size = 24;
    private float _maxWidth;
    private float? _lineSpacing;
    private float? _shine;
    private float _shineWidth = 0.25f;
    private Color _shineColor = Color.White;
    private FontWeight _weight;
    private TextAlign? _align;
    private TextEffect _effect;
    private Color _effectColor = Color.FromBytes(0x18, 0x1E, 0x34);
    private Color[]? _gradient;

    /// <summary>Null shows nothing.</summary>
    public string? Text
    {
        get => _text;
        set
        {
            _textId = 0;
            SetText(value ?? "");
        }
    }

    /// <summary>Shows a text of the language tables, also after the language has changed. 0 for a text of its own.</summary>
    public int TextId
    {
        get => _textId;
        set
        {
            _textId = value;
            if (value != 0)
            {
                SetText(Texts.Find(value));
            }
        }
    }

    /// <summary>Off for whatever players typed: names, chat, notices. They would paint and link at will.</summary>
    public bool Tags
    {
        get => _tags;
        set => SetLetters(ref _tags, value);
    }

    /// <summary>The size of the letters.</summary>
    public float Size
    {
        get => _size;
        set => SetLetters(ref _size, Math.Max(value, 1));
    }

    public FontWeight Weight
    {
        get => _weight;
        set => SetLetters(ref _weight, value);
    }

    public bool Italic
    {
        get => _italic;
        set => SetLetters(ref _italic, value);
    }

    /// <summary>Units between two lines, beside the size of the letters.</summary>
    public float LineSpacing
    {
        get => _lineSpacing ?? _size * UsualLineSpacing;
        set => SetLetters(ref _lineSpacing, value);
    }

    /// <summary>Long lines go on below instead of making the text smaller.</summary>
    public bool Wrap
    {
        get => _wrap;
        set => SetLetters(ref _wrap, value);
    }

    /// <summary>A text without a width wraps when it gets longer than this; 0 for never.</summary>
    public float MaxWidth
    {
        get => _maxWidth;
        set => SetLetters(ref _maxWidth, value);
    }

    /// <summary>Where lines stand that are shorter than the label; as the pivot says, unless it is set.</summary>
    public TextAlign Align
    {
        get => _align ?? Pivot.Place().X switch { 0 => TextAlign.Left, 1 => TextAlign.Right, _ => TextAlign.Center };
        set => SetLetters(ref _align, value);
    }

    public TextEffect Effect
    {
        get => _effect;
        set => SetLook(ref _effect, value);
    }

    public Color EffectColor
    {
        get => _effectColor;
        set => SetLook(ref _effectColor, value);
    }

    /// <summary>Two colours, from top to bottom of each line, that multiply the label's own; null for none.</summary>
    public Color[]? Gradient
    {
        get => _gradient;
        set => SetLook(ref _gradient, value);
    }

    /// <summary>The place of a band of light along the text, from 0 to 1; null for none. It fades out beyond both ends.</summary>
    public float? Shine
    {
        get => _shine;
        set => SetLook(ref _shine, value);
    }

    public Color ShineColor
    {
        get => _shineColor;
        set => SetLook(ref _shineColor, value);
    }

    /// <summary>From the middle of the band to where it ends, in text lengths.</summary>
    public float ShineWidth
    {
        get => _shineWidth;
        set => SetLook(ref _shineWidth, Math.Max(value, 0.01f));
    }

    internal override bool Yields => !HasWidth;

    /// <summary>The number of lines that are shown.</summary>
    public int LineCount => Layout(Extent.X).Lines.Count;

    /// <summary>The rectangle around the letters, seen from the object's origin, and their size now that the text fits.</summary>
    internal (Vector2 Low, Vector2 High, float Size) Lettering
    {
        get
        {
            var (layout, scale) = (Layout(Extent.X), Scale(Extent));
            var low = new Vector2(float.PositiveInfinity);
            var high = -low;
            for (var line = 0; line < layout.Lines.Count; line++)
            {
                var start = LineStart(layout, line, scale);
                low = Vector2.Min(low, start);
                high = Vector2.Max(high, start + new Vector2(layout.Lines[line].Width * _size, CapMiddle * 2) * scale);
            }

            return (low, high, _size * scale);
        }
    }

    internal bool BreaksWord => Layout(Extent.X).BreaksWord;

    private float LineHeight => _size + LineSpacing;

    /// <summary>The T of the link [url=T] at a point of the world; null when there is none.</summary>
    public string? LinkAt(Vector3 world)
    {
        var (layout, scale) = (Layout(Extent.X), Scale(Extent));
        var point = Object.ToLocal(world).AsVector2();
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            var pen = LineStart(layout, i, scale);
            if (MathF.Abs(point.Y - pen.Y - CapMiddle * scale) > LineHeight * scale / 2)
            {
                continue;
            }

            for (var s = line.First; s < line.End; s++)
            {
                var end = pen.X + layout.Signs[s].Advance * _size * scale;
                if (point.X >= pen.X && point.X < end)
                {
                    return layout.Signs[s].Link is > 0 and var link ? layout.Link(link) : null;
                }

                pen.X = end;
            }
        }

        return null;
    }

    void IShowsTexts.TextsChanged() => TextId = _textId;

    internal override void ValuesCopied(Component original)
    {
        base.ValuesCopied(original);
        var from = (Label)original;
        (_textId, _lineSpacing, _align) = (from._textId, from._lineSpacing, from._align);
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        var (layout, scale) = (Layout(Extent.X), Scale(Extent));
        figure.IsExact = true;
        var letters = new LetterStyle(_size * scale, pixels, _italic);
        var (pixel, size) = (scale * pixels, letters.Size * pixels);
        switch (_effect)
        {
            case TextEffect.Shadow:
                AddLines(figure, layout, scale, letters with { Offset = new Vector2(1, -1) * MathF.Round(ShadowOffset * size) }, _effectColor);
                break;
            case TextEffect.Outline:
                AddLines(figure, layout, scale, letters with { Outline = 0.4f * pixel + 0.045f * size, Drop = 0.02f * size }, _effectColor);
                break;
            case TextEffect.Outline8:
                AddLines(figure, layout, scale, letters with { Outline = 0.65f * pixel + 0.075f * size, Drop = 0.05f * size }, _effectColor);
                break;
        }

        if (_gradient is [var top, var bottom, ..])
        {
            letters = letters with { Gradient = (top, bottom, CapMiddle * 2 * scale) };
        }

        AddLines(figure, layout, scale, letters, null);
    }

    private protected override float ContentWidth() => Layout(float.PositiveInfinity).Width * _size;

    private protected override float ContentHeight(float width) => Layout(width).Lines.Count * LineHeight;

    /// <summary>From the baseline to half the height of capitals, which is the middle of a line.</summary>
    private float CapMiddle => Letters.CapHeight(_weight) * _size / 2;

    private TextLayout Layout(float width)
    {
        if (!_isRead)
        {
            _isRead = true;
            _layout.Read(_text, _tags, _weight);
        }

        var longest = _wrap ? width : float.PositiveInfinity;
        _layout.Break((_maxWidth > 0 ? Math.Min(longest, _maxWidth) : longest) / _size, balanced: Align == TextAlign.Center);
        return _layout;
    }

    /// <summary>How much smaller than they should be the letters are, so that the text fits.</summary>
    private float Scale(Vector2 room)
    {
        var (width, height) = (_layout.Width * _size, _layout.Lines.Count * LineHeight);
        var fit = Math.Min(width > room.X ? room.X / width : 1, height > room.Y ? room.Y / height : 1);
        return fit > 0.999f ? 1 : fit;
    }

    /// <summary>Where the first letter of a line stands on its baseline.</summary>
    private Vector2 LineStart(TextLayout layout, int line, float scale)
    {
        var share = Align switch { TextAlign.Left => 0, TextAlign.Right => 1, _ => 0.5f };
        var middle = Corner + Extent / 2;
        return new Vector2(
            Corner.X + (Extent.X - layout.Lines[line].Width * _size * scale) * share,
            middle.Y + ((layout.Lines.Count - 1) / 2f - line) * LineHeight * scale - CapMiddle * scale);
    }

    /// <param name="ground">The colour of what lies under the letters; null for the letters themselves.</param>
    private void AddLines(Figure figure, TextLayout layout, float scale, in LetterStyle style, Color? ground)
    {
        for (var line = 0; line < layout.Lines.Count; line++)
        {
            var pen = LineStart(layout, line, scale);
            var start = pen.X;
            for (var i = layout.Lines[line].First; i < layout.Lines[line].End; i++)
            {
                var sign = layout.Signs[i];
                figure.AddLetter(sign.Glyph, pen, style, ground ?? ColorOf(sign, (pen.X - start) / Math.Max(layout.Width * style.Size, 1)));
                pen.X += sign.Advance * style.Size;
            }
        }
    }

    private Color ColorOf(TextLayout.Sign sign, float along)
    {
        var color = sign.Color ?? Color.WithAlpha(1);
        if (_shine is { } shine)
        {
            // The band comes from before the text and leaves beyond it.
            var middle = shine * (1 + 2 * _shineWidth) - _shineWidth;
            color = Color.Blend(color, _shineColor.WithAlpha(color.A), 1 - MathF.Abs(along - middle) / _shineWidth);
        }

        return color;
    }

    private void SetText(string text)
    {
        if (_text != text)
        {
            SetLetters(ref _text, text);
        }
    }

    private void SetLetters<T>(ref T field, T value)
    {
        field = value;
        _isRead = false;
        Unsettle();
        Redraw();
    }

    private void SetLook<T>(ref T field, T value)
    {
        field = value;
        Redraw();
    }
}

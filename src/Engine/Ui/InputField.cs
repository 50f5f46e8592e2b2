using System.Text;
using Pimm.Engine.Input;
using Pimm.Engine.Text;

namespace Pimm.Engine.Ui;

/// <summary>
/// One line that the player types: a sprite with room for text inside its padding. While it has the focus, keys go to it
/// alone. With "_on" at the end of its name, a sprite shows the focus.
/// </summary>
[Element]
[Needs(typeof(HitArea))]
public sealed class InputField : Sprite, IShowsTexts
{
    private const char Bullet = '•';
    private const double BlinkSeconds = 0.5;
    private const float CaretWidth = 2;
    private const float PlaceholderAlpha = 0.45f;

    private static readonly Static<InputField?> Current = new(() => null);

    private readonly TextLayout _layout = new();
    private string _value = "";
    private string _placeholder = "";
    private int _placeholderId;
    private float _size = 20;
    private Color _textColor = Color.White;
    private bool _password;
    private int _caret;
    private int _anchor;
    private float _scrolled;
    private double _typed;
    private bool _caretShows;

    /// <summary>The field that has the focus.</summary>
    public static InputField? Focused => Current.Value is { IsOn: true } focused ? focused : null;

    public string? Value
    {
        get => _value;
        set
        {
            value = Cut(value ?? "", Limit);
            if (_value != value)
            {
                _value = value;
                _caret = _anchor = value.Length;
                Changed();
                Change.Tell(value);
            }
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public string? Placeholder
    {
        get => _placeholder;
        set
        {
            (_placeholder, _placeholderId) = (value ?? "", 0);
            Redraw();
        }
    }

    /// <summary>A placeholder from the language tables.</summary>
    public int PlaceholderId
    {
        get => _placeholderId;
        set
        {
            if (value != 0)
            {
                Placeholder = Texts.Find(value);
            }

            _placeholderId = value;
        }
    }

    /// <summary>The most letters that it takes; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>Chinese letters, and those outside the first plane, count twice for the limit, as they take more room.</summary>
    public bool CountsRoom { get; set; }

    /// <summary>Only another field takes the focus: for the one thing to be typed in a window.</summary>
    public bool KeepsFocus { get; set; }

    /// <summary>Shows dots, and nothing can be copied.</summary>
    public bool Password
    {
        get => _password;
        set
        {
            _password = value;
            Redraw();
        }
    }

    /// <summary>The size of the letters.</summary>
    public float Size
    {
        get => _size;
        set
        {
            _size = value;
            Redraw();
        }
    }

    public Color TextColor
    {
        get => _textColor;
        set
        {
            _textColor = value;
            Redraw();
        }
    }

    /// <summary>Told with the new value, also when code has set it.</summary>
    public Notice<string> Change { get; } = new();

    /// <summary>Told with the value when the player presses Enter.</summary>
    public Notice<string> Submit { get; } = new();

    private protected override string ShownImage => Focused == this && Sprites.Exists(Image + "_on") ? Image + "_on" : Image!;

    private (int From, int To) Selection => (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));

    private string Shown => _password ? new string(Bullet, _value.Length) : _value;

    public void Focus()
    {
        if (Focused != this)
        {
            Focused?.Redraw();
            Current.Value = this;
            (_anchor, _caret, _typed) = (0, _value.Length, Clock.RealNow);
            Redraw();
        }
    }

    public void Unfocus()
    {
        if (Current.Value == this)
        {
            Current.Value = null;
            _anchor = _caret;
            Redraw();
        }
    }

    /// <summary>A press beside the field takes its focus.</summary>
    internal static void FocusMoves(HitArea? pressed)
    {
        if (Focused is { } field && pressed?.Object != field.Object && (!field.KeepsFocus || pressed?.Object.Get<InputField>() is not null))
        {
            field.Unfocus();
        }
    }

    internal void Type(string text)
    {
        var letters = new StringBuilder();
        foreach (var rune in text.EnumerateRunes())
        {
            if (!Rune.IsControl(rune))
            {
                letters.Append(rune);
            }
        }

        var (from, to) = Selection;
        var room = Limit > 0 ? Limit - Count(_value[..from] + _value[to..]) : int.MaxValue;
        Replace(room > 0 ? Cut(letters.ToString(), room) : "");
    }

    /// <summary>False when the key is also meant for others: Escape, and Enter if nobody here waits for it.</summary>
    internal bool Press(Key key, bool shift, bool control)
    {
        var (from, to) = Selection;
        switch (key)
        {
            case Key.Enter:
                Submit.Tell(_value);
                return !Submit.IsEmpty;
            case Key.Escape:
                Unfocus();
                return false;
            case Key.Left:
                MoveTo(from < to && !shift ? from : Step(_caret, -1, control), shift);
                break;
            case Key.Right:
                MoveTo(from < to && !shift ? to : Step(_caret, 1, control), shift);
                break;
            case Key.Home:
                MoveTo(0, shift);
                break;
            case Key.End:
                MoveTo(_value.Length, shift);
                break;
            case Key.Backspace or Key.Delete:
                if (from == to)
                {
                    _anchor = Step(_caret, key == Key.Delete ? 1 : -1, control);
                }

                Replace("");
                break;
            case Key.A when control:
                (_anchor, _caret) = (0, _value.Length);
                Changed();
                break;
            case Key.C or Key.X when control && from < to && !_password:
                Device.Clipboard = _value[from..to];
                if (key == Key.X)
                {
                    Replace("");
                }

                break;
            case Key.V when control:
                Type(Device.Clipboard);
                break;
        }

        return true;
    }

    void IShowsTexts.TextsChanged() => PlaceholderId = _placeholderId;

    internal override void ValuesCopied(Component original)
    {
        base.ValuesCopied(original);
        _placeholderId = ((InputField)original)._placeholderId;
    }

    protected internal override void Created()
    {
        var area = Object.Get<HitArea>()!;
        area.Press.Add(OnPress);
        area.Drag.Add(OnDrag);
    }

    protected internal override void SwitchedOff()
    {
        Unfocus();
        base.SwitchedOff();
    }

    internal override void Animate()
    {
        var shows = Focused == this && (Clock.RealNow - _typed) % (2 * BlinkSeconds) < BlinkSeconds;
        if (shows != _caretShows)
        {
            _caretShows = shows;
            Redraw();
        }
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        base.Draw(figure, pixels);
        figure.IsExact = true;
        var (corner, extent) = Room;
        var isEmpty = _value.Length == 0;
        _layout.Read(isEmpty ? _placeholder : Shown, tags: false, FontWeight.Bold);
        ShowCaret(extent.X);

        var capital = Letters.CapHeight(FontWeight.Bold) * _size;
        var pen = new Vector2(corner.X - _scrolled, corner.Y + (extent.Y - capital) / 2);
        var (from, to) = (pen.X + PlaceOf(Selection.From), pen.X + PlaceOf(Selection.To));
        if (Focused == this && from < to)
        {
            AddRectangle(figure, Math.Max(from, corner.X), Math.Min(to, corner.X + extent.X), pen.Y, capital, new Color(0.3f, 0.55f, 1, 0.6f));
        }

        var start = pen.X;
        var style = new LetterStyle(_size, pixels) { Clip = (corner.X - 1, corner.X + extent.X + 1) };
        foreach (var sign in _layout.Signs)
        {
            figure.AddLetter(sign.Glyph, pen, style, isEmpty ? _textColor.WithAlpha(PlaceholderAlpha) : _textColor);
            pen.X += sign.Advance * _size;
        }

        if (_caretShows)
        {
            var at = start + (isEmpty ? 0 : PlaceOf(_caret));
            AddRectangle(figure, at, at + CaretWidth, pen.Y, capital, _textColor);
        }
    }

    private static void AddRectangle(Figure figure, float from, float to, float baseline, float capital, Color color)
    {
        var (low, high) = (new Vector2(from, baseline - capital * 0.35f), new Vector2(to, baseline + capital * 1.35f));
        figure.Use(null);
        figure.Rectangle(low, high, Vector2.Zero, Vector2.One, color.ToBytes(), color.ToBytes());
    }

    private void OnPress(HitArea area)
    {
        Focus();
        var place = PlaceAt(Pointer.LastTouch);
        MoveTo(place, keepsAnchor: false);
    }

    private void OnDrag(Vector2 move) => MoveTo(PlaceAt(Pointer.LastTouch), keepsAnchor: true);

    /// <summary>The place between two letters that is nearest to a point of the screen.</summary>
    private int PlaceAt(Vector2 pixel)
    {
        _layout.Read(Shown, tags: false, FontWeight.Bold);
        var left = Object.ToLocal(Interface.ToWorld(pixel)).X - Room.Corner.X + _scrolled;
        foreach (var sign in _layout.Signs)
        {
            var width = sign.Advance * _size;
            if (left < width / 2)
            {
                return sign.Index;
            }

            left -= width;
        }

        return _value.Length;
    }

    private float PlaceOf(int index)
    {
        var place = 0f;
        foreach (var sign in _layout.Signs)
        {
            place += _value.Length > 0 && sign.Index < index ? sign.Advance * _size : 0;
        }

        return place;
    }

    /// <summary>Moves a long text so that the caret is to be seen.</summary>
    private void ShowCaret(float width)
    {
        var (caret, end) = (PlaceOf(_caret), PlaceOf(_value.Length) + CaretWidth);
        _scrolled = Math.Clamp(_scrolled, Math.Max(caret + CaretWidth - width, 0), Math.Max(caret, 0));
        _scrolled = Math.Min(_scrolled, Math.Max(end - width, 0));
    }

    private void MoveTo(int index, bool keepsAnchor)
    {
        _caret = index;
        _anchor = keepsAnchor ? _anchor : index;
        Changed();
    }

    /// <summary>Puts letters in place of the selection.</summary>
    private void Replace(string letters)
    {
        var (from, to) = Selection;
        var value = string.Concat(_value.AsSpan(0, from), letters, _value.AsSpan(to));
        _caret = _anchor = from + letters.Length;
        if (value != _value)
        {
            _value = value;
            Change.Tell(value);
        }

        Changed();
    }

    private void Changed()
    {
        _typed = Clock.RealNow;
        Redraw();
    }

    /// <summary>The next place between two letters, or between two words.</summary>
    private int Step(int index, int way, bool word)
    {
        do
        {
            index = Math.Clamp(index + way, 0, _value.Length);
        }
        while (index > 0 && index < _value.Length
            && (char.IsLowSurrogate(_value[index]) || (word && (_value[index - 1] != ' ' || _value[index] == ' '))));

        return index;
    }

    private int Count(string text) => text.EnumerateRunes().Sum(Count);

    private int Count(Rune letter) => CountsRoom && letter.Value is (>= 0x4E00 and <= 0x9FA5) or > char.MaxValue ? 2 : 1;

    private string Cut(string text, int room) =>
        room <= 0 || Count(text) <= room ? text : string.Concat(text.EnumerateRunes().TakeWhile(letter => (room -= Count(letter)) >= 0));
}

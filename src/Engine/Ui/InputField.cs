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
    private const double BlinkSeconds = 0.5;
    private const float CaretWidth = 2;
    private const float PlaceholderAlpha = 0.45f;

    private static readonly Static<InputField?> Current = new(() => null);

    private readonly TextLayout _layout = new();
    private readonly EditedLine _line = new();
    private string _placeholder = "";
    private int _placeholderId;
    private float _size = 20;
    private Color _textColor = Color.White;
    private float _scrolled;
    private double _typed;
    private bool _caretShows;

    /// <summary>What stood there before the player began to type; null when he has typed nothing since he came here or pressed Enter.</summary>
    private string? _before;

    /// <summary>The player has come here by himself, and hasn't pressed Enter yet.</summary>
    private bool _isChosen;

    /// <summary>The field that has the focus.</summary>
    public static InputField? Focused => Current.Value is { IsOn: true } focused ? focused : null;

    /// <summary>The mouse is over one of them.</summary>
    public static bool IsPointedAt => Touches.Hovered?.Object.Get<InputField>() is not null;

    /// <summary>Where it stands, in pixels from the lower left.</summary>
    public (Vector2 Low, Vector2 High) OnScreen =>
        (Interface.ToScreen(Object.ToWorld(new Vector3(Corner, 0))), Interface.ToScreen(Object.ToWorld(new Vector3(Corner + Extent, 0))));

    public string? Value
    {
        get => _line.Text;
        set
        {
            var before = _line.Text;
            _before = null;
            _line.Set(value ?? "");
            if (_line.Text != before)
            {
                Changed();
                Change.Tell(_line.Text);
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
    public int Limit
    {
        get => _line.Limit;
        set => _line.Limit = value;
    }

    /// <summary>Chinese letters, and those outside the first plane, count twice for the limit, as they take more room.</summary>
    public bool CountsRoom
    {
        get => _line.CountsRoom;
        set => _line.CountsRoom = value;
    }

    /// <summary>Only another field takes the focus: for the one thing to be typed in a window.</summary>
    public bool KeepsFocus { get; set; }

    /// <summary>
    /// Whoever goes on to something else has finished here, as with Enter: for a field without a button. Escape brings back what stood there.
    /// </summary>
    public bool SubmitsWhenLeft { get; set; }

    /// <summary>Shows dots, and nothing can be copied.</summary>
    public bool Password
    {
        get => _line.IsSecret;
        set
        {
            _line.IsSecret = value;
            Redraw();
        }
    }

    /// <summary>The size of the letters.</summary>
    public float Size
    {
        get => _size;
        set => Show(ref _size, value);
    }

    public Color TextColor
    {
        get => _textColor;
        set => Show(ref _textColor, value);
    }

    /// <summary>Told with the new value, also when code has set it.</summary>
    public Notice<string> Change { get; } = new();

    /// <summary>Told with the value when the player presses Enter.</summary>
    public Notice<string> Submit { get; } = new();

    private protected override string ShownImage => Focused == this && Sprites.Exists(Image + "_on") ? Image + "_on" : Image!;

    /// <summary>Something lies over it, such as a question.</summary>
    internal bool IsCovered => Interface.IsCovered(Object.Get<HitArea>()!, (OnScreen.Low + OnScreen.High) / 2);

    /// <param name="goesOn">What is typed comes behind what stands there, and not in its place.</param>
    public void Focus(bool goesOn = false)
    {
        if (Focused != this)
        {
            Focused?.Unfocus();
            Current.Value = this;
            (_before, _isChosen) = (null, false);
            _line.Select(goesOn ? _line.Text.Length : 0, _line.Text.Length);
            Changed();
        }
    }

    public void Unfocus()
    {
        if (Current.Value == this)
        {
            Current.Value = null;
            Redraw();
            if (SubmitsWhenLeft && _before is not null)
            {
                Submit.Tell(_line.Text);
            }
        }
    }

    /// <summary>
    /// A press on something else takes the focus of a field. One on the bare ground of a window or a list does not, nor the second of two
    /// quick clicks, of which the first has opened the window.
    /// </summary>
    internal static void FocusMoves(HitArea? pressed)
    {
        var isGround = pressed is { Click.IsEmpty: true, Press.IsEmpty: true, WantsDrags: false } || pressed?.ClicksFrom > Clock.RealNow;
        if (Focused is { } field && !isGround && pressed?.Object != field.Object && (!field.KeepsFocus || pressed?.Object.Get<InputField>() is not null))
        {
            field.Unfocus();
        }
    }

    internal void Type(string text)
    {
        var before = _line.Text;
        _line.Type(text);
        Edited(before);
    }

    /// <summary>
    /// False when the key is also meant for others: Enter if nobody here waits for it, Escape in a field that had the focus from the
    /// beginning and has got nothing, and both when something lies over the field.
    /// </summary>
    internal bool Press(Key key, bool shift, bool control)
    {
        switch (key)
        {
            case Key.Enter or Key.Escape when IsCovered:
                return false;
            case Key.Enter:
                (_before, _isChosen) = (null, false);
                Submit.Tell(_line.Text);
                return !Submit.IsEmpty;
            case Key.Escape when KeepsFocus:
                return false;
            case Key.Escape:
                var isToStay = _isChosen || (_before is not null && _line.Text.Length > 0);
                if (SubmitsWhenLeft)
                {
                    Value = _before ?? _line.Text;
                }

                Unfocus();
                return isToStay;
            case Key.Tab when Interface.Fields() is var fields && Array.IndexOf(fields, this) is >= 0 and var place:
                fields[(place + (shift ? fields.Length - 1 : 1)) % fields.Length].Choose();
                break;
            default:
                var before = _line.Text;
                _line.Press(key, shift, control);
                Edited(before);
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
        var isEmpty = _line.Text.Length == 0;
        _layout.Read(isEmpty ? _placeholder : _line.Shown, tags: false, FontWeight.Bold);
        ShowCaret(extent.X);

        var capital = Letters.CapHeight(FontWeight.Bold) * _size;
        var pen = new Vector2(corner.X - _scrolled, corner.Y + (extent.Y - capital) / 2);
        var (from, to) = (pen.X + PlaceOf(_line.Selection.From), pen.X + PlaceOf(_line.Selection.To));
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
            var at = start + (isEmpty ? 0 : PlaceOf(_line.Caret));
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
        var isLonger = Focused == this && Keyboard.IsDown(Key.Shift);
        Choose();
        _line.Click(PlaceAt(Pointer.LastTouch), isLonger);
        Changed();
    }

    private void OnDrag(Vector2 move)
    {
        _line.MoveTo(PlaceAt(Pointer.LastTouch), selects: true);
        Changed();
    }

    /// <summary>The player comes here by himself.</summary>
    private void Choose()
    {
        Focus();
        _isChosen = true;
    }

    /// <summary>The place between two letters that is nearest to a point of the screen.</summary>
    private int PlaceAt(Vector2 pixel)
    {
        _layout.Read(_line.Shown, tags: false, FontWeight.Bold);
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

        return _line.Text.Length;
    }

    private float PlaceOf(int index)
    {
        var place = 0f;
        foreach (var sign in _layout.Signs)
        {
            place += _line.Text.Length > 0 && sign.Index < index ? sign.Advance * _size : 0;
        }

        return place;
    }

    /// <summary>Moves a long text so that the caret is to be seen.</summary>
    private void ShowCaret(float width)
    {
        var (caret, end) = (PlaceOf(_line.Caret), PlaceOf(_line.Text.Length) + CaretWidth);
        _scrolled = Math.Clamp(_scrolled, Math.Max(caret + CaretWidth - width, 0), Math.Max(caret, 0));
        _scrolled = Math.Min(_scrolled, Math.Max(end - width, 0));
    }

    /// <summary>The player has typed, or moved the caret.</summary>
    private void Edited(string before)
    {
        Changed();
        if (_line.Text != before)
        {
            _before ??= before;
            Change.Tell(_line.Text);
        }
    }

    private void Changed()
    {
        _typed = Clock.RealNow;
        Redraw();
    }
}

namespace Pimm.Engine.Ui;

/// <summary>A button that stays on or off: check boxes, switches, tabs. With "_on" at the end of its name, a sprite shows it on.</summary>
[Element]
public sealed class Toggle : Button
{
    private bool _on;
    private bool _hasKnobInPlace;

    public bool On
    {
        get => _on;
        set
        {
            if (_on != value)
            {
                _on = value;
                Redraw();
                if (value && Group.Length > 0)
                {
                    SwitchOffOthers();
                }

                Change.Tell(value);
            }
        }
    }

    /// <summary>Of the toggles beside each other with the same word here, one is on.</summary>
    public string Group { get; set; } = "";

    /// <summary>Slides to the right end when the toggle is on, and to the left when it is off.</summary>
    public Widget? Knob { get; set; }

    /// <summary>Told whether it is on now, also when code has set it.</summary>
    public Notice<bool> Change { get; } = new();

    private protected override string ShownImage => _on ? WithLook("_on") : base.ShownImage;

    protected internal override void SwitchedOn()
    {
        base.SwitchedOn();
        _hasKnobInPlace = false;
    }

    protected internal override void Created()
    {
        base.Created();
        Area.Click.Add(OnClick);
    }

    internal override void Animate()
    {
        if (!Knob.Exists())
        {
            return;
        }

        var rim = (Extent.Y - Knob.Height) / 2;
        var end = (Extent.X - Knob.Width) / 2 - rim;
        var (at, target) = (Knob.Object.LocalPosition, _on ? end : -end);
        if (at.X != target)
        {
            var next = _hasKnobInPlace ? float.Lerp(at.X, target, 0.45f) : target;
            Knob.Object.LocalPosition = at with { X = MathF.Abs(next - target) < 0.5f ? target : next };
        }

        _hasKnobInPlace = true;
    }

    private void OnClick(HitArea area) => On = !_on || Group.Length > 0;

    private void SwitchOffOthers()
    {
        foreach (var other in Above?.Object.GetAllBelow<Toggle>(hidden: true) ?? [])
        {
            if (other != this && other.Group == Group)
            {
                other.On = false;
            }
        }
    }
}

namespace Pimm.Engine.Ui;

/// <summary>A button that stays on or off: check boxes, switches, tabs. With "_on" at the end of its name, a sprite shows it on.</summary>
[Element]
public sealed class Toggle : Button
{
    private bool _on;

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

    /// <summary>Told whether it is on now, also when code has set it.</summary>
    public Notice<bool> Change { get; } = new();

    private protected override string ShownImage => _on ? WithLook("_on") : base.ShownImage;

    protected internal override void Created()
    {
        base.Created();
        Area.Click.Add(OnClick);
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

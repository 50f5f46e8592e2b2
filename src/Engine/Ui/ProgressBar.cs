namespace Pimm.Engine.Ui;

/// <summary>A sprite as the groove, and another one that grows in it from the left, inside the padding.</summary>
[Element]
public class ProgressBar : Sprite
{
    private string _bar = "";
    private float _value;

    /// <summary>The sprite that grows.</summary>
    [NamesSprite]
    public string? Bar
    {
        get => _bar;
        set
        {
            _bar = value ?? "";
            Redraw();
        }
    }

    /// <summary>From 0 to 1; anything else counts as the nearer end, and what is no number as 0.</summary>
    public float Value
    {
        get => _value;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (_value != value)
            {
                _value = value;
                Redraw();
                ValueChanged();
            }
        }
    }

    private protected virtual void ValueChanged()
    {
    }

    protected internal override void Draw(Figure figure, float pixels)
    {
        base.Draw(figure, pixels);
        if (_value > 0)
        {
            // It is stretched, not cut, so that its end stays round.
            var (corner, extent) = Room;
            extent.X *= _value;
            figure.AddSprite(_bar, Atlas, (corner, extent), new PartialFill(figure, corner, extent, 1, FillFrom.Left, Color.White.ToBytes()));
        }
    }
}

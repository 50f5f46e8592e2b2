using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>A bar whose value the player sets, by a touch or a drag along it.</summary>
[Element]
[Needs(typeof(HitArea))]
public sealed class Slider : ProgressBar
{
    /// <summary>Stands at the end of the bar.</summary>
    public Widget? Knob { get; set; }

    /// <summary>Told with the new value, also when code has set it.</summary>
    public Notice<float> Change { get; } = new();

    protected internal override void Created()
    {
        var area = Object.Get<HitArea>()!;
        area.Press.Add(_ => TakeValue());
        area.Drag.Add(_ => TakeValue());
    }

    private protected override void ValueChanged() => Change.Tell(Value);

    internal override void Animate()
    {
        if (Knob.Exists())
        {
            var (corner, extent) = Room;
            Knob.Object.LocalPosition = Knob.Object.LocalPosition with { X = corner.X + extent.X * Value };
        }
    }

    private void TakeValue()
    {
        var (corner, extent) = Room;
        Value = (Object.ToLocal(Interface.ToWorld(Pointer.LastTouch)).X - corner.X) / extent.X;
    }
}

using Pimm.Engine.Ui;

namespace Pimm.Engine.Drawing;

/// <summary>Something that cameras see.</summary>
public abstract class Renderer : Component, IHasColor, IHasAlpha
{
    public Material Material { get; set; } = new();

    /// <summary>Among things that let shine through, higher ones are drawn later, whatever their distance.</summary>
    public int SortingOrder { get; set; }

    public bool CastsShadow { get; set; } = true;

    /// <summary>The material's colour.</summary>
    public Color Color
    {
        get => Material.Color;
        set => Material.Color = value;
    }

    [NotAValue]
    public float Alpha
    {
        get => Material.Color.A;
        set => Material.Color = Material.Color.WithAlpha(value);
    }

    /// <summary>Where pictures show it.</summary>
    public DrawnPose Pose { get; } = new();

    /// <summary>Belongs to the interface, where cameras of the world don't see it.</summary>
    public bool IsAmongWidgets { get; private set; }

    protected internal override void SwitchedOn()
    {
        IsAmongWidgets = Object.GetAbove<UIRoot>() is not null;
        Stage.Renderers.Add(this);
        Widget.InsideChanged(Object);
    }

    protected internal override void SwitchedOff()
    {
        Stage.Renderers.Remove(this);
        Widget.InsideChanged(Object);
    }
}

using Pimm.Engine.Ui;

namespace Pimm.Engine.Drawing;

/// <summary>Something that cameras see.</summary>
public abstract class Renderer : Component, IHasColor, IHasAlpha
{
    private string? _layer;

    public Material Material { get; set; } = new();

    /// <summary>
    /// Things that let shine through are drawn over those of earlier layers, whatever their distance. Without one of its own
    /// a thing is on the layer of the <see cref="SortingGroup"/> around it.
    /// </summary>
    public string SortingLayer
    {
        get => _layer ?? Object.GetAbove<SortingGroup>()?.SortingLayer ?? SortingLayers.Default;
        set => _layer = value;
    }

    /// <summary>On its layer, higher ones are drawn later.</summary>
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

    /// <summary>When it is drawn among things that let shine through: lower ones come first, equal ones by their distance.</summary>
    public (int Layer, int Group, int Order) Turn => (SortingLayers.Place(SortingLayer), Object.GetAbove<SortingGroup>()?.SortingOrder ?? 0, SortingOrder);

    /// <summary>Where pictures show it.</summary>
    public DrawnPose Pose { get; } = new();

    /// <summary>Belongs to the interface, where cameras of the world don't see it.</summary>
    public bool IsAmongWidgets { get; private set; }

    internal override void ValuesCopied(Component original) => _layer = ((Renderer)original)._layer;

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

namespace Pimm.Engine.Drawing;

/// <summary>Draws a border around all models on its object and below it, which can flash between two colours.</summary>
public sealed class Outline : Component
{
    private readonly List<Renderer> _outlined = [];

    public Color Color { get; set; } = Color.White;

    /// <summary>The colour with which it takes turns; without one it stays as it is.</summary>
    public Color? Other { get; set; }

    /// <summary>Seconds from one colour to the other and back.</summary>
    public float Period { get; set; } = 1;

    protected internal override void SwitchedOn() => Show();

    protected internal override void SwitchedOff()
    {
        _outlined.ForEach(static renderer => renderer.Material.Outline = Color.Clear);
        _outlined.Clear();
    }

    internal override void Animate() => Show();

    private void Show()
    {
        var part = Period <= 0 ? 0 : (1 - MathF.Cos((float)(Clock.RealNow / Period % 1) * MathF.Tau)) / 2;
        var color = Other is { } other ? Color.Blend(Color, other, part) : Color;
        _outlined.Clear();
        _outlined.AddRange(Object.GetAllBelow<Model>());
        _outlined.ForEach(renderer => renderer.Material.Outline = color);
    }
}

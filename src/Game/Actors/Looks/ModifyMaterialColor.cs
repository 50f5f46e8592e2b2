using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Gives a whole model one colour, which motions of its template can change.</summary>
public sealed class ModifyMaterialColor : Component, IHasColor
{
    private List<Renderer> _parts = [];

    public Color mColor { get; set; } = Color.White;

    [NotAValue]
    public Color Color
    {
        get => mColor;
        set => mColor = value;
    }

    [NotAValue]
    public float Alpha
    {
        get => mColor.A;
        set => mColor = mColor.WithAlpha(value);
    }

    protected override void FirstFrame() => _parts = Object.GetAllBelow<Renderer>(hidden: true);

    protected override void EachFrame()
    {
        foreach (var part in _parts)
        {
            part.Color = mColor;
        }
    }
}

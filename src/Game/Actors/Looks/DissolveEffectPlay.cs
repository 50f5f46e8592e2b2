using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Lets a model come together out of nothing, within a second.</summary>
public sealed class DissolveEffectPlay : Component
{
    private float mDissolveThreshold = 1;
    private List<Renderer> _parts = [];

    protected override void SwitchedOn() => (mDissolveThreshold, _parts) = (1, Object.GetAllBelow<Renderer>(hidden: true));

    protected override void EachFrame()
    {
        if (mDissolveThreshold > 0)
        {
            mDissolveThreshold = Math.Max(mDissolveThreshold - Clock.FrameTime, 0);
            _parts.ForEach(part => part.Material.Dissolved = mDissolveThreshold);
        }
    }
}

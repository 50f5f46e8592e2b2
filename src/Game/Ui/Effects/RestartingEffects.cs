using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>Clears a trail whenever it is shown, so that an effect from a pool draws no streak from its last place.</summary>
public sealed class TrailRendererReSetScript : Component
{
    public Trail? mTrailRenderer;

    protected override void SwitchedOn()
    {
        mTrailRenderer = mTrailRenderer.Exists() ? mTrailRenderer : Object.Get<Trail>();
        mTrailRenderer.IfExists()?.Clear();
    }
}

/// <summary>Plays the scale tween from its beginning whenever the object is shown.</summary>
public sealed class TweenScaleEnable : Component
{
    protected override void SwitchedOn() => Object.Get<TweenScale>()?.Restart();
}

namespace Pimm.Game.Ui;

/// <summary>Plays the scale tween from its beginning whenever the object is shown.</summary>
public sealed class TweenScaleEnable : Component
{
    protected override void SwitchedOn() => Object.Get<TweenScale>()?.Restart();
}

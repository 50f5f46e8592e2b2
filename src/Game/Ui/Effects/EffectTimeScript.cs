namespace Pimm.Game.Ui;

/// <summary>Hides an effect when its time is over. Shown again, as pools do, it has all of its time anew.</summary>
public sealed class EffectTimeScript : Component
{
    public float mEffectTime = 2.5f;

    /// <summary>Seconds since it was shown; 0 gives it all of its time again.</summary>
    [NotAValue]
    public float currentTime;

    protected override void SwitchedOn() => currentTime = 0;

    protected override void EachFrame()
    {
        if (currentTime < mEffectTime)
        {
            currentTime += Clock.FrameTime;
        }
        else
        {
            Object.Active = false;
        }
    }
}

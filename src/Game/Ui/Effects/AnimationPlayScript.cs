namespace Pimm.Game.Ui;

/// <summary>Switches an animation on after a while.</summary>
public sealed class AnimationPlayScript : Component
{
    /// <summary>Seconds that are left.</summary>
    public float iTime;
    public Motion? mAnimator;

    protected override void EachFrame()
    {
        if (iTime >= 0)
        {
            iTime -= Clock.FrameTime;
        }

        if (iTime < 0 && mAnimator.Exists())
        {
            mAnimator.Enabled = true;
        }
    }
}

using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>
/// A band of lights without an end. Something else moves it; what has left on one side comes back on the other.
/// </summary>
public sealed class TokenUILightLoopScript : Component
{
    /// <summary>From left to right.</summary>
    public Particles[] mLightUIParticles = [];

    /// <summary>From one light to the next, in units of the world.</summary>
    public int mWidth;

    protected override void EachFrame()
    {
        if (mLightUIParticles is not [var first, _, .., var last])
        {
            return;
        }

        if (first.Object.Position.X < -mWidth)
        {
            first.Object.JumpTo(first.Object.Position with { X = last.Object.Position.X + mWidth });
            mLightUIParticles = [.. mLightUIParticles[1..], first];
            (first, last) = (mLightUIParticles[0], first);
        }

        if (last.Object.Position.X > mWidth)
        {
            last.Object.JumpTo(last.Object.Position with { X = first.Object.Position.X - mWidth });
            mLightUIParticles = [last, .. mLightUIParticles[..^1]];
        }
    }
}

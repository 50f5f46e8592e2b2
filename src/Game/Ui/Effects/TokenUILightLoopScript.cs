using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>Lights that drift past without an end: whatever leaves the band on one side comes in again on the other.</summary>
public sealed class TokenUILightLoopScript : Component
{
    /// <summary>From left to right, each as far from the next as it is wide.</summary>
    public List<Particles> mLightUIParticles = [];

    /// <summary>How wide each of them is.</summary>
    public float mWidth;

    /// <summary>Units a second, to the right.</summary>
    public float mSpeed;

    protected override void EachFrame()
    {
        var half = mLightUIParticles.Count * mWidth / 2;
        foreach (var light in mLightUIParticles)
        {
            var place = light.Object.LocalPosition + new Vector3(mSpeed * Clock.FrameTime, 0, 0);
            if (MathF.Abs(place.X) <= half)
            {
                light.Object.LocalPosition = place;
            }
            else
            {
                light.Object.JumpTo(light.Object.Parent!.ToWorld(place - new Vector3(MathF.Sign(place.X) * half * 2, 0, 0)));
            }
        }
    }
}

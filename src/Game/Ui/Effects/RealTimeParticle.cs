using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>Has particles go on while game time stands still: the skill for which it pauses is seen.</summary>
public sealed class RealTimeParticle : Component
{
    private Particles? particle;

    protected override void Created() => particle = Object.Get<Particles>();

    protected override void EachFrame()
    {
        // They move by themselves in game time; this adds what is missing.
        var missing = Clock.RealFrameTime - Clock.FrameTime;
        foreach (var part in particle.Exists() && missing > 0 ? Object.GetAllBelow<Particles>() : [])
        {
            part.Advance(missing);
        }
    }

    protected override void Destroyed()
    {
        particle.IfExists()?.Stop();
    }
}

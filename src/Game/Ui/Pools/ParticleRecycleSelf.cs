/*
 * Notes the clock on the first frame, compares the time passed with the particles' duration on
 * each later one, and destroys the whole object.
 */
using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>Destroys an effect once its particles have played.</summary>
public sealed class ParticleRecycleSelf : Component
{
    private double _startTime;
    private float _duration;

    protected override void FirstFrame()
    {
        _startTime = Clock.Now;
        if (Object.Has<Particles>(out var particles))
        {
            _duration = particles.Duration;
        }
        else
        {
            // The duration stays 0 here, so the object goes once the clock has moved on.
            Log.Warning($"{Object.Path} has no particles");
        }
    }

    protected override void EachFrame()
    {
        if (Clock.Now - _startTime > _duration)
        {
            Object.Destroy();
        }
    }
}

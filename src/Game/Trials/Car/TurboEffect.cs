using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>Flames behind a car that is boosted.</summary>
public sealed class TurboEffect : Component
{
    public Particles? mainTurboParticle;
    public List<Particles> turboParticles = [];

    public int level { get; private set; } = 1;
    private bool isPlaying;

    public void Play()
    {
        turboParticles.FirstOrDefault().IfExists()?.Play();
        if (!isPlaying)
        {
            isPlaying = true;
            mainTurboParticle.IfExists()?.Play();
        }
    }

    public void Stop()
    {
        if (isPlaying)
        {
            isPlaying = false;
            mainTurboParticle.IfExists()?.Stop();
        }
    }

    public void ResetLevel() => level = 0;
}

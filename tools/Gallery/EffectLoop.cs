using Pimm.Engine.Drawing;

namespace Pimm.Gallery;

/// <summary>Plays an effect again and again.</summary>
internal sealed class EffectLoop : Component
{
    private const float Pause = 0.6f;

    protected override void EachFrame()
    {
        if (!IsPending(Play) && !Parts.Exists(part => part.IsPlaying))
        {
            After(Pause, Play);
        }
    }

    private List<Particles> Parts => Object.GetAllBelow<Particles>();

    private void Play() => Parts.ForEach(part => part.Play());
}

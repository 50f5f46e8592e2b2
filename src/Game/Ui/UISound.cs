using Pimm.Game.Core;

namespace Pimm.Game.Ui;

/// <summary>What a widget sounds like when it is clicked, when it comes and when it goes.</summary>
public sealed class UISound : Component
{
    public AudioClip? Click { get; set; }

    public AudioClip? Opens { get; set; }

    public AudioClip? Closes { get; set; }

    protected override void Created()
    {
        Object.Get<Engine.Ui.HitArea>()?.Click.Add(_ => Play(Click));
        Play(Opens);
    }

    protected override void Destroyed() => Play(Closes);

    private static void Play(AudioClip? clip)
    {
        if (clip is not null)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(clip.Name);
        }
    }
}

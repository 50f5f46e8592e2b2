namespace Pimm.Game.Audio;

/// <summary>What a widget sounds like when it is clicked, when it comes and when it goes.</summary>
public sealed class UISound : Component
{
    public AudioClip? Click { get; set; }

    public AudioClip? Opens { get; set; }

    public AudioClip? Closes { get; set; }

    protected override void Created()
    {
        // Whatever hears clicks counts as a button, so a window that only sounds when it opens doesn't.
        if (Click is not null)
        {
            Object.Get<Engine.Ui.HitArea>()?.Click.Add(_ => Play(Click));
        }

        Play(Opens);
    }

    /// <summary>Also at the end of the program, when nothing may be made any more.</summary>
    protected override void Destroyed() => ZqAudioSgl.GetInstanceWithoutCreate()?.PlayUISoundEffect(Closes);

    private static void Play(AudioClip? clip) => ZqAudioSgl.GetInstance().PlayUISoundEffect(clip);
}

namespace Pimm.Engine;

/// <summary>
/// Sounds without a place, in four channels that leave each other alone: music, short sounds that overlap, one voice
/// and one shared loop. Only for a fanfare the music makes room. A null clip is silence.
/// </summary>
public static class Sounds
{
    private const float MusicFadeOut = 0.8f;
    private const float MusicFadeIn = 0.25f; // short, so that the first beat isn't lost
    private const float LoopFade = 0.15f;

    private static readonly Static<State> Current = new(() => new State());

    public static bool IsMusicPlaying => Current.Value.Music is { IsOver: false, IsPaused: false };

    public static bool IsVoiceSpeaking => Current.Value.Voice is { IsOver: false };

    /// <summary>The player may want no short sounds, whoever makes them.</summary>
    public static bool AreShortOnesOff
    {
        get => Current.Value.AreShortOnesOff;
        set => Current.Value.AreShortOnesOff = value;
    }

    /// <summary>Plays a short sound over all others.</summary>
    public static void Play(AudioClip? clip) => Mixer.Start(AreShortOnesOff ? null : clip, loop: false);

    /// <summary>Plays a short piece of music, for which the track makes room until it is over. A new track ends it.</summary>
    public static void PlayFanfare(AudioClip? clip)
    {
        Current.Value.Fanfare?.End(MusicFadeOut);
        Current.Value.Fanfare = Mixer.Start(AreShortOnesOff ? null : clip, loop: false);
        if (Current.Value.Fanfare is { } fanfare)
        {
            Current.Value.Music?.MakeRoomFor(fanfare, MusicFadeOut);
        }
    }

    /// <summary>Fades over from the old track to this one.</summary>
    public static void PlayMusic(AudioClip? clip, bool loop = true)
    {
        var glide = IsMusicPlaying ? MusicFadeIn : 0;
        StopMusic();
        Current.Value.Fanfare?.End(MusicFadeOut);
        Current.Value.Music = Mixer.Start(clip, loop, glide: glide);
    }

    public static void PauseMusic() => Current.Value.Music?.Pause(true);

    public static void ResumeMusic() => Current.Value.Music?.Pause(false);

    public static void StopMusic() => Current.Value.Music?.End(MusicFadeOut);

    /// <summary>Speaks, unless somebody speaks already. By force it cuts the other one short.</summary>
    public static void PlayVoice(AudioClip? clip, bool force = false)
    {
        if (IsVoiceSpeaking && !force)
        {
            return;
        }

        StopVoice();
        Current.Value.Voice = Mixer.Start(clip, loop: false);
    }

    public static void StopVoice() => Current.Value.Voice?.End(0);

    /// <summary>Starts the shared loop; it replaces the one before.</summary>
    public static void PlayLoop(AudioClip? clip)
    {
        StopLoop();
        Current.Value.Loop = Mixer.Start(clip, loop: true);
    }

    public static void StopLoop() => Current.Value.Loop?.End(LoopFade);

    private sealed class State
    {
        public bool AreShortOnesOff;
        public Voice? Music;
        public Voice? Fanfare;
        public Voice? Voice;
        public Voice? Loop;
    }
}

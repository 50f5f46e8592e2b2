namespace Pimm.Engine;

/// <summary>Plays clips from an object. It falls silent when the object is hidden or destroyed.</summary>
public sealed class AudioSource : Component
{
    internal const float SilentFrom = 10;

    private const float FullUpTo = 1;
    private const float Width = 0.5f;

    private readonly List<Voice> _once = [];
    private Voice? _voice;

    public AudioClip? Clip { get; set; }

    public bool Loop { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Heard from where the object stands: full up to a distance of 1, silent from 10 on. Otherwise everywhere alike.</summary>
    public bool HasPlace { get; set; }

    /// <summary>True while <see cref="Clip"/> or a clip that was played once can be heard; a pause counts as silence.</summary>
    public bool IsPlaying => _voice is { IsOver: false, IsPaused: false } || _once.Exists(voice => !voice.IsOver);

    /// <summary>Plays <see cref="Clip"/> from its start, or goes on where it was paused.</summary>
    public void Play()
    {
        if (_voice is { IsOver: false, IsPaused: true })
        {
            _voice.Pause(false);
            return;
        }

        StopClip();
        _voice = Start(Clip, Loop);
    }

    public void Pause() => _voice?.Pause(true);

    /// <summary>Plays a clip once over whatever sounds already.</summary>
    public void PlayOnce(AudioClip? clip)
    {
        _once.RemoveAll(voice => voice.IsOver);
        if (Start(clip, loop: false) is { } voice)
        {
            _once.Add(voice);
        }
    }

    public void Stop()
    {
        StopClip();
        _once.ForEach(voice => voice.End(0));
        _once.Clear();
    }

    protected internal override void SwitchedOff() => Stop();

    protected internal override void FrameEnd()
    {
        if (!IsPlaying)
        {
            return;
        }

        var (left, right) = Loudness();
        _voice?.SetVolume(left, right);
        _once.ForEach(voice => voice.SetVolume(left, right));
    }

    private Voice? Start(AudioClip? clip, bool loop)
    {
        if (!Enabled || !Object.IsShown)
        {
            return null;
        }

        var (left, right) = Loudness();
        return Mixer.Start(clip, loop, left, right);
    }

    private void StopClip()
    {
        _voice?.End(0);
        _voice = null;
    }

    private (float Left, float Right) Loudness()
    {
        if (!HasPlace || AudioListener.Current is not { } listener)
        {
            return (Volume, Volume);
        }

        var way = listener.Object.DirectionToLocal(Object.Position - listener.Object.Position);
        var distance = way.Length();
        var volume = Volume * Math.Clamp((SilentFrom - distance) / (SilentFrom - FullUpTo), 0, 1);
        var side = Width * way.X / Math.Max(distance, FullUpTo);
        return (volume * Math.Min(1, 1 - side), volume * Math.Min(1, 1 + side));
    }
}

using Pimm.Core;

namespace Pimm.Game.Audio;

/// <summary>
/// Plays music and sounds by name or by id, unless the player has muted them. A change of the settings counts from the
/// next sound on; call <see cref="syncStateByPrefs"/> for the music that plays.
/// </summary>
public sealed class ZqAudioSgl : ZqSingleton<ZqAudioSgl>
{
    /// <summary>Seconds in which a sound isn't played again: numbers that count up side by side would make a coin several times as loud.</summary>
    private const double Apart = 0.08;

    private readonly Dictionary<string, AudioSource> singleLoopSoundEffectDic = [];
    private readonly Dictionary<string, double> _begun = [];

    /// <summary>The last music that was asked for, heard or not.</summary>
    public string nowBgmName { get; private set; } = "";

    public bool isBGMOpen { get; private set; } = true;

    public bool isSoundEffectOpen { get; private set; } = true;

    public static AudioClip? GetAudioClip(string str) => Assets.Get<AudioClip>(str);

    public static AudioClip? GetAudioClip(enSound enType) => GetAudioClip(SoundManager.GetInstance().GetSoundStr(enType));

    public void syncStateByPrefs()
    {
        isBGMOpen = Preferences.GetInt(LocalConstKey.MusicMute) == 0;
        if (isBGMOpen)
        {
            Sounds.ResumeMusic();
        }
        else
        {
            Sounds.PauseMusic();
        }

        MayPlay();
    }

    /// <summary>Replaces the music. While music is muted, the new one stays silent.</summary>
    public void PlayBGM(string str, bool loop)
    {
        if (!nowBgmName.Equals(str, StringComparison.OrdinalIgnoreCase))
        {
            // Each piece of music takes 18 MB.
            Assets.LetGo<AudioClip>(nowBgmName);
        }

        nowBgmName = str;
        Sounds.PlayMusic(GetAudioClip(str), loop);
        syncStateByPrefs();
    }

    public void PlayBGM(enSound id, bool loop) => PlayBGM(SoundManager.GetInstance().GetSoundStr(id), loop);

    /// <summary>Stops the music.</summary>
    public void Stop()
    {
        if (nowBgmName.Length == 0)
        {
            Log.Info("mBgmAS  is null!!!!");
        }

        Sounds.StopMusic();
    }

    /// <summary>Speaks, unless somebody speaks already. By force it cuts the other one short.</summary>
    public void PlayVoice(AudioClip? voice, bool forcePlay = false)
    {
        if (MayPlay())
        {
            Sounds.PlayVoice(voice, forcePlay);
        }
    }

    public void PlayVoice(enSound id) => PlayVoice(GetAudioClip(id));

    public void StopPlayVoice() => Sounds.StopVoice();

    public void PlayUISoundEffect(AudioClip? audio)
    {
        if (MayPlay() && Begins(audio))
        {
            Sounds.Play(audio);
        }
    }

    /// <summary>Plays a sound once: where the object stands, or else the same everywhere.</summary>
    public void PlayUISoundEffect(string str, SceneObject? go = null)
    {
        if (!go.Exists())
        {
            PlayUISoundEffect(GetAudioClip(str));
        }
        else if (MayPlay())
        {
            Audio3D.Play3DSoundEffect(GetAudioClip(str), go);
        }
    }

    public void PlayUISoundEffect(enSound id, SceneObject? go = null) => PlayUISoundEffect(SoundManager.GetInstance().GetSoundStr(id), go);

    /// <summary>Plays a piece of some seconds, which music in another key and tempo would spoil: it makes room.</summary>
    public void PlayFanfare(enSound id)
    {
        if (MayPlay())
        {
            Sounds.PlayFanfare(GetAudioClip(id));
        }
    }

    /// <summary>Sounds until it is stopped, or replaced by the next one.</summary>
    public void PlayLoopSoundEffect(enSound id)
    {
        if (MayPlay())
        {
            Sounds.PlayLoop(GetAudioClip(id));
        }
    }

    public void StopPlayLoopSoundEffect() => Sounds.StopLoop();

    /// <summary>Plays a sound to its end; to be called again and again while something goes on, as it never doubles.</summary>
    public void PlaySingleLoopSoundEffect(string str)
    {
        if (!MayPlay())
        {
            return;
        }

        if (!singleLoopSoundEffectDic.TryGetValue(str, out var source))
        {
            source = singleLoopSoundEffectDic[str] = new SceneObject(str, Object).Add<AudioSource>();
        }

        if (!source.IsPlaying)
        {
            source.PlayOnce(GetAudioClip(str));
        }
    }

    public void StopSingleLoopSoundEffect(string str) => singleLoopSoundEffectDic.GetValueOrDefault(str)?.Stop();

    protected override void Created() => syncStateByPrefs();

    private bool Begins(AudioClip? audio)
    {
        var name = audio?.Name ?? "";
        if (_begun.TryGetValue(name, out var begun) && Clock.RealNow - begun < Apart)
        {
            return false;
        }

        _begun[name] = Clock.RealNow;
        return true;
    }

    /// <summary>Creatures on maps play their sounds without asking here.</summary>
    private bool MayPlay()
    {
        isSoundEffectOpen = Preferences.GetInt(LocalConstKey.BattleMute) == 0;
        Sounds.AreShortOnesOff = !isSoundEffectOpen;
        return isSoundEffectOpen;
    }
}

namespace Pimm.Game.Audio;

/// <summary>A sound with a place, which is gone once it has been heard.</summary>
public sealed class Audio3D : Component
{
    public static AudioSource Play3DSoundEffect(AudioClip? audio, SceneObject go)
    {
        var sound = new SceneObject("Sound", go);
        var source = sound.Add<AudioSource>();
        (source.Clip, source.HasPlace) = (audio, true);
        sound.Add<Audio3D>();
        return source;
    }

    protected override void FirstFrame() => Object.Get<AudioSource>()?.Play();

    protected override void EachFrame()
    {
        if (Object.Get<AudioSource>() is not { IsPlaying: true })
        {
            Object.Destroy();
        }
    }
}

using Pimm.Game.Audio;

namespace Pimm.Game.Actors;

/// <summary>A sound at a moment of a clip.</summary>
public sealed class AttachAudioItem
{
    /// <summary>The clip, with or without a layer and a dot before it.</summary>
    public string mAnimatorState = "";

    /// <summary>Different for each moment of a clip.</summary>
    public int mKeyEventIndex;

    /// <summary>Seconds from the start of the clip.</summary>
    public float mEventTime;

    public AudioClip? mAudioClip;

    /// <summary>Seconds until it may be heard again, whoever makes it.</summary>
    public float mRest;

    internal string Clip => mAnimatorState[(mAnimatorState.IndexOf('.') + 1)..].Trim();
}

/// <summary>Lets the clips of a creature or hero sound. Of many who do the same, one is heard.</summary>
[Needs(typeof(Skeleton))]
public sealed class ZqAudioAttachedScript : Component
{
    private const string s_audioEvent = "AudioEvent";

    /// <summary>When each sound may be heard again.</summary>
    private static readonly Static<Dictionary<AudioClip, double>> Silent = new(() => []);

    public List<AttachAudioItem> mAudioAttachList = [];

    protected override void FirstFrame()
    {
        var skeletonAnimation = Object.Get<Skeleton>()!;
        var moments = mAudioAttachList.ToLookup(item => item.Clip, item => new AnimationEventHelp(item.mEventTime, item.mKeyEventIndex));
        AnimationEventHelp.Insert(skeletonAnimation, s_audioEvent, moments);
        skeletonAnimation.Reached.Add(OnAnimEvent);
    }

    /// <summary>The model may live on without its sounds.</summary>
    protected override void Destroyed() => Object.Get<Skeleton>()?.Reached.Remove(OnAnimEvent);

    private void OnAnimEvent(ClipCue cue)
    {
        if (cue.Event.Name != s_audioEvent)
        {
            return;
        }

        foreach (var item in mAudioAttachList.Where(item => item.Clip == cue.Run.Clip.Name && item.mKeyEventIndex == (int)cue.Event.Value))
        {
            if (item.mAudioClip is { } clip && Silent.Value.GetValueOrDefault(clip) <= Clock.RealNow)
            {
                Silent.Value[clip] = Clock.RealNow + Math.Max(item.mRest, clip.Seconds);
                ZqAudioSgl.GetInstance().PlayUISoundEffect(clip);
            }
        }
    }
}

using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>An effect at a moment of a clip.</summary>
public sealed class AttachEffectItem
{
    /// <summary>The clip, with or without a layer and a dot before it.</summary>
    public string mAnimatorState = "";

    public string mSkeletonBone = "";

    /// <summary>Different for each moment of a clip.</summary>
    public int mKeyEventIndex;

    /// <summary>Seconds from the start of the clip.</summary>
    public float mEventTime;

    /// <summary>Has its own size, whatever that of the bone.</summary>
    public bool mScale = true;

    public string mEffectName = "";

    /// <summary>Turns with the bone.</summary>
    public bool mRotation;

    public bool mbFront;

    internal string Clip => mAnimatorState[(mAnimatorState.IndexOf('.') + 1)..].Trim();
}

/// <summary>Hangs effects on the bones of a hero or creature while its clips play.</summary>
[Needs(typeof(Skeleton))]
public sealed class SkillAttachedEffect : Component
{
    private const string s_attachEventName = "OnSkillEvent";

    private ZqObjectPoolRes?[] _shown = [];
    private bool _wasHidden;

    public List<AttachEffectItem> mAttachList = [];

    /// <summary>-1 mirrors the model.</summary>
    public int ScaleX = 1;

    /// <summary>Gives back what the present clip has shown: the screen goes on to something else.</summary>
    public void OnInterrupt()
    {
        var clip = Object.Get<Skeleton>()?.Current()?.Clip.Name;
        for (var i = 0; i < _shown.Length; i++)
        {
            if (mAttachList[i].Clip == clip)
            {
                Release(i);
            }
        }
    }

    protected override void Created()
    {
        _shown = new ZqObjectPoolRes?[mAttachList.Count];
        foreach (var item in mAttachList.Where(static item => item.mEffectName.Length > 0))
        {
            ZqObjectPoolManager.GetInstance().CreateObjectPool(item.mEffectName, 1, bAppend: false);
        }
    }

    protected override void FirstFrame()
    {
        var skeleton = Object.Get<Skeleton>()!;
        var moments = mAttachList.ToLookup(static item => item.Clip, static item => new AnimationEventHelp(item.mEventTime, item.mKeyEventIndex));
        AnimationEventHelp.Insert(skeleton, s_attachEventName, moments);
        skeleton.Reached.Add(OnAnimEvent);
        skeleton.ScaleX = ScaleX;
    }

    /// <summary>Shown again, the model begins its clip anew.</summary>
    protected override void SwitchedOn()
    {
        if (_wasHidden && Object.Get<Skeleton>() is { } skeleton && skeleton.Current()?.Clip.Name is { } clip)
        {
            OnInterrupt();
            skeleton.ToSetUpPose();
            skeleton.Play(clip, loop: true);
        }
    }

    protected override void SwitchedOff() => _wasHidden = true;

    protected override void Destroyed() => Object.Get<Skeleton>()?.Reached.Remove(OnAnimEvent);

    private void OnAnimEvent(ClipCue cue)
    {
        var place = cue.Event.Name != s_attachEventName ? -1 : mAttachList.FindIndex(item =>
            item.mEffectName.Length > 0 && item.Clip == cue.Run.Clip.Name && item.mKeyEventIndex == (int)cue.Event.Value);
        if (place < 0 || Object.Get<Skeleton>() is not { } skeleton
            || skeleton.Follow(mAttachList[place].mSkeletonBone, mAttachList[place].mRotation) is not { } bone)
        {
            return;
        }

        var item = mAttachList[place];
        if (ActionRun.Take(item.mEffectName) is not { } effect)
        {
            Log.Error($"特效不存在|{item.mEffectName}");
            return;
        }

        if (skeleton.IgnoresTimeScale && effect.Object.GetBelow<Particles>() is { } particles)
        {
            particles.Object.Ensure<RealTimeParticle>();
        }

        effect.Object.SetParent(bone, keepWorld: false);
        (effect.Object.LocalPosition, effect.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        effect.Object.LocalScale = item.mScale ? Vector3.One : effect.Object.LocalScale;
        GameTool.PlayParticle(effect.Object, Object, item.mbFront, bAutoDestroy: false);
        effect.DelayRelease(EffectLength.Of(effect));
        _shown[place] = effect;
    }

    private void Release(int place)
    {
        if (_shown[place] is { mbFree: false } effect && effect.Exists())
        {
            ZqObjectPoolManager.GetInstance().Release(effect);
        }

        _shown[place] = null;
    }
}

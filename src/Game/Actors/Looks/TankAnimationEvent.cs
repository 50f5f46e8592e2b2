using Pimm.Game.Ui;

namespace Pimm.Game.Actors;

/// <summary>Does what the clips of a tank tell: shows its hits, and breaks it up when it has died.</summary>
public sealed class TankAnimationEvent : Component
{
    private const float Force = 130;
    private const float BurstSeconds = 4;

    private SceneObject? _attackHit;
    private SceneObject? _skillHit;

    /// <summary>Goes when the tank has died.</summary>
    public List<SceneObject> mDeathHideObjs { get; } = [];

    public void OnAttackBeginEvent() => Show(_attackHit);

    public void OnSkillBeginEvent() => Show(_skillHit);

    public void OnDeathFinishEvent() => mDeathHideObjs.ForEach(part => part.Active = false);

    public void OnDeathFinishEvent2()
    {
        Burst(comesBack: false);
        OnDeathFinishEvent();
    }

    /// <param name="comesBack">Only its pieces are seen to fly, the model itself stays as it is.</param>
    public void Burst(bool comesBack)
    {
        if (ZqObjectPoolManager.GetInstance().Aquire("TankBurst") is { } burst)
        {
            burst.Object.JumpTo(Object.Position);
            burst.DelayRelease(BurstSeconds);
        }

        Object.Ensure<TankFractureScript>().PlayFracturedEffect(Vector3.Zero, Force, comesBack);
    }

    protected override void Created()
    {
        (_attackHit, _skillHit) = (Object.Child("attackHitEffect"), Object.Child("skillHitEffect"));
        _attackHit.IfExists()?.Active = false;
        _skillHit.IfExists()?.Active = false;
        Object.Get<Skeleton>()?.Reached.Add(OnReached);
    }

    private static void Show(SceneObject? effect)
    {
        if (effect.Exists())
        {
            effect.Active = false;
            effect.Active = true;
        }
    }

    private void OnReached(ClipCue cue)
    {
        switch (cue.Event.Name)
        {
            case nameof(OnAttackBeginEvent):
                OnAttackBeginEvent();
                break;

            case nameof(OnSkillBeginEvent):
                OnSkillBeginEvent();
                break;

            case nameof(OnDeathFinishEvent):
                OnDeathFinishEvent();
                break;

            case nameof(OnDeathFinishEvent2):
                OnDeathFinishEvent2();
                break;
        }
    }
}

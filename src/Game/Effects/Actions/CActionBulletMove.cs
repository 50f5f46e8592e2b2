namespace Pimm.Game.Effects;

/// <summary>Shells of a skill with a delay: they land when the room lets it take effect.</summary>
public sealed class CActionBulletMove : CAction
{
    private readonly RunStep _volley;
    private readonly RunStep _fly;
    private readonly RunStep _land;

    public CActionBulletMove() => (_volley, _fly, _land) = (Volley, Fly, Land);

    /// <summary>Seconds between two shells.</summary>
    public string? mTimeInterval { get; init; }

    public string? mBulletCount { get; init; }

    public string? mEffectName { get; init; }

    public string? mEffectPos { get; init; }

    /// <summary>Seconds before the first one.</summary>
    public string? mDelayTime { get; init; }

    public string? mFinishEffectName { get; init; }

    public string? mFinishSoundName { get; init; }

    public string? mSoundName { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayEffect;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run) => run.After(Number(mDelayTime), _volley);

    private void Volley(ActionRun run, int number)
    {
        var (count, interval) = (Whole(mBulletCount, 1), Number(mTimeInterval));
        for (var i = 0; i < count; i++)
        {
            run.After(i * interval, _fly, i);
        }
    }

    private void Fly(ActionRun run, int number)
    {
        // Without a delay there is no moment at which they should land.
        if (run.GetCaster() is null || SkillDrive.Of(run.Data.mSKillID) is not { Kind: DriveKind.Delayed, Value: var delay }
            || ActionRun.Take(mEffectName) is not { } bullet)
        {
            return;
        }

        ActionRun.Put(bullet, run.HangPoint(mEffectPos).Position);
        run.Keep(number, bullet);
        var seconds = MathF.Max(delay - Number(mDelayTime), 0);
        StraightFlight.Begin(bullet.Object, run.Aim, seconds, run.Data.mNeedRotation ? 45 : null);
        ActionRun.Sound(mSoundName, null);
        run.After(seconds, _land, number);
    }

    private void Land(ActionRun run, int number)
    {
        if (run.Kept(number) is { } bullet && ActionRun.Take(mFinishEffectName) is { } hit)
        {
            ActionRun.Put(hit, bullet.Object.Position);
            hit.DelayRelease(EffectLength.Of(hit));
            ActionRun.Sound(mFinishSoundName, null);
        }

        run.Release(number);
        run.Finish();
    }
}

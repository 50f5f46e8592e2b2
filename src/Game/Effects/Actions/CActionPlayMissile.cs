using Pimm.Game.Actors;

namespace Pimm.Game.Effects;

/// <summary>Sends missiles to where the skill goes, or one to each enemy whom it reaches.</summary>
public sealed class CActionPlayMissile : CAction
{
    private const string AllEnemy = "AllEnemy";

    private readonly RunStep _launch;
    private readonly RunStep _fly;
    private readonly RunStep _land;

    public CActionPlayMissile() => (_launch, _fly, _land) = (Launch, Fly, Land);

    public CActionPlayMissile(string strPos, string strEffectName, string strEffectNameSJ, string strSoundNameSJ, string strPlayNum)
        : this() => (mEffectPos, mEffectName, mEffectNameSJ, mSoundNameSJ, mPlayCount) = (strPos, strEffectName, strEffectNameSJ, strSoundNameSJ, strPlayNum);

    public string? mStoringForceEffectName { get; init; }

    public string? mStoringForceSoundName { get; init; }

    /// <summary>Seconds in which force is gathered.</summary>
    public string? mDelayTime { get; init; }

    public string? mEffectName { get; init; }

    /// <summary>The hit.</summary>
    public string? mEffectNameSJ { get; init; }

    public string? mEffectPos { get; init; }

    public string? mSoundNameSJ { get; init; }

    /// <summary>A number, or "AllEnemy".</summary>
    public string? mPlayCount { get; init; }

    public string? mHeight { get; init; }

    /// <summary>Between two missiles: seconds for "AllEnemy", else milliseconds.</summary>
    public string? mPlayIntervalTime { get; init; }

    /// <summary>"Curve", "straightLine" or "Line".</summary>
    public string? mMoveType { get; init; }

    /// <summary>How long a line is seen, in seconds.</summary>
    public string? mDuration { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayCurve;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not null)
        {
            run.Charge(mStoringForceEffectName, mEffectPos, Number(mDelayTime), !string.IsNullOrEmpty(mDelayTime), _launch);
        }
    }

    private static void FindEnemies(ActionRun run)
    {
        if (TankActorManager.GetPlayer(run.Data.mTankHandleID) is not { } caster)
        {
            return;
        }

        foreach (var actor in TankActorManager.GetAllTank())
        {
            if (actor.mNPC && !caster.IsFriend(actor, actor.GetRoomSide()) && run.Reaches(actor.Object))
            {
                run.Targets.Add(actor.TankActorCenterTra("CENTER"));
            }
        }
    }

    private void Launch(ActionRun run, int number)
    {
        if (run.GetCaster() is null)
        {
            return;
        }

        var (count, interval) = (1, Number(mPlayIntervalTime));
        if (mPlayCount == AllEnemy)
        {
            FindEnemies(run);
            count = run.Targets.Count;
        }
        else
        {
            (count, interval) = (Whole(mPlayCount, 1), interval * 0.001f);
        }

        for (var i = 0; i < count; i++)
        {
            run.After(i * interval, _fly, i);
        }
    }

    private void Fly(ActionRun run, int number)
    {
        if (run.GetCaster() is null)
        {
            return;
        }

        var point = run.HangPoint(mEffectPos);
        var target = number < run.Targets.Count ? run.Targets[number].IfExists() : null;
        var (from, to, seconds) = (point.Position, target?.Position ?? run.Aim, 0f);
        if (ActionRun.Take(mEffectName) is { } missile)
        {
            ActionRun.Put(missile, from);
            run.Keep(number, missile);
            switch (mMoveType)
            {
                case null or "" or "Curve":
                    seconds = SkillStage.Flights<SkillMissileEffect>().DoAction(run.SpeedTo(from, to), from, to, missile.Object, true);
                    break;

                case "straightLine":
                    seconds = Vector3.Distance(from, to) / run.SpeedTo(from, to);
                    StraightFlight.Begin(missile.Object, to, seconds, run.Data.mNeedRotation ? 1 : null);
                    break;

                case "Line":
                    // It bursts at its far end.
                    missile.Object.Position = to;
                    missile.Object.Ensure<SkillChainLight2>().SetDisplay(point, target);
                    seconds = Number(mDuration);
                    break;
            }
        }

        run.After(seconds, _land, number);
    }

    private void Land(ActionRun run, int number) => run.Impact(number, mEffectNameSJ, mSoundNameSJ);
}

namespace Pimm.Game.Effects;

/// <summary>Throws something in a curve to where the skill goes; several of them land around it.</summary>
public sealed class CActionPlayCurve : CAction
{
    private const float Highest = 5;

    private readonly RunStep _launch;
    private readonly RunStep _land;

    public CActionPlayCurve() => (_launch, _land) = (Launch, Land);

    public CActionPlayCurve(string strPos, string strEffectName, string strEffectNameSJ, string strSoundNameSJ, string strPlayNum)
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

    public string? mPlayCount { get; init; }

    public string? mHeight { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayCurve;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not null)
        {
            run.Charge(mStoringForceEffectName, mEffectPos, Number(mDelayTime), !string.IsNullOrEmpty(mDelayTime), _launch);
        }
    }

    private void Launch(ActionRun run, int number)
    {
        if (run.GetCaster() is null)
        {
            return;
        }

        var (from, to) = (run.HangPoint(mEffectPos).Position, run.Aim);
        var (count, height) = (Whole(mPlayCount, 1), (int)MathF.Min(Number(mHeight, Highest), Highest));
        for (var i = 0; i < count; i++)
        {
            var seconds = 0f;
            if (ActionRun.Take(mEffectName) is { } flying)
            {
                ActionRun.Put(flying, from);
                seconds = SkillStage.Flights<SkillCurveEffect>().DoAction(run.SpeedTo(from, to), from, to, flying.Object, null, count > 1, height, true);
                run.Keep(i, flying);
            }

            run.After(seconds, _land, i);
        }
    }

    private void Land(ActionRun run, int number) => run.Impact(number, mEffectNameSJ, mSoundNameSJ);
}

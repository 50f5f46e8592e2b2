namespace Pimm.Game.Effects;

/// <summary>Fires at where the skill goes, nearly straight; several shots follow each other.</summary>
public sealed class CActionPlayStraightAttack : CAction
{
    private const float Interval = 0.4f;

    /// <summary>What has arrived is seen for a moment before it bursts.</summary>
    private const float Rest = 0.2f;

    private readonly RunStep _launch;
    private readonly RunStep _fly;
    private readonly RunStep _land;

    public CActionPlayStraightAttack() => (_launch, _fly, _land) = (Launch, Fly, Land);

    public string? mStoringForceEffectName { get; init; }

    public string? mStoringForceSoundName { get; init; }

    /// <summary>Milliseconds.</summary>
    public string? mStoringForceTime { get; init; }

    public string? mEffectName { get; init; }

    /// <summary>The hit.</summary>
    public string? mEffectNameSJ { get; init; }

    public string? mEffectPos { get; init; }

    public string? mSoundNameSJ { get; init; }

    public string? mPlayCount { get; init; }

    public string? mHight { get; init; }

    /// <summary>"true" turns what flies along its way; so does leaving it out.</summary>
    public string? mRotation { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayCurve;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not null)
        {
            var isSet = !string.IsNullOrEmpty(mStoringForceTime);
            run.Charge(mStoringForceEffectName, mEffectPos, Number(mStoringForceTime) / 1000, isSet, _launch, turns: false);
        }
    }

    private void Launch(ActionRun run, int number)
    {
        var count = Whole(mPlayCount, 1);
        for (var i = 0; i < count; i++)
        {
            run.After(i * Interval, _fly, i);
        }
    }

    private void Fly(ActionRun run, int number)
    {
        if (run.GetCaster() is null)
        {
            return;
        }

        var (from, to, seconds) = (run.HangPoint(mEffectPos).Position, run.Aim, 0f);
        if (ActionRun.Take(mEffectName) is { } flying)
        {
            ActionRun.Put(flying, from);
            var turns = string.IsNullOrEmpty(mRotation) || mRotation == "true";
            seconds = SkillStage.Flights<SkillCurveEffect>()
                .DoAction(run.SpeedTo(from, to), from, to, flying.Object, null, Whole(mPlayCount, 1) > 1, Whole(mHight, 1), turns);
            run.Keep(number, flying);
        }

        run.After(seconds + Rest, _land, number);
    }

    private void Land(ActionRun run, int number) => run.Impact(number, mEffectNameSJ, mSoundNameSJ);
}

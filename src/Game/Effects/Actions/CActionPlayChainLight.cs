using Pimm.Game.Actors;
using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>Lightning that jumps from the tank to an enemy, from there to the next one, and so on to the last whom the skill reaches.</summary>
public sealed class CActionPlayChainLight : CAction
{
    private readonly RunStep _jump;

    public CActionPlayChainLight() => _jump = Jump;

    public string? mStoringForceEffectName { get; init; }

    public string? mStoringForceSoundName { get; init; }

    /// <summary>Milliseconds.</summary>
    public string? mStoringForceTime { get; init; }

    /// <summary>One jump; it has a <see cref="SkillChainLightning"/>.</summary>
    public string? mEffectName { get; init; }

    public string? mEffectSound { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayEffect;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not null)
        {
            run.Targets.AddRange(TankActorManager.GetEnemyTankObj(TankActorManager.GetPlayer(run.Data.mTankHandleID)).Where(run.Reaches));
            run.Charge(mStoringForceEffectName, "", Number(mStoringForceTime) / 1000, !string.IsNullOrEmpty(mStoringForceTime), _jump);
        }
    }

    /// <param name="number">The place of the target in the list.</param>
    private void Jump(ActionRun run, int number)
    {
        // Whoever has left the field since is passed over.
        while (number < run.Targets.Count && !run.Targets[number].Exists())
        {
            number++;
        }

        var last = run.Targets.Take(number).LastOrDefault(static target => target.Exists());
        if (number >= run.Targets.Count || run.GetCaster() is null || ActionRun.Take(mEffectName) is not { } effect)
        {
            return;
        }

        if (!effect.Object.Has<SkillChainLightning>(out var bolt))
        {
            ZqObjectPoolManager.GetInstance().Release(effect);
            return;
        }

        run.Hold();
        ActionRun.Put(effect, effect.Object.Position);
        bolt.PlaySkillAnimation(
            last ?? run.HangPoint(""),
            run.Targets[number],
            _ => Jump(run, number + 1),
            over =>
            {
                ZqObjectPoolManager.GetInstance().Release(over);
                run.Let();
            });
    }
}

using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>Shows an effect at a point of the tank, or where the skill goes. It lasts as long as its template says.</summary>
public sealed class CActionPlayEffect : CAction
{
    /// <summary>In place of a point of the model: where the skill goes.</summary>
    public const string UsePoint = "USEPOINT";

    private readonly RunStep _show;

    public CActionPlayEffect() => _show = Show;

    public CActionPlayEffect(string strPos, string strEffectName)
        : this() => (mEffectPos, mEffectName) = (strPos, strEffectName);

    public string? mStoringForceEffectName { get; init; }

    public string? mStoringForceSoundName { get; init; }

    /// <summary>Milliseconds.</summary>
    public string? mStoringForceTime { get; init; }

    public string? mEffectName { get; init; }

    public string? mEffectPos { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayEffect;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not null)
        {
            run.Charge(mStoringForceEffectName, mEffectPos, Number(mStoringForceTime) / 1000, !string.IsNullOrEmpty(mStoringForceTime), _show);
        }
    }

    private void Show(ActionRun run, int number)
    {
        if (run.GetCaster() is null)
        {
            return;
        }

        if (ActionRun.Take(mEffectName) is not { } effect)
        {
            Log.Error($"effect:{mEffectName}is null!");
            return;
        }

        if (mEffectPos == UsePoint)
        {
            if (run.Data.mEndPos == Vector3.Zero)
            {
                // The skill goes nowhere, so there is no place for it.
                ZqObjectPoolManager.GetInstance().Release(effect);
                return;
            }

            ActionRun.Put(effect, run.Data.mEndPos);
            run.Turn(effect);
        }
        else
        {
            run.Hang(effect, run.HangPoint(mEffectPos));
        }

        if (effect.Object.Has<EffectTimeScript>(out var time))
        {
            run.Keep(0, effect);
            run.After(time.mEffectTime, static (run, number) =>
            {
                run.Finish();
                run.Release(number);
            });
        }
        else
        {
            // Nobody waits for it, but it is to be seen.
            effect.DelayRelease(ActionRun.ImpactSeconds);
        }
    }
}

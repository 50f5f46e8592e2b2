using Pimm.Engine.Drawing;
using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>Four shadows fight around the tank as long as the skill lasts.</summary>
public sealed class CActionShadowAttack : CAction
{
    private static readonly (Vector3 Place, string Clip)[] Shadows =
        [(new(2, 0, 0), "attack"), (new(-2, 0, 0), "skill01"), (new(0, 0, 2), "attack"), (new(0, 0, -2), "skill02")];

    public string? mShadowSamuraiEffect { get; init; }

    public string? mShadowSamuraiSound { get; init; }

    public string? mFinishEffect { get; init; }

    public string? mFinishSound { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayEffect;

    public override void DoAction(ActionRun run)
    {
        var (shown, seconds) = (0, (SkillFactory.GetInstance().GetSkillItem(run.Data.mSKillID)?.mSkillContinuousTime ?? 0) * 0.001f);
        foreach (var (place, clip) in Shadows)
        {
            if (run.GetCaster() is { } caster && ActionRun.Take(mShadowSamuraiEffect) is { } shadow)
            {
                ActionRun.Put(shadow, caster.Position + place);
                shadow.Object.LocalRotation = run.HangPoint("BOTTOM").Rotation;
                shadow.Object.GetBelow<Skeleton>()?.Play(clip, loop: true);
                shadow.Object.GetAllBelow<Model>().ForEach(static part => part.Material.Color = new Color(0.5f, 0.5f, 0.5f, 1));
                ActionRun.Sound(mShadowSamuraiSound, null);
                run.Keep(shown++, shadow);
            }
        }

        run.After(seconds, static (run, _) =>
        {
            for (var i = 0; i < Shadows.Length; i++)
            {
                run.Release(i);
            }
        });
    }
}

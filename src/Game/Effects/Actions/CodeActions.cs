using System.Globalization;
using Pimm.Engine.Drawing;

namespace Pimm.Game.Effects;

/// <summary>Shows an effect for as long as its particles come. Only code makes it.</summary>
public sealed class CActionPlayTraEffect(string strPos, string strEffectName) : CAction
{
    public string mEffectPos { get; } = strPos;

    public string mEffectName { get; } = strEffectName;

    public override enActionType GetActionType() => enActionType.enActionType_PlayEffect;

    public override string GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is null || ActionRun.Take(mEffectName) is not { } effect)
        {
            return;
        }

        run.Hang(effect, run.HangPoint(mEffectPos));
        run.Keep(0, effect);
        run.After(effect.Object.GetBelow<Particles>()?.Duration ?? 0, static (run, number) => run.Release(number));
    }
}

/// <summary>Waits. Only code makes it.</summary>
public sealed class CActionWaitTime(float fWaitTime) : CAction
{
    /// <summary>Seconds.</summary>
    public float mWaitTime { get; } = fWaitTime;

    public override enActionType GetActionType() => enActionType.enActionType_WaitTime;

    public override string GetActionDes() => mWaitTime.ToString(CultureInfo.InvariantCulture);

    public override void DoAction(ActionRun run) => run.After(mWaitTime, static (_, _) => { });
}

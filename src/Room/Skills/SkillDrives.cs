using Pimm.Room.Framework;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills;

/// <summary>
/// When a cast takes effect: at once, after a while, or several times. Every owner of a skill has a drive of its own, which
/// knows the casts under way.
/// </summary>
internal abstract class SkillDrive_Base
{
    /// <summary>Whose casts these are.</summary>
    protected Skill m_pSkill { get; private set; } = null!;

    protected IEntity? Master() => Global.getEntityFromHandle(m_pSkill.getMaster());

    /// <summary>Whether a cast still has to take effect.</summary>
    public virtual bool IsBusy => false;

    public virtual void initlize(Skill skill) => m_pSkill = skill;

    /// <summary>Begins a cast.</summary>
    public abstract void driveSkill(FastPropset2 ctx);

    /// <summary>A drive without casts, for another owner.</summary>
    public abstract SkillDrive_Base clone();

    /// <summary>The caster has died.</summary>
    public virtual void OnEventDead()
    {
    }

    /// <summary>Drops all casts.</summary>
    public virtual void Release()
    {
    }

    public static SkillDrive_Base? parseSkillDrive(string[] cell) => cell switch
    {
        ["延迟执行", var delay] => new SkillDrive_Delay(Int(delay) * 0.001f, bDeathInterrupt: true, bBanMove: true),
        ["立即执行", ..] => new SkillDrive_Instant(),
        ["抛物线" or "直线", var speed, var more] => new SkillDrive_CurveFly(Float(speed), Property(more)),
        ["抛物线" or "直线", var speed, ..] => new SkillDrive_CurveFly(Float(speed), 0),
        ["多次抛物线", var interval, var count, var speed, var more] => new SkillDrive_CurveFlyTimer(Int(interval), Int(count), Float(speed), Property(more)),
        ["多次抛物线", var interval, var count, var speed, ..] => new SkillDrive_CurveFlyTimer(Int(interval), Int(count), Float(speed), 0),
        ["多次生效", var delayed, var count, var interval] => new SkillDrive_Timer(Int(delayed) == 0 ? 0 : 1, Int(interval), Int(count), 0),
        ["多次生效", var delayed, var count, var interval, var more] =>
            new SkillDrive_Timer(Int(delayed) == 0 ? 0 : 1, Int(interval), Int(count), KnownProperty(more)),
        _ => null,
    };
}

/// <summary>At once, inside the cast.</summary>
internal sealed class SkillDrive_Instant : SkillDrive_Base
{
    public override void driveSkill(FastPropset2 ctx) => m_pSkill.continueSkill(ctx);

    public override SkillDrive_Base clone() => new SkillDrive_Instant();
}

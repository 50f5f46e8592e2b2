using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <summary>After a while. Several casts can be under way.</summary>
/// <param name="bDeathInterrupt">Whether casts end with their caster. Those of NPCs always do.</param>
/// <param name="bBanMove">Whether the caster stands still until then.</param>
internal class SkillDrive_Delay(float delayTime, bool bDeathInterrupt, bool bBanMove) : SkillDrive_Base
{
    private const int MostCasts = 5;

    /// <summary>The oldest comes first.</summary>
    private readonly List<Countdown> m_UsedTimers = [];

    private bool _isOfNpc;

    public override bool IsBusy => m_UsedTimers.Count > 0;

    public override void initlize(Skill skill)
    {
        base.initlize(skill);
        _isOfNpc = Master()?.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Npc;
    }

    public override void driveSkill(FastPropset2 ctx) => Begin(ctx, delayTime);

    public override SkillDrive_Base clone() => new SkillDrive_Delay(delayTime, bDeathInterrupt, bBanMove);

    public override void OnEventDead()
    {
        if (bDeathInterrupt || _isOfNpc)
        {
            Release();
        }
    }

    public override void Release()
    {
        while (m_UsedTimers.Count > 0)
        {
            killTimer(m_UsedTimers[0]);
        }
    }

    protected void Begin(FastPropset2 ctx, float seconds)
    {
        if (m_UsedTimers.Count == MostCasts)
        {
            killTimer(m_UsedTimers[0]);
        }

        Countdown? timer = null;
        timer = m_pSkill.Timers.Start(seconds, () =>
        {
            killTimer(timer!);
            m_pSkill.continueSkill(ctx);
        });
        m_UsedTimers.Add(timer);
        Hold(1);
    }

    /// <summary>However a cast ends, its caster may move again.</summary>
    private void killTimer(Countdown timer)
    {
        timer.Stop();
        m_UsedTimers.Remove(timer);
        Hold(-1);
    }

    private void Hold(int change)
    {
        if (bBanMove && Master() is { } master)
        {
            master.setProperty(PROP_ENTITY_BAN_MOVE, master.getProperty(PROP_ENTITY_BAN_MOVE, 0) + change);
        }
    }
}

using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills;

/// <summary>Several times, one after the other. The context tells the how manieth it is, from 0. A new cast ends the one before.</summary>
/// <param name="iDelayTime">Seconds before the first time.</param>
/// <param name="iInterval">Seconds between two times.</param>
/// <param name="iAddPropId">A property of the caster that adds to the number of times; 0 for none.</param>
internal class SkillDrive_Timer(int iDelayTime, int iInterval, int iLoopCnt, int iAddPropId) : SkillDrive_Base
{
    protected int m_iInterval => iInterval;

    protected int m_iLoopCnt => iLoopCnt;

    private FastPropset2 mPreCtx = null!;
    private Countdown? m_timer;

    protected int m_iActiveCnt { get; private set; }

    public override bool IsBusy => m_timer is { IsRunning: true };

    public override void driveSkill(FastPropset2 ctx)
    {
        m_timer?.Stop();
        (mPreCtx, m_iActiveCnt) = (ctx, 0);
        m_timer = m_pSkill.Timers.Start(iDelayTime, onTimer1);
    }

    public override SkillDrive_Base clone() => new SkillDrive_Timer(iDelayTime, iInterval, iLoopCnt, iAddPropId);

    public override void OnEventDead() => Release();

    public override void Release() => m_timer?.Stop();

    protected virtual void Activate(FastPropset2 ctx) => m_pSkill.continueSkill(ctx);

    private void onTimer1()
    {
        m_timer = m_pSkill.Timers.Start(iInterval, onTimer2, repeats: true);
        onTimer2();
    }

    private void onTimer2()
    {
        var run = m_timer;
        mPreCtx.setFloat(PROP_EFFECT_ADDFVALUE, m_iActiveCnt);
        Activate(mPreCtx);

        // What it did may have begun a new cast.
        if (run == m_timer)
        {
            m_iActiveCnt++;
            if (Master() is not { } master || m_iActiveCnt >= iLoopCnt + (iAddPropId > 0 ? master.getProperty(iAddPropId, 0) : 0))
            {
                run?.Stop();
            }
        }
    }
}

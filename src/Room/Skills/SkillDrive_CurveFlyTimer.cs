using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills;

/// <summary>Several missiles, one after the other, the first three a little apart. Each takes effect when it lands.</summary>
internal sealed class SkillDrive_CurveFlyTimer(int iInterval, int iLoopCnt, float speed, int iAddProp) : SkillDrive_Timer(0, iInterval, iLoopCnt, 0)
{
    /// <summary>How far each missile lands from the one before.</summary>
    private static readonly Vector2[] c_stPos = [new(-0.6f, -0.6f), new(0.6f, 1.2f), new(0.6f, -1.2f)];

    private readonly List<Countdown> m_lstEffects = [];
    private float m_flightTime;

    public override bool IsBusy => base.IsBusy || m_lstEffects.Count > 0;

    public override void driveSkill(FastPropset2 ctx)
    {
        if (Master() is { } master)
        {
            var (from, to) = SkillDrive_CurveFly.Way(master, ctx);
            var top = (from + to) / 2 + new Vector3(0, Vector3.Distance(from, to) / 2, 0);
            m_flightTime = SkillDrive_CurveFly.FlightTime(master, calcBezierLength(from, top, to), speed, iAddProp);
            base.driveSkill(ctx);
        }
    }

    public override SkillDrive_Base clone() => new SkillDrive_CurveFlyTimer(m_iInterval, m_iLoopCnt, speed, iAddProp);

    public override void Release()
    {
        base.Release();
        m_lstEffects.ForEach(static landing => landing.Stop());
        m_lstEffects.Clear();
    }

    protected override void Activate(FastPropset2 ctx)
    {
        if (m_iActiveCnt < c_stPos.Length)
        {
            ctx.setFloat(PROP_EFFECT_XPOS, ctx.getFloat(PROP_EFFECT_XPOS, 0) + c_stPos[m_iActiveCnt].X);
            ctx.setFloat(PROP_EFFECT_ZPOS, ctx.getFloat(PROP_EFFECT_ZPOS, 0) + c_stPos[m_iActiveCnt].Y);
        }

        var shot = new FastPropset2(ctx);
        Countdown? landing = null;
        landing = m_pSkill.Timers.Start(m_flightTime, () =>
        {
            m_lstEffects.Remove(landing!);
            m_pSkill.continueSkill(shot);
        });
        m_lstEffects.Add(landing);

        // Clients know of the first one from the cast.
        if (m_iActiveCnt > 0)
        {
            Master()?.Battle()?.userSkillExt(shot, m_pSkill);
        }
    }

    /// <summary>About as long as the arc.</summary>
    private static float calcBezierLength(Vector3 from, Vector3 top, Vector3 to)
    {
        const int Chords = 9;
        var (length, last) = (0f, from);
        for (var i = 1; i <= Chords; i++)
        {
            var t = i * 0.1f;
            var next = (1 - t) * (1 - t) * from + 2 * t * (1 - t) * top + t * t * to;
            length += Vector3.Distance(last, next);
            last = next;
        }

        return length;
    }
}

using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <summary>
/// What an entity has begun and that goes on after a while: casts under way, buffs that end. It waits at least until the
/// next step, and stands still in a skill's pause, unless the pause leaves out the entity.
/// </summary>
internal sealed class Countdowns(IEntity owner)
{
    private readonly List<Countdown> m_running = [];

    /// <param name="repeats">Whether it begins again whenever it has run out.</param>
    public Countdown Start(float seconds, Action whenOver, bool repeats = false)
    {
        var countdown = new Countdown(seconds, whenOver, repeats);
        m_running.Add(countdown);
        return countdown;
    }

    public void Tick()
    {
        var time = m_running.Count == 0 ? 0 : owner.getProperty(PROP_ENTITY_IGNORE_TIMESCALE, 0) == 1 ? Clock.RealFrameTime : Clock.FrameTime;
        if (time <= 0)
        {
            return;
        }

        // What runs out may begin others, which wait for the next step, or end the owner.
        for (int i = 0, known = m_running.Count; i < known && i < m_running.Count; i++)
        {
            m_running[i].Tick(time);
        }

        m_running.RemoveAll(static countdown => !countdown.IsRunning);
    }

    public void Clear()
    {
        m_running.ForEach(static countdown => countdown.Stop());
        m_running.Clear();
    }
}

/// <summary>One of the <see cref="Countdowns"/>.</summary>
internal sealed class Countdown(float seconds, Action whenOver, bool repeats)
{
    /// <summary>So that a second of 25 steps takes 25 of them.</summary>
    private const float Rounding = 0.001f;

    private readonly float m_originalTimer = seconds;
    private float m_timer = seconds;

    public bool IsRunning { get; private set; } = true;

    /// <summary>Milliseconds.</summary>
    public int Left => IsRunning ? (int)(Math.Max(m_timer, 0) * 1000) : 0;

    public void Stop() => IsRunning = false;

    public void Tick(float time)
    {
        if (!IsRunning || (m_timer -= time) > Rounding)
        {
            return;
        }

        m_timer = m_originalTimer;
        IsRunning = repeats;
        whenOver();
    }
}

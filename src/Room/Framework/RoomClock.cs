namespace Pimm.Room.Framework;

/// <summary>The time of a battle: the wall clock when it began, from then on counted in steps.</summary>
public sealed class RoomClock(long begin)
{
    /// <summary>In milliseconds.</summary>
    public const int StepLength = 40;

    private long m_steps;

    /// <summary>Milliseconds since 1970, as the clocks of this place show them.</summary>
    public long Now => begin + m_steps * StepLength;

    /// <summary>Starts at the local time of now.</summary>
    public static RoomClock Start() => new((DateTime.Now.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond);

    /// <summary>For whoever runs the room, once a tick.</summary>
    public void Step() => m_steps++;
}

namespace Pimm.Engine;

/// <summary>A clip that plays, or has played, on a track of a skeleton.</summary>
public sealed class ClipRun(SkeletonClip clip, bool loops, int track)
{
    public SkeletonClip Clip { get; } = clip;

    public bool Loops { get; } = loops;

    public int Track { get; } = track;

    /// <summary>Seconds since it began, all rounds together.</summary>
    public float Time { get; set; }

    /// <summary>It has come to its end and shows its last pose.</summary>
    public bool IsOver { get; internal set; }

    internal int Rounds { get; set; }

    internal float InRound => Time - Rounds * Clip.Length;

    /// <summary>Events up to this time of the round have been told.</summary>
    internal float ToldUntil { get; set; } = -1;
}

/// <summary>An event that a clip has reached.</summary>
public sealed record ClipCue(ClipRun Run, ClipEvent Event);

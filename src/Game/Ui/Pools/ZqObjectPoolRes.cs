namespace Pimm.Game.Ui;

/// <summary>Marks an instance of a pool and knows where it belongs.</summary>
public sealed class ZqObjectPoolRes : Component
{
    /// <summary>Kept, since a battle asks for it with each shot.</summary>
    private readonly Action _release;

    public ZqObjectPoolRes() => _release = DelayReleaseSelf;

    /// <summary>What it is a copy of.</summary>
    [NotAValue]
    public Template? mPrefab { get; internal set; }

    /// <summary>It waits in its pool.</summary>
    public bool mbFree { get; internal set; }

    /// <summary>Stays where it is among the widgets when it is released.</summary>
    [NotAValue]
    public bool mbUI { get; set; }

    /// <summary>Gives the instance back after some seconds of game time, unless that has happened by then.</summary>
    public void DelayRelease(float time) => After(time, _release);

    public void DelayReleaseSelf() => ZqObjectPoolManager.GetInstance().Release(this);

    /// <summary>A release that was planned for the last user must not take it away from the next.</summary>
    internal void Pass(bool isFree)
    {
        Cancel(_release);
        mbFree = isFree;
        Object.Active = !isFree;
    }
}

namespace Pimm.Game.Battle;

/// <summary>Who holds a point of the current battle.</summary>
public sealed class StandInfo
{
    public int mID { get; init; }

    public bool mHold { get; set; }

    public int mSide { get; set; }
}

namespace Pimm.Game.Screens.Hall;

/// <summary>A red dot of the hall. The lower its rank, the sooner a new player sees it.</summary>
public sealed class HallDot : Component
{
    public int Rank { get; set; }

    /// <summary>Comes before all others: somebody waits for the player.</summary>
    [NotAValue]
    public bool IsUrgent { get; set; }
}

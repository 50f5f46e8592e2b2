namespace Pimm.Game.Screens.Hall;

/// <summary>A red dot of the hall. The lower its rank, the sooner a new player sees it.</summary>
public sealed class HallDot : Component
{
    public int Rank { get; set; }
}

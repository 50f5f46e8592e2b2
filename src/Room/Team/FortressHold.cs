
namespace Pimm.Room.Team;

/// <summary>Who owns a hold point, and who is taking it.</summary>
internal sealed class FortressHold
{
    /// <summary>Below 0: nobody.</summary>
    public int iOwnSide { get; set; }

    /// <summary>When the point last paid its owner, in seconds.</summary>
    public int iLastScoreTime { get; set; }

    /// <summary>The tank that is taking the point.</summary>
    public HEntity? hOperator { get; set; }

    /// <summary>When it began, in seconds.</summary>
    public int operateTime { get; set; }

    public void ClearOperator() => (hOperator, operateTime) = (null, 0);
}

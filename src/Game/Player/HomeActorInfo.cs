namespace Pimm.Game.Player;

/// <summary>What the main hall shows of the player.</summary>
public sealed class HomeActorInfo
{
    public int iHeadID;
    public string strActorName = "";

    /// <summary>Tier of the team.</summary>
    public int iDuanweiID;

    /// <summary>Tier of the player.</summary>
    public int iJobID;

    public int iLevel;
}

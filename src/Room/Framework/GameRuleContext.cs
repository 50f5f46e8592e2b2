namespace Pimm.Room.Framework;

/// <summary>What a new room is to be.</summary>
public sealed class GameRuleContext
{
    /// <summary>A value of RoomGameRule.</summary>
    public int iRuleID;

    /// <summary>Ids of the players of each side.</summary>
    public List<string> redSideList = [];
    public List<string> blueSideList = [];

    /// <summary>Set up by the players themselves.</summary>
    public bool bCustomRoom;

    /// <summary>Row of the table Scene, or 0: the room draws one.</summary>
    public int iMapID;

    public bool bGuide;
    public bool bNewPlayerGame;
    public int iResetSec;
    public int iGoldLimit;
    public bool bPlayerDIYMap;

    /// <summary>The side's own map, as map text, and who made it.</summary>
    public string redSideMap = "";
    public string blueSideMap = "";
    public string redSidePlayer = "";
    public string blueSidePlayer = "";

    public int iRedCrystalID;
    public int iBlueCrystalID;
    public int iSourceLimit;
    public int iIronLimit;
    public bool bGuideBattle;

    /// <summary>The level to play, or 0.</summary>
    public int iGamePVENodeID;

    public bool bClientGame;
    public int iMedalLimit;
}

/// <summary>A running room, for the servers that list them.</summary>
public sealed class GameInfo
{
    public string strGameUUID = "";
    public string strGameObjectAddress = "";
    public List<string> userList = [];
    public bool bLearnGame;
    public int iRuleID;
    public int iLeftSecond;
    public bool bCustomGame;
    public int iSegment;
    public int iTeamSegment;
    public bool bNewPlayer;
    public int iGameSecondType;
    public int iWeightValue;
}

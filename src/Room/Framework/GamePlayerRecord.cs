using Pimm.Shared.Protocol;

namespace Pimm.Room.Framework;

/// <summary>One player of a room, human or robot.</summary>
public sealed class GamePlayerRecord
{
    public string strUUID = "";
    public string strNickName = "";

    /// <summary>Address of the connection. Only the player at this machine has one, and hears what the room says.</summary>
    public string strRs = "";

    /// <summary>Must not be 0 for a player who is to hear anything.</summary>
    public long conid;

    public int iVersion;
    public AccountSegment? strSegmengInfo;
    public GameTankData useTank = new();

    /// <summary>With whom he has come. Meanwhile he may fight with another one.</summary>
    public int FirstTank;

    /// <summary>0 red, 1 blue.</summary>
    public int iRedBlutSide;

    public bool bLocalRobot;
    public string strCountry = "";
    public string strRegion = "";
    public int iRunePageID;
    public bool bBoss;

    /// <summary>The valiant points that a robot plays like.</summary>
    public int iCurRobotValiant;

    /// <summary>The line-up to play with: 0 against players, 1 for levels, 2 against bosses.</summary>
    public int iCommanderListIndex;

    public AccountAssets? accAssets;
    public IReadOnlyList<stRuneList> lstRuneList = [];
}

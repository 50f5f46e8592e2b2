/*
 * Hands a whole battle to the client that will run it. CMD_CREATE_GAME_SC wraps one
 * stGameRuleContext with free key and value settings and the ID under which the end is reported
 * later. The context names mode, map and level and holds a player list per side; a stGamePlayer in
 * turn carries the tank, cards, runes and connection of that player. Since the data is a snapshot
 * with everything nested, the sender must fill these parts before sending, and nothing here checks
 * them.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_CREATE_GAME_SC : Extensible
{
    /// <summary>
    /// Required but nullable: IsRequired can't make up an object, and protobuf-net leaves a null
    /// one out. Set it before sending, and test it after reading.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public stGameRuleContext? gameContext { get; set; }
    [ProtoMember(2)] public List<stclientParam> lstclientParam { get; } = [];
    /// <summary>Names the battle when its end is told.</summary>
    [ProtoMember(3), DefaultValue("")] public string strGameUUID { get; set; } = "";
}

/// <summary>All that the client needs to run a battle for the server.</summary>
[ProtoContract]
public sealed class stGameRuleContext : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomGameRule iRuleID { get; set; }
    /// <summary>
    /// The side is given twice, by the list a player is in and by stGamePlayer.iSide; keep the two
    /// in agreement.
    /// </summary>
    [ProtoMember(2)] public List<stGamePlayer> redSideList { get; } = [];
    [ProtoMember(3)] public List<stGamePlayer> blueSideList { get; } = [];
    [ProtoMember(4, IsRequired = true)] public int iMapID { get; set; }
    /// <summary>The level to play, or 0.</summary>
    [ProtoMember(5, IsRequired = true)] public int iGamePVENodeID { get; set; }
    /// <summary>Set up by the players themselves.</summary>
    [ProtoMember(6, IsRequired = true)] public bool bCustomRoom { get; set; }
    [ProtoMember(7, IsRequired = true)] public bool bGuide { get; set; }
    [ProtoMember(8, IsRequired = true)] public bool bNewPlayerGame { get; set; }
    [ProtoMember(9, IsRequired = true)] public bool bPlayerDIYMap { get; set; }
    [ProtoMember(10, IsRequired = true)] public bool bGuideBattle { get; set; }
    /// <summary>The side's own map, as map text.</summary>
    [ProtoMember(11, IsRequired = true)] public string redSideMap { get; set; } = "";
    [ProtoMember(12, IsRequired = true)] public string blueSideMap { get; set; } = "";
    /// <summary>Who made the map.</summary>
    [ProtoMember(13, IsRequired = true)] public string redSidePlayer { get; set; } = "";
    [ProtoMember(14, IsRequired = true)] public string blueSidePlayer { get; set; } = "";
    [ProtoMember(15, IsRequired = true)] public int iRedCrystalID { get; set; }
    [ProtoMember(16, IsRequired = true)] public int iBlueCrystalID { get; set; }
}

[ProtoContract]
public sealed class stGamePlayer : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strMap { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strNickName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public AccountSegment? segmentData { get; set; }
    [ProtoMember(5, IsRequired = true)] public AccountAssets? AssetsData { get; set; }
    /// <summary>
    /// Null until set, like segmentData and AssetsData, so code that reads a player has to check
    /// these three.
    /// </summary>
    [ProtoMember(6, IsRequired = true)] public stGameTankData? gameTank { get; set; }
    [ProtoMember(7)] public List<stTankCard> lstCard { get; } = [];
    [ProtoMember(8, IsRequired = true)] public RoomSide iSide { get; set; }
    /// <summary>Played by the battle room itself.</summary>
    [ProtoMember(10, IsRequired = true)] public bool bLocalRobot { get; set; }
    [ProtoMember(11, IsRequired = true)] public string strCountry { get; set; } = "";
    [ProtoMember(12, IsRequired = true)] public string strRegion { get; set; } = "";
    /// <summary>The server that holds the player's connection.</summary>
    [ProtoMember(13, IsRequired = true)] public string strRs { get; set; } = "";
    /// <summary>The player's connection on that server.</summary>
    [ProtoMember(14, IsRequired = true)] public int conid { get; set; }
    /// <summary>
    /// Optional from here on, apart from nothing in the numbers above: a 0 or false is left out and
    /// reads back the same.
    /// </summary>
    [ProtoMember(15)] public int iVersion { get; set; }
    [ProtoMember(16)] public int iRunePageID { get; set; }
    [ProtoMember(17)] public bool bBoss { get; set; }
    /// <summary>The valiant points that a robot plays like.</summary>
    [ProtoMember(18)] public int iCurRobotValiant { get; set; }
    /// <summary>The line-up to play with: 0 against players, 1 for levels, 2 against bosses.</summary>
    [ProtoMember(19)] public int iCommanderListIndex { get; set; }
    [ProtoMember(20)] public List<stRuneList> lstRuneList { get; } = [];
}

[ProtoContract]
public sealed class stGameTankData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iLevel { get; set; }
    /// <summary>Item by slot.</summary>
    [ProtoMember(3)] public List<stclientParamInt> lstequipMap { get; } = [];
    [ProtoMember(4)] public int iBulletCount { get; set; }
    [ProtoMember(5)] public int iSkillCount { get; set; }
    [ProtoMember(6)] public int iSkinId { get; set; }
    /// <summary>Look of the bullets.</summary>
    [ProtoMember(7)] public int iShellId { get; set; }
    [ProtoMember(8)] public int iHealthLv { get; set; }
    [ProtoMember(9)] public int iCommonAttackLv { get; set; }
    [ProtoMember(10)] public int iSuperSkillLv { get; set; }
    [ProtoMember(11)] public int iCups { get; set; }
}

/// <summary>A setting of the battle room.</summary>
[ProtoContract]
public sealed class stclientParam : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strKey { get; set; } = "";
    /// <summary>
    /// Text whatever the setting is, so the reader converts numbers and flags itself and has to
    /// handle text that doesn't parse.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public string strValue { get; set; } = "";
}

[ProtoContract]
public sealed class stclientParamInt : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iKey { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iValue { get; set; }
}

[ProtoContract]
public sealed class stRuneList : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneID { get; set; }
    /// <summary>
    /// The properties travel with the rune, so the receiver can apply them without looking the rune
    /// up.
    /// </summary>
    [ProtoMember(2)] public List<stRuneProp> lstRuneProp { get; } = [];
}

[ProtoContract]
public sealed class stRuneProp : Extensible
{
    /// <summary>
    /// A string in spite of its prefix, and iValue beside it is a float; go by the declared types.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string iName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public float iValue { get; set; }
}

[ProtoContract]
public sealed class stTankCard : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankLevel { get; set; }
}

/// <summary>
/// Constants kept as an enum, so arithmetic needs a cast to int. A step of 40 ms gives 1000 / 40 =
/// 25 steps a second, and 10 seconds take 250 steps.
/// </summary>
public enum GlobalDef
{
    /// <summary>Milliseconds of a step of the battle room.</summary>
    LOGIC_FRAMETIME = 40,
    /// <summary>
    /// Only a number to compare with: the side lists of stGameRuleContext accept more players
    /// without complaint.
    /// </summary>
    MAXPLAYER_PERGAME = 10,
}

/*
 * Holds the numbers that name a battle's mode, variant, room kind, scoring and sides, and the
 * message that reports a player's standing per battle menu entry. CMD_QUERY_GAMERULE_SC delivers
 * RuleInfo rows, whose iId and iRuleId are separate keys. The enums are sent or stored as numbers,
 * so their explicit values matter more than their order.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_GAMERULE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<RuleInfo> szRuleInfo { get; } = [];
}

/// <summary>How far a player is with one entry of the battle menu.</summary>
[ProtoContract]
public sealed class RuleInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuleId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iHaveGetGold { get; set; }
    /// <summary>
    /// Seconds that remain, not a point in time, so it is only right at the moment the answer was
    /// made.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int iResetRemaindSec { get; set; }
    /// <summary>Row of the game entry table.</summary>
    [ProtoMember(4, IsRequired = true)] public int iId { get; set; }
    [ProtoMember(5)] public int iHaveGetIron { get; set; }
    [ProtoMember(6)] public int iHaveGetSource { get; set; }
    [ProtoMember(7)] public bool bFirstWin { get; set; }
    [ProtoMember(8)] public int iHaveGetMedal { get; set; }
}

/// <summary>
/// None is -1, not 0: a field of this type that nobody sets reads as Misc. Assign None explicitly
/// where no mode is meant.
/// </summary>
public enum RoomGameRule
{
    enRoomGameRule_None = -1,
    enRoomGameRule_Misc = 0,
    enRoomGameRule_Team = 1,
    enRoomGameRule_OnePKOne = 2,
    enRoomGameRule_Championship = 3,
    enRoomGameRule_Survive = 4,
    enRoomGameRule_Defense = 5,
    enRoomGameRule_StarFight = 6,
    enRoomGameRule_BossFight = 7,
    enRoomGameRule_Soccer = 8,
    enRoomGameRule_DIYChampionship = 9,
    /// <summary>Players put heroes down and don't drive themselves.</summary>
    enRoomGameRule_Commander = 10,
    enRoomGameRule_MoveEat = 11,
    enRoomGameRule_WarOfDeath = 12,
}

public enum GameSecondType
{
    GameSecondType_Normal = 0,
    /// <summary>Tanks revive with 20 hit points.</summary>
    GameSecondType_KillingDown = 1,
    GameSecondType_Training = 2,
    GameSecondType_TeamTraining = 3,
    /// <summary>A level.</summary>
    GameSecondType_PVE = 4,
}

public enum RoomGameThirdType
{
    RoomGameThirdType_Error = 0,
    RoomGameThirdType_SingleRoom = 1,
    RoomGameThirdType_InvitationRoom = 2,
}

public enum GameScoreRule
{
    enGameScoreRule_None = 0,
    enGameScoreRule_Kill = 1,
    enGameScoreRule_TakePoint = 2,
    enGameScoreRule_DestroyTarget = 3,
    enGameScoreRule_GrabItem = 4,
    enGameScoreRule_BossKill = 5,
    enGameScoreRule_Soccer = 6,
}

/// <summary>
/// The default of 0 is Red, so a player whose side was never set counts as Red rather than None.
/// </summary>
public enum RoomSide
{
    enRoomSide_None = -1,
    enRoomSide_Red = 0,
    enRoomSide_Blue = 1,
    enRoomSide_AllEnemy = 2,
}

public enum enGamePVERule
{
    enGamePVERuleNone = 0,
    enGamePVEAttackCrystal = 1,
}

/// <summary>
/// Starts at 1; an unset value of 0 matches no member and falls to the default case of a switch.
/// </summary>
public enum enPVEType
{
    emPVENormal = 1,
    emPVEBoss = 2,
    emPVENormalSmall = 3,
    emPVETeamBoss = 4,
    emPVPArena = 5,
    emPVEExoticBoss = 6,
}

/*
 * Lets a client report progress on achievements and daily tasks through one general message. The
 * method id says whether to add to a count or set it, and also which enum iParamType is read by:
 * ArchiveType for the archive methods, DayTaskType for tasks. The reply has a result and repeats
 * the method and parameters, so it can be matched to its report. The enum numbers are what
 * travels, so they must stay as they are on both sides.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_IMESSAGELAYER_CS : Extensible
{
    /// <summary>
    /// Read this before iParamType. The number 1 there means en_ArchiveType_TotalLogin under the
    /// two archive methods, but a DayTaskType under playerDayTaskAdd, which is why iParamType is a
    /// plain int.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public enIMessageLayerMethodID iIMessageLayerMethodID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strParamUUID { get; set; } = "";
    /// <summary>An ArchiveType, for tasks a DayTaskType.</summary>
    [ProtoMember(3)] public int iParamType { get; set; }
    /// <summary>What to add, or the new value of an update.</summary>
    [ProtoMember(4)] public int iParamValue { get; set; }
    /// <summary>
    /// Absent from the reply, which repeats only the method, the UUID, the type and the value.
    /// </summary>
    [ProtoMember(5)] public List<stPlayerProperty> lstMessgeProperty { get; } = [];
}

[ProtoContract]
public sealed class CMD_IMESSAGELAYER_SC : Extensible
{
    /// <summary>
    /// Takes tag 1, which moves the repeated fields one tag up from the request: iParamType is tag
    /// 3 there and 4 here. Both messages use plain numbers at tag 4, so reading one as the other
    /// would take a value for a type without an error.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public enIMessageLayerMethodID iIMessageLayerMethodID { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strParamUUID { get; set; } = "";
    [ProtoMember(4)] public int iParamType { get; set; }
    [ProtoMember(5)] public int iParamValue { get; set; }
}

public enum enIMessageLayerMethodID
{
    /// <summary>
    /// Numbering starts at 1, so a message whose method was never set goes out with 0, which
    /// matches no method here.
    /// </summary>
    enIMessageLayerMethodID_playerArchiveAdd = 1,
    /// <summary>
    /// Sets where the Add method adds: for a count of 5 and an iParamValue of 3, Add leads to 8 and
    /// Update to 3.
    /// </summary>
    enIMessageLayerMethodID_playerArchiveUpdate = 2,
    enIMessageLayerMethodID_playerDayTaskAdd = 3,
}

/// <summary>What achievements count.</summary>
public enum ArchiveType
{
    /// <summary>
    /// Each number is written out because it is sent as iParamType. Inserting a member must not
    /// shift the others; 22, 33 and 36 are gaps in this first run.
    /// </summary>
    en_ArchiveType_TotalLogin = 1,
    en_ArchiveType_TotalDead = 2,
    en_ArchiveType_TotalFans = 3,
    en_ArchiveType_TotalMixAndTeamBattle = 4,
    en_ArchiveType_SeasonTeamSegment = 5,
    /// <summary>
    /// Some members are spelled Archivetype with a small t, so search for them without regard to
    /// case.
    /// </summary>
    en_Archivetype_SeasonSegment = 6,
    en_ArchiveType_Total1V1Wins = 7,
    en_Archivetype_KillInOneBattle = 8,
    en_ArchiveType_RankFirstInMiscBattle = 9,
    en_ArchiveType_RankSecondInMiscBattle = 10,
    en_ArchiveType_RankLastInMiscBattle = 11,
    en_ArchiveType_WinTeamBattleWithoutKill = 12,
    en_Archivetype_WinTeamBattleWithoutDead = 13,
    en_ArchiveType_InBattleKillWithoutSkill = 14,
    en_Archivetype_TotalJoinChampionShip = 15,
    en_ArchiveType_CommandJoinChampionShip = 16,
    en_ArchiveType_FailedWithMostKillAndLessDead = 17,
    en_ArchiveType_BothFireTank = 18,
    en_ArchiveType_FirstJoinTeam = 19,
    en_ArchiveType_TotalJoinTeamHours = 20,
    en_ArchiveType_FirstBeVoiceCommand = 21,
    en_ArchiveType_FireTankKilledAfterUseSkill = 23,
    en_ArchiveType_KilledByFireTankSkill = 24,
    en_ArchiveType_UseShieldSkillDefendBullet = 25,
    en_ArchiveType_KilledByLaser = 26,
    en_ArchiveType_KilledByGrenade = 27,
    en_ArchiveType_KilledByMine = 28,
    en_ArchiveType_CleanMine = 29,
    en_ArchiveType_KilledByRevenge = 30,
    en_ArchiveType_UseVoice = 31,
    en_ArchiveType_WinTeamBattleWithoutPoints = 32,
    en_ArchiveType_FailTeamBattleKillOver = 34,
    en_ArchiveType_WatchFriend = 35,
    en_ArchiveType_GetSpeedItem = 37,
    en_ArchiveType_GetBulletItem = 38,
    en_ArchiveType_GetSkillItem = 39,
    en_ArchiveType_TotalStarFightWins = 40,
    en_ArchiveType_TotalSurviveWins = 41,
    en_ArchiveType_TotalDefenseWins = 42,
    en_ArchiveType_TotalTeamWins = 43,
    en_ArchiveType_UpgradeHeroSkills = 44,
    en_ArchiveType_ColletHeros = 45,
    en_ArchiveType_ColletCups = 46,
    en_ArchiveType_PlayCustonRoom = 47,
    en_ArchiveType_OpenFightTeamChest = 48,
    en_ArchiveType_BossTimeInStarfight = 49,
    en_ArchiveType_MVP = 50,
    en_ArchiveType_GetCrystalBottle = 51,
    en_ArchiveType_GoalCount = 52,
    en_ArchiveType_KillBossCount = 53,
    en_ArchiveType_GemstoneCount = 54,
    en_ArchiveType_DestroyBuildingCountInDefense = 55,
    en_ArchiveType_KillPlayerCountInStarFight = 56,
    en_ArchiveType_FirstBlood = 57,
    en_ArchiveType_TotalDIYChampionshipWins = 58,
    en_ArchiveType_TotalCommandershipWins = 59,
    en_ArchiveType_TotalMoveEatWins = 60,
    en_ArchiveType_TotalWarOfDeathWins = 61,
    en_ArchiveType_UpgradeBuilding = 62,
    en_ArchiveType_Valiant = 63,
    en_ArchiveType_SkillMagic = 64,
    en_ArchiveType_JoinReceivedResourceIron = 65,
    en_ArchiveType_JoinReceivedResourceSource = 66,
    en_ArchiveType_CommanderWinThreeStar = 67,
    /// <summary>
    /// Each level limit has a type of its own, 101 to 104 for levels 1, 10, 40 and 80, so a further
    /// limit needs a new number.
    /// </summary>
    en_ArchiveType_InvitedPlayerReach1levels = 101,
    en_ArchiveType_InvitedPlayerReach10levels = 102,
    en_ArchiveType_InvitedPlayerReach40levels = 103,
    en_ArchiveType_InvitedPlayerReach80levels = 104,
    en_ArchiveType_LevelLine = 201,
    en_ArchiveType_TokenChest = 701,
    en_ArchiveType_BuildingRoad = 901,
    en_ArchiveType_Conquer = 1001,
    /// <summary>
    /// The numbers from here on leave out 2003.
    /// </summary>
    en_ArchiveType_PlayerLV = 2001,
    en_ArchiveType_PVE_Level = 2002,
    en_ArchiveType_DoConquer = 2004,
    en_ArchiveType_OpenResonateCol = 2005,
    en_ArchiveType_UpgradeSkin = 2006,
    en_ArchiveType_UpgradeTalent = 2007,
    en_ArchiveType_getElement_FruitTree = 2008,
    en_ArchiveType_getElement_MoonWell = 2009,
    en_ArchiveType_UpgradeHeroLevel = 2010,
    en_ArchiveType_BindGoogleAccount = 2011,
}

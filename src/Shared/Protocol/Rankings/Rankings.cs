/*
 * Defines the protobuf-net messages for rankings, by player, team, hero or PVE stage, along with
 * the rewards tied to some of them and the news that a season has ended. RankType chooses the
 * ranking in most requests and is repeated in their answers, while PVE rankings go by iPVEID and
 * have their own line type. NumbericalRankRecord keeps counts next to flags for rewards already
 * taken. Nothing is computed here; member numbers and enum values are the wire format and must
 * stay put.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_RANK_CS : Extensible
{
    /// <summary>
    /// Required, so even enRankType_Fans, which is 0, is written out.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
    /// <summary>Only for rankings by hero.</summary>
    [ProtoMember(2, IsRequired = true)] public int iHeroId { get; set; }
    /// <summary>
    /// Left out when it is enRankStatPeriod_forever, since that is 0. A request without a period
    /// therefore asks for the ranking of all time.
    /// </summary>
    [ProtoMember(3)] public RankStatPeriod iRankStatPeriod { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Unlike in the request, this is not required: for enRankType_Fans it is left out, and the
    /// reader ends up with the same value because 0 is the default. Giving 0 to another member
    /// would change what such answers mean.
    /// </summary>
    [ProtoMember(2)] public RankType iRankType { get; set; }
    [ProtoMember(3)] public RankStatPeriod iRankStatPeriod { get; set; }
    [ProtoMember(4)] public int iRankStatPeriodRemainHours { get; set; }
    [ProtoMember(5)] public int iRankStatPeriodTag { get; set; }
    /// <summary>
    /// Left out at 0, so a reader can't tell a rank of 0 from one that was never set. The same
    /// holds for iSelfRankLast and iSelfRankValue.
    /// </summary>
    [ProtoMember(6)] public int iSelfRank { get; set; }
    [ProtoMember(7)] public int iSelfRankLast { get; set; }
    /// <summary>
    /// Filled by adding to the list made here, as is szRankListLast. Read each answer into a new
    /// instance, or the lines of the one before stay in front.
    /// </summary>
    [ProtoMember(8)] public List<RankPlayerInfo> szRankList { get; } = [];
    /// <summary>Those of the period before.</summary>
    [ProtoMember(9)] public List<RankPlayerInfo> szRankListLast { get; } = [];
    [ProtoMember(10)] public int iHeroId { get; set; }
    [ProtoMember(11)] public int iSelfRankValue { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<curRankNumbericalInfo> lstRankType { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
}

/// <summary>
/// Number 1 is the ranking type and 2 the result, the other way round from CMD_RANK_SC. Code that
/// takes field 1 of any answer for its result would read the type here, such as 1001 for
/// enGrabItemCount.
/// </summary>
[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
    /// <summary>1 when there is none.</summary>
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_RECEIVE_RANKNUMBERICAL_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
}

/// <summary>
/// Claims are answered with the awards themselves, while CMD_QUERY_RANKNUMBERICAL_REWARD_SC only
/// tells whether there is one. An empty szAwardList writes nothing, so iResult has to tell success
/// from failure.
/// </summary>
[ProtoContract]
public sealed class CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3)] public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_RANKPVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RANKPVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Repeats the stage asked for, so that an answer arriving late can be told from one for
    /// another stage.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iPVEID { get; set; }
    [ProtoMember(3)] public List<curRankPVEInfo> lstRank { get; } = [];
}

/// <summary>A line of a ranking, for a player or for a team.</summary>
[ProtoContract]
public sealed class RankPlayerInfo : Extensible
{
    /// <summary>
    /// One type serves players and teams, so members that don't apply to a line keep their defaults
    /// and cost no bytes. A reader must choose what to show by the ranking type, not by which
    /// members are set.
    /// </summary>
    [ProtoMember(1), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strName { get; set; } = "";
    [ProtoMember(3)] public int iRankPos { get; set; }
    [ProtoMember(4)] public int iHeadID { get; set; }
    [ProtoMember(5)] public enSex iSex { get; set; }
    [ProtoMember(6)] public int iCupNum { get; set; }
    [ProtoMember(7)] public int iRankData { get; set; }
    [ProtoMember(8)] public int iTeamFlagID { get; set; }
    [ProtoMember(9), DefaultValue("")] public string sTeamName { get; set; } = "";
    [ProtoMember(10)] public int iNowMemberNum { get; set; }
    [ProtoMember(11)] public int iMaxMemberNum { get; set; }
    [ProtoMember(12), DefaultValue("")] public string sFightTeamUUID { get; set; } = "";
    [ProtoMember(13)] public int iSecondRankData { get; set; }
    [ProtoMember(14)] public int iThirdRankData { get; set; }
    [ProtoMember(15)] public int iHeroId { get; set; }
    [ProtoMember(16)] public int iValiant { get; set; }
    /// <summary>
    /// A bool despite its name: it holds no amount, only yes or no.
    /// </summary>
    [ProtoMember(17)] public bool bTokenChestValue { get; set; }
    /// <summary>
    /// From number 16 on, each tag takes two bytes instead of one, which adds up in long lists.
    /// That is no reason to renumber, as existing data would be misread.
    /// </summary>
    [ProtoMember(18)] public List<TankInfoCommander> lstTankInfoCommander { get; } = [];
    [ProtoMember(19)] public int iPlayerLV { get; set; }
    [ProtoMember(20)] public int iDamageValue { get; set; }
    [ProtoMember(21)] public uint iBattleTime { get; set; }
    [ProtoMember(22)] public uint iDuration { get; set; }
}

/// <summary>
/// Names a ranking and, if needed, a hero. iHeroID is left out at 0, so 0 and no hero look alike.
/// </summary>
[ProtoContract]
public sealed class curRankNumbericalInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RankType iRankType { get; set; }
    [ProtoMember(2)] public int iHeroID { get; set; }
}

/// <summary>
/// The first five members have the same numbers as in RankPlayerInfo, but 6 and 7 differ: here they
/// are a list and a duration, there iCupNum and iRankData. The two types can't stand in for each
/// other.
/// </summary>
[ProtoContract]
public sealed class curRankPVEInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3)] public int iRankPos { get; set; }
    [ProtoMember(4)] public int iHeadID { get; set; }
    [ProtoMember(5)] public enSex iSex { get; set; }
    [ProtoMember(6)] public List<TankInfoCommander> lstTankInfoCommander { get; } = [];
    [ProtoMember(7)] public int iGameDuration { get; set; }
}

/// <summary>
/// Pairs each count with a flag that its reward has been taken. For counts 1 to 8 the flag's number
/// is 8 higher, so iGoalCount is 5 and its flag 13; for 17 and 18 it is 2 higher. A new count needs
/// its own flag under a free number.
/// </summary>
[ProtoContract]
public sealed class NumbericalRankRecord : Extensible
{
    [ProtoMember(1)] public int iGrabItemCount { get; set; }
    [ProtoMember(2)] public int iDestroyBuildingCountInDefense { get; set; }
    [ProtoMember(3)] public int iGetDiamondCountInDefense { get; set; }
    [ProtoMember(4)] public int iGetDiamondCountInSurvive { get; set; }
    [ProtoMember(5)] public int iGoalCount { get; set; }
    [ProtoMember(6)] public int iKillBossCount { get; set; }
    [ProtoMember(7)] public int iLiveBossTime { get; set; }
    [ProtoMember(8)] public int iKillPlayerCountInStarFight { get; set; }
    [ProtoMember(9)] public bool bIsGotRewardGrabItemCount { get; set; }
    [ProtoMember(10)] public bool bIsGotRewardDestroyBuildingCountInDefense { get; set; }
    [ProtoMember(11)] public bool bIsGotRewardGetDiamondCountInDefense { get; set; }
    [ProtoMember(12)] public bool bIsGotRewardGetDiamondCountInSurvive { get; set; }
    [ProtoMember(13)] public bool bIsGotRewardGoalCount { get; set; }
    [ProtoMember(14)] public bool bIsGotRewardKillBossCount { get; set; }
    [ProtoMember(15)] public bool bIsGotRewardLiveBossTime { get; set; }
    [ProtoMember(16)] public bool bIsGotRewardKillPlayerCountInStarFight { get; set; }
    [ProtoMember(17)] public int iDestroyBuildingCountInDIYChampionship { get; set; }
    [ProtoMember(18)] public int iGetDiamondCountInDIYChampionship { get; set; }
    [ProtoMember(19)] public bool bIsGotRewardDestroyBuildingCountInDIYChampionship { get; set; }
    [ProtoMember(20)] public bool bIsGotRewardGetDiamondCountInDIYChampionship { get; set; }
}

/// <summary>
/// For 1001 to 1008 the value is 1000 plus the member number of the count in NumbericalRankRecord,
/// so enGoalCount, 1005, goes with member 5. After that the pattern ends: 1009 has no count there,
/// and the last two are crossed, 1010 going with member 18 and 1011 with 17. Map them by name, not
/// by arithmetic.
/// </summary>
public enum RankType
{
    enRankType_Fans = 0,
    enRankType_Segment = 1,
    enRankType_TeamSegment = 2,
    enRankType_FightTeam = 3,
    enRankType_CpuCnt = 4,
    enRankType_HeroCupCnt = 5,
    enRankType_PlayerNumberical = 6,
    enRankType_Valiant = 7,
    enRankType_PVEStage = 8,
    enGrabItemCount = 1001,
    enDestroyBuildingCountInDefense = 1002,
    enGetDiamondCountInDefense = 1003,
    enGetDiamondCountInSurvive = 1004,
    enGoalCount = 1005,
    enKillBossCount = 1006,
    enLiveBossTime = 1007,
    enKillPlayerCountInStarFight = 1008,
    enOpenChestCount = 1009,
    enGetDiamondCountInDIYChampionship = 1010,
    enDestroyBuildingCountInDIYChampionship = 1011,
    enHeroKillCount = 2000,
}

/// <summary>
/// The values don't follow the length of the period: a day is 4 and two weeks 3, after a month at
/// 2. Don't sort or compare periods by number.
/// </summary>
public enum RankStatPeriod
{
    enRankStatPeriod_forever = 0,
    enRankStatPeriod_week = 1,
    enRankStatPeriod_month = 2,
    enRankStatPeriod_twoWeeks = 3,
    enRankStatPeriod_Day = 4,
}

[ProtoContract]
public sealed class RankNumbericalInfoForWeek : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMode1 { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strMode2 { get; set; } = "";
    /// <summary>
    /// Left out at 0, so index 0 and no index read the same, whereas both strings are required.
    /// </summary>
    [ProtoMember(3)] public int iIndexMode1 { get; set; }
}

[ProtoContract]
public sealed class CMD_SEASON_FINISH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iCurSeason { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iStar { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iGold { get; set; }
    [ProtoMember(6)] public List<AwardUnit> awardList { get; } = [];
    /// <summary>
    /// Both cup counts are sent, this one and iCupBeforeSeason, so a receiver can work out the
    /// change itself: 300 after 450 is a drop of 150. Each is left out at 0 and reads back as 0.
    /// </summary>
    [ProtoMember(7)] public int iCup { get; set; }
    [ProtoMember(8)] public int iCupBeforeSeason { get; set; }
}

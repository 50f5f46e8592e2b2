/*
 * Holds a player's progress as one protobuf message, AccountSegment, with the small records its
 * lists are made of and the request and reply that fetch it. The binding replies carry the same
 * message, so a change to a field here reaches them too. Fields are known on the wire by their tag
 * alone: names may change, but a tag must keep its number and type. Extensible keeps fields with
 * unknown tags and writes them out again, so a reader that lacks a newer field doesn't lose it.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_SEGMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public GameAccount? accountInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SEGMENT_SC : Extensible
{
    /// <summary>
    /// The reply names the account beside its segment, since AccountSegment itself has no field for
    /// its owner.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public GameAccount? accountInfo { get; set; }
    [ProtoMember(2, IsRequired = true)] public AccountSegment? segmentInfo { get; set; }
}

/// <summary>A player's tier and progress.</summary>
[ProtoContract]
public sealed class AccountSegment : Extensible
{
    /// <summary>
    /// The first four fields are IsRequired and are written even at 0. From tag 5 on, a number or
    /// flag that equals its default is left out, and the reader gets it from the initialiser.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iStar { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCup { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iExp { get; set; }
    /// <summary>
    /// The attribute and the initialiser must agree. A value of 1 equals the DefaultValue and isn't
    /// sent, so the reader ends with the 1 set here; without the initialiser it would read 0. A
    /// value of 0 differs from the default and is sent.
    /// </summary>
    [ProtoMember(5), DefaultValue(1)] public int iTeamSegment { get; set; } = 1;
    [ProtoMember(6)] public int iTeamStar { get; set; }
    [ProtoMember(7)] public int iKillCount { get; set; }
    [ProtoMember(8)] public int iDeathCount { get; set; }
    [ProtoMember(9)] public int iCurSeason { get; set; }
    /// <summary>
    /// The list has no setter because protobuf-net adds the entries it reads to the list already
    /// there. It starts empty rather than null, and an empty list leaves nothing on the wire.
    /// </summary>
    [ProtoMember(10)] public List<SeasonRecord> stSeasonSegmentRecord { get; } = [];
    /// <summary>
    /// Uses the same SeasonRecord as the list above. An entry doesn't say whether it is about a
    /// team, so only the tag, 10 or 11, keeps the two apart.
    /// </summary>
    [ProtoMember(11)] public List<SeasonRecord> stSeasonTeamSegmentRecord { get; } = [];
    [ProtoMember(12)] public bool bReset { get; set; }
    [ProtoMember(13)] public uint iVoteCount { get; set; }
    [ProtoMember(14)] public int iHistoryMaxSegment { get; set; }
    [ProtoMember(15)] public int iHistoryMaxTeamSegment { get; set; }
    [ProtoMember(16), DefaultValue("")] public string strTeamUUID { get; set; } = "";
    [ProtoMember(17), DefaultValue("")] public string strTeamName { get; set; } = "";
    [ProtoMember(18)] public int iQuitTeamTime { get; set; }
    [ProtoMember(19)] public bool bFinishGuide { get; set; }
    [ProtoMember(20)] public int iPlayerLevel { get; set; }
    [ProtoMember(21)] public int iPlayerExp { get; set; }
    [ProtoMember(22)] public int iLastUseRunePageId { get; set; }
    [ProtoMember(23)] public int iJoinTeamTraingCount { get; set; }
    [ProtoMember(24)] public int iContinueWinMiscCount { get; set; }
    /// <summary>Functions of the game opened so far.</summary>
    [ProtoMember(25)] public List<int> alreadyFuncOpenList { get; } = [];
    [ProtoMember(26)] public int iJoinMiscGamesCount { get; set; }
    [ProtoMember(27)] public List<ActorFightRecord> szActorFightRecord { get; } = [];
    [ProtoMember(28)] public int iCupsWeek { get; set; }
    [ProtoMember(29)] public int iCupsMonth { get; set; }
    [ProtoMember(30)] public int iLastUpdateCupTime { get; set; }
    [ProtoMember(31)] public int accMaxRecord { get; set; }
    [ProtoMember(32), Past] public int iLastLoginTime { get; set; }
    [ProtoMember(33)] public int iCurSeasonLeftSec { get; set; }
    /// <summary>Points of this season.</summary>
    [ProtoMember(34)] public int iValiantPoint { get; set; }
    /// <summary>
    /// A single message, not a list: it stays null when the sender had none, so check it before
    /// use.
    /// </summary>
    [ProtoMember(35)] public NumbericalRankRecord? RankRecord { get; set; }
    [ProtoMember(36), DefaultValue("")] public string strInvitationCode { get; set; } = "";
    /// <summary>Players whom this one invited.</summary>
    [ProtoMember(37)] public List<InvitationInfo> lstInvitationList { get; } = [];
    /// <summary>The player who invited this one.</summary>
    [ProtoMember(38)] public List<InvitationInfo> lstInvitationListOwner { get; } = [];
    [ProtoMember(39)] public int iFlagSynData { get; set; }
    [ProtoMember(40)] public int iUpgradeTankCount { get; set; }
    /// <summary>A bit for each finished step.</summary>
    [ProtoMember(41)] public int iGuideStep { get; set; }
    [ProtoMember(42)] public int iMatchPoint { get; set; }
    /// <summary>The furthest level reached.</summary>
    [ProtoMember(43), DefaultValue(1)] public int iGamePVENodeID { get; set; } = 1;
    /// <summary>
    /// Its entries carry times, a count and a cost index, while those of lstGamePVEDataNormal hold
    /// just a node and a time. Both name their node by iGamePVENodeID.
    /// </summary>
    [ProtoMember(44)] public List<stGamePVEData> lstGamePVEData { get; } = [];
    /// <summary>Battles with cards that were lost to neighbours since the last one was won.</summary>
    [ProtoMember(45)] public int iMatchPointFail { get; set; }
    [ProtoMember(46)] public List<stGamePVEDataNormal> lstGamePVEDataNormal { get; } = [];
    /// <summary>Bits.</summary>
    [ProtoMember(47)] public int iFeatures { get; set; }
    [ProtoMember(48)] public int iUnlockblockValue { get; set; }
    /// <summary>
    /// Starts at 4, so 4 is the value that isn't sent, while 0 is. A change of the default must be
    /// made in both places, and peers with the old default would still read a missing field as 4.
    /// </summary>
    [ProtoMember(49), DefaultValue(4)] public int teamSegRight { get; set; } = 4;
    [ProtoMember(50)] public bool bRobotData { get; set; }
    [ProtoMember(51)] public List<stGameExoticData> lstGameExoticData { get; } = [];
    [ProtoMember(52)] public int iLastRobotAttackTime { get; set; }
}

[ProtoContract]
public sealed class SeasonRecord : Extensible
{
    /// <summary>
    /// Both fields are optional. An entry with 0 in both is sent as an empty message, but still
    /// counts as one entry of its list.
    /// </summary>
    [ProtoMember(1)] public int iSeasonID { get; set; }
    [ProtoMember(2)] public int iValue { get; set; }
}

[ProtoContract]
public sealed class ActorFightRecord : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iModeId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iWinFirstCnt { get; set; }
    [ProtoMember(3)] public int iWinCount { get; set; }
    /// <summary>
    /// 0 when absent, so a rate worked out from iWinCount and this count has to handle a zero
    /// divisor.
    /// </summary>
    [ProtoMember(4)] public int iBattleCount { get; set; }
    [ProtoMember(5)] public int iMVPCount { get; set; }
}

[ProtoContract]
public sealed class InvitationInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strNickName { get; set; } = "";
    [ProtoMember(3)] public int iHead { get; set; }
}

[ProtoContract]
public sealed class stGamePVEData : Extensible
{
    /// <summary>
    /// Has no default of 1, unlike the field of the same name in AccountSegment: a new entry holds
    /// 0 until its node is set.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iGamePVENodeID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iLeftTime { get; set; }
    [ProtoMember(3)] public int iBeginTime { get; set; }
    [ProtoMember(4)] public int iRequieTime { get; set; }
    /// <summary>
    /// With 1 as the default, a count that has gone down to 0 is sent and arrives as 0. An entry
    /// that leaves the field out means 1.
    /// </summary>
    [ProtoMember(5), DefaultValue(1)] public int iLeftCount { get; set; } = 1;
    [ProtoMember(6)] public int iCostIndex { get; set; }

    /// <summary>What a clan's boss has paid today.</summary>
    [ProtoMember(790)] public int iChests { get; set; }
}

[ProtoContract]
public sealed class stGamePVEDataNormal : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iGamePVENodeID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iLastTime { get; set; }
}

[ProtoContract]
public sealed class stGameExoticData : Extensible
{
    /// <summary>
    /// Tags count within their own message, so 51 here doesn't clash with tag 51 of AccountSegment,
    /// which holds the list of these entries.
    /// </summary>
    [ProtoMember(51)] public int iExoticNodeID { get; set; }
    [ProtoMember(52)] public int iBattleCount { get; set; }
}

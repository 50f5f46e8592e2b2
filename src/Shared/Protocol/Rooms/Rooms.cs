/*
 * Carries the life of a room: listing, creating, joining, starting and leaving it, changing sides,
 * throwing a member out and choosing a hero. A _CS message asks and the _SC message of the same
 * name answers, while CMD_ROOM_OTHERJOIN_SC and CMD_ROOM_OTHER_SELECT_TANK_SC bring news of
 * another member. RoomListItem describes the room and RoomMember a player in it; joining and
 * opening send both together. A number or flag that isn't IsRequired is left out when it is 0 or
 * false, so the reader can't tell such a value from a missing one.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_ROOMLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPageIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ROOMLIST_SC : Extensible
{
    /// <summary>
    /// Has no setter, because the deserializer adds the rooms to the list that the object already
    /// holds. An empty list writes nothing, so a page without rooms gives a Count of 0 and not
    /// null.
    /// </summary>
    [ProtoMember(1)] public List<RoomListItem> szRoomList { get; } = [];
    /// <summary>
    /// Unlike in the request this isn't IsRequired: for page 0 nothing is written, and the reader
    /// gets 0 because an int starts with it.
    /// </summary>
    [ProtoMember(115)] public int iPageIndex { get; set; }
    /// <summary>There is another page.</summary>
    [ProtoMember(116)] public bool bMore { get; set; }
}

/// <summary>
/// The numbers differ from those of CMD_CREATE_ROOM_SC: iRule is 1 here and 5 there, the password
/// is 5 here and 3 there. Bytes of the one can't be read as the other.
/// </summary>
[ProtoContract]
public sealed class CMD_CREATE_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomGameRule iRule { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bRequirePassWD { get; set; }
    [ProtoMember(3)] public bool bAllowJoinAfterBegin { get; set; }
    [ProtoMember(4), DefaultValue("")] public string strRoomName { get; set; } = "";
    /// <summary>
    /// As an int it keeps no leading zeros: 0042 and 42 are the same password. A 0 is left out of
    /// the bytes, so whether a password is wanted has to come from bRequirePassWD and not from this
    /// number.
    /// </summary>
    [ProtoMember(5), Secret] public int iPasswd { get; set; }
    [ProtoMember(6)] public int iMap { get; set; }
    [ProtoMember(7)] public RoomType iRoomType { get; set; }
    [ProtoMember(8)] public GameSecondType iGameSecondType { get; set; }
    [ProtoMember(9)] public RoomGameThirdType iGameThirdType { get; set; }
    /// <summary>The line-up to play with: 0 against players, 1 for levels, 2 against bosses.</summary>
    [ProtoMember(10)] public int iCommanderListIndex { get; set; }
    /// <summary>For another battle: strangers are welcome, too.</summary>
    [ProtoMember(480)] public bool bWithAnybody { get; set; }
    /// <summary>Whom the player wants to fight: he is invited at once, and without a map the server chooses one.</summary>
    [ProtoMember(481), DefaultValue("")] public string strInvite { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CREATE_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRoomID { get; set; }
    [ProtoMember(3), Secret] public int iPassWD { get; set; }
    [ProtoMember(4), DefaultValue("")] public string strRoomName { get; set; } = "";
    [ProtoMember(5)] public RoomGameRule iRule { get; set; }
    /// <summary>
    /// Null when it wasn't sent, so look before reading a member of it.
    /// </summary>
    [ProtoMember(6)] public RoomMember? ownerData { get; set; }
    [ProtoMember(7)] public int iLeftSecond { get; set; }
    [ProtoMember(8)] public bool bRequirePassWD { get; set; }
    [ProtoMember(9)] public int iMapID { get; set; }
    [ProtoMember(10)] public RoomType iRoomType { get; set; }
    [ProtoMember(11)] public GameSecondType iGameSecondType { get; set; }
    [ProtoMember(12)] public RoomGameThirdType iGameThirdType { get; set; }
}

[ProtoContract]
public sealed class CMD_JOIN_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(2), Secret] public int iPassWD { get; set; }
}

/// <summary>
/// Number 2 isn't in use in this message. If a peer sends something under it, Extensible keeps the
/// bytes instead of dropping them.
/// </summary>
[ProtoContract]
public sealed class CMD_JOIN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3)] public List<RoomMember> szMemberList { get; } = [];
    [ProtoMember(4)] public RoomListItem? roomInfo { get; set; }
    [ProtoMember(5)] public int iMemberID { get; set; }
    [ProtoMember(6)] public RoomGameThirdType iGameThirdType { get; set; }
}

/// <summary>
/// With each member at its default this message takes no bytes at all; the receiver then reads
/// false, 0, false and an empty string.
/// </summary>
[ProtoContract]
public sealed class CMD_ROOM_START_CS : Extensible
{
    [ProtoMember(1)] public bool bGuideBattle { get; set; }
    /// <summary>The level to play, or 0.</summary>
    [ProtoMember(2)] public int iGamePVENodeID { get; set; }
    /// <summary>The client runs the battle itself.</summary>
    [ProtoMember(3)] public bool bClientGame { get; set; }
    [ProtoMember(4), DefaultValue("")] public string strActorUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_ROOM_START_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public ErrorCode iErrorCode { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bClientGame { get; set; }
}

/// <summary>
/// Doesn't say which room is left, so the receiver has to know that from who sends it.
/// </summary>
[ProtoContract]
public sealed class CMD_QUIT_ROOM_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUIT_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>The room is closed.</summary>
    [ProtoMember(2)] public bool bRoomCancel { get; set; }
    /// <summary>
    /// Says whose leaving this is. Member 0 would read the same as no member given.
    /// </summary>
    [ProtoMember(3)] public int iQuitMemberID { get; set; }
    /// <summary>The member was thrown out.</summary>
    [ProtoMember(4)] public bool bForceLeave { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_OPEN_SC : Extensible
{
    [ProtoMember(1)] public List<RoomMember> szMemberList { get; } = [];
    [ProtoMember(2)] public RoomListItem? roomInfo { get; set; }
    /// <summary>
    /// Finds the player's own entry in szMemberList: with 3 here, he is the RoomMember whose
    /// iMemberID is 3.
    /// </summary>
    [ProtoMember(3)] public int iSelfMemberID { get; set; }
    [ProtoMember(4), Secret] public int iPassWD { get; set; }
    [ProtoMember(5)] public RoomGameThirdType iGameThirdType { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_OTHERJOIN_SC : Extensible
{
    /// <summary>
    /// Null isn't written, even with IsRequired. Its absence marks the other use of this message,
    /// in which szAsked counts, so check for null first.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public RoomMember? newMember { get; set; }
    /// <summary>Without a new member: the names of those for whom places are kept, as they were asked.</summary>
    [ProtoMember(690)] public List<string> szAsked { get; } = [];
}

/// <summary>
/// Can't name a side, having no members; the side that results comes back in CMD_CHANGE_TEAMSIDE_SC
/// together with the member it is for.
/// </summary>
[ProtoContract]
public sealed class CMD_CHANGE_TEAMSIDE_CS : Extensible;

[ProtoContract]
public sealed class CMD_CHANGE_TEAMSIDE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMemberID { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomSide iResultSide { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_FORCELEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMemberID { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_FORCELEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iMemberID { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ROOM_CS : Extensible
{
    /// <summary>-1 when the player is in none.</summary>
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    /// <summary>The hall asks, so the player has left the result of his last battle.</summary>
    [ProtoMember(480)] public bool bIsHome { get; set; }
}

/// <summary>
/// One room, both as a row of CMD_QUERY_ROOMLIST_SC and as the roomInfo of CMD_JOIN_ROOM_SC and
/// CMD_ROOM_OPEN_SC. A change here therefore reaches these three messages.
/// </summary>
[ProtoContract]
public sealed class RoomListItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bRequirePassWD { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bInGame { get; set; }
    [ProtoMember(4, IsRequired = true)] public string strRoomName { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public RoomGameRule iRule { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iLeftSecond { get; set; }
    /// <summary>
    /// Secret is only a mark on the property and means nothing to the serializer: the number still
    /// goes over the wire, 0 included because of IsRequired.
    /// </summary>
    [ProtoMember(7, IsRequired = true), Secret] public int iPassWD { get; set; }
    [ProtoMember(8)] public int iMapID { get; set; }
    [ProtoMember(9)] public RoomType iRoomType { get; set; }
    /// <summary>
    /// Reads as 0 from a sender that doesn't fill it, so 0 needn't mean an empty room.
    /// </summary>
    [ProtoMember(480)] public int iMembers { get; set; }
}

[ProtoContract]
public sealed class RoomMember : Extensible
{
    /// <summary>
    /// The number by which other messages mean this player: CMD_ROOM_FORCELEAVE_CS,
    /// CMD_CHANGE_TEAMSIDE_SC and CMD_ROOM_OTHER_SELECT_TANK_SC carry it and no name.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iMemberID { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public AccountSegment? segmentInfo { get; set; }
    [ProtoMember(4, IsRequired = true)] public bool bOwner { get; set; }
    [ProtoMember(5)] public RoomSide iSide { get; set; }
    /// <summary>
    /// From here to iSuperSkillLv stands the chosen hero, under the numbers 6 to 12. The two
    /// answers about choosing a hero have the same values under 2 to 8, so copy them by property
    /// and not by number.
    /// </summary>
    [ProtoMember(6)] public int iTankID { get; set; }
    [ProtoMember(7)] public int iTankSkinID { get; set; }
    /// <summary>Look of the bullets.</summary>
    [ProtoMember(8)] public int iTankShellID { get; set; }
    [ProtoMember(9)] public int iCups { get; set; }
    [ProtoMember(10)] public int iHealthLv { get; set; }
    [ProtoMember(11)] public int iCommonAttackLv { get; set; }
    [ProtoMember(12)] public int iSuperSkillLv { get; set; }
    /// <summary>The player's account.</summary>
    [ProtoMember(530), DefaultValue("")] public string strUUID { get; set; } = "";
    /// <summary>Looks at his heroes, and not at the room.</summary>
    [ProtoMember(480)] public bool bIsChoosing { get; set; }
}

public enum RoomType
{
    /// <summary>
    /// Also what iRoomType gives when it was not set or not sent, so a forgotten type isn't taken
    /// for a real kind of room.
    /// </summary>
    RoomType_Error = 0,
    /// <summary>Starts when its maker says so.</summary>
    RoomType_PlayerRoom = 1,
    /// <summary>Waits for opponents.</summary>
    RoomType_MatchRoom = 2,
}

/// <summary>
/// Two wishes share this message. With iTankID 7 the player takes hero 7; with iTankID 0 the flag
/// counts, true when he begins to look through his heroes and false when he is back.
/// </summary>
[ProtoContract]
public sealed class CMD_ROOM_SELECT_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    /// <summary>Without a hero: the player begins to choose among all, or is back from there.</summary>
    [ProtoMember(480)] public bool bIsChoosing { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iTankID { get; set; }
    [ProtoMember(3)] public int iTankSkinID { get; set; }
    [ProtoMember(4)] public int iTankShellID { get; set; }
    [ProtoMember(5)] public int iCups { get; set; }
    [ProtoMember(6)] public int iHealthLv { get; set; }
    [ProtoMember(7)] public int iCommonAttackLv { get; set; }
    [ProtoMember(8)] public int iSuperSkillLv { get; set; }
}

/// <summary>
/// Tells about another member's hero what CMD_ROOM_SELECT_TANK_SC tells the player about his own.
/// Numbers 2 to 8 agree in both, but number 1 is the member here and the result there, so a value
/// added to one belongs in the other under the same number.
/// </summary>
[ProtoContract]
public sealed class CMD_ROOM_OTHER_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMemberID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(3)] public int iTankSkinID { get; set; }
    [ProtoMember(4)] public int iTankShellID { get; set; }
    [ProtoMember(5)] public int iCups { get; set; }
    [ProtoMember(6)] public int iHealthLv { get; set; }
    [ProtoMember(7)] public int iCommonAttackLv { get; set; }
    [ProtoMember(8)] public int iSuperSkillLv { get; set; }
    [ProtoMember(480)] public bool bIsChoosing { get; set; }
}

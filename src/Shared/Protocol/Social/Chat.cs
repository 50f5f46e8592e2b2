/*
 * Carries what players and the game itself say: lines between two players, in a room and in a
 * team, the team's history, and notices about players. The client sends a line with a _CS message,
 * and the _SC messages bring lines to the readers with the sender's name and head added. For lines
 * between two players CMD_CHAT_SC is also the answer to the writer, matched by iNumber. Lines in a
 * team come in two shapes, live as CMD_TEAM_CHAT_NOTICE_SC and later as TeamChatMessage in the
 * history.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_CHAT_CS : Extensible
{
    /// <summary>
    /// Only the receiver is named. The server has to know the writer from who sends the message,
    /// and names him in strSendUserUUID of CMD_CHAT_SC.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string strRecvUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strContent { get; set; } = "";
    /// <summary>By this number a line that is said once more, because its answer was lost, is known; 0 from older clients.</summary>
    [ProtoMember(997)] public long iNumber { get; set; }
}

/// <summary>
/// Has two uses: it brings another player's line, and it answers the player's own. For a refused
/// line, strRecvUUID and iNumber lead back to what he wrote, so the client can mark the right line
/// in the right talk.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Left out when 0, and 0 is none of the named reasons. A switch over it therefore needs a case
    /// for no reason given.
    /// </summary>
    [ProtoMember(2)] public enErrorCode iErrorcode { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strContent { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(5)] public int iSendHeadID { get; set; }
    /// <summary>
    /// A string, whatever its first letter suggests; the same goes for iSendName in the other
    /// messages here.
    /// </summary>
    [ProtoMember(6), DefaultValue("")] public string iSendName { get; set; } = "";
    [ProtoMember(7), Past] public int iSendTimestamp { get; set; }
    /// <summary>To whom a refused line was written; empty from older servers.</summary>
    [ProtoMember(795), DefaultValue("")] public string strRecvUUID { get; set; } = "";
    /// <summary>Which line of the player's own is answered; 0 from older servers.</summary>
    [ProtoMember(997)] public long iNumber { get; set; }

    public enum enErrorCode
    {
        enErrorReason_SYSTEM = 1,
        enErrorReason_OUTLINE = 2,
        /// <summary>The other one hasn't read what his friends have written: there is no place for more.</summary>
        enErrorReason_Full = 3,
    }
}

/// <summary>
/// Number 4 isn't in use here. In the notice that goes out to the readers it is the sender's head,
/// and the room's number isn't sent along.
/// </summary>
[ProtoContract]
public sealed class CMD_ROOM_CHAT_SEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strChatSend { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(5)] public int iRoomID { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_CHAT_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strChatSend { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iSendHeadID { get; set; }
    [ProtoMember(5, IsRequired = true)] public string iSendName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_CHAT_SEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    /// <summary>Begins with "System_" when the game itself says it.</summary>
    [ProtoMember(2, IsRequired = true)] public string strChatSend { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    /// <summary>
    /// Left out when empty, as is strTeamUUID, and then read as an empty string and not as null,
    /// thanks to the initializer.
    /// </summary>
    [ProtoMember(4), DefaultValue("")] public string strUserUUID { get; set; } = "";
    [ProtoMember(5), DefaultValue("")] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_CHAT_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strChatSend { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iSendHeadID { get; set; }
    [ProtoMember(5, IsRequired = true)] public string iSendName { get; set; } = "";
    /// <summary>Seconds since 1970, as in the history; 0 from older servers.</summary>
    [ProtoMember(550)] public int iSendTime { get; set; }
}

/// <summary>
/// Names no team and no range, so the server must find the team by the player and choose how many
/// lines it sends.
/// </summary>
[ProtoContract]
public sealed class CMD_TEAM_CHATHISTORY_QUEUE_CS : Extensible;

[ProtoContract]
public sealed class CMD_TEAM_CHATHISTORY_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TeamChatMessage> szChatHistoryList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SYSTEMMESSAGE_NOTICE_SC : Extensible
{
    /// <summary>
    /// Named like its type, which C# allows: inside this class
    /// SystemMessageType.en_SystemMessageType_Fans still means the enum's value.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public SystemMessageType SystemMessageType { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUserUUID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strUserName { get; set; } = "";
    /// <summary>The tier reached.</summary>
    [ProtoMember(4)] public int iSysMsgData { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_MSG_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public NoticeTeamMsgType iType { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strPlayerName { get; set; } = "";
    /// <summary>
    /// Look at iType first. A right of 0 isn't written, so a notice without a right and one with
    /// the right numbered 0 read the same.
    /// </summary>
    [ProtoMember(4)] public TeamMemberRight iNewRight { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iPlayerHead { get; set; }
    [ProtoMember(6)] public bool bDirector { get; set; }
    /// <summary>Seconds since 1970; 0 from older servers.</summary>
    [ProtoMember(550)] public int iSendTime { get; set; }
}

/// <summary>
/// Not the same layout as CMD_TEAM_CHAT_NOTICE_SC: number 4 is the name here and the head there,
/// and the history has no head at all. A line from the history has to be converted property by
/// property.
/// </summary>
[ProtoContract]
public sealed class TeamChatMessage : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    /// <summary>"System_" in it marks a line of the game itself.</summary>
    [ProtoMember(2, IsRequired = true)] public string strChatSend { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string iSendName { get; set; } = "";
    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(5), Past] public int iSendTime { get; set; }
}

/// <summary>
/// Begins at 1, so a channel that was never set is 0 and matches none of the names.
/// </summary>
public enum ChatChannelType
{
    en_ChatChannel_FightTeam = 1,
    en_ChatChannel_System = 2,
    en_ChatChannel_Room = 3,
}

public enum SystemMessageType
{
    en_SystemMessageType_Fans = 1,
    en_SystemMessageType_ThumbUp = 2,
    en_SystemMessageType_Segment = 3,
    en_SystemMessageType_TeamSegment = 4,
}

/// <summary>
/// Tells which of the members of CMD_TEAM_MSG_NOTICE_SC count. The numbers are what is sent, so add
/// new kinds at the end and leave these as they are.
/// </summary>
public enum NoticeTeamMsgType
{
    en_TeamMsgType_PlayerJoin = 1,
    en_TeamMsgType_RightChange = 2,
    en_TeamMsgType_PlayerLeave = 3,
    /// <summary>Somebody wants to command a group.</summary>
    en_TeamMsgType_ApplyDirector = 4,
}

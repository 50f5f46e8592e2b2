using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_INVITE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    /// <summary>Text id.</summary>
    [ProtoMember(2)] public int iRoomTypeText { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_INVITE_SC : Extensible
{
    /// <summary><see cref="ErrorCode.en_ErrorCode_RoomFull"/> when there is no place for anybody.</summary>
    [ProtoMember(1)] public int iResult { get; set; }
    /// <summary>How many have heard it.</summary>
    [ProtoMember(2)] public int iHeard { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_INVITE_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ChatChannelType iChatChannel { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iSendHeadID { get; set; }
    [ProtoMember(4, IsRequired = true)] public string iSendName { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public int iNowMember { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(7, IsRequired = true)] public string strRoomOwnerUUID { get; set; } = "";
    [ProtoMember(8, IsRequired = true)] public string strRoomOwnerName { get; set; } = "";
    /// <summary>Text id.</summary>
    [ProtoMember(9)] public int iRoomTypeText { get; set; }
    [ProtoMember(10)] public int iRoomType { get; set; }
    [ProtoMember(11)] public RoomGameRule iRule { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_ROOMLIST_CS : Extensible;

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_ROOMLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TeamRoomList> szTeamRoomList { get; } = [];
}

[ProtoContract]
public sealed class TeamRoomList : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strSendUserUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string iSendName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iNowMember { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(5, IsRequired = true)] public string strRoomOwnerUUID { get; set; } = "";
    [ProtoMember(6, IsRequired = true)] public string strRoomOwnerName { get; set; } = "";
    [ProtoMember(7)] public int iRoomType { get; set; }
    [ProtoMember(8)] public RoomGameRule iRule { get; set; }
    /// <summary>What is fought can depend on it.</summary>
    [ProtoMember(460)] public int iMapID { get; set; }
}

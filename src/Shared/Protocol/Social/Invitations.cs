using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_INVITE_FRIEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_NOTIFY_FRIEND_INVIATE_SC : Extensible
{
    /// <summary>0 when somebody wants another battle with those of the last one.</summary>
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strInviteFriendUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strInviteFriendName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strRoomOwnerUUID { get; set; } = "";
    [ProtoMember(5)] public int iRoomMapID { get; set; }
    [ProtoMember(6)] public RoomGameRule iRoomRule { get; set; }
    [ProtoMember(7)] public RoomType iRoomType { get; set; }
    [ProtoMember(8)] public int iSegment { get; set; }
    [ProtoMember(9)] public int iSegmentStar { get; set; }
    [ProtoMember(10)] public int iTeamSegment { get; set; }
    [ProtoMember(11)] public int iHeadID { get; set; }
    /// <summary>There is nothing left to join: the battle has begun, or the room has gone.</summary>
    [ProtoMember(480)] public bool bIsOver { get; set; }
    /// <summary>The player follows whoever asks him, and nobody with whom he fights or has just fought may want to fight him again.</summary>
    [ProtoMember(481)] public bool bLeadsOn { get; set; }
}

[ProtoContract]
public sealed class CMD_ANSWER_FRIEND_INVIATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRoomID { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strInviteFriendUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strRoomOwnerUUID { get; set; } = "";
    /// <summary>The player doesn't come.</summary>
    [ProtoMember(480)] public bool bRefused { get; set; }
    /// <summary>The player is in a battle, and answers after it whether he comes into this room. All else says nothing then.</summary>
    [ProtoMember(481)] public int iLaterRoomID { get; set; }
}

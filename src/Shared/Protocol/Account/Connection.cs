/*
 * Defines the messages about the connection itself rather than the game: pings, notices, the
 * kick-off, the opening of a UDP channel, profile tests and reports of ad events. For UDP, the
 * server first sends a token together with its number for the player's TCP connection, and the
 * client's message has room for the same values, which ties the new channel to that connection.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_PING_CS : Extensible
{
    /// <summary>What the last answer over this connection has said; 0 before the first one. All that was sent before that answer has arrived.</summary>
    [ProtoMember(1)] public ulong iTimeMilliseconds { get; set; }
}

[ProtoContract]
public sealed class CMD_PING_SC : Extensible
{
    /// <summary>
    /// The client's next ping brings this value back, which shows that this answer arrived. A 0
    /// would look like a client that has had no answer yet.
    /// </summary>
    [ProtoMember(1)] public ulong iTimeMilliseconds { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMessage { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_KICK_OFF_SC : Extensible
{
    /// <summary>
    /// Required, so the reason is written out although the one named reason is 0.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public enKickOffReason iReason { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_UDPCHANNEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true), Secret] public string strChannelToken { get; set; } = "";
    /// <summary>The player's TCP connection as the server numbers it.</summary>
    [ProtoMember(2, IsRequired = true)] public long tcp { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strTcp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_UDP_CHANNEL_CS : Extensible
{
    /// <summary>
    /// Has the same tags and types as CMD_NOTIFY_UDPCHANNEL_SC, so that the values can go back as
    /// they came; change the two messages together.
    /// </summary>
    [ProtoMember(1, IsRequired = true), Secret] public string strChannelToken { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public long tcp { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strTcp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_PROFILE_TEST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMsgID { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strGameObjectAddress { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_PROFILE_TEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMsgID { get; set; }
}

[ProtoContract]
public sealed class CMD_PROFILE_RS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMsgID { get; set; }
}

[ProtoContract]
public sealed class CMD_MOBILE_AD_EVENT_CS : Extensible
{
    /// <summary>
    /// The events start at 1, so a 0 here means that the sender set none.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public MobileAdEvent iEventId { get; set; }
}

public enum enKickOffReason
{
    /// <summary>The account logged in elsewhere.</summary>
    enKickOffReason_SameAccount = 0,
}

public enum MobileAdEvent
{
    en_MobileAd_Open = 1,
    en_MobileAd_Watched = 2,
    en_MobileAd_Clicked = 3,
}

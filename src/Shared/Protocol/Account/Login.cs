/*
 * Logs a player in to a server and restores what the player was doing. CMD_RS_AUTH_CS presents the
 * account, version and token, and CMD_RS_AUTH_SC answers with a result, an id and the token. The
 * two CURSTATE pairs share PlayerState: one asks for it, the other sends one back to resume it.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_GET_RSLIST_SC : Extensible
{
    /// <summary>Each a host, or a host and a port joined by a colon.</summary>
    [ProtoMember(1)] public List<string> szIpList { get; } = [];
}

[ProtoContract]
public sealed class CMD_RS_AUTH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public GameAccount? accountInfo { get; set; }
    /// <summary>
    /// Member numbers jump from 3 to 8. A field that arrives with a number in between doesn't break
    /// reading, as Extensible keeps it as extra data.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int iVersion { get; set; }
    /// <summary>
    /// DefaultValue and the initializer have to agree. An empty string is not written, so the
    /// reader ends up with whatever the initializer gives.
    /// </summary>
    [ProtoMember(8), DefaultValue("")] public string channel { get; set; } = "";
    [ProtoMember(9), DefaultValue("")] public string sub_channel { get; set; } = "";
    [ProtoMember(10), DefaultValue("")] public string plat { get; set; } = "";
    /// <summary>The device's model name.</summary>
    [ProtoMember(11), DefaultValue("")] public string udid { get; set; } = "";
    /// <summary>The token that the server handed out with the first login: an account id alone proves nothing, others see it.</summary>
    [ProtoMember(12), DefaultValue(""), Secret] public string strToken { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_RS_AUTH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(3)] public bool bServerRepair { get; set; }
    [ProtoMember(14)] public bool bNewRole { get; set; }
    [ProtoMember(15)] public int iReason { get; set; }
    [ProtoMember(16), DefaultValue(""), Secret] public string strToken { get; set; } = "";
    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(17)] public int iCreateTime { get; set; }
    /// <summary>
    /// An int of milliseconds would overflow after about 24.8 days, so this one is a ulong, while
    /// the int of seconds above lasts decades.
    /// </summary>
    [ProtoMember(18)] public ulong iTimeMilliseconds { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_CURSTATE_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUERY_CURSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PlayerState iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_RESUME_CURSTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PlayerState iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_RESUME_CURSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

/// <summary>
/// The numbers travel on the wire, so both ends need the same ones, and a new state needs a number
/// of its own.
/// </summary>
public enum PlayerState
{
    enPlayerState_Begin = 0,
    enPlayerState_InGame = 1,
    enPlayerState_InRoom = 2,
    enPlayerState_InTeamQueue = 3,
    enPlayerState_InOnePkOneQueue = 4,
    enPlayerState_InChampionship = 5,
}

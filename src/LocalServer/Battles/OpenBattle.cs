using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// The last battle that a player's client runs or has run.
/// It outlives the connection, which may break before the client has told or heard how it ended.
/// </summary>
[ProtoContract]
internal sealed class OpenBattle
{
    [ProtoMember(1)] public string GameUUID { get; set; } = "";
    [ProtoMember(2)] public int Level { get; set; }

    /// <summary>In milliseconds since 1970.</summary>
    [ProtoMember(3)] public long Begun { get; set; }

    /// <summary>What it has brought; null while it goes on.</summary>
    [ProtoMember(4)] public CMD_GAME_FINISH_SC? Result { get; set; }

    /// <summary>The clan whose boss is fought. Its member may be none any more when the battle ends.</summary>
    [ProtoMember(120)] public string Clan { get; set; } = "";

    /// <summary>What the line-up was worth that began it.</summary>
    [ProtoMember(180)] public int Worth { get; set; }
}

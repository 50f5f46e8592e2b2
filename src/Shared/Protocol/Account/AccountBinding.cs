/*
 * Carries the binding of an account in two request and reply pairs. The query pair tells whether
 * an account has game data and what its segment is; the do pair binds, with useCurrentData
 * choosing whose data stay, and its reply brings the account, segment and assets.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_BINDACCOUNT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public GameAccount? account { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_BINDACCOUNT_SC : Extensible
{
    /// <summary>
    /// 0 is success, else an ErrorCode. IsRequired puts even the 0 on the wire.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bAccountHaveData { get; set; }
    [ProtoMember(3)] public AccountSegment? netAccountSegment { get; set; }
}

[ProtoContract]
public sealed class CMD_DO_BINDACCOUNT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public GameAccount? account { get; set; }
    /// <summary>Keep the game data of the account now in use, not those of the account to bind.</summary>
    [ProtoMember(2)] public bool useCurrentData { get; set; }
}

[ProtoContract]
public sealed class CMD_DO_BINDACCOUNT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public GameAccount? account { get; set; }
    [ProtoMember(3)] public AccountSegment? segment { get; set; }
    [ProtoMember(4)] public AccountAssets? assets { get; set; }
}

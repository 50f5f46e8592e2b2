using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_GET_PLAYBACK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGameUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_GET_PLAYBACK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGameUUID { get; set; } = "";
    /// <summary>An stGameMessage in gzip; absent when nothing was recorded.</summary>
    [ProtoMember(2)] public byte[]? gameMessage { get; set; }
    [ProtoMember(3)] public enBattleType iBattleType { get; set; }
    /// <summary>The data goes on in the next message.</summary>
    [ProtoMember(4)] public bool bMore { get; set; }
}

/// <summary>A recorded battle.</summary>
[ProtoContract]
public sealed class stGameMessage : Extensible
{
    [ProtoMember(1)] public List<protoReplayMsg> lstReplayMsg { get; } = [];
    [ProtoMember(2)] public List<protoReplayCustomMsg> lstprotoReplayCustomMsg { get; } = [];
    [ProtoMember(3), DefaultValue("")] public string strGameUUID { get; set; } = "";
}

[ProtoContract]
public sealed class protoReplayMsg : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFrameCount { get; set; }
    /// <summary>An SCMessage.</summary>
    [ProtoMember(2, IsRequired = true)] public byte[] strMsgPack { get; set; } = [];
}

[ProtoContract]
public sealed class protoReplayCustomMsg : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFrameCount { get; set; }
    /// <summary>A live battle record, see Pimm.Shared.Wire.</summary>
    [ProtoMember(2, IsRequired = true)] public byte[] pBuff { get; set; } = [];
    [ProtoMember(3, IsRequired = true)] public int iLen { get; set; }
}

public enum enBattleType
{
    enBattleType_Active = 0,
    enBattleType_Passive = 1,
    enBattleType_TeamBoss = 2,
}

[ProtoContract]
public sealed class stGameRecord : Extensible
{
    [ProtoMember(1, IsRequired = true)] public ulong iTimeMilliseconds { get; set; }
    [ProtoMember(2)] public List<stProgress> lstProgress { get; } = [];
}

[ProtoContract]
public sealed class stProgress : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iType { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTileX { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTileY { get; set; }
    [ProtoMember(4, IsRequired = true)] public ulong iStartTimeMS { get; set; }
    [ProtoMember(5, IsRequired = true)] public ulong iEndTimeMS { get; set; }
    [ProtoMember(6, IsRequired = true)] public float fDuration { get; set; }
}

using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_SEND_MAGICGIFT_CS : Extensible
{
    [ProtoMember(1)] public List<stGift> lstPlayerGift { get; } = [];
}

[ProtoContract]
public sealed class CMD_SEND_MAGICGIFT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<stGift> lstPlayerGift { get; } = [];
}

[ProtoContract]
public sealed class CMD_RECV_MAGICGIFT_CS : Extensible
{
    [ProtoMember(1), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(2)] public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_RECV_MAGICGIFT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strAward { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_GET_PLAYERRECORD_CS : Extensible;

[ProtoContract]
public sealed class CMD_GET_PLAYERRECORD_SC : Extensible
{
    [ProtoMember(1)] public List<stPlayerRecordInfo> lstPlayerRecordInfoSend { get; } = [];
    [ProtoMember(2)] public List<stPlayerRecordInfo> lstPlayerRecordInfoRecv { get; } = [];
}

[ProtoContract]
public sealed class stGift : Extensible
{
    [ProtoMember(1)] public stHeaderInfo? header { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUUID { get; set; } = "";
    /// <summary>An award string.</summary>
    [ProtoMember(3), DefaultValue("")] public string strAward { get; set; } = "";
    [ProtoMember(4)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class stHeaderInfo : Extensible
{
    [ProtoMember(1)] public int iHeadId { get; set; }
    /// <summary>UTF-8.</summary>
    [ProtoMember(2)] public byte[]? strActorName { get; set; }
    [ProtoMember(3)] public enSex iSex { get; set; }
}

[ProtoContract]
public sealed class stMagicGiftInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")] public string strAward { get; set; } = "";
    [ProtoMember(2)] public bool bAlreadyGet { get; set; }
}

[ProtoContract]
public sealed class stPlayerRecordInfo : Extensible
{
    [ProtoMember(1)] public stHeaderInfo? header { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(3)] public List<stMagicGiftInfo> lstMagicGiftInfo { get; } = [];
}

[ProtoContract]
public sealed class stDBPlayerRecord : Extensible
{
    [ProtoMember(1)] public List<stPlayerRecordInfo> lstPlayerRecordInfoSend { get; } = [];
    [ProtoMember(2)] public List<stPlayerRecordInfo> lstPlayerRecordInfoRecv { get; } = [];
    [ProtoMember(3)] public int iSendMagicGiftTimestamp { get; set; }
}

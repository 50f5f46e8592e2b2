using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_OPEN_CHEST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public OpenType iOpenType { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<OpenChestResult> stResultList { get; } = [];
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_DETAIL_CS : Extensible;

[ProtoContract]
public sealed class CMD_OPEN_CHEST_DETAIL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bRed { get; set; }
    [ProtoMember(3)] public int iGoldLeftFreeCount { get; set; }
    /// <summary>Seconds until the next free draw.</summary>
    [ProtoMember(4)] public int iGoldFreeEndTime { get; set; }
    [ProtoMember(5)] public int iDiamondLeftFreecount { get; set; }
    /// <summary>Seconds until the next free draw.</summary>
    [ProtoMember(6)] public int iDiamondFreeEndTime { get; set; }
    [ProtoMember(7)] public int iGoldRemainCount { get; set; }
    [ProtoMember(8)] public int iDiamondRemainCount { get; set; }
}

[ProtoContract]
public sealed class OpenChestResult : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneItemID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRuneItemCount { get; set; }
}

public enum OpenType
{
    en_OpenType_One = 1,
    en_OpenType_Multi = 2,
}

[ProtoContract]
public sealed class PlayerOpenChestDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iGoldUsedFreeCount { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iGoldFreeEndTime { get; set; }
    [ProtoMember(3)] public int iDiamondUsedFreeCount { get; set; }
    [ProtoMember(4)] public int iDiamondFreeEndTime { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iGoldRemainCount { get; set; }
    [ProtoMember(6)] public int iDiamondRemainCount { get; set; }
    [ProtoMember(7)] public List<PlayerAlreadyOpenChest> stAlreadyOpenChestList { get; } = [];
}

[ProtoContract]
public sealed class PlayerAlreadyOpenChest : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iOpenTemplateId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iOpenTemplateCount { get; set; }
}

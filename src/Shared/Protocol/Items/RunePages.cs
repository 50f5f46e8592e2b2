using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_INFO_CS : Extensible;

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<RunePageInfo> stRunePageInfoList { get; } = [];
    [ProtoMember(3)] public List<RuneItem> stRuneItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_RUNEPAGE_INFO_SC : Extensible
{
    [ProtoMember(1)] public List<RunePageInfo> stRunePageInfoList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CREATE_NEW_RUNE_PAGE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strRunePageName { get; set; } = "";
    [ProtoMember(2), DefaultValue(1)] public int iRuneCount { get; set; } = 1;
    /// <summary>The rune pages that the player had when asking, so that no page is paid for twice.</summary>
    [ProtoMember(150)] public int iPagesOwned { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_NEW_RUNE_PAGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_RUNE_PAGE_NAME_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRunePageId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strNewName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHANGE_RUNE_PAGE_NAME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRunePageId { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strNewName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_SLOT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneSlotId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_SLOT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRuneSlotId { get; set; }
    [ProtoMember(3)] public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_CS : Extensible;

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<RunePageBriefInfo> stRunePageBriefList { get; } = [];
    [ProtoMember(3)] public int iCurUseRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_RUNEPAGE_IN_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_RUNEPAGE_IN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class RunePageInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRunePageId { get; set; }
    /// <summary>Empty: the usual name.</summary>
    [ProtoMember(2), DefaultValue("")] public string strRuneName { get; set; } = "";
    [ProtoMember(3)] public List<RunePageInfoDetail> stRunePageInfoDetailList { get; } = [];
}

[ProtoContract]
public sealed class RunePageInfoDetail : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneSlotId { get; set; }
    /// <summary>The rune itself, or the level of science that was reached; 0 for an empty slot.</summary>
    [ProtoMember(2, IsRequired = true)] public int iRuneEquipItemId { get; set; }
}

[ProtoContract]
public sealed class RunePageBriefInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRunePageId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strRunePageName { get; set; } = "";
}

[ProtoContract]
public sealed class PlayerEquipDbData : Extensible
{
    [ProtoMember(1)] public List<RunePageInfo> stRunePageInfoList { get; } = [];
    [ProtoMember(2, IsRequired = true)] public int iSkinnID { get; set; }
    [ProtoMember(3)] public bool bHaveRed { get; set; }
}

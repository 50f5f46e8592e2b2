using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_REQ_ITEMBAG_INFO_CS : Extensible
{
    /// <summary>1 when the answer is to open the runes' screen.</summary>
    [ProtoMember(1, IsRequired = true)] public int iSource { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_ITEMBAG_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<RuneItem> stRuneItemList { get; } = [];
    [ProtoMember(3)] public int iSource { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_ON_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneItemBagID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRuneSlotID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iRunePageID { get; set; }
    /// <summary>As many diamonds as the player has agreed to pay for missing material.</summary>
    [ProtoMember(150)] public int iDiamonds { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_ON_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRuneItemBagID { get; set; }
    [ProtoMember(3)] public int iRuneSlotID { get; set; }
    [ProtoMember(4)] public int iRunePageID { get; set; }
    [ProtoMember(5)] public int iRuneItemID { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_DOWN_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRuneSlotID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRunePageID { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_DOWN_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iRuneSlotID { get; set; }
    [ProtoMember(3)] public int iRunePageID { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEKEY_RUNE_DOWN_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEKEY_RUNE_DOWN_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_SELL_RUNEITEM_CS : Extensible
{
    [ProtoMember(1)] public List<SellRuneItemInfo> stSellRuneItemInfoList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SELL_RUNEITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_ITEMBAG_INFO_SC : Extensible
{
    [ProtoMember(1)] public List<RuneItem> stRuneItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_RED_CS : Extensible;

[ProtoContract]
public sealed class CMD_OPEN_RUNE_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bRed { get; set; }
    /// <summary>Values of enFuncType that deserve a red dot.</summary>
    [ProtoMember(2)] public List<int> iFuncID { get; } = [];
}

[ProtoContract]
public sealed class CMD_RESET_ANZHUANG_RED_CS : Extensible;

[ProtoContract]
public sealed class RuneItem : Extensible
{
    /// <summary>Place in the rune bag.</summary>
    [ProtoMember(1, IsRequired = true)] public int iRuneItemBagID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRuneItemID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iRuneItemCount { get; set; }
}

[ProtoContract]
public sealed class SellRuneItemInfo : Extensible
{
    /// <summary>Place in the rune bag.</summary>
    [ProtoMember(1, IsRequired = true)] public int iItemBagID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iSellCount { get; set; }
}

public enum enFuncType
{
    /// <summary>Puts runes in.</summary>
    en_FuncType_AnZhuang = 1,
    /// <summary>The rune bag.</summary>
    en_FuncType_BeiBao = 2,
    /// <summary>Draws runes.</summary>
    en_FuncType_HuoQu = 3,
}

[ProtoContract]
public sealed class PlayerEquipBagDbData : Extensible
{
    [ProtoMember(1)] public List<PlayerEquipBagDetail> stPlayerEquipBagDetailDataList { get; } = [];
}

[ProtoContract]
public sealed class PlayerEquipBagDetail : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEquipBagId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iEquipItemId { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iEquipItemCount { get; set; }
}

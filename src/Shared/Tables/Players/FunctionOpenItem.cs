using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Functions that open with progress.</summary>
[Table("FunctionOpen", nameof(mID))]
[ProtoContract]
public sealed class FunctionOpenItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the lock notice.</summary>
    [ProtoMember(2)] public int mNotice { get; set; }
    /// <summary>3#level: the player level that opens it. Empty: always open.</summary>
    [ProtoMember(3), DefaultValue("")] public string mOpenCondition { get; set; } = "";
    /// <summary>Text id of the function name.</summary>
    [ProtoMember(4)] public int mFunctionNameLoc { get; set; }
    /// <summary>Icon sprite name.</summary>
    [ProtoMember(5), DefaultValue("")] public string mFunctionIcon { get; set; } = "";
    /// <summary>Elements to look for on the base map when the player jumps to the function.</summary>
    [ProtoMember(6), DefaultValue("")] public string mFindElements { get; set; } = "";
    /// <summary>Texture of the lock panel.</summary>
    [ProtoMember(7), DefaultValue("")] public string mFunctionTexture { get; set; } = "";
    /// <summary>Name of the function's tips window.</summary>
    [ProtoMember(8), DefaultValue("")] public string mTipsWindow { get; set; } = "";
}

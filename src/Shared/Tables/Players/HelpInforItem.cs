using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Help pages.</summary>
[Table("HelpInfor", nameof(mID))]
[ProtoContract]
public sealed class HelpInforItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the title.</summary>
    [ProtoMember(2)] public int mTitle { get; set; }
    /// <summary>Text id of the content.</summary>
    [ProtoMember(3)] public int mContent { get; set; }
}

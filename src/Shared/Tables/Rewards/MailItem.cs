using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Mail templates.</summary>
[Table("Mail", nameof(mID))]
[ProtoContract]
public sealed class MailItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the title.</summary>
    [ProtoMember(2)] public int mTitle { get; set; }
    /// <summary>Text id of the body, a format text.</summary>
    [ProtoMember(3)] public int mDes { get; set; }
    /// <summary>A link shown in the mail.</summary>
    [ProtoMember(5), DefaultValue("")] public string mLink { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mAttachment { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mSendTime { get; set; } = "";
    /// <summary>First text parameter of the body; counts when both are above 0.</summary>
    [ProtoMember(8)] public int mLocParam { get; set; }
    [ProtoMember(9)] public int mSendContinuousTime { get; set; }
    /// <summary>Second text parameter of the body.</summary>
    [ProtoMember(10)] public int mLocParam2 { get; set; }
}

using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Guide dialogs.</summary>
[Table("GuideDialog", nameof(mID))]
[ProtoContract]
public sealed class GuideDialogItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>List of sentence ids, in the order they are spoken.</summary>
    [ProtoMember(2), DefaultValue("")] public string mDialogSentenceID { get; set; } = "";
}

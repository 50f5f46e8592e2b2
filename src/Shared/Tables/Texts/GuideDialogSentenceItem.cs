using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Sentences of guide dialogs.</summary>
[Table("GuideDialogSentence", nameof(mID))]
[ProtoContract]
public sealed class GuideDialogSentenceItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the sentence.</summary>
    [ProtoMember(2)] public int mContextID { get; set; }
    /// <summary>Portrait texture of the speaker.</summary>
    [ProtoMember(3), DefaultValue("")] public string mTexture { get; set; } = "";
    /// <summary>Side of the speaker.</summary>
    [ProtoMember(4)] public int mIsFriend { get; set; }
    [ProtoMember(5)] public int mIsMask { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mSound { get; set; } = "";
    [ProtoMember(7)] public int mNameLoc { get; set; }
}

using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Contents of notice boxes.</summary>
[Table("NoticeBox", nameof(mID))]
[ProtoContract]
public sealed class NoticeBoxItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mName { get; set; }
    /// <summary>Award string of the goods shown left.</summary>
    [ProtoMember(3), DefaultValue("")] public string mLeftElement { get; set; } = "";
    /// <summary>Award string of the goods shown right.</summary>
    [ProtoMember(4), DefaultValue("")] public string mRightElement { get; set; } = "";
    /// <summary>Text id of the first description.</summary>
    [ProtoMember(5)] public int mDes { get; set; }
    /// <summary>Text id of the second description.</summary>
    [ProtoMember(6)] public int mDes2 { get; set; }
}

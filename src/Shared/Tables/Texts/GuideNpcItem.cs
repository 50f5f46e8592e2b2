using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>NPCs and scene entities placed by guide steps.</summary>
[Table("GuideNpc", nameof(mID))]
[ProtoContract]
public sealed class GuideNpcItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mNPCParse { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mSceneEntityParse { get; set; } = "";
}

using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Weighted scene-object drops. All rows of an id together are what it can give.</summary>
[Table("EntityDropDetail")]
[ProtoContract]
public sealed class EntityDropDetailItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mSceneObj { get; set; } = "";
    [ProtoMember(3)] public int mWeight { get; set; }
}

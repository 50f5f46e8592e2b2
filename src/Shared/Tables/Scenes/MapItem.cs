using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Maps of the map lists.</summary>
[Table("Map", nameof(mID))]
[ProtoContract]
public sealed class MapItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mMapNameID { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mMapIcon { get; set; } = "";
    [ProtoMember(4)] public int mGameModID { get; set; }
    [ProtoMember(5), DefaultValue("")] public string mMapName { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mArtID { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mPreSceneEntity { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string mPreNpc { get; set; } = "";
}

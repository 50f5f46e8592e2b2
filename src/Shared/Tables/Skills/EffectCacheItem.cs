using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Effects by name with the skills that use them.</summary>
[Table("EffectCache", nameof(mID))]
[ProtoContract]
public sealed class EffectCacheItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mSkillID { get; set; } = "";
}

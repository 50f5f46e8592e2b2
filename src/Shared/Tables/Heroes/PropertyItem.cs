using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Property kinds shown in bonus lists.</summary>
[Table("Property", nameof(mID))]
[ProtoContract]
public sealed class PropertyItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mType { get; set; }
    /// <summary>Text id of the property name.</summary>
    [ProtoMember(3)] public int mName { get; set; }
    /// <summary>1 a plain number, 2 a fraction shown in percent.</summary>
    [ProtoMember(4)] public int mNumType { get; set; }
    [ProtoMember(5), DefaultValue("")] public string KEY { get; set; } = "";
    [ProtoMember(6)] public int mForSkill { get; set; }
}

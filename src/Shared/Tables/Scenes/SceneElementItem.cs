using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Kinds of scene elements (bricks and the like).</summary>
[Table("SceneElement", nameof(mID))]
[ProtoContract]
public sealed class SceneElementItem
{
    /// <summary>Scene element; 2 is the brick.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Effect object when a bullet hits the element.</summary>
    [ProtoMember(2), DefaultValue("")] public string mBeHitEffects { get; set; } = "";
    /// <summary>Effect played when the element appears.</summary>
    [ProtoMember(3), DefaultValue("")] public string mAppearEffects { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mDisAppearEffects { get; set; } = "";
    /// <summary>Sound when the element disappears.</summary>
    [ProtoMember(5), DefaultValue("")] public string mDisAppearSound { get; set; } = "";
}

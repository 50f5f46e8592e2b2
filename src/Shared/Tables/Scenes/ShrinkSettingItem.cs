using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Stages of the circle in which players survive. The first row is the circle before it shrinks.</summary>
[Table("ShrinkSetting", nameof(mID))]
[ProtoContract]
public sealed class ShrinkSettingItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Seconds from the beginning of the battle to the warning.</summary>
    [ProtoMember(2)] public int mAppearTime { get; set; }
    /// <summary>Seconds from the warning to the shrinking.</summary>
    [ProtoMember(3)] public int mWarningTime { get; set; }
    /// <summary>Seconds that it takes to shrink.</summary>
    [ProtoMember(4)] public int mReduceTime { get; set; }
    [ProtoMember(5)] public float mRadius { get; set; }
}

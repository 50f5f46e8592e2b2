using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Voices of guide steps.</summary>
[Table("GuideSound", nameof(mID))]
[ProtoContract]
public sealed class GuideSoundItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Voice played for the guide step.</summary>
    [ProtoMember(2)] public int mAudioID { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mAudioDes { get; set; } = "";
    /// <summary>Seconds after which the step's audio counts as finished.</summary>
    [ProtoMember(4)] public float mAudioTime { get; set; }
}

using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Friend and enemy robot level ranges by points.</summary>
[Table("VictorPoint", nameof(mIntegral))]
[ProtoContract]
public sealed class VictorPointItem
{
    [ProtoMember(1)] public int mIntegral { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mFriendRobitLevelRange { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mEnemyRobitLevelRange { get; set; } = "";
}

using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Gold for kill streaks.</summary>
[Table("KillAward", nameof(mSkill))]
[ProtoContract]
public sealed class KillAwardItem
{
    [ProtoMember(1)] public int mSkill { get; set; }
    [ProtoMember(2)] public int mGold { get; set; }
}

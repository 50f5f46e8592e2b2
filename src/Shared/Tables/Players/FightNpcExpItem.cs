using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>What defeating an NPC gives, for each of its levels.</summary>
[Table("FightNpcExp")]
[ProtoContract]
public sealed class FightNpcExpItem
{
    [ProtoMember(1)] public int mNpcID { get; set; }
    [ProtoMember(2)] public int mLevel { get; set; }
    [ProtoMember(3)] public int mKillExp { get; set; }
    [ProtoMember(4), DefaultValue("")] public string mDropExp { get; set; } = "";
    [ProtoMember(5), DefaultValue("")] public string mDropBag { get; set; } = "";
}

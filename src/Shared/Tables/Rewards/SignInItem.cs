using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Monthly sign-in rewards, one row per sign-in day of a month.</summary>
[Table("SignIn")]
[ProtoContract]
public sealed class SignInItem
{
    /// <summary>Month the row belongs to.</summary>
    [ProtoMember(1)] public int mMonth { get; set; }
    /// <summary>Day shown.</summary>
    [ProtoMember(2)] public int mDay { get; set; }
    /// <summary>Award string of the reward; the first award is shown.</summary>
    [ProtoMember(3), DefaultValue("")] public string mAward { get; set; } = "";
}

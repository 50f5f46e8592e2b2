using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Names and countries for the robots of a battle.</summary>
[Table("GuildRobot", nameof(mID))]
[ProtoContract]
public sealed class GuildRobotItem
{
    [ProtoMember(1), DefaultValue("")] public string mRoleName { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string mCountry { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mAreaCode { get; set; } = "";
    [ProtoMember(4)] public int mID { get; set; }
}

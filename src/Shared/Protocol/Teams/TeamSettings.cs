using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_INFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iFlag { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strDeclaration { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strFightTeamName { get; set; } = "";
    [ProtoMember(5)] public em_team_type iTeamType { get; set; }
    [ProtoMember(6)] public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_EXPANDCAPACITY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    /// <summary>The number of members wanted.</summary>
    [ProtoMember(2, IsRequired = true)] public int iID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_EXPANDCAPACITY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_CONTRIBUTION_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iGolds { get; set; }
}

[ProtoContract]
public sealed class CMD_CONTRIBUTION_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iGolds { get; set; }
}

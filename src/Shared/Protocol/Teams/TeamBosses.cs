using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_OPEN_TEAMBOSS_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2)] public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_TEAMBOSS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3)] public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2)] public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3)] public int iPVEID { get; set; }
    [ProtoMember(4)] public List<RankPlayerInfo> szRankList { get; } = [];
}

[ProtoContract]
public sealed class stBossInfo : Extensible
{
    [ProtoMember(1)] public int iPVEID { get; set; }
    [ProtoMember(2)] public bool bEnable { get; set; }
    [ProtoMember(3)] public int iLeftTime { get; set; }
}

using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_APPLY_PROCESS_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public TeamApplyOpType iOpType { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_PROCESS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GET_APPLY_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_APPLY_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TeamApplyInfo> stApplyList { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_RED_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bIsRed { get; set; }
}

[ProtoContract]
public sealed class TeamApplyInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iHead { get; set; }
    [ProtoMember(4, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iApplyTime { get; set; }
    [ProtoMember(8)] public int iLastApplyTime { get; set; }
    [ProtoMember(9)] public int iCup { get; set; }
}

public enum TeamApplyOpType
{
    en_TeamApplyOpType_Access = 1,
    en_TeamApplyOpType_Reject = 2,
}

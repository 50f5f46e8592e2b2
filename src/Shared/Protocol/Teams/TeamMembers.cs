using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_GET_MEMBER_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_MEMBER_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TeamMember> stTeamMembetList { get; } = [];
    /// <summary>The team that was asked for.</summary>
    [ProtoMember(3), DefaultValue("")] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_MEMBER_UPDATE_CS : Extensible;

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_RIGHT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public TeamMemberRight iRight { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_RIGHT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPOINT_COMMANDER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public bool bIsAppoint { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPOINT_COMMANDER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_FORCE_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUIT_FORCE_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class TeamMember : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iHeadID { get; set; }
    [ProtoMember(4, IsRequired = true)] public TeamMemberRight iMemberRight { get; set; }
    [ProtoMember(5, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(8, IsRequired = true)] public int iWeekContribution { get; set; }
    [ProtoMember(9, IsRequired = true)] public int iTotalContribution { get; set; }
    /// <summary>Seconds since the member was last seen.</summary>
    [ProtoMember(10, IsRequired = true)] public int iOnLineTime { get; set; }
    /// <summary>A number: 3 is offline, 1 and 2 are not.</summary>
    [ProtoMember(11, IsRequired = true)] public int bOnline { get; set; }
    [ProtoMember(12, IsRequired = true)] public bool bDirector { get; set; }
    [ProtoMember(13, IsRequired = true)] public int iCupNum { get; set; }
    /// <summary>Added to the team's chest.</summary>
    [ProtoMember(14)] public int iCrownNum { get; set; }
    /// <summary>Took the team's chest.</summary>
    [ProtoMember(15)] public bool bChestgot { get; set; }
    [ProtoMember(16)] public bool bTokenChestValue { get; set; }
    [ProtoMember(17)] public int iPlayerLevel { get; set; }
}

public enum TeamMemberRight
{
    en_Right_Captain = 1,
    en_Right_ViceCaptain = 2,
    en_Right_Elder = 3,
    en_Right_Member = 4,
}

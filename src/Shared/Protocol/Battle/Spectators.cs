using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_SUGGEST_PLAYER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSuggestType { get; set; }
}

[ProtoContract]
public sealed class CMD_SUGGEST_PLAYER_SC : Extensible
{
    [ProtoMember(1)] public List<WatchSuggestPlayer> szPlayerList { get; } = [];
}

[ProtoContract]
public sealed class CMD_WATCH_PLAYER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTargetUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_WATCH_PLAYER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_WATCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_ENABLE_LIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_SPECTATOR_COUNT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPlayerWatchCount { get; set; }
    [ProtoMember(2)] public int iGameWatchCount { get; set; }
}

[ProtoContract]
public sealed class CMD_SEND_DANMU_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMsg { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_SEND_DANMU_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>The line, if it was refused only because it came too soon after others.</summary>
    [ProtoMember(480), DefaultValue("")] public string strMsg { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_DANMU_UPDATE_SC : Extensible
{
    [ProtoMember(1)] public List<DanmuMsgItem> szMsgList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BAN_DANMU_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUserUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_BAN_DANMU_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strUserUUID { get; set; } = "";
}

[ProtoContract]
public sealed class WatchSuggestPlayer : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iHeadICon { get; set; }
    [ProtoMember(4, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iSpectatorCount { get; set; }
    [ProtoMember(6), DefaultValue("")] public string strNickName { get; set; } = "";
    /// <summary>One rule can be fought in different ways.</summary>
    [ProtoMember(480)] public int iMapID { get; set; }
}

[ProtoContract]
public sealed class DanmuMsgItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strNickName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strMessage { get; set; } = "";
    [ProtoMember(4)] public enSex iSex { get; set; }
}

public enum enSuggest
{
    enSuggest_All = 0,
    enSuggest_Misc = 1,
    enSuggest_Team = 2,
    enSuggest_1V1 = 3,
    enSuggest_Custom = 4,
    enSuggest_Tournament = 5,
    enSuggest_Survive = 6,
    enSuggest_Defense = 7,
    enSuggest_BossFight = 8,
    enSuggest_Soccer = 9,
    enSuggest_DIYChampionship = 10,
    enSuggest_Commander = 11,
    enSuggest_MoveEat = 12,
    enSuggest_StarFight = 13,
    enSuggest_WarOfDeath = 14,
}

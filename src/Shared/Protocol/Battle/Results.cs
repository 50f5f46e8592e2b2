using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_GAME_FINISH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PlayerGameResult? result { get; set; }
    [ProtoMember(2)] public List<GameMemberList> memberList { get; } = [];
    /// <summary>The receiver's friends among the players.</summary>
    [ProtoMember(3)] public List<string> friendUUIDList { get; } = [];
    [ProtoMember(4)] public bool bNewPlayerGame { get; set; }
    /// <summary>The battle whose end was told. Without a result, the server doesn't know it any more.</summary>
    [ProtoMember(5), DefaultValue("")] public string strGameUUID { get; set; } = "";
}

/// <summary>Sent by the client that ran the battle.</summary>
[ProtoContract]
public sealed class CMD_FINISH_GAME_CS : Extensible
{
    /// <summary>The player gave up.</summary>
    [ProtoMember(1)] public bool bForcedefeat { get; set; }
    [ProtoMember(2)] public List<stGameResult> gameResult { get; } = [];
    [ProtoMember(3)] public List<stPlayerProperty> lstPlayerProperty { get; } = [];
    [ProtoMember(4)] public int iGuideStep { get; set; }
    /// <summary>Which battle it was. Who names it may tell its end again, and hears again what it has brought.</summary>
    [ProtoMember(5), DefaultValue("")] public string strGameUUID { get; set; } = "";
    /// <summary>What everybody has done, when players have arranged the battle themselves.</summary>
    [ProtoMember(170)] public List<GameMemberList> memberList { get; } = [];
    /// <summary>How long they have fought, in seconds.</summary>
    [ProtoMember(888)] public int iGameSeconds { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_GAME_SC : Extensible
{
    [ProtoMember(1)] public bool bForcedefeat { get; set; }
    [ProtoMember(2)] public List<stGameResult> gameResult { get; } = [];
    [ProtoMember(3)] public List<stPlayerProperty> lstPlayerProperty { get; } = [];
    /// <summary>The receiver's place, where everybody fights for himself; else 0.</summary>
    [ProtoMember(460)] public int iRank { get; set; }
    /// <summary>It is over for the receiver only.</summary>
    [ProtoMember(461)] public bool bOthersFightOn { get; set; }
}

[ProtoContract]
public sealed class CMD_GAME_FINISH_VOTE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAMGAME_COUNTDOWN_SC : Extensible
{
    /// <summary>0 starts the game.</summary>
    [ProtoMember(1, IsRequired = true)] public int iLeftSecond { get; set; }
}

/// <summary>A side reached the winning score, or lost it again.</summary>
[ProtoContract]
public sealed class CMD_NOTIFY_GAMESTATE_SC : Extensible
{
    /// <summary>The last countdown starts; false: it is called off.</summary>
    [ProtoMember(1, IsRequired = true)] public bool bEnterOrLeave { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomSide iRoomSide { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iSecondsGameOver { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_TEAMSCORTE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRedScore { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBlueScore { get; set; }
}

[ProtoContract]
public sealed class CMD_ENTER_SOCCER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomSide iSide { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iScore { get; set; }
    [ProtoMember(3)] public int iTotalScore { get; set; }
}

/// <summary>What a battle brought the receiving player.</summary>
[ProtoContract]
public sealed class PlayerGameResult : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iRank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iKillCount { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iDeathCount { get; set; }
    [ProtoMember(4)] public AccountSegment? oldSegment { get; set; }
    [ProtoMember(5)] public AccountSegment? segment { get; set; }
    [ProtoMember(6, DataFormat = DataFormat.ZigZag)] public int segChg { get; set; }
    [ProtoMember(7)] public int iMaxContinueKill { get; set; }
    [ProtoMember(8)] public int iHoldCount { get; set; }
    [ProtoMember(9)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(10)] public enGameResule iGameResult { get; set; }
    [ProtoMember(11)] public int iRedScore { get; set; }
    [ProtoMember(12)] public int iBlueScore { get; set; }
    [ProtoMember(13)] public int iGetGold { get; set; }
    [ProtoMember(14)] public int iExternGold { get; set; }
    [ProtoMember(15)] public int iCupCount { get; set; }
    [ProtoMember(16)] public RoomSide iSelfSide { get; set; }
    [ProtoMember(17)] public int iAddExp { get; set; }
    [ProtoMember(18)] public bool bInAI { get; set; }
    [ProtoMember(19)] public int iChestID { get; set; }
    [ProtoMember(20)] public int iDoubleGold { get; set; }
    [ProtoMember(21)] public int iSource { get; set; }
    [ProtoMember(23)] public int iIron { get; set; }
    [ProtoMember(24)] public int iMedalCount { get; set; }
    [ProtoMember(25)] public int iFirstWin { get; set; }
    [ProtoMember(26)] public int iMedalTokenChestCount { get; set; }
    /// <summary>A hero's id, or an award string.</summary>
    [ProtoMember(27), DefaultValue("")] public string strAward { get; set; } = "";
    [ProtoMember(28)] public int iGetDiamond { get; set; }
    /// <summary>An award string.</summary>
    [ProtoMember(29), DefaultValue("")] public string strAwardEquipment { get; set; } = "";
    /// <summary>An award string.</summary>
    [ProtoMember(30), DefaultValue("")] public string strAwardItem { get; set; } = "";
    /// <summary>What a boss of the clan has lost, for which it pays.</summary>
    [ProtoMember(732)] public int iBossDamage { get; set; }
    /// <summary>What has become of the things that the battle has brought, if the player owns too much for them.</summary>
    [ProtoMember(996)] public enPrizeWithoutRoom iWithoutRoom { get; set; }
}

public enum enPrizeWithoutRoom
{
    enPrizeWithoutRoom_None = 0,
    enPrizeWithoutRoom_InLetter = 1,
    enPrizeWithoutRoom_Gone = 2,
    /// <summary>The server's disk is full, so the whole battle doesn't count, or not yet. Only clients say it.</summary>
    enPrizeWithoutRoom_DiskFull = 3,
}

/// <summary>A player's line in the results.</summary>
[ProtoContract]
public sealed class GameMemberList : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iHeadID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iKillCount { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iDeadCount { get; set; }
    [ProtoMember(4)] public bool bMVP { get; set; }
    [ProtoMember(5)] public bool bHoldKing { get; set; }
    /// <summary>1 for everybody in team games.</summary>
    [ProtoMember(6)] public int iRank { get; set; }
    [ProtoMember(7), DefaultValue("")] public string strPlayerName { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(9)] public RoomSide iSide { get; set; }
    [ProtoMember(10)] public int iTankID { get; set; }
    [ProtoMember(11)] public int iAssistantCount { get; set; }
    [ProtoMember(12)] public int iTankSkinId { get; set; }
    /// <summary>The countries that the winner beat.</summary>
    [ProtoMember(13)] public List<string> vecNationalFlag { get; } = [];
    [ProtoMember(14)] public int iScore { get; set; }
    [ProtoMember(15), DefaultValue("")] public string strTeamName { get; set; } = "";
    [ProtoMember(16)] public int iValiantPoint { get; set; }
    [ProtoMember(17)] public int iGetValiantPoint { get; set; }
    [ProtoMember(18)] public int iPlayerLV { get; set; }
    [ProtoMember(19)] public int iPlayerEXP { get; set; }
    [ProtoMember(20)] public int iPeerValiantPoint { get; set; }
    [ProtoMember(21)] public int iPeerGetValiantPoint { get; set; }
    [ProtoMember(22)] public int iPeerPlayerLV { get; set; }
    /// <summary>Goals, in a game of football.</summary>
    [ProtoMember(125)] public int iGoals { get; set; }
    /// <summary>What he has brought home for his side, where things score.</summary>
    [ProtoMember(872)] public int iFruits { get; set; }
    [ProtoMember(600)] public bool bHasGivenUp { get; set; }
    /// <summary>The most tanks beaten without being beaten.</summary>
    [ProtoMember(601)] public int iMaxContinueKill { get; set; }
    /// <summary>One life was all, and it is over: the place is final, whenever he leaves.</summary>
    [ProtoMember(620)] public bool bIsOut { get; set; }
    /// <summary>The things that he has used up, with their numbers. Only the server hears of them.</summary>
    [ProtoMember(615)] public List<stclientParamInt> lstConsumeItem { get; } = [];
}

[ProtoContract]
public sealed class stGameResult : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomSide iSide { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iScore { get; set; }
}

[ProtoContract]
public sealed class stPlayerProperty : Extensible
{
    /// <summary>An enPlayerProperty in results.</summary>
    [ProtoMember(1)] public int key { get; set; }
    [ProtoMember(2)] public int value { get; set; }
    [ProtoMember(3)] public int entityHandle { get; set; }
    [ProtoMember(4)] public List<int> lstProperty { get; } = [];
}

public enum enGameResule
{
    enGameResule_Win = 0,
    enGameResule_Draw = 1,
    enGameResule_Fail = 2,
}

public enum enPlayerProperty
{
    enPlayerProperty_BossDamageHP = 10000,
}

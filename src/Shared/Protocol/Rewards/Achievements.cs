/*
 * Carries achievement lists, reward claims, red-dot checks and notices of created or finished
 * achievements as protobuf-net messages. Types ending in _CS hold what is asked, those ending in
 * _SC what is answered or announced, and AchievementItem and stAchieveCreate are rows that several
 * of them share. Data is bound to the ProtoMember numbers, so both ends must agree on those, while
 * the C# names may differ. IsRequired sends a number or flag even at 0 or false; an optional one
 * at its default is left out and reads back as that default.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    /// <summary>
    /// Optional, so Normal (0) travels as a missing field, and a request without it reads as
    /// Normal; LevelLine is sent as 2.
    /// </summary>
    [ProtoMember(2)] public enAchievementItemType iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Has no setter: callers add to the list, and the deserializer appends to this same instance.
    /// An empty list writes nothing, so the receiver can't tell "none" from "not sent".
    /// </summary>
    [ProtoMember(2)] public List<AchievementItem> szAchievementList { get; } = [];
    [ProtoMember(3)] public enAchievementItemType iAchievementItemType { get; set; }
    /// <summary>Whose they are.</summary>
    [ProtoMember(855), DefaultValue("")] public string strPlayerUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iAchievementID { get; set; }
    /// <summary>Take what the token chest adds to the reward.</summary>
    [ProtoMember(2)] public bool bTokenChest { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iAchievementID { get; set; }
    [ProtoMember(3)] public int iGetRewardCount { get; set; }
    [ProtoMember(4)] public bool bTokenChest { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RED_CS : Extensible
{
    [ProtoMember(1)] public enAchievementItemType iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bIsRed { get; set; }
    [ProtoMember(3)] public enAchievementItemType iAchievementItemType { get; set; }
}

/// <summary>
/// Has no fields of its own, so its arrival is the whole message. Extensible still keeps unknown
/// fields that came with it and writes them back when it is serialized again.
/// </summary>
[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIVEMENT_LOGIN_CS : Extensible;

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CREATE_CS : Extensible
{
    [ProtoMember(1)] public List<stAchieveCreate> stCreate { get; } = [];
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CREATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<stAchieveCreate> stCreate { get; } = [];
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_FINISH_SC : Extensible
{
    [ProtoMember(1)] public List<stAchieveCreate> stFinish { get; } = [];
}

[ProtoContract]
public sealed class CMD_ACTIVE_ARCHIVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iArchiveID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iArchiveType { get; set; }
    /// <summary>
    /// These are ints, unlike the string strPlayerUUID, so the two kinds of identifier can't be
    /// swapped.
    /// </summary>
    [ProtoMember(3)] public List<int> lstTankUUID { get; } = [];
}

[ProtoContract]
public sealed class CMD_ACTIVE_ARCHIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// The answer repeats the ID and type of the request, so a receiver can match the two without
    /// remembering what it asked.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iArchiveID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iArchiveType { get; set; }
    [ProtoMember(4)] public List<AchievementItem> szAchievementList { get; } = [];
}

[ProtoContract]
public sealed class AchievementItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iAchievementID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCurProgress { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bGetReward { get; set; }
    [ProtoMember(4)] public int iMaxSegment { get; set; }
    [ProtoMember(5)] public int iMaxTeamSegment { get; set; }
    [ProtoMember(6)] public enAchievementItemType iAchievementItemType { get; set; }
    [ProtoMember(7)] public int iGetRewardCount { get; set; }
    [ProtoMember(8)] public bool bAutoGetReward { get; set; }
    [ProtoMember(9)] public bool bTokenChest { get; set; }
    [ProtoMember(10)] public int iCreateTime { get; set; }
    /// <summary>
    /// Unlike iCurProgress this is optional: a maximum of 0 is left out of the data. Check for 0
    /// before dividing by it.
    /// </summary>
    [ProtoMember(11)] public int iMaxProgress { get; set; }
    [ProtoMember(12)] public List<int> lstTankUUID { get; } = [];
    [ProtoMember(13)] public bool bNoActive { get; set; }
    [ProtoMember(14)] public int iAchievementType { get; set; }
    /// <summary>
    /// protobuf-net skips a null string but writes an empty one; DefaultValue("") leaves the empty
    /// one out too. The initial value must stay the same "" so that a missing field reads back
    /// unchanged.
    /// </summary>
    [ProtoMember(15), DefaultValue("")] public string strReward { get; set; } = "";
}

[ProtoContract]
public sealed class AchievementChildItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iAchievementID { get; set; }
    /// <summary>
    /// A plain int, so numbers that no enum names pass through unchanged.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iState { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bAutoGetReward { get; set; }
}

/// <summary>
/// Shared by the create request, its answer and the finish notice; a changed member number here
/// changes the three of them.
/// </summary>
[ProtoContract]
public sealed class stAchieveCreate : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iArchieveID { get; set; }
    [ProtoMember(2)] public enAchievementItemType iAchievementItemType { get; set; }
    [ProtoMember(3), DefaultValue("")] public string strReward { get; set; } = "";
}

public enum enAchievementChildItem
{
    en_AchievementChildItem_None = 0,
    en_AchievementChildItem_CanGetReward = 1,
    en_AchievementChildItem_AlreadyGetReward = 2,
}

/// <summary>
/// Sent as numbers, so a new kind needs a new value; renumbering would make older data mean another
/// kind.
/// </summary>
public enum enAchievementItemType
{
    enAchievementItemType_Normal = 0,
    enAchievementItemType_Invitation = 1,
    enAchievementItemType_LevelLine = 2,
    enAchievementItemType_TokenChest = 3,
    enAchievementItemType_BuildingRoad = 4,
    enAchievementItemType_Conquer = 5,
}

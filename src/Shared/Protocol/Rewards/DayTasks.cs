/*
 * Carries the daily tasks: the task list, reward claims for tasks and for activity chests, the
 * red-dot check, sharing and the paid change of a task. The list answer brings DayTaskData rows
 * together with the state common to the day, such as points and chests already taken. Later
 * requests refer back to it by iTaskID or iChestID, and their answers repeat that ID so the
 * receiver can update the right entry. DayTaskType numbers what a task counts and is separate from
 * emTaskType, which is the kind of task in a row.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_CS : Extensible;

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<DayTaskData> stTaskDataList { get; } = [];
    /// <summary>Activity points.</summary>
    [ProtoMember(3)] public int iCurHuoYueDu { get; set; }
    /// <summary>
    /// Chests are listed by number; one that isn't in the list hasn't been reported as taken. The
    /// list itself doesn't stop the same number from being added twice.
    /// </summary>
    [ProtoMember(4)] public List<int> getChestRewardList { get; } = [];
    [ProtoMember(5)] public int iRefreshTaskLastTime { get; set; }
    /// <summary>The next change of a task costs nothing.</summary>
    [ProtoMember(6)] public bool bCanFreeRefreshTask { get; set; }
    /// <summary>
    /// Unsigned, unlike the int times beside it and in DayTaskData, so assigning it to one of those
    /// needs an explicit cast.
    /// </summary>
    [ProtoMember(7)] public uint iLastCreateTime { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTaskID { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iTaskID { get; set; }
    /// <summary>
    /// Left unset, this is 0, which is none of the named states; set it even when the claim fails
    /// if the receiver switches on it.
    /// </summary>
    [ProtoMember(3)] public GetRewardStatus iGetRewardStatus { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_RED_CS : Extensible
{
    [ProtoMember(1)] public bool bTokenChestEnable { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bRed { get; set; }
    /// <summary>
    /// Repeats the flag of the request, so the receiver knows whether bRed was worked out with the
    /// token chest enabled.
    /// </summary>
    [ProtoMember(3)] public bool bTokenChestEnable { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_CHEST_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iChestID { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_CHEST_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iChestID { get; set; }
}

/// <summary>
/// Empty on purpose of its form: no task is named, so the receiver has to find out itself which
/// tasks a share counts for.
/// </summary>
[ProtoContract]
public sealed class CMD_DAY_TASK_SHARE_CS : Extensible;

[ProtoContract]
public sealed class CMD_DAY_TASK_BUY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTaskID { get; set; }
    /// <summary>
    /// Required, so Change is really written as 0 and not left to be inferred from a missing field.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public enBuyTask iType { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_BUY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public enBuyTask iType { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTaskID { get; set; }
}

[ProtoContract]
public sealed class DayTaskData : Extensible
{
    /// <summary>
    /// Optional, unlike the iTaskID of the requests: an ID of 0 is left out and reads back as 0,
    /// the same as a row that never had one set.
    /// </summary>
    [ProtoMember(1)] public int iTaskID { get; set; }
    /// <summary>Progress.</summary>
    [ProtoMember(2)] public int iCurGoal { get; set; }
    /// <summary>
    /// A fresh row holds 0, which GetRewardStatus doesn't name. Whoever builds the row must choose
    /// one of 1 to 3.
    /// </summary>
    [ProtoMember(3)] public GetRewardStatus iGetRewardStatus { get; set; }
    [ProtoMember(4)] public int iLastRewardTime { get; set; }
    [ProtoMember(5)] public int iLeftTime { get; set; }
    [ProtoMember(6)] public emTaskType iType { get; set; }
    [ProtoMember(7)] public int iCreateTime { get; set; }
}

/// <summary>
/// The numbers aren't in order of progress: 2 is not claimed, 1 is claimable and 3 is taken.
/// Compare with names, not with &lt; or &gt;.
/// </summary>
public enum GetRewardStatus
{
    en_GetRewardStatus_CanGetReward = 1,
    en_GetRewardStatus_NotGetReward = 2,
    en_GetRewardStatus_AlreadyGetReward = 3,
}

/// <summary>
/// Normal tasks are 0, so a row whose type is missing reads as emTaskType_Nomal.
/// </summary>
public enum emTaskType
{
    emTaskType_Nomal = 0,
    emTaskType_Multistep = 1,
    emTaskType_Senior = 2,
    emTaskType_Random = 3,
}

public enum enBuyTask
{
    enBuyTask_Change = 0,
    enBuyTask_Next = 1,
}

/// <summary>What day tasks count.</summary>
public enum DayTaskType
{
    /// <summary>
    /// Values are written out and must stay so, because they aren't in order of declaration: 1002
    /// is followed by 100. Without its "= 100" the next member would become 1003.
    /// </summary>
    en_DayTaskType_Login = 1,
    en_DayTaskType_TimeOnLine = 2,
    en_DayTaskType_JoinMiscMatch = 3,
    en_DayTaskType_JoinTeamMatch = 4,
    en_DayTaskType_JoinChampionShip = 5,
    en_DayTaskType_KillCount = 6,
    en_DayTaskType_UseSkillCount = 7,
    en_DayTaskType_JoinCustomMatch = 8,
    en_DayTaskType_Join1V1Match = 9,
    en_DayTaskType_ShareGame = 10,
    en_DayTaskType_JoinGrabItemMatch = 11,
    en_DayTaskType_JoinDefenseMatch = 12,
    en_DayTaskType_JoinSurviveMatch = 13,
    en_DayTaskType_JoinStarFightMatch = 14,
    en_DayTaskType_JoinBossFightMatch = 15,
    en_DayTaskType_JoinSoccerMatch = 16,
    en_DayTaskType_JoinDIYChampionshipMatch = 17,
    en_DayTaskType_JoinCommanderMatch = 18,
    /// <summary>
    /// Goes on from 18 to 20. Casting 19 to this enum raises no error in C#, so a switch over
    /// values from outside needs a default case.
    /// </summary>
    en_DayTaskType_JoinReceivedResource = 20,
    en_DayTaskType_JoinOpenChest = 21,
    en_DayTaskType_JoinDestroyTurret = 22,
    en_DayTaskType_JoinHighEnergyCard = 23,
    en_DayTaskType_JoinMoveEatMatch = 1000,
    en_DayTaskType_JoinWarOfDeathMatch = 1001,

    /// <summary>Five things or more were merged at once, which makes two.</summary>
    en_DayTaskType_Compose_Five = 1002,

    en_DayTaskType_JoinSeniorEnergyCard_6_upper = 100,
    en_DayTaskType_JoinSeniorEnergyCard_3_lower = 101,
    en_DayTaskType_JoinSeniorEnergyCard_4_equal = 102,
    en_DayTaskType_JoinSeniorEnergyCard_5_equal = 103,
    en_DayTaskType_JoinSeniorCard_Air = 104,
    en_DayTaskType_JoinSeniorCard_Margic = 105,
    en_DayTaskType_JoinSeniorCard_Machine = 106,
    en_DayTaskType_JoinSeniorCard_Far = 107,
    en_DayTaskType_JoinSeniorCard_Near = 108,
    en_DayTaskType_JoinSenior_PVP = 109,
    en_DayTaskType_JoinSenior_PVE = 110,
    en_DayTaskType_JoinSenior_PVEBoss = 111,
    en_DayTaskType_JoinSenior_KillBoss_IceDragon = 112,
    en_DayTaskType_JoinSenior_KillBoss_chimera = 113,
    en_DayTaskType_JoinSenior_KillBoss_GreenDragon = 114,
    en_DayTaskType_JoinSenior_KillBoss_BlackDragon = 115,
    en_DayTaskType_JoinSenior_upgradeCard = 116,
    en_DayTaskType_JoinSenior_upgradeBuilding = 117,
    en_DayTaskType_JoinSenior_OpenChest = 118,
    en_DayTaskType_JoinSenior_PVP_KillCrystal = 119,
    en_DayTaskType_JoinSenior_BuyProduct = 120,
    en_DayTaskType_pickup_LifeElement = 121,
    en_DayTaskType_Compose_Element = 122,
    en_DayTaskType_Upgrade_Equip = 123,
    en_DayTaskType_Upgrade_Talent = 124,
    en_DayTaskType_Upgrade_Skin = 125,
    en_DayTaskType_Play_Comquer = 126,
    en_DayTaskType_Play_PVEArena = 127,
    en_DayTaskType_Play_TeamBoss = 128,
    en_DayTaskType_Create_SpiritHouse = 129,
    en_DayTaskType_Create_SmeltGoldHouse = 130,
    en_DayTaskType_Create_GoldHouse = 131,
    en_DayTaskType_Create_WoodFactory = 132,
    en_DayTaskType_Compose_SpiritEgg = 133,
    en_DayTaskType_Compose_SoulStone = 134,
    en_DayTaskType_Open_SeniorChest = 135,
    en_DayTaskType_Pick_SmallWater = 136,
    en_DayTaskType_Upgrade_Spirit = 137,
    en_DayTaskType_Upgrade_SeniorTank = 138,
    en_DayTaskType_Collect_Temple = 139,
    en_DayTaskType_Collect_SmeltGoldHouse = 140,
    en_DayTaskType_Collect_FruitTree = 141,
    en_DayTaskType_Collect_GoldFruitTree = 142,
    en_DayTaskType_Collect_GoldFromGoldHouse = 143,
    en_DayTaskType_Collect_WoodFromWoodHouse = 144,
    en_DayTaskType_Compose_TankTombStone = 145,
    en_DayTaskType_Cost_Money = 146,
    en_DayTaskType_Compose_SpriteHouse = 147,
    en_DayTaskType_Compose_OldTreeToGetChest = 148,
    /// <summary>
    /// Not continuous from here: 149, 150, 153 and 155 have no name, so don't loop from the first
    /// to the last value.
    /// </summary>
    en_DayTaskType_BuyShop = 151,
    en_DayTaskType_CostGold = 152,
    en_DayTaskType_FinishShopOrder = 154,
    en_DayTaskType_FillBuildingQueue = 156,
    en_DayTaskType_PickGold = 157,
    en_DayTaskType_CostDiamond = 158,
    en_DayTaskType_CleanBlock = 159,
    en_DayTaskType_FinishSevenTasks = 160,
}

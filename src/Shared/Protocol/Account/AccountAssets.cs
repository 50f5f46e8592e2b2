using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_ASSETS_CS : Extensible
{
    /// <summary>The first three parts of the version joined: 1.2.3 gives 123.</summary>
    [ProtoMember(1)] public int iClientVersion { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ASSETS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? assets { get; set; }
}

[ProtoContract]
public sealed class CMD_PUSH_ASSERT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_MONEY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iGold { get; set; }
    [ProtoMember(3)] public int iDiamond { get; set; }
    [ProtoMember(4)] public int iCocoaBeans { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_PLAYER_LEVELANDEXP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPlayerLevel { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iPlayerExp { get; set; }
}

/// <summary>
/// All that a player owns. A hero or an item is named by a UUID: its place in its list times 65536 plus its own id. The next assets number
/// everything anew. Times are seconds, those named "left" counted from when they were sent.
/// </summary>
[ProtoContract]
public sealed class AccountAssets : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iGold { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iDiamond { get; set; }
    /// <summary>The hero in use.</summary>
    [ProtoMember(3, IsRequired = true)] public int iCurrentTank { get; set; }
    /// <summary>Every hero of the game, owned or not.</summary>
    [ProtoMember(4)] public List<TankInfo> szTankList { get; } = [];
    /// <summary>Ids 3000 to 3999 are equipment.</summary>
    [ProtoMember(5)] public List<ItemInfo> szItemList { get; } = [];
    [ProtoMember(6)] public AccountActivity? activityInfo { get; set; }
    [ProtoMember(7)] public int iCocoaBeans { get; set; }
    [ProtoMember(8)] public ShareAwardCocoa? shareAwardCocoa { get; set; }
    /// <summary>Potions for upgrades.</summary>
    [ProtoMember(9)] public int iWater { get; set; }
    /// <summary>What each game rule has brought so far, for its limits.</summary>
    [ProtoMember(10)] public List<RuleGold> szRuleGold { get; } = [];
    /// <summary>Pieces of heroes.</summary>
    [ProtoMember(11)] public int iChip { get; set; }
    [ProtoMember(12)] public int iChestBuyCount { get; set; }
    [ProtoMember(13)] public int iChestBuyDateTime { get; set; }
    /// <summary>Until the next free chest.</summary>
    [ProtoMember(14)] public int iOnlineChestLeftTime { get; set; }
    [ProtoMember(15), Past] public int iOnlineChestLastTime { get; set; }
    /// <summary>The chests won in battles, by slot.</summary>
    [ProtoMember(16)] public List<ChestItem> szChestList { get; } = [];
    [ProtoMember(17)] public int iChestBoxSequence { get; set; }
    [ProtoMember(18)] public int iDoublerGoldMax { get; set; }
    [ProtoMember(19)] public int iDoublerGoldTotal { get; set; }
    /// <summary>What was bought in the shops, for goods with a limit.</summary>
    [ProtoMember(20)] public List<ShopItem> szShopedItemList { get; } = [];
    [ProtoMember(21), Past] public int iShopedItemListLastTime { get; set; }
    [ProtoMember(22)] public int iChestFightTeamLastTime { get; set; }
    [ProtoMember(23)] public int iPlayerLevel { get; set; }
    [ProtoMember(24)] public int iOpenChestCount { get; set; }
    [ProtoMember(25)] public bool bIsGetNewPlayerGiftBag { get; set; }
    [ProtoMember(26)] public bool bIsGetNewPlayerChest { get; set; }
    [ProtoMember(27)] public int iLastUpdateTime { get; set; }
    [ProtoMember(28)] public bool bIsGotRewardOpenChestCount { get; set; }
    /// <summary>What was bought in the store.</summary>
    [ProtoMember(29)] public List<GiftBagItem> vecGiftBagItem { get; } = [];
    /// <summary>The normal line-up.</summary>
    [ProtoMember(30)] public List<TankInfoCommander> lstTankListCommander { get; } = [];
    [ProtoMember(31)] public int iCostIron { get; set; }
    /// <summary>Wood.</summary>
    [ProtoMember(32)] public int iCostSource { get; set; }
    [ProtoMember(33)] public List<stChestBoxSequence> lstChestBoxSequence { get; } = [];
    [ProtoMember(34)] public int iMedalCount { get; set; }
    /// <summary>4: the chests come in a sequence of 6, not of 12.</summary>
    [ProtoMember(35)] public int iFlags { get; set; }
    [ProtoMember(36)] public int iOpenChestLastTime { get; set; }
    [ProtoMember(37)] public int iMedalCountFirstWin { get; set; }
    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(38)] public int iTokenChestBeginTime { get; set; }
    [ProtoMember(39)] public bool bTokenChestEnable { get; set; }
    [ProtoMember(40)] public int iTokenChestCount { get; set; }
    [ProtoMember(41)] public int iTokenChestLevel { get; set; }
    [ProtoMember(42), DefaultValue(1)] public int iAssetVersion { get; set; } = 1;
    [ProtoMember(43)] public int iTaskActivity { get; set; }
    [ProtoMember(44)] public int iTaskActivityAwardProgress { get; set; }
    /// <summary>Who defends in the arena.</summary>
    [ProtoMember(45)] public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];
    /// <summary>What the stores hold.</summary>
    [ProtoMember(46)] public int iMaxGold { get; set; }
    /// <summary>What the stores hold.</summary>
    [ProtoMember(47)] public int iMaxIron { get; set; }
    [ProtoMember(48)] public int iArenaMoney { get; set; }
    [ProtoMember(49)] public int iMazeMoney { get; set; }
    [ProtoMember(50)] public int iUnionMoney { get; set; }
    [ProtoMember(51)] public int iExoticMoney { get; set; }
    [ProtoMember(52)] public stSpecialShopData? specialShopData { get; set; }
    [ProtoMember(53)] public stEveryDayGiftShop? sEveryDayGift { get; set; }
    /// <summary>Until the day ends.</summary>
    [ProtoMember(54)] public int iRemainTimeOfDay { get; set; }
    [ProtoMember(55)] public List<TankInfoResonate> lstTankResonate { get; } = [];
    /// <summary>Arena fights left.</summary>
    [ProtoMember(56), DefaultValue(5)] public int iArenaCount { get; set; } = 5;
    /// <summary>Who attacks in the arena.</summary>
    [ProtoMember(57)] public List<TankInfoCommander> lstAttackTankListCommander { get; } = [];
    /// <summary>Who fights the team's bosses.</summary>
    [ProtoMember(58)] public List<TankInfoCommander> lstBossTankListCommander { get; } = [];
    [ProtoMember(59)] public int iCostMoneyCount { get; set; }
    [ProtoMember(60)] public int iTokenChestLeftTime { get; set; }
    /// <summary>How many heroes the player can hold.</summary>
    [ProtoMember(61)] public int iMaxTank { get; set; }
    /// <summary>How many creatures the player can hold.</summary>
    [ProtoMember(62)] public int iMaxSprite { get; set; }
    [ProtoMember(63)] public int iExpandTankPos { get; set; }
    [ProtoMember(64)] public stPlayerAction? playerAction { get; set; }
    /// <summary>The line-ups of the types from enSaveCommanderType_baseCircleArray on.</summary>
    [ProtoMember(65)] public List<stTankInfoCommanderCollection> lstTankInfoCommanderCollection { get; } = [];
    [ProtoMember(66)] public int iHealthyResumeLeftTime { get; set; }
    [ProtoMember(67)] public int iHealthyExpireTime { get; set; }
}

/// <summary>Cocoa beans earned by sharing.</summary>
[ProtoContract]
public sealed class ShareAwardCocoa : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iWeekRefreshSec { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iDayRefreshSec { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iDayGetVal { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iWeekGetVal { get; set; }
    /// <summary>Earned in all.</summary>
    [ProtoMember(5)] public int iHisGetVal { get; set; }
}

/// <summary>What a player earned under one game rule.</summary>
[ProtoContract]
public sealed class RuleGold : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomGameRule iRuleId { get; set; }
    [ProtoMember(2, IsRequired = true), Past] public int iLastGetSec { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iGoldNum { get; set; }
    [ProtoMember(4)] public int iIronNum { get; set; }
    [ProtoMember(5)] public int iSourceNum { get; set; }
    [ProtoMember(6)] public bool bFirstWin { get; set; }
    [ProtoMember(7)] public int iMedalNum { get; set; }
}

[ProtoContract]
public sealed class stPlayerAction : Extensible
{
    [ProtoMember(1)] public List<int> lstBuyTankSeed { get; } = [];
    [ProtoMember(2)] public List<int> lstGotTank { get; } = [];
    /// <summary>What is being forged.</summary>
    [ProtoMember(3)] public ItemInfo? itemComposeEquipmentDst { get; set; }
    /// <summary>What it is forged from.</summary>
    [ProtoMember(4)] public ItemInfo? itemComposeEquipmentSrc { get; set; }
    [ProtoMember(5), Past] public int iComposeEquipmentBegin { get; set; }
    /// <summary>Seconds until it is done.</summary>
    [ProtoMember(6)] public int iComposeEquipmentLeft { get; set; }
    /// <summary>Seconds left of the holiday event.</summary>
    [ProtoMember(7)] public uint iChristmasLeftTime { get; set; }
}

[ProtoContract]
public sealed class AccountActivity : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTimeZone { get; set; }
    [ProtoMember(2)] public List<AccountActivityItem> szActivityList { get; } = [];
    [ProtoMember(3)] public List<int> szWelFareList { get; } = [];
}

[ProtoContract]
public sealed class AccountActivityItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iID { get; set; }
    [ProtoMember(2, IsRequired = true), Past] public int iGetTime { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCount { get; set; }
}

public enum enPropId
{
    enPropId_Gold = 1,
    enPropId_Diamond = 2,
    enPropId_CocoaBeans = 3,
    enPropId_HuoYueDu = 4,
    enPropId_Exp = 5,
    enPropId_Water = 6,
    enPropId_Chip = 7,
    enPropId_Chest = 8,
    enPropId_CostIron = 9,
    enPropId_CostSource = 10,
    enPropId_Activity = 11,
    enPropId_Arena = 12,
    enPropId_Maze = 13,
    enPropId_Union = 14,
    enPropId_Exotic = 15,
}

public enum BIConsumeAnndGainReason
{
    en_Reason_BuyTank = 1,
    en_Reason_BuyItem = 2,
    en_Reason_Activity = 3,
    en_Reason_welfare = 4,
    en_Reason_FightWin = 5,
    en_Reason_MailGet = 6,
    en_Reason_Archivement = 7,
    en_Reason_Team = 8,
    en_Reason_CreateChampionship = 9,
    en_Reason_SevenDayAward = 10,
    en_Reason_DayTask = 11,
    en_Reason_SignInAward = 12,
    en_Reason_OpenOneChest = 13,
    en_Reason_OpenMultiChest = 14,
    en_Reason_CovertCDKEY = 15,
    en_Reason_SellRuneItem = 16,
    en_Reason_CreateRunePage = 17,
    en_Reason_OpenRuneSlot = 18,
    en_Reason_Fight = 19,
    en_Reason_WebGM = 20,
    en_Reason_Cash = 21,
    en_Reason_Season = 22,
    en_Reason_UpgradeDIYMap = 23,
    en_Reason_UseBlock = 24,
}

using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>
/// The player's heroes. Every reply with assets makes all heroes anew, with new UUIDs: keep neither across one. Requests
/// and their replies are in TankSystem.Requests.cs and TankSystem.Replies.cs, what can be asked in TankSystem.Lists.cs.
/// </summary>
public sealed partial class TankSystem : DataSubSystem
{
    // Countdowns of the time manager.
    public const int DayCountdown = 1;
    private const int TokenChestCountdown = 3;
    private const int HolidayCountdown = 4;
    private const int FreeChestCountdown = 5;
    private const int FirstResonanceCountdown = 1000;

    /// <summary>The day's last two hours don't count.</summary>
    private const int EndOfDay = 7200;

    private const int ShortChestSequence = 4;

    private readonly Dictionary<enSaveCommanderType, List<TankItemInfo>> mFightArmyDic = [];
    private int mCurrentTankID;
    private int mOnBattleTankID;

    /// <summary>Every hero that the server knows of, those that the player has first.</summary>
    public List<TankItemInfo> mTankItemInfoList { get; } = [];

    /// <summary>The level that resonating heroes fight with.</summary>
    public int mResonateLevel { get; private set; }

    /// <summary>Whether the player waits for a battle.</summary>
    public bool mQueueStatus { get; set; }

    /// <summary>The player whose profile is being looked at.</summary>
    public PlayInfoData mPlayInfoData { get; set; } = new();

    public override bool Create(Entity master, object? createCtx)
    {
        mTankItemInfoList.Clear();
        return base.Create(master, createCtx);
    }

    /// <summary>
    /// Takes over everything that the player owns. Events on the way show half-new data; only
    /// <see cref="GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS"/> comes after all.
    /// </summary>
    public void RefreshTankSystem(AccountAssets? assets)
    {
        if (assets is null)
        {
            return;
        }

        mCurrentTankID = mOnBattleTankID = assets.iCurrentTank;
        Sibling<BagSystem>().SetBagContiner(assets.szItemList.Select(MakeBagItem));
        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH);

        var profile = Profile;
        CopyProfile(assets, profile);
        StartCountdowns(assets);
        Owner.SetPlayInfoData(profile);
        Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(
            OPER.OPER_ADD, assets.iDiamond, assets.iGold, assets.iCocoaBeans, assets.iCostIron, assets.iCostSource));

        var level = GetRoleResonateLevel(assets.szTankList);
        mResonateLevel = level;
        var heroes = MakeHeroes(assets.szTankList, profile.mUUID, assets.lstTankResonate, level);
        mTankItemInfoList.Clear();
        mTankItemInfoList.AddRange(heroes.Where(hero => hero.mIsGet));
        profile.mOwnGetCount = mTankItemInfoList.Count;
        mTankItemInfoList.AddRange(heroes.Where(hero => !hero.mIsGet));
        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_SELECTTANKCHANGE, new EventArgs_SelectTankChange(mCurrentTankID));
        Fire(GlobalEventDef.EVENT_HERO_REDPOINT);

        SetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal, assets.lstTankListCommander);
        SetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Arena, assets.lstDefenseTankListCommander);
        SetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Arena_Attack, assets.lstAttackTankListCommander);
        SetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_TeamBoss, assets.lstBossTankListCommander);
        var type = enSaveCommanderType.enSaveCommanderType_baseCircleArray;
        foreach (var more in assets.lstTankInfoCommanderCollection)
        {
            SetFightArmyInfoList(type++, more.lstTankListCommanderEx);
        }
    }

    /// <summary>A hero as the server describes it, or null for an empty place.</summary>
    /// <param name="index">The place in the server's list.</param>
    /// <param name="iResonateLevel">0 when the hero fights at its own level.</param>
    public static TankItemInfo? GetTankItemInfoByHeroInfo(TankInfo tankInfo, int index, string strPlayerUUID, int iResonateLevel)
    {
        if (tankInfo.iTankID == 0)
        {
            return null;
        }

        var row = TankFactory.GetInstance().GetTankItem(tankInfo.iTankID);
        var hero = new TankItemInfo
        {
            mTankID = tankInfo.iTankID,
            mTankUUID = EntryId.Of(index, tankInfo.iTankID),
            iTalentID = tankInfo.iTalentID,
            mOwnCount = 1,
            iKillPlayerCount = tankInfo.iKillPlayerCount,
            iHeroChip = tankInfo.iChip,
            mIsGet = !tankInfo.bisLock,
            mPimmList = tankInfo.lstSpriteProp,
            mSkinList = tankInfo.lstSkinList,
            mShellList = tankInfo.szShellList,
            iCurSkin = tankInfo.iCurSkin == 0 && row is not null ? row.mTankDefaultSkinID : tankInfo.iCurSkin,
            iCurShell = tankInfo.iCurShell == 0 && row is not null ? row.mTankDefaultShellID : tankInfo.iCurShell,
            iPropLevel = tankInfo.iHealthLv,
            iCommonAttackLv = tankInfo.iCommonAttackLv,
            iSuperSkillLv = tankInfo.iSuperSkillLv,
            iCapNum = Math.Max(tankInfo.iCupCnt, 0),
            strPlayerUUID = strPlayerUUID,
        };
        if (row is not null)
        {
            DescribeByTable(hero, row);
            hero.mIcon = row.mUIArtName;
            hero.mName = LocManager.GetInstance().GetText(row.mNameLocID);
            hero.iCurQuilty = tankInfo.iQuality;
        }

        if (iResonateLevel > 0)
        {
            hero.mIsResonate = true;
            hero.mResonateLevel = Math.Max(
                hero.iHealthLv,
                Math.Min(iResonateLevel, TankFactory.GetInstance().GetPropLvUpMaxLevelByQulity(hero.mTankID, hero.iCurQuilty)));
        }

        hero.mTankEntity = CreateEntityFromNetMsg(tankInfo, hero.mTankUUID);
        ValueEquipment(hero);
        return hero;
    }

    /// <summary>A hero's entity, with its equipment; null when the game has no such hero.</summary>
    public static Entity? CreateEntityFromNetMsg(TankInfo? tankInfo, int iUUID)
    {
        if (tankInfo is null)
        {
            return null;
        }

        var context = new EntityCreateCtx { mTankUUID = iUUID, mTankID = tankInfo.iTankID, mTankLevel = tankInfo.iLevel };
        context.mSubSystemCreateCtx[typeof(EquipSystem)] = new HeroEquipSysCreateCtx
        {
            iTankUUID = iUUID,
            equipList = [.. tankInfo.lstEquipment.Select((piece, slot) => MakeEquipment(piece, slot, iUUID))],
        };
        return EntityManager.GetInstance().CreateTank(context, 0);
    }

    /// <summary>The heroes of another player, in the order of all lists or in <paramref name="strategy"/>.</summary>
    public List<TankItemInfo> GetTankItemInfoListByHeroInfo(
        List<TankInfo> szTankList,
        IComparer<TankItemInfo>? strategy,
        string strPlayerUUID,
        List<TankInfoResonate> szResonateList) =>
    [
        .. MakeHeroes(szTankList, strPlayerUUID, szResonateList, GetRoleResonateLevel(szTankList))
            .Order(strategy ?? new CompareHeroItemInfo()),
    ];

    /// <summary>The level at which resonating heroes fight: that of the fifth strongest; -1 without heroes.</summary>
    public static int GetRoleResonateLevel(List<TankInfo> heroes) => HeroRules.ResonanceLevel(heroes);

    /// <summary>The heroes of a server's list, without its empty places.</summary>
    private static List<TankItemInfo> MakeHeroes(List<TankInfo> heroes, string player, List<TankInfoResonate> resonating, int level)
    {
        var resonatingHeroes = resonating.Select(place => place.iTankUUID).ToHashSet();
        return
        [
            .. heroes
                .Select((hero, place) => GetTankItemInfoByHeroInfo(
                    hero, place, player, resonatingHeroes.Contains(EntryId.Of(place, hero.iTankID)) ? level : 0))
                .OfType<TankItemInfo>(),
        ];
    }

    private static void DescribeByTable(TankItemInfo hero, Rows.TankItem row)
    {
        hero.iHeroPos = row.mPositioningShow;
        hero.mEnergyPoint = row.mEnergyPoint;
        hero.mTag = HeroRules.IsCard(row) ? Type_Card.Type_Card_Skill : Type_Card.Type_Card_Tank;
    }

    private static EquipInfo MakeEquipment(stEquipInfo piece, int slot, int owner)
    {
        var equip = new EquipInfo { mEquipID = piece.iEquipID, mUUID = EntryId.Of(slot, piece.iEquipID), mOwnerUUID = owner };
        if (piece.iEquipID > 0)
        {
            equip.mQuilty = ItemFactory.GetInstance().GetEquipItemByID(piece.iEquipID)?.mEquipQuilty ?? 0;
            equip.mLevel = piece.iLevel - 1;
            equip.mExp = ItemFactory.GetCurrentExpByTotalExp(piece.iLevelExp, equip.mQuilty, piece.iLevel);
        }

        return equip;
    }

    /// <summary>Each piece is worth what its hero would lose without it. Leaves the hero with its properties reckoned.</summary>
    private static void ValueEquipment(TankItemInfo hero)
    {
        hero.CalculateProperties();
        if (hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer() is not { } places
            || !places.Exists(piece => piece.mEquipID > 0))
        {
            return;
        }

        var value = ValueOf(hero);
        for (var place = 0; place < places.Count; place++)
        {
            if (places[place] is { mEquipID: > 0 } piece)
            {
                places[place] = new EquipInfo();
                hero.CalculateProperties();
                piece.mFightValue = value - ValueOf(hero);
                places[place] = piece;
            }
        }

        hero.CalculateProperties();
    }

    private static ShopItemInfo MakeBagItem(ItemInfo item, int place)
    {
        var entry = ShopItemInfo.OfBag(item.iItemID, item.iCount);
        entry.mUUID = EntryId.Of(place, item.iItemID);
        if (entry.mEnShopType == enShopItemType.enShopItemType_Equip)
        {
            entry.iLevel = item.iLevel - 1;
            entry.iLevelExp = item.iLevelEXP;
        }

        return entry;
    }

    private static void CopyProfile(AccountAssets assets, PlayInfoData profile)
    {
        profile.mGold = assets.iGold;
        profile.mDiamond = assets.iDiamond;
        profile.mCocoaBeans = assets.iCocoaBeans;
        profile.mUpSkillPotionNum = assets.iWater;
        profile.mPieces = assets.iChip;
        profile.mFreeChestTime = assets.iOnlineChestLeftTime;
        profile.mDoublerGoldTotal = assets.iDoublerGoldTotal;
        profile.mDoublerGoldMax = assets.iDoublerGoldMax;
        profile.bIsGetNewPlayerGiftBag = assets.bIsGetNewPlayerGiftBag;
        profile.mOpenChestCount = assets.iOpenChestCount;
        profile.mIron = assets.iCostIron;
        profile.mSource = assets.iCostSource;
        profile.mMedalCount = assets.iMedalCount;
        profile.mMedalCountFirstWin = assets.iMedalCountFirstWin;
        profile.mChestList = assets.szChestList;
        profile.mTaskActivity = assets.iTaskActivity;
        profile.mTaskActivityAwardProgress = assets.iTaskActivityAwardProgress;
        profile.mIronMax = assets.iMaxIron;
        profile.mGoldMax = assets.iMaxGold;
        profile.mArenaMoney = assets.iArenaMoney;
        profile.mMazeMoney = assets.iMazeMoney;
        profile.mUnionMoney = assets.iUnionMoney;
        profile.mForeignMoney = assets.iExoticMoney;
        profile.specialShopData = assets.specialShopData;
        profile.mShopItemList = assets.szShopedItemList;
        profile.mStoreItemList = assets.vecGiftBagItem;
        profile.mTankResonateList = assets.lstTankResonate;
        profile.mCostMoneyCount = assets.iCostMoneyCount;
        profile.mTokenChestEnable = assets.bTokenChestEnable;
        profile.mTokenChestLeftTime = assets.iTokenChestLeftTime;
        profile.mHeroBagNum = assets.iMaxTank;
        profile.mPimmBagNum = assets.iMaxSprite;
        profile.mBlackSmith = assets.playerAction;
        profile.mArenaCount = assets.iArenaCount;
        profile.mEveryDayGiftShop = assets.sEveryDayGift?.lstShopID ?? profile.mEveryDayGiftShop;

        var first = assets.szChestList is [var chest, ..] ? $"{chest.iChestId}" : "";
        var place = Array.IndexOf(Cells.List(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_BOX_UNLOCKORDER)), first);
        if (place >= 0)
        {
            profile.mLeftChestNum = ((assets.iFlags & ShortChestSequence) == 0 ? 12 : 6) - place / 2;
        }
    }

    /// <summary>Seconds for which a place in the tower of harmony still has to rest.</summary>
    public static int GetResonateLeftTime(int place) => TimeManager.GetInstance().GetLeftTimeByUUID(FirstResonanceCountdown + place);

    /// <summary>Seconds until there is a chest for nothing again; 0 or less when one waits.</summary>
    public static int GetFreeChestLeftTime() => TimeManager.GetInstance().GetLeftTimeByUUID(FreeChestCountdown);

    private static void StartCountdowns(AccountAssets assets)
    {
        var countdowns = TimeManager.GetInstance();
        if (assets.playerAction is { } action)
        {
            countdowns.AddTimeDic(HolidayCountdown, (int)Math.Min(action.iChristmasLeftTime, int.MaxValue));
        }

        countdowns.AddTimeDic(TokenChestCountdown, assets.iTokenChestLeftTime);
        countdowns.AddTimeDic(FreeChestCountdown, assets.iOnlineChestLeftTime);
        countdowns.AddTimeDic(DayCountdown, assets.iRemainTimeOfDay - EndOfDay);
        for (var i = 0; i < assets.lstTankResonate.Count; i++)
        {
            // Also those that are over: diamonds end a rest before its time.
            countdowns.AddTimeDic(FirstResonanceCountdown + i, assets.lstTankResonate[i].iLeftTime);
        }
    }
}

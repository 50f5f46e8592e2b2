using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A player's profile, and for the player of this client also what belongs to the account. Times are in seconds.</summary>
public sealed class PlayInfoData
{
    private double _seasonEnd;

    public int mPortraitID;
    public int mAge;
    public bool mSex = true;
    public int mDiamond;
    public int mGold;
    public int mCocoaBeans;
    public string mName = "";

    /// <summary>Rank in the fight team.</summary>
    public TeamMemberRight mFightMemberRight = TeamMemberRight.en_Right_Member;

    public string mSignature = "";

    /// <summary>The tier, its highest so far, and the stars within it.</summary>
    public int mSegmentID;
    public int mMaxSegmentID;
    public int mSegmentStars;

    /// <summary>The tier of the team, its highest so far, and the stars within it.</summary>
    public int mTeamSegmentID;
    public int mMaxTeamSegmentID;
    public int mTeamSegmentStars;

    public int mMVPNum;

    /// <summary>Cups.</summary>
    public int mCapNum;

    public int mKillNum;
    public int mDeadNum;
    public int mCurSeason;

    /// <summary>Players whom this one follows.</summary>
    public int mFocusNum;

    /// <summary>Players who follow this one.</summary>
    public int mFanNum;

    /// <summary>Votes of the team.</summary>
    public int mTeamGoodNum;

    /// <summary>Likes of spectators.</summary>
    public int mGoodNum;

    public int mPlayerLevel;

    /// <summary>Experience within the level.</summary>
    public int mCurPlayerExp;

    /// <summary>The rule by which another player is playing.</summary>
    public RoomGameRule mModel;

    /// <summary>Whether the player of this client follows this one.</summary>
    public bool mIsFocus;

    public string mUUID = "";

    /// <summary>Since the last login.</summary>
    public int mLastOnLineDsc;

    public enTypePlayerState mState = enTypePlayerState.enTypePlayerState_OffLine;

    /// <summary>Potions for skills.</summary>
    public int mUpSkillPotionNum;

    /// <summary>Chips that fit every hero.</summary>
    public int mPieces;

    /// <summary>Until the next free chest.</summary>
    public int mFreeChestTime;

    public List<ChestItem> mChestList = [];
    public int mDoublerGoldMax;
    public int mDoublerGoldTotal;

    /// <summary>Seconds until the season ends. They go on by themselves.</summary>
    public int mSeasonFinishLeftTime
    {
        get => Math.Max((int)(_seasonEnd - Clock.RealNow), 0);
        set => _seasonEnd = Clock.RealNow + value;
    }

    public int mSeasonPoints;
    public string mInvitationCode = "";
    public List<InvitationInfo> mInvitationList = [];
    public bool bIsGetNewPlayerGiftBag = true;
    public NumbericalRankRecord mRankRecord = new();
    public int mOpenChestCount;
    public int mIron;
    public int mSource;

    /// <summary>How many heroes the player has.</summary>
    public int mOwnGetCount;

    public int mMedalCount;
    public int mMedalCountFirstWin;

    /// <summary>The steps of the guide that are done, a bit each.</summary>
    public int mGuideStep;

    public int mTokenChestLeftTime;
    public bool mTokenChestEnable;
    public int mTokenChestCount;
    public int mTokenChestLevel;

    /// <summary>How far the player has come on the world map.</summary>
    public int mPVENodeID;

    /// <summary>What the account can do already, a bit each.</summary>
    public int mFeatures;

    public int mValiantPoint;
    public List<stGamePVEData> mPveBossDataList = [];
    public List<stGamePVEDataNormal> mPveDataList = [];

    /// <summary>What was bought in the shops, for goods with a limit.</summary>
    public List<ShopItem> mShopItemList = [];

    /// <summary>How often the player has had a row of the shop. What counts by the day begins anew at midnight.</summary>
    public int CountBought(int shop) => mShopItemList.FindLast(item => item.iProductID == shop)?.iAlreadyBuyCount ?? 0;

    public bool HasBought(int shop) => CountBought(shop) > 0;

    /// <summary>Gift bags.</summary>
    public List<GiftBagItem> mStoreItemList = [];

    public List<TankInfoResonate> mTankResonateList = [];

    /// <summary>How much of the base is open.</summary>
    public int m_unlockBlockLV;

    public int mTaskActivity;
    public int mTaskActivityAwardProgress;

    /// <summary>What the stores hold.</summary>
    public int mGoldMax;
    public int mIronMax;

    public int mArenaMoney;
    public int mMazeMoney;
    public int mUnionMoney;
    public int mForeignMoney;

    /// <summary>Arena fights left.</summary>
    public int mArenaCount;

    public List<ShopItem> mEveryDayGiftShop = [];

    /// <summary>The player may still take a gift today: one, or two with the season token.</summary>
    public bool IsGiftWaiting => mEveryDayGiftShop.Count(gift => HasBought(gift.iProductID)) < (mTokenChestEnable ? 2 : 1);
    public stSpecialShopData? specialShopData;
    public int mCostMoneyCount;

    /// <summary>How many heroes and creatures there is room for.</summary>
    public int mHeroBagNum;
    public int mPimmBagNum;

    public List<stGameExoticData> mExoticList = [];
    public int mLeftChestNum;

    /// <summary>What the forge is doing.</summary>
    public stPlayerAction? mBlackSmith;

    /// <summary>The fight team's name; null without one.</summary>
    public string? mFightTeam { get; set; }

    public string? mFightTeamUUID { get; set; }

    /// <summary>Kills for each death.</summary>
    public float mSurvival => mDeadNum == 0 ? 0 : (float)mKillNum / mDeadNum;

    /// <summary>The first chest that opens for medals; an empty one when there is none.</summary>
    public ChestItem GetSequenceChest() => mChestList.Find(chest => chest.iType == enChestType.enChestType_Medal) ?? new();
}

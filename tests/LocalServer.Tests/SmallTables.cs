using Pimm.Engine;
using Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>A few rows of each table that heroes and shops need, so that a test knows every price.</summary>
internal static class SmallTables
{
    private static readonly Dictionary<string, string> Csv = new()
    {
        ["Global"] = """
            mID,mValue1
            48,20000
            74,5
            83,3600
            126,70#10#71#20
            127,2
            129,1
            145,1#1#10000#1#2#1000#2#2001#20#2#2009#10#2#3001#2#2#3002#1#2#3003#1#2#3900#3#3#2#2#2#100#5#2#101#4#2#3#20
            146,1
            150,1#2
            153,2
            155,62
            195,15
            319,1#2#5
            320,10
            321,2
            322,10000
            355,60
            440,63
            """,
        ["Exp"] = "mID,mPlayerExp,mHeroBagLimit,mPimmBagLimit\n1,100,6,10\n2,200,7,10",
        ["HeadPortrait"] = "mID,mIcon\n1,a\n2,b",
        ["Tank"] = """
            mID,mItemID,mIsHero,mRaceType,mTendency,mQuilty,mBuyChips,mTankDefaultSkinID,mTankDefaultShellID
            1,1,1,1,1,1,20,10,10
            2,2,1,1,2,1,20,20,20
            3,3,1,2,1,1,20,30,30
            """,
        ["TankSkin"] = "mID,mTankID\n10,1\n11,1\n20,2\n30,3",
        ["PropLvUp"] = """
            mOrderID,mID,mQuality,mNeedQuality,mUpTreatmentCost,mUpLevelCost,mUpNeedPotions
            1,1,1,1,10#0,100#0,2001#1
            2,2,1,1,10#0,200#0,2001#2
            3,3,1,1,10#0,300#0,2001#3
            4,4,1,2,10#0,400#0,2001#4
            """,
        ["QualityLvUp"] = "mID,mIDNum,mQualityNum,mQualityUse\n1,0,2,1\n2,1,0,1",
        ["BuildingLvUp"] = "mBuildingType,mBuildingId,mTotalCards\n7,1001,1#2",
        ["Achievement"] = "mAchievementID,mAchievementKind,mReward\n1,4,1#2#7",
        ["SkinLvup"] = "mID,mQuality,mLevel,mTendency,mCost\n1,1,0,1,2009#1\n2,1,1,1,2009#2\n3,1,0,2,2009#3",
        ["TalentLvup"] = "mID,mHeroID,mCost\n1,1,2009#1\n2,1,2009#2",
        ["CrystalLattice"] = "mID,mOpenLv,mOpenCost,mWaitTime\n1,1,0,3600\n2,0,100,3600",
        ["Item"] = """
            mID,mItemType,mIsSell,mCost,mUseEffect
            1,8,1,3,
            2,8,1,3,
            3,8,1,3,
            100,,1,7,1#61
            101,9,,,2#300
            2001,,,,
            2008,,,,
            2009,,,,
            """,
        ["Equip"] = """
            mID,mEquipType,mEquipPart,mEquipQuilty,mExp,mNeedMaterial,mNeedTime,mEquipProperty1
            3001,1,1,1,10,,,力量#10
            3002,4,1,3,10,,,力量#20
            3003,1,2,1,10,,,
            3004,4,1,4,10,1#1#500,120,
            3900,4,0,1,60,,,
            """,
        ["EquipLvUp"] = "mID,mEquipQuilty,mEquipLevel,mEquipNeedExp\n1,1,2,100\n2,1,3,100\n3,3,2,50",
        ["Element"] = "mBlockID,mBlockCost,mBoxCost,mShopItemId\n300,9,,53\n301,,40,",
        ["Mail"] = "mID,mAttachment\n1,1#1#100#3#3#1",
        ["Rune"] = """
            mID,mType,mPrice,mCardType,mSlot,mLevel,mBaseLevelLimit
            900,1,5,,,,
            901,2,5,,,,
            910,,,0,1,1,
            911,,,0,1,2,
            912,,,0,2,1,1
            913,,,1,1,1,
            """,
        ["RuneSlot"] = "mID,mType,mLimitLevel\n1,1,1\n2,2,1\n3,1,1\n4,1,9",
        ["Shop"] = """
            mID,mItemID,mCount,mItemType,mShopCost,mBuyCount,mBuyAdd,mbBuy,mGiftDisplay,mChestDetail
            50,100,2,1,1#1#50,3,10,1,,
            51,11,1,2,1#2#30,,,1,,
            52,900,1,4,1#1#10,,,1,,
            53,3,1,0,,,,1,,
            57,901,2,4,1#1#10,,,1,,
            54,300,1,13,1#9#10,,,,,
            60,100,1,1,1#2#20,,,1,,
            61,,,1,,,,,1#1#500#2#2001#1,
            44,1007,100,9,1#2#5000,,,,,
            55,3,1,0,1#1#1,,,1,,
            56,10,1,2,1#2#30,,,1,,
            58,1,1,0,1#1#1,,,1,,
            554,2008,1,16,1#2#10,,,1,,
            62,2009,1,1,1#2#20,,,1,,
            63,3,5,1,1#2#10,1,,,,
            70,,,7,,,,,,100#4
            71,,,7,,,,,1#2#5,
            1004,,1,1,,,,,1#2#30,
            1006,,1,1,1#2#50,2,50,1,,
            1008,,1,1,1#2#5000,,,,,
            """,
        ["CDkey"] = """
            mID,mCDKey,mPlayerID,mValidityStart,mValidityEnd,mUseNum
            1,FREE,,,,
            2,ONE,,2020-01-01,2100-12-31,1
            3,AGAIN,,,,2
            4,HIS,nobody,,,
            5,OLD,,,2020-12-31,
            6,SOON,,2100-01-01,,
            """,
        ["CDkeyAward"] = "mID,mReward,mIsRepeatable\n1,1#1#10,\n2,1#1#20,\n3,1#1#30,1\n4,1#1#40,\n5,1#1#50,\n6,1#1#60,",
        ["DiamondToGold"] = "mID,mGold,mDiamond\n1,1000,10\n3,9000,5000",
        ["Model_Event"] = "mID,mType,mScoreValue,mParticipateReward\n1,1,100,1#1#500",
        ["SevenDayAward"] = "mDayID,mLoginRewared\n1,1#1#10\n2,1#1#20",
        ["Activity"] = "mActivityID,mActivityType,mActivityCycle,mGiveType,mGold\n1,0,0,2,70",
    };

    public static GameTables Open(Action<string> report) => new(Pack, report);

    /// <summary>For a server of its own process.</summary>
    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var (name, csv) in Csv)
        {
            File.WriteAllText(Path.Combine(folder, name + ".csv"), csv);
        }
    }

    private static byte[]? Pack(string name) => Csv.TryGetValue(name, out var csv) ? TableInfo.All[name].Pack(csv, name) : null;

    /// <summary>The tables for the game.</summary>
    public sealed class Bundle : IAssetStore
    {
        public IReadOnlyCollection<string> Names => [.. TableInfo.All.Keys.Select(name => "tables/" + name)];

        public ReadOnlyMemory<byte>? Read(string folder, string name) => folder == "tables" ? Pack(name) ?? [] : null;
    }
}

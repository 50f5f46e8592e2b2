using System.Globalization;
using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The game's constants, and what concerns a player more than one hero: levels, seasons, portraits, achievements.</summary>
public sealed class PlayerFactory : ZqSingleton<PlayerFactory>
{
    private readonly Table<Rows.GlobalItem> mGlobalItemDic = new();
    private readonly Table<Rows.HeadPortraitItem> mHeadPortraitItemDic = new();
    private readonly Table<Rows.AchievementItem> mAchievementItemDic = new();
    private readonly Table<Rows.SevenDayAwardItem> mSevenDayAwardItemDic = new();
    private readonly Table<Rows.ExpItem> mExpItemDic = new();
    private readonly Table<Rows.FightExpItem> mFightExpItemDic = new();
    private readonly Table<Rows.FunctionOpenItem> mFunctionOpenItemDic = new();
    private readonly Table<Rows.GameColumnItem> mGameColumnItemDic = new();
    private readonly Table<Rows.MapItem> mMapItemDic = new();
    private readonly Table<Rows.ModelItem> mModelItemDic = new();
    private readonly Table<Rows.GameEntryItem> mGameEntryItemDic = new();
    private readonly Table<Rows.ruleItem> mRuleItemDic = new();
    private readonly Table<Rows.SeasonPointlevelItem> mSeasonPointlevelDic = new();
    private readonly Table<Rows.DayPointlevelItem> mDayPointlevelDic = new();
    private readonly Table<Rows.Model_EventItem> mModelEventDic = new();
    private readonly Table<Rows.ElementIconItem> mBlockDic = new();

    public void Initlize()
    {
        mGlobalItemDic.Load();
        mHeadPortraitItemDic.Load();
        mAchievementItemDic.Load();
        mSevenDayAwardItemDic.Load();
        mExpItemDic.Load();
        mFightExpItemDic.Load();
        mFunctionOpenItemDic.Load();
        mGameColumnItemDic.Load();
        mMapItemDic.Load();
        mModelItemDic.Load();
        mGameEntryItemDic.Load();
        mRuleItemDic.Load();
        mSeasonPointlevelDic.Load();
        mDayPointlevelDic.Load();
        mModelEventDic.Load();
        mBlockDic.Load();
    }

    public Rows.GlobalItem? GetGlobalItem(enGlobal iID) => mGlobalItemDic[(int)iID];

    /// <summary>The text of a constant; "" when it is missing.</summary>
    public string GetGlobalValue(enGlobal iID) => GetGlobalItem(iID)?.mValue1 ?? "";

    /// <summary>A constant that is a whole number. One that is missing or unreadable is 0, and the log says so.</summary>
    public int GetGlobalInt(enGlobal iID)
    {
        var text = GetGlobalValue(iID);
        if (!int.TryParse(text, CultureInfo.InvariantCulture, out var value))
        {
            Log.WarnOnce($"The constant {iID} should be a number, not \"{text}\"");
        }

        return value;
    }

    public Rows.SevenDayAwardItem? GetSevenDayAwardItem(int iDayID) => mSevenDayAwardItemDic[iDayID];

    public Rows.FunctionOpenItem? GetFunctionOpenItem(int id) => mFunctionOpenItemDic[id];

    public Rows.GameColumnItem? GetGameColumnItem(int iID) => mGameColumnItemDic[iID];

    public Rows.MapItem? GetMapItem(int iID) => mMapItemDic[iID];

    public Rows.ModelItem? GetModelItem(int iID) => mModelItemDic[iID];

    public Rows.Model_EventItem? GetModelEventItemByID(int iID) => mModelEventDic[iID];

    public Rows.GameEntryItem? GetGameEntryByID(int iID) => mGameEntryItemDic[iID];

    public List<Rows.GameEntryItem> GetGameEntryItemList() => [.. mGameEntryItemDic];

    public Rows.ruleItem? GetRuleItem(int iID) => mRuleItemDic[iID];

    /// <summary>The icon of an element.</summary>
    public Rows.ElementIconItem? GetBlockItem(int iID) => mBlockDic[iID];

    public string GetHeadPortraitIcon(int HeadPortraitID) => mHeadPortraitItemDic[HeadPortraitID]?.mIcon ?? "wanjia_1";

    /// <summary>The portraits from which players choose.</summary>
    public List<Rows.HeadPortraitItem> GetHeadPortraitList() => [.. mHeadPortraitItemDic.Where(row => row.mID != Rows.HeadPortraitItem.OfTheGame)];

    public Rows.AchievementItem? GetAchievementItem(int iAchievementID) => mAchievementItemDic[iAchievementID];

    /// <summary>The steps of one goal.</summary>
    public List<Rows.AchievementItem> GetAchievementItemBySeries(int type) =>
        [.. mAchievementItemDic.Where(row => row.mAchievementType == type)];

    public List<Rows.AchievementItem> GetAchievementItemByType(int type) =>
        [.. mAchievementItemDic.Where(row => row.mAchievementKind == type)];

    /// <summary>Whether an achievement is the only step to its goal.</summary>
    public bool IsOneStarAchievementItem(int iAchievementID) =>
        GetAchievementItem(iAchievementID) is not { } row || GetAchievementItemBySeries(row.mAchievementType).Count < 2;

    public Rows.ExpItem? GetExpItem(int iID) => mExpItemDic[iID];

    /// <summary>The highest player level.</summary>
    public Rows.ExpItem? GetMaxExpItem() => mExpItemDic.LastOrDefault();

    public int GetTotalExpByLevelAndCurExp(int iLevel, int iCurExp) => iCurExp + mExpItemDic.Take(iLevel - 1).Sum(row => row.mPlayerExp);

    /// <summary>The level that a player with so much experience in all has, and the experience with which it began.</summary>
    public (int Level, int LastTotalExp) GetLevelAndLastTotalExpByTotalExp(int iExp)
    {
        var (level, begin) = (0, 0);
        foreach (var row in mExpItemDic)
        {
            level = row.mID;
            if (iExp < begin + row.mPlayerExp)
            {
                break;
            }

            begin += row.mPlayerExp;
        }

        return (level, begin);
    }

    /// <summary>The next level below the highest that opens something new.</summary>
    public Rows.ExpItem? GetNextUnlockFuncitonExpItem(int iID) =>
        mExpItemDic.FirstOrDefault(row => row.mID > iID && row.mID < mExpItemDic.Count && row.mOpenFuncID > 0);

    /// <summary>A level within one battle.</summary>
    public Rows.FightExpItem? GetFightExpItem(int iID) => mFightExpItemDic[iID];

    /// <summary>The experience within one battle with which a level begins.</summary>
    public int GetTotalExpByCurLevel(int iLevel) =>
        mFightExpItemDic.Where(row => row.mID > 0 && row.mID < iLevel).Sum(row => row.mFightExp);

    public List<Rows.SeasonPointlevelItem> GetSeasonPointItemList() => [.. mSeasonPointlevelDic];

    public List<Rows.DayPointlevelItem> GetDayPointItemList() => [.. mDayPointlevelDic];

    /// <summary>A level of the season; the last one for a level that doesn't exist.</summary>
    public Rows.SeasonPointlevelItem? GetSeasonPointLevelItemByLevel(int iLevel) =>
        mSeasonPointlevelDic[iLevel] ?? mSeasonPointlevelDic.LastOrDefault();

    /// <summary>The highest level that a score has reached, or null.</summary>
    public Rows.SeasonPointlevelItem? GetSeasonPointLevelItemByScore(int iScore) =>
        mSeasonPointlevelDic.Where(row => row.mSeasonPointNum <= iScore).MaxBy(row => row.mSeasonPointNum);

    /// <summary>The first level of the day that a score hasn't passed, or null.</summary>
    public Rows.DayPointlevelItem? GetDayPointLevelItemByScore(int iScore) =>
        mDayPointlevelDic.FirstOrDefault(row => row.mSeasonPointNum >= iScore);

    /// <summary>The level that so many cups have reached; the first one for everybody below it.</summary>
    public Rows.SeasonPointlevelItem? GetSeasonPointLevelItemByTotalCupNum(int iTotalNum) =>
        mSeasonPointlevelDic.Skip(1).TakeWhile(row => row.mSeasonPointNum <= iTotalNum).LastOrDefault()
            ?? mSeasonPointlevelDic.FirstOrDefault();

    public int GetPlayerSeasonPointLevelByNum(int iNum) => GetSeasonPointLevelItemByTotalCupNum(iNum)?.mSeasonPointLevel ?? 1;

    /// <summary>The rewards of a season, ranks with the same reward together.</summary>
    public List<Rows.SeasonPointlevelItem> GetSeasonPointRewardList() => RewardsByRank(row => row.mSeasonReward)
        .ConvertAll(range => new Rows.SeasonPointlevelItem { mSeasonRankNum = range.Ranks, mSeasonReward = range.Reward });

    /// <summary>The rewards of a day, ranks with the same reward together.</summary>
    public List<Rows.SeasonPointlevelItem> GetDayPointRewardList() => RewardsByRank(row => row.mDayReward)
        .ConvertAll(range => new Rows.SeasonPointlevelItem { mSeasonRankNum = range.Ranks, mDayReward = range.Reward });

    private List<(string Ranks, string Reward)> RewardsByRank(Func<Rows.SeasonPointlevelItem, string> column)
    {
        var ranges = new List<(string Ranks, string Reward)>();
        foreach (var row in mSeasonPointlevelDic)
        {
            var ranks = Cells.Ints(row.mSeasonRankNum);
            if (ranks.Length > 1 && ranges is [.., var last] && last.Reward == column(row))
            {
                // The best ranks may come first or last.
                int[] both = [.. Cells.Ints(last.Ranks), .. ranks];
                ranges[^1] = ($"{both.Min()}#{both.Max()}", last.Reward);
            }
            else if (ranks.Length > 0)
            {
                ranges.Add((row.mSeasonRankNum, column(row)));
            }
        }

        return ranges;
    }
}

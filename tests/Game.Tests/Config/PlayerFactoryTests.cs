/*
 * Checks how PlayerFactory reads season ranks, season levels, player experience and achievements,
 * and how ShopFactory prices waiting time. Each test loads one small table and compares the
 * answers at its edges: below the first threshold, exactly on one and beyond the last row.
 */
using Pimm.Game.Config;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Config;

public sealed class PlayerFactoryTests : TableTest
{
    /// <summary>
    /// Only neighbouring rows with an equal reward join, so A at 21#30 stays apart from 1#10. Rows
    /// may also run downwards, as 11#20 and 2#10 become 2#20. A single rank joins a range that
    /// follows it, but 6 after 1#5 remains separate.
    /// </summary>
    [Theory]
    [InlineData("1#3:A 4#10:A 11#20:B 21#30:A", "1#10:A 11#20:B 21#30:A")]
    [InlineData("1:A 2#5:A 6:A", "1#5:A 6:A")]
    [InlineData("11#20:A 2#10:A 1:B", "2#20:A 1:B")]
    [InlineData("1#9:A", "1#9:A")]
    [InlineData("", "")]
    public void Ranks_with_the_same_reward_stand_together(string rows, string expected)
    {
        var levels = rows.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((row, i) => $"{i + 1},{row.Replace(':', ',')},day");
        Load(("SeasonPointlevel", string.Join('\n', levels.Prepend("mSeasonPointLevel,mSeasonRankNum,mSeasonReward,mDayReward"))));
        var rewards = PlayerFactory.GetInstance().GetSeasonPointRewardList();
        Assert.Equal(expected, string.Join(' ', rewards.Select(row => $"{row.mSeasonRankNum}:{row.mSeasonReward}")));
    }

    /// <summary>
    /// The two lookups differ only below the first threshold: by score there is no row, by number
    /// the level is 1.
    /// </summary>
    [Theory]
    [InlineData(-1, null, 1)]
    [InlineData(0, 1, 1)]
    [InlineData(99, 1, 1)]
    [InlineData(100, 2, 2)]
    [InlineData(5000, 3, 3)]
    public void A_score_has_the_highest_season_level_that_it_reaches(int score, int? byScore, int byCups)
    {
        Load(("SeasonPointlevel", "mSeasonPointLevel,mSeasonPointNum\n1,0\n2,100\n3,300"));
        var factory = PlayerFactory.GetInstance();
        Assert.Equal(byScore, factory.GetSeasonPointLevelItemByScore(score)?.mSeasonPointLevel);
        Assert.Equal(byCups, factory.GetPlayerSeasonPointLevelByNum(score));
    }

    /// <summary>
    /// Each row holds what its own level takes, so level 2 begins at 100. Beyond the table the
    /// level stays 3, but the beginning moves to 100 + 200 + 300 = 600.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(99, 1, 0)]
    [InlineData(100, 2, 100)]
    [InlineData(999, 3, 600)]
    public void Experience_in_all_gives_the_level_and_its_beginning(int total, int level, int begin)
    {
        Load(("Exp", "mID,mPlayerExp\n1,100\n2,200\n3,300"));
        Assert.Equal((level, begin), PlayerFactory.GetInstance().GetLevelAndLastTotalExpByTotalExp(total));
    }

    [Fact]
    public void Achievements_with_one_step_are_told_from_series()
    {
        Load(("Achievement", "mAchievementID,mAchievementType\n1,7\n2,8\n3,8"));
        // Type 7 has one row and type 8 has two; an id without a row, here 4, counts as a single
        // step.
        Assert.Equal([true, false, false, true], new[] { 1, 2, 3, 4 }.Select(PlayerFactory.GetInstance().IsOneStarAchievementItem));
    }

    /// <summary>A price must never fall to nothing because a constant is wrong.</summary>
    [Theory]
    [InlineData("60", 0, 0)]
    [InlineData("60", 60, 1)]
    [InlineData("60", 61, 2)]
    [InlineData("60", -30, 0)]
    [InlineData("0", 61, Prices.Unpayable)]
    [InlineData("soon", 61, Prices.Unpayable)]
    [InlineData("", 61, Prices.Unpayable)]
    public void Waiting_costs_diamonds(string secondsOfDiamond, int seconds, int diamonds)
    {
        Load(("Global", $"mID,mValue1\n89,{secondsOfDiamond}"));
        // Begun units cost a full diamond, so 61 seconds cost 2, and negative time costs 0. A
        // constant of 0 cannot divide and gives Unpayable.
        Assert.Equal(diamonds, ShopFactory.GetInstance().GetNeedDiamondValue(seconds));
        // Text that is no number adds one fault; 0 is a readable number and adds none, though the
        // price is Unpayable as well.
        Assert.Equal(int.TryParse(secondsOfDiamond, out _) ? 0 : 1, Faults.Count);
    }
}

/*
 * Checks how PVEFactory places a level within its area, finds the opponent's cards, recognises
 * boss levels and reads the player's progress. The first two tests depend on the loaded tables
 * alone. The last reads the profile of the logged-in actor, and also covers the answers before any
 * login.
 */
using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Tests.Config;

public sealed class PVEFactoryTests : TableTest
{
    /// <summary>
    /// The place is the level's position among rows of the same area, so 202 is 2. An unknown level
    /// gets the size of the last area, and an empty table gives 0.
    /// </summary>
    [Theory]
    [InlineData("101:1 102:1 103:1 201:2 202:2", 103, 3)]
    [InlineData("101:1 102:1 103:1 201:2 202:2", 202, 2)]
    [InlineData("101:1 102:1 103:1 201:2 202:2", 999, 2)]
    [InlineData("", 999, 0)]
    public void Levels_are_counted_within_their_area(string levels, int level, int place)
    {
        Load(("PvELevel", "mID,mAreaId\n" + levels.Replace(':', ',').Replace(' ', '\n')));
        Assert.Equal(place, PVEFactory.GetInstance().GetAreaIndex(level));
    }

    [Fact]
    public void An_opponent_has_its_own_cards_or_those_of_the_level_also_when_others_lead_the_same_hero()
    {
        // Both robots share mID 8, so they must be told apart by mAccoutID. The rat has no cards
        // and nobody has no robot row, so both fall back to mCards of the level.
        Load(
            ("PvELevel", "mID,mRobotID,mCards,mPvEType\n1,imp,1#1#5,4\n2,rat,2#1#5,1\n3,nobody,3#1#5,4"),
            ("PvERobot", "mID,mAccoutID,mCommanderCard\n8,imp,9#2#6\n8,rat,"));
        var factory = PVEFactory.GetInstance();
        Assert.Equal(["9#2#6", "2#1#5", "3#1#5", ""], new[] { 1, 2, 3, 4 }.Select(level => string.Join('#', factory.GetPveRobot(level))));
        Assert.Equal([true, false, true, false], new[] { 1, 2, 3, 4 }.Select(factory.IsBossLevel));
    }

    [Fact]
    public void Progress_is_that_of_the_player()
    {
        Load();
        var factory = PVEFactory.GetInstance();
        Assert.Equal((0, true), (factory.GetPveNodeID(), factory.IsFightPVENormal(3)));

        var profile = LogIn().GetPlayInfoData()!;
        profile.mPVENodeID = 4;
        profile.mPveDataList.Add(new stGamePVEDataNormal { iGamePVENodeID = 3 });
        profile.mPveBossDataList.AddRange([new stGamePVEData { iGamePVENodeID = 5 }, new stGamePVEData { iGamePVENodeID = 5 }]);
        // A normal level can be fought until mPveDataList holds it: 3 is recorded and 4 is not.
        Assert.Equal((4, false, true), (factory.GetPveNodeID(), factory.IsFightPVENormal(3), factory.IsFightPVENormal(4)));
        // Of two records for the same boss the later one counts.
        Assert.Same(profile.mPveBossDataList[1], factory.GetPveBossDataById(5));
    }
}

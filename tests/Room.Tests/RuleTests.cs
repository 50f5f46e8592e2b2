using Pimm.Room.Team;

namespace Pimm.Room.Tests;

public sealed class RuleTests : BattleTest
{
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team)]
    [InlineData(RoomGameRule.enRoomGameRule_OnePKOne)]
    [InlineData(RoomGameRule.enRoomGameRule_Championship)]
    [InlineData(RoomGameRule.enRoomGameRule_Survive)]
    [InlineData(RoomGameRule.enRoomGameRule_Defense)]
    [InlineData(RoomGameRule.enRoomGameRule_StarFight)]
    [InlineData(RoomGameRule.enRoomGameRule_BossFight)]
    [InlineData(RoomGameRule.enRoomGameRule_Soccer)]
    [InlineData(RoomGameRule.enRoomGameRule_DIYChampionship)]
    [InlineData(RoomGameRule.enRoomGameRule_MoveEat)]
    [InlineData(RoomGameRule.enRoomGameRule_WarOfDeath)]
    public void Every_rule_can_be_played_to_its_end(RoomGameRule rule)
    {
        Start(rule, 1, 3);
        Fight(seconds: 700);
        Assert.True(Game.m_bFinish, "The game goes on and on");
        Assert.Empty(Faults);
    }

    [Fact]
    public void Teams_gather_all_the_time_and_not_only_what_lies_there_at_first()
    {
        Start(RoomGameRule.enRoomGameRule_Team, 1, 3, 13, 19, 26, 27);
        Fight();
        var game = (TeamTankGame)Game;
        Assert.InRange(game.getTeamScore(0) + game.getTeamScore(1), 8, 16);
        Assert.Empty(Faults);
    }
}

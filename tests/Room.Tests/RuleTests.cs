using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests;

public sealed class RuleTests : BattleTest
{
    [Fact]
    public void Six_robots_fight_until_the_time_is_over()
    {
        Start(RoomGameRule.enRoomGameRule_Misc, 1, 3, 5, 13, 19, 26);
        Fight();
        Assert.Equal(180, Global.TimeNowS());
        Assert.True(Kills > 10, $"There were {Kills} kills");
        Assert.Empty(Faults);
    }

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

    private static int Kills => Global.g_PhysicRoot!.GetAllBelow<IEntity>().Sum(tank => tank.getProperty(PROP_ENTITY_KILLCOUNT, 0));
}

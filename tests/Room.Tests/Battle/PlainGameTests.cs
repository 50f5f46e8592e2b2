using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public class PlainGameTests : PlainGameTest
{
    [Fact]
    public void In_a_battle_of_glass_tanks_nobody_is_only_wounded()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Misc, robots: 4, second: GameSecondType.GameSecondType_KillingDown);
        for (var second = 0; second < 40; second++)
        {
            Pass(1);
            Assert.All(Room.LivingPlayers, tank => Assert.Contains(tank.getProperty(PROP_ENTITY_HP, 0), new[] { 0, RoomPlayers.FragileHp }));
        }

        Assert.True(Room.LivingPlayers.Sum(tank => tank.getProperty(PROP_ENTITY_KILLCOUNT, 0)) > 3);
    }

    [Fact]
    public void A_free_for_all_fills_up_with_robots()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Misc, robots: 0, withPlayer: true);
        Pass(1);
        Assert.Equal(2, Game.Players.m_playerList.Count);
        Pass(20);
        Assert.Equal(6, Game.Players.m_playerList.Count);
        Assert.Equal(6, Game.LivingPlayers.Select(player => player.getProperty(PROP_ENTITY_NICKNAME, "")).Distinct().Count());
    }

    [Fact]
    public void A_beaten_player_comes_back_later_the_more_he_has_beaten()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Misc, robots: 2);
        var (killer, victim) = (PlayerOf("ROBOT1"), PlayerOf("ROBOT2"));
        Kill(victim, killer);
        Assert.Equal((1, 1, 1), (
            killer.getProperty(PROP_ENTITY_KILLCOUNT, 0),
            killer.getProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0),
            victim.getProperty(PROP_ENTITY_DEATHCOUNT, 0)));
        Assert.Equal(5, Game.getReliveLeftSecond(victim.getHandle()));
        killer.setProperty(PROP_ENTITY_KILLCOUNT, 2);
        Kill(killer, victim);
        Assert.Equal(4, Game.getReliveLeftSecond(killer.getHandle()));
        Assert.Equal(0, killer.getProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0));

        // The victim has had its revenge meanwhile, which changes nothing of its own wait.
        Assert.Equal(5, Game.getReliveLeftSecond(victim.getHandle()));
        Pass(3.5f);
        Assert.Equal(0, killer.getProperty(PROP_ENTITY_HP, 0));
        Pass(2);
        Assert.True(killer.getProperty(PROP_ENTITY_HP, 0) > 0);
        Assert.True(victim.getProperty(PROP_ENTITY_HP, 0) > 0);
    }

    [Fact]
    public void Nobody_comes_back_behind_the_outer_walls()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Misc, robots: 2);
        StopMinds();
        var (map, tank) = (Game.Ground.m_pblockMap!, PlayerOf("ROBOT2"));
        var start = Game.Ground.m_playerStartList.MaxBy(place => place.pos!.z)!.pos!;
        Put(PlayerOf("ROBOT1"), new Vector3(start.x, 0, start.z));
        for (var i = 0; i < 500; i++)
        {
            tank.Body()!.JumpTo(new Vector3(start.x, 0, start.z));
            Game.selectEmptyPos(tank.getHandle(), tank.Body()!);
            Assert.InRange(tank.BodyPosition().Z, 0.5f, map.m_MapHeight - 1.5f);
        }
    }

    [Fact]
    public void Who_has_hurt_the_victim_within_ten_seconds_has_helped()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Survive, robots: 4);
        var (victim, killer, early, late) = (PlayerOf("ROBOT1"), PlayerOf("ROBOT2"), PlayerOf("ROBOT3"), PlayerOf("ROBOT4"));
        Hurt(victim, early);
        Game.Minds.m_tankAIMap.Clear();
        PassSeconds(2);
        Hurt(victim, late);
        PassSeconds(9);
        Hurt(victim, killer);
        Kill(victim, killer);
        Assert.Equal([0, 0, 1], new[] { killer, early, late }.Select(player => player.getProperty(PROP_ENTITY_ASSISTANTCNT, 0)));
    }

    [Fact]
    public void One_life_is_all_and_the_last_survivor_ends_the_game()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Survive, robots: 4);
        Kill(PlayerOf("ROBOT1"), PlayerOf("ROBOT2"));
        Pass(1.1f);
        Assert.Equal(3, Game.Players.m_playerList.Count);
        Kill(PlayerOf("ROBOT3"), null);
        Kill(PlayerOf("ROBOT4"), PlayerOf("ROBOT2"));
        Pass(1.1f);
        Assert.False(Game.m_bFinish);
        Pass(1.1f);
        Assert.True(Game.m_bFinish);
    }

    [Fact]
    public void The_game_ends_when_the_last_ones_fall_together()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Survive, robots: 2);
        Kill(PlayerOf("ROBOT1"), PlayerOf("ROBOT2"));
        Kill(PlayerOf("ROBOT2"), null);
        Pass(1.1f);
        Assert.True(Game.m_bFinish);
    }

    [Fact]
    public void A_full_room_takes_only_those_who_come_back()
    {
        StartPlain(RoomGameRule.enRoomGameRule_OnePKOne, robots: 1, withPlayer: true);
        var none = new Dictionary<string, string>();
        Assert.False(Game.joinGame(Record("THIRD", isRobot: true), none));
        var tank = Player;
        Heard.Clear();
        Assert.True(Game.joinGame(Record("HUMAN", isRobot: false), none));
        Assert.Same(tank, Player);
        Assert.Equal(GAMECMD.CMD_FAST_JOINGAME, Heard[0].iCmd);
    }

    [Fact]
    public void Whoever_comes_back_hears_how_far_the_smoke_has_come()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Survive, robots: 2, withPlayer: true);
        StopMinds();
        Pass(31);
        Heard.Clear();
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        var smoke = Assert.Single(Heard, message => message.iCmd == GAMECMD.CMD_RECEIVE_SHRINK_CIRCLE).scReceiveShrinkCircle!;
        Assert.Equal((enShinkCircleState.enReduceShinkState_Begin, 11f), (smoke.iState, smoke.fRadiusDst));
        Assert.InRange(smoke.fRadiusSrc, 13, 14);
        Assert.InRange(smoke.iReduceTime, 8, 11);
    }

    [Fact]
    public void Whoever_comes_back_while_he_is_beaten_hears_how_long()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Misc, robots: 1, withPlayer: true);
        Kill(Player, null);
        Heard.Clear();
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.Equal(5, Assert.Single(Heard, message => message.scDeath is not null).scDeath!.iReliveTime);
    }

    private static void Hurt(IEntity victim, IEntity attacker) =>
        victim.SetEvent(EntityEventDef.EVENT_ENTITY_BEDAMAGE, new EventArgs_BeDamage { hGiver = attacker.getHandle() });

    /// <summary>Lets the clock run, and nothing else happen.</summary>
    private static void PassSeconds(int seconds)
    {
        for (var step = 0; step < seconds * 25; step++)
        {
            Global.Clock.Step();
        }
    }

    private static void Kill(IEntity victim, IEntity? killer)
    {
        victim.setProperty(PROP_ENTITY_HP, 0);
        victim.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = killer?.getHandle() });
    }
}

using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Team;
using Pimm.Room.Tests.Battle;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Team;

public sealed class TeamRuleTests : PlainGameTest
{
    private int? WinnerOfRoom => ((TeamTankGame)Room).getTeamScore(0).CompareTo(((TeamTankGame)Room).getTeamScore(1)) switch { > 0 => 0, < 0 => 1, _ => null };

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team)]
    [InlineData(RoomGameRule.enRoomGameRule_BossFight)]
    [InlineData(RoomGameRule.enRoomGameRule_DIYChampionship)]
    [InlineData(RoomGameRule.enRoomGameRule_WarOfDeath)]
    public void Robots_score_in_team_games_until_a_side_has_won_or_the_time_is_over(RoomGameRule rule)
    {
        StartPlain(rule, robots: 6);
        Fight(200);
        Assert.True(Room.m_bFinish);
        Assert.True(((TeamTankGame)Room).getTeamScore(0) + ((TeamTankGame)Room).getTeamScore(1) > 0);
        Assert.Empty(Faults);
    }

    [Fact]
    public void Whoever_beats_a_player_in_the_scrap_yard_scores_for_his_own_side()
    {
        StartPlain(RoomGameRule.enRoomGameRule_WarOfDeath, robots: 2);
        var (victim, killer) = (PlayerOf("ROBOT1"), PlayerOf("ROBOT2"));
        victim.setProperty(PROP_ENTITY_HP, 0);
        victim.SetEvent(Core.Events.EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = killer.getHandle() });
        Assert.Equal(killer.getProperty(PROP_ENTITY_SIDE, -1), WinnerOfRoom);
    }

    [Fact]
    public void A_point_in_the_last_second_is_seen_before_the_result()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Team, robots: 1, withPlayer: true);
        Pass(1);
        Room.updateTeamScore(0, 3);
        Room.finishGame();
        Assert.Equal(3, Heard.Last(message => message.scUpdateTeamScore is not null).scUpdateTeamScore!.iRedScore);
    }

    [Fact]
    public void In_a_team_everybody_decides_about_the_big_skill_of_his_own_tank()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Team, robots: 5, withPlayer: true);
        var (own, friend) = (Player.getHandle(), PlayerOf("ROBOT5").getHandle());
        Ask(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bAutoUseBigSkill = false } });
        var used = new List<Core.Handle<IEntity>>();
        Core.Events.GlobalEventManager.GetInstance().SubscribeEvent(
            (int)Core.Events.EntityEventDef.EVENT_ENTITY_USESKILL_BIG, (_, args) => used.Add(((EventArgs_UseSkill)args!).hEntity!), this);
        FightWithAnger(40);
        Assert.DoesNotContain(own, used);
        Assert.Contains(friend, used);

        Ask(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = Global.HEntityToInt(friend) } });
        Assert.False(Game.Minds.m_tankAIMap[friend].m_bManualUseBigSkill);
        for (var second = 0; second < 60 && Player.getProperty(PROP_ENTITY_HP, 0) < 1; second++)
        {
            FightWithAnger(1);
        }

        Ask(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = Global.HEntityToInt(own) } });
        FightWithAnger(20);
        Assert.Contains(own, used);

        void FightWithAnger(int seconds)
        {
            for (var second = 0; second < seconds; second++)
            {
                foreach (var player in Room.LivingPlayers)
                {
                    player.setProperty(PROP_ENTITY_ANGER, 100);
                }

                Pass(1);
            }
        }
    }

    [Fact]
    public void Whoever_stands_alone_at_a_bell_takes_it_and_scores_until_he_has_won()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Championship, robots: 6);
        Put(PlayerOf("ROBOT1"), new Vector3(8, 0, 13), seconds: 0);
        Put(PlayerOf("ROBOT5"), new Vector3(8, 0, 12));
        Pass(4);
        Assert.Equal(0, ((TeamTankGame)Room).getTeamScore(1));
        Put(PlayerOf("ROBOT1"), new Vector3(8, 0, 5));
        Fight(20);
        Assert.InRange(((TeamTankGame)Room).getTeamScore(1), 4, 5);
        Fight(120);
        Assert.Equal((true, 1), (Room.m_bFinish, WinnerOfRoom));
    }

    [Fact]
    public void Flags_have_guards_who_grow_and_come_back_when_they_are_beaten()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Defense, robots: 5, withPlayer: true);
        StopMinds();
        var guards = ((TeamTankGame)Room).Points.m_fortressMonsterMap;
        Assert.Equal([0, 1, 2], guards.Keys);
        var (first, other) = (Global.getEntityFromHandle(guards[1])!, Global.getEntityFromHandle(guards[0])!);
        var place = first.BodyPosition();
        first.setProperty(PROP_ENTITY_HP, 0);
        first.SetEvent(Core.Events.EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = Player.getHandle() });
        Assert.Equal((1, 30), Heard.Last(message => message.scFortressNpcReliveTime is not null).scFortressNpcReliveTime is { } news
            ? (news.fortressId, news.iReliveTime)
            : default);

        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Pass(20);
        Heard.Clear();

        // Whoever comes back hears of it, too.
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.InRange(Assert.Single(Heard, static message => message.scFortressNpcReliveTime is not null).scFortressNpcReliveTime!.iReliveTime, 9, 11);
        Pass(8);
        Assert.Equal([0, 2], guards.Keys);
        Pass(4);
        Assert.Equal(place, Global.getEntityFromHandle(guards[1])!.BodyPosition());
        Assert.Equal(1, Heard.Last(message => message.scNpcAppear is not null).scNpcAppear!.szNpcList[0].iFortressID);
        Pass(32);
        Assert.Equal(2, other.getProperty(PROP_ENTITY_LEVEL, 0));
    }

    [Fact]
    public void Who_comes_back_hears_how_long_the_leaders_still_have_to_hold_out()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Team, robots: 1, withPlayer: true);
        StopMinds();
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        ((TeamTankGame)Room).m_teamScoreMap[0] = 100;
        Pass(6);
        Heard.Clear();
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.InRange(Assert.Single(Heard, static message => message.scNotifyGameState is not null).scNotifyGameState!.iSecondsGameOver, 9, 12);
    }

    [Fact]
    public void Three_goals_win_a_soccer_game()
    {
        StartFootball();
        for (var goal = 1; goal <= 3; goal++)
        {
            Assert.Single(Things(TankGame.D_SOCCER_ENTITY_ID));
            Assert.Null(Player.Buffs!.getBuffFromBaseID(RoomBuffs.HasTheBall));
            Put(Player, Things(TankGame.D_SOCCER_ENTITY_ID)[0].BodyPosition());
            Assert.NotNull(Player.Buffs!.getBuffFromBaseID(RoomBuffs.HasTheBall));
            Put(Player, new Vector3(8, 0, 1.5f));
            Assert.Equal(goal, ((TeamTankGame)Room).getTeamScore(1));

            // It rolls back to him in the break.
            Player.AddBuff(RoomBuffs.HasTheBall);
            Fight(4);
        }

        Assert.Equal((true, 1), (Room.m_bFinish, WinnerOfRoom));
        Assert.Equal(
            [1, 2, 3],
            Heard.Where(message => message.iCmd == GAMECMD.CMD_ENTER_SOCCER).Select(message => message.scEnterSoccer!.iTotalScore).Distinct());

        // The player's client is told where he stands after the break.
        Assert.Contains(Heard, message => message.iCmd == GAMECMD.CMD_MOVE && message.scMove!.serverPos!.z > 12);
    }

    [Fact]
    public void There_is_one_ball_which_rolls_where_it_is_kicked_and_lies_where_its_carrier_has_fallen()
    {
        StartFootball();
        var aim = new FastPropset2();
        aim.setFloat(EffectPropDef.PROP_EFFECT_XPOS, 9);
        aim.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, 20);
        Put(Player, Ball.BodyPosition());
        Player.setProperty(PROP_ENTITY_GUN_ROTATION, -90f);
        Assert.True(Player.Skills!.useSkill(Player.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID, 0), aim));
        Pass(2);
        Assert.InRange(Ball.BodyPosition().Z - Player.BodyPosition().Z, 5, 9);
        Assert.InRange(Ball.BodyPosition().X - Player.BodyPosition().X, -0.5f, 0.5f);

        Put(Player, Ball.BodyPosition());
        Put(Player, new Vector3(8, 0, 6));
        Assert.Empty(Things(TankGame.D_SOCCER_ENTITY_ID));
        Player.setProperty(PROP_ENTITY_HP, 0);
        Player.SetEvent(Core.Events.EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death());
        Pass(0.2f);
        Assert.True(Vector3.Distance(new Vector3(8, 0, 6), Ball.BodyPosition()) < 0.5f);
    }

    /// <summary>Nobody could fetch it out of there.</summary>
    [Theory]
    [InlineData(2.4f)]
    [InlineData(1f)]
    public void No_ball_gets_stuck_in_the_edge_of_the_field(float way)
    {
        StartFootball();
        Put(Player, Ball.BodyPosition());
        Put(Player, new Vector3(12, 0, way));
        Player.setProperty(PROP_ENTITY_GUN_ROTATION, Geometry.YawOf(-Vector3.UnitZ));
        Player.Buffs!.delBuffByID(RoomBuffs.HasTheBall);
        Room.dropSoccer(Player.getHandle());
        Pass(0.5f);
        Assert.True(RoomQueries.isPositionValidEx(Ball.BodyPosition(), 0.4f, 1, Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick)));
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Soccer, 2)]
    [InlineData(RoomGameRule.enRoomGameRule_Defense, 90)]
    public void Robots_play_the_ball_and_take_posts(RoomGameRule rule, int points)
    {
        Start(rule, 1, 3, 5, 10, 12, 13);
        Fight(200);
        Assert.True(((TeamTankGame)Game).getTeamScore(0) + ((TeamTankGame)Game).getTeamScore(1) >= points);
        Assert.DoesNotContain(Heard, static message => message.scUseSkill is { iResult: not 0 });
        Assert.Empty(Faults);
    }

    [Fact]
    public void Nobody_looks_for_friends_or_for_the_dead_to_shoot_at()
    {
        StartPlain(RoomGameRule.enRoomGameRule_WarOfDeath, robots: 4);
        var (asking, friend, dead, alive) = (PlayerOf("ROBOT1"), PlayerOf("ROBOT2"), PlayerOf("ROBOT3"), PlayerOf("ROBOT4"));
        asking.setProperty(PROP_ENTITY_IS_CROSS_BRICK, 1);
        asking.setProperty(PROP_ENTITY_BULLET_DISLIMIT, 100f);
        foreach (var (tank, hp) in new[] { (friend, 1), (dead, 0), (alive, 50) })
        {
            tank.setProperty(PROP_ENTITY_INVINCIBLE, 0);
            tank.setProperty(PROP_ENTITY_HP, hp);
        }

        Assert.Equal((alive.getHandle(), alive.getHandle()), (Room.findMostNearTarget(asking.getHandle()), Room.findMinHPTargetRange(asking.getHandle(), 100)));
    }

    private IEntity Ball => Assert.Single(Things(TankGame.D_SOCCER_ENTITY_ID));

    /// <summary>Nobody moves but those whom the test moves.</summary>
    private void StartFootball()
    {
        StartPlain(RoomGameRule.enRoomGameRule_Soccer, robots: 2, withPlayer: true);
        StopMinds();
        Pass(1);
    }

    private List<IEntity> Things(int id) =>
        [.. Room.Things.m_sceneEntityList.Select(Global.getEntityFromHandle).OfType<IEntity>().Where(thing => thing.getProperty(PROP_ENTITY_BASEID, 0) == id)];
}

using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Team;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

/// <summary>Rooms that players have opened for themselves.</summary>
public sealed class FriendsTests : BattleTest
{
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Misc)]
    [InlineData(RoomGameRule.enRoomGameRule_OnePKOne)]
    [InlineData(RoomGameRule.enRoomGameRule_Championship)]
    public void Friends_stay_among_themselves_and_their_tanks_drive_when_the_countdown_is_over(RoomGameRule rule)
    {
        var tanks = Meet(rule, 1, 3);
        var starts = tanks.ConvertAll(tank => tank.BodyPosition());
        Assert.NotEqual(starts[0], starts[1]);
        Fight(2.9f);
        Assert.Equal(starts, tanks.ConvertAll(tank => tank.BodyPosition()));
        Fight(22);
        Assert.Equal(2, Game.Players.m_playerList.Count);
        Assert.All(tanks.Zip(starts), pair => Assert.NotEqual(pair.Second, pair.First.BodyPosition()));
        Assert.Empty(Faults);
    }

    [Fact]
    public void Where_everybody_fights_for_himself_nobody_begins_among_all_others()
    {
        var starts = Meet(RoomGameRule.enRoomGameRule_MoveEat, 1, 3, 5, 10, 12, 13).ConvertAll(tank => tank.BodyPosition());
        Assert.Equal(6, starts.Distinct().Count());
        Assert.Equal(3, starts.Count(start => start.Z < Game.Ground.m_MapCenterPos.Z));
    }

    [Fact]
    public void Smoke_closes_in_and_chokes_whoever_stays_in_it()
    {
        var tanks = Meet(RoomGameRule.enRoomGameRule_Survive, 1, 3, 13);
        tanks.ForEach(tank => tank.setProperty(PROP_ENTITY_HP, 1_000_000));
        tanks[0].setProperty(PROP_ENTITY_BAN_MOVE, 1);
        PutAt(tanks[0], new Vector3(1, 0, 1));
        var choking = new int[tanks.Count];
        for (var second = 0; second < 60; second++)
        {
            Fight(1);
            foreach (var (i, tank) in tanks.Index())
            {
                choking[i] += tank.Buffs!.getBuffFromBaseID(RoomBuffs.Smoke) is null ? 0 : 1;
            }
        }

        // The others can be overtaken by it, but drive out.
        Assert.True(choking is [> 20, < 5, < 5], string.Join(' ', choking));
        Assert.Empty(Faults);
    }

    [Fact]
    public void Nobody_pushes_the_smoke_away()
    {
        const int BumperCar = 701;
        var tank = Meet(RoomGameRule.enRoomGameRule_Survive, 1, 3)[0];
        Fight(4);
        var middle = Assert.Single(Game.LivingNpcs).BodyPosition();
        var aim = new FastPropset2();
        aim.setFloat(EffectPropDef.PROP_EFFECT_XPOS, middle.X);
        aim.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, middle.Z);
        PutAt(tank, middle + new Vector3(1.5f, 0, 0));
        Assert.True(tank.Skills!.createSkill(BumperCar) && tank.Skills!.useSkill(BumperCar, aim));
        Fight(0.5f);
        Assert.Equal(middle, Game.LivingNpcs.Single().BodyPosition());
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, true)]
    [InlineData(RoomGameRule.enRoomGameRule_Championship, false)]
    public void Who_has_no_friends_heals_himself_with_what_is_for_friends(RoomGameRule rule, bool isHealed)
    {
        const int Beacon = 11, LastHealedByPassive = 97;
        var healer = Meet(rule, Beacon, 1)[0];
        Fight(4);
        Game.doRemoveAI(healer.getHandle());
        Fight(0.1f);
        healer.setProperty(PROP_ENTITY_ANGER, 100);
        healer.setProperty(PROP_ENTITY_HP, 1000);
        Fight(0.2f);
        Assert.Equal(isHealed, healer.getProperty(LastHealedByPassive, 0) > 0);
        healer.setProperty(PROP_ENTITY_HP, 1000);
        Assert.True(healer.Skills!.useSkill(healer.getProperty(PROP_ENTITY_CUR_BIG_SKILLID, 0), new FastPropset2()));
        Assert.Equal(isHealed, healer.getProperty(PROP_ENTITY_HP, 0) > 1000);
    }

    /// <summary>The first of them hears what one from the other side says, and then one from his own.</summary>
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 1)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, 2)]
    public void Orders_are_for_the_own_side_where_there_are_sides(RoomGameRule rule, int heard)
    {
        Meet(rule, 1, 3, 5);
        foreach (var player in (string[])["ROBOT 2", "ROBOT 3"])
        {
            Game.onMessage(new() { strAccount = player, pMsgDataBuff = new() { iCmd = GAMECMD.CMD_FIGHT_COMMAND, csFightCommand = new() { iCommandId = 1 } } });
        }

        Assert.Equal(heard, Heard.Count(message => message.iCmd == GAMECMD.CMD_FIGHT_COMMAND));
    }

    private List<IEntity> Meet(RoomGameRule rule, params int[] heroes)
    {
        OpenField();
        Game = TrialBattle.Start(rule, [.. heroes.Select(hero => new TrialHero(hero))], seed: 1, new RoomClock(0), areFriends: true)!;
        return [.. Game.LivingPlayers];
    }
}

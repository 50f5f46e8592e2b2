using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Room.Tests.Battle;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Team;

/// <summary>What becomes of a player's tank in a team: how it heals, what it can't do while it is beaten, and when it comes back.</summary>
public sealed class TeamTankTests : PlainGameTest
{
    private const int HealsItself = 13;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tank_that_nobody_hurts_heals_by_itself_also_after_a_defeat(bool wasBeaten)
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        if (wasBeaten)
        {
            Beat(Player);
            Pass(5);
        }

        var full = Player.getProperty(PROP_ENTITY_MAXHP, 0);
        Player.setProperty(PROP_ENTITY_HP, full / 2);
        Room.EnterOrLeaveFightingState(Player.getHandle(), true);
        Pass(3);
        Assert.Equal(full / 2, Player.getProperty(PROP_ENTITY_HP, 0));
        Pass(3);
        Assert.NotNull(Player.Buffs!.getBuffFromBaseID(HealsItself));
        Pass(17);
        Assert.Equal(Player.getProperty(PROP_ENTITY_MAXHP, 0), Player.getProperty(PROP_ENTITY_HP, 0));

        Player.setProperty(PROP_ENTITY_HP, full / 2);
        Room.EnterOrLeaveFightingState(Player.getHandle(), true);
        Pass(2);
        Assert.Equal(full / 2, Player.getProperty(PROP_ENTITY_HP, 0));
    }

    [Fact]
    public void A_repair_kit_heals_in_the_middle_of_a_fight()
    {
        const int RepairKit = 2;
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        var full = Player.getProperty(PROP_ENTITY_MAXHP, 0);
        Player.setProperty(PROP_ENTITY_HP, full / 2);
        Room.EnterOrLeaveFightingState(Player.getHandle(), true);
        Find(RepairKit);
        Assert.Equal(full / 2, Player.getProperty(PROP_ENTITY_HP, 0));
        Pass(1);
        Assert.InRange(Player.getProperty(PROP_ENTITY_HP, 0) - full / 2, full / 4, full / 3);
    }

    [Fact]
    public void Fruits_stay_in_the_basket_of_whoever_has_found_them_also_after_a_defeat()
    {
        const int Fruit = 1, Basket = 30;
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Find(Fruit);
        Find(Fruit);
        Beat(Player);
        Pass(6);
        Find(Fruit);
        var record = new PlayerBase();
        Room.fillScPlayerInfo(Player.getHandle(), record);
        Assert.Equal((3, 3), (
            record.szBuffList.Single(buff => buff.iBuffID == Basket).iOverlap,
            ((TeamTankGame)Room).getTeamScore(Player.getProperty(PROP_ENTITY_SIDE, 0))));

        var result = new CMD_GAME_FINISH_SC();
        new TeamAwards((TeamTankGame)Room).fillRedBlueMemberMsg(result, "", "", [], []);
        Assert.Contains(result.memberList, static member => member.iFruits == 3);
    }

    [Fact]
    public void Players_see_the_anger_grow_and_which_way_a_tank_looks()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Player.setProperty(PROP_ENTITY_ANGER, 0);
        Heard.Clear();
        Pass(5);
        var told = Heard.Where(message => message.scAttChange?.iHandle == Global.HEntityToInt(Player.getHandle()))
            .SelectMany(message => message.scAttChange!.szChangeList)
            .Where(change => change.iPropID == enClientAtt.enClientAtt_CurAnger).Select(change => change.iIntValue).Distinct().ToList();
        Assert.InRange(told.Count, 4, 6);
        Assert.Equal(told.Order(), told);

        var record = new PlayerBase();
        Player.Body()!.JumpTo(new Vector3(5, 0, 5), Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1));
        Room.fillScPlayerInfo(Player.getHandle(), record);
        Assert.Equal(1, record.rotation, 0.01f);
    }

    [Fact]
    public void The_beaten_take_no_bell()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Championship);
        Player.setProperty(PROP_ENTITY_HP, 0);
        Player.setProperty(PROP_ENTITY_DEATHTIME, int.MaxValue / 2);
        Put(Player, new Vector3(8, 0, 12), 5);
        Assert.DoesNotContain(Heard, message => message.iCmd == GAMECMD.CMD_BEGIN_HOLD);
        Player.setProperty(PROP_ENTITY_HP, 10);
        Pass(1);
        Assert.Contains(Heard, message => message.iCmd == GAMECMD.CMD_BEGIN_HOLD);
    }

    [Fact]
    public void The_beaten_leave_the_ball_alone()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Soccer);
        var ball = Room.Things.m_sceneEntityList.Select(Global.getEntityFromHandle).OfType<IEntity>()
            .Single(thing => thing.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID);
        Room.Overlaps.setMoveableOverlap(ball.getHandle(), Layers.Mask(Layers.ColCommEntity));
        Player.setProperty(PROP_ENTITY_HP, 0);
        Player.setProperty(PROP_ENTITY_DEATHTIME, int.MaxValue / 2);
        Put(Player, ball.BodyPosition(), 1);
        Assert.Equal((true, 0), (ball.Exists(), Player.getProperty(EVENT_HOLDSOCCER_STATE, 0)));
        Player.setProperty(PROP_ENTITY_HP, 10);
        Pass(1);
        Assert.Equal((false, 1), (ball.Exists(), Player.getProperty(EVENT_HOLDSOCCER_STATE, 0)));
    }

    [Fact]
    public void Whoever_stops_the_time_in_a_team_battle_goes_on()
    {
        Start(RoomGameRule.enRoomGameRule_Team, 32, 1, 3, 5);
        Fight(4);
        var (caster, other) = (Room.LivingPlayers.First(), Room.LivingPlayers.ElementAt(1));
        Room.StartSkillPause(caster.getHandle(), 2);
        Assert.Equal((false, true), (TankGame.StandsStill(caster), TankGame.StandsStill(other)));
        var told = Heard.Last(message => message.iCmd == GAMECMD.CMD_BATCH_ATT_CHANGE).scBatchAttChange!.lstHandleAtt;
        Assert.Equal(Global.HEntityToInt(caster.getHandle()), Assert.Single(told, change => change.szChangeList[0].iIntValue == 1).iHandle);
        var places = Room.LivingPlayers.ToDictionary(tank => tank, tank => tank.BodyPosition());
        Pass(1.5f);
        Assert.All(places, place => Assert.Equal(place.Key == caster, Vector3.Distance(place.Value, place.Key.BodyPosition()) > 0.5f));
        Pass(1.5f);
        Assert.Equal((false, false), (TankGame.StandsStill(caster), TankGame.StandsStill(other)));
        Assert.Equal(0, caster.getProperty(PROP_ENTITY_IGNORE_TIMESCALE, 0));
    }

    [Fact]
    public void Each_defeat_costs_a_second_more_and_nobody_can_come_back_sooner()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        for (var defeat = 1; defeat <= 12; defeat++)
        {
            Beat(Player);
            Assert.Equal(2 + defeat, Room.getReliveLeftSecond(Player.getHandle()));
            Ask(new() { iCmd = GAMECMD.CMD_RELIVE });
            Assert.Equal(0, Player.getProperty(PROP_ENTITY_HP, 0));
            Pass(defeat + 3.5f);
            Assert.True(Player.getProperty(PROP_ENTITY_HP, 0) > 0);
        }
    }

    [Fact]
    public void Who_is_beaten_comes_back_as_the_hero_whom_he_has_chosen_and_keeps_what_he_has_done()
    {
        const int First = 1, Chosen = 5, Locked = 6, Missing = 7, AtHome = 10, Fruit = 1, Basket = 30;
        BringHeroes(First, Chosen, Locked);
        Owned.lstTankListCommander.RemoveAt(0);
        Owned.szTankList[^1].bisLock = true;
        Owned.szTankList.Add(new() { iTankID = AtHome });

        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        var (old, side) = (Player, Player.getProperty(PROP_ENTITY_SIDE, -1));
        Find(Fruit);
        Find(Fruit);
        old.setProperty(PROP_ENTITY_KILLCOUNT, 4);
        old.setProperty(PROP_ENTITY_ASSISTANTCNT, 2);
        Ask(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bAutoUseBigSkill = false } });
        Beat(old);
        Assert.Equal([0, 1, 1, 1], new[] { Chosen, Locked, Missing, AtHome }.Select(Choose));

        // His line breaks, and he comes back.
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.Equal((Global.HEntityToInt(old.getHandle()), 3), (Heard[^2].scDeath!.entityHandle, Heard[^2].scDeath!.iReliveTime));
        Assert.Equal(Chosen, Heard[^1].scChangeTankInBattle!.iTankID);
        Pass(5);

        Assert.NotSame(old, Player);
        Assert.Equal((Chosen, side, 4, 2, 1), (
            Player.getProperty(PROP_ENTITY_BASEID, 0), Player.getProperty(PROP_ENTITY_SIDE, -1), Player.getProperty(PROP_ENTITY_KILLCOUNT, 0),
            Player.getProperty(PROP_ENTITY_ASSISTANTCNT, 0), Player.getProperty(PROP_ENTITY_DEATHCOUNT, 0)));
        Assert.True(Player.getProperty(PROP_ENTITY_HP, 0) > 0);
        var back = Heard.Last(message => message.scRelive is not null).scRelive!;
        Assert.Equal(
            (Global.HEntityToInt(old.getHandle()), Global.HEntityToInt(Player.getHandle()), Chosen),
            (back.entityOldHandle, back.entityNewHandle, back.playerInfo!.iTankID));
        Assert.Equal(2, Player.Buffs!.getBuffFromBaseID(Basket)!.getOverlapCount());
        Player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, 0);
        Pass(1);
        Assert.Contains(Player.getHandle(), Room.Minds.m_tankAIMap.Keys);
        Assert.DoesNotContain(old.getHandle(), Room.Minds.m_tankAIMap.Keys);
        Assert.False(Room.Minds.MayUseBigSkill(Player.getHandle()));

        // He may come back as the one with whom he has come, though that one isn't in his line-up.
        Assert.Equal([0, 1], new[] { First, AtHome }.Select(Choose));

        int Choose(int hero)
        {
            Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = hero } });
            return Heard[^1].scChangeTankInBattle!.iResult;
        }
    }

    [Fact]
    public void Whoever_was_away_hears_on_when_he_comes_back_as_another_hero()
    {
        const int First = 1, Next = 5, NewConnection = 7;
        BringHeroes(First, Next);
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        var back = Record("HUMAN", isRobot: false);
        back.conid = NewConnection;
        Assert.True(Game.joinGame(back, new Dictionary<string, string>()));
        Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = Next } });
        Beat(Player);
        Pass(5);
        Assert.Equal((Next, NewConnection), (Player.getProperty(PROP_ENTITY_BASEID, 0), Player.getInt64Property(PROP_ENTITY_CONNID)));
    }

    [Fact]
    public void A_buff_that_adds_to_an_attack_and_an_upgrade_leave_each_other_alone()
    {
        const int Crackling = 345, Upgrade = 1000;
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        var plain = Attack();
        Player.AddBuff(Crackling);
        var crackling = Attack();
        Player.changeProperty(PROP_ENTITY_ATTACK_MAGIC_ADDP, Upgrade);
        var both = Attack();
        Pass(6);
        var upgraded = Attack();
        Assert.True(plain < crackling && crackling < both && plain < upgraded && upgraded < both, $"{plain}, {crackling}, {both}, {upgraded}");
        Player.changeProperty(PROP_ENTITY_ATTACK_MAGIC_ADDP, -Upgrade);
        Assert.Equal(plain, Attack());

        int Attack() => Player.getProperty(PROP_ENTITY_ATTACK_MAGIC, 0);
    }

    [Fact]
    public void What_the_last_hero_has_left_behind_wins_for_the_next_one()
    {
        const int First = 1, Next = 5;
        BringHeroes(First, Next);
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = Next } });
        var (old, robot) = (Player, PlayerOf("ROBOT1"));
        Beat(old);
        Pass(5);

        // A mine that was laid before.
        robot.SetEvent(EntityEventDef.EVENT_ENTITY_BEDAMAGE, new EventArgs_BeDamage { hGiver = old.getHandle() });
        robot.setProperty(PROP_ENTITY_HP, 0);
        robot.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = old.getHandle() });
        Assert.Equal((1, 0), (Player.getProperty(PROP_ENTITY_KILLCOUNT, 0), Player.getProperty(PROP_ENTITY_ASSISTANTCNT, 0)));
        Assert.Equal(Global.HEntityToInt(Player.getHandle()), Heard.Last(message => message.scDeath is not null).scDeath!.killerHandle);
    }

    [Fact]
    public void Upgrades_are_offered_again_after_a_broken_line_taken_for_whoever_does_not_choose_and_the_next_hero_has_some()
    {
        const int First = 1, Next = 5, NotOffered = 99;
        int[] upgraded = [PROP_ENTITY_MAXHPADDP, PROP_ENTITY_SPEED_ADDP, PROP_ENTITY_ATTACK_PHYSICAL_ADDP, PROP_ENTITY_KNOCK_ADDV];
        BringHeroes(First, Next);

        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Pass(2);
        var offer = Offer();
        Ask(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE });
        Assert.Equal(3, offer.Length);
        Assert.Equal(offer, Offer());

        Ask(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_CHOOSE, csChoosePropUpgrade = new() { iChooseId = NotOffered } });
        Ask(new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_CHOOSE, csChoosePropUpgrade = new() { iChooseId = offer[0] } });
        Assert.Equal([offer[0]], Taken());
        Pass(45);
        Assert.Equal(2, Taken().Length);

        var old = Player;
        Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = Next } });
        Beat(old);
        Pass(5);
        Assert.Equal((Next, true), (Player.getProperty(PROP_ENTITY_BASEID, 0), upgraded.Any(property => Player.getProperty(property, 0) > 0)));

        const int All = 6;
        Pass(90);
        Assert.Equal(All, Taken().Length);

        int[] Offer() => [.. Heard.Last(message => message.scNoticeChoose is not null).scNoticeChoose!.szUpGradeList.Select(upgrade => upgrade.iUpgradeId)];
        int[] Taken() => [.. Heard.Select(message => message.scChoosePropUpgrade).OfType<CMD_PROP_UPGRADE_CHOOSE_SC>().Select(taken => taken.iChooseId)];
    }

    [Fact]
    public void A_passive_skill_outlasts_defeats_and_never_counts_twice()
    {
        const int Rusty = 1, Glacier = 5, AngerOfFights = 310;
        BringHeroes(Rusty, Glacier);
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Assert.Equal((30, 0, true), Passive());
        for (var defeat = 1; defeat <= 2; defeat++)
        {
            Beat(Player);
            Assert.Equal((30, 0, false), Passive());
            Pass(defeat + 3.5f);
            Assert.Equal((30, 0, true), Passive());
        }

        Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = Glacier } });
        Beat(Player);
        Pass(7);
        Assert.Equal((0, 40, true), Passive());

        (int, int, bool) Passive() => (Player.getProperty(PROP_ENTITY_DEFENSE_PHYSICAL_ADDV, 0), Player.getProperty(PROP_ENTITY_ATTACK_MAGIC_ADDV, 0),
            Player.Buffs!.getBuffFromBaseID(AngerOfFights) is not null);
    }

    [Fact]
    public void While_both_have_as_many_fruits_the_countdown_waits_for_a_lead()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Room.updateTeamScore(0, 8);
        Pass(3);
        Assert.True(CountsDown());
        Room.updateTeamScore(1, 8);
        Pass(20);
        Assert.Equal((false, false), (CountsDown(), Room.m_bFinish));
        Room.updateTeamScore(1, 1);
        Pass(10);
        Assert.Equal(
            (true, RoomSide.enRoomSide_Blue),
            (CountsDown(), Heard.Last(message => message.scNotifyGameState is not null).scNotifyGameState!.iRoomSide));

        // From one look to the next the others are ahead.
        Room.updateTeamScore(0, 2);
        Pass(14);
        Assert.Equal(
            (RoomSide.enRoomSide_Red, false),
            (Heard.Last(message => message.scNotifyGameState is not null).scNotifyGameState!.iRoomSide, Room.m_bFinish));
        Pass(6);
        Assert.True(Room.m_bFinish);

        bool CountsDown() => Heard.Last(message => message.scNotifyGameState is not null).scNotifyGameState!.bEnterOrLeave;
    }

    [Fact]
    public void The_guards_of_flags_shoot_at_whoever_comes_but_not_at_each_other()
    {
        StartQuiet(RoomGameRule.enRoomGameRule_Defense);
        var guards = Room.LivingNpcs.ToList();
        Assert.Equal(3, guards.Count);
        var full = Player.getProperty(PROP_ENTITY_HP, 0);
        Pass(3);
        Put(Player, guards[0].BodyPosition() + new Vector3(0, 0, 3), 6);
        Assert.InRange(Player.getProperty(PROP_ENTITY_HP, 0), full / 4, full * 4 / 5);
        Assert.All(guards, guard => Assert.Equal(guard.getProperty(PROP_ENTITY_MAXHP, 0), guard.getProperty(PROP_ENTITY_HP, 0)));
    }

    /// <summary>These stand in the player's line-up.</summary>
    private void BringHeroes(params int[] heroes)
    {
        foreach (var hero in heroes)
        {
            Owned.lstTankListCommander.Add(new() { iTankID = hero, iTankUUID = Global.GENERATE_TANKUUID(hero, Owned.szTankList.Count) });
            Owned.szTankList.Add(new() { iTankID = hero, iQuality = 1, iLevel = 3, iHealthLv = 3, iCommonAttackLv = 3, iSuperSkillLv = 3 });
        }
    }

    [Fact]
    public void Whoever_drives_off_from_a_repair_kit_begins_anew_also_while_somebody_else_stays()
    {
        const int RepairKit = 2;
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        var (place, robot) = (Player.BodyPosition(), PlayerOf("ROBOT1"));
        robot.setProperty(PROP_ENTITY_HP, 1);
        Find(RepairKit);
        Put(robot, place + new Vector3(0, 0, 0.4f));
        Put(Player, place + new Vector3(6, 0, 0));
        Put(Player, place, seconds: 0.5f);
        Assert.Equal([enPickItemState.enPickItemState_Begin, enPickItemState.enPickItemState_Cancel, enPickItemState.enPickItemState_Begin],
            Heard.Select(message => message.scPickitemState).OfType<CMD_PICKITEM_STATE_SC>().Select(news => news.iState));

        Pass(1);
        Assert.True(robot.getProperty(PROP_ENTITY_HP, 0) > 1);
    }

    [Fact]
    public void Mines_that_a_player_has_packed_last_for_the_whole_battle_and_neighbours_lay_theirs_when_they_are_hunted()
    {
        const int First = 1, Next = 5, MineField = 75, MillisecondsToWait = 8000;
        BringHeroes(First, Next);
        Packed[KnownNumbers.Mine] = KnownNumbers.MinesInBattle;
        StartQuiet(RoomGameRule.enRoomGameRule_Team);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });

        // The battle hasn't begun yet.
        Lay();
        Assert.Equal(KnownNumbers.MinesInBattle, Left());
        Pass(4);
        Lay();
        Lay();
        Assert.Equal(KnownNumbers.MinesInBattle - 1, Left());

        var old = Player;
        Ask(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = Next } });
        Beat(old);
        Pass(5);
        for (var i = 0; i < KnownNumbers.MinesInBattle; i++)
        {
            Lay();
            Pass(MillisecondsToWait / 1000f + 0.5f);
        }

        Assert.Equal((Next, 0), (Player.getProperty(PROP_ENTITY_BASEID, 0), Left()));
        var used = Assert.Single(RoomStandings.UsedBy(Player));
        Assert.Equal((KnownNumbers.Mine, KnownNumbers.MinesInBattle), (used.iKey, used.iValue));

        var robot = PlayerOf("ROBOT1");
        robot.setProperty(PROP_ENTITY_RS, "");
        Room.doUseAI(robot.getHandle(), "TeamPlay");
        Put(robot, Player.BodyPosition() + new Vector3(2, 0, 0), seconds: 2);
        Assert.Empty(RoomStandings.UsedBy(robot));
        robot.setProperty(PROP_ENTITY_HP, robot.getProperty(PROP_ENTITY_MAXHP, 0) / 2);
        Put(robot, Player.BodyPosition() + new Vector3(2, 0, 0), seconds: 2);
        Assert.Single(RoomStandings.UsedBy(robot));

        void Lay() => Ask(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iSkillID = MineField } });
        int Left() => Heard.Last(message => message.scSkillChg is not null).scSkillChg!.szSkillList.Single(skill => skill.iSkillID == MineField).iCount;
    }

    private static void Beat(IEntity tank)
    {
        tank.setProperty(PROP_ENTITY_HP, 0);
        tank.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death());
    }

    /// <summary>The player is alone with a robot, and nobody thinks.</summary>
    private void StartQuiet(RoomGameRule rule)
    {
        StartPlain(rule, robots: 1, withPlayer: true);
        StopMinds();
        Pass(1);
    }

    /// <summary>Lays a thing under the player's tank.</summary>
    private void Find(int thing)
    {
        var place = new FastPropset2();
        place.setFloat(EffectPropDef.PROP_EFFECT_XPOS, Player.BodyPosition().X);
        place.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, Player.BodyPosition().Z);
        Room.createSceneEntity(thing, place);
        Pass(1);
    }
}

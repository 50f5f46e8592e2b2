using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Team;

namespace Pimm.Room.Tests.Team;

public sealed class LineUpTests : BattleTest
{
    private const int MarchIn = 20;
    private const int TimeLimit = 360;
    private const int AngerForKill = 20;

    private const int SkinWithBonus = 1;
    private const int Creature = 2018;

    private static readonly int[] Known = [1, 3, 5, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 22, 23, 24, 25, 26, 27, 28, 29, 32, 36];

    [Fact]
    public void Line_ups_march_in_once_blue_behind_and_red_in_front()
    {
        Start(blue: [new(1), new(3), new(13), new(0), new(26), new(5)], red: [new(1), new(11)]);
        LoadAgain();
        Assert.Equal([1, 3, 13, 26, 5], Heroes(1).Select(hero => hero.getProperty(EntityPropDef.PROP_ENTITY_BASEID, 0)));
        Assert.Equal(2, Heroes(0).Count);
        Assert.All(Heroes(1), hero => Assert.InRange(hero.BodyPosition().Z, 14, 20));
        Assert.All(Heroes(0), hero => Assert.InRange(hero.BodyPosition().Z, 4, 10));
        Assert.All(Heroes(0).Concat(Heroes(1)), hero => Assert.NotNull(hero.Buffs?.getBuffFromBaseID(MarchIn)));
        Assert.Equal(7, Heard.Count(message => message.iCmd == GAMECMD.CMD_NPC_APPEAR));
        Assert.Empty(Faults);
    }

    [Fact]
    public void The_side_with_heroes_left_wins_in_time_and_players_hear_it_once()
    {
        for (var seed = 1; seed <= 12; seed++)
        {
            var chance = new Random(seed);
            Heard.Clear();
            Start(Draw(chance), Draw(chance), seed: seed);
            Fight(TimeLimit);

            Assert.True(Game.m_bFinish, $"Battle {seed} has not ended");
            var winner = Heroes(0).Count > 0 ? 0 : 1;
            Assert.Equal((winner, 0), (Winner, Heroes(1 - winner).Count));
            var result = Assert.Single(Heard, message => message.iCmd == GAMECMD.CMD_FINISH_GAME).scFinishGame!.gameResult;
            Assert.Equal([RoomSide.enRoomSide_Red, RoomSide.enRoomSide_Blue], result.Select(side => side.iSide));
            Assert.Equal((3, 0), (result[winner].iScore, result[1 - winner].iScore));
        }

        Assert.Empty(Faults);
    }

    [Fact]
    public void A_death_counts_whoever_did_it_but_not_that_of_helpers()
    {
        Start(blue: [new(1)], red: [new(1), new(3)]);
        LeaveAlone();
        var helper = Global.getEntityFromHandle(Game.createNPC(70, 10, 10, 0, "", "", null))!;
        var anger = Heroes(1)[0].getProperty(EntityPropDef.PROP_ENTITY_ANGER, 0);
        Kill(helper, Heroes(1)[0]);
        Assert.Equal(anger + AngerForKill, Heroes(1)[0].getProperty(EntityPropDef.PROP_ENTITY_ANGER, 0));
        Kill(Heroes(0)[0], Heroes(1)[0]);
        Assert.Equal([false, true], new[] { 0, 1 }.Select(HasStreak));
        Host.Frames(90);
        Assert.False(Game.m_bFinish);
        Kill(Heroes(0)[0]);
        Host.Frames(90);
        Assert.Equal((true, 1), (Game.m_bFinish, Winner));

        bool HasStreak(int side) => Game.getPlayerEntityBySide(side)!.Buffs!.getBuffFromBaseID(RoomBuffs.D_BUFF_DEATH) is not null;
    }

    /// <summary>Until then somebody has lit what burns.</summary>
    [Fact]
    public void A_beaten_hero_is_gone_for_good_after_three_seconds_and_a_half()
    {
        Start(blue: [new(1)], red: [new(1), new(3)]);
        LeaveAlone();
        var hero = Heroes(0)[0];
        Kill(hero);
        Host.Frames(100);
        Assert.True(hero.Exists());
        Host.Frames(10);
        Assert.False(hero.Exists());
    }

    [Fact]
    public void Who_has_not_beaten_a_level_in_time_has_lost_it()
    {
        Start(blue: [new(1), new(3)], red: [new(1)], level: 1);
        LeaveAlone();
        Fight(TimeLimit - 5);
        Assert.False(Game.m_bFinish);
        Fight(10);
        Assert.Equal((true, 0), (Game.m_bFinish, Winner));
    }

    [Fact]
    public void A_skills_pause_holds_everybody_else_and_the_speed_that_the_player_wants_comes_after_it()
    {
        Start(blue: [new(1), new(3)], red: [new(1)]);
        Host.Frames(150);
        Game.StartSkillPause(Heroes(1)[0].getHandle(), 2);
        List<int> over = [];
        foreach (var (number, hero) in Heroes(1).Index())
        {
            ((SkillSystem)hero.Skills!).Timers.Start(1, () => over.Add(number));
        }

        Ask(new CSMessage { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bDoubleGameSpeed = true } });

        // What is seen is a step behind.
        Host.Frames(2);
        var (now, place) = (Global.TimeNowMS(), Heroes(1)[1].BodyPosition());
        Host.Frames(43);
        Assert.Equal((0, now, place), (Clock.Scale, Global.TimeNowMS(), Heroes(1)[1].BodyPosition()));
        Assert.Equal([0], over);
        Host.Frames(20);
        Assert.Equal(2, Clock.Scale);
    }

    [Fact]
    public void Heroes_regain_what_their_treasures_give_them_every_two_seconds()
    {
        Start(blue: [new(1)], red: [new(1)]);
        LeaveAlone();
        Host.Frames(30);
        var (mine, other) = (Heroes(1)[0], Heroes(0)[0]);
        var full = mine.getProperty(EntityPropDef.PROP_ENTITY_MAXHP, 0);
        mine.changeProperty(EntityPropDef.PROP_ENTITY_RESUME_HP_ADDV, 40);
        mine.setProperty(EntityPropDef.PROP_ENTITY_HP, full - 100);
        other.setProperty(EntityPropDef.PROP_ENTITY_HP, 1);
        List<int> seen = [];
        for (var second = 0; second < 8; second++)
        {
            Host.Frames(Clock.FramesPerSecond);
            seen.Add(mine.getProperty(EntityPropDef.PROP_ENTITY_HP, 0) - full);
        }

        Assert.Equal([-60, -20, 0], seen.Distinct().Except([-100]));
        Assert.Equal(1, other.getProperty(EntityPropDef.PROP_ENTITY_HP, 0));
    }

    /// <summary>Some big skills reach less far than shots. Their heroes come nearer, and go on fighting on the way.</summary>
    [Theory]
    [InlineData(3, 1060)]
    [InlineData(15, 1300)]
    public void Heroes_do_what_the_player_wants_as_soon_as_it_reaches_somebody(int hero, int bigSkill)
    {
        Start(blue: [new(hero), new(13)], red: [new(3), new(22), new(11)]);
        Ask(new CSMessage { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() });
        Fight(5);
        var own = Heroes(1)[0];
        own.setProperty(EntityPropDef.PROP_ENTITY_ANGER, 100);
        own.setProperty(EntityPropDef.PROP_ENTITY_INVINCIBLE, 1);
        Heard.Clear();
        Ask(new CSMessage { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = Global.HEntityToInt(own.getHandle()) } });
        Fight(8);
        var casts = Heard.Select(message => message.scUseSkill).OfType<CMD_USE_SKILL_SC>()
            .Where(use => use.iHandle == Global.HEntityToInt(own.getHandle())).Select(use => use.iSkillID).ToList();
        Assert.Contains(bigSkill, casts);
        Assert.NotEqual(bigSkill, casts[0]);
    }

    [Fact]
    public void Healers_help_those_whom_they_can_help()
    {
        const int SecondHelping = 1320;
        Start(blue: [new(16), new(13)], red: [new(1)]);
        Fight(5);
        var (healer, friend) = (Heroes(1)[0], Heroes(1)[1]);
        Hurt(healer, 0.2f);
        Assert.Null(AfterSeconds(3));

        Hurt(friend, 0.5f);
        Assert.InRange(Vector3.Distance(AfterSeconds(2)!.Value, friend.BodyPosition()), 0, 2);

        Vector3? AfterSeconds(int seconds)
        {
            healer.setProperty(EntityPropDef.PROP_ENTITY_ANGER, 100);
            Heard.Clear();
            Fight(seconds);
            return Heard.Find(message => message.scUseSkill is { iSkillID: SecondHelping })?.scUseSkill!.pos!.ToVector3();
        }

        void Hurt(IEntity hero, float part)
        {
            Heroes(0)[0].setProperty(EntityPropDef.PROP_ENTITY_BAN_ATTACK, 1);
            hero.setProperty(EntityPropDef.PROP_ENTITY_HP, (int)(hero.getProperty(EntityPropDef.PROP_ENTITY_MAXHP, 0) * part));
        }
    }

    [Fact]
    public void Helpers_that_a_skill_has_called_are_nobodys_heroes()
    {
        Start(blue: [new(1)], red: [new(1)]);
        var plain = Call();
        var first = Game.Players.m_playerMapAccountAssets[TrialBattle.Blue].szTankList[0];
        first.lstSkinList.Add(new stSkin { iSkinID = SkinWithBonus, iLevel = 5 });
        first.lstSpriteProp.Add(new stSprite { iSpriteID = Creature });
        Assert.Equal(plain, Call());
        Assert.Empty(Heard.Last(message => message.iCmd == GAMECMD.CMD_NPC_APPEAR).scNpcAppear!.szNpcList[0].lstSpriteProp);

        int Call() => Global.getEntityFromHandle(Game.createNPC(70, 10, 10, 1, "", "", null))!.getProperty(EntityPropDef.PROP_ENTITY_MAXHP, 0);
    }

    [Fact]
    public void Whoever_comes_back_hears_of_the_fallen_and_of_anger_in_the_order_of_the_line_up()
    {
        Start(blue: [new(1), new(3), new(5)], red: [new(1), new(11)]);
        LeaveAlone();
        var handles = Heroes(1).Concat(Heroes(0)).Select(hero => Global.HEntityToInt(hero.getHandle())).ToList();
        Heroes(1)[2].setProperty(EntityPropDef.PROP_ENTITY_ANGER, 100);
        Kill(Heroes(1)[1]);
        Kill(Heroes(0)[0]);
        Host.Frames(2);
        Game.sendJoinGameSC(Game.Players.OfSide(1)!.getHandle());
        var heroes = Heard.Last(message => message.iCmd == GAMECMD.CMD_FAST_JOINGAME).scFastJoinGame!.szNpcList.FindAll(npc => handles.Contains(npc.iHandle));
        Assert.Equal(handles.Order(), heroes.Select(hero => hero.iHandle).Order());
        var own = heroes.FindAll(hero => hero.iSide == RoomSide.enRoomSide_Blue);
        Assert.Equal([1, 3, 5], own.Select(hero => hero.iBaseID));
        Assert.Equal([true, false, true], own.Select(hero => hero.iHP > 0));
        Assert.Equal([false, false, true], own.Select(hero => hero.iAnger >= 100));
        Assert.Equal([false, true], heroes.Except(own).Select(hero => hero.iHP > 0));
    }

    [Fact]
    public void Whoever_comes_back_hears_of_the_buffs_that_heroes_have_and_who_is_hidden()
    {
        const int IronChin = 354, OutOfSight = 306;
        Start(blue: [new(24)], red: [new(1)]);
        LeaveAlone();
        Fight(4);
        Heroes(0)[0].AddBuff(OutOfSight);
        Heard.Clear();
        LoadAgain();
        Assert.Equal(
            Global.HEntityToInt(Heroes(1)[0].getHandle()),
            Assert.Single(Heard, message => message.scAddBuff?.buffInfo?.iBuffID == IronChin).scAddBuff!.iEntityHandle);
        var hidden = Assert.Single(Heard, message => message.scAttChange is not null).scAttChange!;
        Assert.Equal(
            (Global.HEntityToInt(Heroes(0)[0].getHandle()), enClientAtt.enClientAtt_InVisible, 1),
            (hidden.iHandle, hidden.szChangeList[0].iPropID, hidden.szChangeList[0].iIntValue));
    }

    private static TrialHero[] Draw(Random chance)
    {
        var level = chance.Next(1, 30);
        return [.. Enumerable.Range(0, 5).Select(_ => new TrialHero(Known[chance.Next(Known.Length)], 1, level))];
    }

    private static void Kill(IEntity hero, IEntity? killer = null)
    {
        hero.setProperty(EntityPropDef.PROP_ENTITY_HP, 0);
        hero.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = killer?.getHandle() });
    }

    private void LoadAgain() => Ask(new CSMessage { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });

    private void Ask(CSMessage request) => Game.onMessage(new OrvMessage { strAccount = TrialBattle.Blue, pMsgDataBuff = request });

    private void LeaveAlone() => Heroes(0).Concat(Heroes(1)).ToList().ForEach(hero => Game.doRemoveAI(hero.getHandle()));
}

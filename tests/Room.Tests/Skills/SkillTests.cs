using Pimm.Core.Events;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Skills;

public sealed class SkillTests : BattleTest
{
    private const int Speed = 41;
    private const int Skill = 2000;
    private const int Buff = 900;

    private IEntity _caster = null!;
    private IEntity _enemy = null!;

    [Theory]
    [InlineData("立即执行", 0f, 1, 1, 1)]
    [InlineData("延迟执行#500", 0.4f, 0, 1, 1)]
    [InlineData("多次生效#0#3#1", 0.4f, 1, 2, 3)]
    [InlineData("多次生效#1#2#1", 0.4f, 0, 1, 2)]
    [InlineData("抛物线#12", 0.4f, 0, 1, 1)]
    [InlineData("多次抛物线#1#2#12", 0.4f, 0, 1, 2)]
    public void A_cast_takes_effect_when_its_drive_says(string drive, float seconds, int soon, int later, int atTheEnd)
    {
        Duel($"mID,mSkillDrive,mSelectTarget,mSkillEffect1\n{Skill},{drive},自身,增加Int属性#Speed#1");
        var before = _caster.getProperty(Speed, 0);
        Assert.True(Cast());

        Wait(seconds);
        Assert.Equal(soon, _caster.getProperty(Speed, 0) - before);
        Wait(1);
        Assert.Equal(later, _caster.getProperty(Speed, 0) - before);
        Wait(4);
        Assert.Equal(atTheEnd, _caster.getProperty(Speed, 0) - before);
        Assert.Equal(0, _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0));
        Assert.Empty(Faults);
    }

    [Fact]
    public void A_cast_ends_with_its_caster_and_lets_him_move_again()
    {
        Duel($"mID,mSkillDrive,mSelectTarget,mSkillEffect1\n{Skill},延迟执行#500,自身,增加Int属性#Speed#1");
        var before = _caster.getProperty(Speed, 0);
        for (var i = 0; i < 7; i++)
        {
            Assert.True(Cast());
        }

        // Five casts can be under way; the others are dropped.
        Assert.Equal(5, _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0));
        _caster.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = _enemy.getHandle() });
        Assert.Equal(0, _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0));
        Wait(1);
        Assert.Equal(before, _caster.getProperty(Speed, 0));
    }

    [Fact]
    public void A_cast_has_conditions_a_price_and_a_pause()
    {
        Duel($"mID,mSkillDrive,mSelectTarget,mSkillEffect1,mCDTime,mUseConditions1,mUseCost1\n{Skill},立即执行,自身,增加Int属性#Speed#1,1000,需要怒气#30,消耗怒气#30");
        _caster.setProperty(PROP_ENTITY_ANGER, 20);
        Assert.False(Cast());
        _caster.setProperty(PROP_ENTITY_ANGER, 80);
        Assert.True(Cast());
        Assert.Equal(50, _caster.getProperty(PROP_ENTITY_ANGER, 0));
        Assert.False(Cast());
        Wait(1.1f);
        Assert.True(Cast());
    }

    [Fact]
    public void Skills_reach_enemies_on_their_line_and_kill()
    {
        var deaths = new List<int>();
        Duel($"mID,mSkillDrive,mSelectTarget,mFilterTarget1,mSkillEffect1\n{Skill},立即执行,射线#1#9,PK关系#2,伤害#1000000");
        _enemy.SubscribeEvent(EntityEventDef.EVENT_ENTITY_DEATH, (_, args) => deaths.Add(((EventArgs_Death)args!).iSkillID));

        Assert.True(Cast(aim: _caster.BodyPosition() * 2 - _enemy.BodyPosition()));
        Assert.Empty(deaths);
        for (var i = 0; i < 20 && deaths.Count == 0; i++)
        {
            Assert.True(Cast());
        }

        Assert.Equal([Skill], deaths);
        Assert.True(_caster.getProperty(PROP_ENTITY_HP, 0) > 0);
    }

    [Fact]
    public void Buffs_take_back_all_that_they_have_done()
    {
        Duel("mID", $"mID,mTime,mCanClientVisible,mSuperpositionCeiling,mNormalEffect1,mNormalEffect2\n{Buff},2000,1,3,修改Int属性#Speed#10,增加Int属性#Rooted#1");
        var before = _caster.getProperty(Speed, 0);
        var buff = _caster.Buffs!.addBuff(Buff, _enemy.getHandle(), new FastPropset2(), 5)!;
        Assert.Equal((3, before + 30, 3), (buff.getOverlapCount(), _caster.getProperty(Speed, 0), _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0)));

        // To be given again makes it no longer, and a layer that is used up takes along what it has added.
        Wait(1);
        _caster.Buffs!.addBuff(Buff, _enemy.getHandle(), new FastPropset2(), 1);
        _caster.Buffs!.decBuffOverlap(Buff, 1);
        Assert.Equal((2, before + 20, 2), (buff.getOverlapCount(), _caster.getProperty(Speed, 0), _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0)));
        Wait(1.1f);
        Assert.Null(_caster.Buffs!.getBuffFromBaseID(Buff));
        Assert.Equal((before, 0), (_caster.getProperty(Speed, 0), _caster.getProperty(PROP_ENTITY_BAN_MOVE, 0)));
    }

    [Fact]
    public void A_buff_does_nothing_more_in_the_step_in_which_it_ends()
    {
        Duel("mID", $"mID,mTime,mIntervalTime,mSuperpositionCeiling,mSpecialEffect1\n{Buff},3000,1000,1,增加Int属性#Speed#1");
        var before = _caster.getProperty(Speed, 0);
        _caster.AddBuff(Buff);

        Wait(5);
        Assert.Null(_caster.Buffs!.getBuffFromBaseID(Buff));
        Assert.Equal(2, _caster.getProperty(Speed, 0) - before);
    }

    [Fact]
    public void A_buff_that_comes_again_in_the_step_in_which_it_ends_is_still_seen()
    {
        Duel("mID", $"mID,mCanClientVisible\n{Buff},1");
        _caster.AddBuff(Buff);
        _caster.Buffs!.delBuffByID(Buff);
        _caster.AddBuff(Buff);
        Wait(0.1f);
        Assert.Equal([GAMECMD.CMD_ADD_BUFF, GAMECMD.CMD_DEL_BUFF, GAMECMD.CMD_ADD_BUFF], Heard.Select(message => message.iCmd)
            .Where(command => command is GAMECMD.CMD_ADD_BUFF or GAMECMD.CMD_DEL_BUFF));
    }

    [Fact]
    public void A_shield_of_layers_takes_one_hit_each()
    {
        Duel(
            $"mID,mSkillDrive,mSelectTarget,mFilterTarget1,mSkillEffect1\n{Skill},立即执行,射线#1#9,PK关系#2,伤害#10",
            $"mID,mSuperpositionCeiling,mStateCondition1\n{Buff},2,免伤消耗Buff层数#{Buff}");
        _enemy.Buffs!.addBuff(Buff, _enemy.getHandle(), new FastPropset2(), 2);
        var before = _enemy.getProperty(PROP_ENTITY_HP, 0);
        Assert.True(Cast());
        Assert.True(Cast());
        Wait(0.1f);
        Assert.Equal(before, _enemy.getProperty(PROP_ENTITY_HP, 0));
        Assert.Null(_enemy.Buffs!.getBuffFromBaseID(Buff));
    }

    [Fact]
    public void A_mine_waits_for_enemies()
    {
        const int Mine = 21;
        Duel(
            $"mID,mSkillDrive,mSelectTarget,mSkillEffect1\n{Skill},立即执行,自身,创建限量实体#{Mine}#2",
            "mID,mStateCondition1,mSpecialEffect1,mSpecialEffect2\n421,地雷碰撞#19,物理伤害#50,删除Giver");
        for (var i = 0; i < 3; i++)
        {
            Assert.True(Cast());
        }

        // The oldest has made way, and nobody treads on his own.
        Wait(1);
        Assert.Equal(2, Game.Things.m_sceneEntityList.Count);
        var before = _enemy.getProperty(PROP_ENTITY_HP, 0);
        PutAt(_enemy, _caster.BodyPosition());
        Wait(0.5f);
        Assert.True(_enemy.getProperty(PROP_ENTITY_HP, 0) < before);
        Assert.Empty(Game.Things.m_sceneEntityList);
    }

    [Fact]
    public void Cells_that_nobody_can_read_are_left_out_and_named()
    {
        Duel("mID,mSkillDrive,mSelectTarget,mSkillEffect1,mSkillEffect2,mUseConditions1\n"
            + $"{Skill},立即执行,自身,增加Int属性#Speed#fast,增加Int属性#Speed#1,需要怒气#99999999999\n{Skill + 1},then,自身,,,");
        Assert.True(Cast());
        Assert.False(_caster.Skills!.createSkill(Skill + 1) && _caster.Skills!.useSkill(Skill + 1, new FastPropset2()));
        Assert.Equal(4, Faults.Count);
        Assert.Contains(Faults, fault => fault.Contains("#fast", StringComparison.Ordinal) && fault.Contains($"{Skill}", StringComparison.Ordinal));
    }

    /// <summary>Two heroes, six steps apart, who do nothing but what the test says.</summary>
    private void Duel(string skills, string buffs = "mID")
    {
        TestTables.Use(("Skill", skills), ("Buff", buffs));
        Start(blue: [new(1)], red: [new(1)]);
        (_caster, _enemy) = (Heroes(1)[0], Heroes(0)[0]);
        Game.doRemoveAI(_caster.getHandle());
        Game.doRemoveAI(_enemy.getHandle());
        _caster.Skills!.createSkill(Skill);
    }

    private bool Cast(Vector3? aim = null)
    {
        var context = new FastPropset2();
        context.setInt(PROP_EFFECT_SKILLID, Skill);
        context.setFloat(PROP_EFFECT_XPOS, (aim ?? _enemy.BodyPosition()).X);
        context.setFloat(PROP_EFFECT_ZPOS, (aim ?? _enemy.BodyPosition()).Z);
        return _caster.Skills!.useSkill(Skill, context);
    }

    private void Wait(float seconds) => Host.Frames((int)(seconds * Clock.FramesPerSecond));
}

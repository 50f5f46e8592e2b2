using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Skills.Effects;
using Pimm.Room.Team;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Skills;

/// <summary>The skills that the game's own heroes have.</summary>
public sealed class HeroSkillTests : BattleTest
{
    private const int Level = 60;

    public static TheoryData<int> Heroes24 => [1, 3, 5, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 22, 23, 24, 25, 26, 27, 28, 29, 32, 36];

    [Theory]
    [MemberData(nameof(Heroes24))]
    public void Each_skill_does_all_that_its_row_says(int hero)
    {
        Start(blue: [new(hero, 4, Level), new(1, 4, Level)], red: [new(13, 4, Level), new(24, 4, Level)]);
        var (caster, friend, enemies) = (Heroes(1)[0], Heroes(1)[1], Heroes(0));
        foreach (var tank in Heroes(1).Concat(enemies))
        {
            Game.doRemoveAI(tank.getHandle());
        }

        // What heroes begin a battle with has to be over.
        Wait(3);
        var log = WatchedEffect.WatchAll();
        foreach (var property in new[]
        {
            PROP_ENTITY_CUR_COMMON_SKILLID, PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE, PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO, PROP_ENTITY_CUR_BIG_SKILLID,
        })
        {
            Place(caster, 0);
            Place(friend, 1);
            Place(enemies[0], -2.2f);
            Place(enemies[1], -3.4f);
            foreach (var tank in enemies.Append(friend).Append(caster))
            {
                tank.setProperty(PROP_ENTITY_HP, tank.getProperty(PROP_ENTITY_MAXHP, 0) / 2);
                tank.setProperty(PROP_ENTITY_BAN_ATTACK, 0);
            }

            caster.setProperty(PROP_ENTITY_ANGER, 100);
            var skill = caster.getProperty(property, 0);
            log.Clear();
            Assert.True(Cast(caster, skill, enemies[0]), $"Skill {skill} can't be cast");
            Wait(4);
            foreach (var kind in KindsOf(skill))
            {
                Assert.True(log.Contains((kind, true)), $"Skill {skill}: {kind} does nothing");
            }
        }

        Assert.Empty(Faults);
    }

    [Fact]
    public void A_hedge_leaves_the_flame_behind_it_burning()
    {
        const int Cinderella = 36, Hedge = 303;
        Start(blue: [new(Cinderella, 4, Level)], red: [new(1, 4, Level)]);
        var (dancer, enemy) = (Heroes(1)[0], Heroes(0)[0]);
        Game.doRemoveAI(dancer.getHandle());
        Game.doRemoveAI(enemy.getHandle());
        Wait(3);
        Place(dancer, 0);
        Place(enemy, 2.5f);
        dancer.setProperty(PROP_ENTITY_GUN_ROTATION, Geometry.YawOf(Vector3.UnitZ));
        Assert.True(IsBurnt(), "It reaches nobody");

        dancer.AddBuff(Hedge);
        Assert.Equal(3, dancer.getProperty(PROP_ENTITY_SHIELD_DMGCNT, 0));
        Assert.True(IsBurnt(), "The hedge has put it out");
        dancer.Buffs!.delBuffByID(Hedge);
        Assert.True(IsBurnt(), "It has gone with the hedge");

        bool IsBurnt()
        {
            var before = enemy.getProperty(PROP_ENTITY_HP, 0);
            Wait(1.5f);
            return enemy.getProperty(PROP_ENTITY_HP, 0) < before;
        }
    }

    [Fact]
    public void Humans_hit_orcs_harder_and_not_the_other_way_round()
    {
        Start(blue: [new(1, 4, Level)], red: [new(13, 4, Level)]);
        var (human, orc) = (Heroes(1)[0], Heroes(0)[0]);
        Assert.Equal((250, 0), (More(human, orc), More(orc, human)));

        // Per mille of a hit that does what its attacker is worth.
        int More(IEntity attacker, IEntity victim)
        {
            var damage = 100;
            var more = Game.getCritDamage(victim.getHandle(), attacker.getHandle(), (int)emDamageType.em_Damage_physical, ref damage, out _);
            return (int)MathF.Round(1000f * more / damage);
        }
    }

    [Fact]
    public void Battles_show_all_kinds_of_effects()
    {
        const int MostBattles = 60;
        var missing = Enum.GetValues<EffectDef>().Except([
            EffectDef.en_SkillEffect_Begin, EffectDef.en_SkillEffect_RecordLoot, EffectDef.en_SkillEffect_AddLootExp, EffectDef.en_SkillEffect_AddTmpSkill,
            EffectDef.en_SkillEffect_RemoveItem,
        ]).ToHashSet();
        for (var seed = 1; missing.Count > 0 && seed <= MostBattles; seed++)
        {
            var heroes = Heroes24.Select(row => new TrialHero(row.Data, 4, Level)).ToArray();
            new Random(seed).Shuffle(heroes);
            Start(blue: heroes[..5], red: heroes[5..10], seed: seed);
            var log = WatchedEffect.WatchAll();
            Fight();
            missing.ExceptWith(log.Where(entry => entry.Works).Select(entry => entry.Kind));
        }

        Assert.Empty(missing);
        Assert.Empty(Faults);
    }

    /// <summary>The kinds of effects in a skill's row.</summary>
    private static IEnumerable<EffectDef> KindsOf(int skill)
    {
        var row = TableRow.Find("Skill", skill)!;
        foreach (var column in new[] { "技能效果1", "技能效果2", "技能效果3", "技能效果4", "摧毁建筑效果" })
        {
            var context = new FastPropset2();
            if (row.Text(column) is { Length: > 0 } cell
                && Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory)!.parseEffect(cell, context))
            {
                yield return (EffectDef)context.getInt(PROP_EFFECT_TYPE, 0);
            }
        }
    }

    private void Place(IEntity tank, float ahead) => PutAt(tank, Game.Ground.m_MapCenterPos with { Y = 0 } + new Vector3(0, 0, ahead));

    private static bool Cast(IEntity caster, int skill, IEntity at)
    {
        var context = new FastPropset2();
        context.setInt(PROP_EFFECT_SKILLID, skill);
        context.setInt(PROP_EFFECT_HASPOS, 1);
        context.setFloat(PROP_EFFECT_XPOS, at.BodyPosition().X);
        context.setFloat(PROP_EFFECT_ZPOS, at.BodyPosition().Z);
        caster.setProperty(PROP_ENTITY_GUN_ROTATION, Geometry.YawOf(at.BodyPosition() - caster.BodyPosition()));
        return caster.Skills!.useSkill(skill, context);
    }

    private void Wait(float seconds) => Host.Frames((int)(seconds * Clock.FramesPerSecond));
}

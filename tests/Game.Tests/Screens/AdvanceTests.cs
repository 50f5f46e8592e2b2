using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Tests.Config;

namespace Pimm.Game.Tests.Screens;

/// <summary>Who rises when the player leaves the choice to the game.</summary>
public sealed class AdvanceTests : TableTest
{
    /// <summary>Heroes as id:quality. Quality 1 takes two more of the hero, quality 2 one of its people with quality 1.</summary>
    [Theory]
    [InlineData("1:1 1:1 1:1 1:1 1:1 1:1", "1+1+1 1+1+1")]
    [InlineData("1:2 2:1 3:1", "1+2")]
    [InlineData("2:1 1:2", "")] // Who was tried first isn't given up for others.
    [InlineData("1:2 2:1*", "")]
    [InlineData("1:5 1:1", "")]
    public void Heroes_rise_in_order(string heroes, string groups)
    {
        Load(
            ("Tank", "mID,mRaceType\n1,1\n2,1\n3,2"),
            ("Global", "mID,mValue1\n349,9"),
            ("QualityLvUp", "mID,mIDNum,mQualityNum,mQualityUse\n1,2,0,1\n2,0,1,1\n5,0,1,1"));
        Assert.Equal(groups, Groups(heroes.Split(' ').Select(hero =>
            new AdvanceHero(new TankItemInfo { mTankID = hero[0] - '0', iCurQuilty = hero[2] - '0', mIsResonate = hero.EndsWith('*') }))));
    }

    [Theory]
    [InlineData("2000 2010 2000 2010 2000 2010 2010", "2000+2000+2000 2010+2010+2010")]
    [InlineData("2000 2000 2000*", "")]
    [InlineData("2004 2004 2004", "")] // So high that the player should choose.
    [InlineData("2009 2009 2009", "")]
    public void Creatures_rise_by_threes(string creatures, string groups)
    {
        Load(("Element", "mBlockID,mNextId\n2000,2001\n2010,2011\n2004,2005\n2009,0"));
        var root = new Engine.SceneObject("Creatures");
        Assert.Equal(groups, Groups(creatures.Split(' ').Select(creature =>
        {
            var actor = root.Add<ActorAI>();
            (actor.m_BlockId, actor.m_EquippedHeroID) = (int.Parse(creature[..4]), creature.EndsWith('*') ? 7 : -1);
            return new AdvancePimm(actor.m_BlockId, actor);
        })));
    }

    [Fact]
    public void Creatures_stand_by_rank_and_then_by_kind()
    {
        var root = new Engine.SceneObject("Creatures");
        var creatures = new[] { 103, 212, 104, 213 }.Select(block =>
        {
            var creature = root.Add<ActorAI>();
            creature.m_BlockId = block;
            return creature;
        });
        Assert.Equal([104, 103, 213, 212], creatures.Order(new ComparePimmInfoInfo()).Select(creature => creature!.m_BlockId));
    }

    private static string Groups(IEnumerable<AdvanceRole> roles) => string.Join(' ', AdvanceRole.FindGroups([.. roles]).Select(group =>
        string.Join('+', group.Select(role => role is AdvancePimm pimm ? pimm.Element : ((AdvanceHero)role).Hero.mTankID))));
}

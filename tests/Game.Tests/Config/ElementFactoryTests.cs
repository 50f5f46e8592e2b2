/*
 * Checks how the cells of an Element row decide whether an element merges, is collected or is
 * built, and how a creature's attributes become hero properties. Each test loads a small Element
 * table before it asks ElementFactory. Results are compared as joined text, so an ability too many
 * fails a case as well.
 */
using Pimm.Game.Config;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Config;

public sealed class ElementFactoryTests : TableTest
{
    /// <summary>
    /// Row 2 merges although mNextId is 0, because mPimmEggNextId is filled, and GetNextId then
    /// gives -1. Row 3 has collect and build cells, yet mNeedActionPoint 0 rules out both.
    /// </summary>
    [Theory]
    [InlineData(1, "merges into 2")]
    [InlineData(2, "merges into -1")]
    [InlineData(3, "")]
    [InlineData(4, "gives 7#1")]
    [InlineData(5, "builds 9")]
    [InlineData(6, "")]
    public void An_element_can_do_what_its_row_says(int element, string abilities)
    {
        Load(("Element", """
            mBlockID,mNextId,mPimmEggNextId,mNeedActionPoint,mCollectId,mBuildBlockId
            1,2,,0,,0
            2,0,5#6,0,,0
            3,-1,,0,7#1,9
            4,0,,1,7#1,0
            5,0,,1,,9
            """));
        var factory = ElementFactory.GetInstance();
        var can = new[]
        {
            factory.IsCanCombine(element) ? $"merges into {factory.GetNextId(element)}" : "",
            factory.IsCollectable(element) ? $"gives {factory.GetCollectID(element)}" : "",
            factory.IsBuildable(element) ? $"builds {factory.GetAfterBuildId(element)}" : "",
        };
        Assert.Equal(abilities, string.Concat(can));
    }

    /// <summary>
    /// Tendencies 1 to 3 differ only in Damage; tendency 4 gives zeros for the same five
    /// properties, not an empty dictionary.
    /// </summary>
    [Theory]
    [InlineData(1, "Hp 80, Damage 8, Armor 3, MagicDamage 12, MagicArmor 4")]
    [InlineData(2, "Hp 80, Damage 9, Armor 3, MagicDamage 12, MagicArmor 4")]
    [InlineData(3, "Hp 80, Damage 10, Armor 3, MagicDamage 12, MagicArmor 4")]
    [InlineData(4, "Hp 0, Damage 0, Armor 0, MagicDamage 0, MagicArmor 0")]
    public void Creatures_serve_heroes_by_their_tendency(int tendency, string properties)
    {
        Load(("Element", "mBlockID,mPower,mAgile,mIntelligence\n2000,2,3,4"));
        Assert.Equal(properties, Text(ElementFactory.GetPimmPropertyDic(2000, (Pimm_Role_Tendency)tendency)));
    }
}

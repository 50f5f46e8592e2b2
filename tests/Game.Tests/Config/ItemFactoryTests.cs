/*
 * Checks how ItemFactory and PropertyCells turn '#' separated cells into properties, awards, items
 * and shop goods, and how item lookups, equipment experience and the forge count behave. Most
 * tests load small tables and compare the results as text. The forge test works on the actor held
 * by GameManager instead and lets frames pass.
 */
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Config;

public sealed class ItemFactoryTests : TableTest
{
    /// <summary>
    /// Level 3 adds three tenths, so 10 becomes 13. The exact result for 90 would be 117 while 116
    /// is expected, so exact arithmetic or rounding would break that row. The English name and the
    /// cell without a number give nothing.
    /// </summary>
    [Theory]
    [InlineData("力量#10", 3, "Power 13")]
    [InlineData("力量#10", 0, "Power 10")]
    [InlineData("物理攻击增加值#90", 3, "Damage 116")]
    [InlineData("Power#10", 3, "")]
    [InlineData("力量", 3, "")]
    public void Equipment_grows_by_a_tenth_a_level(string cell, int level, string expected)
    {
        var properties = new Dictionary<Pimm_Role_Property, int>();
        PropertyCells.AddEquipment(properties, cell, level);
        Assert.Equal(expected, Text(properties));
    }

    [Fact]
    public void Cells_that_name_the_same_property_add_up()
    {
        Load(("Equip", "mID,mEquipProperty1,mEquipProperty2,mEquipProperty3\n3001,力量#10,敏捷#5,力量#2"));
        Assert.Equal("Power 12, Agile 5", Text(ItemFactory.GetEquipPropertyDic(3001, 0)));
    }

    [Fact]
    public void Award_strings_become_awards_items_and_goods()
    {
        Load(
            ("Item", "mID,mName\n1007,gold\n1001,apple\n77,hero"),
            ("Equip", "mID\n3001"),
            ("Tank", "mID,mItemID\n5,77"));
        var factory = ItemFactory.GetInstance();
        // Read in threes as type, id and number: 2#1001#5, then 2##3 with no id, which is skipped,
        // and at the end 7#9, which is incomplete and dropped.
        const string Cell = "2#1001#5#2##3#2#1001#3#1#1#10#2#3001#1#3#5#1#7#9";

        Assert.Equal(
            ["2:1001 x8", "1:1 x10", "2:3001 x1", "3:5 x1"],
            factory.CSVStringToAwardUnitList(Cell).Select(award => $"{award.iType:D}:{award.iId} x{award.iVal}"));
        // Awards and goods add the two 1001 entries up to 8, but items keep them apart as 5 and 3.
        // Award 1:1 appears here as item 1007 with propId 1, and tank 5 as its item 77.
        Assert.Equal(
            ["1001 x5 0", "1001 x3 0", "1007 x10 1", "3001 x1 0", "77 x1 0"],
            factory.CSVStringToItemList(Cell).Select(item => $"{item.ID} x{item.Count} {item.propId}"));
        Assert.Equal(
            ["1:1001 x8", "1:1007 x10", "4:3001 x1", "0:5 x1"],
            factory.CSVStringToShopItemList(Cell).Select(goods => $"{goods.mEnShopType:D}:{goods.mID} x{goods.mOwnCount}"));
    }

    [Fact]
    public void Currencies_are_shown_as_items()
    {
        Load(("Item", "mID\n1043\n5000"));
        var factory = ItemFactory.GetInstance();
        Assert.Equal(1043, factory.GetItem(9, enAwardType.enAwardType_Prop, 0)?.mID);
        // Type 8 takes the id from the last argument, while type 9 leads to item 1043 by itself.
        Assert.Equal(5000, factory.GetItem(8, enAwardType.enAwardType_Prop, 5000)?.mID);
        Assert.Null(factory.GetItem(16, enAwardType.enAwardType_Prop, 0));
        Assert.Null(factory.GetItem(1, enAwardType.enAwardType_Skin, 0));
        Assert.Equal(["未知类型--- 16", "未知类型 enAwardType_Skin"], Faults);
    }

    [Fact]
    public void The_forge_counts_for_whoever_is_logged_in_and_through_pauses()
    {
        Load();
        LogIn().GetPlayInfoData()!.mBlackSmith = new stPlayerAction { iComposeEquipmentLeft = 9 };
        GameManager.GetInstance().CreateActorFromNet("other");
        var smith = new stPlayerAction { iComposeEquipmentLeft = 2 };
        // Creating the actor "other" changes what GetActor returns, so this count must fall and
        // not the 9 of the first login.
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mBlackSmith = smith;

        // With the scale at 0 only a count that ignores scaled time can go down.
        Clock.Scale = 0;
        Host.Frame();
        Assert.Equal(1, smith.iComposeEquipmentLeft);
        Host.Frames(120);
        Assert.Equal(0, smith.iComposeEquipmentLeft);
    }

    [Fact]
    public void Experience_within_a_level_is_what_earlier_levels_leave()
    {
        Load(("EquipLvUp", "mID,mEquipQuilty,mEquipLevel,mEquipNeedExp\n1,1,2,100\n2,1,3,200\n3,2,2,999"));
        // Level 2 takes 100 and level 3 another 200, so 500 leaves 400 and then 200. Level 4 has
        // no row and takes nothing more; the 999 belongs to another quality.
        Assert.Equal([500, 400, 200, 200], new[] { 1, 2, 3, 4 }.Select(level => ItemFactory.GetCurrentExpByTotalExp(500, 1, level)));
    }
}

using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;

namespace Pimm.Game.Tests.Config;

public sealed class TankFactoryTests : TableTest
{
    [Theory]
    [InlineData("1#10#2.5#a", "speed 2.5   0")]
    [InlineData("2#10#3#a", "speed 3   0")]
    [InlineData("2#10#3#a#11#1#10#0.126#b", "speed 3 far  0, speed 0.13   0")]
    [InlineData("3#10#3#a#7", "speed 3   7")]
    [InlineData("4#10#11.9#a#9#10#1#b", "speed far   0, speed    0")]
    [InlineData("1#10", "speed 0   0")]
    public void Property_texts_have_a_form_for_each_kind(string cell, string expected)
    {
        Load(("Texts", "mID,mValue\n10,speed\n11,far"));
        Assert.Equal(expected, string.Join(", ", TankFactory.GetInstance().GetTankProperty(cell)
            .Select(property => $"{property.strName} {property.strValue} {property.strText}  {property.iSkinID}")));
    }

    [Fact]
    public void Levels_and_talents_are_found_by_their_combined_keys()
    {
        Load(
            ("Tank", "mID,mQuilty,mSuperSkill,mSkill2\n1,2,7#1#9,8#1#9"),
            ("PropLvUp", "mOrderID,mID,mQuality,mNeedQuality\n300,300,1,1\n305,5,2,3\n306,6,2,3\n307,7,2,4"),
            ("TalentLvup", "mID,mHeroID,mCost\n3,1001,x"),
            ("Cuplevel", "mCupLevel,mCupNum\n1,0\n2,50\n20,100"));
        var factory = TankFactory.GetInstance();
        Assert.Equal((300, 5), (factory.GetPropLvUpItemByLevel(300, 1)?.mID, factory.GetPropLvUpItemByLevel(5, 2)?.mID));
        Assert.Equal([6, 7, 300], new[] { 3, 4, 5 }.Select(quality => factory.GetPropLvUpMaxLevelByQulity(1, quality)));
        Assert.Equal("x", factory.GetTalentLvupItemByHIDAndOID(3, 1001)?.mCost);
        Assert.Equal((2, 0), (factory.GetTankSkillNum(1), factory.GetTankSkillNum(2)));
        Assert.Equal([1, 1, 2, 20], new[] { -5, 49, 50, 900 }.Select(factory.GetCupLevelByCupNum));
        Assert.Equal(20, factory.GetCupLevelItemByLevel(7)?.mCupLevel);
    }

    [Theory]
    [InlineData("own 3 level 1 gold 100 chips 10 base 701", "gold chips building")]
    [InlineData("own 3 level 1 gold 99 chips 9 base 700", "")]
    [InlineData("own 3 level 2 gold 999 chips 99 base 701 tile 2102", "gold chips building")]
    [InlineData("own 3 level 2 gold 999 chips 99 base 701 tile 2100", "gold chips")]
    [InlineData("own 3 level 2 gold 999 chips 99 base 701 tile 3102", "gold chips")]
    [InlineData("own 3 level 3 gold 999 chips 99 base 701 tile 2102", "")]
    [InlineData("own 4 level 1 gold 999 chips 99 base 701", "")]
    public void A_hero_rises_for_gold_chips_and_a_building(string state, string can)
    {
        var words = state.Split(' ').Chunk(2).ToDictionary(pair => pair[0], pair => int.Parse(pair[1]));
        Load(
            ("Global", "mID,mValue1\n74,3"),
            ("Tank", "mID,mTankBuilding\n1,700#701#2101#2102"),
            ("PropLvUp", "mOrderID,mUpLevelCost\n1,100#10\n2,200#20\n3,300#30"),
            ("BuildingLvUp", "mBuildingId,mBuildingType\n701,7\n2101,2\n2102,2"));
        var actor = LogIn(new TankItemInfo { mTankUUID = words["own"], mTankID = 1, iHealthLv = words["level"], iHeroChip = words["chips"] });
        actor.GetPlayInfoData()!.mGold = words["gold"];
        var editor = TileMapEditorManager.GetInstance();
        editor.BaseHandler = editor.Object.Add<BaseHandler>();
        editor.BaseHandler!.BaseParam = new EventArgs_LoadBase(eMapMode.eBMD_Commander, words["base"], 1);
        if (words.TryGetValue("tile", out var tile))
        {
            editor.UsedAvailableTiles[tile] = new TileMapCell { m_type = tile, m_num = 1 };
        }

        var factory = TankFactory.GetInstance();
        var answers = new[]
        {
            factory.IsHeroCanUpgradeForGold(3) ? "gold" : "",
            factory.IsHeroCanUpgradeForChip(3) ? "chips" : "",
            factory.IsHeroCanUpgradeForBuilding(3) ? "building" : "",
        };
        Assert.Equal(can, string.Join(' ', answers.Where(answer => answer.Length > 0)));
    }

    [Theory]
    [InlineData(1, "model1")]
    [InlineData(2, "model1 model1 model3")]
    [InlineData(4, "model1")]
    [InlineData(5, "")]
    [InlineData(9, "")]
    public void A_card_shows_the_helpers_that_it_calls(int tank, string models)
    {
        Load(
            ("Tank", "mID,mNPCType,mSkillID,mTankDefaultSkinID\n1,0,0,1\n2,9,20,2\n3,9,0,3\n4,9,40,4\n5,9,50,5"),
            ("TankSkin", "mID,mArtName\n1,model1\n2,model2\n3,model3\n4,model4\n5,model5"),
            ("Skill", "mID,mSkillEffect1,mSkillEffect3\n20,创建限量NPC#1#2,创建限量随机位置NPC#3#1\n40,伤害#1,创建限量NPC#4#3#创建限量NPC#1#1\n50,,创建限量NPC"));
        Assert.Equal(models, string.Join(' ', TankFactory.GetInstance().GetTankObjsByTankID(tank).Select(model => model.Name)));
        Assert.Empty(Faults);
    }
}

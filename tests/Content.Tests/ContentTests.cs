using Pimm.Engine;
using Pimm.Game;
using Pimm.Packer;

namespace Pimm.Content.Tests;

[Collection("One world at a time")]
public class ContentTests
{
    [Fact]
    public void What_leads_nowhere_is_named_with_file_and_line()
    {
        using var content = new TemporaryContent();
        content.Write("content/templates/shop/UIShop.xml", "<Object>\n  <Sign text='a'/><Label text='#13'/><Sprite image='lost'/>\n  <Nothing/>\n</Object>");
        content.Write("content/templates/UIShop.xml", "<Object/>");
        content.Write("content/templates/kit/Sign.xml", "<Sign text=''>\n  <Object wrong='{text}'/>\n</Sign>");
        content.Write("content/templates/kit/Post.xml", "<Post high='1'>\n  <Label size='{high}'/>\n</Post>");
        content.Write("content/templates/Road.xml", "<Object>\n  <Post high='2,5'/>\n  <Post wide='1'/>\n  <Label>Left</Label>\n</Object>");
        content.Write("content/templates/Torn.xml", "<Object>\n");
        content.Write("content/behaviours/Odd.xml", "<Behaviour a=1/>");
        content.Write("content/tables/Tank.csv", "mID,mNameLocID,mItemID,mUIArtName,mIsHero,mQuilty\n1,10,0,,1,2\n2,11,7,face,,\n");
        content.Write("content/tables/SignIn.csv", "mAward\n1#2#100\n2#7#1#3#2#1\n1#2#1O0\n");
        content.Write("content/tables/Equip.csv", "mID,mNeedMaterial\n3001,\n3002,2#3001#1\n");
        content.Write(
            "content/tables/Global.csv", "mID,mName,mValue,mValue1\n74,highest level,3,3\n80,price,1,2\n129,first heroes,1,1\n349,highest quality,2,2\n");
        content.Write("content/tables/QualityLvUp.csv", "mID,mIDNum,mQualityUse\n1,1,1\n2,1,1\n");
        content.Write("content/tables/Shop.csv", "mID,mItemID,mItemType\n1,601,10\n2,1,0\n");
        content.Write("content/tables/PropLvUp.csv", "mOrderID,mID\n1,1\n2,2\n");
        content.Write("content/tables/Skill.csv", "mID,mSkillDrive,mSelectTarget,mSkillEffect1,mSkillEffect2\n1,立即执行,自身,添加状态#7,好运#1\n");
        content.Write("content/texts/English.csv", "mID,mValue\n10,\"two\nlines\"\n12,\n");
        content.Write("content/texts/Chinese.csv", "mID,mValue\n10,{0}\n13,\n");
        content.Write("src/Game/Door.cs", "const int Open = 10, Shut = 11;\nGetText(isOpen ? Open : Shut);\n");
        content.Write("src/Room/Room.cs", """
            table.getInt(table.findRecord(7), "生命", 0) + config.getInt("生命2", 0);
            table.getString(row, "状态" + i, "no column") + table.getString(row, $"状态{i}", "");
            table.getFloat(row, "生命2", 0);
            """);
        using var host = new Host();
        Assert.Empty(content.Pack());

        Assert.Equal(
            [
                "content/behaviours/Odd.xml:1: '1' is an unexpected token. The expected token is '\"' or '''. Line 1, position 14.",
                "content/tables/AILevelUp.csv:1: says nothing of hero 1",
                "content/tables/Equip.csv:2: no player can ever get Equip 3001",
                "content/tables/Equip.csv:3: no player can ever get Equip 3002",
                "content/tables/Global.csv:1: row 80 needs a name of its own, and the same value twice",
                "content/tables/MiscAILevel.csv:1: says nothing of hero 1",
                "content/tables/PropLvUp.csv:1: ends at 2, but table Global says 3 in row 74",
                "content/tables/PropertyUpgrade.csv:1: says nothing of hero 1",
                "content/tables/QualityLvUp.csv:1: hero 1 can't rise from quality 2: there are no heroes of quality 1 for it",
                "content/tables/Shop.csv:1: offer 1 sells 601, which doesn't exist",
                "content/tables/SignIn.csv:3: mAward names Item 7, which doesn't exist",
                "content/tables/SignIn.csv:4: mAward names 1O0, which doesn't exist",
                "content/tables/Skill.csv:1: Skill 1, 技能效果2: nothing is known of \"好运#1\"",
                "content/tables/Skill.csv:1: nobody has skill 1",
                "content/tables/Skill.csv:1: 添加状态#7 names what doesn't exist",
                "content/tables/SkinEquip.csv:1: says nothing of hero 1",
                "content/tables/Tank.csv:3: mItemID names Item 7, which doesn't exist",
                "content/tables/Tank.csv:3: mNameLocID names Text 11, which doesn't exist",
                "content/tables/Tank.csv:3: mUIArtName names Picture face, which doesn't exist",
                "content/templates/Road.xml:2: \"2,5\" is no number",
                "content/templates/Road.xml:3: Label has no wide",
                "content/templates/Road.xml:4: \"Left\" isn't shown: texts stand in attributes",
                "content/templates/Torn.xml:2: Unexpected end of file has occurred. The following elements are not closed: Object. Line 2, position 1.",
                "content/templates/kit/Sign.xml:2: Object has no wrong",
                "content/templates/shop/UIShop.xml:1: has the same name as content/templates/UIShop.xml",
                "content/templates/shop/UIShop.xml:2: There is no sprite lost",
                "content/templates/shop/UIShop.xml:2: There is no text 13",
                "content/templates/shop/UIShop.xml:3: There is no component or kit element Nothing",
                "content/texts/Chinese.csv:2: text 10 needs the same places, tags and lines as \"two\\nlines\"",
                "content/texts/Chinese.csv:3: there is no English text 13",
                "src/Game/Door.cs:2: there is no text Shut",
                "src/Room/Room.cs:3: no table has a column 生命2",
            ],
            new ContentCheck(content.Repository).FindFaults().Order(StringComparer.Ordinal));
        Assert.Equal([("Chinese", 1)], new ContentCheck(content.Repository).CountMissingTexts());
    }

    [Fact]
    public void Lines_that_cant_be_read_are_told_without_what_follows_from_them()
    {
        using var content = new TemporaryContent();
        content.Write("content/tables/Tank.csv", "mID,mNameLocID\n1,10\n2 11\n");
        content.Write("content/tables/AILevelUp.csv", "mAITankID\n1\n2\n");
        content.Write("content/texts/English.csv", "mID,mValue\n10,One\n11 Two\n12,\"Three\n13,Four\n");
        content.Write("content/templates/UIShop.xml", "<Object><Label text='#11'/></Object>");
        using var host = new Host();

        var faults = content.Pack();
        Assert.Equal(["content/tables/Tank.csv:3", "content/texts/English.csv:3", "content/texts/English.csv:4"], faults.Select(fault => fault.Split(": ")[0]));
        Assert.Equal(faults, new ContentCheck(content.Repository).FindFaults());
    }

    [Fact]
    public void What_stands_in_two_cells_is_the_same()
    {
        using var content = new TemporaryContent();
        content.Write("content/tables/DayTask.csv", "mID,mGoal,mTaskProgressNeed\n1,2,3\n2,4,4\n3,5,\n3,6,\n");
        content.Write("content/tables/Element.csv", "mBlockID,mBlockName,mBlockDes\n301,10,11\n1001,10,11\n1002..1003,10,11\n");
        content.Write("content/tables/ElementIcon.csv", "mBlockID,mBlockName\n301,\n1001,10\n1002,11\n");
        content.Write("content/tables/Skill.csv", "mID,mSkillType,mSkillDesLocParameter,mSkillEffect1\n1,1,20,伤害#20\n2,1,30,伤害#20\n");
        content.Write("content/tables/Tank.csv", "mID,mNameLocID,mDesLocID,mSkill1\n1,11,11,1#1#5|2#6#9\n1001,10,11\n1002,10,11\n1003,10,10\n");
        content.Write("content/texts/English.csv", "mID,mValue\n10,Home\n11,Where everybody sleeps\n");
        using var host = new Host();
        Assert.Empty(content.Pack());

        Assert.Equal(
            [
                "content/tables/DayTask.csv:2: mTaskProgressNeed is \"3\", but mGoal at content/tables/DayTask.csv:2 is \"2\"",
                "content/tables/DayTask.csv:5: DayTask 3 stands also at content/tables/DayTask.csv:4",
                "content/tables/ElementIcon.csv:4: mBlockName is \"11\", but mBlockName at content/tables/Element.csv:4 is \"10\"",
                "content/tables/Skill.csv:3: mSkillDesLocParameter is \"30\", but the skill does \"伤害#20\"",
                "content/tables/Tank.csv:5: mDesLocID is \"10\", but mBlockDes at content/tables/Element.csv:4 is \"11\"",
            ],
            new ContentCheck(content.Repository).FindFaults().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_battle_map_has_starts_and_ways_for_both_sides()
    {
        using var content = new TemporaryContent();
        content.Write("content/templates/blocks/Block1.xml", "<Object><SceneBlock type='enSceneItem_Brick' size='1 2 1' sign='#'/></Object>");
        content.Write("content/templates/blocks/Block4.xml", "<Object><SceneBlock type='enSceneItem_PlayerStart' radius='0.4'/></Object>");
        content.Write("content/maps/empty.csv", "0,0\n0,0,0\n");
        content.Write("content/maps/fair.csv", "4,1,0\n0,0,0\n0,1,4\n0,0,0\n");
        content.Write("content/maps/one-sided.csv", "4,0,1\n0,0,0\n0,0,4\n0,0,0\n");
        content.Write("content/maps/parted.csv", "4,1,0\n4,1,0\n0,0,0\n");
        using var host = new Host();
        Assert.Empty(content.Pack());
        Assert.Equal(
            [
                "content/maps/empty.csv:1: no player can start here",
                "content/maps/one-sided.csv:1: isn't the same for both sides",
                "content/maps/parted.csv:1: no tank can reach tile 3",
            ],
            new ContentCheck(content.Repository).FindFaults().Where(fault => fault.StartsWith("content/maps", StringComparison.Ordinal)));
        content.Write("content/maps/odd.csv", "4,7\n0,0,0\n");
        Assert.Equal(["content/maps/odd.csv:1: there is no block 7"], content.Pack());
    }

    /// <summary>Missing sprites, fields, operations, templates, sounds, texts and rows: each line says where.</summary>
    [Fact]
    public void Nothing_in_the_content_leads_nowhere()
    {
        using var host = new Host();
        GameCode.NameComponents();
        var repository = Repository.Find()!;
        var packer = new ContentPacker(repository);
        var faults = packer.Pack();
        packer.OpenAll();

        var check = new ContentCheck(repository);
        faults = [.. faults.Union(check.FindFaults())];
        foreach (var (language, count) in check.CountMissingTexts())
        {
            TestContext.Current.TestOutputHelper?.WriteLine($"{language}: {count} texts are still in English");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}

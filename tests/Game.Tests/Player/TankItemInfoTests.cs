using Pimm.Game.Player;
using Pimm.Game.Tests.Config;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Player;

public sealed class TankItemInfoTests : TableTest
{
    private const string Tanks = """
        mID,mTendency,mQuilty,mPower,mPowerUp,mAgile,mIntelligence,mAdvancedUp,mHp,mAttack,mMagic,mArmor,mMagicArmor,mRaceType,mPositioningShow
        1,2,1,10,1#2#3,100,7,5#0#1,200,50,1,2,3,1,0
        2,4,1,10,,100,7,,200,50,1,2,3,9,9
        """;

    [Theory]
    [InlineData(5, 9, 7, false, 9, 9)]
    [InlineData(1, 1, 1, false, 1, 1)]
    [InlineData(5, 9, 7, true, 20, 9)]
    public void The_highest_level_counts_unless_others_lend_theirs(int health, int attack, int skill, bool resonates, int fight, int own)
    {
        var hero = new TankItemInfo
        {
            iPropLevel = health,
            iCommonAttackLv = attack,
            iSuperSkillLv = skill,
            mIsResonate = resonates,
            mResonateLevel = 20,
        };
        Assert.Equal((fight, own), (hero.iFightLv, hero.iHealthLv));
    }

    [Theory]
    [InlineData(1, 1, 1, "Power 10, Agile 100, Intelligence 7, Hp 600, Damage 350, MagicDamage 22, Armor 102, MagicArmor 10")]
    [InlineData(1, 4, 1, "Power 13, Agile 100, Intelligence 7, Hp 720, Damage 350, MagicDamage 22, Armor 102, MagicArmor 10")]
    [InlineData(1, 4, 3, "Power 29, Agile 100, Intelligence 9, Hp 1360, Damage 350, MagicDamage 28, Armor 102, MagicArmor 12")]
    [InlineData(2, 4, 3, "Power 10, Agile 100, Intelligence 7, MagicDamage 22, Armor 102, MagicArmor 10")]
    [InlineData(9, 4, 3, "")]
    public void Properties_grow_with_level_and_quality(int tank, int level, int quality, string expected)
    {
        Load(("Tank", Tanks));
        var hero = new TankItemInfo { mTankID = tank, iHealthLv = level, iCurQuilty = quality };
        hero.CalculateProperties();
        Assert.Equal(expected, Text(hero.GetRole_Property_List()));
    }

    /// <summary>Power 30 from equipment, 2 x 10 from the skin, 3 from a talent, 4 from the creature, 5 from the opponent's row.</summary>
    [Fact]
    public void All_that_a_hero_carries_adds_to_it()
    {
        Load(
            ("Tank", Tanks),
            ("Equip", "mID,mEquipProperty1,mEquipProperty2\n3001,力量#30,MAXHP增加万分比#2500"),
            ("SkinEquip", "mID,mEquipProperty1\n8,MAXHP增加值#400"),
            ("TalentLvup", "mID,mHeroID,mEquipProperty1\n1,1,力量#3\n3,1,力量#1000"),
            ("Element", "mBlockID,mPower\n2000,4"),
            ("PvERobot", "mID,mAccoutID,mEquipProperty10\n1,imp,力量#5"));
        var context = new EntityCreateCtx
        {
            mTankID = 1,
            mSubSystemCreateCtx = { [typeof(EquipSystem)] = new HeroEquipSysCreateCtx { equipList = [new(), new() { mEquipID = 3001 }] } },
        };
        var hero = new TankItemInfo
        {
            mTankID = 1,
            mTankEntity = EntityManager.GetInstance().CreateTank(context, 0),
            iCurSkin = 8,
            mSkinList = [new stSkin { iSkinID = 7, iLevel = 9 }, new stSkin { iSkinID = 8, iLevel = 2 }],
            iTalentID = 2,
            mPimmList = [new stSprite { iSpriteID = 2000 }],
            strPlayerUUID = "Imp",
        };

        hero.CalculateProperties();
        hero.CalculateProperties();

        Assert.Equal(72, hero.GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Power));
        Assert.Equal((40 * 72 + 200) * 5 / 4, hero.GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Hp));
        Assert.Equal(2500, hero.GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage));
    }

    [Fact]
    public void Changes_leave_out_what_stays_and_percentages()
    {
        var changes = TankItemInfo.CompareRole_Property_List(Properties((0, 10), (3, 500), (4, 9)), Properties((0, 12), (1, 3), (2, 5), (3, 500), (13, 100)));
        Assert.Equal("Power 2, Damage -9, Agile 3, Intelligence 5", Text(changes));
        TankItemInfo.Property_ListBaseFiltrate(changes);
        Assert.Equal("Power 2, Agile 3, Intelligence 5", Text(changes));

        static Dictionary<Pimm_Role_Property, int> Properties(params (int Id, int Value)[] values) =>
            values.ToDictionary(property => (Pimm_Role_Property)property.Id, property => property.Value);
    }

    [Theory]
    [InlineData(1, "human agile scout ic_shuxing_AGI")]
    [InlineData(2, "   ")]
    [InlineData(9, "   ")]
    public void Heroes_are_described_in_words(int tank, string words)
    {
        Load(("Tank", Tanks), ("Texts", "mID,mValue\n2393,human\n2401,agile\n2402,scout"));
        var hero = new TankItemInfo { mTankID = tank };
        Assert.Equal(
            words,
            $"{hero.GetPimm_Role_Race()} {hero.GetPimm_Role_TendencyDes()} {hero.GetPimm_Role_Job()} {hero.GetPimm_Role_TendencyIcon()}");
    }
}

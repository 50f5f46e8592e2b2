using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Tests.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Player;

public sealed class FightValueTests : TableTest
{
    private const string Tanks = """
        mID,mTendency,mQuilty,mRaceType,mHp,mAttack,mPowerUp,mSuperSkill,mSkill1
        1,1,1,1,1000,100,,7#1#9|7#10#19|7#20#99,8#5#9|8#10#99
        2,1,1,1,1000,100,,,
        3,1,1,2,1000,100,0#10,,
        """;

    /// <summary>125 without skills. An open skill counts a fifth, each further stage a twentieth.</summary>
    [Theory]
    [InlineData(2, 50, 125)]
    [InlineData(1, 1, 150)]
    [InlineData(1, 5, 175)]
    [InlineData(1, 10, 187)]
    [InlineData(1, 20, 193)]
    public void Skills_raise_the_fight_value(int tank, int level, int value)
    {
        Load(("Tank", Tanks));
        Assert.Equal(value, GameTool.RobotFightValue(tank, level));
    }

    [Fact]
    public void Robots_can_have_more()
    {
        Load(("Tank", Tanks));
        Assert.Equal(225, GameTool.RobotFightValue(2, 1, "MAXHP增加值#2000", "nonsense"));
        Assert.Equal(0, GameTool.RobotFightValue(9, 1));
    }

    [Fact]
    public void Asking_what_if_changes_nothing()
    {
        Load(("Tank", Tanks), ("Equip", "mID,mEquipProperty1\n3001,MAXHP增加值#200\n3002,MAXHP增加值#400"));
        var context = new EntityCreateCtx { mTankID = 3 };
        context.mSubSystemCreateCtx[typeof(EquipSystem)] = new HeroEquipSysCreateCtx { equipList = [new() { mEquipID = 3001 }] };
        var hero = new TankItemInfo { mTankID = 3, iHealthLv = 2, mTankEntity = EntityManager.GetInstance().CreateTank(context, 0) };
        hero.CalculateProperties();
        var before = Text(hero.GetRole_Property_List());

        Assert.Equal(135, GameTool.CalculateFightValue(hero, 1));
        Assert.Equal(162, GameTool.CalculateFightValue(hero, 2));
        Assert.Equal(20, GameTool.CalculateTreasureFightValue(0, hero, new EquipInfo { mEquipID = 3002 }));
        Assert.Equal(0, GameTool.CalculateTreasureFightValue(5, hero, new EquipInfo { mEquipID = 3002 }));

        Assert.Equal(before, Text(hero.GetRole_Property_List()));
        Assert.Equal((1, 3001), (hero.iCurQuilty, hero.mTankEntity!.GetSubSystem<EquipSystem>()!.GetEquipByPos(0)?.mEquipID));
    }

    /// <summary>The server judges by the value that players see, whatever the heroes wear, carry and lend each other.</summary>
    [Fact]
    public void Client_and_server_reckon_the_same()
    {
        Load(
            ("Tank", Tanks + """

                4,2,1,1,1000,100,1#2,,
                """),
            ("Equip", "mID,mEquipProperty1,mEquipProperty2\n3001,力量#33,MAXHP增加万分比#2500"),
            ("SkinEquip", "mID,mEquipProperty1\n8,MAXHP增加值#400"),
            ("TalentLvup", "mID,mHeroID,mEquipProperty1\n1,1,敏捷#3"),
            ("PropLvUp", "mID,mQuality,mNeedQuality\n30,1,2"),
            ("PvERobot", "mID,mAccoutID,mEquipProperty1\n1,imp,力量#5"),
            ("Element", "mBlockID,mPower\n2000,4"));
        var assets = new AccountAssets();
        assets.szTankList.AddRange(
        [
            new() { iTankID = 1, iHealthLv = 50, iQuality = 2, iTalentID = 1, iCurSkin = 8, lstSkinList = { new stSkin { iSkinID = 8, iLevel = 2 } } },
            new() { iTankID = 2, iHealthLv = 40, iQuality = 1, lstSpriteProp = { new stSprite { iSpriteID = 2000 } } },
            new(),
            new() { iTankID = 3, iHealthLv = 3, iQuality = 2, lstEquipment = { new stEquipInfo(), new stEquipInfo { iEquipID = 3001, iLevel = 4 } } },
            new() { iTankID = 4, iHealthLv = 35, iQuality = 1 },
            new() { iTankID = 1, iHealthLv = 33, iQuality = 1 },
            new() { iTankID = 2, iHealthLv = 32, iQuality = 1 },
        ]);
        assets.lstTankResonate.Add(new() { iTankUUID = EntryId.Of(3, 3) });
        foreach (var owner in new[] { "me", "IMP" })
        {
            var robot = PVEFactory.GetInstance().PveRobotItem(owner.ToLowerInvariant());
            var seen = new TankSystem().GetTankItemInfoListByHeroInfo(assets.szTankList, null, owner, assets.lstTankResonate);
            Assert.Equal(6, seen.Count);
            Assert.All(seen, hero => Assert.Equal(
                GameTool.CalculateFightValue(hero.GetRole_Property_List(), hero), FightValue.Of(GameRes.Tables, assets, EntryId.Place(hero.mTankUUID), robot)));
            Assert.Equal(30, seen.Find(hero => hero.mTankID == 3)!.iFightLv);
        }
    }

    /// <summary>Heroes as id:quality. Quality 1 takes two copies of the hero, quality 2 one of its people with quality 1.</summary>
    [Theory]
    [InlineData("1:1 1:1 1:1", true)]
    [InlineData("1:1 1:1 2:1", false)]
    [InlineData("1:2 2:1", true)]
    [InlineData("1:2 3:1", false)]
    [InlineData("1:3 1:3 1:3", false)]
    [InlineData("", false)]
    public void A_hero_advances_with_others_like_it(string heroes, bool can)
    {
        Load(
            ("Tank", Tanks),
            ("Global", "mID,mValue1\n349,3"),
            ("QualityLvUp", "mID,mIDNum,mQualityNum,mQualityUse\n1,2,0,1\n2,0,1,1\n3,1,0,3"));
        LogIn([.. from hero in heroes.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                  select new TankItemInfo { mTankID = hero[0] - '0', iCurQuilty = hero[2] - '0' }]);
        Assert.Equal(can, GameTool.GetInstance().IsRoleAdvanceHeroTip());
    }

    [Theory]
    [InlineData("2000 2000 2000", true)]
    [InlineData("2000 2000 2000*", false)]
    [InlineData("2000 2000 2001", false)]
    [InlineData("2009 2009 2009", false)]
    public void Three_free_creatures_of_a_kind_merge(string creatures, bool can)
    {
        Load(("Element", "mBlockID,mQulity\n2000,1\n2001,2\n2009,9"), ("Global", "mID,mValue1\n350,9"));
        var editor = TileMapEditorManager.GetInstance();
        foreach (var creature in creatures.Split(' '))
        {
            var actor = editor.Object.Add<ActorAI>();
            actor.m_BlockId = int.Parse(creature[..4]);
            actor.m_EquippedHeroID = creature.EndsWith('*') ? 7 : -1;
            editor.GetAllPimms().Add(editor.GetAllPimms().Count, actor);
        }

        Assert.Equal(can, GameTool.GetInstance().IsRoleAdvancePimmTip());
        Assert.Equal(creatures.EndsWith('*'), GameTool.GetHeroWearActorAI(7).Exists());
    }

    [Fact]
    public void The_bag_has_room_until_it_is_full()
    {
        Load();
        Assert.Equal((true, 0), (GameTool.IsCanAddHero(), GameTool.AddHeroNum()));
        var hero = new TankItemInfo { mPimmList = [new stSprite { iSpriteUUID = 5 }] };
        var profile = LogIn(hero, new TankItemInfo { mIsGet = false }).GetPlayInfoData()!;
        profile.mHeroBagNum = 2;
        Assert.Equal((true, 1), (GameTool.IsCanAddHero(), GameTool.AddHeroNum()));
        profile.mHeroBagNum = 1;
        Assert.Equal((false, 0), (GameTool.IsCanAddHero(), GameTool.AddHeroNum()));
        Assert.Equal((false, 0), (GameTool.IsCanAddPimm(), GameTool.AddPimmNum()));
        Assert.NotNull(GameTool.GetTankItemInfoByPimmUUID(5));
        Assert.Null(GameTool.GetTankItemInfoByPimmUUID(6));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 12)]
    [InlineData(699, 12)]
    [InlineData(700, 11)]
    [InlineData(799, 11)]
    [InlineData(800, 1)]
    [InlineData(5000, 1)]
    public void A_score_has_the_rank_that_fits_it(int score, int rank)
    {
        Load(("SeasonPointlevel", "mSeasonPointLevel,mSeasonPointNum,mSeasonRankNum\n1,0,11#12\n2,800,1"));
        Clock.WallTime = new(2026, 6, 30, 12, 0, 0, DateTimeKind.Utc);
        Assert.Equal(rank, GameTool.GetInstance().GetArenaRankByScore(score));
    }
}

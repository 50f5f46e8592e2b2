using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Gallery;
using Pimm.Game.Actors;
using Pimm.Game.Effects;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Smithy;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>What a hero wears, learns and carries. The players are those of the gallery.</summary>
public sealed class HeroPageTests : ContentTest
{
    private const int TalentSpark = 2009;

    private readonly Room _room = new();

    private static TankSystem Heroes => Own.Heroes!;

    private static TankItemInfo Hero => Heroes.mTankItemInfoList[0];

    [Theory]
    [InlineData(0, 9, 6, 9)]        // two sparks each from the fourth on
    [InlineData(7, 100, 10, 9)]
    [InlineData(7, 0, 10, 9)]       // who can pay none sees what all of them would cost
    [InlineData(10, 6, 11, 3)]
    public void Talents_are_learnt_as_far_as_the_sparks_go_but_never_beyond_the_page(int learnt, int sparks, int last, int cost)
    {
        Show("RoleTalents");
        Own.Bag!.ChangeBagItemCount(TalentSpark, sparks);
        Hero.iTalentID = learnt;
        var page = World.First<PimmTalentScript>()!;
        page.SetDisplay(Hero, isNew: true);
        page.OnTalentOnceClick();
        Assert.EndsWith($"/{cost}", page.mTalentMessageBox!.mLabelCost!.Text);

        page.mTalentMessageBox.OnConfirmClick();
        Assert.Equal(sparks >= cost ? last : null, _room.Last?.csTankTalnetUpgrade?.iTalentID);
        Assert.Equal(sparks < cost, CoinInfoPanelSgl.HasInstance());
    }

    [Theory]
    [InlineData(0, 0, 0, true)]
    [InlineData(10, 1, 0, true)]
    [InlineData(37, 3, 7, true)]
    [InlineData(50, 5, 10, false)]
    public void A_page_shows_ten_talents_and_the_last_one_stays(int learnt, int pagesDone, int lit, bool hasMore)
    {
        Show("RoleTalents");
        Hero.iTalentID = learnt;
        var page = World.First<PimmTalentScript>()!;
        page.SetDisplay(Hero, isNew: true);
        Assert.Equal(pagesDone, page.mSpritePages.Count(mark => mark.Image == "ic_thuder"));
        Assert.Equal(lit, page.mTalentItems.Count(node => node.mSpriteMask!.Alpha == 0));
        Assert.Equal((hasMore, hasMore, learnt == 0), (page.mUpBtnObj!.Active, page.mAddObj!.Active, page.mTipObj!.Active));
    }

    [Fact]
    public void Talents_are_lit_for_a_player_who_left_the_page_while_they_lit_up()
    {
        Show("RoleTalents");
        Hero.iTalentID = 0;
        var page = World.First<PimmTalentScript>()!;
        page.SetDisplay(Hero, isNew: true);
        Hero.iTalentID = 5;
        page.SetDisplay(Hero, isNew: false);
        page.Object.Active = false;
        Host.Frames(2);
        page.Object.Active = true;
        Host.Frames(2);
        Assert.Equal((5, true), (page.mTalentItems.Count(node => node.mSpriteMask!.Alpha == 0), page.mAddObj!.Active));
    }

    [Fact]
    public void The_best_piece_of_the_bag_comes_first_and_takes_the_place_of_the_old_one()
    {
        Show("EquipDetailList");
        var screen = World.First<Pimm_EquipDetail>()!;
        var cells = screen.mGrid!.GetListData().Cast<Pimm_EquipItem>().Select(cell => cell.GetEquipInfo()!).ToList();
        Assert.Equal([3003, 3001], cells.Select(piece => piece.mEquipID));

        screen.HandleCellClick(0, 0, screen.mGrid.GetListData()[0].Object);
        var action = Assert.Single(_room.Last!.csEquipment!.lstEquipmentActionData);
        Assert.Equal((Hero.mTankUUID, cells[0].mUUID, EntryId.Of(0, 3002), 0), (action.iTankUUID, action.iNewUUID, action.iOldUUID, action.iSourceTankUUID));

        // Back from the list to the piece, then out.
        screen.OnCloseClick();
        Assert.True(screen.mDetailObj!.Active);
        screen.OnCloseClick();
        Assert.False(Pimm_EquipDetailSgl.HasInstance());
    }

    [Theory]
    [InlineData(3002, "The rest is on.")]
    [InlineData(0, "Choose the keepsake")]
    public void What_the_player_has_to_choose_himself_he_is_told(int weapon, string advice)
    {
        const int Belt = 3061;
        Show("RoleDetail");
        Hero.iCurQuilty = 9;
        Hero.mTankEntity!.GetSubSystem<EquipSystem>()!.GetEquipContainer()[0].mEquipID = weapon;
        Own.Bag!.SetBagContiner([ShopItemInfo.OfBag(Belt, 1)]);
        var page = World.First<DraskRoleDetailScript>()!;
        page.RefreshRoleDetail();
        page.OnAllTakeOn();
        Assert.StartsWith(advice, World.First<SampleTipsScript>()!.mContext!.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void The_forge_reaches_the_next_level_with_whatever_metal_there_is()
    {
        Show("PimmEquipForge");
        var forge = World.First<Pimm_EquipForge>()!;
        Own.Bag!.SetBagContiner(new[] { KnownNumbers.SilverIngot, KnownNumbers.ScrapIron }.Select(metal =>
        {
            var item = ShopItemInfo.OfBag(metal, 2);
            item.mUUID = metal;
            return item;
        }));
        forge.Open(new EquipInfo { mEquipID = 3003, mQuilty = 3, mLevel = 1, mUUID = 3003, mOwnerUUID = Hero.mTankUUID });

        // All the scrap isn't enough, and an ingot is too much.
        forge.OnOnceForgeClick();
        Assert.NotEqual("", forge.mLabelNextlevel!.Text);
    }

    [Fact]
    public void Pieces_that_lie_elsewhere_in_the_bag_by_now_can_be_put_on_all_the_same()
    {
        Show("EquipDetailList");
        var screen = World.First<Pimm_EquipDetail>()!;
        var bag = Own.Bag!.GetItemInfoList().ToList();
        bag.ForEach(item => item.mUUID += EntryId.Of(1, 0));
        Own.Bag.SetBagContiner(bag);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH);
        Host.Frames(2);
        screen.HandleCellClick(0, 0, screen.mGrid!.GetListData()[0].Object);
        var action = Assert.Single(_room.Last!.csEquipment!.lstEquipmentActionData);
        Assert.Contains(bag, item => item.mUUID == action.iNewUUID);
    }

    [Fact]
    public void A_creature_can_be_taken_from_another_hero()
    {
        Show("PimmDetailList");
        var screen = World.First<PimmDetailScript>()!;
        var cells = screen.mGrid!.GetListData().Cast<PimmItemScript>().ToList();
        Assert.Equal([2, 3], cells.Select(cell => cell.GetPimmUUID()));
        Assert.Same(cells[0].Object, Interface.AreaAt(Interface.ToScreen(cells[0].mPrepareHeroItem!.Object.Position))?.Object);
        foreach (var (cell, expected) in cells.Zip([(2013, 2, Heroes.mTankItemInfoList[1].mTankUUID), (2011, 3, 0)]))
        {
            screen.HandleCellClick(0, 0, cell.Object);
            var action = Assert.Single(_room.Last!.csEquipment!.lstEquipmentActionData);
            Assert.Equal(expected, (action.iNewUUID, action.iNewUUIDExt, action.iSourceTankUUID));
            Assert.Equal((Hero.mTankUUID, 2012, 1), (action.iTankUUID, action.iOldUUID, action.iOldUUIDExt));
        }
    }

    [Fact]
    public void A_skin_stands_on_the_stage_while_the_player_looks_at_it()
    {
        Show("RoleSkins");
        var stage = World.First<UIRunnerShowGrid>()!;
        var page = World.First<Pimm_SkinDetailScript>()!;
        Assert.Equal((0, 0), (stage.GetStandPos(), Chosen()));

        Cards()[1].OnWearClick();
        Assert.Equal((1, 1), (stage.GetStandPos(), Chosen()));

        // Whoever improves a skin goes on clicking on the same card.
        var card = Cards()[1];
        page.SetDisplay(Hero, isNew: false);
        Assert.Same(card, Cards()[1]);

        // No server has answered, so the hero still wears the first one.
        World.First<DraskRoleDetailScript>()!.mTabList!.OnTapClick(0);
        Assert.Equal((0, 0), (stage.GetStandPos(), Chosen()));

        List<Pimm_SkinItemScript> Cards() => page.mGrid!.GetAllBelow<Pimm_SkinItemScript>(hidden: true);

        int Chosen() => Cards().FindIndex(card => card.mSelectObj!.Active);
    }

    [Fact]
    public void A_hero_shows_a_skill_and_leaves_nothing_behind()
    {
        Show("RoleDetail");
        var kind = CurrentGame.Now.Kind;
        var page = World.First<DraskRoleDetailScript>()!;
        page.mTabList!.OnTapClick((int)enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skill);
        page.mSkill!.mRoleSkillItems[0].OnClick();
        page.mSkill.mSkillInfoDetail!.OnShowClick();
        Host.Frames(Clock.FramesPerSecond * 2);
        Assert.NotEmpty(World.Find("SceneRoot")!.GetAllBelow<ZqObjectPoolRes>());

        SkillShowSgl.PopHidden();
        Host.Frames(2);
        Assert.Equal((kind, 0), (CurrentGame.Now.Kind, TankActorManager.GetAllTank().Count));
        Assert.Null(World.Find("SceneRoot"));

        // Who is called away into a room or a battle finds that one's rule.
        page.mSkill.mSkillInfoDetail!.OnShowClick();
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Soccer;
        SkillShowSgl.PopHidden();
        Host.Frames(2);
        Assert.Equal(RoomGameRule.enRoomGameRule_Soccer, CurrentGame.Now.mFightRule);

        // Links come from others, too.
        RichLink.Show("skill", "61-1020");
        Assert.Null(World.First<SkillShowScript>());
    }

    [Fact]
    public void An_explained_skill_is_that_of_the_hero_who_is_shown()
    {
        Show("RoleDetail");
        var page = World.First<DraskRoleDetailScript>()!;
        page.mTabList!.OnTapClick((int)enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skill);
        Hero.iPropLevel = Hero.iCommonAttackLv = Hero.iSuperSkillLv = 1;
        page.SetDisplay(Hero, isRefreshRoleAnimation: false);
        page.mSkill!.mRoleSkillItems[0].OnClick();
        var explained = page.mSkill.mSkillInfoDetail!;
        var before = explained.mLabelSkillName!.Text;

        // The next step of the skill.
        Hero.iPropLevel = 21;
        page.SetDisplay(Hero, isRefreshRoleAnimation: false);
        Assert.True(explained.Object.Active);
        Assert.NotEqual(before, explained.mLabelSkillName.Text);

        page.SetDisplay(Heroes.mTankItemInfoList[1], isRefreshRoleAnimation: true);
        Assert.False(explained.Object.Active);
        Assert.DoesNotContain(page.mSkill.mRoleSkillItems, cell => cell.mChosenObj!.Active);
    }

    [Fact]
    public void Heroes_of_the_album_stay_where_they_are_when_the_player_comes_back_from_one()
    {
        Show("Hero");
        World.First<DraskRoleScript>()!.mPageTabs!.OnTapClick(1);
        Host.Frames(Clock.FramesPerSecond * 3);
        var album = World.First<HeroAtlasScript>()!;
        var list = album.Object.GetBelow<ScrollView>()!;
        list.Offset = 200;
        Host.Frame();

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_CARD_NEWS_ICON);
        Host.Frames(2);
        Assert.Equal(200, list.Offset);
        Assert.All(album.mGrids.SelectMany(grid => grid.GetListData()), cell => Assert.Equal(1, cell.Object.LocalScale.X));
    }

    [Fact]
    public void A_touch_on_a_hero_who_can_rise_ticks_its_row()
    {
        Show("RoleAdvanceAuto");
        var row = World.First<Pimm_RoleAdvanceAutoItem>()!;
        Assert.All(row.mRoot.Where(hero => hero.Object.Active), hero =>
            Assert.Same(row.Object, Interface.AreaAt(Interface.ToScreen(hero.Object.Position))?.Object));
    }

    [Fact]
    public void A_gain_stands_beside_the_fight_value_and_flows_into_it()
    {
        Show("RoleDetail");
        var value = World.First<Pimm_FightValueChangeScript>()!;
        value.SetFightValue(1000, isAnimation: false);
        value.SetFightValue(1250, isAnimation: true);
        Assert.Equal(("1,000", "+250", true), Shown());
        Host.Frames(Clock.FramesPerSecond * 3 / 2);
        Assert.InRange(int.Parse(value.mFightValue!.Text!, NumberStyles.AllowThousands, CultureInfo.InvariantCulture), 1050, 1200);

        // A new value in the middle of it ends the old count.
        value.SetFightValue(1100, isAnimation: false);
        Host.Frames(Clock.FramesPerSecond * 2);
        Assert.Equal(("1,100", "+0", false), Shown());
        value.SetFightValue(1333, isAnimation: true);
        Host.Frames(Clock.FramesPerSecond * 5 / 2);
        Assert.Equal(("1,333", "+0", false), Shown());

        (string?, string?, bool) Shown() => (value.mFightValue!.Text, value.mAddFightValue!.Text, value.mAddFightValue.Object.Active);
    }

    [Fact]
    public void Each_level_adds_to_what_a_hero_is_good_at()
    {
        Show("PropertyList");
        var list = World.First<PropertyListScript>()!;
        list.SetDisplay("1#53#12.5#sword#1#54#7#sword#1#55#1#sword", "5#6#7#8|", "", new() { iHealthLv = 3 }, bIsUpProperty: true, 0);

        // The fourth of the list before is gone.
        Assert.Equal(2, list.GetRows());
        var items = list.mGrid!.GetAllBelow<PropertyItemScript>();
        Assert.Equal(["23.5", "7", "1"], items.Select(item => item.mLabelValue!.Text));
        Assert.Equal(["+7"], items.Select(item => item.mLabelAddValue!).Where(label => label.Object.Active).Select(label => label.Text));

        // The last step of the table is no promise.
        list.SetDisplay("1#53#12.5#sword", "5#6#7#8", "", new() { iHealthLv = 4 }, bIsUpProperty: true, 0);
        Assert.False(items[0].mLabelAddValue!.Object.Active);
    }

    [Fact]
    public void Nobody_sells_more_than_there_is()
    {
        const int Pieces = 13;
        Show("BagMessageBox");
        var box = World.First<BagMessageBoxScript>()!;
        box.Open(ShopItemInfo.OfBag(Pieces, 2), callback: null, isBuy: false);
        box.OnMiddleBtnClick();
        box.OnPopRightBtnClick();
        box.OnPopRightBtnClick();
        Assert.Equal("40", box.mCostPop!.Text);

        box.OnPopBtnClick();
        Assert.Equal(
            (Pieces, 2, enITEMBAGType.enITEMBAGType_Sell),
            _room.Last?.csItemBag is { } sold ? (sold.iItemID, sold.iItemCount, sold.iAction) : default);
    }

    private void Show(string entry)
    {
        GalleryList.Open(Host, entry);
        PBNetworkWrapper.FindLocalRoom = () => _room;
        Host.Frames(2);
    }

    private sealed class Room : ILocalRoom
    {
        public CSMessage? Last { get; private set; }

        public void onMessage(OrvMessage pMessage) => Last = (CSMessage)pMessage.pMsgDataBuff!;
    }
}

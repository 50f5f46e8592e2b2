using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Hud;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using static Pimm.Game.Guide.enGuide;

namespace Pimm.Game.Tests.Guide;

/// <summary>New players in the real game whom something keeps from following the guide. The whole way is played by .ci/first-hour.txt.</summary>
public sealed class FirstHourTests : JourneyTest
{
    /// <summary>All guides but those that show parts of the game.</summary>
    private const int FirstHour = (1 << (int)GuideDailyGift) - 1;

    [Fact]
    public void A_new_start_and_a_lost_line_go_on_where_the_guide_had_stopped()
    {
        Folders.Data = ServerData;
        Arrive(knownGuides: 0);
        HearWelcome();
        RestartGame(isKilled: true);
        StartGame();
        Play("wait Goal");
        StopServer();
        Play("wait SampleTips");
        var loads = TileMapEditorManager.GetInstance().Loads;
        Begin(knownGuides: 0);
        Until(() => TileMapEditorManager.GetInstance().Loads > loads);
        Merge();
        Play("wait NoticeBoxPanel");
        RestartGame(isKilled: true);
        StartGame();
        Merge();
        Play("wait Anywhere");
        Assert.True(GuideManager.IsRunning(GuideComposeHero, 5));
    }

    [Fact]
    public void Who_has_a_gem_too_many_merges_without_a_finger_and_can_touch_everything()
    {
        const int GemOfBoulder = 588;
        Arrive(knownGuides: 0);
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        Assert.NotNull(TileMapEditorManager.GetInstance().CreateBlock(GemOfBoulder));
        HearWelcome();
        Play("""
            wait SampleTip
            wait 1
            wait no Mask
            wait no Goal
            """);
        Assert.True(GuideManager.IsRunning(GuideComposeHero));
    }

    /// <summary>Pimms put down their wood where there is room, and the gems lie close together.</summary>
    [Fact]
    public void Gems_with_wood_on_every_tile_beside_them_are_led_together_too()
    {
        const int GemOfCinderella = 590, Wood = 301;
        Arrive((1 << (int)GuideComposeHero3) - 1);
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        var map = TileMapEditorManager.GetInstance().m_tileMapEdit;
        foreach (var (x, y) in map.GetBlocksInMap(GemOfCinderella).SelectMany(gem => map.FindEmptyBlocksAround(gem.X, gem.Y)))
        {
            map.CreateBlockAt(x, y, Wood);
        }

        Merge();
        Merge();
        Until(() => !GuideManager.IsRunning(GuideComposeHero3));
    }

    [Fact]
    public void Who_fights_before_the_first_merge_is_still_shown_how_it_is_done()
    {
        Arrive(knownGuides: 0);
        HearWelcome();
        Play("""
            wait Goal
            click at 748,34
            click Sources/FunctionItem
            click BtnFight
            wait TeamToPrepare
            wait 0.5
            click BtnStart
            wait DraskResult
            click BtnHome
            wait Goal
            """);
        Assert.True(GuideManager.IsRunning(GuideComposeHero));
    }

    [Fact]
    public void A_lesson_of_taps_can_be_the_first_after_a_new_start()
    {
        const int UntilTreatment = (1 << (int)GuideTreatmentLand1) - 1;
        Arrive(UntilTreatment);
        Play("wait Fingertip");
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SHOW_DELETEBTN, new EventArgs_BuildingParam { blockID = KnownNumbers.FirstCreature });
        Play("wait no BtnUnfold");
        for (var i = 0; i < 4; i++)
        {
            Play("""
                wait Fingertip
                wait 0.5
                click at Fingertip
                wait 2
                """);
        }

        Until(() => !GuideManager.IsRunning(GuideTreatmentLand1));
    }

    [Fact]
    public void In_the_lesson_of_two_taps_the_second_one_may_take_its_time()
    {
        Arrive((1 << (int)GuideResourcesCollect) - 1);
        Play("""
            wait Anywhere
            wait 0.6
            click Anywhere
            wait Fingertip
            wait 0.7
            click at Fingertip
            wait 1.5
            wait Fingertip
            click at Fingertip
            """);
        Until(() => TileMapEditorManager.GetInstance().m_freeLayer.m_Pimms.Values.Any(static creature => creature.m_ManualActionTarget.Exists()));

        // One pile is enough.
        Until(() => !GuideManager.IsRunning(GuideResourcesCollect));
    }

    [Fact]
    public void Nobody_waits_for_ever_for_a_Pimm_that_could_work()
    {
        Arrive((1 << (int)GuideResourcesCollect) - 1);
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        foreach (var creature in TileMapEditorManager.GetInstance().GetAllPimms().Values)
        {
            creature.m_curEnergy = 0;
        }

        Play("""
            wait Anywhere
            wait 0.6
            click Anywhere
            """);
        Until(() => !GuideManager.IsRunning(GuideResourcesCollect));
    }

    [Fact]
    public void A_lesson_that_ended_without_a_line_is_over_for_the_server_too()
    {
        const int Lesson = 1 << (int)GuideDailyGift;
        Arrive(GuideManager.AllGuides & ~Lesson);
        Play("wait BtnBattle");
        var isTold = false;
        PBNetworkWrapper.mRecvEvent += message => isTold |= message.scUpdateGuideStep is { } told && (told.iGuideStep & Lesson) != 0;
        ZqNetworkManager.GiveUp();
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGuideStep |= Lesson;
        Until(() => isTold);
    }

    [Fact]
    public void Who_has_heard_everything_is_told_once_that_it_is_over()
    {
        Arrive(GuideManager.AllGuides);
        Play("wait BtnBattle");
        var ends = 0;
        var panel = GuidePanelSgl.GetInstance().GuidePanelSignleton!;
        panel.PlayRoleDialog(GuideComposeHero, 1, _ => ends++);
        Play("""
            # Some click twice on everything, and read the second sentence all the same.
            wait 0.5
            click at Anywhere twice
            click Anywhere
            wait no Anywhere
            """);
        panel.mRoleDialog!.DialogTalkRefresh();
        Assert.Equal(1, ends);
    }

    /// <summary>Buttons keep to the edges, and the island to the middle. A slow server may have the whole hall covered just then.</summary>
    [Fact]
    public void The_finger_stays_on_its_target_when_the_window_changes_its_size()
    {
        Arrive(GuideManager.AllGuides);
        Play("wait BtnTask");
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        Host.Frames(30);

        // Or the view would look around the island.
        Devices.Press(new Vector2(500, 600));
        Host.Frame();
        Devices.Release(new Vector2(500, 600));
        var panel = GuidePanelSgl.GetInstance().GuidePanelSignleton!;
        var camera = TileMapEditorManager.GetInstance().EditCamera!;
        var button = World.Find("BtnTask")!;
        var home = new Vector3(1, 0, 1);
        Check(() => button.Position);
        Check(() => Interface.ToWorld(camera.WorldToScreen(home).AsVector2()));

        void Check(Func<Vector3> target)
        {
            Screen.SetSize(1136, 640);
            Host.Frames(10);
            UILogin.GetInstance().ShowNetTips();
            Host.Frames(2);
            panel.PlayFingerClick13(target());
            UILogin.GetInstance().HiddenNetTips();
            var before = target();
            Screen.SetSize(1000, 900);
            Host.Frames(20);
            Assert.True((target() - before).Length() > 0.05f);
            Assert.True((target() - panel.mFinger!.Position).Length() < 0.03f, $"{target()} {panel.mFinger.Position}");
        }
    }

    [Fact]
    public void A_line_that_breaks_while_the_first_battle_stands_still_leads_back_into_it()
    {
        Arrive(knownGuides: 0);
        GoIntoBattle();
        Play("wait Fingertip");
        Assert.Equal(0, Clock.Scale);
        StopServer();
        Play("wait ReLogin");
        Begin(knownGuides: 0);
        Play("""
            click BtnReLogin
            wait Fingertip
            wait 1
            """);
        Assert.Equal(1, Clock.Scale);
        FightAgain();
    }

    [Fact]
    public void Who_goes_from_the_first_line_up_back_to_the_map_sees_no_finger_there_and_is_led_on_in_the_next_one()
    {
        Arrive(knownGuides: 0);
        GoToLineUp();
        Play("""
            key Escape
            wait no TeamToPrepare
            wait Fingertip
            wait 0.5
            click at 748,34
            click Sources/FunctionItem
            click BtnFight
            wait TeamToPrepare
            wait Fingertip
            key Escape
            wait no TeamToPrepare
            wait 1
            wait no Fingertip
            click BtnFight
            wait TeamToPrepare
            wait Fingertip
            key Escape
            wait no TeamToPrepare
            key Enter
            wait TeamToPrepare
            wait 1
            wait Fingertip
            click at Fingertip
            wait 0.5
            click at Fingertip
            wait Start
            wait 0.5
            drag at Start to Goal
            wait Fingertip
            key Escape
            wait no TeamToPrepare
            wait 1
            wait no Fingertip
            """);
    }

    [Fact]
    public void Who_leaves_while_the_view_is_on_its_way_finds_the_finger_on_its_target()
    {
        var guides = GuideManager.GetInstance();
        Arrive((1 << (int)GuideBattle2) - 1);
        Until(() => GuideManager.IsRunning(GuideBattle2, 2) && guides.IsPending(guides.DoStep));
        Play("""
            click at 748,34
            click Uses/FunctionItem
            wait 1
            key Escape
            wait Fingertip
            wait 0.5
            click at Fingertip
            wait TeamToPrepare
            """);
    }

    [Fact]
    public void Who_looks_at_another_job_in_the_first_line_up_is_shown_again_whom_to_choose()
    {
        Arrive(knownGuides: 0);
        GoToLineUp();
        Play("""
            click at 300,300
            wait 0.5
            click at 300,300
            wait 0.5
            click at 300,300
            wait 0.5
            click at 283,488
            wait 0.5
            click at Fingertip
            """);
        Until(() => TeamToPrepareSgl.GetInstance().IsChosen(GuideHeroes.Boulder));
    }

    [Fact]
    public void A_line_that_breaks_in_the_first_line_up_leaves_the_player_free_to_go_on()
    {
        Arrive(knownGuides: 0);
        GoToLineUp();
        var loads = TileMapEditorManager.GetInstance().Loads;
        ZqNetworkManager.GiveUp();
        Until(() => TileMapEditorManager.GetInstance().Loads > loads && GuideManager.IsRunning(GuideBattle1, 1));
        Play("""
            wait no Fingertip
            click PrepareHeroItem
            wait 0.5
            click BtnStart
            wait HeroSkill
            """);
    }

    [Theory]
    [InlineData(GuideBattle1, false)]
    [InlineData(GuideBattle1, true)]
    [InlineData(GuideBattle2, false)]
    [InlineData(GuideBattle2, true)]
    public void A_lesson_counts_although_the_line_or_the_program_ends_with_it(enGuide battle, bool isKilled)
    {
        Folders.Data = ServerData;
        var isOver = false;
        PBNetworkWrapper.mRecvEvent += message => isOver |= message.iCmd == GAMECMD.CMD_FINISH_GAME;
        if (battle == GuideBattle1)
        {
            Arrive(knownGuides: 0);
            GoIntoBattle();
            Play("""
                wait Fingertip
                wait 0.5
                click at Fingertip
                """);
        }
        else
        {
            Arrive((1 << (int)battle) - 1);
            Until(() => TileMapEditorManager.GetInstance().IsOpen);
            var player = GameManager.GetInstance().GetActor()!;
            var heroes = player.GetSubSystem<TankSystem>()!;
            heroes.SendSaveTankReq(
                heroes.GetOwnedHeroes().ConvertAll(hero => new TankInfoCommander { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID }),
                enSaveCommanderType.enSaveCommanderType_Normal);
            player.GetSubSystem<PlayerSystem>()!.SendPVECreateRoomRequest(1, 1, "");
        }

        Until(() => isOver);
        if (isKilled)
        {
            RestartGame(isKilled: true);
            StartGame();
        }
        else
        {
            ZqNetworkManager.GiveUp();
            Play("""
                wait DraskResult
                click BtnHome
                """);
        }

        Play("wait BtnBattle");
        Until(() => GuideManager.IsRunning(battle + 1));
        Assert.Equal(2, GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPVENodeID);
    }

    [Fact]
    public void A_battle_that_is_over_before_its_lesson_is_fought_again_with_the_same_heroes()
    {
        Arrive(knownGuides: 0);
        GoIntoBattle();
        Play("wait 2");
        var battle = World.First<UIBattle>()!;
        battle.OnExitPVEBattleClick();
        Assert.Null(World.First<UIMessageBoxScript>());
        Play("""
            key Escape
            wait "Leave the islands for today?"
            key Escape
            """);
        battle.HanldFinishGame(enClickType.enType_YES);
        Play("""
            wait DraskResult
            click BtnHome
            wait Fingertip
            wait 1
            """);
        FightAgain();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_home_is_pointed_at_until_it_grows_or_the_player_does_something_else(bool follows)
    {
        Arrive(FirstHour);
        Play("""
            click BtnBattle
            click BtnFight
            click BtnStart
            wait DraskResult
            click BtnHome
            wait Fingertip
            wait 1
            """);
        Play(follows
            ? """
              click BtnEdit
              wait no Fingertip
              key Escape
              wait Fingertip
              wait 0.3
              click at Fingertip
              click Season
              wait SeasonRewardView
              wait no Fingertip
              key Escape
              wait Fingertip
              click BtnFold
              wait BtnUnfold
              wait 0.3
              click at Fingertip
              wait BtnLvUp
              click BtnEdit
              wait no Fingertip
              key Escape
              wait Fingertip
              wait 0.3
              click at Fingertip
              wait BtnBegin
              wait 0.3
              click at Fingertip
              """
            : """
              click Fold
              click BtnBag
              wait 1
              key Escape
              """);
        Play("wait RoleDialog");
        Assert.Equal(follows, TileMapEditorManager.GetInstance().BaseHandler!.Upgrading);
        Assert.True(GuideManager.IsRunning(GuideShop, 1));
    }

    [Theory]
    [InlineData(GuideBlackSmith, "PimmBlackSmith")]
    [InlineData(GuideFightTeam, "JoinFightTeam")]
    [InlineData(GuideExpedition, "Expedition")]
    [InlineData(GuideMoonTemple, "RoleResonate")]
    [InlineData(GuideExotic, "PimmForeignLand")]
    public void What_opens_is_introduced_at_its_building(enGuide guide, string screen)
    {
        Arrive(GuideManager.AllGuides & ~(1 << (int)guide));
        var function = PlayerFactory.GetInstance().GetFunctionOpenItem((int)GuideManager.FunctionOf(guide)!)!;
        Rise(Cells.Ints(function.mOpenCondition)[1]);
        Play($"""
            wait Anywhere
            wait 1.2
            click Anywhere
            wait Fingertip
            click Season
            wait SeasonRewardView
            wait no Fingertip
            key Escape
            wait Fingertip
            wait 0.7
            click at Fingertip
            wait {screen}
            click Anywhere
            """);
        Assert.Equal(GuideManager.AllGuides, GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGuideStep);
    }

    [Fact]
    public void In_the_arena_the_player_chooses_defenders_before_attacking()
    {
        Arrive(GuideManager.AllGuides & ~(1 << (int)GuideArena));
        Rise(level: 8);
        Play("""
            wait Anywhere
            wait 1.2
            click Anywhere
            wait Fingertip
            wait 0.7
            click at Fingertip
            wait PimmArena
            click Anywhere
            wait Fingertip
            wait 0.7
            click at Fingertip
            wait TeamToPrepare
            click Anywhere
            wait no Anywhere
            """);
        Assert.True(GuideManager.IsRunning(GuideArena, 6));
        Play("""
            click PrepareHeroItem
            wait 0.3
            click BtnStart
            wait no TeamToPrepare
            click Anywhere
            """);
        Assert.Equal(GuideManager.AllGuides, GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mGuideStep);
    }

    [Fact]
    public void Who_looks_for_wood_or_bushes_is_led_to_them_until_the_next_touch()
    {
        Arrive(GuideManager.AllGuides);
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        foreach (var place in new[] { enFunctionOpen.KEY_FUNCTION_COLLECT_WOOD, enFunctionOpen.KEY_PLACE_BUSHES })
        {
            CoinInfoPanel.JumpToFunction((int)place);
            Play("""
                wait Fingertip
                wait 1
                click at Fingertip
                wait no Fingertip
                """);
            var kinds = Cells.Ints(PlayerFactory.GetInstance().GetFunctionOpenItem((int)place)!.mFindElements);
            Assert.Contains(TileMapEdit.GetBlockId(TileMapEditorManager.GetInstance().CurBlock!), kinds);
        }
    }

    [Fact]
    public void Pim_speaks_once_of_what_the_player_comes_upon()
    {
        const int Egg = 561;
        Arrive(GuideManager.AllGuides & ~(1 << (int)GuideBlackSmith));
        Play("""
            wait "Merge three eggs, and somebody looks out."
            click Anywhere
            wait no BattleGuideChat
            """);
        Assert.NotNull(TileMapEditorManager.GetInstance().CreateBlock(Egg));
        Assert.True(TileMapEditorManager.GetInstance().UICombine(Egg, 4));
        Play("""
            wait "Five of a kind make two. Four make one, and one is left over."
            click Anywhere
            wait no BattleGuideChat
            """);
        foreach (var creature in TileMapEditorManager.GetInstance().GetAllPimms().Values)
        {
            creature.m_curEnergy = 0;
        }

        TileMapEditorManager.GetInstance().m_SleepBlocks.Clear();
        Play("""
            wait "A Pimm without energy needs a bed."
            click Anywhere
            wait "Build a Pimm house."
            key Escape
            wait no BattleGuideChat
            """);
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        profile.mGold = profile.mGoldMax;
        Play("""
            wait "Full stores? Build something large."
            key Enter
            wait no BattleGuideChat
            """);
        foreach (var hero in Own.Heroes!.GetOwnedHeroes())
        {
            hero.iCurQuilty = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PIMM_HEROLEVEL);
        }

        Play("""
            wait "Heroes can take a Pimm of their own people along. Open “Heroes”, choose one, and touch “Companion”."
            click Anywhere
            wait no BattleGuideChat
            wait 6
            """);
        Assert.False(RoleDialogSgl.HasInstance());
    }

    private void Begin(int knownGuides) => StartServer(options => options with { KnownGuides = knownGuides, Time = new GameTime() });

    private void Arrive(int knownGuides)
    {
        Begin(knownGuides);
        StartNew();
    }

    private void Rise(int level)
    {
        Until(() => TileMapEditorManager.GetInstance().IsOpen);
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPlayerLevel = level;
        GuideManager.GetInstance().CheckGuide();
    }

    private void HearWelcome() => Play("""
        wait Anywhere
        click Anywhere
        wait 0.3
        click Anywhere
        """);

    private void Merge() => Play("""
        wait Goal
        wait 0.7
        drag at Start to Goal
        wait Fingertip
        click at Fingertip
        """);

    private void GoToLineUp()
    {
        HearWelcome();
        Merge();
        Play("""
            click "All right"
            click Anywhere
            """);
        Merge();
        Play("""
            click Anywhere
            wait Fingertip
            wait 1
            click at Fingertip
            wait TeamToPrepare
            wait Fingertip
            wait 0.5
            """);
    }

    private void GoIntoBattle()
    {
        GoToLineUp();
        Play("""
            click at Fingertip
            wait 0.5
            click at Fingertip
            wait Start
            wait 0.5
            drag at Start to Goal
            wait Fingertip
            wait 0.5
            click at Fingertip
            wait HeroSkill
            """);
    }

    private void FightAgain()
    {
        Play("""
            click at Fingertip
            wait TeamToPrepare
            wait Fingertip
            wait 0.5
            """);
        Assert.True(GuideManager.IsRunning(GuideBattle1, 5));
        Play("""
            click at Fingertip
            wait HeroSkill
            """);
    }
}

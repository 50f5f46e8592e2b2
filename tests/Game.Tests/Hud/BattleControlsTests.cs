using System.Xml.Linq;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Hud;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Hud;

public sealed class BattleControlsTests : SignsTest
{
    [Fact]
    public void A_big_skill_waits_for_anger_and_ends_with_its_hero()
    {
        var button = Templates.Create("HeroSkill", Root)!.Get<HeroSkillControlItemScript>()!;
        button.SetDisplay(Friend);
        MakeAngry(99);
        button.OnUseSkill();
        Assert.Equal((false, false), (button.mMaxAngerEffect!.Active, button.mEffectClick!.Active));

        MakeAngry(100);
        Assert.True(button.mMaxAngerEffect.Active);

        // Nobody listens in a recording.
        CurrentGame.Now.mIsPlayback = true;
        button.OnUseSkill();
        Assert.True(button.mMaxAngerEffect.Active);
        CurrentGame.Now.mIsPlayback = false;
        button.OnUseSkill();
        Assert.Equal((false, true), (button.mMaxAngerEffect.Active, button.mEffectClick.Active));

        // The hero has heard it, and waits for somebody whom the skill would hit.
        Host.Frames(Clock.FramesPerSecond / 2);
        Assert.Equal((false, true), (button.mMaxAngerEffect.Active, button.mWanted!.Active));
        MakeAngry(0);
        Assert.False(button.mWanted.Active);
        MakeAngry(100);
        Assert.True(button.mMaxAngerEffect.Active);
        button.OnUseSkill();

        Tank(Friend).SetHP(0, enClientAtt.enClientAtt_HP);
        Host.Frames(2);
        button.OnUseSkill();
        Assert.Equal((false, false, false), (button.mSpriteHeroBg!.Usable, button.mEffectClick.Active, button.mWanted.Active));

        void MakeAngry(int anger)
        {
            Tank(Friend).ChangeAttDataList([new() { iPropID = enClientAtt.enClientAtt_CurAnger, iIntValue = anger }]);
            Host.Frames(2);
        }
    }

    [Fact]
    public void A_hero_who_is_stopped_while_it_is_blinded_uses_no_skill_before_both_are_over()
    {
        const int Stopped = 302, Blinded = 305;
        var button = Templates.Create("HeroSkill", Root)!.Get<HeroSkillControlItemScript>()!;
        button.SetDisplay(Friend);
        Tank(Friend).AddBuffEffect(new() { iBuffID = Blinded });
        Tank(Friend).AddBuffEffect(new() { iBuffID = Stopped });
        Tank(Friend).RemoveBuffEffect(Stopped);
        Assert.True(button.mBanUseSkill!.Active);
        Tank(Friend).RemoveBuffEffect(Blinded);
        Assert.False(button.mBanUseSkill.Active);
    }

    [Fact]
    public void A_mine_waits_for_longer_while_the_tank_is_late()
    {
        var button = Template.Read("Mines", new XElement("MineButton"), Templates.Kit, (_, fault) => Assert.Fail(fault)).Create(Root).Get<MineButtonScript>()!;
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_SKILLCOUNT_CHG,
            scSkillChg = new() { szSkillList = { new SkillInfo { iSkillID = 75, iCount = 2 } } },
        });
        Host.Frames(2);
        Assert.Equal(0, button.mWait!.Fill);

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_SKILL_CD_CHG,
            scSkillCDChg = new() { szChgSkillCDList = { new SKillCDInfo { iSkillID = 75, iCDTime = 4000 } } },
        });
        Host.Frames(2);
        Assert.InRange(button.mWait.Fill, 0.4f, 0.5f);
    }

    [Theory]
    [InlineData(9_350, "350/1,000", 0.35f)]
    [InlineData(10_000, "10,000", 1)]
    [InlineData(12_350, "12,350", 1)]
    public void The_way_to_a_bosss_next_chest_ends_with_the_last_one(int damage, string text, float way)
    {
        var counter = Root.Add<BattleBossDemageScript>();
        (counter.mLabelDemage, counter.mProgressDemage2) = (Root.Add<Label>(), Root.Add<ProgressBar>());
        counter.mDemageLimit = 1000;
        counter.SetDisplay(damage);
        Assert.Equal((text, way), (counter.mLabelDemage.Text, counter.mProgressDemage2.Value));
    }

    [Fact]
    public void Nobody_waits_for_a_thing_that_somebody_else_has_taken()
    {
        const int Kit = 90, Other = 91;
        var clock = Template.Read(
            "Pickup", XElement.Parse("""<Panel script="PickupClock"><DeployClock bind="mClock"/></Panel>"""), Templates.Kit, (_, fault) => Assert.Fail(fault))
            .Create(Root).Get<PickupClock>()!.mClock!;
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_PICKITEM_STATE,
            scPickitemState = new() { iState = enPickItemState.enPickItemState_Begin, iBaseIDHandle = Kit, iTimeToPick = 1500 },
        });

        // It only shows over a tank on the field, and these stand on none.
        clock.BeginCountDown(iGroupID: 1, fDuration: 1.5f, bFriend: true);
        TakeAway(Other);
        Assert.True(clock.Object.Active);
        TakeAway(Kit);
        Assert.False(clock.Object.Active);

        static void TakeAway(int thing) =>
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_SCENEENTITY_DISAPPEAR, scSceneEntityDisApp = new() { delEntityList = { thing } } });
    }

    [Fact]
    public void The_count_to_the_start_is_over_when_the_room_says_so_and_go_stays_for_a_moment()
    {
        FightCountDownSgl.GetInstance().Open(3);
        Host.Frames(Clock.FramesPerSecond / 2);
        Assert.Equal("3", World.First<FightCountDown>()!.mCountDown!.Text);
        FightCountDownSgl.GetInstance().Open(0);
        Host.Frames(2);
        FightCountDownSgl.GetInstance().Open(0);
        Host.Frames(Clock.FramesPerSecond / 2);
        Assert.Equal("Go!", World.First<FightCountDown>()!.mCountDown!.Text);
        Host.Frames(Clock.FramesPerSecond);
        Assert.False(FightCountDownSgl.HasInstance());
    }

    [Fact]
    public void A_switch_says_beside_itself_what_it_does()
    {
        var bar = Template.Read("Heroes", new XElement("HeroBar"), Templates.Kit, (_, fault) => Assert.Fail(fault)).Create(Root).Get<HeroSkillControlScript>()!;
        Host.Frames(2);
        bar.OnAutoFightClick();
        var bubble = World.First<InfoShowScript>()!;
        Assert.Equal("Auto", bubble.mLabelTitle!.Text);
        Assert.InRange(Interface.ToScreen(bubble.mRootObj!.Position).X, Screen.Width * 0.7f, Screen.Width);

        // Nobody reads it in less.
        Host.Frames(3 * Clock.FramesPerSecond);
        Assert.True(InfoShowSgl.HasInstance());
    }

    [Theory]
    [InlineData(RoomSide.enRoomSide_Blue, 3, 8)]
    [InlineData(RoomSide.enRoomSide_Red, 8, 3)]
    public void The_own_sides_fruits_lie_on_the_left(RoomSide own, int left, int right)
    {
        Tank(Own).mLocalPlayerBase!.iSide = own;
        var score = Template.Read("Score", new XElement("CollectScore"), Templates.Kit, (_, fault) => Assert.Fail(fault))
            .Create(Root).Get<CollectProgressScript>()!;
        Host.Frames(2);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_UPDATE_TEAMSCORTE, scUpdateTeamScore = new() { iBlueScore = 3, iRedScore = 9 } });
        Assert.Equal((left, right), (score.mBlueFruitProgresses.Count(fruit => fruit.Active), score.mRedFruitProgresses.Count(fruit => fruit.Active)));
    }

    [Fact]
    public void What_is_left_of_a_tank_counts_when_it_has_flown_to_whoever_has_beaten_it()
    {
        var score = Template.Read("Score", new XElement("ScrapScore"), Templates.Kit, (_, fault) => Assert.Fail(fault))
            .Create(Root).Get<DraskProgressScript>()!;
        Host.Frames(2);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_DEATH, scDeath = new() { entityHandle = Foe, killerHandle = Own } });
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_UPDATE_TEAMSCORTE, scUpdateTeamScore = new() { iBlueScore = 2, iRedScore = 1 } });
        Assert.Equal((0, 0), Shown());
        Host.Frames(3 * Clock.FramesPerSecond);
        Assert.Equal((2, 1), Shown());

        // Two beaten at once can be more than there are places.
        score.SetDisplay(score.mBlueDiamondObjs.Length + 1, 1);
        Assert.Equal((score.mBlueDiamondObjs.Length, 1), Shown());

        (int, int) Shown() => (score.mBlueDiamondObjs.Count(place => place.Active), score.mRedDiamondObjs.Count(place => place.Active));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(60)]
    public void A_fight_that_is_skipped_is_covered_until_its_result_comes_however_soon(int frames)
    {
        FightSkipSgl.GetInstance().Open();
        Host.Frames(frames);
        Assert.NotNull(World.First<FightSkipScript>());
        FightSkipSgl.OnCloseAnimation();
        Host.Frames(Clock.FramesPerSecond);
        Assert.Null(World.First<FightSkipScript>());
    }

    [Theory]
    [InlineData(2)]
    [InlineData(1)]
    public void Time_goes_on_as_fast_as_before_a_big_skill_in_the_arena(int speed)
    {
        CurrentGame.Now.mArenaFight = true;
        Clock.Scale = speed;
        var field = new SceneObject("CommanderManager").Add<CommanderManager>();
        field.SetSuperSkillMaskState(true);
        field.SetSuperSkillMaskState(true);
        Assert.Equal(0, Clock.Scale);
        field.SetSuperSkillMaskState(false);
        Assert.Equal(speed, Clock.Scale);

        field.SetSuperSkillMaskState(true);
        field.Object.DestroyNow();
        Assert.Equal(speed, Clock.Scale);
    }

    [Fact]
    public void A_battle_that_broke_off_while_it_was_built_lets_the_player_out()
    {
        TankActorManager.mCacheMsgList =
            [new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = new() { result = new() { iGameResult = enGameResule.enGameResule_Draw } } }];
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        Host.Frames(2);
        Assert.True(battle.bIsFinish);
    }

    [Fact]
    public void A_result_that_comes_late_takes_the_place_of_the_one_without_rewards()
    {
        _ = new SceneObject("UIBattle", Root).Add<UIBattle>();
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_FINISH_GAME, scFinishGame = new() });
        Host.Frames(16 * Clock.FramesPerSecond);
        Assert.True(World.First<PimmBattleResultScript>()!.mNoRewardObj!.Active);
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = new() { result = new() { iGetGold = 5, segment = new() } } });
        Host.Frames(5 * Clock.FramesPerSecond);
        Assert.False(World.First<PimmBattleResultScript>()!.mNoRewardObj!.Active);
    }

    [Fact]
    public void Whoever_stops_waiting_for_the_next_battle_comes_home_with_what_the_last_one_has_brought()
    {
        CurrentGame.Now.mFromLogo = false;
        _ = new SceneObject("Entry", Root).Add<BattleEntry>();
        _ = new SceneObject("UIBattle", Root).Add<UIBattle>();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_TEAMQUEUE);
        Assert.Null(Scenes.Coming);

        // The player's things are there.
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT);
        Assert.Equal("UILogin", Scenes.Coming);
    }

    [Fact]
    public void The_cards_of_both_players_stand_between_a_duel_and_its_result()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        var cards = new SceneObject("Cards", Root) { Active = false }.Add<ScoreResultScript>();
        new SceneObject("UIBattle", Root).Add<UIBattle>().mScoreResult = cards;
        var finish = new CMD_GAME_FINISH_SC { result = new() { segment = new() } };
        finish.memberList.Add(new());
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish });
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal((true, false), (cards.Object.Active, PimmBattleResultSgl.HasInstance()));
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal((false, true), (cards.Object.Active, PimmBattleResultSgl.HasInstance()));
    }

    [Fact]
    public void A_clock_stands_over_a_post_until_its_guard_is_back()
    {
        var clocks = new SceneObject("GuardClocks", Root).Add<GuardClocks>();
        clocks.mClocks = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Clock", clocks.Object) { Active = false }.Add<UIDeploy>())];

        // Whoever guards nothing doesn't come back either.
        Beat(-1);
        Beat(1);
        Assert.Equal([false, true, false], clocks.mClocks.Select(clock => clock.Object.Active));
        Host.Frames(4 * Clock.FramesPerSecond);
        Assert.DoesNotContain(clocks.mClocks, clock => clock.Object.Active);

        // Where pictures are slow, he can be there before the clock has gone round.
        Beat(1);
        var appear = new CMD_NPC_APPEAR_SC();
        appear.szNpcList.Add(new() { iFortressID = 1 });
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_NPC_APPEAR, scNpcAppear = appear });
        Assert.DoesNotContain(clocks.mClocks, clock => clock.Object.Active);

        static void Beat(int post) =>
            PBNetworkWrapper.OnRecvLocalPackage(
                new() { iCmd = GAMECMD.CMD_FORTRESS_NPC_RELIVETIME, scFortressNpcReliveTime = new() { fortressId = post, iReliveTime = 3 } });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_waits_for_a_tap_on_its_words_or_a_card_and_then_shows_what_to_drag(bool tapsCard)
    {
        var (_, guide) = BeginCardLesson();

        if (tapsCard)
        {
            GameManager.GetInstance().CreateActorFromNet("Rosie");
            var commander = GameManager.GetInstance().GetActor()!.GetSubSystem<CommanderSystem>()!;
            commander.tankCommanderList.AddRange([new() { iTankID = 1 }, new() { iTankID = 3 }, new() { iTankID = 5 }]);
            commander.curEnergy = 9;
            (CurrentGame.Now.mIsGuideBattle, CurrentGame.Now.mFightRule) = (true, RoomGameRule.enRoomGameRule_Commander);
            var deck = Templates.Create("CardDeck", Root)!.Get<DraskCommanderScript>()!;
            Host.Frames(2);
            deck.SetDisplay();
            Host.Frames(2 * Clock.FramesPerSecond);
            deck.mTankItemList[1].OnBtnClick();

            // The lesson is about the first card, but this one is in his hand already.
            Assert.Equal((false, true), (IsCarried(2), IsCarried(1)));

            bool IsCarried(int slot)
            {
                var card = Interface.ToScreen(deck.mTankItemList[slot].Object.Position);
                Devices.Press(card);
                Host.Frame();
                Devices.Move(card + new Vector2(0, 40));
                Host.Frame();
                var isCarried = commander.chooseState;
                Devices.Release(card);
                Host.Frame();
                return isCarried;
            }
        }
        else
        {
            guide.OnChatClick();
        }

        Host.Frames(2 * Clock.FramesPerSecond + 8);
        var hint = guide.mUIBattleGuideItemArray[8];
        Assert.Equal((false, true), (guide.mChatObj!.Active, hint.Object.Active));

        // The hand begins at the card, also the first time.
        Assert.NotEqual(Vector3.Zero, hint.mPoint!.LocalPosition);
        Assert.Equal(hint.mPoint.Get<UIFingerAnimation>()!.mStartObj!.Position, hint.mPoint.Position);
    }

    [Fact]
    public void Whoever_plays_a_card_at_once_isnt_shown_how_any_more()
    {
        var (battle, guide) = BeginCardLesson();
        guide.OnChatClick();
        Host.Frames(Clock.FramesPerSecond);

        // The hero is on the field.
        battle.DoBattleGuideStep(13);
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal((true, false), (guide.mChatObj!.Active, guide.mUIBattleGuideItemArray[8].Object.Active));

        // At double speed nobody reads faster.
        Clock.Scale = 2;
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal(UIBattleGuide.GetStepStr(15), guide.mChatLabel!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_ends_with_the_battle_or_the_line_also_in_the_middle(bool lineBreaks)
    {
        var (battle, guide) = BeginCardLesson();
        guide.OnChatClick();
        if (lineBreaks)
        {
            battle.OpenReLogin();
        }
        else
        {
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_FINISH_GAME, scFinishGame = new() });
        }

        Host.Frames(3 * Clock.FramesPerSecond);
        Assert.Equal((false, false), (guide.Object.IsShown, guide.mUIBattleGuideItemArray[8].Object.Active));
    }

    private (UIBattle Battle, UIBattleGuide Guide) BeginCardLesson()
    {
        CardLesson.Begin(hasWords: true);
        UINetTipsSgl.Hidden();
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        var guide = battle.mBattleGuide = Template.Read("Guide", new XElement("BattleGuide"), Templates.Kit, (_, fault) => Assert.Fail(fault))
            .Create(Root).Get<UIBattleGuide>()!;
        battle.DoBattleGuideStep(11);
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal((true, 11), (guide.mChatObj!.Active, battle.mGuideStep));
        return (battle, guide);
    }

    [Fact]
    public void A_battle_among_friends_leaves_the_speed_that_was_chosen_for_levels()
    {
        GameManager.GetInstance().CreateActorFromNet("Rosie");
        Answer(isInLevel: true, isFast: true);
        Answer(isInLevel: false, isFast: false);
        Assert.Equal(0, Preferences.GetInt(GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mUUID + LocalConstKey.x2GameTime, 1));

        static void Answer(bool isInLevel, bool isFast)
        {
            CurrentGame.Now.m_bClientGame = isInLevel;
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, scTankGamectrl = new() { bDoubleGameSpeed = isFast } });
        }
    }

    [Theory]
    [InlineData(9, false, true)]
    [InlineData(0, false, false)]
    [InlineData(9, true, false)]
    public void A_card_is_dragged_onto_the_field_when_there_is_energy_for_it_and_the_finger_is_not_lost(int energy, bool losesFocus, bool isPlayed)
    {
        GameManager.GetInstance().CreateActorFromNet("Rosie");
        var commander = GameManager.GetInstance().GetActor()!.GetSubSystem<CommanderSystem>()!;
        commander.tankCommanderList.Add(new() { iTankID = 1 });
        commander.curEnergy = energy;
        List<EventArgs_CommanderDrag> steps = [];
        var deck = Templates.Create("CardDeck", Root)!.Get<DraskCommanderScript>()!;
        deck.Listen(GlobalEventDef.EVENT_MAP_COMMANDER_TIEM_DRAG, (_, args) => steps.Add((EventArgs_CommanderDrag)args!));
        Host.Frames(2);
        deck.SetDisplay();
        Host.Frames(2 * Clock.FramesPerSecond);

        var card = Interface.ToScreen(deck.mTankItemList[0].Object.Position);
        Devices.Press(card);
        Host.Frame();
        for (var i = 1; i < 8; i++)
        {
            Devices.Move(card + new Vector2(0, i * 20));
            Host.Frame();
        }

        // Meanwhile the room answers for the card before.
        var reply = new CMD_USE_COMMANDER_TANK_SC { iIndex = 1, iEnergy = energy };
        reply.lstReadyTank.AddRange(commander.tankCommanderList);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, scUseCommanderTank = reply });
        if (losesFocus)
        {
            Device.FocusChanged.Tell(false);
        }

        Devices.Release(card + new Vector2(0, 160));
        Host.Frame();
        Assert.Equal(isPlayed, steps is [{ state: eMapEditDragState.eMEDS_Start }, .., { state: eMapEditDragState.eMEDS_End, position.Y: > 0 }]);
        Assert.Equal(energy > 0, steps.Count > 0);
        Assert.False(commander.chooseState);
    }

    /// <summary>Whoever thinks better of it drops the card onto the hand again.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(200, true)]
    public void A_spell_reaches_the_whole_field_but_not_what_the_hand_covers(int above, bool isCast)
    {
        const int Hailstorm = 81;
        GameManager.GetInstance().CreateActorFromNet("Rosie");
        var camera = new SceneObject("MainCamera", new SceneObject("CommanderManager")) { Position = new Vector3(6, 20, 12), Angles = new Vector3(90, 0, 0) };
        camera.Add<Camera>();
        var map = new SceneObject("Map") { Active = false };
        map.Add<TileMap>().m_mapInfoFile = "crystals";
        map.Active = true;
        new SceneObject("Placer").Add<CardPlacer>();
        var deck = Templates.Create("CardDeck", Root)!;
        Host.Frames(2);
        var finger = Interface.ToScreen(deck.Position) + new Vector2(0, above);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_COMMANDER_TIEM_DRAG, new EventArgs_CommanderDrag(
            Hailstorm, eMapEditDragState.eMEDS_End, Type_CommanderItem.Type_Skill,
            eCommanderOperationMode.eCommanderOperationMode_Drag, 0, new Vector3(finger, 0)));
        Assert.Equal(isCast, GameManager.GetInstance().GetActor()!.GetSubSystem<CommanderSystem>()!.m_PreSendUseReqPosition.ContainsKey(0));
    }

    /// <summary>Only a card that plays itself flies to its place before the next one is dealt.</summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1)]
    public void While_cards_play_themselves_a_dragged_one_is_gone_at_once(bool flies, int shown)
    {
        GameManager.GetInstance().CreateActorFromNet("Rosie");
        var commander = GameManager.GetInstance().GetActor()!.GetSubSystem<CommanderSystem>()!;
        commander.tankCommanderList.Add(new() { iTankID = 1 });
        commander.curEnergy = 9;
        var (profile, battle) = (GameManager.GetInstance().GetActor()!.GetPlayInfoData()!, new SceneObject("UIBattle", Root).Add<UIBattle>());
        profile.mPlayerLevel = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_LEVEL_PVEHOST) - 1;
        battle.OnDelegateBtnClick();
        Assert.False(battle.bIsDelegate); // Beginners play theirs.
        profile.mPlayerLevel++;
        battle.OnDelegateBtnClick();
        Assert.True(battle.bIsDelegate);
        new SceneObject("MainCamera", new SceneObject("CommanderManager")).Add<Camera>();
        var deck = Templates.Create("CardDeck", Root)!.Get<DraskCommanderScript>()!;
        Host.Frames(2);
        deck.SetDisplay();
        Host.Frames(2 * Clock.FramesPerSecond);
        if (flies)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_CARD, new EventArgs_RobotPlayCardInfo(1, 0, Vector3.One));
        }

        var reply = new CMD_USE_COMMANDER_TANK_SC { iEnergy = 7 };
        reply.lstReadyTank.Add(new() { iTankID = 3 });
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, scUseCommanderTank = reply });
        Assert.Equal((shown, reply.iEnergy), (deck.mTankItemList[0].GetItemId(), commander.curEnergy));
        Host.Frames(Clock.FramesPerSecond);
        Assert.Equal(3, deck.mTankItemList[0].GetItemId());
    }
}

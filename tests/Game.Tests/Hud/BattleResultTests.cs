using System.Xml.Linq;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Hud;

public sealed class BattleResultTests : SignsTest
{
    private readonly PlayInfoData _profile;

    public BattleResultTests()
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        _profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
    }

    [Fact]
    public void A_battle_is_booked_once_however_often_it_is_shown()
    {
        (_profile.mIron, _profile.mMedalCount) = (10, 4);
        var finish = new CMD_GAME_FINISH_SC { result = new() { iIron = 30, iMedalCount = 6, segment = new() { iPlayerLevel = 2, iPlayerExp = 5 } } };
        DraskBattleResultSgl.GetInstance().Open(finish);
        DraskBattleResultSgl.GetInstance().Open(finish);
        Assert.Equal((40, 10, 2), (_profile.mIron, _profile.mMedalCount, _profile.mPlayerLevel));

        DraskBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() });
        Assert.Equal(2, _profile.mPlayerLevel);
    }

    [Fact]
    public void Gold_that_comes_twice_is_told_as_one_sum()
    {
        var more = $"{(int)enAwardType.enAwardType_Prop}#{(int)enPropId.enPropId_Gold}#20";
        DraskBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() { iGetGold = 30, strAward = more, segment = new() } });
        Assert.Equal(50, Assert.Single(World.FindAll<DraskBagItemScript>()).mDate!.mOwnCount);
    }

    [Fact]
    public void A_new_hero_waits_for_whoever_leaves_the_result_at_once()
    {
        const int Moss = 13;
        DraskBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() { strAward = $"{Moss}" } });
        DraskBattleResultSgl.Hidden();
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Contains(Moss, PlayerNews.Now.NewHeroes);
    }

    [Fact]
    public void The_result_of_teams_is_still_open_below_a_new_level()
    {
        DraskBattleResultSgl.GetInstance().Open(
            new CMD_GAME_FINISH_SC { result = new() { iAddExp = 10, segment = new() { iPlayerLevel = 2, iPlayerExp = 5 } } });
        var result = World.First<DraskBattleResultScript>()!;
        Host.Frames(6 * Clock.FramesPerSecond);
        Assert.False(result.Object.IsShown);
        World.First<PimmBattleResultScript>()!.OnBack();
        Host.Frames(2);
        Assert.Equal((true, true), (result.Object.IsShown, UIRootCacheManager.GetInstance().Peek() is not null));
    }

    [Fact]
    public void A_result_below_a_new_level_goes_with_the_battle_too()
    {
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        DraskBattleResultSgl.GetInstance().Open(
            new CMD_GAME_FINISH_SC { result = new() { iAddExp = 10, segment = new() { iPlayerLevel = 2, iPlayerExp = 5 } } });
        Host.Frames(6 * Clock.FramesPerSecond);
        battle.Object.DestroyNow();
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Fact]
    public void Experience_tells_each_level_once_and_ends_once()
    {
        var bar = new SceneObject("Bar", Root).Add<DraskResultExpProgressScript>();
        (bar.mLabelLevel, bar.mWaitTime) = (new SceneObject("Level", bar.Object).Add<Label>(), 0);
        var (first, ends) = (PlayerFactory.GetInstance().GetExpItem(1)!.mPlayerExp, 0);
        bar.PlayAnimation(first - 10, first + 10, () => ends++);
        Host.Frames(5 * Clock.FramesPerSecond);
        Assert.Equal(("2", 1, true), (bar.mLabelLevel.Text, ends, PimmBattleResultSgl.HasInstance()));

        // Beyond the last level there is nothing to tell.
        PimmBattleResultSgl.PopHidden();
        var last = PlayerFactory.GetInstance().GetTotalExpByLevelAndCurExp(PlayerFactory.GetInstance().GetMaxExpItem()!.mID + 1, 0);
        bar.PlayAnimation(last, last + 1000d, () => ends++);
        Host.Frames(5 * Clock.FramesPerSecond);
        Assert.Equal((2, false), (ends, PimmBattleResultSgl.HasInstance()));
    }

    [Fact]
    public void Experience_counts_up_to_all_that_was_gained()
    {
        var bar = new SceneObject("Bar", Root).Add<DraskResultExpProgressScript>();
        (bar.mLabelAddValue, bar.mWaitTime) = (new SceneObject("Gained", bar.Object).Add<Label>(), 0);
        foreach (var gained in new[] { 24, 25, 28, 32, 35, 40 })
        {
            bar.PlayAnimation(78, 78 + gained, null);
            Host.Frames(4 * Clock.FramesPerSecond);
            Assert.EndsWith($"+{gained}", bar.mLabelAddValue.Text, StringComparison.Ordinal);
        }
    }

    [Fact]
    public void A_win_that_a_full_disk_cant_keep_says_so_and_leads_to_no_next_battle()
    {
        CurrentGame.Now.mPVEFight = true;
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_FINISH_GAME,
            scFinishGame = new() { gameResult = { new() { iSide = RoomSide.enRoomSide_Blue, iScore = 3 } } },
        });
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_DiskFull } });
        Host.Frames(2 * Clock.FramesPerSecond);
        var screen = World.First<PimmBattleResultScript>()!;
        Assert.Equal(
            ("The disk is full. This battle will count when there is room.", true, false),
            (screen.mNoRewardObj!.Get<Label>()!.Text, screen.mOnceAgainObj!.Object.Active, screen.mNextObj!.Active));
        Assert.True(battle.IsPending(BattleReport.SendAgain));
    }

    [Fact]
    public void Whoever_cant_begin_the_next_battle_for_an_error_can_go_on_from_the_result()
    {
        _ = BattleEntry.GetInstance();
        PimmBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC());
        var way = World.First<PimmBattleResultScript>()!.Object.Ensure<WayOn>();
        CurrentGame.Now.m_bClientGame = true;
        Assert.Equal((true, false), (way.Take(isBattle: true), way.Take(isBattle: false)));
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ROOM_START });

        // The field of the last battle is still there, and would take the next request.
        Assert.Equal((true, false), (way.Take(isBattle: false), CurrentGame.Now.m_bClientGame));
    }

    [Theory]
    [InlineData(GAMECMD.CMD_QUERY_ASSETS)]
    [InlineData(GAMECMD.CMD_QUERY_SEGMENT)]
    public void Whoever_is_kept_from_home_by_an_error_asks_again(GAMECMD question)
    {
        var entry = BattleEntry.GetInstance();
        WayHome.Expect();
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = question });
        Assert.True(entry.IsPending(WayHome.AskAgain));
    }

    [Theory]
    [InlineData(2, true, false, false)]
    [InlineData(2, false, true, true)]
    [InlineData(17, false, true, false)]
    public void A_win_fills_the_chest_and_a_level_that_opens_something_calls_to_the_hall(int level, bool isLed, bool goesOn, bool hasDot)
    {
        _profile.mGuideStep = isLed ? 0 : GuideManager.AllGuides;
        (_profile.mPlayerLevel, _profile.mMedalCount, _profile.mChestList) = (level - 1, 4, [new() { iChestId = 151, iMedalToOpen = 30 }]);
        CurrentGame.Now.mPVEFight = true;
        var finish = new CMD_GAME_FINISH_SC { result = new() { iMedalCount = 3, iAddExp = 10, segment = new() } };
        finish.memberList.Add(new() { strUUID = _profile.mUUID, iPlayerLV = level });
        PimmBattleResultSgl.GetInstance().Open(finish);
        var screen = World.First<PimmBattleResultScript>()!;
        Host.Frames(6 * Clock.FramesPerSecond);
        Assert.Equal(("7", $"{level}", false), (screen.mDraskBattleChestItem!.mWinpointNum!.Text, screen.mLabelCurrentLevel!.Text, screen.mBattleObj!.Active));

        // What the battle has brought can be read again. Only whoever is led through his first steps can't fight on.
        screen.OnBack();
        Assert.Equal(
            (true, goesOn, goesOn, hasDot),
            (screen.mBattleObj.Active, screen.mOnceAgainObj!.Object.Active, screen.mNextObj!.Active, screen.mHomeDot!.Active));
        _profile.mChestList[0].iMedalToOpen = 7;
        screen.OnBattleChestClick();
        Assert.Contains("It's full", World.First<InfoShowScript>()!.mLabelContext!.Text);
    }

    [Fact]
    public void Of_two_new_levels_each_tells_what_it_opens_and_the_way_leads_there()
    {
        const int Opens = 16, OpensNothing = 17;
        (CurrentGame.Now.mPVEFight, _profile.mPlayerLevel) = (true, Opens - 1);
        var finish = new CMD_GAME_FINISH_SC { result = new() { iAddExp = PlayerFactory.GetInstance().GetExpItem(Opens)!.mPlayerExp + 10, segment = new() } };
        finish.memberList.Add(new() { strUUID = _profile.mUUID, iPlayerLV = OpensNothing });
        PimmBattleResultSgl.GetInstance().Open(finish);
        var screen = World.First<PimmBattleResultScript>()!;
        foreach (var (level, doors, says) in new[] { (Opens, 1, "New!"), (OpensNothing, 0, "More room: heroes +2, Pimms +1") })
        {
            Host.Frames(6 * Clock.FramesPerSecond);
            Assert.Equal(
                ($"{level}", doors, says),
                (screen.mLabelCurrentLevel!.Text, screen.mUnLockGrid!.Children.Count, screen.mLabelUnLockFunctionDes!.Text));
            screen.OnBack();
        }

        Assert.Equal((true, false), (screen.mBattleObj!.Active, screen.mOnceAgainObj!.Object.Active));
    }

    [Fact]
    public void The_arena_shows_both_levels_and_tells_of_a_new_one()
    {
        (CurrentGame.Now.mArenaFight, _profile.mPlayerLevel) = (true, 12);
        _ = new SceneObject("UIBattle", Root).Add<UIBattle>();
        var finish = new CMD_GAME_FINISH_SC { result = new() { iGameResult = enGameResule.enGameResule_Fail } };
        finish.memberList.Add(new() { strUUID = _profile.mUUID, iPlayerLV = 13, iPeerPlayerLV = 9 });
        PimmBattleResultSgl.GetInstance().Open(finish);
        var screen = World.First<PimmBattleResultScript>()!;
        Assert.Equal(("Level 13", "Level 9"), (screen.mLabelLevel!.Text, screen.mLabelLevel2!.Text));

        Host.Frames(2);
        Assert.Equal(("13", false), (screen.mLabelCurrentLevel!.Text, screen.mArenaObj!.IsShown));
        screen.OnBack();
        Assert.True(screen.mArenaObj.IsShown);
    }

    [Theory]
    [InlineData(BattleKinds.CardMap, false, "3 : 0")]
    [InlineData(1, false, "2 : 1")]
    [InlineData(1, true, "Hugo gave up.")]
    public void A_duel_tells_stars_where_it_is_for_towers_and_else_beaten_heroes(int map, bool hasGivenUp, string score)
    {
        var game = CurrentGame.Now;
        (game.mPVELevelID, game.mFightRule, game.mMapID) = (0, RoomGameRule.enRoomGameRule_Commander, map);
        var finish = new CMD_GAME_FINISH_SC { result = new() { iSelfSide = RoomSide.enRoomSide_Red, iRedScore = 3, segment = new() } };
        finish.memberList.Add(new() { strUUID = "hugo", strPlayerName = "Hugo", iKillCount = 1, bHasGivenUp = hasGivenUp });
        finish.memberList.Add(new() { strUUID = _profile.mUUID, iScore = 3, iKillCount = 2 });
        PimmBattleResultSgl.GetInstance().Open(finish);
        var shown = World.First<PimmBattleResultScript>()!.mDuelScore!;
        Assert.Equal((score, true), (shown.Text, shown.Object.Active));
    }

    [Theory]
    [InlineData(0, false, "Rooms", "friends")]
    [InlineData(0, true, "Home", "home")]
    [InlineData(7, false, "Home", "home")]
    public void The_way_home_says_where_it_leads(int level, bool isChampionship, string name, string picture)
    {
        (CurrentGame.Now.mPVELevelID, CurrentGame.Now.mChampionship) = (level, isChampionship ? new() : null);
        DraskBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() { segment = new() } });
        var result = World.First<DraskBattleResultScript>()!;
        Assert.Equal((name, picture), (result.mLabelHome!.Text, result.mIconHome!.Image));
        WayOn.ReturnToRooms();
        Assert.Equal(name == "Rooms", CoinInfoPanel.functionID == (int)enFunctionOpen.KEY_PLACE_CUSTOM_GAME);
    }

    [Theory]
    [InlineData(1, 1, false, "Tied on tanks")]
    [InlineData(0, 0, false, "Neither beat a tank")]
    [InlineData(1, 1, true, "Hugo gave up")]
    [InlineData(2, 1, false, null)]
    public void The_result_says_why_somebody_comes_first_where_the_numbers_dont(int own, int others, bool hasGivenUp, string? reason)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_OnePKOne;
        var finish = new CMD_GAME_FINISH_SC { result = new() { iRank = 1, segment = new() } };
        finish.memberList.Add(new() { strUUID = _profile.mUUID, iRank = 1, iKillCount = own, iDeadCount = others });
        finish.memberList.Add(new() { strPlayerName = "Hugo", iRank = 2, iKillCount = others, iDeadCount = own, bHasGivenUp = hasGivenUp });
        DraskBattleResultSgl.GetInstance().Open(finish);
        var label = World.First<DraskBattleResultScript>()!.mReason!;
        Assert.Equal(reason is not null, label.Object.Active);
        Assert.StartsWith(reason ?? "", label.Text, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(enGameResule.enGameResule_Win, 2, false, true)]
    [InlineData(enGameResule.enGameResule_Win, 1, false, false)]
    [InlineData(enGameResule.enGameResule_Fail, 2, false, false)]
    [InlineData(enGameResule.enGameResule_Win, 2, true, true)]
    public void To_fight_again_means_the_next_battle_of_a_championship_as_long_as_there_is_one(enGameResule result, int place, bool isAgain, bool goesOn)
    {
        CurrentGame.Now.mChampionship = new() { iResult = (int)result, iCurRank = place, bIsAgain = isAgain };
        DraskBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() { segment = new() } });
        var screen = World.First<DraskBattleResultScript>()!;
        Assert.Equal(goesOn, screen.mOnceAgainObj!.Active);

        // The others have begun it while he was reading.
        Host.Frame();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_CHAMPIONSHIP_INVITE, new EventArgs_ChampionshipInvite(new() { bIsOver = true }));
        Assert.False(screen.mOnceAgainObj.Active);
    }

    [Theory]
    [InlineData(31, true, null)]
    [InlineData(5, false, 25)]
    public void A_chest_opens_when_it_is_full_and_else_has_a_price(int medals, bool opens, int? price)
    {
        var chest = Templates.Create("BattleChests", Root)!.GetBelow<BattleChestScript>()!;
        chest.SetDisplay(new ChestItem { iChestId = 151, iMedalToOpen = 30 }, medals, justWon: 0);
        var counted = Math.Min(medals, 30);
        Assert.Equal((opens, counted / 30f, counted), (chest.mIsCanOpen, chest.mProgressBar!.Value, (int)chest.mLabelValue!.Shown));

        chest.OnChestClick();
        Assert.Equal(price is not null, UIMessageBoxSgl_New.HasInstance());
        chest.SetDisplay(new ChestItem { iChestId = 151 }, 0, justWon: 0);
        Assert.Equal(1, chest.mProgressBar.Value);
    }

    [Theory]
    [InlineData(12, 1)]
    [InlineData(5, 0.5f)]
    public void The_bar_of_a_chest_goes_with_its_medals(int medals, float end)
    {
        var chest = Templates.Create("BattleChests", Root)!.GetBelow<BattleChestScript>()!;
        chest.SetDisplay(new ChestItem { iChestId = 151, iMedalToOpen = 10 }, medals, justWon: 4);
        Host.Frames(3 * Clock.FramesPerSecond / 2);
        Assert.InRange(chest.mProgressBar!.Value, ((medals - 4) / 10f) + 0.01f, end - 0.01f);
        Assert.Equal(chest.mLabelValue!.Shown / 10, chest.mProgressBar.Value, 0.05);
        Host.Frames(Clock.FramesPerSecond);
        Assert.Equal(end, chest.mProgressBar.Value);
    }

    [Fact]
    public void No_chest_calls_itself_full_before_it_is_there()
    {
        var rest = new ChestItem { iChestId = -1, iMedalToOpen = 30, iChestLeftSec = 60 };
        (_profile.mMedalCount, _profile.mChestList) = (40, [rest]);
        CurrentGame.Now.mPVEFight = true;
        PimmBattleResultSgl.GetInstance().Open(new CMD_GAME_FINISH_SC { result = new() { iMedalCount = 3, segment = new() } });
        Host.Frames(6 * Clock.FramesPerSecond);
        World.First<PimmBattleResultScript>()!.OnBattleChestClick();
        Assert.Contains("when the time is up", World.First<InfoShowScript>()!.mLabelContext!.Text);

        var chest = Templates.Create("BattleChests", Root)!.GetBelow<BattleChestScript>()!;
        chest.SetDisplay(rest, 40, justWon: 0);
        chest.OnChestClick();
        Assert.True(SampleTipsSgl.HasInstance());
    }

    [Fact]
    public void A_touch_on_a_row_silences_that_player_and_nobody_else()
    {
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        battle.mEmojiChatItem = Template.Read("EmotionLine", new XElement("EmotionLine"), Templates.Kit, (_, fault) => Assert.Fail(fault))
            .Create(Root).GetBelow<UIEmojiChatItem>(hidden: true);
        var panel = Templates.Create("BattleRank", Root)!.Get<UIRank>()!;
        Host.Frame();
        panel.SetDisplay([new() { mHandleID = Foe, mRankName = "Glacier" }, new() { mHandleID = Own, mRankName = "Rosie" }], Own);
        foreach (var row in panel.mRankItemArray)
        {
            row.OnSilence();
        }

        Assert.Equal((false, true, true), (Shows(Foe), Shows(Friend), Shows(Own)));
        panel.mRankItemArray[0].OnSilence();
        Assert.True(Shows(Foe));

        // Whoever only watches has no row, but his lines can be touched.
        Assert.True(ShowsLine("MOSS"));
        battle.mEmojiChatItem!.OnTouch();
        Assert.Equal((false, true), (ShowsLine("MOSS"), ShowsLine("FERN")));

        // Nobody can silence the game.
        Assert.True(Hear(
            new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_FriendHasLeft, strErrorMsg = "MOSS" } }));

        bool Shows(int sender) => Hear(new() { iCmd = GAMECMD.CMD_EMOTION, scEmotion = new() { iMotionID = 1, entityHandle = sender } });

        bool ShowsLine(string writer) => Hear(new()
        {
            iCmd = GAMECMD.CMD_DANMU_UPDATE,
            scDanmuUpdate = new() { szMsgList = { new() { strUUID = writer, strNickName = writer, strMessage = "Boo!" } } },
        });

        bool Hear(SCMessage message)
        {
            battle.mEmojiChatItem!.Object.Active = false;
            PBNetworkWrapper.OnRecvLocalPackage(message);
            return battle.mEmojiChatItem.Object.Active;
        }
    }

    [Fact]
    public void Whoever_watches_gets_a_refused_line_back_and_hears_so()
    {
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        battle.mStandsLine = new SceneObject("StandsLine", Root).Add<InputField>();
        battle.mStandsLine.Value = "Go, Moss!";
        battle.OnStandsLineClick();
        Assert.Equal("", battle.mStandsLine.Value);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_SEND_DANMU, scSendDanmu = new() { iResult = 1, strMsg = "Go, Moss!" } });
        Assert.Equal(("Go, Moss!", true), (battle.mStandsLine.Value, SampleTipsSgl.HasInstance()));
    }

    [Fact]
    public void The_ranking_keeps_empty_places_and_its_switches_are_kept()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_OnePKOne;
        var panel = Templates.Create("BattleRank", Root)!.Get<UIRank>()!;
        panel.SetDisplay([new() { mHandleID = Foe, mRankName = "Glacier", mIntegral = -3 }], Own);
        Assert.Equal([("1", "0", true), ("2", "", true), ("3", "", false), ("4.", "", false), ("5.", "", false), ("6.", "", false)],
            panel.mRankItemArray.Select(row => (row.mRank!.Text, row.mKillAndDeath!.Text, row.Object.Active)));

        Host.Frame();
        panel.OnSettingEvent();
        panel.OnSoundUnOpenEvent();
        Assert.Equal((1, enRankTap.enRankTap_RANK), (Preferences.GetInt("BattleMute"), panel.mTankTap));
        panel.OnSettingEvent();
        panel.OnAudioUnOpenEvent();
        Assert.False(ZqAudioSgl.GetInstance().isBGMOpen);

        panel.OnSettingEvent();
        Assert.Equal((true, false), (panel.mGoLiveObj!.IsShown, panel.mIsLiveObj!.IsShown));
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_ENABLE_LIVE, scEnableLive = new() { iResult = (int)ErrorCode.en_ErrorCode_WatchNotInGame } });
        Assert.Equal(("That battle is over", true), (World.First<SampleTipsScript>()!.mContext!.Text, panel.mGoLiveObj.IsShown));
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_ENABLE_LIVE, scEnableLive = new() });
        Assert.Equal((false, true), (panel.mGoLiveObj.IsShown, panel.mIsLiveObj.IsShown));
        Devices.Press(Key.Escape);
        Host.Frame();
        CurrentGame.Now.mWatch = true;
        panel.OnEmojiEvent();
        Assert.Equal(enRankTap.enRankTap_RANK, panel.mTankTap);
    }
}

using Pimm.Client;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Battle;

/// <summary>Two players arrange a battle. One of them sees the game, the other one is only a connection.</summary>
public sealed class RoomJourneyTests : JourneyTest
{
    private const int Beach = 14, Orchard = 2;

    /// <summary>Some click twice on everything.</summary>
    [Fact]
    public void The_second_of_two_quick_clicks_begins_no_battle_and_opens_nothing_else()
    {
        using var friend = Begin();
        Play("""
            click at BtnCreate twice
            wait BtnBegin
            wait 0.5
            wait RoomSeats
            key Escape
            wait no RoomSeats
            key Escape
            wait BtnFight
            wait 0.5
            click at BtnFight twice
            wait 0.5
            wait TeamToPrepare
            key Escape
            wait BtnFight
            wait 0.5
            click at BtnBack twice
            wait 0.5
            click BtnBattle
            """);
        Assert.False(CurrentGame.Now.mPVEFight);
    }

    [Fact]
    public void Friends_fight_behind_a_code_and_once_again_and_whoever_closes_the_game_is_back_on_the_field()
    {
        using var friend = Begin();
        var gold = Profile.mGold;
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Commander, Beach, code: 123));
        Play("""
            click BtnJoin
            key Digit1
            key Digit2
            key Digit4
            key Enter
            expect SampleTips "Wrong password. Ask the host for it."
            wait 4
            click BtnJoin
            key Digit1
            key Digit2
            key Digit3
            key Enter
            wait RoomSeats
            expect RoomSeats "Moss"
            expect RoomSeats "Rosie"
            """);
        friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
        Until(IsOnField);
        Assert.True(CurrentGame.Now is { m_bClientGame: false, mPVEFight: false, mRoomID: -1 });
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        Play("""
            expect DraskResult "Victory!"
            expect DraskResult "Just for the fun of it"
            click BtnAgain
            expect WaitVS "Waiting for Moss"
            """);
        friend.Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander, iRoomType = RoomType.RoomType_MatchRoom },
        });
        friend.Send(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE });
        Until(() => World.First<UIWaitVS>() is null);
        Until(IsOnField);

        // So is somebody whose computer has slept for long.
        Device.Paused.Tell(1000);
        Until(() => Scenes.IsLoaded("UILogo"));
        Until(IsOnField);

        RestartGame(isKilled: true);
        StartGame();
        Until(IsOnField);

        // An invitation that comes now waits until the player is back.
        using var other = MeetFighter("Thorn");
        other.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 123));
        other.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Until(() => Own.Profile!.mNotifyFriendInvatateData is not null);
        Play("""
            wait 1
            click BtnExit
            wait 0.5
            click BtnYes
            """);
        Until(HasResult);
        Play("""
            expect DraskResult "Defeat"
            click BtnHome
            wait CreateGame
            expect InvatationMessageBox "Thorn"
            """);
        other.Send(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        Play("""
            wait no InvatationMessageBox
            expect SampleTips "Thorn isn't waiting any more"
            """);

        // A new room is for those of the last battle.
        Play("click BtnCreate");
        Until(() => friend.Receive().scNotifyFriendInvate is { strInviteFriendName: "Rosie" });
        Assert.Equal(gold, Profile.mGold);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_wants_cards_again_reads_that_he_waits_for_cards_and_is_back_at_the_rooms_when_he_likes_or_reads_why(bool isFull)
    {
        using var friend = Begin();
        FightWith(friend, RoomGameRule.enRoomGameRule_Commander, BattleKinds.CardMap);
        Until(IsOnField);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        Play("""
            click BtnAgain
            wait WaitVS
            """);
        Assert.Equal("Battle with cards", World.First<UIWaitVS>()!.mLabelMode!.Text);
        if (isFull)
        {
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, scQuitTeamQueue = new() });
            PBNetworkWrapper.OnRecvLocalPackage(
                new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_NoBattlefield } });
        }

        Play($"""
            {(isFull ? "" : "click BtnCancel")}
            wait CreateGame
            {(isFull ? "expect SampleTips \"All battlefields are taken\"" : "")}
            """);
    }

    [Fact]
    public void Fight_again_leads_to_a_friend_who_has_opened_another_kind_of_battle_meanwhile()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        friend.Send(new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = -1, bIsHome = true } });
        friend.Send(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        Play("""
            expect BtnAgain "Moss: Fruit race"
            click BtnAgain
            expect RoomSeats "Moss"
            expect RoomSeats "Rosie"
            """);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_asked_about_strangers_any_more_once_his_friend_invites_him(bool hasWaited)
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        if (hasWaited)
        {
            Play("""
                click BtnAgain
                wait WaitVS
                """);
        }

        GoHome(friend);
        Play($"""
            {(hasWaited ? "" : "click BtnAgain")}
            wait "Nobody from your last battle is here any more. Fight somebody else?"
            """);
        friend.Send(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        Play($"""
            wait no MessageBox
            {(hasWaited ? "click \"Count me in\"" : "expect BtnAgain \"Moss: Fruit race\"\nclick BtnAgain")}
            expect RoomSeats "Moss"
            expect RoomSeats "Rosie"
            """);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_wants_strangers_once_his_friend_has_gone_waits_for_them(bool hasJustPressed)
    {
        // A friend who goes while the player hears that he waits for him.
        TestClient? friend = null;
        PBNetworkWrapper.mRecvEvent += message =>
        {
            if (hasJustPressed && message.scCreateRoom is { iRoomType: RoomType.RoomType_MatchRoom })
            {
                hasJustPressed = false;
                GoHome(friend!);
            }
        };
        using var other = friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        if (!hasJustPressed)
        {
            GoHome(friend);
        }

        Play("""
            click BtnAgain
            wait "Nobody from your last battle is here any more. Fight somebody else?"
            wait 1
            click BtnYes
            expect WaitVS "Looking for opponents"
            """);
    }

    [Fact]
    public void Fight_again_stays_with_a_friend_who_has_just_fought_when_another_one_asks()
    {
        using var friend = Begin();
        using var other = Meet("Thorn");
        Own.Profile!.SendFollowRequest(other.Account, true);
        FightWith(friend);
        Until(IsOnField);
        other.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        other.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Until(() => Own.Profile!.mNotifyFriendInvatateData is not null);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        Play("expect BtnAgain \"Fight again\"");
    }

    [Fact]
    public void Fight_again_leads_to_a_friend_who_has_asked_while_the_player_fought_neighbours()
    {
        using var friend = Begin();
        Own.Profile!.SendFollowRequest(friend.Account, true);
        Play("""
            click BtnCreate
            click BtnBegin
            """);
        Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true });
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        friend.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Play("""
            click BtnExit
            click BtnYes
            expect BtnAgain "Moss: Fruit race"
            click BtnAgain
            expect RoomSeats "Moss"
            expect RoomSeats "Rosie"
            """);
    }

    [Fact]
    public void Whoever_loses_the_line_in_a_duel_finds_the_fallen_of_both_sides_fallen()
    {
        using var friend = Begin(heroes: [5, 10]);
        FightWith(friend);
        Until(IsOnField);
        Until(() => Heroes() == 8);
        Until(() => Heroes() <= 6);
        var (cards, (left, right), before) = (Cards(), Strengths(), TankActorManager.GetLocalPlayer());

        ZqNetworkManager.GiveUp();
        Until(() => IsOnField() && TankActorManager.GetLocalPlayer() != before);
        Play("wait 0.5");
        Assert.Equal(cards.Select(card => card.Art), Cards().Select(card => card.Art));
        Assert.DoesNotContain(cards.Zip(Cards()), card => card.Second.IsAlive && !card.First.IsAlive);
        Assert.InRange(Strengths().Left, 0, left + 0.05f);
        Assert.InRange(Strengths().Right, 0, right + 0.05f);

        static int Heroes() => TankActorManager.GetAllTank().Count(tank => tank is { mNPC: true, mNPCType: 0 });

        static List<(string? Art, bool IsAlive)> Cards() => World.FindAll<HeroSkillControlItemScript>()
            .ConvertAll(card => (card.mTextureHeroInfo!.Object.Get<Picture>()?.Image, card.mSpriteHeroBg!.Usable));

        static (float Left, float Right) Strengths() => World.First<DraskCommanderInfoScript>() is { } top
            ? (top.mLeftPvEProgressScript!.mSpriteProgress!.Value, top.mRightPvEProgressScript!.mSpriteProgress!.Value)
            : default;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_loses_the_line_while_the_field_is_being_loaded_comes_to_the_field(int frames)
    {
        using var friend = Begin();
        FightWith(friend);
        Until(() => TankActorManager.mScJoinMsg is not null);
        Host.Frames(frames);
        ZqNetworkManager.GiveUp();

        // The first field may stand before the battle has let him in again.
        Until(() => LoginManager.GetInstance().mLoginState == enLoginState.enLoginState_Game
            && PBNetworkWrapper.GetSocketState() == SocketState.Connected && IsOnField());
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
    }

    [Fact]
    public void Nobody_sees_a_field_without_its_ground()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(() => !Scenes.IsLoaded("UILogin"));
        Assert.True(Scenes.IsLoaded("UILoading"));
    }

    [Fact]
    public void Who_leaves_while_the_field_is_being_loaded_is_named_once_it_stands()
    {
        using var friend = Begin();
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        Play("""
            click BtnJoin
            wait RoomSeats
            """);
        UIGetFocusBoxSgl.GetInstance().Open("somebody");
        friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
        Until(() => TankActorManager.mCacheMsgList is not null && World.Find(UIRoots.Screens) is null);

        // Who it is was asked in the room.
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, scPlayerInfo = new() { actorBaseInfo = new() { strUUID = "somebody" }, accountSegmentInfo = new() } });
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_ERROR_MSG,
            scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_FriendHasLeft, strErrorMsg = "Moss" },
        });
        Until(() => World.FindAll<Label>().Any(static label => label.Text?.Contains("Moss has left the battle", StringComparison.Ordinal) == true));
        Assert.DoesNotContain(Faults, static fault => fault.Contains("rootObj", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_gives_up_just_when_the_line_breaks_has_given_up()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        var before = TankActorManager.GetLocalPlayer();

        ZqNetworkManager.GiveUp();
        UIBattle.GetInstance().HanldFinishGame(enClickType.enType_YES);
        Until(HasResult);
        Play("expect DraskResult \"Defeat\"");
        Assert.NotEqual(before, TankActorManager.GetLocalPlayer());
    }

    [Fact]
    public void Nobody_has_to_wait_in_a_battle_for_a_server_that_stays_away()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        StopServer();
        Play("""
            expect SampleTips "The connection is gone"
            wait no NetTips
            click BtnExit
            click BtnYes
            """);
        Until(() => Device.IsQuitting);
    }

    [Fact]
    public void Whoever_has_given_up_the_last_battle_fights_the_next_one_though_the_line_breaks_before_it()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        UIBattle.GetInstance().HanldFinishGame(enClickType.enType_YES);
        Until(HasResult);

        // Before that he can want no other battle, and the next greeting is that of the second one.
        friend.Hear(GAMECMD.CMD_GAME_FINISH);
        Play("""
            click BtnAgain
            wait WaitVS
            """);
        friend.Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander, iRoomType = RoomType.RoomType_MatchRoom },
        });
        friend.Hear(GAMECMD.CMD_FAST_JOINGAME);

        ZqNetworkManager.GiveUp();
        Until(() => World.First<UIWaitVS>() is null && (IsOnField() || HasResult()));
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        Play("expect DraskResult \"Victory!\"");
    }

    [Fact]
    public void Whoever_waits_for_a_friend_when_the_line_breaks_still_fights_with_him()
    {
        using var friend = Begin();
        FightWith(friend);
        Until(IsOnField);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Until(HasResult);
        Play("""
            click BtnAgain
            wait WaitVS
            """);
        var isBack = false;
        PBNetworkWrapper.mRecvEvent += message => isBack |= message.scTeamQueue is not null;

        ZqNetworkManager.GiveUp();
        Until(() => isBack);
        friend.Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander, iRoomType = RoomType.RoomType_MatchRoom },
        });
        Until(() => World.First<UIWaitVS>() is null && IsOnField());
    }

    [Fact]
    public void An_upgrade_can_still_be_chosen_after_the_line_has_broken()
    {
        using var friend = Begin();
        FightWith(friend, RoomGameRule.enRoomGameRule_Team, Orchard);
        Until(() => Offer().Count > 0);
        var (offer, before) = (Offer(), TankActorManager.GetLocalPlayer());

        ZqNetworkManager.GiveUp();
        Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true } now && now != before);
        Until(() => Offer().Count > 0);
        Assert.Equal(offer, Offer());

        static List<string?> Offer() =>
            World.First<UpgradeChoiceScript>() is { mChoiceObj: { Active: true } } choice ? choice.mNames.ConvertAll(name => name.Text) : [];
    }

    [Fact]
    public void An_invitation_stands_for_the_code_in_both_directions()
    {
        using var friend = Begin();
        var player = GameManager.GetInstance().GetActor()!;

        // Whoever is told what there is to do isn't asked until he has read it.
        UILoginGuideSgl.GetInstance().Open(UILoginGuideSgl.FirstSteps);
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 123));
        friend.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Until(() => player.GetSubSystem<PlayerSystem>()!.mNotifyFriendInvatateData is not null);
        Play("""
            wait 1
            click BtnEnough
            expect InvatationMessageBox "Come and join: Fruit race"
            click "Count me in"
            wait RoomSeats
            expect RoomSeats "Moss"
            click "Moss"
            wait GetFocusBox
            click BtnFollow
            expect BtnFollow "Following"
            key Escape
            wait no GetFocusBox
            click BtnSide
            click Hero2
            """);
        Until(() => friend.Receive().scChangeTeamSide is not null);
        Until(() => friend.Receive().scRoomOtherSelectTank is not null);
        Play("""
            key Escape
            wait CreateGame
            """);

        player.GetSubSystem<PlayerSystem>()!.SendFollowRequest(friend.Account, true);
        Play("""
            click TypeTeam
            click Switch
            click BtnCreate
            click BtnInvite
            click BtnChat
            expect SampleTips "Moss is invited."
            """);
        SCMessage heard;
        do
        {
            heard = friend.Receive();
        }
        while (heard.scNotifyFriendInvate is null);
        friend.Send(new()
        {
            iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE,
            csAnswerFriendInvate = new() { iRoomID = heard.scNotifyFriendInvate.iRoomID, strInviteFriendUID = Profile.mUUID, strRoomOwnerUUID = Profile.mUUID },
        });

        // The list for inviting is still open, and says who is there. Its other ways would close the room, if they led anywhere.
        Until(() => World.First<DraskSocialItemScript>()?.mTalkIcon?.Image == "check");
        Play("""
            click BtnClans
            wait FunctionLockPanel
            key Escape
            wait no FunctionLockPanel
            """);
        Profile.mPlayerLevel = OpeningRules.Level(GameRes.Tables, (int)enFunctionOpen.KEY_FUNCTION_UNION);
        Play("""
            click BtnClans
            wait "That takes you out of the room. Go anyway?"
            key Escape
            wait no MessageBox
            """);
        Play("""
            key Escape
            expect RoomSeats "Moss"
            click BtnKick
            click "Send away"
            """);
        Until(() => friend.Receive().scQuitRoom is { bForceLeave: true });
        Play("""wait no "Moss" """);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_invites_somebody_who_practises_hears_at_once_that_he_fights(bool hasBegun)
    {
        using var friend = Begin();
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        if (hasBegun)
        {
            Practise();
        }
        else
        {
            // Whoever waits for an answer isn't disturbed.
            UINetTipsSgl.Show();
        }

        friend.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Until(() => Own.Profile!.mNotifyFriendInvatateData is not null);
        if (!hasBegun)
        {
            Practise();
        }

        Until(() => friend.Receive().scErrorMsg is { iErrorCode: ErrorCode.en_ErrorCode_FriendFights, strErrorMsg: "Rosie" });
        Play("""
            click BtnExit
            click BtnYes
            click BtnHome
            click "Count me in"
            expect RoomSeats "Moss"
            """);

        void Practise()
        {
            CardLesson.Begin(hasWords: false);
            Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true });
        }
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Commander, Beach, "DraskResult")]
    [InlineData(RoomGameRule.enRoomGameRule_Team, Orchard, "DraskBattleResult")]
    public void A_friend_is_watched_to_the_end_and_knows_it(RoomGameRule rule, int map, string result)
    {
        using var friend = Begin();
        Own.Profile!.SendFollowRequest(friend.Account, true);
        friend.Ask(new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = Profile.mUUID, bIsFollow = true } });
        DraskSocial2Sgl.GetInstance().Open();
        friend.Ask(Create(rule, map, code: 0));
        friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
        Until(() => friend.Receive().scFastJoinGame is not null);
        friend.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });

        // The open list hears of it by itself.
        Play("click BtnWatch");
        Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true });
        Assert.True(CurrentGame.Now.mWatch);
        Assert.Equal("Moss", TankActorManager.GetLocalPlayer()!.GetName());
        Play("expect Out \"You are watching Moss\"");
        Until(() => friend.Receive().scSpectatorCount is { iPlayerWatchCount: 1 });
        var places = TankActorManager.GetAllTank().Where(tank => tank.mNPC || rule == RoomGameRule.enRoomGameRule_Team)
            .Select(tank => (Tank: tank, tank.Object.Position)).ToList();
        Until(() => places.Count(known => !known.Tank.Exists() || known.Tank.Object.Position != known.Position) > places.Count / 2);
        Play("""
            wait no "Your team"
            key Escape
            wait AIMessageBox
            """);
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Play($"""
            expect {result} "Moss has lost"
            wait no AIMessageBox
            wait no BtnAgain
            wait no "Nothing to carry home this time"
            click BtnHome
            wait BtnBattle
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void Whoever_is_alone_watches_neighbours_and_is_home_when_the_line_breaks_or_he_has_seen_enough()
    {
        using var friend = Begin();
        for (var neighbour = 1; neighbour <= 30; neighbour++)
        {
            Own.Profile!.SendFollowRequest(Neighbours.IdOf(neighbour), true);
        }

        Play("wait 1");
        Watch();
        Until(() => TankActorManager.GetAllTank().Exists(tank => tank.GetHp() < tank.GetMaxHp()));
        ZqNetworkManager.GiveUp();
        Until(() => Scenes.IsLoaded("UILogin"));
        Play("""
            wait BtnBattle
            wait 3
            wait no SampleTips
            """);
        Watch();
        Play("""
            type StandsLine "Go!"
            key Enter
            key Escape
            expect AIMessageBox "Stop watching?"
            key Enter
            wait no AIMessageBox
            click BtnOut
            wait BtnBattle
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));

        void Watch()
        {
            DraskSocial2Sgl.GetInstance().Open();
            Until(() => World.FindAll<FriendWays>().Exists(ways => ways.mWatchObj is { Active: true }));
            World.FindAll<FriendWays>().First(ways => ways.mWatchObj is { Active: true }).OnWatch();
            Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true });
            Until(() => TankActorManager.GetAllTank().Count(tank => !tank.mNPC) > 1);
        }
    }

    [Fact]
    public void Football_has_a_board_of_its_own_and_its_result_introduces_the_others()
    {
        using var friend = Begin();
        Play("""
            click TypeTeam
            click "Football"
            click BtnCreate
            wait RoomSeats
            click Hero2
            click BtnBegin
            """);
        Until(() => TankActorManager.GetAllTank().Count == 6);
        Assert.Equal(6, TankActorManager.GetAllTank().DistinctBy(tank => tank.mTankID).Count());
        Play("""
            expect GoalBoard "0"
            wait no FightCountDown
            click BtnTalk
            wait "Cover me!"
            wait no "Take the post!"
            click "Cover me!"
            """);
        Until(() => World.First<UIEmojiChatItem>()?.mName?.Text?.Contains("Cover me!", StringComparison.Ordinal) == true);
        Play("""
            click BtnExit
            wait 0.5
            click BtnYes
            wait DraskBattleResult
            """);
        World.FindAll<DraskBattleResultItemScript>().First(row => row.mPlayerName!.Text != Profile.mName).OnHeadClick();
        Play("""
            wait GetFocusBox
            click "Like"
            expect BtnLike "Liked"
            """);
    }

    private void OpenBoard()
    {
        Profile.mPlayerLevel = 9;
        Play("""
            click TypeTeam
            click BtnRight until BtnDraw
            click BtnDraw
            wait Hint
            """);
    }

    [Fact]
    public void A_field_is_drawn_and_friends_fight_on_it_and_once_more()
    {
        using var friend = Begin();
        OpenBoard();
        Play("""
            drag at 420,590 to 420,100
            wait Fault
            drag right 420,300 to 420,340
            wait no Fault
            click BtnSave
            wait BtnFight
            click BtnFight
            expect RoomSeats "Field of Rosie"
            """);
        friend.Send(new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = CurrentGame.Now.mRoomID } });
        Play("""
            expect RoomSeats "Moss"
            click BtnBegin
            """);
        Until(() => TankActorManager.GetAllTank().Count == 6);
        var field = CurrentGame.Now.m_strDIYMap;
        Assert.Equal(32, field.Split(',', '\n').Count(static tile => tile == "12"));
        Assert.Equal(field, FieldOf(friend));
        Assert.Equal(Profile.mUUID, CurrentGame.Now.mDIYMapPlayerUUID);

        // The friend is the first who wants another battle.
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Play("""
            wait no FightCountDown
            click BtnExit
            wait 0.5
            click BtnYes
            wait DraskBattleResult
            """);
        friend.Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_DIYChampionship, iRoomType = RoomType.RoomType_MatchRoom },
        });
        Play("click BtnAgain");
        Assert.Equal(field, FieldOf(friend));

        static string FieldOf(TestClient player) => player.Hear(heard => heard.scFastJoinGame).strDIYMap;
    }

    [Fact]
    public void Whatever_leads_away_from_a_drawing_asks_first_and_a_host_hears_who_stays_with_it()
    {
        using var friend = Begin();
        OpenBoard();
        Play("""
            drag at 420,590 to 420,400
            wait no Hint
            """);
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        friend.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = Profile.mUUID } });
        Play("""
            click "Count me in"
            wait "Leave without saving?"
            key Escape
            """);
        Until(() => friend.Receive().scErrorMsg is { iErrorCode: ErrorCode.en_ErrorCode_FriendSaysNo });

        friend.Send(new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = Profile.mUUID, bIsFollow = true } });
        Play("""
            click ChatNotice
            wait PlayerInfo
            wait no NetTips
            click BtnGuest
            wait "Leave without saving?"
            key Escape
            wait no MessageBox
            key Escape
            wait no PlayerInfo
            wait DrawingBoard
            """);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_HERO);
        Play("""
            wait "Leave without saving?"
            click BtnYes
            wait no DrawingBoard
            """);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_PVE);
        Play("wait WorldMap");
    }

    [Fact]
    public void Whoever_comes_home_for_a_room_that_has_closed_reads_so()
    {
        using var friend = Begin();
        Own.Profile!.mAcceptedInvitation = new() { iRoomID = 7, strInviteFriendName = "Moss" };
        Play("expect SampleTips \"Moss isn't waiting any more: the room is closed.\"");
    }

    [Fact]
    public void Whoever_wants_to_see_more_games_than_one_page_has_gets_them()
    {
        using var friend = Begin();
        var makers = Enumerable.Range(1, 21).Select(number => MeetFighter($"Maker {number}")).ToList();
        makers.ForEach(maker => maker.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0)));
        Play("""
            wait BtnMore
            expect Rooms "Maker 21"
            """);
        Assert.Equal(20, World.FindAll<UIGameListItem>().Count);
        World.First<UICreateGame>()!.OnMore();
        Until(() => World.FindAll<UIGameListItem>().Count == 21);
        Play("wait no BtnMore");
        makers.ForEach(maker => maker.Dispose());
    }

    /// <param name="host">Under another name, the same server is one that the game has yet to go to.</param>
    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public void A_link_leads_the_open_game_into_the_room(string host)
    {
        using var friend = Begin();
        var room = friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 123)).scCreateRoom!.iRoomID;
        using var window = OnlyWindow.Open(ServerData)!;
        window.Wanted = wish =>
        {
            MainThread.Post(() => LoginManager.GetInstance().Follow(wish));
            return Task.CompletedTask;
        };
        var server = new UriBuilder(Launch.ConfigAddress!) { Host = host }.Uri;
        Assert.Null(OnlyWindow.Open(ServerData, OnlyWindow.WishFor($"1&{room}&123", server)));
        Play("expect RoomSeats \"Moss\"");
    }

    [Fact]
    public void Whoever_closes_the_talk_of_a_room_in_the_middle_of_a_line_can_end_it_later()
    {
        using var friend = Begin();
        Play("""
            click BtnCreate
            wait RoomSeats
            click BtnTalk
            type Line "Hel"
            click BtnCloseTalk
            wait no Line
            click BtnTalk
            wait Line
            """);
        Devices.Type("lo");
        Host.Frame();
        Assert.Equal("Hello", InputField.Focused?.Value);
    }

    /// <param name="address">Of a server that is off, or of a page that is no game server's.</param>
    [Theory]
    [InlineData("http://127.0.0.1:1/pimm.json")]
    [InlineData("/news")]
    [InlineData("/live")]
    public void A_link_to_no_server_leaves_the_player_where_he_is(string address)
    {
        using var friend = Begin();
        LoginManager.GetInstance().Follow($"1&7 {new Uri(Launch.ConfigAddress!, address)}");
        Play("""
            expect SampleTips "Your friend's server doesn't answer. Ask whether it's on."
            wait CreateGame
            """);
    }

    [Fact]
    public void A_link_starts_the_game_in_the_room_that_it_names()
    {
        using (var friend = Begin())
        {
            var room = friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 123)).scCreateRoom!.iRoomID;
            RestartGame(isKilled: false);
            Launch.Link = $"1&{room}&123";
            StartGame();
            Play("expect RoomSeats \"Moss\"");
        }

        // Once: whoever comes back to the hall stays there.
        Play("""
            wait no RoomSeats
            wait 2
            wait BtnBattle
            wait no SampleTips
            """);
    }

    [Theory]
    [InlineData("leaves", "The battle was called off: whoever opened it has left.")]
    [InlineData("sends away", "You were sent away. No hard feelings!")]
    [InlineData("begins in vain", "Something went wrong. Please try again.")]
    [InlineData("server ends", "The connection broke, and your place is gone. Open a new battle, or join one.")]
    public void Who_loses_his_place_reads_why_and_is_back_at_the_list(string how, string why)
    {
        using var friend = Begin(how == "begins in vain" ? () => throw new IOException("No battle today") : BattleProcess.Start);
        friend.Ask(Create(RoomGameRule.enRoomGameRule_Team, Orchard, code: 0));
        Play("""
            click BtnJoin
            wait RoomSeats
            """);
        Assert.True(CurrentGame.Now.mRoomID > 0);
        switch (how)
        {
            case "leaves":
                friend.Send(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
                break;

            case "sends away":
                friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_FORCELEAVE, csRoomForceLeave = new() { iMemberID = CurrentGame.Now.mMemberID } });
                break;

            case "begins in vain":
                friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
                break;

            default:
                StopServer();
                break;
        }

        Play($"""
            expect SampleTips "{why}"
            wait no RoomSeats
            wait CreateGame
            """);
        Assert.Equal(-1, CurrentGame.Now.mRoomID);
    }

    [Fact]
    public void What_is_pressed_in_the_last_moment_of_a_scene_doesnt_follow_into_the_battle()
    {
        StartRich();
        Play("wait BtnBattle");
        UICreateGameSgl.GetInstance().Open();
        PBNetworkWrapper.mRecvEvent += message =>
        {
            if (message.scCreateGame is not null)
            {
                Devices.Press(Key.Enter);
            }
        };
        CardLesson.Begin(hasWords: false);
        Until(() => TankActorManager.GetLocalPlayer() is { HasStarted: true });
        Assert.True(CurrentGame.Now.m_bClientGame);
        Assert.Empty(Faults);
    }

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    /// <summary>The battle runs in a process of its own, which takes the time that it needs.</summary>
    private static bool IsOnField() => TankActorManager.GetLocalPlayer() is { HasStarted: true } && TankActorManager.GetAllTank().Exists(tank => tank.mNPC);

    private static bool HasResult() => World.First<PimmBattleResultScript>() is not null;

    private static CSMessage Create(RoomGameRule rule, int map, int code) => new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new() { iRule = rule, iMap = map, iPasswd = code, bRequirePassWD = code > 0, iRoomType = RoomType.RoomType_PlayerRoom },
    };

    /// <summary>Leads the player to the list of open games. He has never saved a line-up.</summary>
    /// <returns>Somebody else on the same server.</returns>
    /// <param name="heroes">What everybody gets beyond the first ones.</param>
    private TestClient Begin(Func<BattleHost>? startBattle = null, params int[] heroes)
    {
        Folders.Data = ServerData;
        StartServer(options =>
        {
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += string.Concat(heroes.Select(hero => $"#3#{hero}#1"));
            return options with { StartBattle = startBattle ?? BattleProcess.Start };
        });
        StartNew();
        Play("""
            click BtnBattle
            click BtnCustom
            wait CreateGame
            """);
        return MeetFighter("Moss");
    }

    /// <summary>The friend opens a battle, the player joins, and it begins.</summary>
    private void FightWith(TestClient friend, RoomGameRule rule = RoomGameRule.enRoomGameRule_Commander, int map = Beach)
    {
        friend.Ask(Create(rule, map, code: 0));
        Play("""
            click BtnJoin
            wait RoomSeats
            """);
        friend.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
    }

    /// <summary>The friend leaves the result, and the server knows.</summary>
    private static void GoHome(TestClient friend)
    {
        friend.Send(new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = -1, bIsHome = true } });

        // He hasn't read yet what came in the battle. Only behind that does he hear that the server knows.
        friend.Send(new() { iCmd = GAMECMD.CMD_PING });
        friend.Hear(GAMECMD.CMD_PING);
    }

    /// <summary>Of short battles, a busy computer would see the end only.</summary>
    private static void LineUpAll(TestClient player)
    {
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal };
        save.lstTankListCommander.AddRange(player.Assets().szTankList.Index().Where(hero => !hero.Item.bisLock)
            .Select(hero => new TankInfoCommander { iTankID = hero.Item.iTankID, iTankUUID = (hero.Index << 16) + hero.Item.iTankID }));
        Assert.Equal(0, player.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
    }

    private static TestClient MeetFighter(string name)
    {
        var friend = Meet(name);
        LineUpAll(friend);
        return friend;
    }
}

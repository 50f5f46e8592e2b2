using System.Globalization;
using Pimm.Shared.Wire;
using ProtoBuf;
using Rows = Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>Rooms of players and their battles, with a stand-in for the process that plays them.</summary>
public sealed class RoomTests : IAsyncDisposable
{
    private const int Wood = 2, Beach = 14;
    private const RoomGameRule Duel = RoomGameRule.enRoomGameRule_Commander, Team = RoomGameRule.enRoomGameRule_Team;

    private readonly StandIns _battles = new();
    private readonly TestServer _server;
    private readonly TestClient _maker, _guest;

    public RoomTests()
    {
        _server = new(options: options => options with
        {
            StartBattle = _battles.Begin,
            NeighbourPatience = TimeSpan.Zero,
        });
        (_maker, _guest) = (Player("Pepper"), Player("Moss"));
    }

    public async ValueTask DisposeAsync()
    {
        _maker.Dispose();
        _guest.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void A_room_is_listed_for_all_and_lets_in_who_knows_its_code()
    {
        var made = Ask(_maker, Create(code: 123)).scCreateRoom!;
        Assert.Equal((0, 0, "Pepper", Beach), (made.iResult, made.iPassWD, made.ownerData!.strName, made.iMapID));
        var listed = Assert.Single(Ask(_guest, List) is { scRoolList.bMore: false } list ? list.scRoolList.szRoomList : []);
        Assert.Equal(("Pepper", true, 0), (listed.strRoomName, listed.bRequirePassWD, listed.iPassWD));

        // One code in three seconds: the second try waits for them, and another one isn't even looked at.
        Assert.Equal(ErrorCode.en_ErrorCode_RoomPassWDError, Result(Ask(_guest, Join(listed.iRoomID, 124))));
        _guest.Send(Join(listed.iRoomID, 123));
        Assert.Equal(ErrorCode.en_ErrorCode_RoomPassWDError, Result(Ask(_guest, Join(listed.iRoomID, 123))));
        _server.Time.Ahead += TimeSpan.FromSeconds(3);
        var joined = _guest.Receive().scJoinRoom!;
        Assert.Equal((0, 2, "Pepper, Moss"), (joined.iResult, joined.iMemberID, string.Join(", ", joined.szMemberList.Select(member => member.strName))));
        Assert.Equal("Moss", _maker.Receive().scRoomOtherJoin!.newMember!.strName);

        // Nobody else has a place. Who is in the hall again is in no room, and that ends with its maker, also when only his connection does.
        Assert.Empty(Ask(_guest, List).scRoolList!.szRoomList);
        Assert.Equal(2, Ask(_guest, new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = -1 } }).scQuitRoom!.iQuitMemberID);
        Assert.Equal(2, _maker.Receive().scQuitRoom!.iQuitMemberID);
        _server.Time.Ahead += TimeSpan.FromMinutes(1);
        Assert.Equal(0, (int)Result(Ask(_guest, Join(listed.iRoomID, 123))));
        _maker.Dispose();
        Assert.True(_guest.Receive().scQuitRoom!.bRoomCancel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Nobody_waits_for_who_has_gone_also_when_nothing_can_be_saved(bool haveFought)
    {
        if (haveFought)
        {
            FightOut();
            Assert.Equal(0, (int)Result(Ask(_guest, Again)));
        }
        else
        {
            Assert.Equal(0, (int)Result(Ask(_guest, Join(Ask(_maker, Create(Team)).scCreateRoom!.iRoomID))));
        }

        await _server.Services.InTurn(() =>
            _server.Accounts.Write("CREATE TRIGGER full BEFORE UPDATE ON accounts BEGIN SELECT RAISE(FAIL, 'no room'); END"));
        _server.Leave(_maker);
        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        var news = _guest.Receive();
        Assert.True(haveFought ? Result(news) == ErrorCode.en_ErrorCode_FriendsHaveGone : news.scQuitRoom!.bRoomCancel);
    }

    [Fact]
    public void Who_wants_any_battle_comes_to_whoever_waits_or_fights_at_once()
    {
        var any = new CSMessage { iCmd = GAMECMD.CMD_FAST_JOINGAME, fastJoinGame = new() };
        using var third = Player("Thorn");
        Ask(third, Create(code: 5));
        var room = Ask(_maker, Create(Team)).scCreateRoom!.iRoomID;
        Assert.Equal(room, Ask(_guest, any).scJoinRoom!.roomInfo!.iRoomID);
        Assert.Equal("Moss", _maker.Receive().scRoomOtherJoin!.newMember!.strName);
        Ask(_guest, Quit);
        Assert.Equal(2, _maker.Receive().scQuitRoom!.iQuitMemberID);
        Ask(_maker, Quit);

        // Behind a code, nobody waits for strangers.
        _guest.Send(any);
        var game = Order(_battles.Take());
        Assert.Equal("Moss", Assert.Single(game.redSideList.Concat(game.blueSideList), player => !player.bLocalRobot).strNickName);
        Assert.Equal(ErrorCode.en_ErrorCode_ExistRoom, Ask(_guest, any).scErrorMsg!.iErrorCode);
    }

    [Fact]
    public void Who_may_not_is_refused()
    {
        using var stranger = Player("Thorn");
        using var idler = _server.Connect();
        idler.Login();
        var closed = Ask(_maker, Create(code: 5)).scCreateRoom!.iRoomID;
        var room = Ask(_guest, Create(Team)).scCreateRoom!.iRoomID;
        Assert.Equal(0, (int)Result(Ask(_maker, Join(room))));
        Assert.NotNull(_guest.Receive().scRoomOtherJoin);

        (TestClient Client, CSMessage Request, ErrorCode Refusal)[] cases =
        [
            (stranger, Create(Duel, Wood), ErrorCode.en_ErrorCode_SYSERROR),
            (stranger, Create((RoomGameRule)99, 0), ErrorCode.en_ErrorCode_SYSERROR),
            (stranger, Create(Duel, 999), ErrorCode.en_ErrorCode_SYSERROR),
            (stranger, new()
            {
                iCmd = GAMECMD.CMD_CREATE_ROOM,
                createRoom = new() { iRule = Duel, iMap = Beach, bRequirePassWD = true, iRoomType = RoomType.RoomType_PlayerRoom },
            }, ErrorCode.en_ErrorCode_SYSERROR),
            (stranger, Begin, ErrorCode.en_ErrorCode_NotInRoom),
            (_maker, Begin, ErrorCode.en_ErrorCode_NotRoomOwner),
            (stranger, SendAway(1), ErrorCode.en_ErrorCode_NotInRoom),
            (_maker, SendAway(1), ErrorCode.en_ErrorCode_NotRoomOwner),
            (_guest, SendAway(1), ErrorCode.en_ErrorCode_RoomOwnerCanNotBeForceLeave),
            (_guest, SendAway(9), ErrorCode.en_ErrorCode_RoomNotHaveMemberByID),
            (_maker, Choose(99), ErrorCode.en_ErrorCode_SYSERROR),
            (stranger, Choose(1), ErrorCode.en_ErrorCode_SYSERROR),
            // The first room has gone with its maker.
            (stranger, Join(closed, 5), ErrorCode.en_ErrorCode_RoomNotExist),
            (_maker, Join(room), ErrorCode.en_ErrorCode_ExistRoom),
        ];
        Assert.All(cases, one => Assert.Equal(one.Refusal, Result(Ask(one.Client, one.Request))));
        Assert.Empty(_battles);

        // Nobody needs to have saved a line-up.
        Assert.Equal(0, (int)Result(Ask(idler, Create(Team))));

        // Who was asked needs no code, but nobody else does without.
        closed = Ask(_guest, Create(code: 5)).scCreateRoom!.iRoomID;
        Assert.True(_maker.Receive().scQuitRoom!.bRoomCancel);
        Assert.Equal(ErrorCode.en_ErrorCode_RoomPassWDError, Result(Ask(stranger, Answer(closed))));
        _guest.Send(Invite(stranger.Account));
        Assert.Equal(("Moss", closed), stranger.Receive().scNotifyFriendInvate is { } asked ? (asked.strInviteFriendName, asked.iRoomID) : default);
        _server.Time.Ahead += _server.Options.InvitationPatience;
        var busy = _guest.Receive().scErrorMsg!;
        Assert.Equal((ErrorCode.en_ErrorCode_FriendIsBusy, "Thorn"), (busy.iErrorCode, busy.strErrorMsg));
        Assert.Equal(0, (int)Result(Ask(stranger, Answer(closed))));
        Assert.NotNull(_guest.Receive().scRoomOtherJoin);

        // Whoever comes and leaves again at once isn't busy.
        Assert.NotNull(Ask(stranger, Quit).scQuitRoom);
        Assert.NotNull(_guest.Receive().scQuitRoom);
        _server.Time.Ahead += TimeSpan.FromMinutes(1);
        _guest.Send(Invite(stranger.Account));
        Assert.NotNull(stranger.Receive().scNotifyFriendInvate);
        Assert.Equal(0, (int)Result(Ask(stranger, Answer(closed))));
        Assert.NotNull(Ask(stranger, Quit).scQuitRoom);
        _guest.Send(Invite(_maker.Account));
        Assert.NotNull(_maker.Receive().scNotifyFriendInvate);
        _server.Time.Ahead += _server.Options.InvitationPatience;
        Assert.Equal(
            (true, true, "Pepper"),
            (_guest.Receive().scRoomOtherJoin is not null, _guest.Receive().scQuitRoom is not null, _guest.Receive().scErrorMsg?.strErrorMsg));
    }

    [Fact]
    public void Two_who_invite_each_other_meet_and_who_comes_too_late_hears_so()
    {
        using var stranger = Player("Thorn");
        var room = Ask(_maker, Create(code: 5)).scCreateRoom!.iRoomID;
        _maker.Send(Invite(stranger.Account));
        Assert.Equal(room, stranger.Receive().scNotifyFriendInvate!.iRoomID);
        _maker.Send(Invite(_guest.Account));
        Assert.Equal(room, _guest.Receive().scNotifyFriendInvate!.iRoomID);
        Ask(_guest, Create());
        _guest.Send(Invite(_maker.Account));
        Assert.Equal((room, 2), _guest.Receive().scJoinRoom is { } joined ? (joined.roomInfo!.iRoomID, joined.szMemberList.Count) : default);
        _maker.Send(Begin);
        Assert.True(stranger.Receive().scNotifyFriendInvate is { bIsOver: true } over && over.iRoomID == room);
    }

    [Fact]
    public void Whoever_was_asked_sits_beside_the_one_who_has_asked_him()
    {
        var room = Ask(_maker, Create(Team)).scCreateRoom!;
        _maker.Send(Invite(_guest.Account));
        Assert.NotNull(_guest.Receive().scNotifyFriendInvate);
        Assert.Equal([room.ownerData!.iSide, room.ownerData.iSide], Ask(_guest, Answer(room.iRoomID)).scJoinRoom!.szMemberList.Select(member => member.iSide));
    }

    [Fact]
    public void A_friends_code_makes_friends_and_who_has_fought_together_is_remembered()
    {
        Follow(_maker, _guest, "WRONGCDE");
        Follow(_maker, _guest, _guest.Account);
        Assert.Empty(People(_guest, RelationType.en_RelationType_Follow));
        Follow(_maker, _guest, _guest.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.strInvitationCode);
        Assert.Equal([_maker.Account], People(_guest, RelationType.en_RelationType_Follow));
        Fight(Duel, Beach, out _);
        Assert.True(_maker.Ask(GAMECMD.CMD_RED_NOTICE).scRedNotice!.bNoticeRival);
        Assert.Equal([_guest.Account], People(_maker, RelationType.en_RelationType_Rival));
        Assert.False(_maker.Ask(GAMECMD.CMD_RED_NOTICE).scRedNotice!.bNoticeRival);

        static void Follow(TestClient fan, TestClient other, string code)
        {
            fan.Send(new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = other.Account, bIsFollow = true, strCode = code } });
            Assert.Equal(0, fan.Receive().scFollowRes!.iResult);
            other.Send(new() { iCmd = GAMECMD.CMD_PING });
            other.Hear(GAMECMD.CMD_PING);
        }

        static List<string> People(TestClient client, RelationType type) =>
            client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = type } }).scFollowInfo!.szList
                .ConvertAll(player => player.strUUID);
    }

    [Fact]
    public void The_place_of_whoever_was_asked_is_kept_for_him_until_he_says_no()
    {
        using var stranger = Player("Thorn");
        var room = Ask(_maker, Create(Duel, Beach)).scCreateRoom!.iRoomID;
        _maker.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = _guest.Account } });
        Assert.Equal(room, _guest.Receive().scNotifyFriendInvate!.iRoomID);
        Assert.Equal(ErrorCode.en_ErrorCode_RoomFull, (ErrorCode)Ask(stranger, Join(room)).scJoinRoom!.iResult);
        Assert.Empty(Ask(stranger, new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST }).scRoolList!.szRoomList);
        Ask(_maker, new() { iCmd = GAMECMD.CMD_PING });
        Assert.Equal(["Moss"], _maker.Asked);

        SayNo();
        Assert.Empty(_maker.Asked);

        // A no by mistake doesn't keep him away: he is asked again at once.
        _maker.Send(Invite(_guest.Account));
        Assert.Equal(room, _guest.Receive().scNotifyFriendInvate!.iRoomID);
        SayNo();
        Assert.Equal(0, Ask(stranger, Join(room)).scJoinRoom!.iResult);

        void SayNo()
        {
            _guest.Send(new() { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { iRoomID = room, bRefused = true } });
            Assert.Equal(ErrorCode.en_ErrorCode_FriendSaysNo, _maker.Receive().scErrorMsg!.iErrorCode);
        }
    }

    [Fact]
    public void Each_no_keeps_strangers_away_for_longer_up_to_ten_minutes_and_friends_are_heard()
    {
        using var friend = Player("Thorn");
        Ask(_guest, new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = friend.Account, bIsFollow = true } });
        Assert.NotNull(friend.Receive().scSystemMessage);
        var room = Ask(_maker, Create(Team)).scCreateRoom!.iRoomID;
        for (var times = 0; times < 8; times++)
        {
            _server.Time.Ahead += TimeSpan.FromMinutes(10);
            HearNo(_maker, room);
        }

        _server.Time.Ahead += TimeSpan.FromMinutes(9);
        _maker.Send(Invite(_guest.Account));
        Assert.Equal(ErrorCode.en_ErrorCode_FriendIsBusy, _maker.Receive().scErrorMsg!.iErrorCode);
        for (var times = 0; times < 3; times++)
        {
            HearNo(friend, Ask(friend, Create(Team)).scCreateRoom!.iRoomID);
        }

        // Whoever comes to a stranger has nothing against them any more.
        Assert.Equal(0, (int)Result(Ask(_guest, Join(room))));
        Ask(_guest, Quit);
        _maker.Send(Invite(_guest.Account));
        Assert.Equal(room, _guest.Receive().scNotifyFriendInvate!.iRoomID);

        void HearNo(TestClient host, int own)
        {
            host.Send(Invite(_guest.Account));
            Assert.Equal(own, _guest.Receive().scNotifyFriendInvate!.iRoomID);
            _guest.Send(new() { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { iRoomID = own, bRefused = true } });
            Assert.Equal(ErrorCode.en_ErrorCode_FriendSaysNo, host.Receive().scErrorMsg!.iErrorCode);
        }
    }

    [Fact]
    public void Whoever_asks_somebody_who_fights_or_has_gone_hears_so_at_once()
    {
        using var stranger = Player("Thorn");
        Fight(Duel, Beach, out _);
        Ask(stranger, Create());
        Assert.Equal((ErrorCode.en_ErrorCode_FriendFights, "Moss"), AnswerFor(_guest.Account));

        var gone = Player("Sage");
        Go(gone);
        Assert.Equal((ErrorCode.en_ErrorCode_FriendIsAway, "Sage"), AnswerFor(gone.Account));

        // Of a battle on his own machine only he knows. He has as much time to answer as anybody, once he is home.
        using var soloist = Player("Thyme");
        stranger.Send(Invite(soloist.Account));
        var fights = new CSMessage
        {
            iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE,
            csAnswerFriendInvate = new() { bRefused = true, iLaterRoomID = soloist.Receive().scNotifyFriendInvate!.iRoomID },
        };
        soloist.Send(fights);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendFights, stranger.Receive().scErrorMsg!.iErrorCode);
        _server.Time.Ahead += _server.Options.InvitationPatience;
        Assert.NotNull(Ask(stranger, new() { iCmd = GAMECMD.CMD_PING }).scPing);
        Ask(soloist, Home);

        // Nobody is told so again and again.
        soloist.Send(fights);
        Ask(soloist, new() { iCmd = GAMECMD.CMD_PING });
        _server.Time.Ahead += _server.Options.InvitationPatience;
        Assert.Equal(ErrorCode.en_ErrorCode_FriendIsBusy, stranger.Receive().scErrorMsg!.iErrorCode);

        // Nobody waits for a battle that was left with the game. Whose line only broke keeps his place.
        stranger.Send(Invite(soloist.Account));
        soloist.Receive();
        soloist.Send(fights);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendFights, stranger.Receive().scErrorMsg!.iErrorCode);
        Go(soloist);
        using (var back = new TestClient(_server.GameAddress))
        {
            back.Login(soloist.Account, soloist.Token);
            _server.Time.Ahead += TimeSpan.FromSeconds(10);
            Assert.NotNull(Ask(stranger, new() { iCmd = GAMECMD.CMD_PING }).scPing);
            Assert.Contains("Thyme", stranger.Asked);
            Go(back);
        }

        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendIsAway, stranger.Receive().scErrorMsg!.iErrorCode);
        Assert.DoesNotContain("Thyme", stranger.Asked);

        void Go(TestClient player)
        {
            player.Dispose();
            var about = new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = player.Account } };
            Assert.True(SpinWait.SpinUntil(() => stranger.Ask(about).scPlayerInfo!.actorBaseInfo!.iLastLoginSec > 0, LongWait.Time));
        }

        (ErrorCode Reason, string Who) AnswerFor(string friend)
        {
            stranger.Send(Invite(friend));
            return stranger.Receive().scErrorMsg is { } answer ? (answer.iErrorCode, answer.strErrorMsg) : default;
        }
    }

    [Fact]
    public void A_duel_hears_its_players_and_nobody_else_and_changes_nothing()
    {
        var before = (Everything(_maker), Everything(_guest));
        using var stranger = Player("Thorn");
        var battle = Fight(Duel, Beach, out var game);
        Assert.Equal(
            (_maker.Account, _guest.Account, true, 0),
            (game.blueSideList[0].strUUID, game.redSideList[0].strUUID, game.bCustomRoom, game.iGamePVENodeID));
        Assert.Equal(2, game.blueSideList[0].iCommanderListIndex);

        // Nobody moves anything, or decides about the time of others, or ends somebody else's battle.
        stranger.Send(Skill(1));
        stranger.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Assert.NotNull(Ask(stranger, new() { iCmd = GAMECMD.CMD_PING }).scPing);
        _maker.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bSkipBattle = true } });
        _maker.Send(new() { iCmd = GAMECMD.CMD_MOVE, move = new() });
        Assert.NotNull(_maker.Receive());
        _maker.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bDoubleGameSpeed = true, bAutoUseBigSkill = true } });
        Assert.Equal(
            (1, true, false),
            Hear(battle) is (var number, { csTankGamectrl: { } wish }) ? (number, wish.bAutoUseBigSkill, wish.bDoubleGameSpeed) : default);
        _guest.Send(Skill(7));
        Assert.Equal((2, 7), Hear(battle) is (var other, { useSkill: { } use }) ? (other, use.iHandle) : default);

        battle.Report(new() { iCmd = GAMECMD.CMD_IMESSAGELAYER, csImessageLayer = new() { strParamUUID = _maker.Account, iParamType = 1, iParamValue = 1 } });
        battle.Report(blue: 3);
        Assert.Equal((enGameResule.enGameResule_Win, enGameResule.enGameResule_Fail), (End(_maker).iGameResult, End(_guest).iGameResult));
        battle.End();
        Assert.Equal(before, (Everything(_maker), Everything(_guest)));

        // Both want another one, and meet again at once.
        Assert.Equal(0, (int)Result(Ask(_maker, Again)));
        Assert.Equal(
            (0, "Moss"),
            Ask(_maker, new() { iCmd = GAMECMD.CMD_TEAM_QUEUE }).scTeamQueue is { } queue ? (queue.iWaitedSecond, queue.strWaitsFor) : default);
        Assert.Equal(0, (int)Result(Ask(_guest, Again)));
        var next = Order(_battles.Take());
        Assert.Equal(
            [_maker.Account, _guest.Account],
            new[] { next.blueSideList[0].strUUID, next.redSideList[0].strUUID }.OrderBy(player => player != _maker.Account));
        Assert.Equal([("Pepper", false), ("Pepper", true)], _guest.Friends);
    }

    [Fact]
    public void Friends_wait_for_each_other_until_one_has_gone_home_and_nobody_meets_strangers_unasked()
    {
        // Whoever reads the result for long can still come, also while the other one is asked about strangers.
        FightOut();
        Assert.Equal(0, (int)Result(Ask(_maker, Again)));
        _server.Time.Ahead += _server.Options.FriendPatience;
        Assert.Equal(ErrorCode.en_ErrorCode_FriendsAreLate, Result(_maker.Receive()));
        Assert.Empty(_battles);
        Assert.Equal(0, (int)Result(Ask(_guest, Again)));
        Finish(_battles.Take());

        Assert.Equal(0, (int)Result(Ask(_maker, Again)));
        Assert.Null(Ask(_guest, Home).scQuitRoom);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendsHaveGone, Result(_maker.Receive()));
        Assert.Equal(0, (int)Result(Ask(
            _maker,
            new() { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Duel, iRoomType = RoomType.RoomType_MatchRoom, bWithAnybody = true } })));
        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        var alone = _battles.Take();
        Assert.True(Order(alone).redSideList[0].bLocalRobot);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendsHaveGone, Result(Ask(_guest, Again)));
        alone.Report(blue: 3);
        Assert.NotNull(End(_maker));
        alone.End();

        // Whoever wants a duel with somebody else means only him.
        FightOut();
        Ask(_guest, Home);
        using var stranger = Player("Thorn");
        var duel = Create();
        duel.createRoom!.strInvite = stranger.Account;
        Ask(_guest, duel);
        Assert.NotNull(stranger.Receive().scNotifyFriendInvate);
        Assert.NotNull(Ask(_maker, new() { iCmd = GAMECMD.CMD_PING }).scPing);

        // Any other new room is for the same people.
        var room = Ask(_guest, Create(Team)).scCreateRoom!.iRoomID;
        Assert.Equal(room, _maker.Receive().scNotifyFriendInvate!.iRoomID);
        // While he reads the result, nobody takes him for busy.
        _server.Time.Ahead += _server.Options.InvitationPatience;
        _maker.Send(new() { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { iRoomID = room, bRefused = true } });
        Assert.Equal((ErrorCode.en_ErrorCode_FriendSaysNo, "Pepper"), _guest.Receive().scErrorMsg is { } no ? (no.iErrorCode, no.strErrorMsg) : default);

        // Days later nobody is meant, though the result was open until then.
        FightOut();
        _server.Time.Ahead += TimeSpan.FromDays(2);
        Ask(_guest, Home);
        Ask(_guest, Create(Team));
        Assert.NotNull(Ask(_maker, new() { iCmd = GAMECMD.CMD_PING }).scPing);
    }

    [Fact]
    public void Whoever_loses_with_cards_again_and_again_meets_weaker_ones()
    {
        var isWeaker = new List<bool>();
        for (var i = 1; i <= 7; i++)
        {
            var battle = FightAlone(Duel, BattleKinds.CardMap, out var game);
            var neighbour = game.redSideList.Concat(game.blueSideList).Single(player => player.bLocalRobot);
            isWeaker.Add(neighbour.AssetsData!.szTankList.TrueForAll(card => card.iLevel % 3 == 2));
            battle.Report(blue: i == 6 ? 1 : 0, red: i == 6 ? 0 : 1);
            End(_maker);
            battle.End();
        }

        Assert.Equal([false, false, false, false, false, true, false], isWeaker);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Friends_fight_again_also_when_the_line_of_the_one_who_reads_the_result_has_broken(bool isLate)
    {
        FightOut();
        Assert.Equal(0, (int)Result(Ask(_guest, Again)));
        _server.Leave(_maker);
        if (isLate)
        {
            _server.Time.Ahead += TimeSpan.FromSeconds(10);
            Assert.Equal(ErrorCode.en_ErrorCode_FriendsHaveGone, Result(_guest.Receive()));
        }

        using var back = _server.Connect();
        back.Login(_maker.Account, _maker.Token);
        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        Assert.Equal(0, (int)Result(Ask(back, Again)));
        _battles.Take();
        Assert.NotNull(Ask(_guest, new() { iCmd = GAMECMD.CMD_PING }).scPing);
    }

    [Fact]
    public void Who_closes_the_game_while_he_waits_is_in_no_battle()
    {
        using var third = Player("Thorn");
        var room = Ask(_maker, Create(Team)).scCreateRoom!.iRoomID;
        Assert.All([_guest, third], player => Assert.Equal(0, (int)Result(Ask(player, Join(room)))));
        _maker.Send(Begin);
        var battle = _battles.Take();
        battle.Report(blue: 3);
        battle.End();
        var again = Again;
        again.createRoom!.iRule = Team;
        Assert.All([_maker, _guest], player =>
        {
            while (player.Receive().scGameResult is null)
            {
            }

            Assert.Equal(0, (int)Result(Ask(player, again)));
        });
        _server.Leave(third);
        Ask(_guest, Home);
        Assert.Empty(_battles);
        Assert.Equal(ErrorCode.en_ErrorCode_FriendsHaveGone, Result(_maker.Receive()));
    }

    [Fact]
    public void Who_loses_the_line_comes_back_into_the_battle_and_who_gives_up_has_lost()
    {
        var battle = Fight(Duel, Beach, out _);
        _guest.Dispose();
        Assert.Equal("Moss", _maker.Receive().scErrorMsg!.strErrorMsg);
        using var again = _server.Connect();
        again.Login(_guest.Account, _guest.Token);
        Assert.Equal(PlayerState.enPlayerState_InGame, Ask(again, new() { iCmd = GAMECMD.CMD_QUERY_CURSTATE }).scCurState!.iPlayerState);
        Assert.Equal(0, Ask(again, Resume).scResumtState!.iResult);
        var back = battle.Hear()!.Value;
        Assert.Equal((BattleWord.Join, 4), (back.Word, MessageCodec.Read<stGamePlayer>(back.Body).conid));

        // What was meant for the old connection doesn't reach the new one.
        battle.Tell(new() { iCmd = GAMECMD.CMD_NPC_APPEAR }, player: 2);
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, player: 4);
        Assert.NotNull(again.Receive().scFastJoinGame);

        again.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() });
        Assert.Equal(BattleWord.Notice, battle.Hear()!.Value.Word);
        Assert.Equal("Moss", _maker.Receive().scErrorMsg!.strErrorMsg);
        battle.Report(red: 3);
        Assert.Equal((enGameResule.enGameResule_Win, enGameResule.enGameResule_Fail), (End(_maker).iGameResult, End(again).iGameResult));
        Assert.Equal(default, Ask(again, new() { iCmd = GAMECMD.CMD_QUERY_CURSTATE }).scCurState!.iPlayerState);
        Assert.Equal(1, Ask(again, Resume).scResumtState!.iResult);
    }

    [Fact]
    public void Battles_against_neighbours_pay_so_much_a_day_and_those_of_two_windows_nothing()
    {
        var (win, kind) = (_server.Options.Tables.Find<Rows.CommanderAwardItem>(0)!, _server.Options.Tables.Find<Rows.GameEntryItem>((int)Duel)!);
        var (gold, experience, first) = (win.mGold, win.mExp, (kind.mFirstGoldReward + win.mGold, win.mExp, 1, 1));
        var before = _maker.Assets();
        (int Gold, int Experience, int Medals, int First)[] wins = [Win(), Win(), Win(), Win(), Win()];
        Assert.Equal([first, (gold, experience, 1, 0), (gold, experience, 0, 0), (kind.mGoldLimit - (3 * gold), experience, 0, 0), (0, 0, 0, 0)], wins);
        var after = _maker.Assets();
        Assert.Equal(
            (kind.mGoldLimit + kind.mFirstGoldReward, 2, 1),
            (after.iGold - before.iGold, after.iMedalCount - before.iMedalCount, after.iMedalCountFirstWin - before.iMedalCountFirstWin));
        var today = _maker.Ask(GAMECMD.CMD_QUERY_GAMERULE).scQueryGameRule!.szRuleInfo;
        Assert.Equal((true, kind.mGoldLimit), today.Find(rule => rule.iId == (int)Duel) is { } duel ? (duel.bFirstWin, duel.iHaveGetGold) : default);

        // The guest has won nothing yet, but may be the maker in a second window.
        var battle = Fight(Duel, Beach, out _);
        battle.Report(Finish(red: 3));
        Assert.Equal((enGameResule.enGameResule_Win, 0, 0), End(_guest) is { } result ? (result.iGameResult, result.iGetGold, result.iAddExp) : default);
        Assert.Equal(0, End(_maker).iGetGold);
        battle.End();

        // A new day, and his first win counts again. The chest of first wins opens with three, or for what is missing.
        Ask(_maker, Home);
        _server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(first, Win());
        Assert.Equal((1, 0), (Open("9"), Open("10")));
        Assert.Equal(0, _maker.Assets().iMedalCountFirstWin);

        int Open(string price) =>
            Ask(_maker, new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 26, strCost = "1#2#" + price } }).scBuyShopItem!.iResult;

        (int Gold, int Experience, int Medals, int First) Win()
        {
            var alone = FightAlone(Duel, Beach, out var game);
            alone.Report(game.blueSideList[0].strUUID == _maker.Account ? Finish(blue: 3) : Finish(red: 3));
            var won = End(_maker);
            alone.End();
            Ask(_maker, Home);
            return (won.iGetGold, won.iAddExp, won.iMedalCount, won.iFirstWin);
        }

        CSMessage Finish(int blue = 0, int red = 0)
        {
            var report = new CMD_FINISH_GAME_CS();
            report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Red, iScore = red });
            report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue, iScore = blue });
            report.memberList.Add(new() { strUUID = _maker.Account });
            return new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report };
        }
    }

    [Fact]
    public void A_defeat_pays_and_so_does_a_place_that_is_final_but_no_stage_meanwhile_and_nobody_who_gives_up()
    {
        var (defeat, fourth) =
            (_server.Options.Tables.Find<Rows.TeamAwardItem>((int)enGameResule.enGameResule_Fail)!, _server.Options.Tables.Find<Rows.RankAwardItem>(4)!);
        var duel = FightAlone(RoomGameRule.enRoomGameRule_OnePKOne, 6, out _);
        duel.Report(Place(2));
        Assert.Equal(
            (enGameResule.enGameResule_Fail, defeat.mGold, defeat.mExp),
            End(_maker) is var lost ? (lost.iGameResult, lost.iGetGold, lost.iAddExp) : default);
        duel.End();
        Ask(_maker, Home);

        // The others fight on while he goes home, which he can't do into a stage.
        var battle = FightAlone(RoomGameRule.enRoomGameRule_Survive, 7, out _);
        Assert.Equal(
            ErrorCode.en_ErrorCode_ExistRoom,
            Result(Ask(_maker, new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 1, bClientGame = true } })));
        Assert.Equal((fourth.mGold, fourth.mExp), Leave(isOut: true));
        battle.End();
        battle = FightAlone(RoomGameRule.enRoomGameRule_Misc, 1, out _);
        Assert.Equal((0, 0), Leave(isOut: false));
        battle.End();

        // Nor does he have to say that he goes, though nobody else plays on. Whoever looks on hears his place, too.
        Follow(_guest, _maker);
        Follow(_maker, _guest);
        battle = FightAlone(RoomGameRule.enRoomGameRule_MoveEat, 12, out _);
        Assert.Equal(0, Ask(_guest, Watch).scWatchPlayer!.iResult);
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, player: -1);
        Assert.NotNull(_guest.Receive().scFastJoinGame);
        battle.Report(Place(4, isOut: true, isGivenUp: true));
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() });
        Assert.NotNull(_maker.Receive().scFastJoinGame);
        var before = _maker.Assets().iGold;
        _server.Leave(_maker);
        _server.Time.Ahead += _server.Options.DesertionPatience;
        Assert.True(battle.IsEnded);

        using var back = _server.Connect();
        back.Login(_maker.Account, _maker.Token);
        Assert.True(SpinWait.SpinUntil(() => back.Assets().iGold == before + fourth.mGold, LongWait.Time));
        Assert.Equal((enGameResule.enGameResule_Fail, 4), End(_guest) is var seen ? (seen.iGameResult, seen.iRank) : default);

        (int Gold, int Experience) Leave(bool isOut)
        {
            _maker.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
            Assert.Equal(BattleWord.Request, battle.Hear()!.Value.Word);
            battle.Report(Place(4, isOut, isGivenUp: true));
            var left = End(_maker);
            Ask(_maker, Home);
            return (left.iGetGold, left.iAddExp);
        }

        CSMessage Place(int place, bool isOut = false, bool isGivenUp = false)
        {
            var report = new CMD_FINISH_GAME_CS { bForcedefeat = isGivenUp };
            report.memberList.Add(new() { strUUID = _maker.Account, iRank = place, bIsOut = isOut });
            return new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report };
        }
    }

    [Fact]
    public void Hunters_are_paid_for_being_quick_and_the_boss_for_lasting()
    {
        Rows.BossAwardItem[] rows = [.. _server.Options.Tables.Rows<Rows.BossAwardItem>().Values];
        Assert.Equal(
            new[] { rows[0], rows[^1] }.Select(static row => (RoomSide.enRoomSide_Blue, row.mBossGold, row.mBossExp)),
            new[] { 50, 180 }.Select(Lasted));

        (RoomSide Side, int Gold, int Experience) Lasted(int seconds)
        {
            var battle = FightAlone(RoomGameRule.enRoomGameRule_BossFight, 10, out _);
            var report = new CMD_FINISH_GAME_CS { iGameSeconds = seconds };
            report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Red, iScore = 1 });
            report.memberList.Add(new() { strUUID = _maker.Account });
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            var result = End(_maker);
            battle.End();
            Ask(_maker, Home);
            return (result.iSelfSide, result.iGetGold, result.iAddExp);
        }
    }

    [Fact]
    public void A_hero_comes_along_after_each_of_the_first_two_free_for_alls()
    {
        const int Moss = 13, Copper = 19;
        var before = Heroes();
        Assert.Equal(
            [$"{Moss}", $"{Copper}", ""],
            new[] { RoomGameRule.enRoomGameRule_Misc, RoomGameRule.enRoomGameRule_Survive, RoomGameRule.enRoomGameRule_Misc }.Select(Fought));
        Assert.Equal((1, 1), (Heroes()[Moss].Count() - before[Moss].Count(), Heroes()[Copper].Count() - before[Copper].Count()));

        ILookup<int, TankInfo> Heroes() => _maker.Assets().szTankList.Where(hero => !hero.bisLock).ToLookup(hero => hero.iTankID);

        string Fought(RoomGameRule rule)
        {
            var battle = FightAlone(rule, rule == RoomGameRule.enRoomGameRule_Misc ? 1 : 7, out _);
            var report = new CMD_FINISH_GAME_CS();
            report.memberList.Add(new() { strUUID = _maker.Account, iRank = 3 });
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            var result = End(_maker);
            battle.End();
            Ask(_maker, Home);
            return result.strAward;
        }
    }

    [Fact]
    public void Friends_look_on_and_have_no_say_and_nobody_else_sees_it()
    {
        using var friend = Player("Thorn");
        using var fan = Player("Fern");
        Follow(friend, _maker);
        Follow(fan, _maker);
        Assert.Equal(ErrorCode.en_ErrorCode_WatchNotInGame, Refusal(friend));
        var battle = Fight(Duel, Beach, out _);
        Assert.False(SeesEye(friend));
        Follow(_maker, friend);
        Assert.Equal((true, false), (SeesEye(friend), SeesEye(fan)));
        Assert.Equal((_maker.Account, Duel, Beach), Assert.Single(Suggested(friend)) is var fight ? (fight.strUUID, fight.iGameRule, fight.iMapID) : default);
        Assert.Empty(Suggested(fan));
        Assert.Equal(ErrorCode.en_ErrorCode_WatchNotInGame, Refusal(fan));

        Assert.Equal(0, Ask(friend, Watch).scWatchPlayer!.iResult);
        var line = battle.Hear()!.Value;
        Assert.Equal((BattleWord.Watch, -1, _maker.Account), (line.Word, line.Connection, MessageCodec.Read<stGamePlayer>(line.Body).strUUID));
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, player: -1);
        Assert.NotNull(friend.Receive().scFastJoinGame);

        // Only that the field is there, and once.
        friend.Send(Skill(1));
        friend.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        friend.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        friend.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.Equal((-1, GAMECMD.CMD_SCENE_LOADFINISH), Hear(battle) is (var number, { } loaded) ? (number, loaded.iCmd) : default);
        var cheer = new CSMessage { iCmd = GAMECMD.CMD_SEND_DANMU, csSendDanmu = new() { strMsg = "Go, Pepper!" } };
        friend.Send(cheer);
        Assert.Equal("Go, Pepper!", friend.Receive().scDanmuUpdate!.szMsgList[0].strMessage);
        Assert.Equal(0, friend.Receive().scSendDanmu!.iResult);

        // What comes too fast comes back.
        CMD_SEND_DANMU_SC answer;
        do
        {
            answer = Ask(friend, cheer).scSendDanmu ?? friend.Receive().scSendDanmu!;
        }
        while (answer.iResult == 0);
        Assert.Equal("Go, Pepper!", answer.strMsg);
        _guest.Send(Skill(7));
        Assert.Equal((2, 7), Hear(battle) is (var other, { useSkill: { } use }) ? (other, use.iHandle) : default);

        // Whoever opens a room has seen enough, and whoever looks on again leaves it.
        Ask(friend, Create());
        Assert.Equal((BattleWord.StopWatching, -1), battle.Hear() is { } end ? (end.Word, end.Connection) : default);
        Assert.Equal(0, Ask(friend, Watch).scWatchPlayer!.iResult);
        Assert.Equal((BattleWord.Watch, -2), battle.Hear() is { } back ? (back.Word, back.Connection) : default);
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, player: -2);
        Assert.NotNull(friend.Receive().scFastJoinGame);
        Assert.Empty(Ask(_guest, List).scRoolList!.szRoomList);

        battle.Report(blue: 3);
        Assert.Equal(enGameResule.enGameResule_Win, End(_maker).iGameResult);
        Assert.Equal((enGameResule.enGameResule_Win, true), End(friend) is var seen ? (seen.iGameResult, seen.segment is null) : default);

        // All who have seen it can like one of the others, once.
        Assert.Equal("Moss", Like(_guest, _maker).strUserName);
        Assert.Equal(friend.Account, Like(friend, _maker).strUserUUID);
        Assert.Equal(ErrorCode.en_ErrorCode_SYSERROR, Ask(friend, Vote(_maker)).scErrorMsg!.iErrorCode);
        Assert.Equal(ErrorCode.en_ErrorCode_SYSERROR, Ask(_maker, Vote(_maker)).scErrorMsg!.iErrorCode);
        var card = Ask(friend, new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _maker.Account } }).scPlayerInfo!;
        Assert.Equal((1u, 1), (card.accountSegmentInfo!.iVoteCount, card.actorBaseInfo!.iAudienceLike));

        _server.Time.Ahead += TimeSpan.FromSeconds(3);
        Assert.Equal(ErrorCode.en_ErrorCode_WatchNotInGame, Refusal(friend));

        static CSMessage Vote(TestClient player) => new() { iCmd = GAMECMD.CMD_GAME_FINISH_VOTE, csGameFinishVote = new() { strUUID = player.Account } };

        static CMD_SYSTEMMESSAGE_NOTICE_SC Like(TestClient fan, TestClient player)
        {
            fan.Send(Vote(player));
            return player.Receive().scSystemMessage!;
        }

        List<WatchSuggestPlayer> Suggested(TestClient client) =>
            Ask(client, new() { iCmd = GAMECMD.CMD_SUGGEST_PLAYER, csSuggestPlayer = new() }).scSuggestPlayer!.szPlayerList;

        ErrorCode Refusal(TestClient client)
        {
            var refusal = Ask(client, Watch).scErrorMsg!.iErrorCode;
            Assert.Equal((int)refusal, client.Receive().scWatchPlayer!.iResult);
            return refusal;
        }
    }

    [Fact]
    public void Whoever_wants_it_is_seen_by_everybody_for_one_battle()
    {
        using var fan = Player("Fern");
        Follow(fan, _maker);
        var battle = Fight(Duel, Beach, out _);
        Assert.Equal((false, 0), (SeesEye(fan), Ask(_maker, Live).scEnableLive!.iResult));
        Assert.True(SeesEye(fan));
        using var stranger = Player("Thorn");
        Assert.Equal(_maker.Account, Assert.Single(Ask(stranger, new() { iCmd = GAMECMD.CMD_SUGGEST_PLAYER }).scSuggestPlayer!.szPlayerList).strUUID);
        Assert.Equal(0, Ask(stranger, Watch).scWatchPlayer!.iResult);
        battle.Report(blue: 3);
        Assert.All([_maker, _guest], player => Assert.NotNull(End(player)));
        Assert.Equal((int)ErrorCode.en_ErrorCode_WatchNotInGame, Ask(_maker, Live).scEnableLive!.iResult);
        battle.End();
        Ask(_maker, Again);
        Ask(_guest, Again);
        _battles.Take();
        Assert.False(SeesEye(fan));
    }

    [Fact]
    public void Nobody_looks_on_behind_a_code_nor_the_next_time()
    {
        using var friend = Player("Thorn");
        Follow(friend, _maker);
        Follow(_maker, friend);
        var battle = Fight(Duel, Beach, out _, code: 5);
        Assert.Equal((int)ErrorCode.en_ErrorCode_Permission, Ask(_maker, Live).scEnableLive!.iResult);
        Assert.False(SeesEye(friend));
        battle.Report(blue: 3);
        Assert.All([_maker, _guest], player => Assert.NotNull(End(player)));
        battle.End();
        Assert.Equal(0, (int)Result(Ask(_maker, Again)));
        Assert.Equal(0, (int)Result(Ask(_guest, Again)));
        _battles.Take();
        Assert.False(SeesEye(friend));
    }

    [Fact]
    public void Neighbours_fight_for_whoever_looks_on_and_stop_when_he_leaves()
    {
        var neighbours = Enumerable.Range(1, 40).Select(Neighbours.IdOf).ToList();
        neighbours.ForEach(other =>
            Assert.Equal(0, Ask(_guest, new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = other, bIsFollow = true } }).scFollowRes!.iResult));
        var known = Ask(
            _guest, new() { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Follow } }).scFollowInfo!.szList;
        var fighters = known.FindAll(player => player.iState == (int)ActorState.enActorState_INGAME);
        Assert.InRange(fighters.Count, 2, 25);

        Assert.Equal(
            0,
            Ask(_guest, new() { iCmd = GAMECMD.CMD_WATCH_PLAYER, csWatchPlayer = new() { strTargetUUID = fighters[0].strUUID } }).scWatchPlayer!.iResult);
        var battle = _battles.Take();
        var game = Order(battle);
        var seen = Assert.Single(game.redSideList.Concat(game.blueSideList), player => !player.bLocalRobot);
        Assert.Equal((fighters[0].strUUID, 1), (seen.strUUID, seen.conid));
        Assert.Equal(BattleWord.Watch, battle.Hear()!.Value.Word);
        _guest.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Assert.Equal([1, 1, -1], [Hear(battle).Player, Hear(battle).Player, Hear(battle).Player]);
        Assert.Equal(
            ErrorCode.en_ErrorCode_WatchNotInGame,
            Ask(_maker, new() { iCmd = GAMECMD.CMD_WATCH_PLAYER, csWatchPlayer = new() { strTargetUUID = fighters[0].strUUID } }).scErrorMsg!.iErrorCode);
        Assert.NotNull(_maker.Receive().scWatchPlayer);

        // A battle of one's own ends it. He comes along into others all the same.
        Ask(_guest, Create());
        Assert.True(SpinWait.SpinUntil(() => battle.IsEnded, LongWait.Time));
        Ask(_guest, Quit);
        Assert.Equal(
            0,
            Ask(_guest, new() { iCmd = GAMECMD.CMD_WATCH_PLAYER, csWatchPlayer = new() { strTargetUUID = fighters[0].strUUID } }).scWatchPlayer!.iResult);
        battle = _battles.Take();
        Ask(_maker, Create());
        _maker.Send(Invite(fighters[0].strUUID));
        Assert.Equal(fighters[0].strUUID, _maker.Receive().scRoomOtherJoin!.newMember!.strUUID);
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        Assert.Contains(Order(_battles.Take()) is var own ? own.redSideList.Concat(own.blueSideList) : [], player => player.strUUID == fighters[0].strUUID);
        Assert.False(battle.IsEnded);
        Assert.NotNull(Ask(_guest, new() { iCmd = GAMECMD.CMD_QUIT_WATCH }).scQuitWatch);
        Assert.True(SpinWait.SpinUntil(() => battle.IsEnded, LongWait.Time));
    }

    private static void Follow(TestClient fan, TestClient other)
    {
        fan.Send(new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = other.Account, bIsFollow = true } });
        Assert.Equal(0, fan.Receive().scFollowRes!.iResult);
        Assert.NotNull(other.Receive().scSystemMessage);
    }

    /// <summary>In the list of friends and on the card alike.</summary>
    private bool SeesEye(TestClient client)
    {
        var listed = Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Follow } })
            .scFollowInfo!.szList.Single(player => player.strUUID == _maker.Account).iState == (int)ActorState.enActorState_INGAME;
        Assert.Equal(
            listed,
            Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _maker.Account } }).scPlayerInfo!.bCanWatch);
        return listed;
    }

    private static CSMessage Live => new() { iCmd = GAMECMD.CMD_ENABLE_LIVE };

    private CSMessage Watch => new() { iCmd = GAMECMD.CMD_WATCH_PLAYER, csWatchPlayer = new() { strTargetUUID = _maker.Account } };

    [Fact]
    public void Friends_who_fight_again_stay_on_the_side_that_they_chose()
    {
        Ask(_guest, Join(Ask(_maker, Create(Team, Wood)).scCreateRoom!.iRoomID));
        Assert.NotNull(_maker.Receive().scRoomOtherJoin);
        Assert.Equal(RoomSide.enRoomSide_Blue, Ask(_guest, new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE }).scChangeTeamSide!.iResultSide);
        Assert.NotNull(_maker.Receive().scChangeTeamSide);
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        Assert.NotNull(_guest.Receive().scStartRoom);
        var battle = _battles.Take();
        battle.Report(blue: 8);
        Assert.All([_maker, _guest], player => Assert.NotNull(End(player)));
        battle.End();

        var again = new CSMessage { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Team, iRoomType = RoomType.RoomType_MatchRoom } };
        Assert.All([_maker, _guest], player => Assert.Equal(0, (int)Result(Ask(player, again))));
        Assert.Equal(2, Order(_battles.Take()).blueSideList.Count(player => !player.bLocalRobot));
    }

    /// <summary>Both see the same one, which is the one that fights.</summary>
    [Fact]
    public void Whoever_changes_his_line_up_in_a_room_keeps_the_hero_that_he_is_shown_with()
    {
        var room = Ask(_maker, Create(Team, Wood)).scCreateRoom!;
        Ask(_guest, Join(room.iRoomID));
        Assert.NotNull(_maker.Receive().scRoomOtherJoin);
        var save = new CMD_SAVE_COMMANDER_TANK_CS();
        save.lstTankListCommander.AddRange(_maker.Assets().lstTankListCommander.Where(place => place.iTankID > 0).Reverse());
        Assert.NotEqual(room.ownerData!.iTankID, save.lstTankListCommander[0].iTankID);
        Ask(_maker, new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });
        _maker.Send(Choose(0));
        Assert.Equal(room.ownerData.iTankID, _maker.Receive().scRoomOtherSelectTank!.iTankID);
        Assert.Equal(room.ownerData.iTankID, _guest.Receive().scRoomOtherSelectTank!.iTankID);
    }

    [Fact]
    public void A_team_battle_takes_the_chosen_heroes_invited_neighbours_and_goes_on_without_who_gives_up()
    {
        var room = Ask(_maker, Create(Team, Wood)).scCreateRoom!.iRoomID;
        Ask(_guest, Join(room));
        Assert.NotNull(_maker.Receive().scRoomOtherJoin);
        var neighbour = Neighbours.IdOf(40);
        _maker.Send(Invite(neighbour));
        var invited = _maker.Receive().scRoomOtherJoin!.newMember!;
        Assert.NotNull(_guest.Receive().scRoomOtherJoin);

        // He needn't stand in the line-up.
        var lineUp = _guest.Assets().lstTankListCommander;
        var second = lineUp[1].iTankID;
        Ask(_guest, new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = new() { lstTankListCommander = { lineUp[0] } } });
        Assert.Equal(second, Ask(_guest, Choose(second)).scRoomSelectTank!.iTankID);
        Assert.Equal((2, second), _maker.Receive().scRoomOtherSelectTank is { } choice ? (choice.iMemberID, choice.iTankID) : default);
        Assert.Equal(RoomSide.enRoomSide_Blue, Ask(_guest, new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE }).scChangeTeamSide!.iResultSide);
        Assert.Equal(2, _maker.Receive().scChangeTeamSide!.iMemberID);
        Assert.Equal(RoomSide.enRoomSide_Blue, invited.iSide);

        // The own side is full.
        using var late = Player("Thorn");
        Ask(late, Join(room));
        Assert.Equal(
            (RoomSide.enRoomSide_Red, RoomSide.enRoomSide_Red),
            (_maker.Receive().scRoomOtherJoin!.newMember!.iSide, Ask(late, new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE }).scChangeTeamSide!.iResultSide));
        Assert.NotNull(_guest.Receive());
        Assert.Equal(0, Ask(_maker, SendAway(4)).scQuitRoom!.iResult);
        Assert.NotNull(_maker.Receive().scRoomForceLeave);
        Assert.True(late.Receive().scQuitRoom is { bForceLeave: true, iQuitMemberID: 4 });
        Assert.NotNull(_guest.Receive().scQuitRoom);

        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        Assert.NotNull(_guest.Receive().scStartRoom);
        Assert.Equal(ErrorCode.en_ErrorCode_RoomNotExist, Result(Ask(late, Join(room))));
        var battle = _battles.Take();
        var game = Order(battle);
        Assert.Equal((3, 3), (game.blueSideList.Count, game.redSideList.Count));
        Assert.Equal([_maker.Account, _guest.Account, neighbour], game.blueSideList.Select(player => player.strUUID));
        Assert.Equal((second, true), (game.blueSideList[1].gameTank!.iTankID, game.redSideList.TrueForAll(player => player.bLocalRobot)));

        _guest.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() });
        Assert.Equal((2, true), Hear(battle) is (var leaver, { csFinishGame: { } wish }) ? (leaver, wish.bForcedefeat) : default);
        var standing = new CMD_FINISH_GAME_CS { bForcedefeat = true, memberList = { new() { strUUID = _guest.Account, iKillCount = 3 } } };
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = standing });
        Assert.Equal((enGameResule.enGameResule_Fail, 3), End(_guest) is var own ? (own.iGameResult, own.iKillCount) : default);
        Assert.Equal(0, (int)Result(Ask(_guest, Create())));
        var report = new CMD_FINISH_GAME_CS { gameResult = { new() { iSide = RoomSide.enRoomSide_Blue, iScore = 8 } } };
        report.memberList.Add(new() { strUUID = _maker.Account, iKillCount = 5, iDeadCount = 2, bMVP = true });
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
        Assert.Equal("Moss", _maker.Receive().scErrorMsg!.strErrorMsg);
        var end = _maker.Receive().scGameResult!;
        Assert.Equal((enGameResule.enGameResule_Win, 5, 2, 8), (end.result!.iGameResult, end.result.iKillCount, end.result.iDeathCount, end.result.iBlueScore));
        Assert.Equal((6, true), (end.memberList.Count, end.memberList[0].bMVP));

        // The player's card tells of it.
        var card = _maker.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!;
        Assert.Equal((5, 2), (card.iKillCount, card.iDeathCount));
        Assert.True(Assert.Single(card.szActorFightRecord) is { iModeId: (int)RoomGameRule.enRoomGameRule_Team, iBattleCount: 1, iWinCount: 1, iMVPCount: 1 });
    }

    [Fact]
    public void A_player_takes_three_of_his_mines_to_a_battle_and_what_he_has_laid_is_gone_once()
    {
        const int Bought = KnownNumbers.FullShells, Laid = 2;
        Assert.Equal(0, _maker.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_FILL_BULLET, fillTank = new() { iTankID = _maker.Assets().iCurrentTank } }).scFillTank!.iResult);
        var battle = Fight(Team, Wood, out var game);
        Assert.Equal([KnownNumbers.MinesInBattle, 0], game.blueSideList.Concat(game.redSideList).Where(player => !player.bLocalRobot)
            .OrderBy(player => player.conid).Select(player => player.gameTank!.lstequipMap.Single(thing => thing.iKey == KnownNumbers.Mine).iValue));

        // He gives up, and the others fight on.
        _maker.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() });
        Assert.Equal(1, Hear(battle).Player);
        var used = new GameMemberList { strUUID = _maker.Account, lstConsumeItem = { new() { iKey = KnownNumbers.Mine, iValue = Laid } } };
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true, memberList = { used } } });
        End(_maker);
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { memberList = { used } } });
        Assert.NotNull(_guest.Receive().scErrorMsg);
        End(_guest);
        Assert.Equal(Bought - Laid, Holding.CountOf(_maker.Assets(), KnownNumbers.Mine));

        // Of the last ones he is told.
        battle = FightAlone(Team, Wood, out _);
        (used.iTankID, used.lstConsumeItem[0].iValue) = (4, Bought);
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { memberList = { used } } });
        Assert.Equal((4, 0), _maker.Receive().scNotifyBuyBullet is { } notice ? (notice.iTankID, notice.iCurCount) : default);
        End(_maker);

        Fight(RoomGameRule.enRoomGameRule_Soccer, 11, out var football);
        Assert.All(football.blueSideList, player => Assert.Empty(player.gameTank!.lstequipMap));
    }

    [Fact]
    public void Team_battles_move_the_points_of_friends_ten_times_a_day()
    {
        FightOut(Fight(Team, Wood, out var game), game, _guest);
        Assert.Equal((0, 20), Points());
        for (var battle = 2; battle <= 11; battle++)
        {
            FightAgain();
        }

        Assert.Equal((180, 0), Points());

        _server.Time.Ahead += TimeSpan.FromDays(1);
        for (var battle = 1; battle <= 6; battle++)
        {
            FightAgain();
        }

        var notice = _maker.Receive().scSystemMessage!;
        Assert.Equal((SystemMessageType.en_SystemMessageType_TeamSegment, 2), (notice.SystemMessageType, notice.iSysMsgData));
        Assert.Equal((300, 0), Points());
        var ranking = Ask(_maker, new() { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = RankType.enRankType_TeamSegment } }).scRankCommand!;
        Assert.Equal((300, true), (ranking.iSelfRankValue, ranking.iSelfRank > 0));
        Assert.Equal(ranking.szRankList.OrderByDescending(line => line.iRankData), ranking.szRankList);

        // A tier that was reached stays until the season ends, and the next one begins lower.
        FightAgain(winner: _guest);
        Assert.Equal((300, 20), Points());
        _server.Time.Ahead += Period.Season(_server.Time.GetLocalNow()).Left(_server.Time.GetLocalNow());
        Assert.Equal((150, 0), Points());

        (int, int) Points() => (PointsOf(_maker), PointsOf(_guest));

        void FightAgain(TestClient? winner = null)
        {
            foreach (var player in new[] { _maker, _guest })
            {
                Assert.Equal(0, (int)Result(Ask(
                    player, new() { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Team, iRoomType = RoomType.RoomType_MatchRoom } })));
            }

            var battle = _battles.Take();
            FightOut(battle, Order(battle), winner ?? _maker);
        }

        void FightOut(StandIn battle, stGameRuleContext game, TestClient winner)
        {
            var isBlue = game.blueSideList.Exists(player => player.strUUID == winner.Account);
            battle.Report(blue: isBlue ? 8 : 0, red: isBlue ? 0 : 8);
            Assert.NotNull(End(_maker));
            Assert.NotNull(End(_guest));
            battle.End();
        }
    }

    /// <summary>To go after the others is no way out of a defeat, but a network that fails for all is nobody's fault.</summary>
    [Theory]
    [InlineData(60, 10)]
    [InlineData(0, 20)]
    public void Whoever_goes_last_has_lost_unless_all_lines_break_at_once(int secondsBetween, int points)
    {
        var won = Fight(Team, Wood, out var game);
        var isBlue = game.blueSideList.Exists(player => player.strUUID == _maker.Account);
        won.Report(blue: isBlue ? 8 : 0, red: isBlue ? 0 : 8);
        Assert.Equal((enGameResule.enGameResule_Win, enGameResule.enGameResule_Fail), (End(_maker).iGameResult, End(_guest).iGameResult));
        won.End();

        var left = Fight(Team, Wood, out _);
        foreach (var (client, seat) in new[] { (_maker, 1), (_guest, 2) })
        {
            left.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, seat);
            Assert.NotNull(client.Receive().scFastJoinGame);
        }

        _guest.Dispose();
        Assert.NotNull(_maker.Receive().scErrorMsg);
        _server.Time.Ahead += TimeSpan.FromSeconds(secondsBetween);
        _server.Leave(_maker);
        _server.Time.Ahead += _server.Options.DesertionPatience;
        Assert.True(left.IsEnded);

        using var back = _server.Connect();
        back.Login(_maker.Account, _maker.Token);
        Assert.True(SpinWait.SpinUntil(() => Ask(back, new() { iCmd = GAMECMD.CMD_QUERY_CURSTATE }).scCurState!.iPlayerState == default, LongWait.Time));
        Assert.Equal(points, PointsOf(back));
    }

    [Fact]
    public void Goals_count_for_the_week_ten_matches_a_day_and_winners_get_each_flag_once()
    {
        for (var match = 1; match <= 11; match++)
        {
            var battle = Fight(RoomGameRule.enRoomGameRule_Soccer, 11, out _);
            var report = new CMD_FINISH_GAME_CS { gameResult = { new() { iSide = RoomSide.enRoomSide_Blue, iScore = 2 } } };
            report.memberList.Add(new() { strUUID = _maker.Account, iGoals = 2, vecNationalFlag = { "FR", "de", "*" } });
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            var won = _maker.Receive().scGameResult!.memberList.Find(member => member.strUUID == _maker.Account)!.vecNationalFlag;
            Assert.Equal(match == 1 ? ["fr", "de"] : [], won);
            Assert.NotNull(End(_guest));
            battle.End();
        }

        Assert.Equal(20, _maker.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.RankRecord!.iGoalCount);
        var profile = _guest.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _maker.Account } }).scPlayerInfo!;
        Assert.Equal(["fr", "de"], profile.actorBaseInfo!.vecNationalFlag);
    }

    [Fact]
    public void Fruits_and_shooting_stars_count_for_the_week_too()
    {
        foreach (var (rule, map, fruits, beaten) in new[] { (Team, Wood, 3, 1), (RoomGameRule.enRoomGameRule_StarFight, 9, 0, 5) })
        {
            var battle = FightAlone(rule, map, out _);
            var report = new CMD_FINISH_GAME_CS { memberList = { new() { strUUID = _maker.Account, iRank = 1, iFruits = fruits, iKillCount = beaten } } };
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            Assert.NotNull(End(_maker));
            battle.End();
        }

        var record = _maker.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.RankRecord!;
        Assert.Equal((3, 5), (record.iGrabItemCount, record.iKillPlayerCountInStarFight));
    }

    [Theory]
    [InlineData(Team, Wood)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, 1)]
    public void A_neighbour_who_knows_the_player_likes_him_when_he_was_the_best(RoomGameRule rule, int map)
    {
        List<string> fans;
        do
        {
            var battle = FightAlone(rule, map, out var game);
            fans = [.. game.blueSideList.Concat(game.redSideList).Select(player => player.strUUID).Where(IsFan)];
            var own = new GameMemberList { strUUID = _maker.Account, bMVP = rule == Team, iRank = 1 };
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { memberList = { own } } });
            Assert.NotNull(End(_maker));
            battle.End();
            Ask(_maker, Home);
        }
        while (fans.Count == 0);

        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        Assert.True(SpinWait.SpinUntil(() => Ask(_maker, Home) is not null && _maker.Fans.Count > 0, LongWait.Time));
        Assert.Contains(Assert.Single(_maker.Fans), fans);
        var card = Ask(_guest, new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _maker.Account } }).scPlayerInfo!;
        Assert.Equal(1u, card.accountSegmentInfo!.iVoteCount);

        bool IsFan(string other) => other != _maker.Account
            && Fate.Choose(2, int.Parse(other.AsSpan(0, 10), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture), Fate.NumberOf(_maker.Account)) == 0;
    }

    /// <summary>The maker begins alone, so neighbours take all other places.</summary>
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, 1, 6, 0)]
    [InlineData(RoomGameRule.enRoomGameRule_OnePKOne, 6, 2, 0)]
    [InlineData(RoomGameRule.enRoomGameRule_Championship, 5, 3, 3)]
    [InlineData(RoomGameRule.enRoomGameRule_BossFight, 10, 3, 3)]
    public void Each_kind_has_its_places_and_only_one_a_boss(RoomGameRule rule, int map, int first, int second)
    {
        var hasSides = second > 0;
        var place = Ask(_maker, Create(rule, map)).scCreateRoom!.ownerData!.iSide;
        Assert.Equal((hasSides, hasSides), (place != RoomSide.enRoomSide_None, place != ChangeSide()));
        Assert.Equal(place, ChangeSide());
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        var game = Order(_battles.Take());
        Assert.Equal((first, second), (game.blueSideList.Count, game.redSideList.Count));
        Assert.Equal(
            rule == RoomGameRule.enRoomGameRule_BossFight ? [_maker.Account] : [],
            game.blueSideList.Concat(game.redSideList).Where(player => player.bBoss).Select(player => player.strUUID));

        RoomSide ChangeSide() => Ask(_maker, new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE }).scChangeTeamSide!.iResultSide;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Neighbours_are_as_strong_as_the_best_hero_however_many_stand_beside_it(int heroes)
    {
        var save = new CMD_SAVE_COMMANDER_TANK_CS();
        save.lstTankListCommander.AddRange(_maker.Assets().lstTankListCommander.Where(place => place.iTankID > 0).Take(heroes));
        Ask(_maker, new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });
        Ask(_maker, Create(RoomGameRule.enRoomGameRule_Misc, 1));
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        var game = Order(_battles.Take());
        var best = save.lstTankListCommander.Max(place => ValueOf(_maker.Assets(), place.iTankID));
        var others = game.blueSideList.Concat(game.redSideList).Where(player => player.bLocalRobot).ToList();
        Assert.Equal(5, others.Count);
        Assert.InRange(others.Average(player => ValueOf(player.AssetsData!, player.gameTank!.iTankID)) / best, 0.8, 1.25);

        int ValueOf(AccountAssets owner, int hero) => FightValue.Of(_server.Options.Tables, owner, owner.szTankList.FindIndex(known => known.iTankID == hero));
    }

    [Fact]
    public async Task Where_everybody_fights_for_himself_the_first_place_has_won()
    {
        var played = new CSMessage
        {
            iCmd = GAMECMD.CMD_IMESSAGELAYER,
            csImessageLayer = new()
            {
                iIMessageLayerMethodID = enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd,
                strParamUUID = _maker.Account, iParamType = (int)DayTaskType.en_DayTaskType_JoinSenior_PVP, iParamValue = 1,
            },
        };
        var battle = Fight(RoomGameRule.enRoomGameRule_Misc, 1, out _);
        battle.Report(played);
        var report = new CMD_FINISH_GAME_CS();
        report.memberList.Add(new() { strUUID = _guest.Account, iKillCount = 4, iRank = 1 });
        report.memberList.Add(new() { strUUID = _maker.Account, iKillCount = 2, iRank = 2 });
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
        Assert.Equal([(enGameResule.enGameResule_Fail, 2, 2), (enGameResule.enGameResule_Win, 1, 4)],
            new[] { End(_maker), End(_guest) }.Select(own => (own.iGameResult, own.iRank, own.iKillCount)));
        battle.End();

        // In a duel, whoever gives up comes second, however it stands, and it counts for no task.
        battle = Fight(RoomGameRule.enRoomGameRule_OnePKOne, 6, out _);
        _guest.Send(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() });
        Assert.Equal(BattleWord.Notice, battle.Hear()!.Value.Word);
        Assert.NotNull(_maker.Receive().scErrorMsg);
        battle.Report(played);
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
        Assert.Equal(
            [(enGameResule.enGameResule_Win, 1), (enGameResule.enGameResule_Fail, 2)],
            new[] { End(_maker), End(_guest) }.Select(own => (own.iGameResult, own.iRank)));
        await _server.Restart(accounts => Assert.Equal(1, accounts.Find(_maker.Account)!.DayCounts[(int)DayTaskType.en_DayTaskType_JoinSenior_PVP]));
    }

    /// <summary>Whoever fights other players may fight himself.</summary>
    [Fact]
    public void Victories_over_neighbours_count_for_goals_and_those_over_friends_dont()
    {
        var battle = Fight(Duel, Beach, out _);
        TellDeeds();
        battle.Report(blue: 3);
        End(_maker);
        End(_guest);
        battle.End();
        Assert.Equal([0, 0], Goals());

        battle = FightAlone(RoomGameRule.enRoomGameRule_Soccer, 11, out _);
        TellDeeds();
        battle.Report(blue: 3);
        End(_maker);
        Assert.Equal([1, 1], Goals());

        void TellDeeds()
        {
            foreach (var deed in new[] { ArchiveType.en_ArchiveType_TotalTeamWins, ArchiveType.en_ArchiveType_FirstBlood })
            {
                battle.Report(new()
                {
                    iCmd = GAMECMD.CMD_IMESSAGELAYER,
                    csImessageLayer = new()
                    {
                        iIMessageLayerMethodID = enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveAdd,
                        strParamUUID = _maker.Account, iParamType = (int)deed, iParamValue = 1,
                    },
                });
            }
        }

        IEnumerable<int> Goals() =>
            from goal in Ask(_maker, new()
            {
                iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
                csPlayerInfoAchievement = new() { strPlayerUUID = _maker.Account },
            }).scPlayerInfoAchievement!.szAchievementList
            where goal.iAchievementID is 701 or 801
            select goal.iCurProgress;
    }

    /// <summary>The guest wants another battle first, and so becomes its maker.</summary>
    [Fact]
    public void What_the_maker_has_drawn_is_the_field_also_of_the_next_battle()
    {
        const int Board = 3, Bricks = 12;
        const RoomGameRule Drawn = RoomGameRule.enRoomGameRule_DIYChampionship;
        var field = FieldTests.Draw(Bricks, from: 60, count: 5);
        Assert.Equal(0, FieldTests.Save(_maker, field));
        Assert.Equal(0, FieldTests.Save(_guest, FieldTests.Draw(Bricks, from: 90, count: 5)));
        var battle = Fight(Drawn, Board, out var game);
        Assert.Equal((true, Tiles.Text(field, 18), _maker.Account), (game.bPlayerDIYMap, game.blueSideMap, game.blueSidePlayer));
        battle.Report(blue: 3);
        Assert.Equal(enGameResule.enGameResule_Win, End(_maker).iGameResult);
        Assert.NotNull(End(_guest));
        battle.End();

        var again = new CSMessage { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Drawn, iRoomType = RoomType.RoomType_MatchRoom } };
        Assert.Equal(0, (int)Result(Ask(_guest, again)));
        Assert.Equal(0, (int)Result(Ask(_maker, again)));
        var next = Order(_battles.Take());
        Assert.Equal((game.redSideMap, _maker.Account, _maker.Account), (next.redSideMap, next.redSidePlayer, next.blueSidePlayer));
    }

    [Fact]
    public void Nobody_waits_for_a_battle_that_breaks_off_or_that_everybody_has_left()
    {
        // Before anybody was let in, all are back where they came from; later it counts as a draw.
        Fight(Duel, Beach, out _).End();
        Assert.All([_maker, _guest], player =>
        {
            Assert.True(player.Receive().scQuitRoom!.bRoomCancel);
            Assert.NotNull(player.Receive().scErrorMsg);
        });
        var battle = Fight(Duel, Beach, out _);
        Assert.All([(_maker, 1), (_guest, 2)], seat =>
        {
            battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() }, seat.Item2);
            Assert.NotNull(seat.Item1.Receive().scFastJoinGame);
        });
        battle.End();
        Assert.All([_maker, _guest], player => Assert.Equal(enGameResule.enGameResule_Draw, End(player).iGameResult));

        // Whoever takes anybody gets a neighbour if nobody else comes.
        var again = Again;
        again.createRoom!.bWithAnybody = true;
        Assert.Equal(0, (int)Result(Ask(_maker, again)));
        _server.Time.Ahead += _server.Options.RematchPatience;
        battle = _battles.Take();
        Assert.True(Order(battle).redSideList[0].bLocalRobot);
        _server.Leave(_maker);
        _server.Time.Ahead += _server.Options.DesertionPatience;
        Assert.True(battle.IsEnded);
    }

    [Fact]
    public async Task Nobody_waits_on_when_his_battle_finds_no_place()
    {
        await using var full = new TestServer();
        using var player = full.Connect();
        player.Login();
        var again = Again;
        again.createRoom!.bWithAnybody = true;
        Assert.Equal(0, (int)Result(Ask(player, again)));
        full.Time.Ahead += full.Options.RematchPatience;
        Assert.NotNull(player.Receive().scQuitTeamQueue);
        Assert.Equal(ErrorCode.en_ErrorCode_NoBattlefield, player.Receive().scErrorMsg!.iErrorCode);

        // Whoever has come into his room reads why he waits, too.
        using var guest = full.Connect();
        guest.Login();
        Assert.Equal(0, (int)Result(Ask(guest, Join(Ask(player, Create(Team)).scCreateRoom!.iRoomID))));
        Assert.NotNull(player.Receive().scRoomOtherJoin);
        player.Send(Begin);
        Assert.All([player, guest], reader => Assert.Equal(ErrorCode.en_ErrorCode_NoBattlefield, reader.Receive().scStartRoom!.iErrorCode));
    }

    private static CSMessage List => new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, queryRoomList = new() };

    private static CSMessage Begin => new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() };

    private static CSMessage Quit => new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() };

    private static CSMessage Resume => new() { iCmd = GAMECMD.CMD_RESUME_CURSTATE, reqResumeState = new() { iPlayerState = PlayerState.enPlayerState_InGame } };

    private static CSMessage Home => new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { iRoomID = -1, bIsHome = true } };

    private static CSMessage Again => new() { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Duel, iRoomType = RoomType.RoomType_MatchRoom } };

    private static CSMessage Skill(int hero) => new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = hero } };

    private static CSMessage Join(int room, int code = 0) => new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = code } };

    private static CSMessage Answer(int room) => new() { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { iRoomID = room } };

    private static CSMessage Invite(string player) => new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = player } };

    private static CSMessage SendAway(int member) => new() { iCmd = GAMECMD.CMD_ROOM_FORCELEAVE, csRoomForceLeave = new() { iMemberID = member } };

    private static CSMessage Choose(int hero) => new() { iCmd = GAMECMD.CMD_ROOM_SELECT_TANK, csRoomSelectTank = new() { iTankID = hero } };

    private static CSMessage Create(RoomGameRule rule = Duel, int map = 0, int code = 0) => new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new()
        {
            iRule = rule, iMap = map > 0 ? map : rule == Team ? Wood : Beach, iPasswd = code,
            bRequirePassWD = code > 0, iRoomType = RoomType.RoomType_PlayerRoom,
        },
    };

    private static SCMessage Ask(TestClient client, CSMessage request) => client.Ask(request);

    private static ErrorCode Result(SCMessage reply) => (ErrorCode)(reply.scJoinRoom?.iResult ?? reply.scCreateRoom?.iResult ?? reply.scRoomForceLeave?.iResult
        ?? reply.scRoomSelectTank?.iResult ?? (int)reply.scStartRoom!.iErrorCode);

    private static int PointsOf(TestClient client) => client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.iTeamStar;

    private static PlayerGameResult End(TestClient client) => client.Receive().scGameResult!.result!;

    private static (int Player, CSMessage Wish) Hear(StandIn battle) =>
        battle.Hear() is { Word: BattleWord.Request } line ? (line.Connection, MessageCodec.Read<CSMessage>(line.Body)) : default;

    private static stGameRuleContext Order(StandIn battle) => MessageCodec.Read<CMD_CREATE_GAME_SC>(battle.Hear()!.Value.Body).gameContext!;

    /// <summary>All that a player owns and has done, as far as time doesn't change it.</summary>
    private static string Everything(TestClient client)
    {
        using var bytes = new MemoryStream();
        Serializer.Serialize(bytes, client.Assets());
        var progress = client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!;
        // The card tells of every battle.
        progress.szActorFightRecord.Clear();
        (progress.iKillCount, progress.iDeathCount) = (0, 0);
        Serializer.Serialize(bytes, progress);
        return Convert.ToHexString(bytes.ToArray());
    }

    private void FightOut() => Finish(Fight(Duel, Beach, out _));

    private void Finish(StandIn battle)
    {
        battle.Report(blue: 3);
        Assert.NotNull(End(_maker));
        Assert.NotNull(End(_guest));
        battle.End();
    }

    /// <summary>The maker opens a room, the guest joins, and they begin.</summary>
    private StandIn Fight(RoomGameRule rule, int map, out stGameRuleContext game, int code = 0)
    {
        Assert.Equal(0, (int)Result(Ask(_guest, Join(Ask(_maker, Create(rule, map, code)).scCreateRoom!.iRoomID, code))));
        Assert.NotNull(_maker.Receive().scRoomOtherJoin);
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        Assert.NotNull(_guest.Receive().scStartRoom);
        var battle = _battles.Take();
        game = Order(battle);
        return battle;
    }

    /// <summary>Neighbours take all other places.</summary>
    private StandIn FightAlone(RoomGameRule rule, int map, out stGameRuleContext game)
    {
        Ask(_maker, Create(rule, map));
        Assert.Equal(0, (int)Result(Ask(_maker, Begin)));
        var battle = _battles.Take();
        game = Order(battle);
        return battle;
    }

    private TestClient Player(string name)
    {
        var client = _server.Connect(name);
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal };
        foreach (var (place, hero) in client.Assets().szTankList.Index().Where(hero => !hero.Item.bisLock).Take(2))
        {
            save.lstTankListCommander.Add(new() { iTankID = hero.iTankID, iTankUUID = EntryId.Of(place, hero.iTankID) });
        }

        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
        return client;
    }
}

using System.Text;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>Attacks on other players, with a stand-in for the process that plays them.</summary>
public sealed class AttackTests : IAsyncDisposable
{
    private const int Rusty = 1;
    private const int Points = 600, Won = 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly StandIns _battles = new();
    private readonly TestServer _server;
    private readonly TestClient _attacker;
    private readonly TestClient _defender;

    public AttackTests()
    {
        _server = new(GrownPlayers.Tables(), options => options with
        {
            StartBattle = _battles.Begin,
            BattlePatience = Patience,
        });
        _attacker = Enter("Ada", enSaveCommanderType.enSaveCommanderType_Arena_Attack);
        _defender = Enter("Dag", enSaveCommanderType.enSaveCommanderType_Arena);
    }

    public async ValueTask DisposeAsync()
    {
        _attacker.Dispose();
        _defender.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void An_attack_is_played_elsewhere_booked_once_and_kept_for_both()
    {
        var battle = Begin();
        Assert.Equal(4, _attacker.Assets().iArenaCount);
        battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() { iGamePVENodeID = 2001 } });
        Assert.Equal(2001, _attacker.Receive().scFastJoinGame!.iGamePVENodeID);

        // What the player wants goes there, but not speed, and nothing from others.
        _attacker.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bDoubleGameSpeed = true } });
        _defender.Send(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = 8 } });
        Assert.Equal(GAMECMD.CMD_PING, _defender.Ask(GAMECMD.CMD_PING).iCmd);
        _attacker.Send(new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iHandle = 7 } });
        Assert.Equal(7, battle.HearRequest().useSkill!.iHandle);
        _attacker.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bSkipBattle = true } });
        Assert.Equal(BattleWord.Hurry, battle.Hear()!.Value.Word);

        // The end of a level that he has fought before may come late, and doesn't give this up.
        Assert.NotNull(_attacker.Ask(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { strGameUUID = "before" } }).scGameResult);
        battle.Report(blue: 3);
        battle.Report(red: 3);
        var finish = _attacker.Receive().scGameResult!;
        Assert.Equal((enGameResule.enGameResule_Win, Points + Won), (finish.result!.iGameResult, finish.result.segment!.iValiantPoint));
        Assert.Equal((Points + Won, Won, Points, 0), finish.memberList[0] is { } own
            ? (own.iValiantPoint, own.iGetValiantPoint, own.iPeerValiantPoint, own.iPeerGetValiantPoint) : default);
        Assert.Equal((20, 20), (finish.memberList[0].iPlayerLV, finish.memberList[0].iPeerPlayerLV));
        Assert.Equal(("Dag", _defender.Account), (finish.memberList[1].strPlayerName, finish.memberList[1].strUUID));

        // Who is here hears at once of being attacked.
        Assert.Equal(
            (1, 1, Points),
            _defender.Receive().scQueryBattleHistory is { } told ? (told.iQueryRedState, told.lstHistory.Count, told.iValiantPoint) : default);

        var recording = new byte[100_000];
        Random.Shared.NextBytes(recording);
        battle.Say(BattleWord.Recording, recording);
        battle.End();
        _server.Time.Ahead += TimeSpan.FromMinutes(5);

        Assert.Equal((1, 1), History(_defender, isRedDot: true) is var news ? (news.iQueryRedState, news.lstHistory.Count) : default);
        Assert.Equal((0, 0), (History(_defender).iQueryRedState, History(_defender, isRedDot: true).iQueryRedState));

        // Among the people whom he knows, the attacker is new until he is seen there.
        Assert.Equal((false, true), (HasRival(_attacker), HasRival(_defender)));
        _defender.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Rival } });
        Assert.False(HasRival(_defender));

        var (made, suffered) = (Assert.Single(History(_attacker).lstHistory), Assert.Single(History(_defender).lstHistory));
        Assert.Equal(("Dag", Won, enBattleType.enBattleType_Active), (Encoding.UTF8.GetString(made.strActorName!), made.iValiantPointChange, made.iBattleType));
        Assert.Equal(
            ("Ada", 0, enBattleType.enBattleType_Passive),
            (Encoding.UTF8.GetString(suffered.strActorName!), suffered.iValiantPointChange, suffered.iBattleType));
        Assert.InRange(made.iBattleLastTime, 300u, 330u);
        Assert.Equal(Rusty, Assert.Single(made.szTankList).iTankID);

        var ranking = _defender.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = RankType.enRankType_Valiant } }).scRankCommand!;
        Assert.Equal((100, Points), (ranking.szRankList.Count, ranking.iSelfRankValue));
        Assert.InRange(ranking.iSelfRank, 7800, 8001);

        // Who has fought takes part in the week, who was only attacked doesn't.
        var ofWeek = new CSMessage
        {
            iCmd = GAMECMD.CMD_RANK,
            csRankCommand = new() { iRankType = RankType.enRankType_Valiant, iRankStatPeriod = RankStatPeriod.enRankStatPeriod_week },
        };
        Assert.Equal((Points + Won, 0), (_attacker.Ask(ofWeek).scRankCommand!.iSelfRankValue, _defender.Ask(ofWeek).scRankCommand!.iSelfRank));

        // Longer than a frame, it comes in pieces.
        Assert.Equal(recording, Replay(_defender, made.strGameUUID, out var type));
        Assert.Equal(enBattleType.enBattleType_Passive, type);
        using var stranger = _server.Connect();
        stranger.Login();
        Assert.Empty(Replay(stranger, made.strGameUUID, out _));

        static bool HasRival(TestClient client) => client.Ask(GAMECMD.CMD_RED_NOTICE).scRedNotice!.bNoticeRival;
    }

    [Fact]
    public void Whoever_has_followed_for_long_is_no_news_after_a_battle_and_hides_none()
    {
        var fans = Enumerable.Range(1, 100).Where(number => Fate.Choose(2, number, Fate.NumberOf(_attacker.Account)) == 0)
            .Select(Neighbours.IdOf).Take(2).ToList();
        fans.ForEach(fan => Follow(_attacker, fan));
        _server.Time.Ahead += TimeSpan.FromHours(1);
        _attacker.Ask(
            new() { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Follower } }, heard => heard.scFollowInfo);
        _server.Time.Ahead += TimeSpan.FromHours(1);
        Attack(fans[0]);
        Assert.False(HasNewFollower());
        _server.Time.Ahead += TimeSpan.FromHours(1);
        Follow(_defender, _attacker.Account);
        Attack(fans[1]);
        Assert.True(HasNewFollower());

        static void Follow(TestClient client, string other) =>
            Assert.Equal(0, client.Ask(
                new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = other, bIsFollow = true } }).scFollowRes!.iResult);

        void Attack(string neighbour)
        {
            Assert.Equal(0, _attacker.Ask(
                new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 2001, strActorUUID = neighbour } },
                heard => heard.scStartRoom).iResult);
            var battle = _battles.Take();
            battle.Report(blue: 3);
            _attacker.Ask(new() { iCmd = GAMECMD.CMD_PING }, heard => heard.scGameResult);
            battle.End();
        }

        bool HasNewFollower() => _attacker.Ask(new() { iCmd = GAMECMD.CMD_RED_NOTICE }, heard => heard.scRedNotice).bNoticeFollower;
    }

    [Fact]
    public void A_result_names_the_clans_of_both()
    {
        _attacker.Ask(new CSMessage { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = "Otters", iTeamFlagID = 1 } });
        Assert.NotNull(_attacker.Receive().scPushAsset);
        Begin().Report(blue: 3);
        Assert.Equal(["Otters", ""], _attacker.Receive().scGameResult!.memberList.Select(member => member.strTeamName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_gives_up_loses_whatever_comes_then(bool breaksOff)
    {
        var battle = Begin();
        _attacker.Send(new()
        {
            iCmd = GAMECMD.CMD_FINISH_GAME,
            csFinishGame = new() { bForcedefeat = false, gameResult = { new() { iSide = RoomSide.enRoomSide_Blue, iScore = 3 } } },
        });
        Assert.Equal(BattleWord.Notice, battle.Hear()!.Value.Word);
        if (breaksOff)
        {
            battle.End();
        }
        else
        {
            battle.Report(blue: 3);
        }

        Assert.Equal(enGameResule.enGameResule_Fail, _attacker.Receive().scGameResult!.result!.iGameResult);
        // Or second accounts would give points by the hour.
        Assert.Equal(0, Assert.Single(History(_defender).lstHistory).iValiantPointChange);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_that_breaks_off_counts_for_nothing(bool hasJoined) => BreakOff(hasJoined, battle => battle.End());

    [Fact]
    public void A_battle_that_says_nothing_more_is_ended() => BreakOff(hasJoined: true, _ => _server.Time.Ahead += Patience);

    /// <summary>He waits for the result of a battle, for example.</summary>
    [Fact]
    public async Task Whoever_was_to_hear_what_a_full_disk_cant_keep_hears_of_that()
    {
        await _server.Services.InTurn(() =>
        {
            _server.Services.TellOfRise(_attacker.Account, default, 2);
            _server.Accounts.Write("PRAGMA max_page_count = 1");
            _server.Accounts.Write("INSERT INTO recordings (game, data) VALUES ('much', zeroblob(1000000))");
        });
        Assert.Equal(ErrorCode.en_ErrorCode_DiskFull, _attacker.Receive().scErrorMsg?.iErrorCode);
    }

    [Fact]
    public void Going_is_no_way_out_of_a_defeat()
    {
        var battle = Begin();
        var (account, token) = (_attacker.Account, _attacker.Token);
        _attacker.Dispose();
        Assert.Equal(BattleWord.Hurry, battle.Hear()!.Value.Word);
        using var again = _server.Connect();
        again.Login(account, token);
        Assert.Equal(default, again.Ask(GAMECMD.CMD_QUERY_CURSTATE).scCurState!.iPlayerState);
        Assert.Equal(1, Start(again, _defender.Account).scStartRoom!.iResult);
        battle.Report(red: 3);
        battle.End();
        Assert.True(SpinWait.SpinUntil(() => History(again).lstHistory.Count > 0, LongWait.Time));
        Assert.NotNull(_defender.Receive().scQueryBattleHistory);
        Assert.Equal((Points, 4), (Segment(again).iValiantPoint, again.Assets().iArenaCount));
        Assert.Equal(Points + Won, Segment(_defender).iValiantPoint);
    }

    [Fact]
    public async Task A_battle_ends_with_its_server_and_stays_paid()
    {
        var battle = Begin();
        await _server.Restart();
        Assert.True(battle.IsEnded);
        using var again = _server.Connect();
        again.Login(_attacker.Account, _attacker.Token);
        Assert.Equal((4, 0, Points), (again.Assets().iArenaCount, History(again).lstHistory.Count, Segment(again).iValiantPoint));
    }

    [Fact]
    public void A_weak_second_account_brings_less_and_less()
    {
        for (var i = 0; i < 40; i++)
        {
            if (i is not 0 && i % 5 == 0)
            {
                // There are new fights, and a letter about those of yesterday.
                _server.Time.Ahead += TimeSpan.FromDays(1);
                Assert.NotNull(_attacker.Ask(GAMECMD.CMD_PING).scMailNotice);
                Assert.NotNull(_attacker.Receive().scPing);
            }

            var battle = Begin();
            battle.Report(blue: 3);
            Assert.Equal(enGameResule.enGameResule_Win, _attacker.Receive().scGameResult!.result!.iGameResult);
            Assert.NotNull(_defender.Receive().scQueryBattleHistory);
            battle.End();
        }

        Assert.Equal((800, Points), (Segment(_attacker).iValiantPoint, Segment(_defender).iValiantPoint));
    }

    [Fact]
    public void Nobody_attacks_himself_nobody_or_without_a_fight_left()
    {
        Assert.Equal(1, Start(_attacker, _attacker.Account).scStartRoom!.iResult);
        Assert.Equal(1, Start(_attacker, "nobody").scStartRoom!.iResult);
        Assert.Equal(1, Start(_defender, _attacker.Account).scStartRoom!.iResult);
        for (var i = 0; i < 5; i++)
        {
            // Without a winner, the attack has failed.
            Begin().Report(blue: 3, red: 3);
            Assert.Equal(enGameResule.enGameResule_Fail, _attacker.Receive().scGameResult!.result!.iGameResult);
        }

        Assert.Equal(1, Start(_attacker, _defender.Account).scStartRoom!.iResult);
    }

    [Fact]
    public void An_attack_that_breaks_off_after_midnight_adds_no_fight_to_the_new_day()
    {
        _server.Time.Ahead += TimeSpan.FromDays(0.5) - TimeSpan.FromSeconds(10);
        var battle = Begin();
        _server.Time.Ahead += TimeSpan.FromSeconds(20);
        Assert.Equal(5, _attacker.Assets().iArenaCount);
        battle.End();
        Assert.NotNull(_attacker.Receive().scErrorMsg);
        Assert.Equal(5, _attacker.Assets().iArenaCount);
    }

    /// <summary>It ends without him, and nothing leads him back there.</summary>
    [Fact]
    public void Whoever_is_home_before_his_attack_is_over_keeps_nobody_waiting_who_has_invited_him()
    {
        Begin();
        _defender.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander, iMap = 14, iRoomType = RoomType.RoomType_PlayerRoom },
        });
        _defender.Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = _attacker.Account } });
        Assert.Equal(ErrorCode.en_ErrorCode_FriendFights, _defender.Receive().scErrorMsg!.iErrorCode);

        using var back = _server.Connect();
        back.Login(_attacker.Account, _attacker.Token);
        back.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { bIsHome = true } });
        _server.Time.Ahead += _server.Options.InvitationPatience;
        Assert.Equal(ErrorCode.en_ErrorCode_FriendIsBusy, _defender.Receive().scErrorMsg!.iErrorCode);
    }

    private void BreakOff(bool hasJoined, Action<StandIn> breakOff)
    {
        var battle = Begin();
        if (hasJoined)
        {
            battle.Tell(new() { iCmd = GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame = new() });
            _attacker.Receive();
        }

        breakOff(battle);

        var end = _attacker.Receive();
        Assert.Equal(hasJoined ? (0, enGameResule.enGameResule_Draw, 2) : (12, default, 0),
            ((int)(end.scErrorMsg?.iErrorCode ?? 0), end.scGameResult?.result?.iGameResult ?? default, end.scGameResult?.memberList.Count ?? 0));
        Assert.True(battle.IsEnded);
        Assert.Equal(5, _attacker.Assets().iArenaCount);
        Assert.Empty(History(_attacker).lstHistory);
    }

    private static AccountSegment Segment(TestClient client) => client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!;

    private static CMD_QUERY_BATTLE_HISTORY_SC History(TestClient client, bool isRedDot = false) => client.Ask(
        new CSMessage { iCmd = GAMECMD.CMD_QUERY_BATTLE_HISTORY, csQueryBattleHistory = new() { iQueryRedState = isRedDot ? 1 : 0 } }).scQueryBattleHistory!;

    private static byte[] Replay(TestClient client, string game, out enBattleType type)
    {
        var (bytes, piece) =
            (new List<byte>(), client.Ask(new CSMessage { iCmd = GAMECMD.CMD_GET_PLAYBACK, csGetPlayback = new() { strGameUUID = game } }).scGetPlayback!);
        for (; piece.bMore; piece = client.Receive().scGetPlayback!)
        {
            bytes.AddRange(piece.gameMessage!);
        }

        type = piece.iBattleType;
        return [.. bytes, .. piece.gameMessage ?? []];
    }

    private static SCMessage Start(TestClient client, string opponent) => client.Ask(
        new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 2001, strActorUUID = opponent } });

    private StandIn Begin()
    {
        Assert.Equal(0, Start(_attacker, _defender.Account).scStartRoom!.iResult);
        var battle = _battles.Take();
        var order = MessageCodec.Read<CMD_CREATE_GAME_SC>(battle.Hear()!.Value.Body);
        var (red, blue) = (order.gameContext!.redSideList[0], order.gameContext.blueSideList[0]);
        Assert.Equal((_defender.Account, true, _attacker.Account, false), (red.strUUID, red.bLocalRobot, blue.strUUID, blue.bLocalRobot));
        // The room puts the first row of both sides in front.
        Assert.Equal((Rusty, Rusty), (red.AssetsData!.lstDefenseTankListCommander[0].iTankID, blue.AssetsData!.lstAttackTankListCommander[0].iTankID));
        return battle;
    }

    private TestClient Enter(string name, enSaveCommanderType lineUp)
    {
        var client = _server.Connect(name);
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = lineUp };
        save.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
        return client;
    }
}

using Pimm.Room.Framework;
using Pimm.Room.Hosting;
using Pimm.Shared.Wire;
using static Pimm.Shared.Protocol.MessageCodec;

namespace Pimm.Room.Tests.Hosting;

/// <summary>Battles as the game server has them played, with its side of the pipe written by the test.</summary>
public sealed class HostedBattleTests : BattleTest
{
    private const int Arena = 2001;
    private const int Connection = 7;

    /// <summary>The heroes of six who fight for themselves or in teams.</summary>
    private static readonly int[] Six = [1, 3, 5, 13, 19, 26];

    private readonly ServerSays _server = new();
    private readonly CircleQueue _received = new(16 * 1024 * 1024);

    [Fact]
    public void An_attack_is_told_to_its_player_reported_and_recorded()
    {
        Send(BattleWord.Create, Order([1, 3, 13, 19, 26], [1, 3]));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        var lines = Play();

        var messages = Messages(lines);
        var join = Assert.Single(messages, message => message.iCmd == GAMECMD.CMD_FAST_JOINGAME).scFastJoinGame!;
        Assert.Equal((Arena, "ATTACKER"), (join.iGamePVENodeID, join.playerInfo!.strUserUUID));
        Assert.Equal(7, messages.Count(message => message.iCmd == GAMECMD.CMD_NPC_APPEAR));
        var end = messages.Last(message => message.iCmd == GAMECMD.CMD_FINISH_GAME).scFinishGame!;
        var report = Assert.Single(Reports(lines), report => report.iCmd == GAMECMD.CMD_FINISH_GAME).csFinishGame!;
        Assert.Equal((false, 3), (report.bForcedefeat, ScoreOf(report.gameResult, RoomSide.enRoomSide_Blue)));
        Assert.Equal(3, ScoreOf(end.gameResult, RoomSide.enRoomSide_Blue));

        // The player hears of the end before the server does, and the recording comes last.
        Assert.Equal([BattleWord.Frames, BattleWord.Report, BattleWord.Recording], lines.TakeLast(3).Select(line => line.Word));
        var recording = GameReplay.Read(new CMD_GET_PLAYBACK_SC { gameMessage = lines[^1].Body })!;
        Assert.Single(recording.m_ReplayMsg, message => message.pMsgPack.iCmd == GAMECMD.CMD_FINISH_GAME);
        Assert.Equal(7, recording.m_ReplayMsg.Count(message => message.pMsgPack.iCmd == GAMECMD.CMD_NPC_APPEAR));
        Assert.NotEmpty(recording.m_ReplayCustomMsg);
    }

    [Fact]
    public void Who_doesnt_watch_hears_only_the_end()
    {
        Send(BattleWord.Create, Order([1], [1, 3, 13, 19, 26]));
        Send(BattleWord.Hurry, []);
        var lines = Play();

        Assert.Equal([GAMECMD.CMD_FAST_JOINGAME, GAMECMD.CMD_FINISH_GAME], Messages(lines).Select(message => message.iCmd).TakeLast(2));
        Assert.Equal(
            3,
            ScoreOf(Assert.Single(Reports(lines), report => report.iCmd == GAMECMD.CMD_FINISH_GAME).csFinishGame!.gameResult, RoomSide.enRoomSide_Red));
    }

    [Fact]
    public void Who_gives_up_leaves_once_the_server_has_heard_it()
    {
        Send(BattleWord.Create, Order([1], [3]));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        Ask(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
        Send(BattleWord.Notice, ToBytes(new SCMessage { iCmd = GAMECMD.CMD_GAME_FINISH }));

        Assert.Equal(
            [true, false],
            Reports(Play()).Where(report => report.iCmd == GAMECMD.CMD_FINISH_GAME).Select(report => report.csFinishGame!.bForcedefeat));
    }

    /// <summary>The second one loses the line, and hears everything anew over another one.</summary>
    [Fact]
    public void Friends_hear_the_same_battle_each_over_his_own_connection()
    {
        var order = new CMD_CREATE_GAME_SC { gameContext = new() { iRuleID = RoomGameRule.enRoomGameRule_Team, iMapID = 2, bCustomRoom = true } };
        var players = Enumerable.Range(0, 6).Select(place => Player($"PLAYER{place}", [Six[place]], isRobot: place > 1)).ToList();
        string[] countries = ["de", "es", "fr", "gb", "it", "pt"];
        foreach (var (place, player) in players.Index())
        {
            (player.conid, player.iSide, player.strCountry) = (place > 1 ? 0 : place + 1, (RoomSide)(place % 2), countries[place]);
            (place % 2 == 0 ? order.gameContext.redSideList : order.gameContext.blueSideList).Add(player);
        }

        Send(BattleWord.Create, ToBytes(order));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 1);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 2);
        players[1].conid = 4;
        Send(BattleWord.Join, ToBytes(players[1]));
        Ask(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }, connection: 1);
        var lines = Play();

        var (first, lost, back) = (Messages(lines, 1), Messages(lines, 2), Messages(lines, 4));
        Assert.Contains(lost, message => message.iCmd == GAMECMD.CMD_FAST_JOINGAME);
        Assert.DoesNotContain(lost, message => message.iCmd == GAMECMD.CMD_FINISH_GAME);
        Assert.Equal(
            (GAMECMD.CMD_FAST_JOINGAME, "PLAYER1", 5),
            (back[0].iCmd, back[0].scFastJoinGame!.playerInfo!.strUserUUID, back[0].scFastJoinGame!.otherPlayerList.Count));
        var reports = Reports(lines).Select(report => report.csFinishGame).OfType<CMD_FINISH_GAME_CS>().ToList();
        Assert.Equal([(true, 6), (false, 6)], reports.Select(report => (report.bForcedefeat, report.memberList.Count)));
        var report = reports[1];
        Assert.InRange(report.iGameSeconds, 5, 200);
        Assert.All([first, back], heard => Assert.Equal(
            report.gameResult.Select(score => (score.iSide, score.iScore)),
            heard.Single(message => message.iCmd == GAMECMD.CMD_FINISH_GAME).scFinishGame!.gameResult.Select(score => (score.iSide, score.iScore))));
        Assert.Equal(report.memberList.Sum(member => member.iDeadCount), report.memberList.Sum(member => member.iKillCount));

        // Whoever has won gets the flags of the others.
        Assert.All(report.memberList, member =>
        {
            var other = 1 - (int)member.iSide;
            var hasWon = ScoreOf(report.gameResult, member.iSide) > ScoreOf(report.gameResult, (RoomSide)other);
            Assert.Equal(hasWon ? countries.Where((_, place) => place % 2 == other) : [], member.vecNationalFlag.Order());
        });
        Assert.Equal(
            players.Take(2).Select(player => player.strUUID)
                .Where(id => report.memberList.Exists(member => member.strUUID == id && member.vecNationalFlag.Count > 0)),
            Winners(lines));
        Assert.DoesNotContain(lines, line => line.Word == BattleWord.Recording);
    }

    /// <summary>Somebody looks on: else the rest would be played in silence once both are out.</summary>
    [Fact]
    public void Who_fights_for_himself_hears_his_place_when_he_is_out_and_watches_on()
    {
        var order = new CMD_CREATE_GAME_SC { gameContext = new() { iRuleID = RoomGameRule.enRoomGameRule_Survive, iMapID = 7, bCustomRoom = true } };
        var players = Enumerable.Range(0, 6).Select(place => Player($"PLAYER{place}", [Six[place]], isRobot: place > 1)).ToList();
        foreach (var (place, player) in players.Index())
        {
            (player.conid, player.iSide) = (place > 1 ? 0 : place + 1, RoomSide.enRoomSide_None);
            order.gameContext.blueSideList.Add(player);
        }

        Send(BattleWord.Create, ToBytes(order));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 1);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 2);
        players[1].conid = 4;
        Send(BattleWord.Join, ToBytes(players[1]));
        Send(BattleWord.Watch, ToBytes(new stGamePlayer { strUUID = "PLAYER0" }), connection: -1);
        var lines = Play();

        var said = Reports(lines).Select(report => report.csFinishGame).OfType<CMD_FINISH_GAME_CS>().ToList();
        var report = Assert.Single(said, report => !report.bForcedefeat);
        Assert.Equal([1, 2, 3, 4, 5, 6], report.memberList.Select(member => member.iRank));
        Assert.Equal(new[] { "PLAYER0", "PLAYER1" }.Intersect([report.memberList[0].strUUID]), Winners(lines));
        var back = Messages(lines, 4);
        Assert.Equal(5, back.First(message => message.scAppear is not null).scAppear!.szPlayerList.Count);
        Assert.All([("PLAYER0", Messages(lines, 1)), ("PLAYER1", back)], player =>
        {
            var (id, heard) = player;
            var own = report.memberList.Find(member => member.strUUID == id)!;
            var places = heard.Select(message => message.scFinishGame).OfType<CMD_FINISH_GAME_SC>().Select(said => (said.iRank, said.bOthersFightOn));

            // The time can be over before all are out.
            var isOut = own is { iRank: > 1, iDeadCount: > 0 };
            Assert.Equal(isOut ? [(own.iRank, true), (own.iRank, false)] : [(own.iRank, false)], places);
            Assert.Equal(report.memberList.Sum(member => member.iDeadCount), heard.Count(message => message.iCmd == GAMECMD.CMD_DEATH));
            Assert.DoesNotContain(heard, message => message.scDeath is { iReliveTime: > 0 });

            // The server knows his place at once, in case he goes.
            Assert.True(!isOut || said.Exists(standing =>
                standing.bForcedefeat && standing.memberList.Exists(member => member.strUUID == id && member.bIsOut && member.iRank == own.iRank)));
        });
    }

    /// <summary>One has given up, and the other one is out at once: nobody is left who could still change his place.</summary>
    [Fact]
    public void What_is_decided_for_all_players_is_played_to_its_end_in_silence()
    {
        var order = new CMD_CREATE_GAME_SC { gameContext = new() { iRuleID = RoomGameRule.enRoomGameRule_Survive, iMapID = 7, bCustomRoom = true } };
        foreach (var place in Enumerable.Range(0, 6))
        {
            // Without a hero there are no hit points.
            var player = Player($"PLAYER{place}", [place == 1 ? 0 : Six[place]], isRobot: place > 1);
            (player.conid, player.iSide) = (place > 1 ? 0 : place + 1, RoomSide.enRoomSide_None);
            order.gameContext.blueSideList.Add(player);
        }

        Send(BattleWord.Create, ToBytes(order));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 1);
        Ask(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }, connection: 1);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 2);
        var lines = Play();

        var (heard, report) = (Messages(lines, 2), Reports(lines).Select(report => report.csFinishGame).Last(report => report is { bForcedefeat: false })!);
        Assert.Equal((GAMECMD.CMD_FINISH_GAME, 5), (heard[^1].iCmd, heard[^1].scFinishGame!.iRank));
        Assert.True(heard.Count(message => message.iCmd == GAMECMD.CMD_DEATH) < report.memberList.Sum(member => member.iDeadCount));
    }

    /// <summary>The one who is watched loses the line meanwhile, which changes nothing for whoever watches.</summary>
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 2)]
    [InlineData(RoomGameRule.enRoomGameRule_Survive, 7)]
    public void Who_watches_a_player_sees_all_that_he_sees_to_the_end(RoomGameRule rule, int map)
    {
        const int Watcher = -1, Late = -2;
        var order = new CMD_CREATE_GAME_SC { gameContext = new() { iRuleID = rule, iMapID = map, bCustomRoom = true } };
        var players = Enumerable.Range(0, 6).Select(place => Player($"PLAYER{place}", [Six[place]], isRobot: place > 1)).ToList();
        foreach (var (place, player) in players.Index())
        {
            var hasSides = rule == RoomGameRule.enRoomGameRule_Team;
            (player.conid, player.iSide) = (place > 1 ? 0 : place + 1, hasSides ? (RoomSide)(place % 2) : RoomSide.enRoomSide_None);
            (hasSides && place % 2 == 0 ? order.gameContext.redSideList : order.gameContext.blueSideList).Add(player);
        }

        Send(BattleWord.Create, ToBytes(order));
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 1);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, connection: 2);
        Send(BattleWord.Watch, ToBytes(new stGamePlayer { strUUID = "PLAYER1" }), Watcher);
        Send(BattleWord.Watch, ToBytes(new stGamePlayer { strUUID = "PLAYER1" }), Late);
        Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, Watcher);
        Ask(new() { iCmd = GAMECMD.CMD_EMOTION, emotion = new() { iMotionID = 3 } }, Watcher);
        Ask(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }, Watcher);
        players[1].conid = 4;
        Send(BattleWord.Join, ToBytes(players[1]));
        Send(BattleWord.StopWatching, [], Late);
        var lines = Play();

        var (own, seen) = (Messages(lines, 4), Messages(lines, Watcher));
        var join = Assert.Single(seen, message => message.iCmd == GAMECMD.CMD_FAST_JOINGAME).scFastJoinGame!;
        Assert.Equal((true, "PLAYER1"), (join.bSpectator, join.playerInfo!.strUserUUID));
        Assert.False(own[0].scFastJoinGame!.bSpectator);
        Assert.Equal(5, join.otherPlayerList.Count + seen.Sum(message => message.iCmd == GAMECMD.CMD_PLAYER_APPEAR ? message.scAppear!.szPlayerList.Count : 0));
        Assert.Equal(Names(own, GAMECMD.CMD_DEATH), Names(seen, GAMECMD.CMD_DEATH));
        Assert.Equal(own.Count(message => message.iCmd == GAMECMD.CMD_FINISH_GAME), seen.Count(message => message.iCmd == GAMECMD.CMD_FINISH_GAME));
        Assert.DoesNotContain(Messages(lines, 1), message => message.scEmotion is { iMotionID: 3 });
        Assert.Single(Reports(lines), report => report.csFinishGame is { bForcedefeat: false });
        Assert.Equal([(0, 1), (0, 2), (0, 1)], Messages(lines, 1).Select(message => message.scSpectatorCount)
            .OfType<CMD_UPDATE_SPECTATOR_COUNT_SC>().Select(count => (count.iPlayerWatchCount, count.iGameWatchCount)));

        static int Names(List<SCMessage> messages, GAMECMD command) => messages.Count(message => message.iCmd == command);
    }

    [Fact]
    public void A_battle_ends_with_its_server()
    {
        Send(BattleWord.Create, Order([1], [3]));
        _server.End();
        Assert.DoesNotContain(Play(), line => line.Word == BattleWord.Recording);
    }

    public override void Dispose()
    {
        _server.End();
        base.Dispose();
    }

    private static byte[] Order(int[] attackers, int[] defenders)
    {
        var order = new CMD_CREATE_GAME_SC
        {
            gameContext = new()
            {
                iRuleID = RoomGameRule.enRoomGameRule_Commander, iGamePVENodeID = Arena, iMapID = 4, iRedCrystalID = 150, iBlueCrystalID = 160,
            },
        };
        order.gameContext.redSideList.Add(Player("DEFENDER", defenders, isRobot: true));
        order.gameContext.blueSideList.Add(Player("ATTACKER", attackers, isRobot: false));
        order.lstclientParam.Add(new() { strKey = "iGameSecondType", strValue = $"{(int)GameSecondType.GameSecondType_PVE}" });
        return ToBytes(order);
    }

    private static stGamePlayer Player(string id, int[] heroes, bool isRobot)
    {
        var assets = new AccountAssets();
        foreach (var (place, hero) in heroes.Index())
        {
            assets.szTankList.Add(new() { iTankID = hero, iQuality = 1, iLevel = 5, iHealthLv = 5, iCommonAttackLv = 5, iSuperSkillLv = 5 });
            (isRobot ? assets.lstDefenseTankListCommander : assets.lstAttackTankListCommander).Add(
                new() { iTankID = hero, iTankUUID = Global.GENERATE_TANKUUID(hero, place) });
        }

        return new()
        {
            strUUID = id, strNickName = id, bLocalRobot = isRobot, strRs = isRobot ? "" : "local", conid = isRobot ? 0 : Connection, iVersion = 100000,
            iSide = isRobot ? RoomSide.enRoomSide_Red : RoomSide.enRoomSide_Blue, iCommanderListIndex = 1,
            gameTank = new() { iTankID = heroes[0], iLevel = 1, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1 },
            AssetsData = assets, segmentData = new() { iSegment = 1, iPlayerLevel = 10 },
        };
    }

    private static int ScoreOf(List<stGameResult> scores, RoomSide side) => scores.Find(score => score.iSide == side)!.iScore;

    /// <summary>The players whose victory counts for goals.</summary>
    private static IEnumerable<string> Winners(List<BattleLine> lines) =>
        from deed in Reports(lines).Select(report => report.csImessageLayer).OfType<CMD_IMESSAGELAYER_CS>()
        where (ArchiveType)deed.iParamType is ArchiveType.en_ArchiveType_TotalTeamWins or ArchiveType.en_ArchiveType_TotalSurviveWins
            && deed.iIMessageLayerMethodID == enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveAdd
        select deed.strParamUUID;

    private static List<CSMessage> Reports(List<BattleLine> lines) =>
        [.. lines.Where(line => line.Word == BattleWord.Report).Select(line => MessageCodec.Read<CSMessage>(line.Body))];

    private void Send(BattleWord word, byte[] body, int connection = Connection) => BattlePipe.Write(_server, word, connection, body);

    private void Ask(CSMessage request, int connection = Connection) => Send(BattleWord.Request, ToBytes(request), connection);

    private List<BattleLine> Play()
    {
        var said = new BattleSays(_server);
        _server.Position = 0;
        new HostedBattle(Host, _server, said, isPaced: false).Play();
        said.Position = 0;
        var lines = new List<BattleLine>();
        while (BattlePipe.Read(said).AsTask().Result is { } line)
        {
            lines.Add(line);
        }

        Assert.Empty(Faults);
        return lines;
    }

    /// <summary>Cuts the frames as a client does.</summary>
    private List<SCMessage> Messages(List<BattleLine> lines, int connection = Connection)
    {
        var (messages, body) = (new List<SCMessage>(), new byte[Frame.MaxBodySize]);
        foreach (var line in lines.Where(line => line.Word == BattleWord.Frames && line.Connection == connection))
        {
            _received.PushData(line.Body, 0, line.Body.Length);
            while (Frame.TakeBody(_received, body, out var size) == Frame.Cut.Whole)
            {
                if (!Frame.IsRecord(body.AsSpan(0, size)))
                {
                    messages.Add(MessageCodec.Read<SCMessage>(new(body, 0, size)));
                }
            }
        }

        return messages;
    }

    /// <summary>All that the server says, written before the battle begins.</summary>
    private sealed class ServerSays : MemoryStream
    {
        private readonly TaskCompletionSource<int> _end = new();
        private readonly ManualResetEventSlim _isHeard = new();

        public void End() => _end.TrySetResult(0);

        public void WaitUntilHeard() => Assert.True(_isHeard.Wait(LongWait.Time));

        /// <summary>Whoever asks for more has dealt with all before it, and waits as at a pipe.</summary>
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            if (Position < Length)
            {
                return base.ReadAsync(buffer, cancellationToken);
            }

            _isHeard.Set();
            return new(_end.Task);
        }
    }

    /// <summary>
    /// The battle only speaks once it has heard everything. It takes no time here: on a busy machine it would be over before another thread
    /// has read what its players want.
    /// </summary>
    private sealed class BattleSays(ServerSays server) : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> buffer)
        {
            server.WaitUntilHeard();
            base.Write(buffer);
        }
    }
}

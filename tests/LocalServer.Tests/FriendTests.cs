namespace Pimm.LocalServer.Tests;

/// <summary>How players find, follow, write to and invite each other.</summary>
public sealed class FriendTests
{
    [Fact]
    public async Task Players_find_each_other_by_their_code_and_follow()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");
        var code = CodeOf(rosie);
        Assert.Matches("^[A-Z2-9]{8}$", code);

        var found = Look(rusty, $" {code.ToLowerInvariant()} ");
        Assert.Equal((rosie.Account, "Rosie", false), (found.actorBaseInfo!.strUUID, found.actorBaseInfo.strActorName, found.bIsFollow));
        Assert.NotEqual(0, Look(rusty, "AAAAAAAA").iResult);
        Assert.NotEqual(0, Look(rusty, "").iResult);

        Assert.Equal(0, rusty.Ask(Follow(rosie.Account)).scFollowRes!.iResult);
        Assert.Equal("Rusty", rosie.Receive().scSystemMessage!.strUserName);
        // Asked again after a lost answer, it is still once.
        Assert.Equal(0, rusty.Ask(Follow(rosie.Account)).scFollowRes!.iResult);
        var list = List(rusty, RelationType.en_RelationType_Follow);
        Assert.Equal("Rosie", list.szList.Single().strName);
        Assert.Equal([(1, 1), (2, 0), (4, 0)], list.szNavList.Select(tab => ((int)tab.iType, tab.iNum)));
        Assert.Equal((true, false), DotsOf(rosie));
        Assert.Equal("Rusty", List(rosie, RelationType.en_RelationType_Follower).szList.Single().strName);
        Assert.Equal((false, false), DotsOf(rosie));
        found = Look(rusty, rosie.Account);
        Assert.Equal((true, 0, 1), (found.bIsFollow, found.actorBaseInfo!.iFollow, found.actorBaseInfo.iFollower));
        Assert.Equal((1, 0), Look(rosie, rusty.Account).actorBaseInfo is { } fan ? (fan.iFollow, fan.iFollower) : default);

        Assert.Equal(0, rusty.Ask(Follow(rosie.Account, false)).scFollowRes!.iResult);
        Assert.Empty(List(rosie, RelationType.en_RelationType_Follower).szList);
    }

    [Fact]
    public async Task Nobody_follows_himself_nobody_or_everybody()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        string[] strange = [rusty.Account, "", "x", new string('0', 32)];
        foreach (var other in strange)
        {
            Assert.Equal(ErrorCode.en_ErrorCode_FollowError, rusty.Ask(Follow(other)).scErrorMsg!.iErrorCode);
            Assert.NotEqual(0, rusty.Receive().scFollowRes!.iResult);
        }

        for (var number = 1; number <= 100; number++)
        {
            Assert.Equal(0, rusty.Ask(Follow(Neighbours.IdOf(number))).scFollowRes!.iResult);
        }

        Assert.Equal(ErrorCode.en_ErrorCode_FollowCountLimit, rusty.Ask(Follow(Neighbours.IdOf(101))).scErrorMsg!.iErrorCode);
        rusty.Receive();
        Assert.Equal(100, List(rusty, RelationType.en_RelationType_Follow).szList.Count);
        // About every second one follows back.
        Assert.InRange(List(rusty, RelationType.en_RelationType_Follower).szList.Count, 30, 70);
    }

    [Fact]
    public async Task A_line_waits_for_whoever_is_away()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");

        Assert.Equal((0, rusty.Account), rusty.Ask(Write(rosie.Account, "Hello")).scChat is { } sent ? (sent.iResult, sent.strSendUserUUID) : default);
        Assert.Equal(
            ("Hello", rusty.Account, "Rusty"),
            rosie.Receive().scChat is { } heard ? (heard.strContent, heard.strSendUserUUID, heard.iSendName) : default);
        Assert.Equal(GAMECMD.CMD_PING, rosie.Ask(GAMECMD.CMD_PING).iCmd);
        rosie.Dispose();
        WaitUntilGone(server, rusty, rosie);

        rusty.Ask(Write(rosie.Account, "System_Still there?"));
        using var back = server.Connect();
        back.Login(rosie.Account, rosie.Token);
        Assert.Equal(GAMECMD.CM_QUERY_ACCOUNT_PROFILE, back.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).iCmd);
        back.Assets();
        Assert.Equal("Still there?", back.Ask(GAMECMD.CMD_PING).scChat!.strContent);
        // The line broke before she heard it.
        using var again = server.Connect();
        again.Login(rosie.Account, rosie.Token);
        again.Assets();
        Assert.Equal("Still there?", again.Ask(GAMECMD.CMD_PING).scChat!.strContent);
        again.Receive();
        Assert.Equal(GAMECMD.CMD_PING, again.Ask(GAMECMD.CMD_PING).iCmd);
        Assert.Equal(GAMECMD.CMD_PING, again.Ask(GAMECMD.CMD_PING).iCmd);
    }

    [Fact]
    public async Task Lines_stay_until_they_are_heard_and_strangers_push_out_none_of_friends()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");
        rosie.Ask(Follow(rusty.Account));
        rusty.Receive();

        // Her network fails while a line is on its way, and what she has said before arrives behind it.
        var pong = Ping(rosie, 0, out _);
        var hello = Write(rosie.Account, "Hello");
        hello.csChat!.iNumber = 5;
        rusty.Ask(hello);
        // He has lost the answer, and says it once more.
        Assert.Equal((0, 5), rusty.Ask(hello).scChat is { } answer ? (answer.iResult, answer.iNumber) : default);
        Ping(rosie, pong, out var heard);
        Assert.Equal(["Hello"], heard);
        using var back = Return(server, rosie);
        pong = Ping(back, 0, out heard);
        Assert.Equal(["Hello"], heard);
        Ping(back, pong, out heard);
        Assert.Empty(heard);

        back.Dispose();
        WaitUntilGone(server, rusty, rosie);
        using var stranger = Enter(server, "Moss");
        for (var i = 1; i <= 60; i++)
        {
            server.Time.Ahead += TimeSpan.FromSeconds(1);
            Assert.Equal((i, i <= 50 ? 0 : CMD_CHAT_SC.enErrorCode.enErrorReason_Full), (i, rusty.Ask(Write(rosie.Account, $"{i}")).scChat!.iErrorcode));
            Assert.Equal(0, stranger.Ask(Write(rosie.Account, $"Buy {i}")).scChat!.iResult);
        }

        using var again = Return(server, rosie);
        Ping(again, 0, out heard);
        Assert.Equal([.. Enumerable.Range(1, 50).Select(i => $"{i}"), .. Enumerable.Range(51, 10).Select(i => $"Buy {i}")], heard);
    }

    [Fact]
    public async Task A_line_comes_once_though_an_answer_fails_or_the_server_ends()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");
        rosie.Dispose();
        WaitUntilGone(server, rusty, rosie);
        var hello = Write(rosie.Account, "Hello");
        hello.csChat!.iNumber = 5;
        rusty.Ask(hello);
        await server.Restart(accounts => accounts.Write("CREATE TRIGGER trouble BEFORE INSERT ON follows BEGIN SELECT RAISE(ABORT, 'Not now'); END"));
        using var writer = Return(server, rusty);
        Assert.Equal(0, writer.Ask(hello).scChat!.iResult);

        // What goes with an answer that fails isn't sent.
        using var back = Return(server, rosie);
        Assert.NotNull(back.Ask(Follow(rusty.Account)).scErrorMsg);
        Assert.Equal(GAMECMD.CMD_FOLLOW, back.Receive().iCmd);
        Ping(back, 0, out var heard);
        Assert.Equal(["Hello"], heard);
    }

    [Fact]
    public async Task Whoever_writes_is_found_among_the_rivals_until_ten_others_have_written()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");
        using var fan = Enter(server, "Moss");
        fan.Ask(Follow(rusty.Account));
        rusty.Receive();
        foreach (var writer in new[] { rosie, fan })
        {
            writer.Ask(Write(rusty.Account, "Hello"));
            rusty.Receive();
        }

        Assert.True(DotsOf(rusty).Rival);
        Assert.Equal("Rosie", List(rusty, RelationType.en_RelationType_Rival).szList.Single().strName);
        Assert.False(DotsOf(rusty).Rival);

        for (var i = 0; i < 10; i++)
        {
            using var stranger = Enter(server, $"Stranger {i}");
            Assert.Equal(i + 1, List(rusty, RelationType.en_RelationType_Rival).szList.Count);
            stranger.Ask(Write(rusty.Account, "Hello"));
            rusty.Receive();
        }

        Assert.DoesNotContain(List(rusty, RelationType.en_RelationType_Rival).szList, other => other.strName == "Rosie");
    }

    [Fact]
    public async Task Neighbours_answer_with_a_smile_after_a_while()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        var moss = Neighbours.IdOf(7);
        Assert.Equal(0, rusty.Ask(Write(moss, "Hello")).scChat!.iResult);
        Assert.Equal(GAMECMD.CMD_PING, rusty.Ask(GAMECMD.CMD_PING).iCmd);
        server.Time.Ahead += TimeSpan.FromSeconds(20);
        var answer = rusty.Ask(GAMECMD.CMD_PING).scChat!;
        Assert.Equal(moss, answer.strSendUserUUID);
        Assert.Matches("^(#[a-z]+#){1,2}$", answer.strContent);
    }

    [Fact]
    public async Task What_nobody_should_read_isnt_sent()
    {
        await using var server = new TestServer();
        using var rusty = Enter(server, "Rusty");
        using var rosie = Enter(server, "Rosie");
        foreach (var text in new[] { "", "  ", "System_", "a\u202Eb", new string('x', 201) })
        {
            var refused = rusty.Ask(Write(rosie.Account, text)).scChat!;
            Assert.Equal((1, rosie.Account, text), (refused.iResult, refused.strRecvUUID, refused.strContent));
        }

        Assert.Equal(1, rusty.Ask(Write(rusty.Account, "Me")).scChat!.iResult);
        Assert.Equal([.. Enumerable.Repeat(0, 10), 1, 1], Enumerable.Range(0, 12).Select(i => rusty.Ask(Write(rosie.Account, $"{i}")).scChat!.iResult));
        server.Time.Ahead += TimeSpan.FromSeconds(1);
        Assert.Equal(0, rusty.Ask(Write(rosie.Account, "!")).scChat!.iResult);
        Assert.Equal("0123456789!", string.Concat(Enumerable.Range(0, 11).Select(_ => rosie.Receive().scChat!.strContent)));
    }

    [Fact]
    public async Task Inviting_is_worth_something_once_for_each_friend()
    {
        await using var server = new TestServer();
        using var host = Enter(server, "Rusty");
        using var friend = Enter(server, "Rosie");
        foreach (var code in new[] { "", "AAAAAAAA", CodeOf(friend), "AAAAAAAH" })
        {
            Assert.Equal(ErrorCode.en_ErrorCode_IncorrectInvitationCode, friend.Ask(Invite(code)).scErrorMsg!.iErrorCode);
            friend.Receive();
        }

        var before = friend.Assets().iGold;
        Assert.Equal(before + 1000, friend.Ask(Invite(CodeOf(host).ToLowerInvariant())).scPushAsset!.updateAssets!.iGold);
        Assert.Equal(2, friend.Receive().scInvitationCode!.szAwardList.Count);
        Assert.Equal(ErrorCode.en_ErrorCode_DuplicateInvitationCode, friend.Ask(Invite(CodeOf(host))).scErrorMsg!.iErrorCode);
        friend.Receive();

        Assert.Equal("Rosie", host.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.lstInvitationList.Single().strNickName);
        Assert.Empty(Look(friend, host.Account).accountSegmentInfo is { } seen ? seen.lstInvitationList : []);
        var rewards = host.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
            csPlayerInfoAchievement = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_Invitation },
        }).scPlayerInfoAchievement!.szAchievementList;
        Assert.Equal([1, 0, 0, 0], rewards.Select(reward => reward.iCurProgress));
        var take = new CSMessage
        {
            iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE,
            csPlayerInfoAchievementReceive = new() { iAchievementID = rewards[0].iAchievementID },
        };
        var gold = host.Assets().iGold;
        Assert.Equal(gold + 300, host.Ask(take).scPushAsset!.updateAssets!.iGold);
        Assert.Equal(1, host.Receive().scPlayerInfoAchievementReceive!.iGetRewardCount);
        Assert.NotEqual(0, host.Ask(take).scPlayerInfoAchievementReceive!.iResult);
    }

    [Fact]
    public async Task Feedback_is_kept_within_limits_and_news_come_whole()
    {
        await using var server = new TestServer();
        using var http = new HttpClient();
        var address = new Uri(server.StartUpAddress, "/feedback");
        var answer = await http.PostAsync(
            address, new FormUrlEncodedContent([new("rate", "4"), new("comment", "More\ntea")]), TestContext.Current.CancellationToken);
        Assert.True(answer.IsSuccessStatusCode);
        answer = await http.PostAsync(address, new ByteArrayContent(new byte[17_000]), TestContext.Current.CancellationToken);
        Assert.False(answer.IsSuccessStatusCode);
        var file = Path.Combine(server.Options.DataFolder, "feedback.txt");
        Assert.Equal("rate=4&comment=More%0Atea", Assert.Single(await File.ReadAllLinesAsync(file, TestContext.Current.CancellationToken)));

        // The other way, news come whole in any language.
        await File.WriteAllTextAsync(Path.Combine(server.Options.DataFolder, "news.txt"), "Süßer Tee 茶", TestContext.Current.CancellationToken);
        Assert.Equal("Süßer Tee 茶", await http.GetStringAsync(new Uri(server.StartUpAddress, "/news"), TestContext.Current.CancellationToken));
    }

    private static TestClient Enter(TestServer server, string name)
    {
        var client = server.Connect(name);
        client.Assets();
        return client;
    }

    private static void WaitUntilGone(TestServer server, TestClient viewer, TestClient player)
    {
        while (Look(viewer, player.Account).actorBaseInfo!.iLastLoginSec == 0)
        {
            // The server hasn't seen it yet.
            server.Time.Ahead += TimeSpan.FromSeconds(1);
        }
    }

    private static TestClient Return(TestServer server, TestClient player)
    {
        var client = server.Connect();
        client.Login(player.Account, player.Token);
        client.Assets();
        return client;
    }

    /// <summary>Says which answer has come last, as the game does, and hears what is there up to the next one.</summary>
    private static ulong Ping(TestClient client, ulong pong, out List<string> lines)
    {
        client.Send(new() { iCmd = GAMECMD.CMD_PING, csPing = new() { iTimeMilliseconds = pong } });
        lines = [];
        while (true)
        {
            var heard = client.Receive();
            if (heard.scPing is { } answer)
            {
                return answer.iTimeMilliseconds;
            }

            lines.Add(heard.scChat!.strContent);
        }
    }

    /// <summary>Whether somebody new follows the player, or has attacked him.</summary>
    private static (bool Follower, bool Rival) DotsOf(TestClient client) =>
        client.Ask(GAMECMD.CMD_RED_NOTICE).scRedNotice is { } dots ? (dots.bNoticeFollower, dots.bNoticeRival) : default;

    private static string CodeOf(TestClient client) => client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.strInvitationCode;

    private static CMD_QUERY_PLAYERINFO_SC Look(TestClient client, string who) =>
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = who } }).scPlayerInfo!;

    private static CMD_QUERY_FOLLOW_SC List(TestClient client, RelationType type) =>
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = type } }).scFollowInfo!;

    private static CSMessage Follow(string who, bool isFollow = true) =>
        new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = who, bIsFollow = isFollow } };

    private static CSMessage Write(string to, string text) => new() { iCmd = GAMECMD.CMD_CHAT, csChat = new() { strRecvUUID = to, strContent = text } };

    private static CSMessage Invite(string code) => new() { iCmd = GAMECMD.CMD_SAVE_INVITATIONCODE, csSaveInvitationCode = new() { strCode = code } };
}

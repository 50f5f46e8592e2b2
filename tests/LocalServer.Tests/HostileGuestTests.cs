using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Pimm.LocalServer.Tests;

/// <summary>Guests who would spoil the game for others, with a client of their own.</summary>
public sealed class HostileGuestTests : IAsyncDisposable
{
    private const int Rusty = 1, Beach = 14, Code = 123;

    private readonly StandIns _battles = new();
    private readonly TestServer _server;

    public HostileGuestTests()
    {
        _server = new(GrownPlayers.Tables(), options => options with
        {
            Address = IPAddress.Any,
            StartBattle = _battles.Begin,
        });
    }

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    /// <summary>The one who is to suffer reads nothing meanwhile, as when a game loads.</summary>
    [Fact]
    public void Nobody_is_thrown_out_by_the_news_of_others()
    {
        using var maker = Enter("Ada");
        using var guest = Enter("Bo");
        var room = maker.Ask(Open(RoomGameRule.enRoomGameRule_Team, map: 2)).scCreateRoom!.iRoomID;
        guest.Ask(Join(room));
        var choose = new CSMessage { iCmd = GAMECMD.CMD_ROOM_SELECT_TANK, csRoomSelectTank = new() { iTankID = Rusty } };
        for (var i = 0; i < 50; i++)
        {
            guest.SendAll(Enumerable.Repeat(choose, 400));
        }

        Last(guest, GAMECMD.CMD_PING);
        Assert.NotNull(Last(maker, GAMECMD.CMD_PING).scPing);
    }

    [Fact]
    public async Task What_friends_have_written_stays_whoever_else_writes()
    {
        using var friend = Enter("Ada");
        using var away = Enter("Bo");
        var (account, token) = (away.Account, away.Token);
        away.Dispose();
        await _server.Restart();
        using var back = Return(friend);
        Assert.Equal(0, back.Ask(Write(account, "Dinner at eight")).scChat!.iResult);
        using var stranger = Enter("Cy");
        var said = 0;
        for (var i = 0; i < 60; i++)
        {
            _server.Time.Ahead += TimeSpan.FromSeconds(1);
            said += stranger.Ask(Write(account, $"{i}")).scChat!.iResult == 0 ? 1 : 0;
        }

        Assert.Equal(60, said);

        // A new connection is no new voice.
        Assert.Equal(9, Enumerable.Range(0, 12).Count(_ =>
        {
            using var again = Return(stranger);
            return again.Ask(Write(account, "And?")).scChat!.iResult == 0;
        }));
        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        using var home = _server.Connect();
        home.Login(account, token);
        home.Assets();
        home.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
        var heard = new List<string>();
        for (var line = home.Receive(); line.scChat is { } chat; line = home.Receive())
        {
            heard.Add(chat.strContent);
        }

        Assert.Equal(("Dinner at eight", 11), (heard[0], heard.Count));
    }

    [Fact]
    public async Task A_list_of_false_friends_has_room_for_a_real_one()
    {
        using var host = Enter("Ada");
        using var friend = Enter("Bo");
        using var best = Enter("Cy");
        await _server.Restart(accounts =>
        {
            accounts.Change(best.Account, account => account.Segment.iPlayerLevel = 20);
            accounts.Change(host.Account, account =>
            {
                account.Segment.lstInvitationList.Clear();
                account.Segment.lstInvitationList.Add(new() { strUUID = best.Account, strNickName = "Cy" });
                account.Segment.lstInvitationList.AddRange(Enumerable.Range(1, 49).Select(i => new InvitationInfo { strUUID = $"{i}", strNickName = "?" }));
            });
            accounts.Change(friend.Account, account =>
            {
                account.Segment.lstInvitationListOwner.Add(new() { strUUID = host.Account });
                account.Segment.iPlayerLevel = 10;
            });
        });
        using var risen = Return(friend);
        risen.Assets();
        using var back = Return(host);
        var list = back.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.lstInvitationList;
        Assert.Equal((50, "Cy", "Bo"), (list.Count, list[0].strNickName, list[^1].strNickName));
    }

    [Fact]
    public void Nobody_takes_all_places_for_battles()
    {
        using var victim = Enter("Ada");
        var crowd = Enumerable.Range(0, BattleHosts.Places + 2).Select(i =>
        {
            using var client = Enter("Bo");
            return (client.Account, client.Token);
        }).ToList();

        // One after the other over the same connection: the battles of those who aren't played any more are over.
        using var greedy = _server.Connect();
        foreach (var (account, token) in crowd)
        {
            greedy.Login(account, token);
            Assert.Equal(0, Attack(greedy, victim.Account));
        }

        Assert.True(SpinWait.SpinUntil(() => _battles.Count(battle => !battle.IsEnded) <= 1, LongWait.Time));

        // All are gone, and their battles go on: the oldest makes room.
        foreach (var (account, token) in crowd)
        {
            using var client = _server.Connect();
            client.Login(account, token);
            Attack(client, victim.Account);
        }

        using var honest = Enter("Cy");
        Assert.Equal(0, Attack(honest, victim.Account));
    }

    [Fact]
    public void A_code_is_not_found_by_trying_and_nobody_locks_out_a_friend()
    {
        using var maker = Enter("Ada");
        using var friend = Enter("Bo");
        var room = maker.Ask(Open(RoomGameRule.enRoomGameRule_Commander, Beach, Code)).scCreateRoom!.iRoomID;
        for (var code = 1; code <= 10; code++)
        {
            using var guesser = Enter("Cy");
            Assert.NotEqual(0, guesser.Ask(Join(room, code)).scJoinRoom!.iResult);
        }

        using var lucky = Enter("Cy");
        Assert.NotEqual(0, lucky.Ask(Join(room, Code)).scJoinRoom!.iResult);

        maker.Send(new CSMessage { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = friend.Account } });
        Assert.Equal(room, friend.Receive().scNotifyFriendInvate!.iRoomID);
        Assert.Equal(0, friend.Ask(Join(room)).scJoinRoom!.iResult);
        friend.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        _server.Time.Ahead += TimeSpan.FromMinutes(1);
        Assert.Equal(0, lucky.Ask(Join(room, Code)).scJoinRoom!.iResult);
    }

    /// <summary>Each question covers the screen of whoever is asked.</summary>
    [Fact]
    public void Strangers_disturb_nobody_with_room_after_room_and_friends_are_heard()
    {
        using var victim = Enter("Ada");
        using var friend = Enter("Bo");
        victim.Ask(new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = friend.Account, bIsFollow = true } });
        for (var i = 0; i < 10; i++)
        {
            using var stranger = Enter("Cy");
            for (var rooms = 0; rooms < 3; rooms++)
            {
                stranger.Ask(Open(RoomGameRule.enRoomGameRule_Commander, Beach, invites: victim.Account));
                Last(stranger, GAMECMD.CMD_PING);
            }
        }

        for (var rooms = 0; rooms < 3; rooms++)
        {
            friend.Ask(Open(RoomGameRule.enRoomGameRule_Commander, Beach, invites: victim.Account));
            Last(friend, GAMECMD.CMD_PING);
        }

        var heard = new List<string>();
        for (var news = victim.Ask(GAMECMD.CMD_PING); news.scPing is null; news = victim.Receive())
        {
            if (news.scNotifyFriendInvate is { bIsOver: false } question)
            {
                heard.Add(question.strInviteFriendName);
            }
        }

        Assert.Equal(["Cy", "Cy", "Cy", "Bo", "Bo", "Bo"], heard);
    }

    [Fact]
    public void Answers_to_invitations_that_never_were_lock_no_room()
    {
        using var maker = Enter("Ada");
        using var friend = Enter("Bo");
        using var stranger = Enter("Cy");
        var room = maker.Ask(Open(RoomGameRule.enRoomGameRule_Commander, Beach, Code)).scCreateRoom!.iRoomID;
        for (var i = 0; i < 12; i++)
        {
            var answer = new CSMessage { iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE, csAnswerFriendInvate = new() { iRoomID = room } };
            Assert.NotEqual(0, stranger.Ask(answer).scJoinRoom!.iResult);
        }

        Assert.Equal(0, friend.Ask(Join(room, Code)).scJoinRoom!.iResult);
    }

    /// <summary>Where the machine has an address at which others reach it, it can be a guest of its own.</summary>
    [Fact]
    public void Guests_of_one_address_leave_half_of_the_places_to_others()
    {
        var elsewhere = NetworkInterface.GetAllNetworkInterfaces().SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .FirstOrDefault(own => own.Address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(own.Address))?.Address;
        Assert.SkipWhen(elsewhere is null, "This machine has no network.");
        using var victim = Enter("Ada");
        var crowd = new List<TestClient>();
        var begun = 0;
        for (var i = 0; i < BattleHosts.Places; i++)
        {
            // One address makes only so many accounts.
            using var known = Enter("Bo");
            var guest = new TestClient(new(elsewhere!, _server.GameAddress.Port));
            guest.Login(known.Account, known.Token);
            crowd.Add(guest);
            begun += Attack(guest, victim.Account) == 0 ? 1 : 0;
        }

        using var honest = Enter("Cy");
        Assert.Equal((BattleHosts.Places / 2, 0), (begun, Attack(honest, victim.Account)));
        crowd.ForEach(guest => guest.Dispose());
    }

    /// <summary>Whoever hangs up in the middle must leave nothing behind, and whoever sends slowly must keep nobody waiting.</summary>
    [Fact]
    public async Task Broken_and_slow_posts_cost_nothing()
    {
        const int Many = 400;
        var ending = TestContext.Current.CancellationToken;
        var before = CountHandles();
        for (var i = 0; i < Many; i++)
        {
            using var broken = await Post();
        }

        Assert.True(SpinWait.SpinUntil(() => CountHandles() <= before + Many / 2, LongWait.Time));

        var slow = await Task.WhenAll(Enumerable.Range(0, Many).Select(_ => Post()));
        using var web = new HttpClient();
        Assert.Contains("ip_data", await web.GetStringAsync(new UriBuilder(_server.StartUpAddress) { Host = "127.0.0.1" }.Uri, ending));
        Assert.All(slow, client => client.Dispose());

        async Task<TcpClient> Post()
        {
            var client = new TcpClient();
            await client.ConnectAsync(IPAddress.Loopback, _server.StartUpAddress.Port, ending);
            await client.GetStream().WriteAsync("POST /feedback HTTP/1.1\r\nHost: pimm\r\nContent-Length: 15000\r\n\r\nx"u8.ToArray(), ending);
            return client;
        }

        static int CountHandles()
        {
            using var own = Process.GetCurrentProcess();
            return own.HandleCount;
        }
    }

    [Fact]
    public async Task Followers_come_and_go_without_a_noise_and_in_pages()
    {
        using var star = Enter("Ada");
        using var fan = Enter("Bo");
        for (var i = 0; i < 100; i++)
        {
            fan.Ask(new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = star.Account, bIsFollow = i % 2 == 0 } });
        }

        Assert.Equal("Bo", star.Ask(GAMECMD.CMD_PING).scSystemMessage!.strUserName);
        Assert.NotNull(star.Receive().scPing);

        await _server.Restart(accounts =>
        {
            for (var i = 0; i < 150; i++)
            {
                accounts.Write(
                    "INSERT INTO follows (follower, followed) VALUES ($fan, $star)", ("$fan", i < 149 ? $"{i}" : fan.Account), ("$star", star.Account));
            }
        });
        using var back = Return(star);
        var pages = Enumerable.Range(0, 2).Select(page => back.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Follower, iPage = page },
        }).scFollowInfo!).ToList();
        Assert.All(pages, page => Assert.Equal((2, 150), (page.iTotalPage, page.szNavList[1].iNum)));
        Assert.Equal("Bo", Assert.Single(pages[0].szList).strName);
    }

    private static CSMessage Write(string to, string text) => new() { iCmd = GAMECMD.CMD_CHAT, csChat = new() { strRecvUUID = to, strContent = text } };

    private static CSMessage Join(int room, int code = 0) => new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = code } };

    private static CSMessage Open(RoomGameRule rule, int map, int code = 0, string invites = "") => new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new()
        {
            iRule = rule, iMap = map, iPasswd = code, bRequirePassWD = code > 0, iRoomType = RoomType.RoomType_PlayerRoom, strInvite = invites,
        },
    };

    private static int Attack(TestClient client, string opponent)
    {
        var reply = client.Ask(
            new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 2001, strActorUUID = opponent } },
            heard => heard.scStartRoom is null && heard.scErrorMsg is null ? null : heard);
        return reply.scStartRoom?.iResult ?? -1;
    }

    /// <summary>Whatever was sent before comes first.</summary>
    private static SCMessage Last(TestClient client, GAMECMD command)
    {
        client.Send(new() { iCmd = command });
        return client.Hear(command);
    }

    private TestClient Enter(string name)
    {
        var client = _server.Connect(name);
        foreach (var type in new[]
        {
            enSaveCommanderType.enSaveCommanderType_Normal, enSaveCommanderType.enSaveCommanderType_Arena, enSaveCommanderType.enSaveCommanderType_Arena_Attack,
        })
        {
            var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = type, lstTankListCommander = { new() { iTankID = Rusty, iTankUUID = Rusty } } };
            Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
        }

        return client;
    }

    private TestClient Return(TestClient player)
    {
        var client = _server.Connect();
        client.Login(player.Account, player.Token);
        return client;
    }
}

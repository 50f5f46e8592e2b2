using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text.Json;

namespace Pimm.LocalServer.Tests;

public sealed class LoginTests : IAsyncDisposable
{
    private readonly TestServer _server = new();

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    [Fact]
    public async Task A_new_player_walks_from_the_configuration_to_the_hall()
    {
        using var web = new HttpClient();
        var configuration = await web.GetFromJsonAsync<JsonElement>(_server.StartUpAddress + "?time=1.5");
        var zone = configuration.GetProperty("ip_data")[0];
        var news = await web.PostAsync(
            configuration.GetProperty("news_url").GetString(), new FormUrlEncodedContent([new("lang", "KEY_EN")]));
        Assert.True(news.IsSuccessStatusCode);

        using var client = new TestClient(new(
            IPAddress.Parse(zone.GetProperty("ip").GetString()!), int.Parse(zone.GetProperty("port").GetString()!)));
        Assert.Empty(client.Ask(GAMECMD.CMD_GET_RSLIST).scRsList!.szIpList);
        var login = client.Login();
        Assert.True(login is { iResult: 0, bNewRole: true, strToken.Length: > 0 });

        var profile = client.Rename("PLAYER123456").scSetProfile!;
        Assert.True(profile is { iResult: 0, bCreate: true, profile.strName: "PLAYER123456" });
        var assets = client.Ask(GAMECMD.CMD_QUERY_ASSETS).scQueryAssets!.assets!;
        Assert.Contains(assets.szTankList, hero => hero.iTankID == assets.iCurrentTank && !hero.bisLock);
        Assert.Contains(assets.szTankList, hero => hero.bisLock);
        Assert.True(assets is { iGold: > 0, iPlayerLevel: 1, iMaxTank: > 0 });

        var player = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = client.Account } });
        Assert.Equal("PLAYER123456", player.scPlayerInfo!.actorBaseInfo!.strActorName);
        Assert.NotEmpty(client.Ask(GAMECMD.CMD_QUERY_GAMERULE).scQueryGameRule!.szRuleInfo);
        var segment = client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!;
        Assert.Equal((client.Account, 1), (segment.accountInfo!.strUUID, segment.segmentInfo!.iPlayerLevel));
        Assert.Equal(PlayerState.enPlayerState_Begin, client.Ask(GAMECMD.CMD_QUERY_CURSTATE).scCurState!.iPlayerState);
        Assert.Equal(0, client.Ask(GAMECMD.CMD_RESUME_CURSTATE).scResumtState!.iResult);
        Assert.NotEqual(0ul, client.Ask(GAMECMD.CMD_PING).scPing!.iTimeMilliseconds);
        var map = client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
            csQueryPlayerDIYMap = new() { iGameRule = RoomGameRule.enRoomGameRule_Commander },
        }).scQueryPlayerDIYMap!;
        Assert.Equal((RoomGameRule.enRoomGameRule_Commander, client.Account), (map.iGameRule, map.strQueryUUID));

        // Nobody answers this yet, so it comes back empty.
        Assert.Equal(GAMECMD.CMD_BAN_VOICE, client.Ask(GAMECMD.CMD_BAN_VOICE).iCmd);
        Assert.Contains("CMD_BAN_VOICE", Assert.Single(_server.Log));
    }

    [Fact]
    public void A_new_name_leaves_the_flag_alone()
    {
        using var client = _server.Connect();
        client.Login();
        client.Ask(new CSMessage { iCmd = GAMECMD.CM_SET_ACCOUNT_PROFILE, csSetProfile = new() { profile = new() { strName = "Rusty", iHeadId = 1, iSex = 1, strFlag = "CH" } } });
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, csChgPlayerInfo = new() { strName = "Pepper", iHeadId = 1, iSex = enSex.enSex_Male } });
        var player = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = client.Account } }).scPlayerInfo!;
        Assert.Equal(("Pepper", "CH"), (player.actorBaseInfo!.strActorName, player.actorBaseInfo.strCountry));
    }

    [Fact]
    public async Task Whoever_has_started_the_server_needs_no_token()
    {
        await using var server = new TestServer(options: options => options with { OwnerKey = "key" });
        using var first = server.Connect();
        first.Login();
        using var owner = server.Connect();
        Assert.Equal((0, first.Account), (owner.Login(first.Account, "key").iResult, owner.Account));
        using var guest = server.Connect();
        Assert.Equal(1, guest.Login(first.Account).iResult);
    }

    [Fact]
    public void Only_the_token_of_the_first_login_opens_an_account()
    {
        using var first = _server.Connect("Rusty");

        using var thief = _server.Connect();
        Assert.Equal(1, thief.Login(first.Account).iResult);
        Assert.Equal(1, thief.Login(first.Account, "x" + first.Token[1..]).iResult);
        thief.Send(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS });
        Assert.NotNull(thief.Ask(GAMECMD.CMD_PING).scPing);

        using var again = _server.Connect();
        var login = again.Login(first.Account, first.Token);
        Assert.True(login is { iResult: 0, bNewRole: false, strToken: "" });
        Assert.Equal("Rusty", again.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).scQueryProfile!.profile!.strName);

        Assert.Equal(enKickOffReason.enKickOffReason_SameAccount, first.Receive().scKickOff!.iReason);
        Assert.Throws<EndOfStreamException>(first.Receive);
    }

    /// <summary>The game saves what the player did last, and ends. Its server may end with it, or the game may be back at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Last_words_are_heard_before_anybody_comes_or_goes(bool isServerEnding)
    {
        const int Words = 150;
        using var game = _server.Connect();
        game.Login();
        game.SendAll(Enumerable.Range(1, Words).Select(word => TestClient.Naming($"Rusty{word}")));
        game.Dispose();
        if (isServerEnding)
        {
            await _server.Restart();
        }

        using var again = _server.Connect();
        again.Login(game.Account, game.Token);
        Assert.Equal($"Rusty{Words}", again.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).scQueryProfile!.profile?.strName);
    }

    [Fact]
    public void Notices_come_to_everybody_who_plays_once()
    {
        var file = Path.Combine(_server.Options.DataFolder, "notice.txt");
        File.WriteAllText(file, "We rest at ten.\n\nFor a minute.\n");
        using var client = _server.Connect();
        client.Login();
        Assert.NotNull(client.Ask(GAMECMD.CMD_PING).scPing);
        client.Assets();

        Assert.Equal("We rest at ten.", client.Ask(GAMECMD.CMD_PING).scNotify!.strMessage);
        Assert.Equal("For a minute.", client.Receive().scNotify!.strMessage);
        Assert.NotNull(client.Receive().scPing);
        Assert.NotNull(client.Ask(GAMECMD.CMD_PING).scPing);

        File.WriteAllText(file, "We are back.");
        Assert.Equal("We are back.", client.Ask(GAMECMD.CMD_PING).scNotify!.strMessage);
    }

    [Fact]
    public void A_second_server_points_to_the_first()
    {
        var error = Assert.Throws<AlreadyRunningException>(() => Server.Start(_server.Options));

        Assert.Equal(_server.StartUpAddress, error.Server.StartUpAddress);
    }

    [Fact]
    public async Task A_server_that_comes_back_is_found_where_it_was()
    {
        using var client = _server.Connect();
        client.Login();
        var (page, game) = (_server.StartUpAddress, _server.GameAddress);

        await _server.Restart();

        Assert.Throws<EndOfStreamException>(client.Receive);
        Assert.Equal((page, game), (_server.StartUpAddress, _server.GameAddress));
        // From there on systems lend ports to whoever connects, and one of those could be taken meanwhile.
        Assert.All([page.Port, game.Port], port => Assert.True(port < 32768));
        using var again = _server.Connect();
        Assert.Equal(0, again.Login(client.Account, client.Token).iResult);
    }

    /// <summary>The game alone would listen for this computer only, and its own player would look for it elsewhere, too.</summary>
    [Fact]
    public async Task A_server_for_friends_is_taken_over_where_they_look_for_it()
    {
        var own = _server.Options with { DataFolder = Path.Combine(_server.Options.DataFolder, "friends") };
        var first = Server.Start(own with { Address = IPAddress.Parse("127.0.0.2"), KnownGuides = 5 });
        using var friend = new TestClient(first.GameAddress);
        friend.Login();
        await using var game = new Successor(own, Assert.Throws<AlreadyRunningException>(() => Server.Start(own)).Server);

        await first.DisposeAsync();

        Assert.Equal((first.StartUpAddress, first.GameAddress), await game.Server is { } next ? (next.StartUpAddress, next.GameAddress) : default);
        using var back = new TestClient(first.GameAddress);
        Assert.Equal(0, back.Login(friend.Account, friend.Token).iResult);
        using var newcomer = new TestClient(first.GameAddress);
        newcomer.Login();
        Assert.Equal(5, newcomer.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.iGuideStep);
    }

    [Fact]
    public async Task Whoever_takes_over_waits_until_the_network_is_back()
    {
        var log = new ConcurrentQueue<string>();
        using var obstacle = new TcpListener(IPAddress.Loopback, 0);
        obstacle.Start();
        var own = _server.Options with
        {
            DataFolder = Path.Combine(_server.Options.DataFolder, "friends"),
            GamePort = ((IPEndPoint)obstacle.LocalEndpoint).Port,
            Log = log.Enqueue,
        };
        await using var game = new Successor(own, new(new("http://127.0.0.1"), 0));
        while (log.IsEmpty)
        {
            await Wait();
        }

        for (var i = 0; i < 3; i++)
        {
            await Wait();
        }

        obstacle.Stop();
        while (!game.Server.IsCompleted)
        {
            await Wait();
        }

        Assert.Equal(own.GamePort, (await game.Server)?.GameAddress.Port);
        Assert.Single(log);

        async Task Wait()
        {
            await Task.Delay(20);
            _server.Time.Ahead += TimeSpan.FromSeconds(10);
        }
    }

    /// <summary>The client would forget its own one.</summary>
    [Fact]
    public async Task Whoever_cant_be_read_while_the_server_runs_gets_no_other_account()
    {
        const int PageSize = 4096;
        using var before = _server.Connect();
        before.Login();
        // So much lies on ten pages, the last ones of the file.
        await _server.Restart(accounts => accounts.Book(before.Account, holding => holding.Give(new Award(2, 3001, 3000))));
        await _server.Accounts.KeepCopy();
        _server.Accounts.Write("PRAGMA shrink_memory");
        using (var file = new FileStream(Path.Combine(_server.Options.DataFolder, "accounts.db"), FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
        {
            // Each begins with the number of the next one.
            file.Position = file.Length - (5 * PageSize);
            file.Write([255, 255, 255, 255]);
        }

        using var client = _server.Connect();
        Assert.Equal(1, client.Login(before.Account, before.Token).iResult);
        Assert.Contains(_server.Log, line => line.Contains("can't log in before the server starts again", StringComparison.Ordinal));

        await _server.Restart();

        using var back = _server.Connect();
        Assert.Equal((0, before.Account), (back.Login(before.Account, before.Token).iResult, back.Account));
    }

    [Fact]
    public async Task A_remembered_address_that_a_power_cut_has_emptied_is_no_obstacle()
    {
        File.WriteAllBytes(Path.Combine(_server.Options.DataFolder, "address.txt"), new byte[39]);

        await _server.Restart();

        using var client = _server.Connect();
        Assert.Equal(0, client.Login().iResult);
    }

    [Fact]
    public async Task A_server_gets_its_name_though_something_is_in_the_way_for_a_moment()
    {
        Task scanner = Task.CompletedTask;
        await using var server = new TestServer(options: options =>
        {
            var hindrance = Directory.CreateDirectory(Path.Combine(options.DataFolder, "name.txt"));
            scanner = Task.Run(async () =>
            {
                while (!File.Exists(hindrance.FullName + ".new"))
                {
                    await Task.Delay(10);
                }

                await Task.Delay(100);
                hindrance.Delete();
            });
            return options;
        });

        await scanner;
        Assert.NotNull(LastingName.Read(server.Options.DataFolder));
    }

    [Fact]
    public async Task A_server_keeps_name_and_address_though_nobody_else_may_read_them_for_a_moment()
    {
        var before = (LastingName.Read(_server.Options.DataFolder), _server.StartUpAddress);
        FileStream[] held = [Hold("address.txt"), Hold("name.txt")];
        var scanner = Task.Run(async () =>
        {
            foreach (var file in held)
            {
                await Task.Delay(600);
                await file.DisposeAsync();
            }
        });

        await _server.Restart();
        await scanner;
        Assert.Equal(before, (LastingName.Read(_server.Options.DataFolder), _server.StartUpAddress));

        FileStream Hold(string name) =>
            new(Path.Combine(_server.Options.DataFolder, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }

    [Fact]
    public async Task Work_on_the_server_and_old_clients_end_a_login()
    {
        using var web = new HttpClient();
        using var client = _server.Connect();
        Assert.Equal(GAMECMD.CMD_VERSION_MUSTUPDATE, client.Authenticate(version: 12933).iCmd);

        var sign = Path.Combine(_server.Options.DataFolder, "maintenance.txt");
        File.WriteAllText(sign, "");
        Assert.Equal(("1", 1), (await Maintenance(), client.Authenticate().scAuth!.iResult));
        File.Delete(sign);
        Assert.Equal(("0", 0), (await Maintenance(), client.Authenticate().scAuth!.iResult));

        async Task<string?> Maintenance() =>
            (await web.GetFromJsonAsync<JsonElement>(_server.StartUpAddress)).GetProperty("maintenance").GetString();
    }

    [Fact]
    public void An_unknown_account_begins_anew()
    {
        using var client = _server.Connect();

        var login = client.Login("somebody", "something");

        Assert.True(login is { iResult: 0, bNewRole: true, strToken.Length: > 0 });
        Assert.NotEqual("somebody", login.strUUID);
    }
}

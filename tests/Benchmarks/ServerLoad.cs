using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// How the game server serves a crowd while somebody sends it random bytes and cut frames, and somebody else tells another player
/// something thousands of times a second: 200 new players should be in within 5 seconds, nobody thrown out, and the median ping stay
/// under 5 ms.
/// </summary>
internal static class ServerLoad
{
    private const int Players = 200;

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("pimm").FullName;
        await using (var server = Server.Start(new ServerOptions(folder, GameTables.FromCsv(TestServer.TablesFolder, Console.WriteLine))))
        {
            using var done = new CancellationTokenSource();
            var garbage = InThread(() => SendGarbage(server, done.Token));
            var pest = InThread(() => Pester(server, done.Token));

            var watch = Stopwatch.StartNew();
            var logins = new CountdownEvent(Players);
            var pings = new ConcurrentBag<double>();
            var players = Enumerable.Range(0, Players).Select(_ => InThread(() => Play(server, logins, pings))).ToArray();
            logins.Wait();
            Console.WriteLine($"{Players} logins: {watch.Elapsed.TotalSeconds:0.00} s");

            Array.ForEach(players, player => player.Join());
            await done.CancelAsync();
            garbage.Join();
            pest.Join();
            var sorted = pings.Order().ToArray();
            Console.WriteLine($"Pings: median {sorted[sorted.Length / 2]:0.00} ms, 99 % within {sorted[sorted.Length * 99 / 100]:0.00} ms");
        }

        Directory.Delete(folder, true);
    }

    private static Thread InThread(Action action)
    {
        var thread = new Thread(() => action());
        thread.Start();
        return thread;
    }

    private static void Play(Server server, CountdownEvent logins, ConcurrentBag<double> pings)
    {
        using var client = new TestClient(server.GameAddress);
        client.Ask(GAMECMD.CMD_GET_RSLIST);
        client.Login();
        client.Rename("PLAYER123456");
        foreach (var command in new[]
        {
            GAMECMD.CMD_QUERY_ASSETS, GAMECMD.CMD_QUERY_PLAYERINFO, GAMECMD.CMD_QUERY_GAMERULE, GAMECMD.CMD_QUERY_SEGMENT,
            GAMECMD.CMD_QUERY_CURSTATE, GAMECMD.CMD_RESUME_CURSTATE,
        })
        {
            client.Ask(command);
        }

        logins.Signal();
        logins.Wait();

        // Thirty times as often as a player's client does.
        for (var i = 0; i < 50; i++)
        {
            Thread.Sleep(Random.Shared.Next(200));
            var start = Stopwatch.GetTimestamp();
            client.Ask(GAMECMD.CMD_PING);
            pings.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    /// <summary>Sends 1,000 requests a second of each kind of which a guest can make another one hear.</summary>
    private static void Pester(Server server, CancellationToken done)
    {
        using var victim = Enter(server, "Ada");
        using var pest = Enter(server, "Bo");
        var room = victim.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Team, iMap = 2, iRoomType = RoomType.RoomType_PlayerRoom },
        }).scCreateRoom!.iRoomID;
        CSMessage[] requests =
        [
            new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room } },
            new() { iCmd = GAMECMD.CMD_ROOM_SELECT_TANK, csRoomSelectTank = new() { iTankID = 1 } },
            new() { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE },
            new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { strUUID = victim.Account } },
            new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() },
            new() { iCmd = GAMECMD.CMD_CHAT, csChat = new() { strRecvUUID = victim.Account, strContent = "Hello" } },
            new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = victim.Account, bIsFollow = true } },
            new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = victim.Account } },
        ];
        var answers = InThread(() => Read(pest));
        var (watch, sent) = (Stopwatch.StartNew(), 0);
        while (!done.IsCancellationRequested)
        {
            for (; sent < watch.ElapsedMilliseconds; sent++)
            {
                pest.SendAll(requests);
            }

            Thread.Sleep(1);
        }

        var heard = 0;
        victim.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
        while (victim.Receive().iCmd != GAMECMD.CMD_PING)
        {
            heard++;
        }

        Console.WriteLine($"{sent * requests.Length / watch.Elapsed.TotalSeconds:0} requests a second to pester somebody, "
            + $"who has heard {heard / watch.Elapsed.TotalSeconds:0.0} a second and is still here");
        pest.Socket.Shutdown(SocketShutdown.Both);
        answers.Join();
    }

    private static void Read(TestClient client)
    {
        try
        {
            while (true)
            {
                client.Receive();
            }
        }
        catch (Exception error) when (error is EndOfStreamException or SocketException)
        {
            // That was all.
        }
    }

    private static TestClient Enter(Server server, string name)
    {
        var client = new TestClient(server.GameAddress, name);
        client.Assets();
        client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK,
            csSaveCommanderTank = new()
            {
                iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal,
                lstTankListCommander = { new() { iTankID = 1, iTankUUID = 1 } },
            },
        });
        return client;
    }

    private static void SendGarbage(Server server, CancellationToken done)
    {
        var bytes = new byte[5000];
        while (!done.IsCancellationRequested)
        {
            try
            {
                using var client = new TestClient(server.GameAddress);
                Random.Shared.NextBytes(bytes);
                // Claims a frame of about this length: some are whole, some cut.
                bytes[0] = 0x13;
                client.Socket.Send(bytes);
            }
            catch (SocketException)
            {
                // Thrown out in the middle of it.
            }
        }
    }
}

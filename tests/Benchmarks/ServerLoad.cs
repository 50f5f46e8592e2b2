using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// How the game server serves a crowd while somebody sends it random bytes and cut frames: 200 new players should be in
/// within 5 seconds, and the median ping should stay under 2 ms.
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

            var watch = Stopwatch.StartNew();
            var logins = new CountdownEvent(Players);
            var pings = new ConcurrentBag<double>();
            var players = Enumerable.Range(0, Players).Select(_ => InThread(() => Play(server, logins, pings))).ToArray();
            logins.Wait();
            Console.WriteLine($"{Players} logins: {watch.Elapsed.TotalSeconds:0.00} s");

            Array.ForEach(players, player => player.Join());
            await done.CancelAsync();
            garbage.Join();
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

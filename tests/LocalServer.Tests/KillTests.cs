using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Pimm.LocalServer.Tests;

public sealed class KillTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("pimm").FullName;

    /// <summary>What the server has confirmed: the last name of every account.</summary>
    private readonly ConcurrentDictionary<(string Account, string Token), int> _confirmed = new();

    public void Dispose()
    {
        Directory.Delete(_folder, true);
    }

    [Fact]
    public async Task A_killed_server_has_lost_nothing_that_it_confirmed()
    {
        var times = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "3");
        for (var i = 0; i < times; i++)
        {
            using var server = new ServerProcess(_folder, TestServer.TablesFolder);
            foreach (var ((account, token), name) in _confirmed)
            {
                using var client = new TestClient(server.Address);
                Assert.Equal(0, client.Login(account, token).iResult);
                // The change that was under way when the server died may have come through or not.
                Assert.InRange(int.Parse(client.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).scQueryProfile!.profile!.strName), name, name + 1);
            }

            var players = Enumerable.Range(0, 4).Select(_ => Task.Run(() => Play(server.Address))).ToArray();
            while (_confirmed.Count < players.Length * (i + 1) && players.Any(player => !player.IsCompleted))
            {
                await Task.Delay(10);
            }

            await Task.Delay(Random.Shared.Next(100));
            server.Kill();
            await Task.WhenAll(players);
        }

        Assert.Equal(4 * times, _confirmed.Count);
    }

    private void Play(IPEndPoint address)
    {
        try
        {
            using var client = new TestClient(address);
            client.Login();
            for (var name = 1; client.Rename($"{name}").scSetProfile!.iResult == 0; name++)
            {
                _confirmed[(client.Account, client.Token)] = name;
            }
        }
        catch (Exception error) when (error is SocketException or EndOfStreamException)
        {
            // Killed.
        }
    }
}

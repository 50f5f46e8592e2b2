using System.Buffers.Binary;
using System.Net.Sockets;

namespace Pimm.LocalServer.Tests;

public sealed class HostileClientTests : IAsyncDisposable
{
    private readonly TestServer _server = new();

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    [Fact]
    public void Garbage_ends_its_own_connection_and_no_other()
    {
        using var player = _server.Connect();
        player.Login();
        var random = new Random(1);

        for (var i = 0; i < 100; i++)
        {
            var garbage = new byte[random.Next(3, 5000)];
            random.NextBytes(garbage);
            // Half of it looks like a frame: whole, or cut short by the end of the connection.
            if (i % 2 == 0)
            {
                BinaryPrimitives.WriteInt16BigEndian(garbage, (short)(garbage.Length + i % 3));
            }

            using var hostile = _server.Connect();
            hostile.Socket.Send(garbage);
            hostile.Socket.Shutdown(SocketShutdown.Send);
            Assert.Throws<EndOfStreamException>(hostile.Receive);

            Assert.NotNull(player.Ask(GAMECMD.CMD_PING).scPing);
        }
    }

    /// <summary>Silent ones make room when somebody else comes, and go by themselves when nobody does.</summary>
    [Fact]
    public async Task A_crowd_that_says_nothing_locks_nobody_out()
    {
        using var player = _server.Connect();
        player.Login();
        var crowd = Enumerable.Range(0, 600).Select(_ => _server.Connect()).ToList();
        using var late = _server.Connect();
        Assert.Equal(0, late.Login().iResult);
        Assert.NotNull(player.Ask(GAMECMD.CMD_PING).scPing);
        crowd.ForEach(client => client.Dispose());

        await using var strict = new TestServer(options: options => options with { LoginPatience = TimeSpan.FromSeconds(0.2) });
        using var silent = strict.Connect();
        Assert.True(Record.Exception(silent.Receive) is EndOfStreamException or SocketException { SocketErrorCode: SocketError.ConnectionReset });
    }

    [Theory]
    [InlineData("")]
    [InlineData("   ")]
    [InlineData("two\nlines")]
    [InlineData("a name that is far too long")]
    [InlineData("Ru\u200Bsty")]
    [InlineData("\u202Eytsur")]
    [InlineData("\u3164")]
    [InlineData(" \uFE0F\u200D\uFE0F")]
    [InlineData("\u200DRusty")]
    [InlineData("System")]
    [InlineData("s.Y sｔém")]
    [InlineData("[ff0000]X")]
    [InlineData("<size=60>X")]
    [InlineData("Rusty", 999)]
    [InlineData("Rusty", 10000)]
    [InlineData("Rusty", 1, 2)]
    [InlineData("Rusty", 1, 1, -1)]
    public void A_refused_profile_changes_nothing(string name, int head = 1, int sex = 1, int age = 0)
    {
        using var client = _server.Connect("Pepper");
        var profile = new AccountProfile { strName = name, iHeadId = head, iSex = sex, iAge = age };

        var reply = client.Ask(new CSMessage { iCmd = GAMECMD.CM_SET_ACCOUNT_PROFILE, csSetProfile = new() { profile = profile } });

        Assert.Equal(1, reply.scSetProfile!.iResult);
        Assert.Equal("Pepper", client.Ask(GAMECMD.CM_QUERY_ACCOUNT_PROFILE).scQueryProfile!.profile!.strName);
    }

    [Fact]
    public void Names_of_all_scripts_are_welcome()
    {
        using var client = _server.Connect();
        client.Login();

        // The second one needs its joiner, the third is a family in one symbol.
        foreach (var name in new[] { "Zoë 2", "می\u200Cخوام", "👩\u200D👧", "小车" })
        {
            Assert.Equal(0, client.Rename(name).scSetProfile!.iResult);
        }
    }

    [Fact]
    public void One_connection_makes_only_a_few_accounts()
    {
        using var client = _server.Connect();

        Assert.Equal([0, 0, 0, 0, 0, 1, 1], Enumerable.Range(0, 7).Select(_ => client.Login().iResult));
    }
}

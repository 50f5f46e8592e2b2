using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Pimm.Engine;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.LocalServer;
using Pimm.Shared.Tables;
using ProtoBuf.Meta;

namespace Pimm.Client;

/// <summary>The game server of this machine, beside the game or alone.</summary>
internal static class OwnServer
{
    /// <summary>Starts it for the game, or finds a running one and takes over when that ends, at the address where everybody looks for it.</summary>
    /// <param name="ownerKey">Lets the game into its player's account without a token.</param>
    public static (IAsyncDisposable Server, Uri Address) StartForGame(string dataFolder, bool isSeasoned, string ownerKey)
    {
        // The login would wait until code for all that the player owns is compiled. It would be faster, which only matters where many play.
        RuntimeTypeModel.Default.AutoCompile = false;
        var options = OptionsFor(dataFolder, isSeasoned) with { OwnerKey = ownerKey };
        try
        {
            var server = Server.Start(options);
            return (server, server.StartUpAddress);
        }
        catch (AlreadyRunningException error)
        {
            return (new Successor(options, error.Server), error.Server.StartUpAddress);
        }
    }

    /// <summary>Prints its address and serves until the program is asked to end.</summary>
    /// <param name="address">Lets others in who come there; null for nobody.</param>
    /// <param name="show">Shows the same to whoever can't read what is printed, until he has seen enough of the server; null where it is read.</param>
    public static async Task<int> RunAlone(string dataFolder, IPAddress? address, bool isSeasoned, double? seconds, Action<string>? show)
    {
        try
        {
            var options = OptionsFor(dataFolder, isSeasoned);
            await using var server = Server.Start(address is null ? options : options with { Address = address });
            string[] lines = address is null || IPAddress.IsLoopback(address) ? [$"{server.StartUpAddress}"] : Invitation(server.StartUpAddress, isSeasoned);
            foreach (var line in lines)
            {
                Log.Print(Console.Out, line);
            }

            if (show is not null)
            {
                show(string.Join('\n', [.. lines, "The server ends when you close this."]));
                return 0;
            }

            var end = new TaskCompletionSource();
            using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
            using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
            await Task.WhenAny(end.Task, Task.Delay(seconds is { } limit ? TimeSpan.FromSeconds(limit) : Timeout.InfiniteTimeSpan));
            return 0;

            void End(PosixSignalContext signal)
            {
                signal.Cancel = true;
                end.TrySetResult();
            }
        }
        catch (AlreadyRunningException error)
        {
            return Refuse(address is null || IPAddress.IsLoopback(address) ? error.Message
                : IPAddress.IsLoopback(error.Server.Address)
                    ? "A server is running already, for this computer alone. Close your game, start the server, then the game again."
                : $"A server is running already. Your friends reach it at {error.Server.StartUpAddress}");
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressNotAvailable)
        {
            // The router may have given it another one since the last time.
            return Refuse($"This computer doesn't have the address {address}. "
                + (AddressesHere() is [_, ..] own ? $"It has {string.Join(" and ", own)}." : "It is on no network now."));
        }

        int Refuse(string why)
        {
            Console.Error.WriteLine(why);
            show?.Invoke(why);
            return 1;
        }
    }

    /// <summary>Those at which others can reach this computer.</summary>
    private static IPAddress[] AddressesHere() =>
    [
        .. NetworkInterface.GetAllNetworkInterfaces().Where(card => card.OperationalStatus == OperationalStatus.Up)
            .SelectMany(card => card.GetIPProperties().UnicastAddresses, (_, own) => own.Address)
            .Where(own => own.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(own)),
    ];

    /// <summary>What whoever starts a server for friends has to know.</summary>
    private static string[] Invitation(Uri address, bool isSeasoned) =>
    [
        "Your friends open a terminal in the folder of the game and type:",
        $@"on Windows: .\pimm.exe --config {address}",
        $"on a Mac: Pimm.app/Contents/MacOS/pimm --config {address}",
        $"on Linux: ./pimm --config {address}",
        "Whoever builds the game himself types ./play instead of ./pimm.",
        "The line isn't encrypted: let in only those whom you trust, on a network that you trust.",
        .. isSeasoned ? (string[])[] : ["Start the server with --seasoned, too, and no guide leads friends who know the game."],
    ];

    /// <summary>The name of the server that keeps accounts in a folder.</summary>
    public static string? NameIn(string dataFolder) => LastingName.Read(FolderIn(dataFolder));

    private static string FolderIn(string dataFolder) => Path.Combine(dataFolder, "server");

    /// <param name="isSeasoned">New players know the game.</param>
    private static ServerOptions OptionsFor(string dataFolder, bool isSeasoned) =>
        new(FolderIn(dataFolder), new GameTables(name => Assets.Data("tables", name)?.ToArray(), Log.Warning))
        {
            Version = BuildSystemConfig.BUILD_VERSION,
            KnownGuides = isSeasoned ? GuideManager.AllGuides : 0,
            Log = Log.Info,
            StartBattle = BattleProcess.Start,
        };
}

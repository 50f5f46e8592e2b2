using Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>A server with the game's own tables and a data folder that ends with it.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private readonly string mFolder = Directory.CreateTempSubdirectory("pimm").FullName;
    private readonly Server mServer;

    public TestServer()
    {
        mServer = Server.Start(new ServerOptions(mFolder, GameTables.FromCsv(TablesFolder, Log.Enqueue)) { Log = Log.Enqueue });
    }

    public static string TablesFolder
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!Directory.Exists(Path.Combine(folder, "content")))
            {
                folder = Path.GetDirectoryName(folder)!;
            }
            return Path.Combine(folder, "content", "tables");
        }
    }

    public System.Collections.Concurrent.ConcurrentQueue<string> Log { get; } = new();

    public Uri StartUpAddress => mServer.StartUpAddress;

    public TestClient Connect() => new(mServer.GameAddress);

    public async ValueTask DisposeAsync()
    {
        await mServer.DisposeAsync();
        Directory.Delete(mFolder, true);
    }
}

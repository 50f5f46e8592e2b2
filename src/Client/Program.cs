using System.Diagnostics;
using Pimm.Client;
using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Gallery;
using Pimm.Game.Core;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Shared.Tables;

const string FirstScene = "battle";

Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException exception)
{
    Console.Error.WriteLine($"{exception.Message} ./play --help lists the options.");
    return 2;
}

if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

using var host = new Host();
ComponentTypes.Add(typeof(Launch).Assembly);
OpenContent();
if (options.Gallery)
{
    return ShowGallery();
}

var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Pimm");
if (options.Server)
{
    return await ServeAlone();
}

Folders.Data = options.Account is null ? data : Path.Combine(data, "players", options.Account);
Secrets.UseKeyring = true;
Launch.Account = options.Account;
await using var server = options.Config is null ? StartServer() : null;
Launch.ConfigAddress ??= options.Config;

using var window = OpenWindow("Pimm");
Scenes.Load(FirstScene);
return Run(window);

int ShowGallery()
{
    if (options.GalleryEntry is not { } entry)
    {
        Console.WriteLine(string.Join('\n', GalleryList.Names));
        return 0;
    }

    using var window = OpenWindow($"Pimm: {entry}");
    if (!GalleryList.Open(host, entry))
    {
        Console.Error.WriteLine($"The gallery has no {entry}. ./play --gallery lists what it has.");
        return 1;
    }

    if (options.Picture is { } picture && options.Seconds is null)
    {
        GalleryList.Settle(host);
        window.SavePicture(picture);
        return 0;
    }

    return Run(window);
}

GameWindow OpenWindow(string title) => new(host, title, options.Size.Width, options.Size.Height, options.Quality);

int Run(GameWindow window)
{
    using var sound = SoundDevice.Open();
    var watch = Stopwatch.StartNew();
    window.Run(() => !(watch.Elapsed.TotalSeconds > options.Seconds));
    if (options.Picture is { } picture)
    {
        window.SavePicture(picture);
    }

    return 0;
}

void OpenContent()
{
    if (Repository.Find() is not { } repository)
    {
        return;
    }

    // A program that runs beside its sources packs what has changed since the last start.
    var packer = new ContentPacker(repository);
    foreach (var fault in packer.Pack())
    {
        Log.Error(fault);
    }

    Folders.Package = repository.Packed;
    packer.OpenAll();
}

Server? StartServer()
{
    try
    {
        var started = Server.Start(ServerOptions());
        Launch.ConfigAddress = started.StartUpAddress;
        return started;
    }
    catch (AlreadyRunningException running)
    {
        // That of another window of the game.
        Launch.ConfigAddress = running.StartUpAddress;
        return null;
    }
}

async Task<int> ServeAlone()
{
    try
    {
        await using var alone = Server.Start(ServerOptions());
        Console.WriteLine(alone.StartUpAddress);
        var end = new TaskCompletionSource();
        Console.CancelKeyPress += (_, pressed) =>
        {
            pressed.Cancel = true;
            end.TrySetResult();
        };
        AppDomain.CurrentDomain.ProcessExit += (_, _) => end.TrySetResult();
        await Task.WhenAny(end.Task, Task.Delay(options.Seconds is { } seconds ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan));
        return 0;
    }
    catch (AlreadyRunningException running)
    {
        Console.Error.WriteLine(running.Message);
        return 1;
    }
}

ServerOptions ServerOptions() => new(Path.Combine(data, "server"), new GameTables(name => Assets.Data("tables", name)?.ToArray(), Log.Warning))
{
    Log = Log.Info,
};

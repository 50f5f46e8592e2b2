using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Pimm.Client;
using Pimm.Core.Bundles;
using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Pimm.Engine.Testing;
using Pimm.Gallery;
using Pimm.Game;
using Pimm.Game.Startup;
using Pimm.Packer;

// Names and texts come in all scripts, whatever the system's own encoding is.
Console.OutputEncoding = Encoding.UTF8;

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

if (options.Battle)
{
    return BattleProcess.Play();
}

using var host = new Host();
GameCode.NameComponents();
if (!OpenContent())
{
    Console.Error.WriteLine($"The game's content is missing or damaged in {Folders.Package}. Build or install the game again.");
    return 1;
}

if (options is { Gallery: true, GalleryEntry: null })
{
    Console.WriteLine(string.Join('\n', GalleryList.Names));
    return 0;
}

var data = FindDataFolder();
try
{
    return options.Server ? await OwnServer.RunAlone(data, options.Address, options.Seasoned, options.Seconds)
        : !options.Gallery ? PlayGame()
        : GalleryList.NeedsServer(options.GalleryEntry!) ? WithServer(Path.Combine(data, "gallery"), () => ShowGallery(options.GalleryEntry!))
        : ShowGallery(options.GalleryEntry!);
}
catch (Exception exception) when (exception is NoWindowException or ScriptException or IOException or UnauthorizedAccessException or SocketException or HttpListenerException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

int PlayGame()
{
    Folders.Data = options.Account is null ? data : Path.Combine(data, "players", options.Account);
    Secrets.UseKeyring = true;
    Launch.Account = options.Account;
    return WithServer(data, () =>
    {
        using var window = OpenWindow("Pimm");
        Scenes.Load(UILogo.SceneName);
        return Run(window);
    });
}

int WithServer(string data, Func<int> play)
{
    Folders.Data ??= data;
    Launch.ConfigAddress = options.Config;
    var server = options.Config is null ? OwnServer.StartForGame(data, options.Seasoned || options.Gallery) : null;
    Launch.OwnServer = OwnServer.NameIn(data);
    try
    {
        return play();
    }
    finally
    {
        // The game says goodbye before its server goes.
        host.Dispose();
        server?.DisposeAsync().AsTask().Wait();
    }
}

int ShowGallery(string entry)
{
    using var window = OpenWindow($"Pimm: {entry}");
    if (!GalleryList.Open(host, entry))
    {
        Console.Error.WriteLine($"The gallery has no {entry}. ./play --gallery lists what it has.");
        return 1;
    }

    if (options is { Picture: { } picture, Seconds: null, Script: null })
    {
        GalleryList.Settle(host, entry);
        window.SavePicture(picture);
        return 0;
    }

    return Run(window);
}

GameWindow OpenWindow(string title) => new(host, title, options.Size.Width, options.Size.Height, options.Quality) { Icon = Assets.Get<Texture>("icon") };

int Run(GameWindow window)
{
    using var sound = SoundDevice.Open();
    var watch = Stopwatch.StartNew();
    var player = options.Script is { } script ? new ScriptedPlayer(window.SavePicture).Read(script, File.ReadAllText(script)) : null;
    window.Run(() => player?.GoOn() != false && !(watch.Elapsed.TotalSeconds > options.Seconds));
    if (options.Picture is { } picture)
    {
        window.SavePicture(picture);
    }

    return 0;
}

bool OpenContent()
{
    // A program that runs beside its sources packs what has changed since the last start.
    if (Repository.Find() is { } repository)
    {
        try
        {
            foreach (var fault in new ContentPacker(repository).Pack())
            {
                Log.Error(fault);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The content can't be packed, so what has changed in it doesn't show: {exception.Message}");
        }

        Folders.Package = repository.Packed;
    }

    if (options.Gallery)
    {
        Bundle.OpenAll(Folders.Package);
        return true;
    }

    return AssetBundleMgr.OpenFirst();
}

string FindDataFolder()
{
    var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Pimm");
    try
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "started"), "");
        return folder;
    }
    catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
    {
        Log.Warning($"Accounts and settings can't be kept: {exception.Message}");
        return Directory.CreateTempSubdirectory("Pimm").FullName;
    }
}

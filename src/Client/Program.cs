using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Pimm.Client;
using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Pimm.Engine.Testing;
using Pimm.Engine.Ui;
using Pimm.Gallery;
using Pimm.Game;
using Pimm.Game.Config;
using Pimm.Game.Startup;

var isRead = WindowsConsole.Join();

// Names and texts come in all scripts, whatever the system's own encoding is.
Console.OutputEncoding = Encoding.UTF8;

Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException exception)
{
    Console.Error.WriteLine($"{exception.Message} pimm --help lists the options.");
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
if (!OwnContent.Open(all: options.Gallery))
{
    Tell($"The game's content is missing or damaged in {Folders.Package}. Unpack or build the game again.");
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
    if (options.Server)
    {
        return await OwnServer.RunAlone(
            data, options.Address, options.Seasoned, options.Seconds, isRead ? null : text => MessageWindow.Show("Pimm", text, isWarning: false));
    }

    return !options.Gallery ? PlayGame()
        : GalleryList.NeedsServer(options.GalleryEntry!) ? WithServer(Path.Combine(data, "gallery"), () =>
        {
            Launch.ServerStart!.GetAwaiter().GetResult();
            return ShowGallery(options.GalleryEntry!);
        })
        : ShowGallery(options.GalleryEntry!);
}
catch (Exception exception) when (exception is NoWindowException or ScriptException or IOException or UnauthorizedAccessException or SocketException)
{
    // Whoever reads the console is told once, in a sentence.
    Log.ConsoleLevel = LogLevel.None;
    Log.Error("The game ends", exception);
    Tell(exception.Message);
    return 1;
}
catch (Exception exception)
{
    Log.Error("The game ends", exception);
    var more = Log.File is { } log ? $"\nMore about it stands in {log.Place}" : "";
    Show($"The game has to end, because something went wrong that nobody expected: {exception.GetBaseException().Message}{more}");
    return 1;
}

int PlayGame()
{
    Folders.Data = options.Account is null ? data : Path.Combine(data, "players", options.Account);
    if (Path.GetFullPath(Folders.Data).StartsWith(@"\\.\", StringComparison.Ordinal))
    {
        // No folder can be called con, nul or com1 there.
        Tell($"Windows keeps the name {options.Account} for itself. Choose another one.");
        return 1;
    }

    using var only = OnlyWindow.Open(Folders.Data, OnlyWindow.WishFor(options.Room, options.Config));
    if (only is null)
    {
        Console.Error.WriteLine("This player's game is open already. Its window is in front now.");
        return options.HasPlayer ? 0 : 1;
    }

    BeginLog(Folders.Data);
    MacLanguage.Find();
    (Launch.Account, Launch.IsSeasoned, Launch.Link, TemplatesAhead.IsOn) = (options.Account, options.Seasoned, options.Room, true);
    TemplatesAhead.PreparesMesh = options.Quality is null or Quality.Low ? MeshesAhead.Prepare : null;

    UILogo.ReadAhead();
    return WithServer(data, () =>
    {
        // The first sound waits for its device, which is opened behind the window.
        Mixer.IsHeard = true;
        using var window = OpenWindow("Pimm", keepsPlace: options.HasPlayer && options.Size is null, UILogo.SceneName);

        // After the window: the search for the keyring may visit the display, which can begin anew when its only visitor leaves.
        Secrets.UseKeyring();
        only.Wanted = wish =>
        {
            MainThread.Post(() => LoginManager.GetInstance().Follow(wish));
            return window.ComeToFront();
        };
        _ = Task.Run(Sprites.UnpackAhead);
        return Run(window);
    });
}

// Whoever reads somebody else's log first has to know what ran, and where. Nobody closes it: it also tells how the program ends.
void BeginLog(string folder)
{
    Log.File = new LogFile(folder);
    AppDomain.CurrentDomain.UnhandledException += (_, fault) => Log.Error("The program breaks off", (Exception)fault.ExceptionObject);
    var build = typeof(Options).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
    Log.Info(string.Create(
        CultureInfo.InvariantCulture,
        $"Pimm {BuildSystemConfig.BUILD_VERSION} ({build}) on {RuntimeInformation.OSDescription} {RuntimeInformation.OSArchitecture}"));
}

// The server starts while the first screen comes.
int WithServer(string data, Func<int> play)
{
    Folders.Data ??= data;
    Launch.ConfigAddress = options.Config;
    var ownerKey = Launch.OwnerKey = RandomNumberGenerator.GetHexString(64);
    var server = options.Config is null ? Task.Run(() => OwnServer.StartForGame(data, options.Seasoned || options.Gallery, ownerKey)) : null;
    Launch.ServerStart = FindServer();
    try
    {
        return play();
    }
    finally
    {
        // The game says goodbye before its server goes, which may still be starting.
        host.Dispose();
        Preferences.Close();
        if (server is not null && Task.WaitAny(server) == 0 && server.IsCompletedSuccessfully)
        {
            server.Result.Server.DisposeAsync().AsTask().Wait();
        }
    }

    async Task FindServer()
    {
        if (server is not null)
        {
            Launch.ConfigAddress = (await server).Address;
        }

        Launch.OwnServer = OwnServer.NameIn(data);
    }
}

int ShowGallery(string entry)
{
    using var window = OpenWindow($"Pimm: {entry}");
    if (!GalleryList.Open(host, entry))
    {
        Console.Error.WriteLine($"The gallery has no {entry}. pimm --gallery lists what it has.");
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

GameWindow OpenWindow(string title, bool keepsPlace = false, string? firstScene = null)
{
    var (width, height) = options.Size ?? (1136, 640);
    return new GameWindow(host, title, width, height, options.Quality, keepsPlace, firstScene) { Icon = Assets.Get<Texture>("icon") };
}

int Run(GameWindow window)
{
    using var sound = new SoundDevice();
    var watch = Stopwatch.StartNew();
    var player = options.Script switch
    {
        null => null,
        "-" => new ScriptedPlayer(window.SavePicture).Listen(Console.In),
        { } script => new ScriptedPlayer(window.SavePicture).Read(script, File.ReadAllText(script)),
    };
    window.Frames = options.Frames ? new LongestFrames() : null;
    try
    {
        window.Run(() =>
        {
            if (Launch.ServerStart is { IsFaulted: true } failed)
            {
                failed.GetAwaiter().GetResult();
            }

            window.Frames?.Place = player?.Place ?? "";
            return player?.GoOn() != false && !(watch.Elapsed.TotalSeconds > options.Seconds);
        });
    }
    finally
    {
        Console.Write(window.Frames);
    }

    if (options.Picture is { } picture)
    {
        window.SavePicture(picture);
    }

    return watch.Elapsed.TotalSeconds > options.Seconds && player?.Place is { } place
        ? throw new ScriptException($"{place}: the {options.Seconds} seconds are over, and the script isn't")
        : 0;
}

// Who has started the program with a double click has no console, so he gets a small window with the same sentence.
void Tell(string sentence)
{
    Console.Error.WriteLine(sentence);
    Show(sentence);
}

void Show(string sentence)
{
    if (!isRead || (options.HasPlayer && Console.IsErrorRedirected))
    {
        MessageWindow.Show("Pimm", sentence);
    }
}

string FindDataFolder()
{
    var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Pimm");
    try
    {
        Directory.CreateDirectory(folder);
        HeldFile.Try(() => File.WriteAllText(Path.Combine(folder, "started"), ""));
        return folder;
    }
    catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
    {
        Tell($"Nothing of this game will be kept: {exception.Message}");
        return Directory.CreateTempSubdirectory("Pimm").FullName;
    }
}

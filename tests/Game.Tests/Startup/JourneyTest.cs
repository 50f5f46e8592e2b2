using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Testing;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Packer;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Startup;

/// <summary>The whole game from its first screen on, with the real content and a server of its own, without a window.</summary>
public abstract class JourneyTest : GameTest
{
    protected readonly string ServerData = Directory.CreateTempSubdirectory("pimm").FullName;
    private static readonly Lazy<Repository> Packed = new(() =>
    {
        var repository = Packer.Repository.Find()!;
        new ContentPacker(repository).Pack();
        return repository;
    });

    /// <summary>A Wednesday in the middle of a month: no day, week or season ends while somebody plays, whenever the tests run.</summary>
    protected static readonly TimeProvider Noon = new Day(6, 10);

    private static Server? _server;

    /// <summary>With its content packed.</summary>
    protected static Repository Repository => Packed.Value;

    protected JourneyTest()
    {
        OpenContent();
        StartServer();
    }

    public override void Dispose()
    {
        base.Dispose();
        StopServer();
        // Windows deletes no open file.
        SqliteConnection.ClearAllPools();
        Directory.Delete(ServerData, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <param name="change">Of the server's options.</param>
    protected void StartServer(Func<ServerOptions, ServerOptions>? change = null)
    {
        StopServer();
        var options = new ServerOptions(ServerData, new GameTables(name => Assets.Data("tables", name)?.ToArray(), _ => { }))
        {
            Version = BuildSystemConfig.BUILD_VERSION,
            KnownGuides = GuideManager.AllGuides,
            Time = Noon,
            BattlePatience = LongWait.Time,
            LoginPatience = LongWait.Time,
            SilencePatience = LongWait.Time,
            HearingPatience = LongWait.ForOldLine,
        };
        _server = Server.Start(change?.Invoke(options) ?? options);
        Launch.ConfigAddress = _server.StartUpAddress;
    }

    protected static void FillDisk(bool isFull) => _server!.Services.InTurn(() => _server.Services.Accounts.Write(isFull
        ? "CREATE TRIGGER full BEFORE UPDATE ON accounts BEGIN SELECT RAISE(FAIL, 'no room'); END"
        : "DROP TRIGGER full")).Wait();

    /// <summary>Another player enters the same server.</summary>
    protected static TestClient Meet(string name) => new(_server!.GameAddress, name);

    /// <summary>Another player comes back after the server has started again.</summary>
    protected static TestClient MeetAgain(TestClient before)
    {
        var client = new TestClient(_server!.GameAddress);
        client.Login(before.Account, before.Token);
        return client;
    }

    /// <summary>Somebody logs in with the player's account from another program.</summary>
    protected static TestClient LogInElsewhere()
    {
        var account = Preferences.GetString(LocalConstKey.UserUUID);
        var client = new TestClient(_server!.GameAddress);
        client.Login(account, Secrets.Get($"LoginToken {account}")!);
        return client;
    }

    protected void StopServer()
    {
        _server?.DisposeAsync().AsTask().Wait();
        _server = null;
    }

    /// <summary>Ends the program, and starts it anew with what it has kept on disk.</summary>
    /// <param name="isKilled">Nobody could say goodbye.</param>
    protected void RestartGame(bool isKilled)
    {
        var (data, account, address) = (Folders.Data, Launch.Account, Launch.ConfigAddress);
        if (isKilled)
        {
            ZqNetworkManager.Close();
        }

        Host.Dispose();
        _ = new Host();
        OpenContent();
        (Folders.Data, Launch.Account, Launch.ConfigAddress, Log.ConsoleLevel) = (data, account, address, LogLevel.None);
    }

    /// <summary>Begins as the program does.</summary>
    protected static void StartGame()
    {
        new SceneObject("Patience") { Keep = true }.Add<Patience>();
        Scenes.Load(UILogo.SceneName);
    }

    /// <summary>Begins as a new player, who says what he is called.</summary>
    protected void StartNew()
    {
        StartGame();
        Play("""
            click Guest
            wait SetNameMessageBox
            type Name "Rosie"
            click Ok
            wait no SetNameMessageBox
            wait no NetTips
            """);
    }

    /// <summary>Begins with an account of its own, as <c>--account</c> does, which asks for nothing.</summary>
    protected void EnterHall()
    {
        Launch.Account = "Rusty";
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            """);
    }

    /// <summary>Begins with a player who owns plenty and knows all guides.</summary>
    /// <param name="time">The server's clock; by default it is <see cref="Noon"/>.</param>
    protected void StartRich(TimeProvider? time = null)
    {
        StartServer(options =>
        {
            options = options with { KnownGuides = GuideManager.AllGuides, Time = time ?? options.Time };
            Riches.Create(options);
            return options;
        });
        StartGame();
    }

    /// <summary>Looks at what is in a chest that opens, and closes it.</summary>
    protected void SeeChest() => Play("""
        wait RewardBox
        wait 1.2
        click Tap
        wait 1.5
        click Tap
        wait 1
        click RewardBox/BtnBack
        wait no RewardBox
        """);

    /// <summary>Lets frames pass until something is true.</summary>
    protected void Until(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(watch.Elapsed < LongWait.Time, "It doesn't come about");
            Thread.Sleep(1);
            Host.Frame();
        }
    }

    private static void OpenContent()
    {
        GameCode.NameComponents();
        Folders.Package = Repository.Packed;
        AssetBundleMgr.OpenFirst();
        Clock.WallTime = Noon.GetUtcNow().UtcDateTime;
    }

    /// <summary>Opens a door that waits for a level.</summary>
    protected static void Unlock(enFunctionOpen door)
    {
        PlayerFactory.GetInstance().GetFunctionOpenItem((int)door)!.mOpenCondition = "";
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, null);
    }

    /// <summary>Shows the hall's small buttons.</summary>
    protected void Unfold()
    {
        // When a new one has come, they unfold by themselves within half a second.
        Play("wait 1");
        if (World.FindAll<UIFunctionListScript>().Single().mArrowIcon!.LocalScale.Y < 0)
        {
            Play("click Fold");
        }
    }

    protected void Play(string script) => new ScriptedPlayer().Play(Host, script);

    /// <summary>The server's time runs as always, from noon of a day.</summary>
    protected sealed class Day(int month, int day) : TimeProvider
    {
        private readonly TimeSpan _ahead = new DateTimeOffset(new DateTime(2026, month, day, 12, 0, 0)) - System.GetUtcNow();

        public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;
    }

    /// <summary>The server counts the same seconds as the game, which pass in no time here.</summary>
    protected sealed class GameTime : TimeProvider
    {
        private static readonly DateTimeOffset Start = Noon.GetUtcNow();

        public override DateTimeOffset GetUtcNow() => Start.AddSeconds(Clock.Now);
    }

    /// <summary>
    /// Frames fly by here, while a busy machine finds no time for the server. Nobody must give up on it for that, or look too early for what
    /// its answer brings: when one is late, the next frame comes after it.
    /// </summary>
    private sealed class Patience : Component
    {
        private const int FramesUntilLate = 10;

        /// <summary>A server that really says nothing is waited for as the game does it, only slower.</summary>
        private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(1);

        private int _frames, _received;
        private bool _isAnswered = true;

        protected override void Created() => PBNetworkWrapper.Listen(message => _isAnswered |= message.iCmd == GAMECMD.CMD_PING, this);

        protected override void EachFrame()
        {
            if (_server is null)
            {
                return;
            }

            WaitUntil(static () => ZqNetworkManager.GetSocketState() != SocketState.Connecting);
            if (!IsConnected)
            {
                _isAnswered = true;
                return;
            }

            LoginManager.GetInstanceWithoutCreate()?.SetPongTimeByGuide();
            _frames++;
            if (_frames > FramesUntilLate && _isAnswered)
            {
                // The server answers in turn: with this one, all before it have their answers.
                PBNetworkWrapper.SendData2Server(new() { iCmd = GAMECMD.CMD_PING });
                (_frames, _isAnswered) = (0, false);
            }
            else if (_frames > FramesUntilLate)
            {
                // What had come by the last frame has been read.
                WaitUntil(() => ZqNetworkManager.getTotalRcvLen() != _received || !IsConnected);
            }

            _received = ZqNetworkManager.getTotalRcvLen();
        }

        private static bool IsConnected => ZqNetworkManager.GetSocketState() == SocketState.Connected;

        private static void WaitUntil(Func<bool> condition) => SpinWait.SpinUntil(condition, LongestFrame);
    }
}

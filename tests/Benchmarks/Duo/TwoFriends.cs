using System.Diagnostics;
using System.Globalization;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Engine.Testing;
using Pimm.Game;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Duo;

/// <summary>
/// Two restless friends on one server, each in a process of his own that hangs or is killed now and then. Each second, what they see is
/// compared with what the server knows. Tells what stays different.
/// </summary>
internal sealed class TwoFriends : IDisposable
{
    private const int Level = 30, ShortestPeace = 20, LongestPeace = 70, LongestHang = 25;

    /// <summary>Seconds after which a friend has found his way again, and for which what he saw is still true.</summary>
    private const int SecondsToCome = 10, SecondsOfSight = 3;

    private static readonly string[] Names = ["Anna", "Ben"];

    private readonly string _folder = Directory.CreateTempSubdirectory("pimm").FullName;
    private readonly Random _random;
    private readonly int _seed;
    private readonly string[] _accounts = new string[Names.Length];
    private readonly Process?[] _processes = new Process?[Names.Length];
    private readonly Stopwatch[] _there = [new(), new()];
    private readonly Server _server;

    /// <summary>Since when something is wrong, in seconds, and whether that was told.</summary>
    private readonly Dictionary<string, (double Since, bool IsTold)> _wrong = [];
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private int _starts, _faults;

    private TwoFriends(int seed)
    {
        (_seed, _random) = (seed, new Random(seed));
        new ContentPacker(Repository.Find()!).Pack();
        var options = Prepare();
        _server = Server.Start(options);
    }

    public static void Run(int seconds, int seed)
    {
        using var friends = new TwoFriends(seed);
        friends.Watch(seconds);
        Console.WriteLine($"{friends._faults} faults");
    }

    /// <summary>One of the two, until somebody ends him.</summary>
    public static void Play(string folder, string server, int seed)
    {
        using var host = new Host();
        Folders.Data = folder;
        Open();
        Launch.ConfigAddress = new Uri(server);
        Scenes.Load(UILogo.SceneName);
        new ScriptedPlayer().Play(host, "wait BtnBattle");
        try
        {
            new RestlessFriend(host, seed, SightIn(folder)).Play(int.MaxValue);
        }
        catch (InvalidOperationException fault)
        {
            Console.WriteLine($"FAULT of {Path.GetFileName(folder)}: {fault.Message}");
            Environment.ExitCode = 1;
        }
    }

    public void Dispose()
    {
        foreach (var process in _processes)
        {
            process?.Kill();
            process?.WaitForExit();
        }

        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, recursive: true);
    }

    private static string SightIn(string folder) => Path.Combine(folder, "sight.json");

    private static void Open()
    {
        Log.ConsoleLevel = LogLevel.None;
        GameCode.NameComponents();
        Folders.Package = Repository.Find()!.Packed;
        AssetBundleMgr.OpenFirst();
    }

    /// <summary>Both are rich and follow each other. The seed says whether they are in a clan, and in one group.</summary>
    private ServerOptions Prepare()
    {
        ServerOptions? options = null;
        for (var i = 0; i < Names.Length; i++)
        {
            using var host = new Host();
            Open();
            Folders.Data = Directory.CreateDirectory(Path.Combine(_folder, Names[i])).FullName;
            options ??= new(
                Directory.CreateDirectory(Path.Combine(_folder, "server")).FullName,
                new GameTables(static name => Assets.Data("tables", name)?.ToArray(), Console.WriteLine))
            {
                Version = BuildSystemConfig.BUILD_VERSION,
                KnownGuides = GuideManager.AllGuides,
                StartBattle = HostedBattles.Start,
                Log = static line => Console.WriteLine($"The server says: {line}"),
            };
            Riches.Create(options);
            _accounts[i] = Preferences.GetString(LocalConstKey.UserUUID);
        }

        using var accounts = new Accounts(options!);
        var services = new Services(options!, accounts, new Players());
        for (var i = 0; i < Names.Length; i++)
        {
            var name = Names[i];
            accounts.Change(_accounts[i], account => (account.Profile!.strName, account.Segment.iPlayerLevel, account.Segment.iPlayerExp) = (name, Level, 0));
            services.Follows.Add(_accounts[i], _accounts[1 - i]);
        }

        if (_seed % 3 != 0)
        {
            var clan = services.Clans.Found(_accounts[0], new() { strTeamName = "Old friends" });
            services.Clans.Enter(clan, _accounts[1]);
            if (_seed % 3 == 1)
            {
                clan.Lead(clan.Member(_accounts[0])!);
                Clan.EnterGroup(clan.Member(_accounts[1])!, clan.Member(_accounts[0])!.strGroupUUID);
                services.Clans.Save(clan);
            }
        }

        return options!;
    }

    private void Watch(int seconds)
    {
        for (var next = (double)LongestPeace; _watch.Elapsed.TotalSeconds < seconds; Thread.Sleep(1000))
        {
            for (var i = 0; i < Names.Length; i++)
            {
                if (_processes[i] is null or { HasExited: true })
                {
                    _faults += _processes[i] is { ExitCode: 1 } ? 1 : 0;
                    _processes[i] = Process.Start(
                        Environment.ProcessPath!,
                        ["duo", "player", Path.Combine(_folder, Names[i]), $"{_server.StartUpAddress}", $"{_seed * 1000 + _starts++}"]);
                    _there[i].Restart();
                }
            }

            if (_watch.Elapsed.TotalSeconds > next)
            {
                next = _watch.Elapsed.TotalSeconds + _random.Next(ShortestPeace, LongestPeace);
                Disturb(_random.Next(Names.Length));
            }

            _server.Services.InTurn(Compare).Wait();
        }
    }

    /// <summary>His computer is put to sleep for a while, or goes off.</summary>
    private void Disturb(int friend)
    {
        if (_random.Next(2) == 0)
        {
            Say($"{Names[friend]} is gone");
            _processes[friend]!.Kill();
            return;
        }

        var time = _random.Next(1, LongestHang);
        Say($"{Names[friend]} hangs for {time} s");
        Signal("STOP");
        Thread.Sleep(TimeSpan.FromSeconds(time));
        Signal("CONT");
        _there[friend].Restart();

        void Signal(string name) => Process.Start("kill", [$"-{name}", $"{_processes[friend]!.Id}"]).WaitForExit();
    }

    private void Compare()
    {
        var services = _server.Services;
        for (var i = 0; i < Names.Length; i++)
        {
            var (account, sees) = (_accounts[i], Sight.Read(SightIn(Path.Combine(_folder, Names[i]))));
            var (room, battle) = (services.Rooms.Of(account), services.Hosts.Of(account));
            var isBack = _there[i].Elapsed.TotalSeconds > SecondsToCome;
            var isFresh = isBack && DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - sees.Time < SecondsOfSight * 1000;
            var isThere = isFresh && sees.IsInTouch && services.Players.IsOnline(account);
            Check("has no line", isFresh && !isThere, 60);
            // Killed twice in a row, he may not have come as far as the hall in between.
            Check("does nothing any more", isBack && !isFresh, 60);
            Check("sees a room that isn't his", isThere && sees.Room > 0 && sees.Room != room?.Id && battle is null, 8);
            Check("doesn't see the room where he is", isThere && room is not null && sees.Room != room.Id, 12);
            Check("doesn't see who is in his room", isThere && room is not null && sees.Room == room.Id
                && !room.Members.TrueForAll(member => sees.Names.Contains(services.Find(member.Account)?.Profile?.strName ?? "", StringComparison.Ordinal)), 5);
            Check("is asked into a room that is gone", isThere && sees.AskedInto > 0 && services.Rooms.Find(sees.AskedInto) is null, 8);
            Check("takes himself for a member of another clan", isThere && sees.Clan != (services.Clans.Of(account)?.Id ?? ""), 8);
            Check("doesn't see the battle in which he fights", isThere && battle is not null && !sees.IsFighting, 25);
            Check("looks at a battle that is over", isThere && battle is null && sees is { IsFighting: true, IsWatching: false, HasResult: false }, 20);
            Check("fights for ever", isThere && battle is not null, 400);
            Check("waits for another battle for ever", isThere && services.Rematches.StateOf(account) is not null, 75);
            foreach (var name in Sight.Waiting)
            {
                Check($"waits for ever ({name})", isThere && sees.Waits == name, 90);
            }

            void Check(string what, bool isWrong, int patience)
            {
                var (key, now) = ($"{Names[i]} {what}", _watch.Elapsed.TotalSeconds);
                if (!isWrong)
                {
                    _wrong.Remove(key);
                    return;
                }

                var (since, isTold) = _wrong.GetValueOrDefault(key, (now, false));
                if (!isTold && now - since > patience)
                {
                    isTold = true;
                    _faults++;
                    Say($"FAULT: {key}. He sees {sees}; room {room?.Id}, battle {battle}");
                }

                _wrong[key] = (since, isTold);
            }
        }
    }

    private void Say(string text) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{_watch.Elapsed.TotalSeconds,6:0} s  {text}"));
}

using System.Collections.Concurrent;
using System.Diagnostics;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// Battles that the server has played, each by the real program in a process of its own. One should begin within 1.5 s and take less
/// than 250 MB, four should keep their time on four cores, and a skipped one should be over within 3 s.
/// </summary>
internal static class HostedBattles
{
    private const int Battles = 4, SecondsWatched = 6;

    private static readonly ConcurrentBag<Process> Running = [];

    public static async Task Run()
    {
        new ContentPacker(Repository.Find()!).Pack();
        var folder = Directory.CreateTempSubdirectory("pimm").FullName;
        var options = new ServerOptions(folder, GameTables.FromCsv(TestServer.TablesFolder, Console.WriteLine)) { StartBattle = Start };
        await using (var server = Server.Start(options))
        {
            Attack(server, isAlone: true);
            Console.WriteLine($"{Battles} at once:");
            await Task.WhenAll(Enumerable.Range(0, Battles).Select(_ => Task.Run(() => Attack(server, isAlone: false))));
        }

        Directory.Delete(folder, true);
        Console.WriteLine($"Left behind: {Running.Count(process => !process.WaitForExit(1000))}");
    }

    private static void Attack(Server server, bool isAlone)
    {
        using var client = new TestClient(server.GameAddress, "Ada");
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Arena_Attack };
        save.lstTankListCommander.Add(new() { iTankID = 1, iTankUUID = 1 });
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });

        var watch = Stopwatch.StartNew();
        var opponent = client.Ask(GAMECMD.CMD_QUERY_ARENA_LIST).scQueryArenaList!.lstArenaPlayer[0].strActorUUID;
        client.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 2001, strActorUUID = opponent } });
        client.Hear(GAMECMD.CMD_FAST_JOINGAME);
        var begin = watch.Elapsed.TotalSeconds;
        client.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        client.Hear(GAMECMD.CMD_NPC_APPEAR);

        // The room tells the scores every two seconds of its own time.
        client.Hear(GAMECMD.CMD_UPDATE_TEAMSCORTE);
        watch.Restart();
        for (var i = 0; i < SecondsWatched / 2; i++)
        {
            client.Hear(GAMECMD.CMD_UPDATE_TEAMSCORTE);
        }

        var watched = watch.Elapsed.TotalSeconds;
        var memory = isAlone ? $", {Running.Max(process => { process.Refresh(); return process.PeakWorkingSet64; }) / 1048576} MB" : "";
        watch.Restart();
        client.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bSkipBattle = true } });
        client.Hear(GAMECMD.CMD_GAME_FINISH);
        Console.WriteLine($"Began after {begin:0.00} s, {SecondsWatched} s took {watched:0.0} s, skipped in {watch.Elapsed.TotalSeconds:0.00} s{memory}");
    }

    /// <summary>The real program plays it, at the speed of the clock.</summary>
    public static BattleHost Start()
    {
        var program = Path.Combine(Repository.Find()!.Root, "src", "Client", "bin", "Release", "net10.0", "pimm");
        var process = Process.Start(new ProcessStartInfo(program, ["--battle"]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        Running.Add(process);
        return new(process.StandardInput.BaseStream, process.StandardOutput.BaseStream, process.Kill);
    }
}

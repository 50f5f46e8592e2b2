using System.Diagnostics;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// Battles of two players in one process, with neighbours on the free places. A frame should take less than 2 ms, and a viewer less than
/// 5 kB/s.
/// </summary>
internal static class RoomBattles
{
    private const int Wood = 2, Beach = 14;

    private static Process? _battle;

    public static async Task Run()
    {
        new ContentPacker(Repository.Find()!).Pack();
        var folder = Directory.CreateTempSubdirectory("pimm").FullName;
        var options = new ServerOptions(folder, GameTables.FromCsv(TestServer.TablesFolder, Console.WriteLine))
        {
            StartBattle = Start,
            Log = Console.WriteLine,
        };
        await using (var server = Server.Start(options))
        {
            Fight(server, RoomGameRule.enRoomGameRule_Commander, Beach);
            Fight(server, RoomGameRule.enRoomGameRule_Team, Wood);
        }

        Directory.Delete(folder, true);
    }

    private static void Fight(Server server, RoomGameRule rule, int map)
    {
        using var maker = Enter(server, "Ada");
        using var guest = Enter(server, "Dag");
        var room = maker.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = rule, iMap = map, iRoomType = RoomType.RoomType_PlayerRoom },
        }).scCreateRoom!;
        guest.Ask(new CSMessage { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room.iRoomID } });
        maker.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
        var (first, second) = (Task.Run(() => Watch(maker)), Task.Run(() => Watch(guest)));
        Task.WaitAll(first, second);
        var (one, other) = (first.Result, second.Result);
        Console.WriteLine(
            $"{rule}: {one.Seconds:0} s, {one.Bytes / one.Seconds / 1024:0.0} and {other.Bytes / other.Seconds / 1024:0.0} kB/s, "
            + $"{one.Processor.TotalMilliseconds / one.Seconds / Clock.FramesPerSecond:0.00} ms a frame, "
            + $"{one.Memory / 1048576} MB, {one.End.iBlueScore}:{one.End.iRedScore}, {one.End.iGameResult} and {other.End.iGameResult}");
    }

    private static (double Seconds, long Bytes, TimeSpan Processor, long Memory, PlayerGameResult End) Watch(TestClient client)
    {
        client.Hear(GAMECMD.CMD_FAST_JOINGAME);
        client.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        client.Hear(GAMECMD.CMD_UPDATE_TEAMSCORTE);
        var (watch, bytes, begun) = (Stopwatch.StartNew(), client.Received, _battle!.TotalProcessorTime);
        client.Hear(GAMECMD.CMD_FINISH_GAME);
        _battle.Refresh();
        var (seconds, processor, memory) =
            (watch.Elapsed.TotalSeconds, _battle.HasExited ? default : _battle.TotalProcessorTime - begun, _battle.HasExited ? 0 : _battle.PeakWorkingSet64);
        return (seconds, client.Received - bytes, processor, memory, client.Hear(GAMECMD.CMD_GAME_FINISH).scGameResult!.result!);
    }

    private static TestClient Enter(Server server, string name)
    {
        var client = new TestClient(server.GameAddress, name);
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal };
        foreach (var (place, hero) in client.Assets().szTankList.Index().Where(hero => !hero.Item.bisLock).Take(5))
        {
            save.lstTankListCommander.Add(new() { iTankID = hero.iTankID, iTankUUID = hero.iTankID | place << 16 });
        }

        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });
        return client;
    }

    private static BattleHost Start()
    {
        var program = Path.Combine(Repository.Find()!.Root, "src", "Client", "bin", "Release", "net10.0", "pimm");
        _battle = Process.Start(new ProcessStartInfo(program, ["--battle"]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        return new(_battle.StandardInput.BaseStream, _battle.StandardOutput.BaseStream, _battle.Kill);
    }
}

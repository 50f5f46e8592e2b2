using System.Diagnostics;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// What the arena's lists cost a server with 2,000 accounts: opponents should come within 20 ms and 16 KB, a ranking within 20 ms.
/// </summary>
internal static class ArenaLists
{
    private const int Accounts = 2000, AccountsOfClient = 5, Questions = 50;

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("pimm").FullName;
        await using (var server = Server.Start(new ServerOptions(folder, GameTables.FromCsv(TestServer.TablesFolder, Console.WriteLine))))
        {
            Parallel.For(0, Accounts / AccountsOfClient, new() { MaxDegreeOfParallelism = 8 }, _ =>
            {
                using var client = new TestClient(server.GameAddress);
                for (var i = 0; i < AccountsOfClient; i++)
                {
                    client.Login();
                    client.Rename("Ada");
                    var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Arena };
                    save.lstTankListCommander.Add(new() { iTankID = 1, iTankUUID = 1 });
                    client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });
                }
            });

            using var player = new TestClient(server.GameAddress, "Ada");
            Measure(player, "opponents", new() { iCmd = GAMECMD.CMD_QUERY_ARENA_LIST });
            foreach (var (type, period) in new[]
            {
                (RankType.enRankType_Valiant, RankStatPeriod.enRankStatPeriod_forever),
                (RankType.enRankType_CpuCnt, RankStatPeriod.enRankStatPeriod_week),
                (RankType.enRankType_Fans, RankStatPeriod.enRankStatPeriod_forever),
                (RankType.enHeroKillCount, RankStatPeriod.enRankStatPeriod_forever),
                (RankType.enRankType_FightTeam, RankStatPeriod.enRankStatPeriod_forever),
            })
            {
                Measure(
                    player,
                    $"{type} {period}",
                    new() { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = type, iRankStatPeriod = period, iHeroId = 1 } });
            }
        }

        Directory.Delete(folder, true);
    }

    private static void Measure(TestClient player, string name, CSMessage question)
    {
        var (times, size) = (new List<double>(), 0L);
        for (var i = 0; i < Questions; i++)
        {
            var begin = Stopwatch.GetTimestamp();
            var reply = player.Ask(question);
            times.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
            size = MessageCodec.ToBytes(reply).Length;
        }

        Console.WriteLine($"{name}: first {times[0]:0.0} ms, then {times.Skip(1).Order().ElementAt(Questions / 2):0.0} ms, {size / 1024.0:0.0} KB");
    }
}

using System.Runtime;
using Pimm.Core.Net;
using Pimm.Room.Framework;
using Pimm.Room.Team;

namespace Pimm.Benchmarks;

/// <summary>Fights whole battles of five against five on one core, and compares them with the time that it takes to watch them.</summary>
internal static class BattleSpeed
{
    private const int Battles = 100;

    /// <summary>Each battle counts by its best run, as whatever else the machine does only makes runs slower.</summary>
    private const int Runs = 5;

    private const int BattlesToWarmUp = 50;

    /// <summary>
    /// Nothing is measured before the runtime takes less than this for as many battles:
    /// first it finds out which code is worth its best work.
    /// </summary>
    private static readonly TimeSpan Quiet = TimeSpan.FromMilliseconds(50);

    private static readonly TrialHero[] Heroes = [new(1), new(3), new(13), new(19), new(26)];

    public static void Run()
    {
        using var host = OwnContent.Open();
        var (watched, needed, garbage) = (0.0, TimeSpan.Zero, 0L);
        var (told, quiet, quietGarbage, worst) = (0, 0, 0L, 0L);
        PBNetworkWrapper.mRecvEvent += _ => told++;
        WarmUp(host);
        for (var battle = 0; battle < Battles; battle++)
        {
            var best = TimeSpan.MaxValue;
            for (var run = 0; run < Runs; run++)
            {
                var game = Start(host, battle);
                var (begin, before) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
                while (!game.m_bFinish)
                {
                    var (saidBefore, at) = (told, GC.GetAllocatedBytesForCurrentThread());
                    host.Frame();
                    if (told == saidBefore)
                    {
                        var left = GC.GetAllocatedBytesForCurrentThread() - at;
                        (quiet, quietGarbage, worst) = (quiet + 1, quietGarbage + left, Math.Max(worst, left));
                    }
                }

                var time = Environment.CpuUsage.TotalTime - begin;
                best = time < best ? time : best;
                garbage += (GC.GetAllocatedBytesForCurrentThread() - before) / Runs;
            }

            watched += Global.TimeNowMS() / 1000.0;
            needed += best;
        }

        var ticks = watched * 1000 / RoomClock.StepLength;
        Console.WriteLine($"{Battles} battles of {watched / Battles:0} s, {needed.TotalMicroseconds / ticks:0} µs and {garbage / ticks:0} bytes a tick");
        Console.WriteLine($"{quietGarbage / quiet} bytes in a frame in which nobody is told of more than moves and shots, at most {worst}");
        Console.WriteLine($"{watched / needed.TotalSeconds:0} times faster than watched");
    }

    private static void WarmUp(Host host)
    {
        TimeSpan compiled;
        do
        {
            compiled = JitInfo.GetCompilationTime();
            for (var battle = 0; battle < BattlesToWarmUp; battle++)
            {
                var game = Start(host, battle);
                while (!game.m_bFinish)
                {
                    host.Frame();
                }
            }
        }
        while (JitInfo.GetCompilationTime() - compiled > Quiet);
    }

    private static TeamTankGame Start(Host host, int seed)
    {
        Scenes.Load("Physic");
        host.Frames(2);
        return TrialBattle.Start(Heroes, Heroes, seed: seed, clock: new RoomClock(0))!;
    }
}

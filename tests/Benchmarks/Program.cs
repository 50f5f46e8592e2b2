using BenchmarkDotNet.Running;
using Pimm.Benchmarks;

// What needs a crowd, a process or a clock of its own has a name here; all else is a benchmark class.
switch (args)
{
    case ["server"]:
        await ServerLoad.Run();
        break;

    case ["battle"]:
        BattleSpeed.Run();
        break;

    case ["pictures", ..]:
        PictureCosts.Run(args.ElementAtOrDefault(1) ?? "battle", args.ElementAtOrDefault(2) ?? "BattleInterface");
        break;

    case ["tables"]:
        TableStart.Run();
        break;

    case ["tables", var way, var content]:
        TableStart.Load(way, content);
        break;

    default:
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
        break;
}

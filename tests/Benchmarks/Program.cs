using BenchmarkDotNet.Running;
using Pimm.Benchmarks;

// What needs a crowd or a clock of its own has a name here; all else is a benchmark class.
if (args is ["server"])
{
    await ServerLoad.Run();
}
else if (args is ["pictures", ..])
{
    PictureCosts.Run(args.ElementAtOrDefault(1) ?? "battle");
}
else
{
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
}

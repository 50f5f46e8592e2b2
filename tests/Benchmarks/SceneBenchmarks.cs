using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Pimm.Benchmarks;

/// <summary>A whole frame of 10,000 objects, each with a component. It should take less than 0.5 ms and allocate nothing.</summary>
[MemoryDiagnoser]
public class SceneBenchmarks
{
    private const int Objects = 10_000;

    private Host _host = null!;

    [GlobalSetup(Target = nameof(Counting))]
    public void FillCounting() => Fill<Counter>();

    [GlobalSetup(Targets = [nameof(Missing), nameof(Named)])]
    public void FillSearched()
    {
        Fill<Counter>();
        _ = new SceneObject("SceneRoot");
    }

    [GlobalSetup(Target = nameof(Moving))]
    public void FillMoving() => Fill<Mover>();

    [GlobalCleanup]
    public void Empty() => _host.Dispose();

    /// <summary>The smallest work: each adds up the time.</summary>
    [Benchmark]
    public void Counting() => _host.Frame();

    /// <summary>Each moves its object.</summary>
    [Benchmark]
    public void Moving() => _host.Frame();

    /// <summary>Asks for a component that nobody has: a singleton before its first use.</summary>
    [Benchmark]
    public object? Missing() => World.First<Mover>();

    [Benchmark]
    public object? Named() => World.Find("SceneRoot");

    private void Fill<T>()
        where T : Component, new()
    {
        _host = new Host();
        for (var i = 0; i < Objects; i++)
        {
            new SceneObject($"{i}").Add<T>();
        }

        _host.Frame();
    }

    private sealed class Counter : Component
    {
        private float _seconds;

        protected override void EachFrame() => _seconds += Clock.FrameTime;
    }

    private sealed class Mover : Component
    {
        protected override void EachFrame() => Object.LocalPosition += new Vector3(Clock.FrameTime, 0, 0);
    }
}

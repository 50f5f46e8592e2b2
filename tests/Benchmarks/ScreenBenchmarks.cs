using System.Text;
using BenchmarkDotNet.Attributes;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Benchmarks;

/// <summary>A screen that fills the window, with 60 cells and 300 widgets in all, opened and closed like any other.</summary>
[MemoryDiagnoser]
public class ScreenBenchmarks
{
    private const int Cells = 60;

    private Host _host = null!;

    [GlobalSetup]
    public void Begin()
    {
        _host = OwnContent.Open();
        ComponentTypes.Add(typeof(ScreenBenchmarks).Assembly);
        Assets.Open(new Templates());
        Engine.Templates.Create("ScreenRoots");
        _host.Frames(5);
        Open();
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    /// <summary>With everything up to its first picture.</summary>
    [Benchmark]
    public InterfacePicture Open()
    {
        BenchmarkSgl.GetInstance().Open(Cells);
        _host.Frame();
        var picture = Interface.Draw();
        BenchmarkSgl.PopHidden();
        _host.Frame();
        return picture;
    }

    [Screen("BenchmarkScreen", enFuncName.enFuncName_Mail, hidesBottom: true)]
    public sealed class BenchmarkSgl : ScreenSgl<BenchmarkSgl, BenchmarkScript>
    {
        public void Open(int count) => Show()?.Open(count);
    }

    public sealed class BenchmarkScript : Component
    {
        public ZqGridScript? mGrid;

        public void Open(int count) => mGrid.IfExists()?.SetCount(count, bResetMode: true);
    }

    private sealed class Templates : IAssetStore
    {
        private const string Screen = """
            <Panel script="BenchmarkScript">
              <Backdrop/>
              <TopStrip title="Heroes"><Counter/><Counter/></TopStrip>
              <BackButton/>
              <CellList cell="BenchmarkCell" columns="6" left="20" right="20" top="80" bottom="20" bind="mGrid"/>
            </Panel>
            """;

        private const string Cell = """<QualityCard script="ZqBaseCellScript" icon="portrait_7" text="Rusty" level="12"/>""";

        public IReadOnlyCollection<string> Names => ["templates/BenchmarkScreen", "templates/BenchmarkCell"];

        public ReadOnlyMemory<byte>? Read(string folder, string name) => name switch
        {
            "BenchmarkScreen" => Encoding.UTF8.GetBytes(Screen),
            "BenchmarkCell" => Encoding.UTF8.GetBytes(Cell),
            _ => (ReadOnlyMemory<byte>?)null,
        };
    }
}

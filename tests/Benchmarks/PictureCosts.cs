using System.Diagnostics;
using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Engine.Ui;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>
/// What a picture of a scene costs with each setting. On the software renderer the processor's time says more than the
/// clock when other programs run as well; divided by the number of cores it is the least that a picture can take.
/// </summary>
internal static class PictureCosts
{
    private const int WarmUp = 10;
    private const int Pictures = 80;

    private static readonly (string Name, Settings Settings)[] All =
    [
        ("low", Settings.Of(Quality.Low)),
        ("middle", Settings.Of(Quality.Middle)),
        ("high", Settings.Of(Quality.High)),
    ];

    /// <param name="scene">On the home island, "campsite", stands all that a new player has.</param>
    /// <param name="front">A template of the interface that stands in front of the scene.</param>
    public static void Run(string scene, string front)
    {
        using var host = new Host();
        GameCode.NameComponents();
        var packer = new ContentPacker(Repository.Find()!);
        packer.Pack();
        packer.OpenAll();
        TableOwners.Init();
        using var window = new SystemWindow("Pictures", 1280, 720);
        Screen.SetSize(1280, 720);
        var painter = new Painter();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        Scenes.Load(scene);
        host.Frame();
        if (TileMapEditorManager.GetInstanceWithoutCreate() is { } island)
        {
            IslandOpening.Lay(island, IslandOpening.NewIsland());
        }

        Templates.Create(front, new SceneObject("Interface") { Layer = Layers.UI }.Add<UIRoot>().Object);
        host.Frames(3);
        foreach (var (name, settings) in All)
        {
            var (clock, processor) = Measure(host, window, painter, settings);
            Console.WriteLine($"{name,-10} {clock,6:F1} ms   {processor,6:F1} ms of all cores together");
        }
    }

    /// <summary>The median by the clock, and the mean of the processor's time.</summary>
    private static (double Clock, double Processor) Measure(Host host, SystemWindow window, Painter painter, Settings settings)
    {
        var times = new List<double>();
        var processor = TimeSpan.Zero;
        for (var picture = 0; picture < WarmUp + Pictures; picture++)
        {
            host.Frame();
            if (picture == WarmUp)
            {
                processor = Process.GetCurrentProcess().TotalProcessorTime;
            }

            var started = Stopwatch.GetTimestamp();
            painter.Draw(0.5f, settings, 1280, 720);
            Painter.Finish();
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            window.Show();
        }

        processor = Process.GetCurrentProcess().TotalProcessorTime - processor;
        return (times.Skip(WarmUp).Order().ElementAt(Pictures / 2), processor.TotalMilliseconds / Pictures);
    }
}

using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Pimm.Game;
using Pimm.Packer;
using Raylib_cs;

namespace Pimm.Benchmarks.Pictures;

/// <summary>
/// What a picture of a situation costs. Each is also written to artifacts/pictures; where artifacts/pictures/before has one of
/// the same name, the difference is told, so that who makes pictures cheaper sees whether they still look the same.
/// </summary>
internal static class PictureCosts
{
    private const int WarmUp = 5;
    private const int Width = 1280;
    private const int Height = 720;

    public static void Run(string[] situations, Quality[] qualities, int pictures)
    {
        using var window = new SystemWindow("Pictures", Width, Height);
        var painter = new Painter();
        foreach (var situation in situations)
        {
            using var host = OpenContent();
            Screen.SetSize(Width, Height);
            Situation.Open(host, situation);
            foreach (var quality in qualities)
            {
                var (settings, meter) = (Settings.Of(quality), new PictureMeter());
                var name = $"{situation.Replace('/', '-')}-{quality}.png";
                var difference = Save(painter, settings, name);
                var triangles = GpuCounter.Count(GpuCounter.Counted.Triangles, Draw);
                var shaded = GpuCounter.Count(GpuCounter.Counted.ShadedPixels, Draw) / (double)(Width * Height);
                for (var picture = 0; picture < WarmUp + pictures; picture++)
                {
                    host.Frame();
                    meter = picture == WarmUp ? new PictureMeter() : meter;
                    meter.Draw(painter, settings, Width, Height);
                    window.Show();
                }

                Console.WriteLine($"{situation,-20} {quality,-6} {meter}; {triangles,6} triangles, {shaded:F1} shaded pixels for each of the window{difference}");

                void Draw() => painter.Draw(0.5f, settings, Width, Height);
            }
        }
    }

    /// <summary>Runs the game as players do, and tells how busy it keeps the processor while nobody touches anything.</summary>
    public static void Rest(string situation, double seconds)
    {
        using var host = OpenContent();
        using var window = new GameWindow(host, "Pictures", Width, Height, Quality.Low);
        Situation.Open(host, situation);
        RunFor(1);
        var before = Environment.CpuUsage.TotalTime;
        RunFor(seconds);
        Console.WriteLine($"{situation,-20} keeps {(Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds:F2} cores busy");

        void RunFor(double time)
        {
            var end = Environment.TickCount64 + time * 1000;
            window.Run(() => Environment.TickCount64 < end);
        }
    }

    internal static Host OpenContent()
    {
        var host = new Host();
        GameCode.NameComponents();
        Log.ConsoleLevel = LogLevel.Error;
        var packer = new ContentPacker(Repository.Find()!);
        packer.Pack();
        packer.OpenAll();
        return host;
    }

    private static string Save(Painter painter, Settings settings, string name)
    {
        using var target = Target.ForColors(Width, Height);
        painter.Draw(0.5f, settings, Width, Height, target);
        Rlgl.DisableFramebuffer();
        var folder = Repository.Find()!.FullPath("artifacts/pictures");
        var (path, before) = (Path.Combine(folder, name), Path.Combine(folder, "before", name));
        Png.Write(path, target.Read(), Width, Height);
        if (!File.Exists(before))
        {
            return "";
        }

        const int Visible = 8;
        var (now, then) = (Bitmap.Decode(File.ReadAllBytes(path)).Pixels, Bitmap.Decode(File.ReadAllBytes(before)).Pixels);
        var changed = now.Chunk(4).Zip(then.Chunk(4)).Count(pixels => pixels.First.Zip(pixels.Second).Any(part => Math.Abs(part.First - part.Second) > Visible));
        return $"; {changed * 100.0 / Width / Height:F2} % look different";
    }
}

using System.Diagnostics;
using System.Runtime;
using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Pimm.Packer;
using Raylib_cs;

namespace Pimm.Benchmarks.Pictures;

/// <summary>
/// What a picture of a situation costs. Each is also written to artifacts/pictures; where artifacts/pictures/before has one of
/// the same name, the difference is told, so that who makes pictures cheaper sees whether they still look the same.
/// </summary>
internal static class PictureCosts
{
    /// <summary>Until what stands still is known, too.</summary>
    private const int WarmUp = 45;

    /// <summary>In seconds. Players get a program that was compiled beforehand; here the compiler would be busy beside the first pictures.</summary>
    private const double CompilersRest = 0.3, LongestWarmUp = 20;
    private const int Width = 1280;
    private const int Height = 720;

    public static void Run(string[] situations, Quality[] qualities, int pictures)
    {
        using var window = new SystemWindow("Pictures", Width, Height);
        var painter = new Painter();
        foreach (var situation in situations)
        {
            using var host = OwnContent.Open();
            Screen.SetSize(Width, Height);
            Situation.Open(host, situation);
            foreach (var quality in qualities)
            {
                var (settings, meter, resting, restingPainter) = (Settings.Of(quality), new PictureMeter(), new PictureMeter(), new Painter());
                var name = $"{situation.Replace('/', '-')}-{quality}.png";
                var difference = Save(painter, settings, name);
                var triangles = GpuCounter.Count(GpuCounter.Counted.Triangles, Draw);
                var shaded = GpuCounter.Count(GpuCounter.Counted.ShadedPixels, Draw) / (double)(Width * Height);
                var rested = 0;
                var (started, compiled, quietSince) = (Stopwatch.GetTimestamp(), 0L, 0L);
                for (var picture = 0; picture < WarmUp || IsCompiling(); picture++)
                {
                    Take();
                }

                (meter, resting, rested) = (new PictureMeter(), new PictureMeter(), 0);
                for (var picture = 0; picture < pictures; picture++)
                {
                    Take();
                }

                Console.WriteLine(
                    $"{situation,-20} {quality,-6} {meter}; {triangles,6} triangles, {shaded:F1} shaded pixels for each of the window{difference}");
                if (rested > pictures / 2)
                {
                    Console.WriteLine($"{"  while it rests",-27} {resting}");
                }

                bool IsCompiling()
                {
                    if (JitInfo.GetCompiledMethodCount() is var count && count != compiled)
                    {
                        (compiled, quietSince) = (count, Stopwatch.GetTimestamp());
                    }

                    return Stopwatch.GetElapsedTime(quietSince).TotalSeconds < CompilersRest && Stopwatch.GetElapsedTime(started).TotalSeconds < LongestWarmUp;
                }

                void Take()
                {
                    host.Frame();
                    meter.Take(Draw);
                    resting.Take(() => restingPainter.Renew(0.5f, settings, Width, Height, isLost: false));
                    rested += restingPainter.DrewAll ? 0 : 1;
                    window.Show();
                }

                void Draw() => painter.Draw(0.5f, settings, Width, Height);
            }
        }
    }

    /// <summary>
    /// Tells how busy the processor is while nobody touches anything. Time passes as on a display of 60 pictures a second, whatever
    /// this machine can do just now.
    /// </summary>
    public static void Rest(string situation, int seconds)
    {
        const int PicturesPerSecond = 60;
        using var host = OwnContent.Open();
        using var window = new SystemWindow("Pictures", Width, Height);
        Screen.SetSize(Width, Height);
        Situation.Open(host, situation);
        var (painter, settings) = (new Painter(), Settings.Of(Quality.Low));
        RunFor(1);
        var before = Environment.CpuUsage.TotalTime;
        var pictures = RunFor(seconds);
        var busy = (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;

        // The picture was drawn over again and again, only where something changed. It must look like a new one.
        _ = painter.Renew(host.PartOfFrame, settings, Width, Height, isLost: true);
        var (shown, fresh) = (PathOf($"{situation.Replace('/', '-')}-shown.png"), PathOf($"{situation.Replace('/', '-')}-fresh.png"));
        Png.Write(shown, ReadWindow(), Width, Height);
        _ = new Painter().Renew(host.PartOfFrame, settings, Width, Height, isLost: true);
        Png.Write(fresh, ReadWindow(), Width, Height);
        Console.WriteLine($"{situation,-20} keeps {busy:F2} cores busy with {pictures / seconds} new pictures a second; "
            + $"{Difference(shown, fresh):F2} % of the last look different from one drawn afresh");

        int RunFor(int time)
        {
            var shown = 0;
            for (var i = 0; i < time * PicturesPerSecond; i++)
            {
                host.Advance(1.0 / PicturesPerSecond);
                if (painter.Renew(host.PartOfFrame, settings, Width, Height, isLost: false))
                {
                    window.Show();
                    shown++;
                }

                host.PictureDrawn();
            }

            Painter.Finish();
            return shown;
        }
    }

    private static string Save(Painter painter, Settings settings, string name)
    {
        using var target = Target.ForColors(Width, Height);
        painter.Draw(0.5f, settings, Width, Height, target);
        Rlgl.DisableFramebuffer();
        var (path, before) = (PathOf(name), PathOf("before/" + name));
        Png.Write(path, target.Read(), Width, Height);
        return File.Exists(before) ? $"; {Difference(path, before):F2} % look different" : "";
    }

    private static string PathOf(string picture) => Repository.Find()!.FullPath("artifacts/pictures/" + picture);

    /// <summary>How many in a hundred pixels differ so much that somebody might notice.</summary>
    private static double Difference(string path, string other)
    {
        const int Visible = 8;
        var (one, two) = (Bitmap.Decode(File.ReadAllBytes(path)).GetPixels(), Bitmap.Decode(File.ReadAllBytes(other)).GetPixels());
        var changed = one.Chunk(4).Zip(two.Chunk(4)).Count(pixels => pixels.First.Zip(pixels.Second).Any(part => Math.Abs(part.First - part.Second) > Visible));
        return changed * 100.0 / Width / Height;
    }

    /// <summary>RGBA, rows from the bottom.</summary>
    private static unsafe byte[] ReadWindow()
    {
        const int Row = Width * 4;
        var pixels = Rlgl.ReadScreenPixels(Width, Height);
        var copy = new ReadOnlySpan<byte>(pixels, Row * Height).ToArray();
        Raylib.MemFree(pixels);
        return [.. copy.Chunk(Row).Reverse().SelectMany(static row => row)];
    }
}

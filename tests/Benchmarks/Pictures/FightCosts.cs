using System.Diagnostics;
using Pimm.Engine.Desktop;
using Pimm.Gallery;

namespace Pimm.Benchmarks.Pictures;

/// <summary>What a battle of ten heroes costs with all that is seen of it: a frame of the game on one core, and a picture in low quality.</summary>
internal static class FightCosts
{
    private const int Warm = 15 * Clock.FramesPerSecond;
    private const int Frames = 12 * Clock.FramesPerSecond;

    public static void Run()
    {
        using var host = OwnContent.Open();
        using var window = new SystemWindow("Battle", 1280, 720);
        Screen.SetSize(1280, 720);
        var (painter, settings) = (new Painter(), Settings.Of(Quality.Low));
        foreach (var speed in new[] { 1, 2 })
        {
            GalleryList.Open(host, "Battle");
            host.Frames(Warm / speed);
            Clock.Scale = speed;
            var (games, pictures, garbage) = (new List<double>(), new PictureMeter(), 0L);
            for (var i = 0; i < Frames / speed; i++)
            {
                var (started, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                host.Frame();
                games.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
                garbage += GC.GetAllocatedBytesForCurrentThread() - before;
                pictures.Take(() => painter.Draw(0.5f, settings, 1280, 720));
                window.Show();
            }

            games.Sort();
            Console.WriteLine(
                $"speed {speed}: a frame {games[games.Count / 2]:F1} ms, 99 of 100 under {games[games.Count * 99 / 100]:F1} ms, "
                + $"{garbage / games.Count / 1024} KB; a picture {pictures}");
        }
    }
}

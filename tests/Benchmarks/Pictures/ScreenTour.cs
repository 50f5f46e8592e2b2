using Pimm.Engine;
using Pimm.Engine.Desktop;
using Pimm.Engine.Testing;
using Pimm.Gallery;
using Pimm.Game.Languages;
using Pimm.Packer;
using Raylib_cs;

namespace Pimm.Benchmarks.Pictures;

/// <summary>
/// Opens all that the gallery has of the interface in each language and in windows of all shapes, and tells what nobody could read or
/// reach. With pictures, artifacts/screens gets one of each.
/// </summary>
internal static class ScreenTour
{
    private const int FramesToOpen = 60, FramesToFit = 3;

    public static readonly (int Width, int Height)[] Windows = [(Screen.SmallestWidth, Screen.SmallestHeight), (1136, 640), (1024, 768), (2400, 900)];

    private static readonly enLocalization[] Languages = [enLocalization.KEY_EN, enLocalization.KEY_SP, enLocalization.KEY_PT, enLocalization.KEY_CN];

    /// <param name="isQuick">Only English, in a window of the usual size.</param>
    /// <param name="names">What the entries' names contain, divided by commas.</param>
    public static void Run(bool withPictures, bool isQuick, string names)
    {
        PictureCosts.OpenContent().Dispose();
        var folder = Repository.Find()!.FullPath("artifacts/screens");
        var wanted = names.Split(',');
        var entries = GalleryList.Screens.Where(name => wanted.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase))).ToList();
        using var system = withPictures ? new SystemWindow("Screens", 64, 64) : null;
        var painter = withPictures ? new Painter() : null;
        var found = 0;
        foreach (var entry in entries)
        {
            foreach (var language in isQuick ? Languages[..1] : Languages)
            {
                using var host = new Host();
                Log.ConsoleLevel = LogLevel.Error;
                Folders.Package = Repository.Find()!.Packed;
                Bundle.OpenAll(Folders.Package);
                LocManager.GetInstance().SetLanguage(language);
                GalleryList.Open(host, entry);
                host.Frames(FramesToOpen);
                foreach (var (width, height) in isQuick ? [(1136, 640)] : Windows)
                {
                    Screen.SetSize(width, height);
                    host.Frames(FramesToFit);
                    foreach (var misfit in Misfits.Find(host))
                    {
                        found++;
                        Console.WriteLine($"{entry} {language} {width}x{height}: {misfit}");
                    }

                    if (painter is not null)
                    {
                        using var target = Target.ForColors(width, height);
                        painter.Draw(1, Settings.Of(Quality.Middle), width, height, target);
                        Rlgl.DisableFramebuffer();
                        Png.Write(Path.Combine(folder, $"{entry.Replace('/', '-')}-{language}-{width}x{height}.png"), target.Read(), width, height);
                    }
                }
            }
        }

        Console.WriteLine($"{entries.Count} entries, {found} misfits");
        Environment.ExitCode = found == 0 ? 0 : 1;
    }
}

using Pimm.Engine.Desktop;
using Pimm.Engine.Testing;
using Pimm.Gallery;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Packer;
using Pimm.Shared.Tables;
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

    /// <param name="isQuick">Only English, unless languages are named, in a window of the usual size.</param>
    /// <param name="words">Languages, and what the entries' names contain, divided by commas.</param>
    public static void Run(bool withPictures, bool isQuick, IReadOnlyList<string> words)
    {
        List<LocalizationItem> languages;
        using (OwnContent.Open())
        {
            languages = [.. GameRes.Tables.Rows<LocalizationItem>().Values];
        }

        var named = languages.FindAll(language => words.Contains(language.mLanguage));
        var names = words.Except(named.Select(static language => language.mLanguage)).FirstOrDefault() ?? "";
        languages = named.Count > 0 ? named : isQuick ? languages.FindAll(static language => language.mID == (int)enLocalization.KEY_EN) : languages;
        var folder = Repository.Find()!.FullPath("artifacts/screens");
        var wanted = names.Split(',');
        var entries = GalleryList.Screens.Where(name => wanted.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase))).ToList();
        using var system = withPictures ? new SystemWindow("Screens", 64, 64) : null;
        var painter = withPictures ? new Painter() : null;
        var found = 0;
        foreach (var entry in entries)
        {
            foreach (var language in languages)
            {
                using var host = new Host();
                Log.ConsoleLevel = LogLevel.Error;
                Folders.Package = Repository.Find()!.Packed;
                Bundle.OpenAll(Folders.Package);
                LocManager.GetInstance().SetLanguage((enLocalization)language.mID);
                GalleryList.Open(host, entry);
                host.Frames(FramesToOpen);
                foreach (var (width, height) in isQuick ? [(1136, 640)] : Windows)
                {
                    Screen.SetSize(width, height);
                    host.Frames(FramesToFit);
                    foreach (var misfit in Misfits.Find(host))
                    {
                        found++;
                        Console.WriteLine($"{entry} {language.mLanguage} {width}x{height}: {misfit}");
                    }

                    if (painter is not null)
                    {
                        using var target = Target.ForColors(width, height);
                        painter.Draw(1, Settings.Of(Quality.Middle), width, height, target);
                        Rlgl.DisableFramebuffer();
                        Png.Write(Path.Combine(folder, $"{entry.Replace('/', '-')}-{language.mLanguage}-{width}x{height}.png"), target.Read(), width, height);
                    }
                }
            }
        }

        Console.WriteLine($"{entries.Count} entries, {found} misfits");
        Environment.ExitCode = found == 0 ? 0 : 1;
    }
}

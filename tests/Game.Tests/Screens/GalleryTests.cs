using Pimm.Engine.Testing;
using Pimm.Gallery;
using Pimm.Game.Languages;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class GalleryTests : JourneyTest
{
    /// <summary>The families, by the folders of their names; what has none of these belongs to the last one.</summary>
    private static readonly string[] Kit = ["kit/"], Screens = ["screens/"], Filled = ["entries/"];

    private static readonly string[] Models = ["blocks/", "creatures/", "guards/", "heroes/", "island/", "models/", "things/"];

    [Fact]
    public void Every_element_of_the_kit_opens_without_a_complaint() => OpenAll(name => IsIn(name, Kit));

    [Fact]
    public void Every_screen_opens_without_a_complaint() => OpenAll(name => IsIn(name, Screens));

    [Fact]
    public void Every_screen_with_sample_data_opens_without_a_complaint() => OpenAll(name => IsIn(name, Filled));

    [Fact]
    public void Every_model_opens_without_a_complaint() => OpenAll(name => IsIn(name, Models));

    [Fact]
    public void Every_scene_effect_and_clip_opens_without_a_complaint() => OpenAll(name => !IsIn(name, [.. Kit, .. Screens, .. Filled, .. Models]));

    private static bool IsIn(string name, string[] folders) => Array.Exists(folders, folder => name.StartsWith(folder, StringComparison.Ordinal));

    /// <summary>
    /// Whatever can be looked at alone says nothing into the log. All texts and buttons find room in a language with long words, in the
    /// smallest window and in a taller one; the benchmark "screens" tries all languages in more windows. A family has a test of its own,
    /// so that they can run side by side.
    /// </summary>
    private static void OpenAll(Func<string, bool> isWanted)
    {
        Bundle.OpenAll(Folders.Package);
        var names = GalleryList.Names.Where(name => !name.StartsWith("sounds/", StringComparison.Ordinal) && isWanted(name)).ToList();
        var screens = GalleryList.Screens.ToHashSet();
        var complaints = new List<string>();
        var server = Launch.ConfigAddress;
        foreach (var name in names)
        {
            using var host = new Host();
            Log.ConsoleLevel = LogLevel.None;
            Log.AddReader((level, text) =>
            {
                if (level != LogLevel.Info)
                {
                    complaints.Add($"{name}: {text}");
                }
            });
            Launch.ConfigAddress = server;
            Folders.Package = Repository.Packed;
            Bundle.OpenAll(Folders.Package);
            LocManager.GetInstance().SetLanguage(enLocalization.KEY_SP);
            Assert.True(GalleryList.Open(host, name), name);
            host.Frames(60);
            if (screens.Contains(name))
            {
                Screen.SetSize(Screen.SmallestWidth, Screen.SmallestHeight);
                host.Frames(3);
                complaints.AddRange(Misfits.Find(host).Select(misfit => $"{name}: {misfit}"));
                Screen.SetSize(1024, 768);
                host.Frames(3);
                complaints.AddRange(Misfits.Find(host).Select(misfit => $"{name} in a tall window: {misfit}"));
            }
        }

        Assert.True(names.Count > 50);
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }
}

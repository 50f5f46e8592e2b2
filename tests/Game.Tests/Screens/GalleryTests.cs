using Pimm.Engine;
using Pimm.Engine.Testing;
using Pimm.Gallery;
using Pimm.Game.Languages;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class GalleryTests : JourneyTest
{
    /// <summary>
    /// Every screen, cell, scene, model and effect can be looked at alone, and says nothing into the log. All texts and buttons find room in
    /// a language with long words, in a wide window and in a tall one; the benchmark "screens" tries all languages in more windows.
    /// </summary>
    [Fact]
    public void Every_entry_of_the_gallery_opens_without_a_complaint()
    {
        Bundle.OpenAll(Folders.Package);
        var names = GalleryList.Names.Where(name => !name.StartsWith("sounds/", StringComparison.Ordinal)).ToList();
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
                complaints.AddRange(Misfits.Find(host).Select(misfit => $"{name}: {misfit}"));
                Screen.SetSize(480, 640);
                host.Frames(3);
                complaints.AddRange(Misfits.Find(host).Select(misfit => $"{name} in a tall window: {misfit}"));
            }
        }

        Assert.True(names.Count > 200);
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }
}

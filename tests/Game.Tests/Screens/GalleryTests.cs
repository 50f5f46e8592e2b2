using Pimm.Engine;
using Pimm.Gallery;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class GalleryTests : JourneyTest
{
    /// <summary>Every screen, cell, scene, model and effect can be looked at alone, and says nothing into the log.</summary>
    [Fact]
    public void Every_entry_of_the_gallery_opens_without_a_complaint()
    {
        Bundle.OpenAll(Folders.Package);
        var names = GalleryList.Names.Where(name => !name.StartsWith("sounds/", StringComparison.Ordinal)).ToList();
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
            Assert.True(GalleryList.Open(host, name), name);
            host.Frames(60);
        }

        Assert.True(names.Count > 200);
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }
}

using Pimm.Engine;
using Pimm.Engine.Ui;
using Pimm.Gallery;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;

namespace Pimm.Benchmarks.Pictures;

/// <summary>What players have before them, by name: an entry of the gallery, or "island" for the hall with a new player's island.</summary>
internal static class Situation
{
    private const string Island = "island";
    private const int FramesToSettle = 2 * Clock.FramesPerSecond;

    /// <summary>Until all heroes are in the midst of it.</summary>
    private const int FramesToFight = 15 * Clock.FramesPerSecond;

    public static void Open(Host host, string name)
    {
        // The same things move the same way each time, so that pictures can be compared.
        Chance.Seed(1);
        if (name == Island)
        {
            TableOwners.Init();
            TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
            Scenes.Load("campsite");
            host.Frame();
            IslandOpening.Lay(TileMapEditorManager.GetInstanceWithoutCreate()!, IslandOpening.NewIsland());
            Templates.Create("HallInterface", new SceneObject("Interface") { Layer = Layers.UI }.Add<UIRoot>().Object);
        }
        else if (!GalleryList.Open(host, name))
        {
            throw new ArgumentException($"The gallery has no {name}.");
        }

        host.Frames(name.EndsWith("Battle", StringComparison.Ordinal) ? FramesToFight : FramesToSettle);
    }
}

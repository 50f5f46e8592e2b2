using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Engine.Ui;
using Pimm.Gallery;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Packer;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Pictures;

/// <summary>
/// What players have before them, by name: an entry of the gallery, "island" for the hall with a new player's island, "orchard" for that
/// battle map, or "field" for one that a player has drawn with all pieces that there are; "field/12" has only one kind of them.
/// </summary>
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
        else if (name.Split('/') is ["orchard" or "field", ..] words)
        {
            TableOwners.Init();
            var isDrawn = words[0] == "field";
            (CurrentGame.Now.mSceneID, CurrentGame.Now.m_strDIYMap) = isDrawn ? ("1009", DrawAll(words.ElementAtOrDefault(1))) : ("1003", "");
            Scenes.Load(isDrawn ? "drawing" : "wood");
            host.Frame();
            Templates.Create("Terrain" + CurrentGame.Now.mSceneID);
        }
        else if (!GalleryList.Open(host, name))
        {
            throw new ArgumentException($"The gallery has no {name}.");
        }

        host.Frames(name.EndsWith("Battle", StringComparison.Ordinal) ? FramesToFight : FramesToSettle);
    }

    /// <summary>The map of a field on which every piece stands as often as it can.</summary>
    private static string DrawAll(string? only)
    {
        const int Left = 1, Top = 3;
        var map = File.ReadAllLines(Repository.Find()!.FullPath("content/maps/drawing.csv")).Select(static row => row.Split(',')).ToArray();
        var places = new Queue<int>(Enumerable.Range(0, FieldRules.TileCount / 2).OrderBy(static _ => Chance.Range(0, 1000)));
        foreach (var piece in BundleTables.Now.Rows<FieldItem>().Values.Where(piece => only is null || only == $"{piece.mID}"))
        {
            for (var pair = 0; pair < piece.mMost / 2; pair++)
            {
                var tile = places.Dequeue();
                foreach (var place in new[] { tile, FieldRules.Opposite(tile) })
                {
                    map[Top + place / FieldRules.Size][Left + place % FieldRules.Size] = $"{piece.mID}";
                }
            }
        }

        return string.Join('\n', map.Select(static row => string.Join(',', row)));
    }
}

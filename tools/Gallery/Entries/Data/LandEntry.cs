using System.Numerics;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Tables;

namespace Pimm.Gallery.Entries;

/// <summary>Ground, clouds and blocks of the table Island on their layers. The buttons do what players and time do.</summary>
internal sealed class LandEntry : GalleryEntry
{
    private int _level = 1;

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    public override void Fill(SceneObject shown)
    {
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        Island.Object.SetParent(shown, keepWorld: false);
        (Island.Object.LocalPosition, Island.Object.LocalAngles) = (new Vector3(2.5f, 0, -18.5f), new Vector3(0, -90, 0));
        Island.m_tileClouds.setMapInfo(Rows(row => row.mClouds));
        Island.m_tileHealth.setMapInfo(Rows(row => row.mGround));
        Island.m_tileMapEdit.setMapInfo(Rows(row => row.mBlocks));
        _ = new SceneObject("MapSigns", new SceneObject("UI Root").Add<UIRoot>().Object);
        Island.InitUnlockBlockState();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Open the next area", () => Open(_level += 2)),
        ("Heal", () => Heal()),
        ("Hatch", () => Island.m_tileMapEdit.UICombine(561, 3)),
    ];

    /// <summary>A layer of a new player's island, as maps are sent.</summary>
    internal static string TextOf(Func<IslandItem, string> layer) =>
        string.Join('\n', GameRes.GetData<IslandItem>().Values.Select(row => layer(row).Replace(' ', ',')));

    private static int[][] Rows(Func<IslandItem, string> layer) => TileMap.DecodeStringToMapInfo(TextOf(layer));

    private static void Open(int level)
    {
        foreach (var (x, y) in Island.m_tileClouds.GetBlocksInMap(100 + level))
        {
            Island.m_tileHealth.unlockBlock(x, y);
            Island.m_tileMapEdit.unlockBlock(x, y);
            Island.m_tileClouds.unlockBlock(x, y);
        }
    }

    private static void Heal()
    {
        for (var y = 0; y < 24; y++)
        {
            for (var x = 0; x < 34; x++)
            {
                Island.m_tileHealth.TreatBlock(x, y, 2);
            }
        }
    }
}

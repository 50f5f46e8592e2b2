using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Game.Screens.Island;
using Pimm.Shared.Tables;
using Pimm.Shared.Wire;

namespace Pimm.Gallery.Entries;

/// <summary>A visit to a neighbour, whose island comes as the server would send it.</summary>
internal sealed class VisitBarEntry : GalleryEntry
{
    private const int Level = 50;

    public override void Fill(SceneObject shown)
    {
        // The scene brings a map of its own.
        TileMapEditorManager.GetInstance().Object.DestroyNow();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        Scenes.Load("campsite", onTop: true);
        var bar = shown.Get<Pimm_VisitOtherCampScript>()!;
        bar.mBar!.Active = true;
        bar.mLabelName!.Text = "Marigold";
        bar.mLabelLevel!.Text = "Lv.50";
        bar.mLabelFightValue!.Text = "91,200";
        bar.After(0.2f, Arrive);
    }

    private static void Arrive()
    {
        var island = new CMD_QUERY_PLAYER_DIY_MAP_SC
        {
            iGameRule = RoomGameRule.enRoomGameRule_Commander,
            strQueryUUID = "Marigold",
            iUnlockBlockValue = Level,
        };

        // No tile needs that much.
        var healed = Layer(row => row.mGround);
        island.lstPlayerMap.AddRange([Layer(row => row.mGround), Layer(row => row.mGrown), Layer(row => row.mClouds), healed]);
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap = island });
    }

    private static stPlayerDIYMap Layer(Func<IslandItem, string> cells) => new() { strMap = ZipHelper.ZipString(LandEntry.TextOf(cells))! };
}

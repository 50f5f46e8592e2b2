using Pimm.Engine;
using Pimm.Game.Screens.Rooms;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
using Pimm.Shared.Wire;

namespace Pimm.Gallery.Entries;

/// <summary>A field with some of everything, for a player whose home doesn't bring logs yet.</summary>
internal sealed class DrawingBoardEntry : GalleryEntry
{
    private const int Home = 7;

    private static readonly (int Piece, int[] Tiles)[] Drawn =
    [
        (12, [42, 60, 78, 96, 114, 115, 116]),
        (15, [20, 38, 56, 74, 92, 110, 128]),
        (2, [136, 137, 138, 154, 155, 156]),
        (13, [46, 47]),
        (14, [30, 49, 121]),
        (33, [67, 88]),
    ];

    public override void Fill(SceneObject shown)
    {
        shown.Get<DrawingBoardScript>()!.Open(Home);
        var field = new int[FieldRules.TileCount];
        foreach (var (piece, tiles) in Drawn)
        {
            foreach (var tile in tiles)
            {
                field[tile] = field[FieldRules.Opposite(tile)] = piece;
            }
        }

        var map = new CMD_QUERY_PLAYER_DIY_MAP_SC { iGameRule = RoomGameRule.enRoomGameRule_DIYChampionship };
        var text = string.Join('\n', field.Chunk(FieldRules.Size).Select(static row => string.Join(',', row)));
        map.lstPlayerMap.AddRange([new(), new() { strMap = ZipHelper.ZipString(text)! }]);
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap = map });
    }
}

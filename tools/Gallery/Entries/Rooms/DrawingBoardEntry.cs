using Pimm.Game.Screens.Rooms;
using Pimm.Shared.Rules;
using Pimm.Shared.Wire;

namespace Pimm.Gallery.Entries;

/// <summary>A field with some of everything, for a player whose home doesn't bring logs yet.</summary>
internal sealed class DrawingBoardEntry : GalleryEntry
{
    private const int Home = 7;

    private static readonly Dictionary<char, int> Pieces = new() { ['b'] = 12, ['g'] = 15, ['w'] = 2, ['r'] = 13, ['t'] = 14, ['m'] = 33 };

    /// <summary>The half of the player's own home, as the board shows it.</summary>
    private static readonly string[] Half =
    [
        "t...gg...",
        "..t.gg..t",
        ".........",
        "..bbbb...",
        ".....b.w.",
        "gg...bwww",
        "ggr...www",
        "gg.....ww",
        "..m.....w",
        "...rt....",
        "...r..g..",
        ".b....gg.",
        ".b..m.gg.",
        ".b..bbb..",
        ".b....b..",
        "......b.r",
        "gg.t....t",
        "ggg.t..r.",
    ];

    public override void Fill(SceneObject shown)
    {
        shown.Get<DrawingBoardScript>()!.Open(Home);
        var field = new int[FieldRules.TileCount];
        foreach (var (column, row) in Half.Index())
        {
            foreach (var (place, sign) in row.Index().Where(static tile => Pieces.ContainsKey(tile.Item)))
            {
                var tile = place * FieldRules.Size + column;
                field[tile] = field[FieldRules.Opposite(tile)] = Pieces[sign];
            }
        }

        var map = new CMD_QUERY_PLAYER_DIY_MAP_SC { iGameRule = RoomGameRule.enRoomGameRule_DIYChampionship };
        var text = string.Join('\n', field.Chunk(FieldRules.Size).Select(static row => string.Join(',', row)));
        map.lstPlayerMap.AddRange([new(), new() { strMap = ZipHelper.ZipString(text)! }]);
        Pimm.Core.Net.PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap = map });
    }
}

using Pimm.Game.Player;

namespace Pimm.Game.Screens.Rankings;

/// <summary>What the rows of all rankings have in common.</summary>
internal static class RankingRows
{
    /// <summary>The ground of a row. The player's own stands out, the others take turns.</summary>
    public static string BandOf(string uuid, int place) =>
        uuid.Length > 0 && Own.Info?.mUUID == uuid ? "band_kuang_mine"
        : place % 2 == 1 ? "band_kuang_general2"
        : "band_kuang_general";
}

using Pimm.Game.Player;

namespace Pimm.Game.Screens.Rankings;

/// <summary>The ground of a row in a ranking.</summary>
internal static class RankingRows
{
    /// <summary>The player's own row stands out, the others take turns.</summary>
    public static string BandOf(string uuid, int place) =>
        uuid.Length > 0 && GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mUUID == uuid ? "band_kuang_mine"
        : place % 2 == 1 ? "band_kuang_general2"
        : "band_kuang_general";
}

using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Rankings;

/// <summary>What the rows of all rankings have in common.</summary>
internal static class RankingRows
{
    private const float SecondsBetween = 0.05f;

    /// <summary>Further down nobody sees the rows come.</summary>
    private const int MostWaiting = 12;

    /// <summary>The ground of a row. The player's own stands out, the others take turns.</summary>
    public static string BandOf(string uuid, int place) =>
        uuid.Length > 0 && GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mUUID == uuid ? "band_kuang_mine"
        : place % 2 == 1 ? "band_kuang_general2"
        : "band_kuang_general";

    /// <summary>The rows of a new list appear one after the other.</summary>
    public static void FadeIn(ZqBaseCellScript cell, int place, float seconds, float delay = 0)
    {
        var fade = cell.Object.Ensure<TweenAlpha>();
        (fade.From, fade.To, fade.Duration, fade.Delay) = (0, 1, seconds, delay + SecondsBetween * Math.Min(place, MostWaiting));
        fade.Restart();
    }
}

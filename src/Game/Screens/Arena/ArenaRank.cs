using Pimm.Core;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Arena;

/// <summary>
/// The player's own place. The ranking ends somewhere, so whoever stands below it gets a place that fits the score, and keeps it as
/// long as the score stays. No screen: the ranking itself is shown by <c>PimmRankScript</c>.
/// </summary>
internal static class ArenaRank
{
    /// <summary>From here on only the ranking itself knows.</summary>
    private const int FirstRanked = 2276;

    private static string ScoreKey => Preferences.GetString(LocalConstKey.UserUUID) + LocalConstKey.ArenaScore;

    private static string RankKey => Preferences.GetString(LocalConstKey.UserUUID) + LocalConstKey.ArenaRank;

    /// <summary>Null for somebody whose place only the ranking can tell.</summary>
    public static int? Find(int score) => Stored(score) ?? (score < FirstRanked ? Draw(score) : null);

    public static int FindAny(int score) => Stored(score) ?? Draw(score);

    public static void Keep(int score, int rank)
    {
        Preferences.Set(ScoreKey, score);
        Preferences.Set(RankKey, rank);
    }

    private static int? Stored(int score) =>
        Preferences.Has(ScoreKey) && Preferences.Has(RankKey) && Preferences.GetInt(ScoreKey) == score
            ? Preferences.GetInt(RankKey)
            : null;

    private static int Draw(int score)
    {
        var rank = GameTool.GetInstance().GetArenaRankByScore(score);
        Keep(score, rank);
        return rank;
    }
}

using Pimm.Room.Framework;

namespace Pimm.Room.Battle;

/// <summary>What scores under the rule of the game, and how much.</summary>
internal sealed class ScoreRules
{
    private const int DefaultInterval = 10;

    /// <summary>The score that wins; 0 when none does.</summary>
    public int m_iWinScoreValue { get; set; }

    /// <summary>For each player that is beaten.</summary>
    public int m_iScoreWarOfDeath { get; private set; }

    /// <summary>For a hold point, again and again after so many seconds.</summary>
    public int m_iScoreTakePoint { get; private set; }

    public int m_iScoreTakePointInterval { get; private set; }

    public int m_iScoreDestroyTarget { get; private set; }

    /// <summary>What things are worth, by their ids.</summary>
    public Dictionary<int, int> m_mapScoreGrabItems { get; } = [];

    /// <summary>How many kinds of things are worth something.</summary>
    public int m_iScoreGrabItem => m_mapScoreGrabItems.Count;

    /// <summary>Seconds that a boss has to last, and what its end is worth.</summary>
    public int m_iTimeForWin { get; private set; }

    public int m_iScoreBossKill { get; private set; }

    public int m_iScorePlaySoccer { get; private set; }

    /// <summary>Whether the end of the time decides something.</summary>
    public bool AreSettledAtTheEnd => m_iScoreDestroyTarget > 0 || m_iScoreBossKill > 0 || m_iScoreWarOfDeath > 0;

    public void Read(csvGameRule rule)
    {
        m_iWinScoreValue = rule.m_csviWinScore;
        foreach (var group in Cells.Groups(rule.m_csvstrGetScore))
        {
            Read(Cells.Ints(group));
        }
    }

    private void Read(int[] parts)
    {
        switch (parts)
        {
            case [1, var points, ..]:
                m_iScoreWarOfDeath = points;
                break;
            case [2, var points, ..]:
                (m_iScoreTakePoint, m_iScoreTakePointInterval) = (points, parts.Length > 2 ? parts[2] : DefaultInterval);
                break;
            case [3, var points, ..]:
                m_iScoreDestroyTarget = points;
                break;
            case [4, var item, var points, ..]:
                m_mapScoreGrabItems[item] = points;
                break;
            case [5, var time, var points, ..]:
                (m_iTimeForWin, m_iScoreBossKill) = (time, points);
                break;
            case [6, var points, ..]:
                m_iScorePlaySoccer = points;
                break;
        }
    }
}

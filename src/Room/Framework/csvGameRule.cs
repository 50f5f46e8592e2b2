namespace Pimm.Room.Framework;

/// <summary>A row of the table rule.</summary>
public sealed record csvGameRule
{
    public required string m_csvstrRuleName { get; init; }

    /// <summary>Seconds that a game lasts.</summary>
    public required int m_csviMaxTimePerRound { get; init; }

    /// <summary>The scenes to draw from.</summary>
    public required string m_csvstrRulemap { get; init; }

    public required int m_csviMaxSides { get; init; }

    public required int m_csviMaxPlayerPerSide { get; init; }

    public required int m_csviMaxPlayer { get; init; }

    public required bool m_csvbIsDieOut { get; init; }

    public required bool m_csvbIsPlayerDrop { get; init; }

    public required int m_csviBulletReflectMax { get; init; }

    public required bool m_csvbIsAutoCure { get; init; }

    public required bool m_csvbIsAutoBullet { get; init; }

    public required int m_csviMaxQueueTime { get; init; }

    /// <summary>Seconds until a dead player comes back.</summary>
    public required int m_csviReliveTime { get; init; }

    public required string m_csvstrNpcAppearTime { get; init; }

    public required string m_csvstrNpcRefreshtime { get; init; }

    public required int m_csviWinScore { get; init; }

    public required string m_csvstrWinScore { get; init; }

    /// <summary>What brings score: type#points#more groups.</summary>
    public required string m_csvstrGetScore { get; init; }

    public required string m_csvstrSettlementTable { get; init; }

    public required int m_csvPoisonCloud { get; init; }

    public required bool m_csvbCreateFortress { get; init; }

    public required string m_csvstrBoxTable { get; init; }

    public required string m_strTableAttackDefensive { get; init; }

    /// <summary>The behaviour of tanks that nobody drives; null when the rule names none.</summary>
    public required string? m_strDefaultAI { get; init; }

    public required string m_strGuideMapRobotSide { get; init; }

    public required string m_strInitMap { get; init; }

    internal static csvGameRule Read(ITable table, int row)
    {
        return new csvGameRule
        {
            m_csvstrRuleName = Text("RuleName"),
            m_csviMaxTimePerRound = Number("MaxTimePerRound"),
            m_csvstrRulemap = Text("Rulemap"),
            m_csviMaxSides = Number("MaxSides"),
            m_csviMaxPlayerPerSide = Number("MaxPlayerPerSide"),
            m_csviMaxPlayer = Number("MaxPlayer"),
            m_csvbIsDieOut = Flag("IsDieOut"),
            m_csvbIsPlayerDrop = Flag("IsPlayerDrop"),
            m_csviBulletReflectMax = Number("BulletReflectMax"),
            m_csvbIsAutoCure = Flag("IsAutoCure"),
            m_csvbIsAutoBullet = Flag("IsAutoBullet"),
            m_csviMaxQueueTime = Number("MaxQueueTime"),
            m_csviReliveTime = Number("ReliveTime"),
            m_csvstrNpcAppearTime = Text("NpcAppearTime"),
            m_csvstrNpcRefreshtime = Text("NpcRefreshtime"),
            m_csviWinScore = Cells.Int(Text("WinScore")),
            m_csvstrWinScore = table.getString(row, "WinScore", "0"),
            m_csvstrGetScore = Text("GetScore"),
            m_csvstrSettlementTable = Text("SettlementTable"),
            m_csvPoisonCloud = Number("PoisonCloud"),
            m_csvbCreateFortress = Flag("iscreateFORTRESS"),
            m_csvstrBoxTable = Text("BoxTable"),
            m_strTableAttackDefensive = Text("AttackDefensive"),
            m_strDefaultAI = Text("AIPlayModel") is { Length: > 0 } tree ? tree : null,
            m_strGuideMapRobotSide = Text("AIFirstPlayMap"),
            m_strInitMap = Text("PlayerFirstPlayMap"),
        };

        string Text(string column) => table.getString(row, column, "");

        int Number(string column) => table.getInt(row, column, 0);

        bool Flag(string column) => Number(column) == 1;
    }
}

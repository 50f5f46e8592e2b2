using Pimm.Room.Framework;

namespace Pimm.Room.Battle;

/// <content>How the game is played: by the row of its rule, and by the settings of the table Global.</content>
public partial class TankGame
{
    public const int D_GAME_OVERTIMEDURATION = 120;
    public const int D_SOCCER_ENTITY_ID = 10;
    public const int D_BUFF_BUILDINGDEATH = 216;
    public const int D_BUFF_DEATH = 135;
    public const int D_TILE_DESTROY_POX_X = 1000;
    public const int D_TILE_DESTROY_POX_Z = 1000;
    public const int D_TANK_COUNT_COMMANDER = 8;
    public const float EPSILON = 0.000001f;

    /// <summary>Seconds that a game lasts.</summary>
    public int m_gameTimeLimit { get; set; } = 300;

    public int m_maxPlayerLimit { get; private set; } = 5;

    public int m_iReliveNeedTime { get; private set; } = 10;

    public int m_iWinScoreValue { get; set; }

    // What scores.
    public int m_iScoreWarOfDeath { get; private set; }

    public int m_iScoreTakePoint { get; private set; }

    public int m_iScoreTakePointInterval { get; private set; }

    public int m_iScoreDestroyTarget { get; private set; }

    public Dictionary<int, int> m_mapScoreGrabItems { get; } = [];

    public int m_iScoreGrabItem => m_mapScoreGrabItems.Count;

    public int m_iTimeForWin { get; private set; }

    public int m_iScoreBossKill { get; private set; }

    public int m_iScorePlaySoccer { get; private set; }

    // Buffs that the room gives.
    public int m_iInvincibleBuff => 19;

    public int m_iAccelerateBuff => 18;

    public int m_iAutoCureBuff => 12;

    public int m_iEnableAutoCure => 1;

    /// <summary>Minds may cast skills.</summary>
    public bool m_bAIEnableSkill => true;

    // Commanders.
    public int m_iMaxEnergy { get; private set; } = 60;

    /// <summary>Milliseconds for one point.</summary>
    public int m_iTickMillisecondEnergy { get; set; } = 2500;

    public int m_iDoulbleEnergyBegin { get; private set; } = 120;

    /// <summary>Seconds until a destroyed tile comes back.</summary>
    public int m_iReliveTileTime { get; private set; } = 60;

    /// <summary>Size of the cells in which players hear of each other's moves.</summary>
    public float m_fGridWidth { get; set; } = 20;

    public float m_fGridHeight { get; set; } = 14;

    /// <summary>Tanks push each other aside.</summary>
    public bool m_bEnableCollision { get; set; }

    /// <summary>Layers that stop a tank, and those that stop a bullet.</summary>
    public int m_iSingleMoveFilter { get; set; } = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick, Layers.ColGrass);

    public int m_iBulletMoveFilter { get; set; } = Layers.Mask(Layers.ColBrick, Layers.ColPlayer, Layers.ColFaceShield);

    public void setRuleFromCSV(csvGameRule rule) => m_csvGameRule = rule;

    /// <summary>Sets the room up for its rule.</summary>
    public void loadConfig()
    {
        var rule = m_csvGameRule;
        m_gameTimeLimit = rule.m_csviMaxTimePerRound > 0 ? rule.m_csviMaxTimePerRound : m_gameTimeLimit;
        (m_maxPlayerLimit, m_iReliveNeedTime, m_iWinScoreValue) = (rule.m_csviMaxPlayer, rule.m_csviReliveTime, rule.m_csviWinScore);
        foreach (var entry in Cells.Groups(rule.m_csvstrGetScore))
        {
            ReadScore(Cells.Ints(entry));
        }

        if (Global.getComponent<IGlobalCfg>(ComponentConstDef.COMPNAME_GlobalCfg) is { } cfg)
        {
            m_iReliveTileTime = cfg.getInt("障碍摧毁后重置时间", m_iReliveTileTime);
            Global.g_iCommanderTankMax = cfg.getInt("指挥官出战卡牌最大数量", 4);
            m_iDoulbleEnergyBegin = cfg.getInt("指挥官双倍能量时间", m_iDoulbleEnergyBegin);
            m_iMaxEnergy = cfg.getInt("指挥官模式最大能量点数", m_iMaxEnergy);
            m_iTickMillisecondEnergy = cfg.getInt("指挥官模式恢复1点能量用时", m_iTickMillisecondEnergy);
            if (cfg.getInt("全景模式", 0) == 1)
            {
                m_fGridWidth = m_fGridHeight = 60;
            }
        }

        m_iPVEType = TableRow.Find("PvELevel", m_ruleCtx.iGamePVENodeID)?.Int("关卡类型") ?? 0;
    }

    private void ReadScore(int[] parts)
    {
        switch (parts)
        {
            case [1, var points, ..]:
                m_iScoreWarOfDeath = points;
                break;
            case [2, var points, ..]:
                (m_iScoreTakePoint, m_iScoreTakePointInterval) = (points, parts.Length > 2 ? parts[2] : 10);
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

using Pimm.Room.Framework;

namespace Pimm.Room.Battle;

/// <content>What game is played, and how it stands. Times are seconds of the room's clock.</content>
public partial class TankGame
{
    public string m_strGameUUID { get; private set; } = "";

    /// <summary>A value of RoomGameRule.</summary>
    public int m_iGameRule { get; set; }

    /// <summary>A value of GameSecondType.</summary>
    public int m_iGameSecondType { get; set; }

    public GameRuleContext m_ruleCtx { get; set; } = new();

    public csvGameRule m_csvGameRule { get; private set; } = null!;

    /// <summary>Players have set it up themselves.</summary>
    public bool m_bCustomRoom { get; set; }

    /// <summary>A lesson, and whether the player is through with it.</summary>
    public bool m_bGuide { get; set; }

    public bool m_bGuideFinish { get; set; }

    /// <summary>A battle in which the client leads the player.</summary>
    public bool m_bGuideBattle { get; set; }

    public bool m_bNewPlayerGame { get; set; }

    public bool m_bLearnGame { get; set; }

    /// <summary>How good its players are.</summary>
    public int m_iWeightValue { get; set; }

    public int m_iSceneID { get; set; }

    /// <summary>The scene's file, whose name is that of the map.</summary>
    public string m_strPhysicScene { get; set; } = "";

    /// <summary>Kind of the level that is played: 4 is a team's boss.</summary>
    public int m_iPVEType { get; set; }

    public int m_gameBeginTime { get; set; }

    /// <summary>Seconds that the game lasts.</summary>
    public int m_gameTimeLimit { get; set; } = 300;

    /// <summary>When somebody last looked whether the game is won.</summary>
    public int m_lastTickGameTime { get; set; }

    /// <summary>When the last countdown of the game began; -1: none runs.</summary>
    public int m_iCountDownTime { get; set; } = -1;

    /// <summary>It goes on until the first difference in scores.</summary>
    public bool m_bOverTimeGame { get; set; }

    /// <summary>The game is to end with this tick.</summary>
    public bool m_bGameFinish { get; set; }

    /// <summary>The game has ended.</summary>
    public bool m_bFinish { get; set; }

    /// <summary>1, or 2 for double speed.</summary>
    public int m_GameSpeed { get; set; } = 1;

    /// <summary>Steps since the room was made.</summary>
    public int getCurrentFrame() => m_iCurrentFrame;

    public string getGameUUID() => m_strGameUUID;

    /// <summary>Milliseconds.</summary>
    public long getMillonSecond() => Global.TimeNowMS();

    /// <summary>Seconds; the whole time as long as a lesson goes on.</summary>
    public int getGameLeftTime() =>
        isGuideGame() ? m_gameTimeLimit : Math.Max(m_gameBeginTime + m_gameTimeLimit - Global.TimeNowS(), 0);

    public bool isGuideGame() => m_bGuide && !m_bGuideFinish;

    /// <summary>A level is played.</summary>
    public bool isPVEMode() => m_ruleCtx.iGamePVENodeID != 0;

    public bool isInOverTimeGame() => Global.TimeNowS() - m_gameBeginTime >= Energy.m_iDoulbleEnergyBegin + D_GAME_OVERTIMEDURATION;

    public void setRuleFromCSV(csvGameRule rule) => m_csvGameRule = rule;
}

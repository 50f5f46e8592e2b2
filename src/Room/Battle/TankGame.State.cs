using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <content>What the parts of a room share: who is there, and how the game stands. Times are seconds of the room's clock.</content>
public partial class TankGame
{
    public string m_strGameUUID { get; set; } = "";

    /// <summary>A value of RoomGameRule.</summary>
    public int m_iGameRule { get; set; }

    /// <summary>A value of GameSecondType.</summary>
    public int m_iGameSecondType { get; set; }

    public GameRuleContext m_ruleCtx { get; set; } = new();

    public csvGameRule m_csvGameRule { get; set; } = null!;

    public bool m_bCustomRoom { get; set; }

    public bool m_bGuide { get; set; }

    public bool m_bNewPlayerGame { get; set; }

    public bool m_bGuideFinish { get; set; }

    public bool m_bGuideBattle { get; set; }

    public bool m_bLearnGame { get; set; }

    public int m_iWeightValue { get; set; }

    public int m_iSceneID { get; set; }

    /// <summary>The scene's file, whose name is that of the map.</summary>
    public string m_strPhysicScene { get; set; } = "";

    /// <summary>Kind of the level that is played: 4 is a team's boss.</summary>
    public int m_iPVEType { get; set; }

    public int m_gameBeginTime { get; set; }

    /// <summary>When somebody last looked whether the game is won.</summary>
    public int m_lastTickGameTime { get; set; }

    /// <summary>When the last countdown of the game began; -1: none runs.</summary>
    public int m_iCountDownTime { get; set; } = -1;

    /// <summary>The game is to end with this tick.</summary>
    public bool m_bGameFinish { get; set; }

    /// <summary>The game has ended.</summary>
    public bool m_bFinish { get; set; }

    /// <summary>Players by their accounts, robots among them.</summary>
    public Dictionary<string, HEntity> m_playerList { get; } = [];

    /// <summary>Players who are out of the game.</summary>
    public List<HEntity> m_playerListDeath { get; } = [];

    /// <summary>Who is still loading, and since when.</summary>
    public Dictionary<HEntity, int> m_waitLoadList { get; } = [];

    public Dictionary<string, AccountSegment> m_playerSegmentData { get; } = [];

    public Dictionary<string, AccountAssets> m_playerMapAccountAssets { get; } = [];

    /// <summary>From what the players were made.</summary>
    public Dictionary<HEntity, GamePlayerRecord> m_mapPlayerListRecord { get; } = [];

    /// <summary>All NPCs in the order in which they came.</summary>
    public List<HEntity> m_npcList { get; } = [];

    /// <summary>Those who can be aimed at, by side; 2 stands for all without one.</summary>
    public Dictionary<int, List<HEntity>> m_npcListBySide { get; } = new() { [0] = [], [1] = [], [2] = [] };

    /// <summary>The heroes of commanders.</summary>
    public List<HEntity> m_lstCommanderNPC { get; } = [];

    /// <summary>The minds of all whom nobody drives.</summary>
    public Dictionary<HEntity, TankAI> m_tankAIMap { get; } = [];

    /// <summary>The hands of commanders.</summary>
    public Dictionary<HEntity, stCommanderObj> m_mapCommander { get; } = [];

    /// <summary>Fixed buildings that each side has had.</summary>
    public Dictionary<int, int> m_mapFixBuild { get; } = [];

    public HEntity? m_hEntiryCrystalRed { get; set; }

    public HEntity? m_hEntiryCrystalBlue { get; set; }

    /// <summary>Things on the field, oldest first.</summary>
    public List<HEntity> m_sceneEntityList { get; } = [];

    public List<HEntity> m_bulletEntityList { get; } = [];

    /// <summary>Bodies of bricks, hold points, grass and barriers.</summary>
    public List<SceneObject> m_staticList { get; } = [];

    /// <summary>Barriers that stand until the game begins.</summary>
    public List<SceneObject> m_beginBlockingList { get; } = [];

    public List<SceneItem> m_bulletList { get; } = [];

    public List<Vector3> m_refreshPointList { get; } = [];

    /// <summary>The tiles of the field.</summary>
    public BlockMapInfo? m_pblockMap { get; set; }

    /// <summary>Rows of each side's home.</summary>
    public int m_nRowBlue { get; set; }

    public Vector3 m_MapCenterPos { get; set; }

    public int m_iPlayerLevelMin { get; set; } = 20;

    public bool m_bReduceAIDamage { get; set; }

    public bool m_bForceAddDamage { get; set; }

    /// <summary>What players want of their heroes: big skills as soon as they are ready.</summary>
    public bool m_bAutoUseBigSkill { get; set; } = true;

    /// <summary>1, or 2 for double speed.</summary>
    public int m_GameSpeed { get; set; } = 1;

    public bool m_bDoulbleEnergy { get; set; }

    public bool m_bOverTimeGame { get; set; }

    /// <summary>The ball that last went into a goal, and who carried it.</summary>
    public HEntity? m_hEntitySoccer { get; set; }

    public HEntity? m_hEntityPlayerGoal { get; set; }
}

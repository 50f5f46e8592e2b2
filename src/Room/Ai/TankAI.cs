using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>
/// The mind of a tank that nobody drives: of robots, summoned heroes and players who let it fight. A behaviour tree
/// (content/behaviours) decides what to do and calls the members here; they look at the battle and act as a client would:
/// they move, cast skills and play cards. The room ticks it once a step.
/// </summary>
public sealed partial class TankAI : BehaviourAgent
{
    private const float StepSeconds = RoomClock.StepLength * 0.001f;

    private AILevel? _level;
    private bool _isAwake;

    /// <summary>The tank whose mind this is.</summary>
    public HEntity? m_hEntity;

    public TankGame m_pTankGame = null!;

    public BlockMapInfo? m_pblockMap;

    /// <summary>Rows of each side's home.</summary>
    public int m_nRowBlue;

    /// <summary>Clock time in milliseconds from which the wait after birth counts.</summary>
    public long m_iBornTime;

    /// <summary>The row of "MiscAILevel" that holds.</summary>
    public int m_iAILevel = 4;

    public string m_strTABLENAME_Tank = "Tank";

    public bool m_bCanAIMove = true;

    /// <summary>Seconds left of the two waits.</summary>
    public float m_WaitTime;

    public float m_WaitTime2;

    private Vector3 m_PrePosition;
    private bool m_IsPositionChanged;

    private IEntity? Self() => Global.getEntityFromHandle(m_hEntity);

    private AILevel Level => _level?.Number == m_iAILevel ? _level : _level = AILevel.Read(m_iAILevel);

    /// <summary>Waits of trees count in steps, too.</summary>
    protected override float TickSeconds => StepSeconds;

    // What the room calls.

    public void BindEntity(HEntity hEntity, TankGame game)
    {
        (m_hEntity, m_pTankGame) = (hEntity, game);
        (m_nRowBlue, m_pblockMap, m_bCanAIMove) = (game.Ground.m_nRowBlue, game.Ground.m_pblockMap, true);
        if (Self() is not { } tank)
        {
            return;
        }

        BindSkills(tank);
        BindPlace(tank);
        m_bRobotPlayer = game.IsCommander && game.isRobotPlayer(tank.getProperty(PROP_ENTITY_SIDE, 0));
        if (!m_bRobotPlayer)
        {
            m_bAutoUseBigSkill = game.Minds.MayUseBigSkill(hEntity);
        }
    }

    public void setBornTime() => m_iBornTime = Global.TimeNowMS() + Global.Chance.Range(0, 10) * 1000;

    public void SetTABLENAME_Tank(string table) => m_strTABLENAME_Tank = table;

    public void setRobotAILevel(int level) => m_iAILevel = level;

    public void setAutoUseBigSkill(bool auto) => m_bAutoUseBigSkill = auto;

    /// <summary>A player wants the big skill: whatever the tank does now, it thinks anew. To ask again changes nothing.</summary>
    public void ManualUseBigSkill()
    {
        if (!m_bManualUseBigSkill)
        {
            m_bManualUseBigSkill = true;
            StartOver();
        }
    }

    public void ResetAI() => StartOver();

    public HEntity? getCurTarget() => m_hTarget;

    /// <summary>Called before each tick. A skill that stops the battle stops its thoughts, too.</summary>
    public void BackupPosition()
    {
        if (Self() is { } tank)
        {
            m_PrePosition = tank.Object.Position;
            IsPaused = getDeltaTime() == 0;
        }
    }

    public void CheckPositionChanged() => m_IsPositionChanged = Self() is { } tank && tank.Object.Position != m_PrePosition;

    public bool IsPositionChanged() => m_IsPositionChanged;

    // What trees call.

    public bool IsAlive()
    {
        if (Self() is not { } tank)
        {
            return false;
        }

        if (tank.getProperty(PROP_ENTITY_HP, 0) > 0)
        {
            return true;
        }

        m_hTarget = null;
        m_bManualUseBigSkill = false;
        ClearPath();
        return false;
    }

    /// <summary>False until a tree has called <see cref="WakeUp"/>: so it can begin in its own time, not with all others.</summary>
    public bool IsAwake() => _isAwake;

    public void WakeUp() => _isAwake = true;

    public int getBulletCount() => Self()?.getProperty(PROP_ENTITY_BULLETCOUNT, 0) ?? 0;

    public int getCurFrame() => m_pTankGame.Exists() ? m_pTankGame.getCurrentFrame() : 0;

    public float getValueFromVector(List<float> values, int index) =>
        values.Count == 0 ? 0 : values[(index % values.Count + values.Count) % values.Count];

    public float Random(int min, int max) => Global.Chance.Range(min, max);

    /// <summary>Milliseconds from one attack to the next.</summary>
    public float getAttackWaitTime() => Self()?.getProperty(PROP_ENTITY_ATTACKNPC_WAITINGTIME, 1000) ?? 1000;

    public float getNoTargetWait() => Level.NoTargetWait;

    public float getReliveWait() => Level.IsKnown ? Level.BornWait + Global.Chance.Range(0, 5) * 1000 : 0;

    /// <summary>Milliseconds that are left of the wait after birth, whatever the name says.</summary>
    public float getBornWaitSeconds(float unused) =>
        m_iBornTime == 0 || !Level.IsKnown ? 0 : Math.Max(m_iBornTime + Level.BornWait - Global.TimeNowMS(), 0);

    /// <summary>Shots are never waited for: <see cref="getAttackWaitTime"/> sets their pace.</summary>
    public float getShootWaitSeconds(float unused) => 0;

    public void setWaitTimeMs(float milliseconds) => m_WaitTime = milliseconds * 0.001f;

    /// <summary>Lets the time of <see cref="setWaitTimeMs"/> pass. A player who wants the big skill ends every wait, once it would reach somebody.</summary>
    public BehaviourStatus WaitTimeS()
    {
        m_WaitTime -= getDeltaTime();
        if (m_WaitTime > 0 && !(m_bManualUseBigSkill && IsBigSkillWanted()))
        {
            return BehaviourStatus.Running;
        }

        m_WaitTime = 0;
        return BehaviourStatus.Success;
    }

    public void setWaitTimeMs2(float milliseconds) => m_WaitTime2 = milliseconds * 0.001f;

    public BehaviourStatus WaitTimeS2()
    {
        m_WaitTime2 -= getDeltaTime();
        return m_WaitTime2 > 0 ? BehaviourStatus.Running : BehaviourStatus.Success;
    }

    /// <summary>Seconds of this step: none in a skill's pause, unless it leaves this tank out.</summary>
    private float getDeltaTime() =>
        Self() is { } tank && TankGame.StandsStill(tank) ? 0 : StepSeconds;
}

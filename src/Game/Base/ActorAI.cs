using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Whatever moves about the base by itself: creatures, bubbles, drops.</summary>
public sealed partial class ActorAI : Component
{
    /// <summary>Its own number on the map. 0 for what is never saved.</summary>
    public int UID { get; set; }

    public ActorType Type { get; set; }

    /// <summary>The element that says what it is.</summary>
    public int m_BlockId;

    /// <summary>The health that it carries to the ground, or the time that it takes from a sleep.</summary>
    public int m_HealthPoint { get; set; }

    /// <summary>Where it drifts to.</summary>
    [NotAValue]
    public Vector3 m_moveTargetPos { get; set; }

    /// <summary>The hero that carries the creature; none when not above 0.</summary>
    public int m_EquippedHeroID = -1;

    /// <summary>The element in its hands; none when not above 0.</summary>
    public int m_CollectedItemID = -1;

    public int m_curEnergy;

    public int m_maxEnergy;

    /// <summary>Seconds; 0 when awake.</summary>
    public float m_SleepingLeftTime;

    public bool IsEquipped() => m_EquippedHeroID > 0;

    public int GetEquippedHeroUid() => m_EquippedHeroID;

    /// <summary>Takes from the table what all creatures of a kind have in common.</summary>
    public void InitPimm(Rows.ElementItem row) => (m_maxEnergy, m_curEnergy) = (row.mPimmEnergy, row.mPimmInitEnergy);

    /// <summary>Goes on where the creature was when it was saved.</summary>
    public void InitPimmRecord(stPimm record)
    {
        (m_curEnergy, m_EquippedHeroID, m_CollectedItemID) = (Math.Max(record.iCurEnergy, 0), record.iEquippedHeroID, record.iCollectedItemID);
        m_SleepingLeftTime = float.IsFinite(record.fSleepingLeftTime) ? Math.Max(record.fSleepingLeftTime, 0) : 0;
    }
}

namespace Pimm.Game.Base;

/// <summary>Whatever moves about the base by itself: creatures, bubbles, drops.</summary>
public sealed class ActorAI : Component
{
    /// <summary>Its own number on the map. 0 for what is never saved.</summary>
    public int UID { get; set; }

    public ActorType Type { get; set; }

    /// <summary>The element that says what it is.</summary>
    public int m_BlockId;

    /// <summary>The health that it carries to the ground, or the time that it takes from a sleep.</summary>
    public int m_HealthPoint { get; set; }

    /// <summary>The hero that carries the creature; none when not above 0.</summary>
    public int m_EquippedHeroID = -1;

    public bool IsEquipped() => m_EquippedHeroID > 0;

    public int GetEquippedHeroUid() => m_EquippedHeroID;
}

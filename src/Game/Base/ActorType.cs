namespace Pimm.Game.Base;

/// <summary>What moves about the base by itself.</summary>
public enum ActorType
{
    eHealthBubble = 0,
    eBubble = 1,
    ePimm = 2,
    eWaterDrop = 3,
    eLoveHeart = 4,
}

namespace Pimm.Game.Player;

/// <summary>What an entity is made from.</summary>
public sealed class EntityCreateCtx
{
    public int mTankID { get; init; }

    /// <summary>The hero's id in the player's collection.</summary>
    public int mTankUUID { get; init; }

    public int mTankLevel { get; init; }

    public SceneObject? mBindObj { get; set; }

    /// <summary>What single subsystems are made from, by their exact type.</summary>
    public Dictionary<Type, object> mSubSystemCreateCtx { get; } = [];
}

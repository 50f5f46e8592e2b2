using Pimm.Shared.Protocol;

namespace Pimm.Game.Maps;

/// <summary>
/// What a block is for the judge of a battle. The packer reads it here and writes it down for the battle room, which knows no
/// templates.
/// </summary>
public sealed class SceneBlock : Component
{
    /// <summary>Bricks can be shot away, water ("RiverBrick") stops tanks alone, grass hides them.</summary>
    public enSceneItemType Type { get; set; }

    /// <summary>Of a player's start the side, of a hold point its number.</summary>
    public int ID { get; set; }

    /// <summary>How far a box reaches along the axes. It stands half in the ground.</summary>
    public Vector3 Size { get; set; }

    /// <summary>In place of a size: an upright capsule.</summary>
    public float Radius { get; set; }

    public float Height { get; set; } = 1;

    /// <summary>The character for which the ground of a map asks.</summary>
    public string Sign { get; set; } = ".";
}

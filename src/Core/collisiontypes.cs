namespace Pimm.Core;

/// <summary>Names of the layers on which the bodies of a battle lie; <see cref="Layers"/> makes numbers and masks of them.</summary>
public static class collisiontypes
{
    public const string COL_NOTHING = "Default";
    public const string COL_GROUND = "COL_GROUND";
    public const string COL_BRICK = "COL_BRICK";
    public const string COL_BULLET = "COL_BULLET";
    public const string COL_PLAYER = "COL_PLAYER";
    public const string COL_FORTRESS = "COL_FORTRESS";
    public const string COL_COMMENTITY = "COL_COMMENTITY";
    public const string COL_FACESHIELD = "COL_FACESHIELD";
    public const string COL_MOVEABLE_TRIGGER = "COL_MOVEABLE_TRIGGER";
    public const string COL_RIVERBRICK = "COL_RIVERBRICK";
    public const string COL_NORMALSKILL = "COL_NORMALSKILL";
    public const string COL_GRASS = "COL_GRASS";
}

namespace Pimm.Game.Maps;

/// <summary>What creatures do at a block.</summary>
public enum eBlockActionType
{
    None = 0,
    Collect = 1,
    Build = 2,
    Sleep = 3,
}

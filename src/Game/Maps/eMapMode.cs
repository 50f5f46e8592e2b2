namespace Pimm.Game.Maps;

/// <summary>Which map the editor shows.</summary>
public enum eMapMode
{
    /// <summary>The battle map that the player has designed.</summary>
    eMM_DiyChampionship = 0,

    /// <summary>The base.</summary>
    eBMD_Commander = 1,
    eMM_Num = 2,
}

namespace Pimm.Game.Config;

/// <summary>What diamonds can take the place of.</summary>
public enum eChangeDiamondType
{
    eTYPY_Time = 0,

    /// <summary>Iron.</summary>
    eTYPY_Icon = 1,
    eTYPY_Source = 2,
}

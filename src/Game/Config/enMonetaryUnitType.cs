namespace Pimm.Game.Config;

/// <summary>The currency of a price. The server counts the last four differently, see enPropId.</summary>
public enum enMonetaryUnitType
{
    enMonetaryUnitType_Gold = 1,
    enMonetaryUnitType_GEM = 2,
    enMonetaryUnitType_CocoaBeans = 3,
    enMonetaryUnitType_ArenaMoney = 4,
    enMonetaryUnitType_MazeMoney = 5,
    enMonetaryUnitType_UnionMoney = 6,
    enMonetaryUnitType_ExoticMoney = 7,
}

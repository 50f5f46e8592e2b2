namespace Pimm.Game.Screens.Island;

/// <summary>Where a building outside the player's tiles leads.</summary>
public enum PimmFuncitonOperation
{
    PimmFuncitonOperation_Fight = 0,
    PimmFuncitonOperation_Expedition = 1,
    PimmFuncitonOperation_RiskClass = 2,
    PimmFuncitonOperation_Shop = 3,
    PimmFuncitonOperation_FightTeam = 4,
    PimmFuncitonOperation_Arean = 5,
    PimmFuncitonOperation_UpgradeBuild = 6,
    PimmFuncitonOperation_DailyGift = 7,
    PimmFuncitonOperation_ForeignLand = 8,
    PimmFuncitonOperation_Smithy = 9,
}

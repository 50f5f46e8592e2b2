namespace Pimm.Game.Guide;

/// <summary>The guides, in the order in which a new player meets them. Each is a bit of the player's progress.</summary>
public enum enGuide
{
    GuideComposeHero = 0,
    GuideBattle1 = 1,
    GuideComposeSpringWater = 2,
    GuideSpringWaterClick = 3,
    GuideTreatmentLand1 = 4,
    GuideComposeHero2 = 5,
    GuideBattle2 = 6,
    GuideResourcesCollect = 7,
    GuideComposeHero3 = 8,
    GuideResourcesCollect2 = 9,

    // From here on, each shows a part of the game when it opens.
    GuideDailyGift = 10,
    GuideShop = 11,
    GuideArena = 12,
    GuideExpedition = 13,
    GuideMoonTemple = 14,
    GuideFightTeam = 15,
    GuideTemple = 16,
    GuideExotic = 17,
    GuideBlackSmith = 18,

    GuideMax = 19,
}

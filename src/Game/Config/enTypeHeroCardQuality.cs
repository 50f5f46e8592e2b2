namespace Pimm.Game.Config;

/// <summary>The quality with which a hero is found.</summary>
public enum enTypeHeroCardQuality
{
    HeroCardQuality_Green = 1,
    HeroCardQuality_Blue = 2,
    HeroCardQuality_Purple = 3,
    HeroCardQuality_Orange = 4,
}

namespace Pimm.Game.Config;

public enum itemQuality
{
    itemQuality_Green = 1,
    itemQuality_Blue = 2,
    itemQuality_Purple = 3,
    itemQuality_Orange = 4,
    itemQuality_Red = 5,
}

namespace Pimm.Game.Base;

/// <summary>What a bar over a block or a creature shows.</summary>
public enum ProgressType
{
    health = 0,
    collect = 1,
    build = 2,
    sleep = 3,
    shop = 4,
    countdown = 5,
}

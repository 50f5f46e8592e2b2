namespace Pimm.Game.Actors;

/// <summary>What a shell shows: itself, its burst, its hit. Enemies have their own looks.</summary>
public enum enObjType
{
    DEFAULT = 0,
    NORMALBOMB = 1,
    NORMALBOMB2 = 2,
    HITBOMB = 3,
    HITBOMB2 = 4,
    SELFBULLET = 5,
    TARGETBULLET = 6,
    HP = 7,
}

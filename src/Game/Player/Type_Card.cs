namespace Pimm.Game.Player;

/// <summary>What kind of card a hero is in battles that the player commands.</summary>
public enum Type_Card
{
    Type_Card_None = -1,
    Type_Card_Tank = 0,
    Type_Card_Skill = 1,
}

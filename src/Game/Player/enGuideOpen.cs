namespace Pimm.Game.Player;

/// <summary>Battles that are explained before the first one.</summary>
public enum enGuideOpen
{
    enGuideOpen_Type_MiscFight = 0,
    enGuideOpen_Type_OneToOneFight = 1,
    enGuideOpen_Type_TeamFight = 2,
    enGuideOpen_Type_OneHitFight = 3,
    enGuideOpen_Type_CoustomFight = 4,
    enGuideOpen_Type_FirstFight = 5,
}

namespace Pimm.Game.Config;

public enum enTypeHeroCardRace
{
    enTypeHeroCardRace_All = 0,
    enTypeHeroCardRace_Human = 1,
    enTypeHeroCardRace_Orcs = 2,
    enTypeHeroCardRace_TheDwarf = 3,
    enTypeHeroCardRace_TheUndead = 4,
    enTypeHeroCardRace_Pimms = 5,
    enTypeHeroCardRace_Devil = 6,
}

namespace Pimm.Game.Guide;

/// <summary>Whom a new player merges out of gems, and learns to fight with.</summary>
public static class GuideHeroes
{
    public const int Boulder = 17, Comet = 10, Countess = 32, Cinderella = 36, Anchovy = 12;
}

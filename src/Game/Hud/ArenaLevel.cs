namespace Pimm.Game.Hud;

/// <summary>The level that stands for a fight in the arena. The server fights it; players watch, or skip it.</summary>
internal static class ArenaLevel
{
    public const int Id = 2001;
}

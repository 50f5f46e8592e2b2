using Pimm.Game.Player;

namespace Pimm.Game.Screens.Arena;

/// <summary>How often the player can still attack: some fights a day are free, the others take a ticket.</summary>
internal static class ArenaFights
{
    public static int Free => Own.Info?.mArenaCount ?? 0;

    public static int Tickets => Own.Bag?.GetSameItemCount(KnownNumbers.ArenaTicket) ?? 0;

    public static bool AreUsedUp => Free < 1 && Tickets < 1;
}

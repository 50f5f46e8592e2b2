using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// A page of the hero screen: its equipment, its talents, what it carries. The screen says which hero it is about, and says it again
/// whenever something of that hero has changed. Every reply of the server makes all heroes anew, so a page keeps a UUID at most.
/// </summary>
public abstract class RolePage : Component
{
    /// <param name="hero">Perhaps one that the player doesn't have, see <see cref="TankItemInfo.mIsGet"/>.</param>
    /// <param name="isNew">The hero has just come: nothing counts up from the one before.</param>
    public abstract void SetDisplay(TankItemInfo hero, bool isNew);
}

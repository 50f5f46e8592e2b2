using Pimm.Core;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <summary>The tanks that the player sees in a battle.</summary>
public sealed class TankActorManager : ZqSingleton<TankActorManager>
{
    /// <summary>What the server said while the battle was still being built, in order; null at any other time.</summary>
    [NotAValue]
    public List<SCMessage>? mCacheMsgList { get; set; }
}

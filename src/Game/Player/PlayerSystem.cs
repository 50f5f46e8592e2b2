namespace Pimm.Game.Player;

/// <summary>The player among others: profiles, friends, chat, rankings.</summary>
public sealed class PlayerSystem : EntitySubSystem;

namespace Pimm.LocalServer;

/// <summary>A process that plays one battle, as the server sees it.</summary>
/// <param name="Input">Takes what the battle is to hear; its end ends the process.</param>
/// <param name="Output">Gives what the battle says.</param>
/// <param name="End">Ends the process at once, also one that has ended already.</param>
public sealed record BattleHost(Stream Input, Stream Output, Action End);

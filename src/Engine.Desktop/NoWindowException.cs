namespace Pimm.Engine.Desktop;

/// <summary>There is no display, or it can't draw what the game needs.</summary>
public sealed class NoWindowException(string why) : Exception($"No window can be opened: {why}");

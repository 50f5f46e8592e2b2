namespace Pimm.LocalServer;

/// <summary>A battle that the client runs and the server has still to hear the end of.</summary>
internal sealed record OpenBattle(string AccountId, Rows.PvELevelItem Level, DateTimeOffset Begun);

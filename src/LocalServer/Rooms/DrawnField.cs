namespace Pimm.LocalServer;

/// <summary>A battle field that a player has drawn.</summary>
internal sealed record DrawnField(string Owner, int[] Tiles)
{
    /// <summary>Who hasn't drawn yet has a lawn.</summary>
    public static DrawnField Of(Account account) => new(account.Id, account.BattleMap ?? new int[FieldRules.TileCount]);

    /// <summary>Can one fight on a field, and may the player have all that is on it?</summary>
    public static bool IsAllowed(int[] tiles, Holding holding, GameTables tables) =>
        FieldRules.IsAllowed(tiles, holding.LevelOf(IslandRules.Home), tables.Rows<Rows.FieldItem>(), Of(holding.Account).Tiles);
}

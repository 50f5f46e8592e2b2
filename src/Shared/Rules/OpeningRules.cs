using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>From which level on players have a part of the game, for client and server alike.</summary>
public static class OpeningRules
{
    private const int Never = 0, ByLevel = 3;

    /// <param name="function">A row of FunctionOpen. What has none is always open.</param>
    public static int Level(GameTables tables, int function) =>
        Cells.Ints(tables.Find<FunctionOpenItem>(function)?.mOpenCondition ?? "") switch
        {
            [ByLevel, var level, ..] => level,
            [Never, ..] => int.MaxValue,
            _ => 0,
        };
}

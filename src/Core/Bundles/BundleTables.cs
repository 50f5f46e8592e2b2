using Pimm.Shared.Tables;

namespace Pimm.Core.Bundles;

/// <summary>The tables of the open bundles: one set for the game and the battle room inside it.</summary>
public static class BundleTables
{
    private static readonly Static<GameTables> Current = new(Open);

    public static GameTables Now => Current.Value;

    /// <summary>Forgets what has been read, for the time when other bundles are open.</summary>
    public static GameTables OpenAnew() => Current.Value = Open();

    /// <summary>Battles without bundles read their tables from somewhere else.</summary>
    public static void Use(GameTables tables) => Current.Value = tables;

    private static GameTables Open()
    {
        GameTables? tables = null;
        return tables = new(name => Assets.Data("tables", name)?.ToArray(), Report);

        // Other threads may still read for a game that has ended. What they miss is no fault.
        void Report(string fault)
        {
            if (Current.Value == tables)
            {
                Log.Warning(fault);
            }
        }
    }
}

using System.Collections;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Shared.Tables;

namespace Pimm.Game.Config;

/// <summary>The tables of the open bundles. <c>TableOwners</c> has them handed to those who answer from them.</summary>
public sealed class GameRes : ZqSingleton<GameRes>
{
    /// <summary>For the rules that the server reckons by too.</summary>
    public static GameTables Tables => BundleTables.Now;

    /// <summary>
    /// Reads all tables anew on other threads, so that whoever wants one has nothing to wait for. For the time between
    /// the opening of the bundles and the login.
    /// </summary>
    public static Task ReadAhead()
    {
        var tables = BundleTables.OpenAnew();
        return Task.Run(() => ReadAll(tables));
    }

    /// <summary>The rows of a table by key, in the order of the file. A missing table has none, and the log has said so.</summary>
    /// <param name="strTableName">Only for the texts, whose tables all have the same rows.</param>
    public static IReadOnlyDictionary<int, TRow> GetData<TRow>(string? strTableName = null)
        where TRow : class, new() => Tables.Rows<TRow>(strTableName);

    /// <summary>The rows of a class that is only known while the program runs, by key. The values are a list, too.</summary>
    public static IDictionary GetData(Type type) => Tables.Rows(type);

    /// <summary>Reads what nobody has asked for yet.</summary>
    public static void ReadAll() => ReadAll(Tables);

    private static void ReadAll(GameTables tables)
    {
        var languages = tables.Rows<LocalizationItem>().Values.Select(language => (Action)(() => tables.Rows<LanguageItem>(language.mLanguage)));
        var others = TableInfo.All.Values.Where(table => table.RowType != typeof(LanguageItem))
            .Select(table => (Action)(() => tables.Rows(table.RowType)));
        Parallel.Invoke([.. languages, .. others]);
    }
}

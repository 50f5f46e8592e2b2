using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Pimm.Shared.Tables;

/// <summary>
/// The game's tables, read only, for client and server alike. A table is read when it is first asked for.
/// One that is missing or can't be read is reported once and has no rows.
/// </summary>
/// <param name="open">Gives the bytes of a packed table file by the table's name; null when there is none.</param>
/// <param name="report">Takes a line for the log.</param>
public sealed class GameTables(Func<string, byte[]?> open, Action<string> report)
{
    private static readonly MethodInfo RowsOf = typeof(GameTables).GetMethod(nameof(Rows), 1, [typeof(string)])!;

    private readonly ConcurrentDictionary<(Type Row, string? Name), Lazy<object>> mTables = new();

    /// <summary>Tables straight from a folder of CSV files, without packing them first. A line that can't be read is reported and left out.</summary>
    public static GameTables FromCsv(string folder, Action<string> report)
    {
        return new GameTables(
            name =>
            {
                var path = Path.Combine(folder, name + ".csv");
                return File.Exists(path) ? TableInfo.All[name].Pack(File.ReadAllText(path), path, report) : null;
            },
            report);
    }

    /// <summary>
    /// The rows by key, in the order of the file. A repeated key keeps its first place and its last row;
    /// a row whose combined key is 0 or less is left out.
    /// </summary>
    /// <param name="name">Only for rows that stand in several tables, as the texts of each language do.</param>
    public IReadOnlyDictionary<int, TRow> Rows<TRow>(string? name = null)
        where TRow : class, new()
    {
        var table = mTables.GetOrAdd((typeof(TRow), name), _ => new Lazy<object>(() => Load<TRow>(name)));
        return (IReadOnlyDictionary<int, TRow>)table.Value;
    }

    /// <summary>The rows of a class that is only known while the program runs, by key.</summary>
    public IDictionary Rows(Type row)
    {
        return (IDictionary)RowsOf.MakeGenericMethod(row).Invoke(this, [null])!;
    }

    public TRow? Find<TRow>(int key)
        where TRow : class, new()
    {
        return Rows<TRow>().GetValueOrDefault(key);
    }

    /// <summary>A value of the table Global as the screens read it; "" when it is missing.</summary>
    public string Global(enGlobal key)
    {
        return Find<GlobalItem>((int)key)?.mValue1 ?? "";
    }

    private OrderedDictionary<int, TRow> Load<TRow>(string? name)
        where TRow : class, new()
    {
        var table = TableInfo.All.Values.Single(table => table.RowType == typeof(TRow));
        name ??= table.Name;
        try
        {
            if (open(name) is { } bytes)
            {
                return Index(new TableReader<TRow>(table).Read(bytes), table.Key);
            }

            report($"Table {name} is missing");
        }
        catch (Exception error)
        {
            report($"Table {name} can't be read: {error.Message}");
        }

        return [];
    }

    private static OrderedDictionary<int, TRow> Index<TRow>(List<TRow> rows, IEnumerable<PropertyInfo> key)
    {
        var columns = key.Select(column => column.GetMethod!.CreateDelegate<Func<TRow, int>>()).ToArray();
        var index = new OrderedDictionary<int, TRow>(rows.Count);
        foreach (var row in rows)
        {
            switch (columns)
            {
                case []:
                    index.Add(index.Count, row);
                    break;
                case [var single]:
                    index[single(row)] = row;
                    break;
                case [var low, var high] when (low(row) | high(row) << 8) is > 0 and var both:
                    index[both] = row;
                    break;
            }
        }

        return index;
    }
}

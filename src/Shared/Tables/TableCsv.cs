using System.Globalization;
using System.Reflection;
using nietras.SeparatedValues;

namespace Pimm.Shared.Tables;

/// <summary>
/// Reads table rows from CSV: the header names the row's fields, a missing cell is 0 or "".
/// A line may stand for many rows, see <see cref="RowFormulas"/>. One that can't be read is left out and reported.
/// </summary>
internal sealed class TableCsv
{
    private readonly TableInfo mTable;
    private readonly Action<int, string> mReport;
    private readonly List<PropertyInfo> mColumns = [];
    private readonly List<(int Line, object Row)> mRows = [];

    private TableCsv(TableInfo table, Action<int, string> report) => (mTable, mReport) = (table, report);

    public static List<(int Line, object Row)> Read(TableInfo table, string csv, string fileName, Action<string> report)
    {
        var file = new TableCsv(table, (line, what) => report($"{fileName}:{line}: {what}"));
        // A quote that isn't closed takes all further lines into its cell, so those are read anew. The reader numbers its first line
        // wrongly: that one is empty then.
        for (var (rest, before) = (csv, 0); file.ReadUntilOpenQuote(rest, before) is { } line; before = line - 1)
        {
            rest = "\n" + string.Concat(rest.Split('\n', line - before + 1).Skip(line - before));
        }

        return file.mRows;
    }

    /// <param name="csv">The file, or what follows behind so many lines of it.</param>
    /// <returns>The line with a quote too many or too few, null when there is nothing more to read.</returns>
    private int? ReadUntilOpenQuote(string csv, int before)
    {
        using var reader = Sep.New(',').Reader(options => options with { HasHeader = false, DisableColCountCheck = true }).FromText(csv);
        foreach (var line in reader)
        {
            var number = before + line.LineNumberFrom;
            var cells = new string[line.ColCount];
            for (var i = 0; i < cells.Length; i++)
            {
                if (Unquote(line[i].Span) is not { } cell)
                {
                    mReport(number, "a quote is missing, or one inside a cell isn't doubled");
                    return mColumns.Count > 0 ? number : null;
                }

                cells[i] = cell;
            }

            if (mColumns.Count > 0)
            {
                AddRows(number, cells);
            }
            else if (!ReadHeader(cells))
            {
                return null;
            }
        }

        return null;
    }

    private static string? Unquote(ReadOnlySpan<char> cell)
    {
        if (!cell.Contains('"'))
        {
            return cell.ToString();
        }

        var text = cell is ['"', .. var inner, '"'] ? inner.ToString() : "\"";
        return text.Replace("\"\"", "").Contains('"') ? null : text.Replace("\"\"", "\"");
    }

    private bool ReadHeader(string[] names)
    {
        foreach (var name in names)
        {
            var column = mTable.Columns.FirstOrDefault(column => column.Name == name);
            if (column == null || mColumns.Contains(column))
            {
                mReport(1, $"column '{name}' is unknown or stands there twice");
                return false;
            }

            mColumns.Add(column);
        }

        return true;
    }

    private void AddRows(int line, string[] cells)
    {
        if (cells.Length > mColumns.Count)
        {
            mReport(line, $"{cells.Length} cells, but {mColumns.Count} columns");
        }
        else if (cells.Any(static cell => cell.Contains('\uFFFD')))
        {
            mReport(line, "has letters that aren't saved as UTF-8");
        }
        else if (cells is not [""])
        {
            try
            {
                mRows.AddRange([.. RowFormulas.Expand(cells, mColumns).Select(row => (line, MakeRow(row)))]);
            }
            catch (FormatException mistake)
            {
                mReport(line, mistake.Message);
            }
        }
    }

    private object MakeRow(string[] cells)
    {
        var row = Activator.CreateInstance(mTable.RowType)!;
        foreach (var (column, cell) in mColumns.Zip(cells))
        {
            if (cell.Length > 0)
            {
                column.SetValue(row, Parse(cell, column.PropertyType)
                    ?? throw new FormatException($"{column.Name}: '{cell}' is not a number of this column's kind"));
            }
        }

        return row;
    }

    private static object? Parse(string cell, Type type)
    {
        if (type == typeof(int))
        {
            return int.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        }

        if (type == typeof(float))
        {
            const NumberStyles Style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;
            return float.TryParse(cell, Style, CultureInfo.InvariantCulture, out var real) ? real : null;
        }

        return cell;
    }
}

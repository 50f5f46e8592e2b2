using System.Globalization;
using System.Reflection;
using nietras.SeparatedValues;

namespace Pimm.Shared.Tables;

/// <summary>
/// Reads table rows from CSV: the header names the row's fields, a missing cell is 0 or "".
/// A line may stand for many rows, see <see cref="RowFormulas"/>.
/// </summary>
internal static class TableCsv
{
    public static List<(int Line, object Row)> Read(TableInfo table, string csv, string fileName)
    {
        using var reader = Sep.New(',')
            .Reader(options => options with { HasHeader = false, Unescape = true, DisableColCountCheck = true })
            .FromText(csv);
        var columns = new List<PropertyInfo>();
        var rows = new List<(int, object)>();
        foreach (var line in reader)
        {
            var number = line.LineNumberFrom;
            if (columns.Count == 0)
            {
                for (var i = 0; i < line.ColCount; i++)
                {
                    var name = line[i].ToString();
                    var column = table.Columns.FirstOrDefault(column => column.Name == name);
                    if (column == null || columns.Contains(column))
                    {
                        throw Mistake(1, $"column '{name}' is unknown or stands there twice");
                    }
                    columns.Add(column);
                }
            }
            else if (line.ColCount > columns.Count)
            {
                throw Mistake(number, $"{line.ColCount} cells, but {columns.Count} columns");
            }
            else if (line.ColCount > 1 || !line[0].Span.IsEmpty)
            {
                var cells = new string[line.ColCount];
                for (var i = 0; i < cells.Length; i++)
                {
                    cells[i] = line[i].ToString();
                }
                try
                {
                    rows.AddRange(RowFormulas.Expand(cells, columns).Select(row => (number, MakeRow(row))));
                }
                catch (FormatException mistake)
                {
                    throw Mistake(number, mistake.Message);
                }
            }
        }
        return rows;

        object MakeRow(string[] cells)
        {
            var row = Activator.CreateInstance(table.RowType)!;
            foreach (var (column, cell) in columns.Zip(cells))
            {
                if (cell.Length > 0)
                {
                    column.SetValue(row, Parse(cell, column.PropertyType)
                        ?? throw new FormatException($"{column.Name}: '{cell}' is not a number of this column's kind"));
                }
            }
            return row;
        }

        FormatException Mistake(int number, string what)
        {
            return new FormatException($"{fileName}:{number}: {what}");
        }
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

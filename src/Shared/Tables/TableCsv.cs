using System.Globalization;
using System.Reflection;
using nietras.SeparatedValues;

namespace Pimm.Shared.Tables;

/// <summary>Reads table rows from CSV: the header names the row's fields, a missing cell is 0 or "".</summary>
internal static class TableCsv
{
    public static List<object> Read(TableInfo table, string csv, string fileName)
    {
        using var reader = Sep.New(',')
            .Reader(options => options with { HasHeader = false, Unescape = true, DisableColCountCheck = true })
            .FromText(csv);
        var columns = new List<PropertyInfo>();
        var rows = new List<object>();
        foreach (var line in reader)
        {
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
                throw Mistake(line.LineNumberFrom, $"{line.ColCount} cells, but {columns.Count} columns");
            }
            else if (line.ColCount > 1 || !line[0].Span.IsEmpty)
            {
                var row = Activator.CreateInstance(table.RowType)!;
                for (var i = 0; i < line.ColCount; i++)
                {
                    var cell = line[i].ToString();
                    if (cell.Length > 0)
                    {
                        columns[i].SetValue(row, Parse(cell, columns[i].PropertyType)
                            ?? throw Mistake(line.LineNumberFrom, $"{columns[i].Name}: '{cell}' is not a number of this column's kind"));
                    }
                }
                rows.Add(row);
            }
        }
        return rows;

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

using nietras.SeparatedValues;

namespace Pimm.Engine;

/// <summary>Reads comma-separated values with the usual double quotes.</summary>
public static class CsvText
{
    /// <summary>The cells of each row. An empty line is a row without cells; the last line break adds none.</summary>
    public static List<string[]> Read(string text) => ReadWithLines(text).ConvertAll(row => row.Cells);

    /// <summary>The cells of each row and the line in which it begins, for reports of faults.</summary>
    public static List<(int Line, string[] Cells)> ReadWithLines(string text)
    {
        using var reader = Sep.New(',')
            .Reader(options => options with { HasHeader = false, Unescape = true, DisableColCountCheck = true })
            .FromText(text);
        var rows = new List<(int, string[])>();
        foreach (var row in reader)
        {
            rows.Add((row.LineNumberFrom, row.Span.IsEmpty ? [] : row[..].ToStringsArray()));
        }

        return rows;
    }
}

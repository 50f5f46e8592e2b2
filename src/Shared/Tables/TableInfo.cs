using System.Reflection;
using ProtoBuf;
using ProtoBuf.Meta;

namespace Pimm.Shared.Tables;

/// <summary>What is known of a table before any row is read: its name, row class, columns and key.</summary>
public sealed class TableInfo
{
    /// <summary>A packed table file holds one such field a row.</summary>
    internal const int RowTag = 1;

    private TableInfo(Type row, TableAttribute table)
    {
        Name = table.Name;
        RowType = row;
        Columns = [.. row.GetProperties().Where(property => property.IsDefined(typeof(ProtoMemberAttribute)))];
        Key = [.. table.Key.Select(name => row.GetProperty(name)!)];
    }

    /// <summary>All tables by name. "Language" stands for the tables of texts, which have names of their own.</summary>
    public static IReadOnlyDictionary<string, TableInfo> All { get; } = (
        from row in typeof(TableInfo).Assembly.GetTypes()
        let table = row.GetCustomAttribute<TableAttribute>()
        where table != null
        select new TableInfo(row, table)).ToDictionary(table => table.Name);

    /// <summary>
    /// Many threads pack tables at once, and one of them has to get to know the library's types first. On a busy machine that takes longer
    /// than the five seconds for which the others would wait.
    /// </summary>
    static TableInfo() => RuntimeTypeModel.Default.MetadataTimeoutMilliseconds = 600_000;

    public string Name { get; }

    public Type RowType { get; }

    /// <summary>The columns in their order; each is an int, a float or a string.</summary>
    public IReadOnlyList<PropertyInfo> Columns { get; }

    /// <summary>The columns that make the key of a row; none when the place in the file is the key.</summary>
    public IReadOnlyList<PropertyInfo> Key { get; }

    /// <summary>The rows of a CSV text, each with the line that it comes from. A line that can't be read is left out alone.</summary>
    /// <param name="report">Hears of each such line as "file:line: what".</param>
    public IReadOnlyList<(int Line, object Row)> Read(string csv, string fileName, Action<string> report)
    {
        return TableCsv.Read(this, csv, fileName, report);
    }

    /// <summary>Turns the CSV text of this table into the bytes of its packed file.</summary>
    /// <param name="report">As for <see cref="Read"/>; without it no line may be left out.</param>
    /// <exception cref="FormatException">There is no <paramref name="report"/> to hear of a mistake.</exception>
    public byte[] Pack(string csv, string fileName, Action<string>? report = null)
    {
        report ??= static mistake => throw new FormatException(mistake);
        using var file = new MemoryStream();
        foreach (var (_, row) in Read(csv, fileName, report))
        {
            Serializer.NonGeneric.SerializeWithLengthPrefix(file, row, PrefixStyle.Base128, RowTag);
        }

        return file.ToArray();
    }
}

using System.Reflection;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>
/// Reads the rows of a packed table file. Its hundred small classes are read once, at the start, so they go without the
/// serializers that the library would first have to make for each.
/// </summary>
internal sealed class TableReader<TRow>
    where TRow : class, new()
{
    private readonly Dictionary<int, Column> mColumns;

    public TableReader(TableInfo table)
    {
        mColumns = table.Columns.ToDictionary(column => column.GetCustomAttribute<ProtoMemberAttribute>()!.Tag, Reader);
    }

    private delegate void Column(ref ProtoReader.State file, TRow row);

    public List<TRow> Read(byte[] bytes)
    {
        var rows = new List<TRow>();
        var file = ProtoReader.State.Create(bytes, null);
        try
        {
            while (file.ReadFieldHeader() is > 0 and var field)
            {
                if (field == TableInfo.RowTag)
                {
                    rows.Add(ReadRow(ref file));
                }
                else
                {
                    file.SkipField();
                }
            }
        }
        finally
        {
            file.Dispose();
        }

        return rows;
    }

    private static Column Reader(PropertyInfo column)
    {
        if (column.PropertyType == typeof(int))
        {
            var set = column.SetMethod!.CreateDelegate<Action<TRow, int>>();
            return (ref ProtoReader.State file, TRow row) => set(row, file.ReadInt32());
        }

        if (column.PropertyType == typeof(float))
        {
            var set = column.SetMethod!.CreateDelegate<Action<TRow, float>>();
            return (ref ProtoReader.State file, TRow row) => set(row, file.ReadSingle());
        }
        else
        {
            var set = column.SetMethod!.CreateDelegate<Action<TRow, string>>();
            return (ref ProtoReader.State file, TRow row) => set(row, file.ReadString());
        }
    }

    private TRow ReadRow(ref ProtoReader.State file)
    {
        var row = new TRow();
        var item = file.StartSubItem();
        while (file.ReadFieldHeader() is > 0 and var tag)
        {
            if (mColumns.TryGetValue(tag, out var column))
            {
                column(ref file, row);
            }
            else
            {
                file.SkipField();
            }
        }

        file.EndSubItem(item);
        return row;
    }
}

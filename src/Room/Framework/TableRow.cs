namespace Pimm.Room.Framework;

/// <summary>A row whose cells are 0 or "" where the table says nothing.</summary>
internal sealed class TableRow(ITable table, int row)
{
    /// <summary>The row with this key; null when table or row are missing.</summary>
    public static TableRow? Find(string strTableName, int key) =>
        Global.getCompomentObjectManager().findTable(strTableName) is { } table && table.findRecord(key) is >= 0 and var row
            ? new TableRow(table, row)
            : null;

    public static IEnumerable<TableRow> All(string strTableName)
    {
        var table = Global.getCompomentObjectManager().findTable(strTableName);
        for (var row = 0; row < table?.getRecordCount(); row++)
        {
            yield return new TableRow(table, row);
        }
    }

    public int Int(string column) => table.getInt(row, column, 0);

    public float Float(string column) => table.getFloat(row, column, 0);

    public string Text(string column) => table.getString(row, column, "");
}

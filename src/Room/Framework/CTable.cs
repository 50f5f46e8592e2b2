using System.Globalization;
using System.Reflection;
using Pimm.Shared.Tables;

namespace Pimm.Room.Framework;

/// <summary>A table of the game, whose columns are asked for by the server's names. Each cell is read once.</summary>
public sealed class CTable : ITable
{
    private readonly string strTableName;
    private readonly object[] m_rows;
    private readonly Dictionary<int, int> cacheRecordDic;
    private readonly Dictionary<string, Column?> cacheDataDic = [];

    public CTable(TableInfo table, GameTables tables)
    {
        strTableName = table.Name;
        var rows = tables.Rows(table.RowType);
        m_rows = [.. rows.Values.Cast<object>()];
        cacheRecordDic = rows.Keys.Cast<int>().Index().ToDictionary(row => row.Item, row => row.Index);
    }

    public string getTableName() => strTableName;

    public int findRecord(int nIndexValue) => cacheRecordDic.GetValueOrDefault(nIndexValue, -1);

    public IRecordData? getRecord(int nRow) => (uint)nRow < (uint)m_rows.Length ? new Row(this, nRow) : null;

    public int getRecordCount() => m_rows.Length;

    public int getFieldCount() => CsvS2CFieldDicTool.GetClientFieldCount(strTableName);

    public string getFieldName(int nFileIndex) => CsvS2CFieldDicTool.GetClientFieldServerName(strTableName, nFileIndex);

    public PropType getFieldType(int nFiledIndex) => CsvS2CFieldDicTool.GetClientFieldType(strTableName, nFiledIndex) switch
    {
        "int32" => PropType.Int,
        "string" => PropType.Text,
        "float" => PropType.Float,
        _ => PropType.None,
    };

    public int getInt(int nRow, string strFieldName, int nDef) =>
        Find(nRow, strFieldName) is { } column ? column.Ints.Get(nRow, nDef) : nDef;

    public float getFloat(int nRow, string strFieldName, float fDef) =>
        Find(nRow, strFieldName) is { } column ? column.Floats.Get(nRow, fDef) : fDef;

    public string getString(int nRow, string strFieldName, string strDef) =>
        Find(nRow, strFieldName) is { } column ? column.Texts.Get(nRow, strDef) : strDef;

    public bool initPropSet(IPropDefine? pPropDef, int nRow, FastPropset2 propSet)
    {
        if (pPropDef is null || (uint)nRow >= (uint)m_rows.Length)
        {
            return false;
        }

        for (var i = 0; i < getFieldCount(); i++)
        {
            var name = getFieldName(i);
            if (pPropDef.getPropKey(name, -1) is not (>= 0 and var key))
            {
                continue;
            }

            switch (getFieldType(i))
            {
                case PropType.Int:
                    propSet.setInt(key, getInt(nRow, name, 0));
                    break;
                case PropType.Float:
                    propSet.setFloat(key, getFloat(nRow, name, 0));
                    break;
                case PropType.Text:
                    propSet.setString(key, getString(nRow, name, ""));
                    break;
            }
        }

        return true;
    }

    private Column? Find(int row, string name)
    {
        if ((uint)row >= (uint)m_rows.Length)
        {
            LogFault($"there is no row {row}", name);
            return null;
        }

        if (!cacheDataDic.TryGetValue(name, out var column))
        {
            var field = CsvS2CFieldDicTool.GetClientField(strTableName, name);
            column = field.Length == 0 ? null : new Column(this, name, m_rows[row].GetType().GetProperty(field)!);
            cacheDataDic.Add(name, column);
        }

        return column;
    }

    private void LogFault(string fault, string column) => Log.Error($"getInt err:{fault} table:{strTableName} {column}");

    /// <summary>The cells of a column, as whatever they have been asked for.</summary>
    private sealed class Column
    {
        public readonly CellValues<int> Ints;
        public readonly CellValues<float> Floats;
        public readonly CellValues<string> Texts;

        public Column(CTable table, string name, PropertyInfo field)
        {
            Ints = new CellValues<int>(Text, (string text, out int value) =>
                int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value), Fault);
            Floats = new CellValues<float>(Text, (string text, out float value) =>
                float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value), Fault);
            Texts = new CellValues<string>(Text, (string text, out string value) => (value = text).Length > 0, Fault);

            string[] Text() => Array.ConvertAll(table.m_rows, row => Convert.ToString(field.GetValue(row), CultureInfo.InvariantCulture) ?? "");

            void Fault(string text) => table.LogFault($"\"{text}\" is no number", name);
        }
    }

    private delegate bool Parse<T>(string text, out T value);

    private sealed class CellValues<T>(Func<string[]> read, Parse<T> parse, Action<string> fault)
    {
        private T[]? m_values;
        private bool[] m_known = [];

        public T Get(int row, T missing)
        {
            if (m_values is null)
            {
                Fill();
            }

            return m_known[row] ? m_values![row] : missing;
        }

        private void Fill()
        {
            var texts = read();
            (m_values, m_known) = (new T[texts.Length], new bool[texts.Length]);
            for (var row = 0; row < texts.Length; row++)
            {
                m_known[row] = texts[row].Length > 0 && parse(texts[row], out m_values[row]);
                if (!m_known[row] && texts[row].Length > 0)
                {
                    fault(texts[row]);
                }
            }
        }
    }

    private sealed class Row(CTable table, int row) : IRecordData
    {
        public int getInt(string strFieldName, int nDef) => table.getInt(row, strFieldName, nDef);

        public float getFloat(string strFieldName, float fDef) => table.getFloat(row, strFieldName, fDef);

        public string getString(string strFieldName, string strDef) => table.getString(row, strFieldName, strDef);
    }
}

namespace Pimm.Room.Framework;

/// <summary>The names by which tables call properties, with their numbers and types.</summary>
public interface IPropDefine
{
    int getPropKey(string name, int nDef);

    /// <summary>"int", "float", "string" or "utf8string"; "" for an unknown name.</summary>
    string getPropType(string name);

    /// <summary>"" for an unknown number.</summary>
    string getPropName(int id);

    PropType getPropType(int id);

    IPropDefine clone();
}

/// <summary>A row of the table that defines properties.</summary>
public readonly record struct KeyInfo(string strKeyName, int nKeyValue, string strKeyType);

/// <summary>The properties that a table defines. Of rows that share a name or a number the last one counts.</summary>
public sealed class PropDefineImp : IPropDefine
{
    private readonly string m_strCsvFile;
    private readonly Dictionary<string, KeyInfo> m_keyMap = [];
    private readonly Dictionary<int, KeyInfo> m_keyIntMap = [];

    public PropDefineImp(string strCsvFile)
    {
        m_strCsvFile = strCsvFile;
        var table = Global.getCompomentObjectManager().findTable(strCsvFile);
        for (var row = 0; row < table?.getRecordCount(); row++)
        {
            var info = new KeyInfo(table.getString(row, "key", ""), table.getInt(row, "value", 0), table.getString(row, "type", ""));
            m_keyMap[info.strKeyName] = m_keyIntMap[info.nKeyValue] = info;
        }
    }

    public int getPropKey(string name, int nDef) => m_keyMap.TryGetValue(name, out var info) ? info.nKeyValue : nDef;

    public string getPropType(string name) => m_keyMap.TryGetValue(name, out var info) ? info.strKeyType : "";

    public string getPropName(int id) => m_keyIntMap.TryGetValue(id, out var info) ? info.strKeyName : "";

    public PropType getPropType(int id) => m_keyIntMap.GetValueOrDefault(id).strKeyType switch
    {
        "int" => PropType.Int,
        "float" => PropType.Float,
        "string" or "utf8string" => PropType.Text,
        _ => PropType.None,
    };

    public IPropDefine clone() => new PropDefineImp(m_strCsvFile);
}

namespace Pimm.Room.Framework;

/// <summary>The settings of the table Global by their names.</summary>
public interface IGlobalCfg : IComponent
{
    ITable? getGlobalCfg();

    int getInt(string strKey, int iDef);

    string getString(string strKey, string strDef);

    float getFloat(string strKey, float fDef);
}

/// <inheritdoc cref="IGlobalCfg"/>
public sealed class GlobalCfg : ComponentBase, IGlobalCfg
{
    private readonly Dictionary<string, string> m_globalCfg = [];
    private readonly ITable? pTable = Global.getCompomentObjectManager().findTable(ComponentConstDef.TABLENAME_GlobalConfig);

    public GlobalCfg()
    {
        for (var row = 0; row < pTable?.getRecordCount(); row++)
        {
            m_globalCfg[pTable.getString(row, "名字", "")] = pTable.getString(row, "数值", "");
        }
    }

    public ITable? getGlobalCfg() => pTable;

    public int getInt(string strKey, int iDef) => m_globalCfg.TryGetValue(strKey, out var value) ? Cells.Int(value, iDef) : iDef;

    public string getString(string strKey, string strDef) => m_globalCfg.GetValueOrDefault(strKey, strDef);

    public float getFloat(string strKey, float fDef) => m_globalCfg.TryGetValue(strKey, out var value) ? Cells.Float(value, fDef) : fDef;
}

namespace Pimm.Room.Framework;

/// <summary>
/// A table as the battle rules ask for it: by the number of a row and the server's name of a column. What isn't there, is
/// empty or can't be read gives the default.
/// </summary>
public interface ITable
{
    string getTableName();

    /// <summary>The number of the row with this key; -1 when there is none.</summary>
    int findRecord(int nIndexValue);

    /// <summary>A row by its number; null when there is none.</summary>
    IRecordData? getRecord(int nRow);

    int getRecordCount();

    /// <summary>How many columns the battle rules know by name.</summary>
    int getFieldCount();

    /// <summary>The name of a column; "" when there is none.</summary>
    string getFieldName(int nFileIndex);

    PropType getFieldType(int nFiledIndex);

    int getInt(int nRow, string strFieldName, int nDef);

    float getFloat(int nRow, string strFieldName, float fDef);

    string getString(int nRow, string strFieldName, string strDef);

    /// <summary>Puts the columns of a row that name properties into a set. False when there is no such row.</summary>
    bool initPropSet(IPropDefine? pPropDef, int nRow, FastPropset2 propSet);
}

/// <summary>One row of an <see cref="ITable"/>.</summary>
public interface IRecordData
{
    int getInt(string strFieldName, int nDef);

    float getFloat(string strFieldName, float fDef);

    string getString(string strFieldName, string strDef);
}

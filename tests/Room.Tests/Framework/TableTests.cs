using Pimm.Room.Framework;

namespace Pimm.Room.Tests.Framework;

public sealed class TableTests : RoomTest
{
    [Fact]
    public void Cells_are_found_by_the_servers_names()
    {
        Load(("Tank", "mID,mHp,mSpeed,mGunPoint\n7,300,1.5,\n9,0,2,0.8#0.2"));
        var table = Global.getCompomentObjectManager().findTable("Tank")!;

        Assert.Equal((1, -1), (table.findRecord(9), table.findRecord(8)));
        Assert.Equal((300, 0, "300"), (table.getInt(0, "生命", 5), table.getInt(1, "生命", 5), table.getString(0, "生命", "")));
        Assert.Equal(("none", "0.8#0.2"), (table.getString(0, "炮口位置", "none"), table.getString(1, "炮口位置", "none")));
        Assert.Equal(7, table.getInt(0, "no such column", 7));
        Assert.Empty(Faults);

        Assert.Equal((4, 5f), (table.getInt(0, "基础速度", 4), table.getFloat(2, "基础速度", 5)));
        Assert.Equal(2, Faults.Count(fault => fault.StartsWith("getInt err:") && fault.EndsWith("table:Tank 基础速度")));
        Assert.Null(Global.getCompomentObjectManager().findTable("Nobody"));
    }

    [Theory]
    [InlineData("Tank", "生命", "mHp", "int32")]
    [InlineData("rule", "WinScore", "mWinConditions", "string")]
    [InlineData("Scene", "固定刷新8物品", "mUpdateItem8", "int32")]
    [InlineData("FightExp", "体型", "mSize", "float")]
    [InlineData("Tank", "被动技能5", "", "")]
    [InlineData("Nobody", "ID", "", "")]
    public void Columns_lead_to_the_fields_of_rows(string table, string column, string field, string type)
    {
        Assert.Equal(field, CsvS2CFieldDicTool.GetClientField(table, column));
        var number = Enumerable.Range(0, CsvS2CFieldDicTool.GetClientFieldCount(table))
            .FirstOrDefault(number => CsvS2CFieldDicTool.GetClientFieldServerName(table, number) == column, -1);
        Assert.Equal(type, CsvS2CFieldDicTool.GetClientFieldType(table, number));
    }
}

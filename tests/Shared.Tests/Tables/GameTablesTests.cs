using Pimm.Shared.Tables;

namespace Pimm.Shared.Tests.Tables;

public class GameTablesTests
{
    private readonly List<string> _reports = [];

    private GameTables Tables(string name, string csv)
    {
        return new GameTables(table => table == name ? TableInfo.All[name].Pack(csv, name + ".csv") : null, _reports.Add);
    }

    [Fact]
    public void Csv_rows_come_back_from_the_packed_file()
    {
        var csv = "mSpeed,mName,mID,mHp\r\n1.5,\"Rook, the \"\"wall\"\"\",7,-3\r\n\r\n,,8\r\n";

        var rows = Tables("Tank", csv).Rows<TankItem>();

        Assert.Equal([7, 8], rows.Keys);
        Assert.Equal((1.5f, "Rook, the \"wall\"", -3), (rows[7].mSpeed, rows[7].mName, rows[7].mHp));
        Assert.Equal((0f, "", 0), (rows[8].mSpeed, rows[8].mName, rows[8].mHp));
    }

    [Fact]
    public void Packed_rows_leave_out_what_is_0_or_empty()
    {
        var file = TableInfo.All["HeadPortrait"].Pack("mID,mIcon\n0,\n7,\n", "HeadPortrait.csv");

        Assert.Equal([0x0A, 0, 0x0A, 2, 0x08, 7], file);
    }

    [Fact]
    public void A_column_that_only_later_versions_know_is_passed_over()
    {
        var tables = new GameTables(_ => [0x0A, 5, 0xF8, 0x7F, 1, 0x08, 7], _reports.Add);

        Assert.Equal([7], tables.Rows<HeadPortraitItem>().Keys);
    }

    [Theory]
    [InlineData("mID,mHP\n1,2\n", ":1:", "mHP")]
    [InlineData("mID,mID\n1,2\n", ":1:", "mID")]
    [InlineData("mID,mName\n1,\"two\nlines\"\n1.0,\n", ":4:", "1.0")]
    [InlineData("mID,mSpeed\n1,\"1,5\"\n", ":2:", "1,5")]
    [InlineData("mID,mName\n1,a,b\n", ":2:", "3 cells")]
    [InlineData("mID,mHp\n1,2\n1..3,{mId * 2}\n", ":3:", "mId")]
    [InlineData("mID,mHp\n3..1,2\n", ":2:", "3..1")]
    [InlineData("mID,mName\n1,Ca\uFFFDon\n", ":2:", "UTF-8")]
    public void Mistakes_are_reported_with_file_and_line(string csv, string line, string what)
    {
        var error = Assert.Throws<FormatException>(() => TableInfo.All["Tank"].Pack(csv, "Tank.csv"));

        Assert.StartsWith("Tank.csv" + line, error.Message);
        Assert.Contains(what, error.Message);
    }

    [Fact]
    public void Only_lines_with_mistakes_are_left_out()
    {
        const string Csv =
            "mID,mName,mHp\n1,\"two\nlines\",5\n2,\"open,5\n3,\"a \"\"b\"\"\"\n4 5\n6..8,,{9 - mID}x\n7,\"odd\"\",1\n9,\"last, but one\"\n10,\"\"\n";

        var rows = TableInfo.All["Tank"].Read(Csv, "Tank.csv", _reports.Add);

        Assert.Equal([(2, "two\nlines"), (5, "a \"b\""), (9, "last, but one"), (10, "")], rows.Select(row => (row.Line, ((TankItem)row.Row).mName)));
        Assert.Equal(["Tank.csv:4", "Tank.csv:6", "Tank.csv:7", "Tank.csv:8"], _reports.Select(report => report.Split(": ")[0]));
    }

    [Fact]
    public void One_line_can_stand_for_a_curve()
    {
        const string Csv = """
            mQuality,mID,mOrderID,mUpLevelCost
            1..2,1..6..2,{mID + (mQuality - 1) * 300},"{Cost(50 * Pow(mID, 1.7))}#{mID / 2}#{mID / 2}"
            3,4,604,{as it is}
            """;

        var rows = Tables("PropLvUp", Csv).Rows<PropLvUpItem>();

        Assert.Equal([1, 3, 5, 301, 303, 305, 604], rows.Keys);
        Assert.Equal(["50#0#0", "320#1#1", "770#2#2", "{as it is}"], rows.Values.Skip(3).Select(row => row.mUpLevelCost));
    }

    [Fact]
    public void Rows_keep_the_order_of_the_file()
    {
        var tanks = Tables("Tank", "mID,mName\n5,first\n-1,\n5,last\n2,\n").Rows<TankItem>();
        Assert.Equal([5, -1, 2], tanks.Keys);
        Assert.Equal("last", tanks[5].mName);

        var talents = Tables("TalentLvup", "mID,mHeroID\n3,2\n0,0\n-1,2\n1,1\n").Rows<TalentLvupItem>();
        Assert.Equal([515, 257], talents.Keys);

        var days = Tables("SignIn", "mMonth,mDay\n1,1\n1,1\n2,1\n").Rows<SignInItem>();
        Assert.Equal([1, 1, 2], days.Values.Select(day => day.mMonth));
    }

    [Fact]
    public void A_missing_or_broken_table_has_no_rows_and_is_reported_once()
    {
        var tables = new GameTables(table => table == "Tank" ? [0x0A, 0x7F, 1] : null, _reports.Add);

        Assert.Empty(tables.Rows<TankItem>());
        Assert.Empty(tables.Rows<ItemItem>());
        Assert.Null(tables.Find<TankItem>(1));
        Assert.Null(tables.Find<ItemItem>(1));

        Assert.Equal(2, _reports.Count);
    }
}

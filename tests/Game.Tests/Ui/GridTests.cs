using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class GridTests : UiTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void Cells_are_laid_out_kept_and_removed()
    {
        var grid = Open(columns: 4, """<Stack width="50" height="40" name="cell"/>""");
        grid.onSetCellFinish += () => _heard.Add("end");
        grid.SetCount(10, true);

        Assert.Equal((3, 4), (grid.mRow, grid.mCol));
        Assert.Equal(["0,0", "0,1", "0,2", "0,3", "1,0", "1,1", "1,2", "1,3", "2,0", "2,1", "end"], _heard);
        Assert.Equal(new Vector3(58, -96, 0), grid.GetData(9)!.Object.LocalPosition);

        foreach (var (count, reset, calls, kept) in new[] { (3, true, 3, 0), (7, false, 7, 3), (2, false, 2, 2), (0, true, 0, 0) })
        {
            var before = grid.GetListData().ToArray();
            _heard.Clear();
            grid.SetCount(count, reset);
            Assert.Equal(calls + 1, _heard.Count);
            Assert.Equal(kept, grid.GetListData().Intersect(before).Count());
            Assert.Equal(count, grid.Object.Child("Container")!.Children.Count);
        }

        Assert.Null(grid.GetData(0));
        Assert.Empty(Faults);
    }

    [Fact]
    public void One_bad_record_leaves_the_others()
    {
        var grid = Open(columns: 1, """<Stack width="50" height="40"/>""");
        grid.onSetCell += cell => _ = 1 / cell.mRow;
        grid.SetCount(3, true);
        Assert.Equal(3, grid.GetListData().Count);
        Assert.Single(Faults);
    }

    [Fact]
    public void A_list_begins_at_its_upper_edge_and_can_be_scrolled_to_its_end()
    {
        var grid = Open(columns: 2, """<Stack width="52" height="52"/>""");
        grid.SetCount(20, true);
        Host.Frame();
        var view = grid.Object.Get<ScrollView>()!;
        Assert.Equal(new Vector2(-30, 70), Middle(grid.GetData(0)!));
        Assert.Equal((0, 396), view.Range);

        grid.MoveTargetPosByIndex(2, 60);
        Host.Frame();
        Assert.Equal(new Vector2(-30, 70), Middle(grid.GetData(4)!));
        grid.ResetInitPos();
        Host.Frame();
        Assert.Equal(new Vector2(-30, 70), Middle(grid.GetData(0)!));

        static Vector2 Middle(ZqBaseCellScript cell) => Interface.ToScreen(cell.Object.Position) - new Vector2(568, 320);
    }

    [Fact]
    public void Clicks_select_and_highlight()
    {
        var grid = Open(columns: 4, """<Stack width="50" height="40" script="TestCell"/>""");
        grid.SetCount(4, true);
        grid.onCellClick += (row, col, cell) => _heard.Add($"click {row},{col}");
        Host.Frame();
        _heard.Clear();

        Click(1);
        Click(2);
        Assert.Equal(["click 0,1", "click 0,2"], _heard);
        Assert.Equal("2", Highlighted());

        grid.mIsEditMode = true;
        Click(0);
        grid.mIsStopAdd = true;
        Click(3);
        Assert.Equal(4, _heard.Count);
        Assert.Equal("02", Highlighted());

        void Click(int index) => Touch(grid.GetData(index)!.Object);

        string Highlighted() => string.Concat(grid.GetListData().Where(cell => ((TestCell)cell).IsLight).Select(cell => cell.mCol));
    }

    [Fact]
    public void A_cell_that_can_be_held_tells_short_presses_from_long_ones()
    {
        var grid = Open(columns: 1, """<Stack width="50" height="40"><ZqBaseCellScript mIsSupportLongTap="true"/></Stack>""");
        grid.SetCount(1, true);
        grid.onCellClick += (_, _, _) => _heard.Add("click");
        grid.onCellPressStart += _ => _heard.Add("start");
        grid.onCellPress += (_, _, _) => _heard.Add("held");
        grid.onCellPressEnd += (_, _, _) => _heard.Add("end");
        Host.Frame();
        _heard.Clear();
        var cell = grid.GetData(0)!;

        Touch(cell.Object);
        Assert.Equal(["start", "click"], _heard);

        // A flick scrolls and selects nothing, however quick it is.
        _heard.Clear();
        Devices.Press(Interface.ToScreen(cell.Object.Position));
        Devices.Release(Interface.ToScreen(cell.Object.Position) + new Vector2(0, 15));
        Host.Frame();
        Assert.Equal(["start"], _heard);

        // Away from where it began, the hold pauses.
        _heard.Clear();
        var point = Interface.ToScreen(cell.Object.Position);
        Devices.Press(point);
        Host.Frames(6);
        var held = _heard.Count;
        Devices.Move(point + new Vector2(10, 0));
        Host.Frames(5);
        Assert.Equal(held, _heard.Count);
        Devices.Move(point + new Vector2(9, 0));
        Host.Frame();
        Devices.Release(point);
        Host.Frame();
        Assert.Equal(["start", "held", "held", "held", "held", "end"], _heard);
    }

    private ZqGridScript Open(int columns, string cell)
    {
        var grid = Show("""<ScrollView width="200" height="200"><ZqGridScript/><Object name="Container"/></ScrollView>""").Get<ZqGridScript>()!;
        (grid.mCacheCol, grid.mCell) = (columns, Read(cell));
        grid.onSetCell += set => _heard.Add($"{set.mRow},{set.mCol}");
        return grid;
    }
}

public sealed class TestCell : ZqBaseCellScript
{
    public bool IsLight { get; private set; }

    public override void SetNormal() => IsLight = false;

    public override void SetHightLight() => IsLight = true;
}

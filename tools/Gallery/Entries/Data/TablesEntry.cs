using System.Collections;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Shared.Tables;

namespace Pimm.Gallery.Entries;

/// <summary>How many rows each table has, and any row with all that it says.</summary>
internal sealed class TablesEntry : GalleryEntry
{
    private TableInfo _table = TableInfo.All["Tank"];
    private int _row;

    private IDictionary Rows => GameRes.GetData(_table.RowType);

    public override void Fill(SceneObject shown)
    {
        var line = Find<Button>(shown, "Table").Object;
        foreach (var table in TableInfo.All.Values.Where(table => table.Name != "Language").OrderBy(table => table.Name, StringComparer.OrdinalIgnoreCase))
        {
            var copy = line.Parent!.AddChild(line);
            copy.Active = true;
            var labels = copy.GetAllBelow<Label>();
            (labels[0].Text, labels[1].Text) = (table.Name, $"{GameRes.GetData(table.RowType).Count:N0}");
            copy.Get<Button>()!.Click.Add(_ =>
            {
                (_table, _row) = (table, 0);
                ShowRow(shown);
            });
        }

        ShowRow(shown);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        new[] { ("- 10", -10), ("- 1", -1), ("+ 1", 1), ("+ 10", 10), ("+ 100", 100) }.Select(button => (button.Item1, (Action)(() =>
        {
            _row += button.Item2;
            ShowRow(shown);
        })));

    private void ShowRow(SceneObject shown)
    {
        _row = Math.Clamp(_row, 0, Math.Max(0, Rows.Count - 1));
        Find<Label>(shown, "Title").Text = Rows.Count == 0 ? $"{_table.Name} is empty" : $"{_table.Name}, row {_row + 1} of {Rows.Count:N0}";
        var row = Rows.Values.Cast<object>().ElementAtOrDefault(_row);
        Find<Label>(shown, "Cells").Text = row is null ? "" : string.Join('\n', _table.Columns
            .Select(column => (column.Name, Value: $"{column.GetValue(row)}"))
            .Where(cell => cell.Value is not ("" or "0"))
            .Select(cell => $"{cell.Name}: {cell.Value}"));
    }

    private static T Find<T>(SceneObject shown, string name)
        where T : Component => shown.GetAllBelow<T>(hidden: true).Find(part => part.Object.Name == name)!;
}

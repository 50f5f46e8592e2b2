using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// Cells of one size, row after row from the upper left. It arranges itself when something in it changes; code that needs
/// the places in the same call asks with <see cref="Arrange"/>.
/// </summary>
[Element]
public sealed class Grid : Widget
{
    private readonly List<SceneObject> _cells = [];
    private Vector2 _cell;
    private Vector2 _gap;
    private int _columns;
    private bool _sorted;

    public Grid() => Padding = default(Edges);

    /// <summary>The size of a cell; 0 for that of the largest.</summary>
    public Vector2 Cell
    {
        get => _cell;
        set => Set(ref _cell, value);
    }

    /// <summary>Units between columns and between rows.</summary>
    public Vector2 Gap
    {
        get => _gap;
        set => Set(ref _gap, value);
    }

    /// <summary>Cells in a row; 0 for as many as there is room for.</summary>
    public int Columns
    {
        get => _columns;
        set => Set(ref _columns, value);
    }

    /// <summary>In the order of their names instead of that of the tree.</summary>
    public bool Sorted
    {
        get => _sorted;
        set => Set(ref _sorted, value);
    }

    /// <summary>Puts all cells in their places now.</summary>
    public void Arrange()
    {
        Unsettle();
        ArrangeIfNeeded();
    }

    private protected override float ContentWidth()
    {
        FindCells();
        var columns = Math.Min(_columns > 0 ? _columns : _cells.Count, _cells.Count);
        return Length(columns, CellSize().X, _gap.X) + Padding.GetValueOrDefault().Size.X;
    }

    private protected override float ContentHeight(float width)
    {
        FindCells();
        var cell = CellSize();
        var padding = Padding.GetValueOrDefault().Size;
        var columns = ColumnsIn(width - padding.X, cell.X);
        return Length((_cells.Count + columns - 1) / columns, cell.Y, _gap.Y) + padding.Y;
    }

    private protected override void ArrangeInside()
    {
        FindCells();
        var (corner, room) = Room;
        var cell = CellSize();
        var columns = ColumnsIn(room.X, cell.X);
        for (var i = 0; i < _cells.Count; i++)
        {
            var place = new Vector2(i % columns, i / columns);
            var low = new Vector2(corner.X, corner.Y + room.Y - cell.Y) + place * (cell + _gap) * new Vector2(1, -1);
            if (_cells[i].Widget is { } widget)
            {
                var width = widget.WidthIn(cell.X, cell.X, isArranged: true);
                Place(widget, (low, cell), new Vector2(width, widget.HeightIn(cell.Y, cell.Y, width, isArranged: true)), 0.5f, 0.5f);
            }
            else
            {
                _cells[i].LocalPosition = new Vector3(low + cell / 2, _cells[i].LocalPosition.Z);
            }
        }
    }

    private static float Length(int count, float cell, float gap) => count * cell + Math.Max(count - 1, 0) * gap;

    private int ColumnsIn(float width, float cell) =>
        _columns > 0 ? _columns : Math.Max((int)((width + _gap.X + 0.01f) / Math.Max(cell + _gap.X, 1)), 1);

    private void FindCells()
    {
        _cells.Clear();
        foreach (var child in Object.Children)
        {
            if (child.Active)
            {
                _cells.Add(child);
            }
        }

        if (_sorted)
        {
            _cells.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name) is not 0 and var order ? order : a.Index.CompareTo(b.Index));
        }
    }

    private Vector2 CellSize()
    {
        var size = _cell;
        foreach (var cell in _cells)
        {
            if (cell.Widget is { } widget && (_cell.X <= 0 || _cell.Y <= 0))
            {
                var width = _cell.X > 0 ? _cell.X : widget.WantedWidth();
                size = new Vector2(Math.Max(size.X, width), Math.Max(size.Y, _cell.Y > 0 ? _cell.Y : widget.WantedHeight(width)));
            }
        }

        return size;
    }
}

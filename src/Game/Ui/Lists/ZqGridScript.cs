using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// The list on which list screens stand: cells of one template in rows and columns. It holds no data. The screen keeps its
/// records in a list and fills each cell from there when <see cref="onSetCell"/> is raised: the record's index is
/// <see cref="ZqBaseCellScript.Index"/>.
/// </summary>
public sealed class ZqGridScript : Component
{
    private const int Gap = 8;

    /// <summary>Where the cells are; without one, the child "Container".</summary>
    public SceneObject? mGrid;

    public Template? mCell;

    /// <summary>Cells in a row.</summary>
    public int mCacheCol = 1;

    /// <summary>From one cell to the next. Both together overrule what the cells say.</summary>
    public int iCellWidth;
    public int iCellHeight;

    /// <summary>Several cells may be highlighted at once.</summary>
    public bool mIsEditMode;

    /// <summary>In edit mode, clicks highlight no further cells.</summary>
    public bool mIsStopAdd;

    private readonly List<ZqBaseCellScript> mCellList = [];
    private Vector2 _localInitPos;

    /// <summary>Raised for every cell that is to be filled, row after row.</summary>
    public event Action<ZqBaseCellScript>? onSetCell;

    public event Action? onSetCellFinish;

    /// <summary>Row, column and object of a cell that was selected.</summary>
    public event Action<int, int, SceneObject>? onCellClick;

    public event Action<int, int>? onEditCellClick;

    public event Action<SceneObject>? onCellPressStart;

    /// <summary>Raised in every frame in which a cell is being held.</summary>
    public event Action<int, int, SceneObject>? onCellPress;

    public event Action<int, int, SceneObject>? onCellPressEnd;

    /// <summary>Did the last <see cref="SetCount"/> make all cells anew?</summary>
    [NotAValue]
    public bool ResetMode { get; set; } = true;

    public int mCnt { get; private set; }

    public int mRow { get; private set; }

    public int mCol { get; private set; }

    /// <summary>Shows so many cells and has each of them filled.</summary>
    /// <param name="bResetMode">False keeps the cells that are there and only adds or removes some.</param>
    public void SetCount(int count, bool bResetMode)
    {
        count = Math.Max(count, 0);
        (ResetMode, mCnt) = (bResetMode, count);
        (mRow, mCol) = ((count + mCacheCol - 1) / mCacheCol, Math.Min(count, mCacheCol));
        if (bResetMode)
        {
            Clear();
        }

        while (mCellList.Count > count)
        {
            var last = mCellList[^1];
            last.onCellSelect -= HandleCellClick;
            last.Object.Destroy();
            mCellList.RemoveAt(mCellList.Count - 1);
        }

        for (var index = 0; index < count && (index < mCellList.Count || Add(index)); index++)
        {
            Fill(mCellList[index]);
        }

        onSetCellFinish?.Invoke();
    }

    /// <summary>The index of the cell in a row and column, which is how clicks name it.</summary>
    public int IndexOf(int row, int col) => (row * mCacheCol) + col;

    /// <summary>The cell at an index, or null beyond the end.</summary>
    public ZqBaseCellScript? GetData(int index) => index >= 0 && index < mCellList.Count ? mCellList[index] : null;

    /// <summary>All cells, for screens that update them in place.</summary>
    public List<ZqBaseCellScript> GetListData() => mCellList;

    public void SetCellSize(int iWidth, int iHeight) => (iCellWidth, iCellHeight) = (iWidth, iHeight);

    /// <summary>Scrolls back to the start.</summary>
    public void ResetInitPos()
    {
        Object.Get<ScrollView>()?.BackToStart();
        SetAllCellNormal();
        SetHightLight(0, 0);
    }

    public void InitGrid() => ResetInitPos();

    public Vector2 GetLocalInitPos() => _localInitPos;

    /// <summary>Has a first row of another height begin at the upper edge.</summary>
    public void FixedContainerPos(int cellHeight)
    {
        if (FindContainer()?.Get<Stack>() is { } place)
        {
            place.Top = cellHeight / 2;
        }
    }

    /// <summary>Scrolls on by some rows.</summary>
    public void MoveTargetPosByIndex(int iIndex, int iHeight) => Object.Get<ScrollView>()?.MoveBy(iIndex * iHeight);

    /// <summary>Puts another cell into the list. The one that was there stays where it stands.</summary>
    public void SetData(int index, ZqBaseCellScript data)
    {
        if (GetData(index) is { } before)
        {
            data.onCellSelect = HandleCellClick;
            (data.Columns, data.mRow, data.mCol) = (before.Columns, before.mRow, before.mCol);
            mCellList[index] = data;
        }
    }

    public void SetAllCellNormal() => mCellList.ForEach(static cell => cell.SetNormal());

    public void SetHightLight(int row, int col) => GetData(IndexOf(row, col))?.SetHightLight();

    public void LoogPressSetHightLight(int row, int col)
    {
        if (!mIsEditMode)
        {
            SetAllCellNormal();
        }

        SetHightLight(row, col);
    }

    public void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (!mIsEditMode || !mIsStopAdd)
        {
            LoogPressSetHightLight(row, col);
        }

        onCellClick?.Invoke(row, col, obj);
    }

    public void HandleEditCellClick(int row, int col) => onEditCellClick?.Invoke(row, col);

    public void HandleCellPressStart(SceneObject obj) => onCellPressStart?.Invoke(obj);

    public void HandleCellPress(int row, int col, SceneObject obj) => onCellPress?.Invoke(row, col, obj);

    public void HandleCellPressEnd(int row, int col, SceneObject obj) => onCellPressEnd?.Invoke(row, col, obj);

    protected override void Created() => _localInitPos = new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);

    // Answers may still come for a screen that has closed.
    protected override void Destroyed()
    {
        mCellList.Clear();
        (mCnt, mRow, mCol, mGrid, mCell) = (0, 0, 0, null, null);
        (onSetCell, onSetCellFinish, onCellClick, onEditCellClick) = (null, null, null, null);
        (onCellPressStart, onCellPress, onCellPressEnd) = (null, null, null);
    }

    // The screen may fill the list before it is shown.
    private SceneObject? FindContainer() => mGrid.Exists() ? mGrid : mGrid = Object.Child("Container");

    private void Clear()
    {
        foreach (var child in FindContainer()?.Children.ToArray() ?? [])
        {
            child.Destroy();
        }

        mCellList.Clear();
    }

    /// <summary>Makes the next cell; false when it can't be made.</summary>
    private bool Add(int index)
    {
        if (mCell is null || FindContainer() is not { } container)
        {
            Log.Error($"{Object.Path} has no {(mCell is null ? "cell" : "container")}");
            return false;
        }

        var cell = mCell.Create(container).Ensure<ZqBaseCellScript>();
        (cell.Columns, cell.mRow, cell.mCol) = (mCacheCol, index / mCacheCol, index % mCacheCol);
        var (width, height) = SpaceOf(cell);
        if (index == 0)
        {
            PlaceContainer(container, width, height);
        }

        cell.SetLocalPos(cell.mCol * width, -cell.mRow * height, 0);
        cell.onCellSelect += HandleCellClick;
        if (mIsEditMode)
        {
            cell.onCellEditCut += HandleEditCellClick;
        }

        if (cell.mIsSupportLongTap)
        {
            cell.onCellPressStart += HandleCellPressStart;
            cell.onCellPress += HandleCellPress;
            cell.onCellPressEnd += HandleCellPressEnd;
        }

        mCellList.Add(cell);
        return true;
    }

    private (int Width, int Height) SpaceOf(ZqBaseCellScript cell)
    {
        if (iCellWidth != 0 && iCellHeight != 0)
        {
            return (iCellWidth, iCellHeight);
        }

        var size = cell.Object.Get<Widget>()?.Extent ?? Vector2.Zero;
        return (cell.mWidth != 0 ? cell.mWidth : (int)size.X + Gap, cell.mHeight != 0 ? cell.mHeight : (int)size.Y + Gap);
    }

    /// <summary>Holds the middle of the first cell to where the list begins, in windows of any size.</summary>
    private void PlaceContainer(SceneObject container, int width, int height)
    {
        var place = container.Ensure<Stack>();
        var isRow = Object.Get<ScrollView>()?.Horizontal == true;
        place.Padding = null;
        place.Left = isRow ? width / 2f : new Edge(0.5f, (1 - mCacheCol) * width / 2f);
        place.Top = isRow ? new Edge(0.5f, (1 - mRow) * height / 2f) : height / 2f;
    }

    private void Fill(ZqBaseCellScript cell)
    {
        try
        {
            onSetCell?.Invoke(cell);
        }
        catch (Exception exception)
        {
            // One bad record must not empty the list.
            Log.Error($"{Object.Path} can't fill cell {cell.mRow}, {cell.mCol}", exception);
        }
    }
}

using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// A cell of a <see cref="ZqGridScript"/>: knows its place there and tells the grid what the player does with it. Cells
/// of a list derive from it and fill their widgets; the list's screen finds the record by <see cref="Index"/>.
/// </summary>
[Needs(typeof(HitArea))]
public class ZqBaseCellScript : Component
{
    private const float SecondsBetweenCells = 0.05f;

    /// <summary>Further down nobody sees the cells come.</summary>
    private const int MostWaiting = 12;

    /// <summary>From one cell to the next; 0 for as much as the cell's widget needs.</summary>
    public int mWidth;
    public int mHeight;

    /// <summary>The cell can be held; it is then selected by a short press in place of a click.</summary>
    public bool mIsSupportLongTap;

    /// <summary>Pixels by which a finger that holds the cell may stray.</summary>
    public float mPosDelta = 10;

    /// <summary>Seconds after which a press is a long one.</summary>
    public float mLongTabTime = 0.1f;

    private Vector2 _pressStartPos;
    private double _timeTick;

    [NotAValue]
    public int mRow { get; set; }

    [NotAValue]
    public int mCol { get; set; }

    /// <summary>Which cell of the list this is, and so which record of the screen it shows.</summary>
    public int Index => (mRow * Columns) + mCol;

    /// <summary>Cells in a row of the list.</summary>
    [NotAValue]
    internal int Columns { get; set; } = 1;

    /// <summary>Selected by a click or a short press: row, column, the cell's object.</summary>
    public Action<int, int, SceneObject>? onCellSelect { get; set; }

    public Action<int, int>? onCellEditCut { get; set; }

    public Action<SceneObject>? onCellPressStart { get; set; }

    /// <summary>Every frame while the cell is being held.</summary>
    public Action<int, int, SceneObject>? onCellPress { get; set; }

    public Action<int, int, SceneObject>? onCellPressEnd { get; set; }

    private bool mIsSelected { get; set; }

    private bool mIsPress { get; set; }

    // In single precision: 0.1f is a little more than 0.1.
    private bool WasHeldLong => (float)(Clock.RealNow - _timeTick) >= mLongTabTime;

    /// <summary>The finger is where it came down. Else it scrolls the list.</summary>
    private bool IsNear => Vector2.Distance(Pointer.Position, _pressStartPos) < mPosDelta;

    public bool IsSelected() => mIsSelected;

    public bool GetIfPress() => mIsPress;

    public virtual void SetNormal()
    {
    }

    public virtual void SetHightLight()
    {
    }

    public virtual void SetEditMode()
    {
    }

    /// <summary>How much of the cell is seen at rest: one that is done with is pale.</summary>
    protected virtual float RestingAlpha => 1;

    /// <summary>The cells of a new list appear one after the other.</summary>
    public void FadeIn(int place, float seconds, float delay = 0)
    {
        var fade = Object.Ensure<TweenAlpha>();
        (fade.From, fade.To, fade.Duration, fade.Delay) = (0, RestingAlpha, seconds, delay + SecondsBetweenCells * Math.Min(place, MostWaiting));
        fade.Restart();
    }

    /// <summary>
    /// The cells of a new list grow out of nothing, one after the other: their first children do, since the list puts a cell without a size
    /// to sleep.
    /// </summary>
    public void PopIn(int place)
    {
        var pop = Object.Children[0].Ensure<TweenScale>();
        (pop.From, pop.To, pop.Duration, pop.Delay) = (Vector3.Zero, Vector3.One, 0.2f, SecondsBetweenCells * Math.Min(place, MostWaiting));
        pop.Restart();
    }

    public void SetLocalPos(float x, float y, float z) => Object.LocalPosition = new Vector3(x, y, z);

    public void OnClick()
    {
        if (!mIsSupportLongTap)
        {
            mIsSelected = true;
            OnCellOnClick();
        }
    }

    public void OnPress(bool isPress)
    {
        if (!mIsSupportLongTap)
        {
            return;
        }

        mIsPress = isPress;
        if (isPress)
        {
            (_pressStartPos, _timeTick) = (Pointer.Position, Clock.RealNow);
            onCellPressStart?.Invoke(Object);
        }
        else if (WasHeldLong)
        {
            onCellPressEnd?.Invoke(mRow, mCol, Object);
        }
        else if (IsNear)
        {
            mIsSelected = true;
            OnCellOnClick();
        }
    }

    /// <summary>For a control inside the cell, which hands its own press on.</summary>
    public void OnOtherPress(bool isPress) => OnPress(isPress);

    /// <summary>Selects the cell: for buttons inside it.</summary>
    public void OnCellOnClick() => onCellSelect?.Invoke(mRow, mCol, Object);

    /// <summary>Changes places with another cell of the grid, if one is given, and gives both new subscribers.</summary>
    public void ExchangeCellOnClickEvent(
        Action<int, int, SceneObject>? OldOnCellSelect, Action<int, int, SceneObject>? NewOnCellSelect, SceneObject? iExchangeObj)
    {
        if (iExchangeObj?.Get<ZqBaseCellScript>() is { } other)
        {
            (mRow, mCol, other.mRow, other.mCol) = (other.mRow, other.mCol, mRow, mCol);
            other.onCellSelect = OldOnCellSelect;
        }

        onCellSelect = NewOnCellSelect;
    }

    protected override void Created()
    {
        var area = Object.Ensure<HitArea>();
        area.Click.Add(_ => OnClick());
        area.Press.Add(_ => OnPress(true));
        area.Release.Add(_ => OnPress(false));
    }

    protected override void EachFrame()
    {
        if (mIsPress && WasHeldLong && IsNear)
        {
            onCellPress?.Invoke(mRow, mCol, Object);
        }
    }

    // A hidden cell never hears that the finger went up.
    protected override void SwitchedOff() => mIsPress = false;

    protected override void Destroyed()
    {
        (onCellSelect, onCellEditCut) = (null, null);
        (onCellPressStart, onCellPress, onCellPressEnd) = (null, null, null);
    }
}

using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>All portraits, one of them marked. Whoever has opened it gets to know that one at the end, and does with it what he wants.</summary>
public sealed class UIPlayerInfoHeadPoratoit : Component
{
    public ZqGridScript? mGrid;

    private List<Rows.HeadPortraitItem> mSzHeadPortraitList = [];
    private Action<int>? mOnPlayerInfoHeadPorataitClick;
    private int mSelectHeadID;

    public void Open(Action<int>? callback)
    {
        mOnPlayerInfoHeadPorataitClick = callback;
        mSelectHeadID = Preferences.GetInt(LocalConstKey.HeadID, 1);
        mSzHeadPortraitList = PlayerFactory.GetInstance().GetHeadPortraitList();
        mGrid.IfExists()?.SetCount(mSzHeadPortraitList.Count, bResetMode: true);
    }

    public void OnCloseClick()
    {
        mOnPlayerInfoHeadPorataitClick?.Invoke(mSelectHeadID);
        UIPlayerInfoHeadPoratoitSgl.PopHidden();
    }

    protected override void Created()
    {
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += HandleSetCell;
            grid.onCellClick += (_, _, cell) => HandleCellClick(cell.Get<UIPlayerInfoHeadPoratoitItem>()!);
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var portrait = mSzHeadPortraitList[cell.Index];
        (cell as UIPlayerInfoHeadPoratoitItem)?.SetDisPlay(portrait, portrait.mID == mSelectHeadID);
    }

    private void HandleCellClick(UIPlayerInfoHeadPoratoitItem cell)
    {
        mSelectHeadID = cell.mHeadPortraitID;
        mGrid.IfExists()?.SetCount(mSzHeadPortraitList.Count, bResetMode: false);
    }
}

[Screen("UI/ChangeHeadPortait", enFuncName.enFuncName_HeadPoratoitSelect, hidesBottom: true)]
public sealed class UIPlayerInfoHeadPoratoitSgl : ScreenSgl<UIPlayerInfoHeadPoratoitSgl, UIPlayerInfoHeadPoratoit>
{
    /// <param name="callback">Gets the portrait that is marked when the player goes back.</param>
    public void Open(Action<int>? callback) => Show()?.Open(callback);
}

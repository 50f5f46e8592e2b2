using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>Told which portrait was chosen.</summary>
public delegate void OnPlayerInfoHeadPorataitClick(int iHeadID);

/// <summary>All portraits. The chosen one is handed over when the picker closes.</summary>
public sealed class UIPlayerInfoHeadPoratoit : Component
{
    public ZqGridScript? mGrid;

    private List<Rows.HeadPortraitItem> mSzHeadPortraitList = [];
    private OnPlayerInfoHeadPorataitClick? mOnPlayerInfoHeadPorataitClick;
    private int mSelectHeadID;

    public void Open(OnPlayerInfoHeadPorataitClick? callback)
    {
        mOnPlayerInfoHeadPorataitClick = callback;
        mSelectHeadID = Preferences.GetInt(LocalConstKey.HeadID, 1);
        mSzHeadPortraitList = PlayerFactory.GetInstance().GetHeadPortraitList();
        SetDisplay();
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
            grid.onSetCell += cell =>
            {
                var row = mSzHeadPortraitList[cell.Index];
                (cell as UIPlayerInfoHeadPoratoitItem)?.SetDisPlay(row, row.mID == mSelectHeadID);
            };
            grid.onCellClick += (row, col, _) =>
            {
                mSelectHeadID = mSzHeadPortraitList[grid.IndexOf(row, col)].mID;
                SetDisplay();
            };
        }
    }

    private void SetDisplay() => mGrid.IfExists()?.SetCount(mSzHeadPortraitList.Count, bResetMode: false);
}

/// <summary>One of the portraits.</summary>
public sealed class UIPlayerInfoHeadPoratoitItem : ZqBaseCellScript
{
    public UIHeadPortrait? mHeadPortrait;
    public Sprite? mHeadPortraitBorder;

    public void SetDisPlay(Rows.HeadPortraitItem row, bool isSelect)
    {
        mHeadPortrait.IfExists()?.SetDisplay(row.mIcon);
        mHeadPortraitBorder.IfExists()?.Image = isSelect ? "duiqi_0" : "tx_di1";
    }
}

[Screen("ChangeHeadPortait", enFuncName.enFuncName_HeadPoratoitSelect, hidesBottom: true)]
public sealed class UIPlayerInfoHeadPoratoitSgl : ScreenSgl<UIPlayerInfoHeadPoratoitSgl, UIPlayerInfoHeadPoratoit>
{
    public void Open(OnPlayerInfoHeadPorataitClick? callback) => Show()?.Open(callback);
}

using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Teams;

/// <summary>Told which flag was chosen.</summary>
public delegate void OnFightTeamFlagClick(int iFlagID);

/// <summary>All flags, with the one that is chosen now. The next touch chooses another one and closes the box.</summary>
public sealed class UIFightTeamFlag : Component
{
    public ZqGridScript? mGrid;

    private OnFightTeamFlagClick? mOnFightTeamFlagClick;
    private List<Rows.TeamFlagItem> szTeamFlagList = [];
    private int mFlag;

    public void Open(int iFlag, OnFightTeamFlagClick? onFightTeamFlagClick)
    {
        (mFlag, mOnFightTeamFlagClick) = (iFlag, onFightTeamFlagClick);
        szTeamFlagList = FightTeamFactory.GetInstance().GetTeamFlagItemList();
        mGrid.IfExists()?.SetCount(szTeamFlagList.Count, bResetMode: false);
    }

    public void OnOkClick()
    {
        UIFightTeamFlagSgl.PopHidden();
        mOnFightTeamFlagClick?.Invoke(mFlag);
    }

    public void OnCloseClick() => UIFightTeamFlagSgl.PopHidden();

    protected override void Created()
    {
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
            {
                var flag = szTeamFlagList[cell.Index];
                (cell as UIFightTeamFlagListItem)?.SetDisPlay(flag, flag.mID == mFlag);
            };
            grid.onCellClick += (row, col, _) =>
            {
                mFlag = szTeamFlagList[grid.IndexOf(row, col)].mID;
                OnOkClick();
            };
        }
    }
}

public sealed class UIFightTeamFlagListItem : ZqBaseCellScript
{
    public UITextureInfo? mFlag;
    public SceneObject? mSelectObj;

    public void SetDisPlay(Rows.TeamFlagItem flagItem, bool isSelect)
    {
        mFlag.IfExists()?.SetDisplay(flagItem.mIcon);
        mSelectObj.IfExists()?.Active = isSelect;
    }
}

[Screen("ChangeFightTeamFlag", enFuncName.enFuncName_FightTeamFlag)]
public sealed class UIFightTeamFlagSgl : ScreenSgl<UIFightTeamFlagSgl, UIFightTeamFlag>
{
    public void Open(int iFlag, OnFightTeamFlagClick onFightTeamFlagClick) => Show()?.Open(iFlag, onFightTeamFlagClick);
}

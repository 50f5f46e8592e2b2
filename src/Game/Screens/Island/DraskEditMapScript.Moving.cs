using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Game.Startup;

namespace Pimm.Game.Screens.Island;

/// <content>Moving everything on the island at once, to make room at one side of it.</content>
public sealed partial class DraskEditMapScript
{
    /// <summary>What the player can do to the island as a whole. It slides in beside the things to build.</summary>
    public SceneObject? mRight;
    public TweenPosition? vPosition;

    /// <summary>Arrows that move everything. Meanwhile the things to build are away.</summary>
    public SceneObject? mMoveAll;
    public Button? mBtnMoveAllLeftTop;
    public Button? mBtnMoveAllRightTop;
    public Button? mBtnMoveAllLeftBottom;
    public Button? mBtnMoveAllRightBottom;

    /// <summary>Says why no arrow can be pressed.</summary>
    public SceneObject? mMoveAllStuck;

    /// <summary>Leads to the player's other map, the battle field that he draws.</summary>
    public void OnBtnChangeBase() => LoginManager.GetInstance().LoadDiyMapScene(eMapMode.eMM_DiyChampionship);

    public void OnBtnMoveAll() => ShowMoveAll(true);

    public void OnBtnMoveAllConfirm() => ShowMoveAll(false);

    public void OnBtnMoveAllLeftTop() => MoveAll(eBlockMoveDir.eBMD_Right);

    public void OnBtnMoveAllRightTop() => MoveAll(eBlockMoveDir.eBMD_Up);

    public void OnBtnMoveAllLeftBottom() => MoveAll(eBlockMoveDir.eBMD_Down);

    public void OnBtnMoveAllRightBottom() => MoveAll(eBlockMoveDir.eBMD_Left);

    private static void MoveAll(eBlockMoveDir way) => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL, way);

    /// <summary>Lessons count on everything staying where it is.</summary>
    private void ShowEditTools(bool isShow)
    {
        ShowMoveAll(false);
        EndClearing();
        mRight.IfExists()?.Active = isShow && !GuideManager.GetInstance().IsLeading();
        vPosition.IfExists()?.Restart();
    }

    private void ShowMoveAll(bool isShow)
    {
        if (mMoveAll.Exists() && mMoveAll.Active != isShow)
        {
            EndClearing();
            mMoveAll.Active = isShow;
            mBottomObj.IfExists()?.Object.Active = !isShow;
            mRight.IfExists()?.Active = !isShow;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, isShow);
        }
    }

    private void HandleMoveAllState(int iEventID, object? args)
    {
        if (args is int ways)
        {
            mBtnMoveAllLeftTop.IfExists()?.Usable = (ways & 1) != 0;
            mBtnMoveAllRightTop.IfExists()?.Usable = (ways & 2) != 0;
            mBtnMoveAllLeftBottom.IfExists()?.Usable = (ways & 4) != 0;
            mBtnMoveAllRightBottom.IfExists()?.Usable = (ways & 8) != 0;
            mMoveAllStuck.IfExists()?.Active = ways == 0;
        }
    }
}

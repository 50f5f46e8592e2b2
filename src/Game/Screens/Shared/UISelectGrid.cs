using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>The stage on which screens show a hero: kit element HeroStage.</summary>
public sealed class UISelectGrid : Component
{
    public UIRunnerShowGrid? mUIRunnerShowGrid;

    private Action<int>? mCenterSelectGrid;

    /// <param name="callback">Told which entry is in front after the player has turned the stage.</param>
    public void SetDisplay(List<Rows.TankSkinItem> tankSkinList, int iSelectItemIndex, Action<int>? callback = null)
    {
        mCenterSelectGrid = callback;
        mUIRunnerShowGrid.IfExists()?.SetDisplay(tankSkinList, iSelectItemIndex);
    }

    public void OnLeftArrowClick() => mUIRunnerShowGrid.IfExists()?.OnLeftArrowClick();

    public void OnRightArrowClick() => mUIRunnerShowGrid.IfExists()?.OnRightArrowClick();

    public void SetSmallPartItemsPos(Vector3 vStartPos) => mUIRunnerShowGrid.IfExists()?.SetSmallPartItemsPos(vStartPos);

    public void MoveToTargetPos(Vector3 vTargetPos, float duration) => mUIRunnerShowGrid.IfExists()?.MoveToTargetPos(vTargetPos, duration);

    /// <summary>After <see cref="SetDisplay"/>: has the hero appear little by little.</summary>
    public void FadeIn() => mUIRunnerShowGrid.IfExists()?.FadeIn();

    public void PlayAnimation(TankAnimtionType animtionType, bool isRight, bool isLoop) =>
        mUIRunnerShowGrid.IfExists()?.PlayAnimation(animtionType, isRight, isLoop);

    protected override void Created() => mUIRunnerShowGrid.IfExists()?.mRoot.IfExists()?.Finished.Add(_ => OnCenterAnimationFinish());

    private void OnCenterAnimationFinish()
    {
        mUIRunnerShowGrid!.ShowFront();
        mCenterSelectGrid?.Invoke(mUIRunnerShowGrid.GetStandPos());
    }
}

using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>Three places on a stage that turns, so that one of them is in front.</summary>
public sealed class UIRunnerShowGrid : Component
{
    private const float Step = 120;

    /// <summary>The yaw of the stage that brings each place to the front.</summary>
    private static readonly int[] mRotateAngle = [0, -120, 120];

    public List<UISmallPartItemScript> mSmallPartItems = [];

    /// <summary>Marks the front.</summary>
    public SceneObject? mCenterTra;

    /// <summary>What turns, by its tween.</summary>
    public TweenRotation? mRoot;

    private Vector3 mVRotate;

    public int iCurIndex { get; private set; }

    /// <summary>Shows as many as there are places, with one of them in front. What has no place of its own gets the first.</summary>
    public void SetDisplay(List<Rows.TankSkinItem> tankSkinList, int iSelectItemIndex)
    {
        iCurIndex = iSelectItemIndex;
        for (var i = 0; i < mSmallPartItems.Count; i++)
        {
            var shown = i == 0 && iSelectItemIndex >= mRotateAngle.Length ? iSelectItemIndex : i;
            mSmallPartItems[i].Setdisplay(tankSkinList.ElementAtOrDefault(shown), i);
        }

        RotateBySelectIndex(iSelectItemIndex);
    }

    public void RotateBySelectIndex(int iIndex)
    {
        mVRotate = new Vector3(0, mRotateAngle.ElementAtOrDefault(iIndex), 0);
        if (mRoot.Exists())
        {
            mRoot.Enabled = false;
            mRoot.Object.LocalAngles = mVRotate;
        }

        ShowFront();
    }

    public void OnLeftArrowClick() => Turn(Step);

    public void OnRightArrowClick() => Turn(-Step);

    /// <summary>Which place is in front.</summary>
    public int GetStandPos()
    {
        var center = mCenterTra.IfExists()?.Position ?? Vector3.Zero;
        return mSmallPartItems.Count == 0 ? 0 : mSmallPartItems.IndexOf(mSmallPartItems.MinBy(place => Vector3.Distance(place.Object.Position, center))!);
    }

    /// <summary>Leaves only who is in front. The others are there while the stage turns.</summary>
    public void ShowFront()
    {
        var front = GetStandPos();
        for (var i = 0; i < mSmallPartItems.Count; i++)
        {
            mSmallPartItems[i].Object.Active = i == front;
        }
    }

    public void SetSmallPartItemsPos(Vector3 vStartPos) =>
        mSmallPartItems.ForEach(place => place.m3DRootObj.IfExists()?.JumpTo(place.Object.ToWorld(vStartPos)));

    public void FadeIn() => mSmallPartItems.ForEach(place => place.FadeIn());

    public void MoveToTargetPos(Vector3 vTargetPos, float duration) =>
        mSmallPartItems.ForEach(place => place.MoveToTargetPos(vTargetPos, duration));

    public void PlayAnimation(TankAnimtionType animtionType, bool isRight, bool isLoop) =>
        mSmallPartItems.ForEach(place => place.PlayAnimation(animtionType, isRight, isLoop));

    private void Turn(float angle)
    {
        if (!mRoot.Exists())
        {
            return;
        }

        mSmallPartItems.ForEach(place => place.Object.Active = true);
        mRoot.From = mVRotate;
        mRoot.To = mVRotate += new Vector3(0, angle, 0);
        mRoot.Restart();
    }
}

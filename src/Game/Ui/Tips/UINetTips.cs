namespace Pimm.Game.Ui;

public sealed class UINetTips : Component
{
    /// <summary>Where the eyes look. The template moves them.</summary>
    public SceneObject? mEye1Tra;
    public SceneObject? mEye2Tra;
    public SceneObject? mSpriteEye1Tra;
    public SceneObject? mSpriteEye2Tra;

    public void SetDisplay(float fTime, bool isShowAnimation)
    {
        if (Object.GetBelow<TweenScale>(hidden: true) is { } tween)
        {
            tween.Enabled = isShowAnimation;
            tween.Object.LocalScale = isShowAnimation ? Vector3.Zero : Vector3.One;
        }

        CancelAll();
        After(fTime, WaitTime, realTime: true);
    }

    public void Stay() => Cancel(WaitTime);

    public void WaitTime() => UINetTipsSgl.Hidden();

    protected override void FrameEnd()
    {
        Follow(mSpriteEye1Tra, mEye1Tra);
        Follow(mSpriteEye2Tra, mEye2Tra);
    }

    private static void Follow(SceneObject? eye, SceneObject? place)
    {
        if (eye.Exists() && place.Exists())
        {
            eye.Position = place.Position;
        }
    }
}

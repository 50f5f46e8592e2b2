using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Hall;

/// <summary>Buttons that an arrow below them folds up and unfolds.</summary>
public sealed class UIFunctionListScript : Component
{
    private const float Seconds = 0.2f;
    private const float ArrowX = 0.9f;
    private const float FoldedY = -147;

    /// <summary>Cuts the buttons off above the arrow.</summary>
    public Panel? mSpriteMask;

    public SceneObject? mArrowBtn;
    public SceneObject? mArrowIcon;

    private bool isShowFunction = true;
    private float mPosition = -379.6f;

    /// <param name="isShort">One row of buttons less.</param>
    public void SetBgSize(bool isShort)
    {
        mPosition = isShort ? -302 : -379.6f;
        mArrowBtn.IfExists()?.LocalPosition = new Vector3(ArrowX, isShowFunction ? mPosition : FoldedY, 0);
    }

    public void OnBtnClick()
    {
        isShowFunction = !isShowFunction;
        if (!mArrowBtn.Exists())
        {
            return;
        }

        var tween = mArrowBtn.Ensure<TweenPosition>();
        tween.From = mArrowBtn.LocalPosition;
        tween.To = new Vector3(ArrowX, isShowFunction ? mPosition : FoldedY, 0);
        (tween.Duration, tween.Easing) = (Seconds, Easing.Out);
        tween.Restart();
        mArrowIcon.IfExists()?.LocalScale = new Vector3(1, isShowFunction ? 1 : -1, 1);
    }

    protected override void FrameEnd()
    {
        if (mSpriteMask.Exists() && mArrowBtn.Exists())
        {
            var height = MathF.Max(FoldedY - mArrowBtn.LocalPosition.Y, 0);
            if (mSpriteMask.Height != height)
            {
                mSpriteMask.Height = height;
                mSpriteMask.Object.Active = height > 0;
            }
        }
    }
}

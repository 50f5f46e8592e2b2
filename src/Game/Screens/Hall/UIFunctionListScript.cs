using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Hall;

/// <summary>
/// Buttons for what one seldom needs. An arrow unfolds them, and has a red dot while one of them has.
/// They unfold by themselves when a new one has come.
/// </summary>
public sealed class UIFunctionListScript : Component
{
    private const float Seconds = 0.2f, SecondsBetweenLooks = 0.5f;
    private const float ArrowX = 0.9f;
    private const float FoldedY = -147;
    private const float RowHeight = 77.55f;
    private const int ButtonsInRow = 2;

    /// <summary>Cuts the buttons off above the arrow.</summary>
    public Panel? mSpriteMask;

    public SceneObject? mButtons;
    public SceneObject? mArrowBtn;
    public SceneObject? mArrowIcon;
    public SceneObject? mArrowRedObj;

    private bool isShowFunction;
    private float mPosition;

    private IEnumerable<SceneObject> Buttons => mButtons.IfExists()?.Children.ToArray().Where(button => button.Active) ?? [];

    public void SetBgSize(int rows)
    {
        mPosition = FoldedY - (rows * RowHeight);
        mArrowBtn.IfExists()?.LocalPosition = new Vector3(ArrowX, isShowFunction ? mPosition : FoldedY, 0);
    }

    public void OnBtnClick()
    {
        if (!mArrowBtn.Exists())
        {
            return;
        }

        if (!isShowFunction)
        {
            // Some buttons come with the player's level.
            SetBgSize((Buttons.Count() + ButtonsInRow - 1) / ButtonsInRow);
        }

        isShowFunction = !isShowFunction;
        var tween = mArrowBtn.Ensure<TweenPosition>();
        tween.From = mArrowBtn.LocalPosition;
        tween.To = new Vector3(ArrowX, isShowFunction ? mPosition : FoldedY, 0);
        (tween.Duration, tween.Easing) = (Seconds, Easing.Out);
        tween.Restart();
        TurnArrow();
        ShowDot();
    }

    protected override void SwitchedOn()
    {
        TurnArrow();
        Every(0, SecondsBetweenLooks, Look, realTime: true);
    }

    protected override void SwitchedOff() => Cancel(Look);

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

    private void Look()
    {
        if (Own.Info is { mPlayerLevel: > 0 })
        {
            var (known, count) = (PlayerNews.Now.KnownButtons, Buttons.Count());
            PlayerNews.Now.KnownButtons = count;
            if (known > 0 && count > known && !isShowFunction)
            {
                OnBtnClick();
            }
        }

        ShowDot();
    }

    private void TurnArrow() => mArrowIcon.IfExists()?.LocalScale = new Vector3(1, isShowFunction ? 1 : -1, 1);

    private void ShowDot() => mArrowRedObj.IfExists()?.Active =
        !isShowFunction && Buttons.Any(button => button.Children.ToArray().Any(part => part.Active && part.Name.EndsWith("Red", StringComparison.Ordinal)));
}

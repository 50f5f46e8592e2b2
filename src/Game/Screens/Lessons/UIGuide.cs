using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Explains what is done in a battle, page by page. In a lesson's battle there is only one thing to press, after a while.</summary>
public sealed class UIGuide : Component
{
    internal const int Title = 71, Ok = 516, Left = 72, Right = 73;
    private const int RightWithSkill = 891;
    private const float SecondsBeforeClick = 2;

    public static readonly string[] strGuideAnimationName = ["animation", "animation2"];

    public Label? mButtonOKLabel;
    public Label? mLeftLabel;
    public Label? mRightLabel;
    public Label? mTitleLabel;
    public SceneObject? mLeftObj;

    /// <summary>Of the first page and of the second.</summary>
    public SceneObject? mRightLine;
    public SceneObject? mRightLine1;

    public SceneObject? mLeftBtn;
    public SceneObject? mRightBtn;
    public SceneObject? mCloseBtn;

    /// <summary>What is pressed in a lesson's battle.</summary>
    public SceneObject? mGuideClickObj;

    public Motion? mAnimator;

    private int iPlayGuideIndex;

    public void SetDisplay(string strAnimationName)
    {
        if (CurrentGame.Now is { mIsGuide: true, mIsGuideFin: false })
        {
            OnBattleGuidePlay();
        }
        else
        {
            ShowButtons(true);
        }

        Object.Active = true;
        Write(mTitleLabel, Title);
        Write(mButtonOKLabel, Ok);
        if (Array.IndexOf(strGuideAnimationName, strAnimationName) is >= 0 and var page)
        {
            var isFirst = page == 0;
            Write(mLeftLabel, Left);
            Write(mRightLabel, isFirst ? Right : RightWithSkill);
            Show(mLeftLabel.IfExists()?.Object, true);
            Show(mRightLabel.IfExists()?.Object, true);
            Show(mLeftObj, isFirst);
            Show(mRightLine, isFirst);
            Show(mRightLine1, !isFirst);
        }

        mAnimator.IfExists()?.Play(strAnimationName);
    }

    public void OnLeftGuideBtnClick() => Turn(-1);

    public void OnRightGuideBtnClick() => Turn(1);

    public void OnClickEvent() => UIGuideSgl.PopHidden();

    public void OnBattleGuidePlay()
    {
        ShowButtons(false);
        After(SecondsBeforeClick, GuideClickObjShow);
    }

    public void GuideClickObjShow() => Show(mGuideClickObj, true);

    private static void Show(SceneObject? part, bool isShown) => part.IfExists()?.Active = isShown;

    internal static void Write(Label? label, int text) => label.IfExists()?.Text = LocManager.GetInstance().GetText(text);

    /// <summary>Also ends the wait for what is pressed in a lesson's battle.</summary>
    private void ShowButtons(bool isShown)
    {
        Show(mLeftBtn, isShown);
        Show(mRightBtn, isShown);
        Show(mCloseBtn, isShown);
        Show(mGuideClickObj, false);
        Cancel(GuideClickObjShow);
    }

    private void Turn(int by)
    {
        iPlayGuideIndex = (iPlayGuideIndex + by + strGuideAnimationName.Length) % strGuideAnimationName.Length;
        SetDisplay(strGuideAnimationName[iPlayGuideIndex]);
    }
}

[Screen("Guide", enFuncName.enFuncName_Guide, hidesBottom: true)]
public sealed class UIGuideSgl : ScreenSgl<UIGuideSgl, UIGuide>
{
    /// <param name="strAnimationName">The page: one of <see cref="UIGuide.strGuideAnimationName"/>.</param>
    public void Open(string strAnimationName = "animation") => Show()?.SetDisplay(strAnimationName);
}

using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Both halves of the battle's controls on one page.</summary>
public sealed class UISkillGuide : Component
{
    private const int Title = 71, Ok = 516, Left = 72, Right = 73;

    public Label? mButtonOKLabel;
    public Label? mLeftLabel;
    public Label? mRightLabel;
    public Label? mTitleLabel;

    public void SetDisplay()
    {
        Object.Active = true;
        Write(mButtonOKLabel, Ok);
        Write(mLeftLabel, Left);
        Write(mRightLabel, Right);
        Write(mTitleLabel, Title);
    }

    public void OnClickEvent() => UISkillGuideSgl.PopHidden();

    private static void Write(Label? label, int text) => label.IfExists()?.Text = LocManager.GetInstance().GetText(text);
}

[Screen("SkillGuide", enFuncName.enFuncName_SkillGuide, hidesBottom: true)]
public sealed class UISkillGuideSgl : ScreenSgl<UISkillGuideSgl, UISkillGuide>
{
    public void Open() => Show()?.SetDisplay();
}

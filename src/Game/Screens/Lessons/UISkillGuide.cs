using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>What comes first in a battle, on one page. <see cref="UIGuide"/> has more of them.</summary>
public sealed class UISkillGuide : Component
{
    public Label? mButtonOKLabel;
    public Label? mLeftLabel;
    public Label? mRightLabel;
    public Label? mTitleLabel;

    public void SetDisplay()
    {
        Object.Active = true;
        UIGuide.Write(mButtonOKLabel, UIGuide.Ok);
        UIGuide.Write(mLeftLabel, UIGuide.Left);
        UIGuide.Write(mRightLabel, UIGuide.Right);
        UIGuide.Write(mTitleLabel, UIGuide.Title);
    }

    /// <summary>Also closes what was opened over it.</summary>
    public void OnClickEvent() => UIRootCacheManager.DoLeave(enFuncName.enFuncName_SkillGuide);
}

[Screen("UI/SkillGuide", enFuncName.enFuncName_SkillGuide, hidesBottom: true)]
public sealed class UISkillGuideSgl : ScreenSgl<UISkillGuideSgl, UISkillGuide>
{
    public void Open() => Show()?.SetDisplay();
}

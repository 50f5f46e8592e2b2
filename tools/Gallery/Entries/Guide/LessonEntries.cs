using System.Numerics;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class GuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIGuide>()!.SetDisplay(UIGuide.strGuideAnimationName[0]);
}

internal sealed class SkillGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UISkillGuide>()!.SetDisplay();
}

/// <summary>Each page of what new players are told is looked at alone.</summary>
internal abstract class LoginGuidePage(int step) : GalleryEntry
{
    public override string Template => "LoginGuide";

    public override void Fill(SceneObject shown) => shown.Get<UILoginGuide>()!.SetDisplay(step);
}

internal sealed class LoginGuideEntry() : LoginGuidePage(0);

internal sealed class LoginGuideQuestionEntry() : LoginGuidePage(1);

internal sealed class LoginGuideMergingEntry() : LoginGuidePage(2);

internal sealed class LoginGuideLineUpEntry() : LoginGuidePage(3);

internal sealed class LoginGuidePostsEntry() : LoginGuidePage(4);

internal sealed class LoginGuideCardsEntry() : LoginGuidePage(5);

internal sealed class LoginGuideClanEntry() : LoginGuidePage(6);

internal sealed class LoginGuideOwnBattleEntry() : LoginGuidePage(7);

internal sealed class GuidPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<GuidPanelScript>()!.SetDisplay(
        new Vector2(Screen.Width, Screen.Height) / 3, () => SampleTipsSgl.GetInstance().OpenGoodNews("Touched"));
}

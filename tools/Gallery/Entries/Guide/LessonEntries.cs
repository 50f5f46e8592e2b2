using System.Numerics;
using Pimm.Engine;
using Pimm.Game.Screens.Lessons;

namespace Pimm.Gallery.Entries;

internal sealed class GuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIGuide>()!.SetDisplay(UIGuide.strGuideAnimationName[0]);
}

internal sealed class SkillGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UISkillGuide>()!.SetDisplay();
}

internal sealed class LoginGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UILoginGuide>()!.SetDisplay(0);
}

internal sealed class GuidPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<GuidPanelScript>()!.SetDisplay(new Vector2(Screen.Width, Screen.Height) / 2, () => Log.Info("Tapped"));
}
